using System.Text;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Challenges;
using Windlings.Game.Cloud;
using Windlings.Game.Services;

namespace Windlings.Tests.Game;

public sealed class ContentTests : IDisposable
{
    static readonly byte[] Document = Bytes("<Level/>"), Picture = Paint();

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windlings");
    readonly Packs packs = new();
    readonly TestGame game;

    public ContentTests() => game = new(folder: folder.FullName, outside: new Outside().With<AssetPacks>(packs));

    /// <summary>Nothing that has been installed may outlive an erasure.</summary>
    public void Dispose()
    {
        game.Dispose();
        using (var left = new DataFolder(folder.FullName, Assert.Fail)) left.Wipe(PlayerFiles.Contains, Preferences.FileName);
        Assert.Empty(folder.GetDirectories());
        folder.Delete(recursive: true);
    }

    sealed class Packs : AssetPacks
    {
        public readonly Dictionary<string, byte[]> Archives = [];
        public PackRequest? Waiting;

        public override byte[]? Find(string name) => Archives.GetValueOrDefault(name);
        public override PackRequest Request(string name) => Waiting ?? base.Request(name);
        public override void ConfirmMobileData(Action<bool> answered) => answered(false);
        public void Follow(IEnumerator<Wait> steps) => Run(steps);
    }

    static CategoryManager Categories => CategoryManager.Instance;
    DataFolder Data => game.World.The<DataFolder>();
    Preferences Preferences => game.World.The<Preferences>();

