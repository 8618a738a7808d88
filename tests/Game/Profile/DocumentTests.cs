using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Profile;
using static Windlings.Game.Profile.XMLParser;

namespace Windlings.Tests.Game;

public sealed class DocumentTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    DataFolder Folder => game.World.The<DataFolder>();

    [Theory]
    [InlineData("None", true)]
    [InlineData("None", false)]
    [InlineData("SpecialLevels", true)]
    public void A_document_comes_back_as_it_was_stored(string directory, bool enciphered) => game.Do(() =>
    {
        Assert.Null(ParseXML("Friends.xml", FileLocation.PersistantResource, enciphered, directory));
        SaveXMLToPath(XDocument.Parse("<friends>Zoë</friends>"), "Friends.xml", directory, enciphered);
        Assert.Equal("Zoë", ParseXML("Friends.xml", FileLocation.PersistantResource, enciphered, directory)!.Root!.Value);
        Assert.Equal(!enciphered, Folder.Read("Friends.xml")?.Contains("Zoë") == true);
        Assert.Equal(directory != "None", FileExistsInDirectory("Friends.xml", directory));
        DeleteDirectory(directory);
        Assert.False(DirectoryExists(directory));
    });

    [Fact]
    public void Loaded_levels_are_noted_once_and_a_damaged_list_begins_anew() => game.Do(() =>
    {
        Folder.Write("DownloadData.xml", "AAAA");
        UserDataManager.Instance.InsertLevelDataIntoXml([new(201, "Level-201", 2, true)]);
        UserDataManager.Instance.InsertLevelDataIntoXml([new(201, "other", 3, false), new(202, "Level-202", 2, false)]);
        Assert.Equal(
            [
                """<LevelData LevelNo="201" LevelName="Level-201" SlotName="2" IsLevelAvailable="True" />""",
                """<LevelData LevelNo="202" LevelName="Level-202" SlotName="2" IsLevelAvailable="False" />""",
            ],
            ParseXML("DownloadData.xml", FileLocation.PersistantResource)!.Root!.Elements().Select(level => level.ToString()));
        Assert.StartsWith("DownloadData.xml can't be read", Assert.Single(game.Log));
        game.Log.Clear();
    });

    [Fact]
    public void Pictures_to_share_are_read_backwards_and_what_is_none_is_passed_over() => game.Do(() =>
    {
        var picture = Package.Bytes("Pictures/Loading-lying");
        Folder.Write("NativeShareBanners/forwards", picture);
        Array.Reverse(picture);
        Folder.Write("NativeShareBanners/backwards", picture);
        UserDataManager.Instance.GetNativeShareBannerImagesFromStorePath();
        Assert.Single(UserDataManager.Instance.nativeShareBannerImages);
    });
}
