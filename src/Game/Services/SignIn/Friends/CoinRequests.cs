using System.Globalization;
using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>When coins were last sent to a friend, or asked of one: each may be done once a day.</summary>
public sealed class CoinRequests : Singleton<CoinRequests>
{
    public const string FbData_XML_Name = "FacebookData.xml", SendCoins = "send_coins", AskCoins = "ask_coins";

    XDocument? xdoc_fbData;

    XDocument Document => xdoc_fbData ??= XMLParser.ParseOrSeed(FbData_XML_Name);
    static XDocument Template => XMLParser.ParseXML($"DataFiles/{FbData_XML_Name}", XMLParser.FileLocation.ApplicationResource)!;

    public void Parse_DataFiles() => xdoc_fbData = XMLParser.ParseOrSeed(FbData_XML_Name);

    /// <summary>Takes the document from a preference instead of its file.</summary>
    public void ConnectfacebookdataXml()
    {
        var stored = World.The<Preferences>();
        if (stored.GetString("FacebookData") == "") stored.SetString("FacebookData", Template.ToString());
        xdoc_fbData = XDocument.Parse(stored.GetString("FacebookData"));
    }

    public void CommitFacebookDataXML() => XMLParser.SaveXML(Document, FbData_XML_Name);

    public void DeleteAppRequestData()
    {
        xdoc_fbData = Template;
        CommitFacebookDataXML();
    }

    public void Insert_FBAppRequestNode(string meId, string friendId, string data, string timeStamp)
    {
        Document.Root!.Add(new XElement("FBReqData",
            new XAttribute("MeId", meId), new XAttribute("FbId", friendId),
            new XAttribute("Data", data), new XAttribute("TimeStamp", timeStamp)));
        CommitFacebookDataXML();
    }

    public void Remove_FBAppRequestNode(string meId, string friendId, string data)
    {
        if (Find(meId, friendId, data) is not { } record) return;
        record.Remove();
        CommitFacebookDataXML();
    }

    /// <summary>Without a record it is now; one that makes no sense is long ago.</summary>
    public DateTime Get_RequestTimeStamp(string meId, string friendId, string data) =>
        Find(meId, friendId, data) is not { } record ? CurrentTimeStep()
        : DateTime.TryParse((string?)record.Attribute("TimeStamp"), CultureInfo.InvariantCulture, out var stamp)
            ? stamp : DateTime.MinValue;

    XElement? Find(string meId, string friendId, string data) => Document.Descendants("FBReqData").FirstOrDefault(record =>
        ((string?)record.Attribute("MeId"), (string?)record.Attribute("FbId"), (string?)record.Attribute("Data"))
            == (meId, friendId, data));

    public bool IsAllowed(string meId, string friendId, string data) =>
        Find(meId, friendId, data) == null || IsDayChanged(CurrentTimeStep(), Get_RequestTimeStamp(meId, friendId, data));

    /// <summary>The same second counts too: it is how a missing record looks.</summary>
    public static bool IsDayChanged(DateTime current, DateTime previous) =>
        previous.Year < current.Year || previous.Month < current.Month || previous.Day < current.Day
        || previous.Ticks / TimeSpan.TicksPerSecond == current.Ticks / TimeSpan.TicksPerSecond;

    public DateTime CurrentTimeStep() => World.LocalNow;

    public double DateTimeToUnixTimestamp(DateTime local) =>
        (local - TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch, World.Device.Time.LocalTimeZone)).TotalSeconds;
}
