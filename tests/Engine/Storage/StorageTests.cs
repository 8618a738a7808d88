using Windlings.Engine;

namespace Windlings.Tests.Engine;

public sealed class StorageTests : IDisposable
{
    readonly string place = Directory.CreateTempSubdirectory("windlings").FullName;
    readonly List<string> log = [];
    DataFolder? running;

    /// <summary>The folder as the next start finds it.</summary>
    DataFolder Folder(Action<TimeSpan>? sleep = null)
    {
        running?.Dispose();
        return running = new(place, line => { lock (log) log.Add(line); }, sleep ?? (_ => { }));
    }

    string At(string file) => Path.Combine(place, file);
    string Read(string file) => File.ReadAllText(At(file));
    string[] All() => [.. Directory.GetFileSystemEntries(place, "*", SearchOption.AllDirectories)
        .Select(entry => Path.GetRelativePath(place, entry).Replace('\\', '/')).Order(StringComparer.Ordinal)];

    void Put(params string[] files)
    {
        foreach (var file in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(At(file))!);
            File.WriteAllText(At(file), "old");
        }
    }

    public void Dispose()
    {
        running?.Dispose();
        Directory.Delete(place, recursive: true);
    }

    [Fact]
    public void Preferences_are_the_same_after_a_new_start()
    {
        var folder = Folder();
        var before = new Preferences(folder);
        before.SetInt("coins", -12);
        before.SetFloat("fill", .1f);
        before.SetString("name\tof the = player", "Zoë\\n\n\r\tend ");
        before.SetString("end", "");
        before.SetInt("gone", 1);
        before.DeleteKey("gone");
        folder.Flush();

        var after = new Preferences(Folder());
        Assert.Equal(-12, after.GetInt("coins"));
        Assert.Equal(.1f, after.GetFloat("fill"));
        Assert.Equal("Zoë\\n\n\r\tend ", after.GetString("name\tof the = player"));
        Assert.True(after.HasKey("end"));
        Assert.False(after.HasKey("gone"));
        Assert.Equal(7, after.GetInt("name\tof the = player", 7));
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("")]
    [InlineData("coins\t5\n")]
    [InlineData("coins\t5\nna")]
    [InlineData("\0\0\0\0\0\0\0\0")]
    public void Damaged_preferences_are_kept_aside_and_fresh_ones_begin(string damaged)
    {
        for (int time = 1; time <= 2; time++)
        {
            File.WriteAllText(Path.Combine(place, "preferences.txt"), damaged);
            var folder = Folder();
            var preferences = new Preferences(folder);
            Assert.False(preferences.HasKey("coins"));
            preferences.SetInt("coins", 1);
            folder.Flush();
            Assert.Equal(1, new Preferences(Folder()).GetInt("coins"));
            Assert.Equal(time, log.Count);
        }
        Assert.Equal(damaged, Read("preferences.txt.damaged"));
        Assert.Equal(damaged, Read("preferences.txt.damaged2"));
    }

    [Fact]
    public void Whoever_reads_sees_the_last_change_and_the_disk_follows()
    {
        var folder = Folder();
        for (int i = 0; i <= 2000; i++)
        {
            folder.Write("record.xml", $"{i}");
            folder.Write("packs/1/level.xml", [(byte)i]);
            Assert.Equal($"{i}", folder.Read("record.xml"));
            if (i % 100 == 50) folder.Delete("record.xml");
            Assert.Equal(i % 100 != 50, folder.Has("record.xml"));
        }
        Assert.True(SpinWait.SpinUntil(() => new FileInfo(At("changes~")).Length == 0, TimeSpan.FromMinutes(1)), "Nobody wrote it.");
        Assert.Equal("2000", Read("record.xml"));
        folder.Flush();
        Assert.Equal([2000 % 256], Folder().ReadBytes("packs/1/level.xml")!);
        Assert.Null(Folder().Read("missing/file"));
        Assert.Equal(["changes~", "level.xml", "record.xml"],
            Directory.GetFiles(place, "*", SearchOption.AllDirectories).Select(Path.GetFileName).Order());
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("")]
    [InlineData("/")]
    [InlineData("/../etc/passwd")]
    [InlineData("../other")]
    [InlineData("a/../../b")]
    [InlineData("a/.. /b")]
    [InlineData("a\\b")]
    [InlineData("c:d")]
    public void Names_cannot_leave_the_folder(string name) => Assert.Throws<ArgumentException>(() => Folder().Write(name, ""));

    [Fact]
    public void A_folder_goes_with_all_below_it_however_its_slashes_are_written()
    {
        Put("packs/1/a/old.xml", "packs/10/other.xml");
        var folder = Folder();
        folder.Together(() =>
        {
            folder.Write("/packs//1/new.xml", "new");
            Assert.Equal(["packs/1/a/old.xml", "packs/1/new.xml"], folder.Below("/packs/1/"));
            folder.DeleteFolder("packs//1");
            Assert.False(folder.Has("/packs/1/a/old.xml"));
        });
        folder.Flush();
        Assert.Equal(["changes~", "packs", "packs/10", "packs/10/other.xml"], All());
    }

    [Theory]
    [InlineData("the next change")]
    [InlineData("the end")]
    [InlineData("the next start")]
    public void What_cannot_be_written_is_told_once_keeps_nothing_else_back_and_is_written_with(string occasion)
    {
        Put("taken");
        var folder = Folder();
        int told = 0;
        folder.Failing += () => told++;
        folder.Write("taken/record.xml", "won");
        for (int i = 1; i <= 3; i++)
        {
            folder.Write("other.xml", $"{i}");
            folder.Flush();
        }
        Assert.Contains("taken/record.xml", Assert.Single(log));
        Assert.Equal((1, "3", "won"), (told, Read("other.xml"), folder.Read("taken/record.xml")));

        if (occasion == "the next start") folder.Dispose();
        File.Delete(At("taken"));
        if (occasion == "the next change") folder.Write("other.xml", "4");
        else if (occasion == "the end") folder.Dispose();
        else Folder();
        Assert.True(SpinWait.SpinUntil(() => File.Exists(At("taken/record.xml")), TimeSpan.FromMinutes(1)));
        Assert.Equal("won", Read("taken/record.xml"));
    }

    [Fact]
    public void A_change_that_was_damaged_in_the_journal_was_never_made()
    {
        Put("taken");
        Folder().Write("taken/record.xml", "won");
        running!.Dispose();
        var journal = File.ReadAllBytes(At("changes~"));
        journal[^1]++;
        File.WriteAllBytes(At("changes~"), journal);
        File.Delete(At("taken"));
        Assert.False(Folder().Has("taken/record.xml"));
    }

    [Fact]
    public void Who_writes_at_once_hears_how_it_went_and_a_secret_is_for_its_user_alone()
    {
        Put("level.xml", "level.xml~/in the way", "key~");
        var folder = Folder();
        Assert.False(folder.TryWriteNow("level.xml", "new"u8, out string? fault));
        Assert.NotEmpty(fault);
        Directory.Delete(At("level.xml~"), recursive: true);
        Assert.True(folder.TryWriteNow("key", "secret"u8, out _, isSecret: true));
        Assert.Equal(("secret", "old"), (Read("key"), Folder().Read("level.xml")));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(At("key")));
    }

    [Fact]
    public void A_file_that_another_program_holds_is_waited_for_and_never_taken_for_damaged()
    {
        Put("record.xml");
        using var scanner = File.Open(At("record.xml"), FileMode.Open, FileAccess.Read, FileShare.None);
        Assert.Contains("record.xml", Assert.Throws<StorageException>(() => Folder().Read("record.xml")).Message);
        var waited = TimeSpan.Zero;
        Assert.Equal("old", Folder(pause => { if ((waited += pause).TotalSeconds > 2) scanner.Close(); }).Read("record.xml"));
        Assert.Equal(["changes~", "record.xml"], All());
    }

    /// <summary>A folder in the place of a new file refuses as a scanner does that looks into it.</summary>
    [Theory]
    [InlineData(2, true, "")]
    [InlineData(4, true, "Failing")]
    [InlineData(2, false, "")]
    [InlineData(4, false, "fault")]
    public void Writing_waits_as_long_as_reading_before_it_complains(double seconds, bool inBackground, string expected)
    {
        Put("record.xml", "record.xml~/held");
        var (waited, told) = (TimeSpan.Zero, "");
        var folder = Folder(pause =>
        {
            if ((waited += pause).TotalSeconds > seconds && Directory.Exists(At("record.xml~"))) Directory.Delete(At("record.xml~"), recursive: true);
        });
        folder.Failing += () => told = "Failing";
        if (inBackground) folder.Write("record.xml", "new");
        else if (!folder.TryWriteNow("record.xml", "new"u8, out _)) told = "fault";
        folder.Flush();
        Assert.Equal((expected, expected == "" ? "new" : "old"), (told, Read("record.xml")));
    }

    [Fact]
    public void What_cannot_be_set_aside_is_not_written_over()
    {
        string name = new('n', 250);        // leaves no room for the ending of a damaged file
        Put(name);
        var folder = Folder();
        folder.SetAside(name, "it makes no sense");
        folder.Write(name, "fresh");
        folder.Flush();
        Assert.Equal(("old", "fresh"), (Read(name), folder.Read(name)));
    }

    [Fact]
    public void One_game_at_a_time_holds_a_folder_even_an_idle_one()
    {
        var first = Folder();
        Assert.Contains("running already", Assert.Throws<StorageException>(() => new DataFolder(place, log.Add, _ => { })).Message);
        using var next = new DataFolder(place, log.Add, _ => first.Dispose());
    }

    [Fact]
    public void A_wipe_takes_only_what_the_game_stores_and_follows_no_link()
    {
        Put("record.xml", "record.xml~", "record.xml.damaged2", "last", "last.damaged");
        Put("packs/1/level.xml", "packs/notes.txt", "own/a.xml");
        if (!OperatingSystem.IsWindows()) Directory.CreateSymbolicLink(At("packs/2"), At("own"));
        var folder = Folder();
        folder.Write("packs/notes.txt/never written.xml", "due");
        Assert.True(folder.Wipe(name => name == "record.xml" || name.Split('/')[0] == "packs" && name != "packs/notes.txt", "last"));
        Assert.Equal(["changes~", "own", "own/a.xml", "packs", "packs/notes.txt"], All());
        Assert.False(Folder().Has("packs/notes.txt/never written.xml"));
    }

    [Fact]
    public void Content_is_found_with_and_without_its_extension()
    {
        Assert.True(Package.Has("Levels/Level-1"));
        Assert.False(Package.Has("levels/Level-1"));
        Assert.False(Package.Has("Nowhere/Level-1"));
        Assert.StartsWith("<", Package.Text("Levels/Level-1"));
        Assert.Equal(Package.Bytes("Levels/Level-1.xml"), Package.Bytes("Levels/Level-1"));
        Assert.Contains("Levels/Level-1.xml", Package.Below("/Levels/"));
        Assert.Empty(Package.Below("Levels/../Levels"));
    }
}
