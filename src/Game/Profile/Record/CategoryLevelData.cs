using System.Xml.Linq;

namespace Windlings.Game.Profile;

/// <summary>How far a player has come in one category of levels.</summary>
public sealed record CategoryLevelData(string UniqueId = "", string FacebookId = "", string CategoryId = "", int levelNo = 0) : IXmlRecord<CategoryLevelData>
{
    public void CategoryLevelDataClassToXml() => XmlToClass.ClassToXml(this, nameof(CategoryLevelData));

    public string ToXml() => new XElement(nameof(CategoryLevelData),
        new XElement(nameof(UniqueId), UniqueId),
        new XElement(nameof(FacebookId), FacebookId),
        new XElement(nameof(CategoryId), CategoryId),
        new XElement(nameof(levelNo), levelNo)).ToString();

    public static CategoryLevelData FromXml(string xml)
    {
        var record = XElement.Parse(xml);
        return new(Text(nameof(UniqueId)), Text(nameof(FacebookId)), Text(nameof(CategoryId)), (int?)record.Element(nameof(levelNo)) ?? 0);

        string Text(string name) => (string?)record.Element(name) ?? "";
    }
}
