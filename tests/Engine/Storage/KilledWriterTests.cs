using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

/// <summary>Another process changes its files without a pause and is killed at any moment.</summary>
public static class KilledWriterTests
{
    const string Place = "WINDLINGS_WRITE_UNTIL_KILLED";

    static string Program => Path.Combine(AppContext.BaseDirectory, typeof(KilledWriterTests).Assembly.GetName().Name!)
        + (OperatingSystem.IsWindows() ? ".exe" : "");

    [Fact]
    public static void A_killed_game_finds_its_files_whole_and_up_to_date()
    {
        var place = Directory.CreateTempSubdirectory("windlings").FullName;
        var chance = new Random(5);
        List<string> log = [];
        for (int kill = 0; kill < 8; kill++)
        {
            var start = new ProcessStartInfo(Program) { RedirectStandardOutput = true };
            start.Environment[Place] = place;
            using var writer = Process.Start(start)!;
            int told = 0;
            for (int lines = chance.Next(1, 400); lines > 0; lines--) told = Number(writer.StandardOutput.ReadLine());
            Thread.SpinWait(chance.Next(200_000));
            writer.Kill();
            while (writer.StandardOutput.ReadLine() is { } line) told = Number(line);
            writer.WaitForExit();

            using var folder = new DataFolder(place, log.Add);
            var preferences = new Preferences(folder);
            int first = preferences.GetInt("first"), second = preferences.GetInt("second");
            Assert.InRange(first, told, told + 1);
            Assert.InRange(second, first - 1, first);
            Assert.InRange(Number(folder.Read("record.xml")![..10]), told, first);
            Assert.Equal(folder.Read("price"), folder.Read("goods")?.TrimEnd('x'));
            Assert.Empty(log);
        }
        Directory.Delete(place, recursive: true);
    }

    static int Number(string? text) => int.Parse(text!, CultureInfo.InvariantCulture);

    /// <summary>The other process: this same program, which then never comes to its tests.</summary>
    [ModuleInitializer]
    internal static void WriteUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(Place) is not { } place) return;
        var folder = new DataFolder(place, Console.WriteLine);
        var preferences = new Preferences(folder);
        for (int i = preferences.GetInt("first") + 1; ; i++)
        {
            preferences.SetInt("first", i);
            folder.Write("record.xml", $"{i:0000000000}{new string('x', 50_000)}");
            preferences.SetInt("second", i);
            folder.Together(() =>
            {
                folder.Write("price", $"{i}");
                folder.Write("goods", $"{i}{new string('x', 20_000)}");
            });
            Console.WriteLine(i);
        }
    }
}
