using System.Xml.Linq;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Profile;

/// <summary>What has come from the cloud: levels, their categories, and pictures to share. Nothing is read before it is asked for.</summary>
public sealed partial class UserDataManager
{
    const string DownloadData_XML_Name = "DownloadData.xml", CategoryLevel_XML_Name = "CategoryLevelData.xml", Banners = "NativeShareBanners";

    /// <summary>Notes levels that have come. One that is known already stays as it is.</summary>
    public void InsertLevelDataIntoXml(IEnumerable<DownloadData> downloadData)
    {
        var document = XMLParser.ParseOrSeed(DownloadData_XML_Name);
        var known = document.Descendants("LevelData").Select(level => (string?)level.Attribute("LevelNo")).ToHashSet();
        foreach (var level in downloadData)
            if (known.Add($"{level.LevelNo}"))
                document.Root!.Add(new XElement("LevelData",
                    new XAttribute("LevelNo", level.LevelNo),
                    new XAttribute("LevelName", level.LevelName),
                    new XAttribute("SlotName", level.ZipName),
                    new XAttribute("IsLevelAvailable", $"{level.IsLevelAvailable}")));
        XMLParser.SaveXML(document, DownloadData_XML_Name);
    }

    /// <summary>Stores a packaged document under a name, and reads it from there.</summary>
    public XDocument CreateXMl(string xmlName, string resourcePath)
    {
        XMLParser.SaveXML(XDocument.Parse(Package.Text(resourcePath)), xmlName);
        return XMLParser.ParseXML(xmlName, XMLParser.FileLocation.PersistantResource)!;
    }

    /// <summary>The level reached in a category; 0 in one that nobody knows.</summary>
    public int GetCategoryLevelNo(string categoryId)
    {
        var category = XMLParser.ParseOrSeed(CategoryLevel_XML_Name).Descendants(nameof(CategoryLevelData))
            .FirstOrDefault(e => (string?)e.Attribute("categoryId") == categoryId);
        return ((string?)category?.Attribute("levelNo")).TryParseInt(0);
    }

    // ---------- pictures to share ----------

    public List<SKImage> nativeShareBannerImages { get; } = [];

    public void GetNativeShareBannerImagesFromStorePath()
    {
        nativeShareBannerImages.Clear();
        nativeShareBannerImages.AddRange(World.The<DataFolder>().Below(Banners).Select(DownloadImageFromPath).OfType<SKImage>());
    }

    /// <summary>Pictures are stored with their bytes in reverse order. None if the file holds no picture.</summary>
    public SKImage? DownloadImageFromPath(string path)
    {
        if (World.The<DataFolder>().ReadBytes(path) is not { Length: > 0 } bytes) return null;
        Array.Reverse(bytes);
        return SKImage.FromEncodedData(bytes);
    }
}
