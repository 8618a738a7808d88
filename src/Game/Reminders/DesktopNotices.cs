using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using Tmds.DBus.Protocol;
using Windlings.Game.Services;

namespace Windlings.Game.Reminders;

/// <summary>Notices of a Linux desktop: shown over D-Bus, and kept beyond the game's end as timers of the user's service manager.</summary>
/// <param name="program">What a timer starts, with "--notice TEXT". Without it nothing is handed over, and nothing taken back.</param>
/// <param name="run">Stands in for starting a command.</param>
public sealed class DesktopNotices(string? program, Func<string[], CancellationToken, Task>? run = null) : INotices
{
    const string Service = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";
    const string Unit = NotificationController.ChannelId;

    readonly ConcurrentQueue<uint> shown = [];

    /// <summary>For the program that a timer has started, which has nothing else to do.</summary>
    public static void ShowAlone(string text) => new DesktopNotices(null)
        .Show(new(GDPRController.GameName, text, DateTime.UtcNow, NotificationController.Intent, Unit), CancellationToken.None)
        .Wait(TimeSpan.FromSeconds(30));

    public Task Show(Reminder reminder, CancellationToken cancel) => OnBus(async bus =>
        shown.Enqueue(await bus.CallMethodAsync(Notify(bus, reminder),
            (answer, _) => answer.GetBodyReader().ReadUInt32()).ConfigureAwait(false)), cancel);

    static MessageBuffer Notify(DBusConnection bus, Reminder reminder)
    {
        using var call = bus.GetMessageWriter();
        call.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
        call.WriteString(reminder.Title);       // the program's name
        call.WriteUInt32(0);                    // it replaces none
        call.WriteString("icon_notification");
        call.WriteString(reminder.Title);
        call.WriteString(reminder.Text);
        call.WriteArray(Array.Empty<string>()); // no buttons
        call.WriteDictionary(new Dictionary<string, VariantValue>
        {
            ["x-windlings-channel"] = reminder.ChannelId,
            ["x-windlings-intent"] = reminder.IntentData,
        });
        call.WriteInt32(-1);                    // for as long as the desktop likes
        return call.CreateMessage();
    }

    public Task Withdraw(CancellationToken cancel) => OnBus(async bus =>
    {
        while (shown.TryDequeue(out uint notice)) await bus.CallMethodAsync(CloseNotification(bus, notice)).ConfigureAwait(false);
    }, cancel);

    static MessageBuffer CloseNotification(DBusConnection bus, uint notice)
    {
        using var call = bus.GetMessageWriter();
        call.WriteMethodCallHeader(Service, Path, Service, "CloseNotification", "u");
        call.WriteUInt32(notice);
        return call.CreateMessage();
    }

    static async Task OnBus(Func<DBusConnection, Task> work, CancellationToken cancel)
    {
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is not { Length: > 0 } address) return;
        try
        {
            using var bus = new DBusConnection(address);
            await bus.ConnectAsync().AsTask().WaitAsync(cancel).ConfigureAwait(false);
            await work(bus).WaitAsync(cancel).ConfigureAwait(false);
        }
        catch (DBusExceptionBase) { }       // no bus, or nobody on it who shows notices
    }

    public async Task HandOver(IReadOnlyList<Reminder> reminders, CancellationToken cancel)
    {
        if (program == null) return;
        var start = run ?? Run;
        await start(["systemctl", "--user", "stop", $"{Unit}-*.timer"], cancel).ConfigureAwait(false);
        await Task.WhenAll(reminders.Select((reminder, i) => start(
        [
            "systemd-run", "--user", "--collect", $"--unit={Unit}-{i}", $"--on-calendar={reminder.FireTime:yyyy-MM-dd HH:mm:ss} UTC",
            "--timer-property=RemainAfterElapse=no", program, "--notice", reminder.Text.Replace("$", "$$"),
        ], cancel))).ConfigureAwait(false);
    }

    /// <summary>Without a shell, and without a word: a machine may have no service manager.</summary>
    static async Task Run(string[] command, CancellationToken cancel)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true })!;
            await process.StandardError.ReadToEndAsync(cancel).ConfigureAwait(false);
            await process.WaitForExitAsync(cancel).ConfigureAwait(false);
        }
        catch (Win32Exception) { }
    }
}
