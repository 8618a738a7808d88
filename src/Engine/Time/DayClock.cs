using System.Globalization;

namespace Windlings.Engine;

/// <summary>One run of the machine, and how long it has lasted, sleep included.</summary>
/// <param name="Boot">Tells it from other runs; empty where the system has no such name.</param>
public readonly record struct Uptime(string Boot, TimeSpan Length)
{
    public static Uptime OfThisMachine()
    {
        try
        {
            if (OperatingSystem.IsLinux())      // its ticks stand still while it sleeps
                return new(File.ReadAllText("/proc/sys/kernel/random/boot_id").Trim(),
                    TimeSpan.FromSeconds(double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return new("", TimeSpan.FromMilliseconds(Environment.TickCount64));
    }
}

/// <summary>
/// A clock that ignores the system's setting: the system's time at the first reading after a boot, plus the time since then.
/// It holds from one run of the game to the next. Where boots can't be told apart, it is the system's clock.
/// </summary>
public sealed class DayClock : Singleton<DayClock>
{
    const string Boot = "DayClockBoot", Time = "DayClockTime", Length = "DayClockUptime";

    public DateTime UtcNow
    {
        get
        {
            var running = World.Device.Uptime();
            if (running.Boot == "") return World.UtcNow;

            var known = World.The<Preferences>();
            var since = running.Length - TimeSpan.FromTicks(known.GetTime(Length).Ticks);
            var first = known.GetTime(Time);
            bool sameBoot = known.GetString(Boot) == running.Boot && since >= TimeSpan.Zero;
            if (sameBoot && first != default && since < DateTime.MaxValue - first) return first + since;

            var now = World.UtcNow;
            known.SetTime(Time, now);
            known.SetTime(Length, new(running.Length.Ticks));
            known.SetString(Boot, running.Boot);
            return now;
        }
    }

    public DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, World.Device.Time.LocalTimeZone);
}
