using Windlings.Engine;

namespace Windlings.Tests.Engine;

public sealed class StorageTests : IDisposable
{
    readonly string place = Directory.CreateTempSubdirectory("windlings").FullName;
    readonly List<string> log = [];

    DataFolder Folder() => new(place, line => { lock (log) log.Add(line); });
    string Read(string file) => File.ReadAllText(Path.Combine(place, file));

    public void Dispose() => Directory.Delete(place, recursive: true);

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
        Assert.True(SpinWait.SpinUntil(() => Folder().Read("record.xml") == "2000", TimeSpan.FromSeconds(10)), "Nobody wrote the last change.");
        folder.Flush();
        Assert.Equal([2000 % 256], Folder().ReadBytes("packs/1/level.xml")!);
        Assert.Null(folder.Read("missing/file"));
        Assert.Equal(["changes~", "level.xml", "record.xml"], Directory.GetFiles(place, "*", SearchOption.AllDirectories).Select(Path.GetFileName).Order());
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("")]
    [InlineData("/etc/passwd")]
    [InlineData("../other")]
    [InlineData("a/../../b")]
    [InlineData("a/.. /b")]
    [InlineData("a\\b")]
    [InlineData("c:d")]
    public void Names_cannot_leave_the_folder(string name) => Assert.Throws<ArgumentException>(() => Folder().Write(name, ""));

    [Fact]
    public void What_cannot_be_written_is_told_and_keeps_nothing_else_from_being_written()
    {
        File.WriteAllText(Path.Combine(place, "taken"), "");
        var folder = Folder();
        folder.Write("taken/record.xml", "1");
        folder.Write("record.xml", "2");
        folder.Flush();
        Assert.Contains("taken/record.xml", Assert.Single(log));
        Assert.Equal("2", Read("record.xml"));
    }

    [Fact]
    public void Content_is_found_with_and_without_its_extension()
    {
        Assert.True(Package.Has("Levels/Level-1"));
        Assert.False(Package.Has("levels/Level-1"));
        Assert.False(Package.Has("Nowhere/Level-1"));
        Assert.StartsWith("<", Package.Text("Levels/Level-1"));
        Assert.Equal(Package.Bytes("Levels/Level-1.xml"), Package.Bytes("Levels/Level-1"));
    }
}