    static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    static byte[] Paint()
    {
        using var bitmap = new SKBitmap(3, 2);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    void Do(Action work)
    {
        game.Do(work);
        game.Pass(1);
    }

    [Fact]
    public void A_later_week_is_installed_found_and_shown_and_the_one_before_last_goes()
    {
        var weeks = game.Ask(() => WeeklyChallengeDownloadHandler.Instance);
        Assert.Equal("WeeklyLevel/1/1", weeks.xmlPath);
        Do(() => weeks.DownloadResponse(
            Mishaps.Zip(("3/3.xml", Document), ("5_v2/5.xml", Document), ("5_v2/5.png", Picture)), "weeks.zip"));
        Preferences.SetInt("WeeklyChallengeProgress", 5);
        Do(weeks.DataLoad);
        Assert.Equal(["WeeklyLevel/LevelData/5/5.png", weeks.xmlPath], Data.Below("WeeklyLevel"));
        Assert.Equal(Enumerable.Reverse(Picture), Data.ReadBytes(weeks.imagePath));
        Assert.Equal(Document, game.Ask(() => weeks.Read(weeks.xmlPath)));
        Assert.Equal(3, game.Ask(() => WeeklyChallengeDownloadHandler.Instance.LoadSpriteFromWeekly())!.Width);
        Assert.Equal([true, false, true], game.Ask(() => ((int[])[2, 3, 5]).Select(weeks.IsLevelDownloaded).ToArray()));
    }

    [Fact]
    public void The_list_of_categories_is_stored_enciphered_and_read_up_to_its_first_fault()
    {
        static string Entry(string id, string key) => $"""
            <Category CategoryId="{id}" CategoryName="n" CategoryType="2" Order="1" PhotoId="p{id}" LevelCount="9" CoinValue="0"
                keyValue="{key}" isVIP="0"/>
            """;
        string list = $"<All>{Entry("3", "0")}<More>{Entry("4", "7")}{Entry("3", "7")}</More>{Entry("5", "x")}{Entry("6", "0")}</All>";
        Do(() => Categories.DownloadResponseForZipDataCsv(Bytes(list), "Category.xml"));
        Do(() => Categories.DownloadResponseCategoryIcon(Picture, "p4.png"));
        Assert.DoesNotContain("Category", Data.Read("ZipDataCsv/Category.xml"));
        Assert.Equal([("3", 1, null), ("4", 0, 3)], game.Ask(() => Categories._MainCategoryDownloadedDataList)
            .Select(category => (category.CategoryId, category.CurrentLevel, category.CategoryIcon?.Width)));
    }

    [Fact]
    public void An_installed_category_is_changed_by_updates_alone_and_names_stay_in_their_folder()
    {
        Do(() => Categories.DownloadResponse(
            Mishaps.Zip(("Cat12_new/1.xml", Document), ("Cat12_new/1.jpg", Picture), ("_/2.xml", [])), "a.zip"));
        Do(() => Categories.DownloadResponse(Mishaps.Zip(("Cat12/2.xml", Document)), "b.zip"));
        Do(() =>
        {
            Categories.UpdateDownloadResponse(Mishaps.Zip(("Cat12/1.xml", Bytes("new")), ("Cat13/1.xml", [])), "c.zip", "Update/Version-2");
            Categories.UpdateDownloadResponse([], "UserData.xml", "Update/..");
            packs.Follow(Categories.DoneDownloadingUpdate(3));
            Array.ForEach(["", "..", "/"], CategoryManager.categoryDelete);
        });
        Assert.Equal(["LevelData/Cat12/1.jpg", "LevelData/Cat12/1.xml"], [.. Data.Below("LevelData"), .. Data.Below("Update")]);
        Assert.Equal(("new", 3), (Data.Read("LevelData/Cat12/1.xml"), Preferences.GetInt("LastXmlVersion")));
        Assert.Equal(2, game.Ask(() => AssetbundleManager.Instance.LoadSpriteFromPersistent("Cat12/1", false))!.Height);
        Assert.Equal([true, true, false],
            game.Ask(() => Array.ConvertAll(["Cat2", "Cat12", "Cat13"], CategoryManager.isCategoryDownloaded)));
    }

    [Fact]
    public void An_asset_pack_is_installed_a_missing_one_is_logged_and_a_declined_one_is_given_up()
    {
        packs.Archives["assetbundle1"] =
            Mishaps.Zip(("a/b/5/1.xml", Document), ("a/b/5/1.jpg", Picture), ("short", []), ("a/b/5/2.xml", []));
        Do(() => packs.Follow(Categories.DownloadPlayAssetBundle(5)));
        Assert.Equal(["LevelData/5/1.jpg", "LevelData/5/1.xml"], Data.Below("LevelData"));
        Do(() => packs.Follow(Categories.DownloadPlayAssetBundle(6)));
        Assert.Equal(1, game.Log.RemoveAll(line => line.EndsWith("assetbundle2:BundleUnavailable", StringComparison.Ordinal)));

        packs.Waiting = new() { Status = PackStatus.WaitingForWifi };
        Do(() => packs.Follow(Categories.DownloadPlayAssetBundle(6)));
        Assert.True(game.Ask(() => Categories.IsDownloadRunning));
        game.Pass(150, frame: 1);
        Assert.False(game.Ask(() => Categories.IsDownloadRunning));
    }

    [Theory]
    [InlineData(3, "2030-01-01", 1, 0)]
    [InlineData(3, "2029-12-25", 1, 0)]
    [InlineData(3, "2029-12-24", 2, 0)]
    [InlineData(3, "2029-12-10", 1, 1)]
    [InlineData(3, "2030-03-01", 1, 0)]
    [InlineData(3, "", -1, 0)]
    [InlineData(0, "2029-12-10", -1, 0)]
    public void Slots_take_turns_and_a_new_one_discards_the_old_content(int slots, string start, int slot, int rounds)
    {
        Preferences.SetString("MultiplayerSlotNoDate", start);
        Do(() =>
        {
            string list = "header\r\n" + string.Concat(Enumerable.Range(1, slots).Select(i => $"{i};x; 5;6\r\n")) + "short\n9;9;9;9";
            CategoryManager.DownloadResponseForMultiplayer(Bytes(list), "MultiplayerZipSlotList.csv");
            Categories.MultiplayerDownloadResponse(Mishaps.Zip(("3/7/7.jpg", Picture)), "3.zip");
        });
        Assert.Equal(Enumerable.Range(1, slots).Select(i => new CsvFileParameter(i, 0, 5, 6)),
            game.Ask(() => CsvDataReader.Instance.MultiplayerLevelDataList));
        Do(() => Categories.CheckMultiplayerSlotNo());
        Assert.Equal((slot, rounds), (game.Ask(() => Categories.MultiplayerSlotNo), Preferences.GetInt("TotalNoOfMultiplayerSlotNo")));
        Assert.Equal(slot == -1, game.Ask(() => AssetbundleManager.Instance.LoadSpriteFromPersistent("3/7/7", true)) != null);
    }
}
