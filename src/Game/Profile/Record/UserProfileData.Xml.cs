using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Windlings.Game.Profile;

/// <summary>The record as XML: an element for each field, and one for each item of a list.</summary>
public sealed partial class UserProfileData : IXmlRecord<UserProfileData>
{
    const string Root = "Resources";

    /// <summary>Meets all stored fields in their order, to write them or to fill them.</summary>
    interface IVisitor
    {
        void Field(string name, ref int value);
        void Field(string name, ref bool value);
        void Field(string name, ref string value);
        void Field(string name, List<int> values);
        void Field(string name, List<string> values);
    }

    void Visit(IVisitor each)
    {
        each.Field("Coins", ref _TotalCoins);
        each.Field("SpentCoin", ref _SpentCoins);
        each.Field("FreeCoin", ref _FreeCoins);
        each.Field("PurchasedCoin", ref _PurchasedCoins);
        each.Field("HintPowerCount", ref _HintPowerCount);
        each.Field("LastPlayedTime", ref _LastPlayedTime);
        each.Field("LastUnlockLevel", ref _LastUnlockLevel);
        each.Field("LastUnlockLevelEnemy", ref _LastUnlockLevelEnemy);
        each.Field("LastUnlockLevelSlippery", ref _LastUnlockLevelSlippery);
        each.Field("LastUnlockLevelTrap", ref _LastUnlockLevelTrap);
        each.Field("LastUnlockLevelHard", ref _LastUnlockLevelHard);
        each.Field("LastUnlockLevelClassicBonus", ref _LastUnlockLevelClassicBonus);
        each.Field("SkipedLevelsClassic", _SkipedLevelsClassic);
        each.Field("SkipedLevelsEnemy", _SkipedLevelsEnemy);
        each.Field("SkipedLevelsTrap", _SkipedLevelsTrap);
        each.Field("SkipedLevelsSlippery", _SkipedLevelsSlippery);
        each.Field("SkipedLevelsHard", _SkipedLevelsHard);
        each.Field("SkipedLevelsBonus", _SkipedLevelsBonus);
        each.Field("DailyChallangeLevel", ref _DailyChallangeLevel);
        each.Field("Themes", _EnableTheme);
        each.Field("Shapes", _EnableShape);
        each.Field("Avatars", _EnableAvatar);
        each.Field("AdvertisingId", ref _AdvertisingId);
        each.Field("Version", ref _Version);
        each.Field("UpdatedDateTime", ref _UpdatedDateTime);
        each.Field("UserNickName", ref _UserNickName);
        each.Field("UserName", ref _UserName);
        each.Field("TotalMultiplayerWon", ref _TotalMultiplayerWon);
        each.Field("TotalMultiplayerLost", ref _TotalMultiplayerLost);
        each.Field("TotalMultiplayerTied", ref _TotalMultiplayerTied);
        each.Field("CompletedAchievementIds", ref _CompletedAchievementIds);
        each.Field("UserRank", ref _UserRank);
        each.Field("WinStrike", ref _WinStrike);
        each.Field("TotalAdSeen_10", ref _TotalAdSeen_10);
        each.Field("PushNotificationId", ref _PushNotificationId);
        each.Field("ConsentReceived", ref ConsentReceived);
        each.Field("ConsentTimeStamp", ref ConsentTimeStamp);
        each.Field("PrivacyPolicyVersion", ref PrivacyPolicyVersion);
        each.Field("GDPR_user", ref GDPR_user);
        each.Field("ads_personalized_status", ref ads_personalized_status);
        each.Field("ads_personalized_modified", ref ads_personalized_modified);
        each.Field("ads_personalized_timeStamp", ref ads_personalized_timeStamp);
        each.Field("delete_request_timestamp", ref delete_request_timestamp);
        each.Field("delete_request_current_timestamp", ref delete_request_current_timestamp);
        each.Field("delete_request_status", ref delete_request_status);
    }

    /// <summary>Reads a stored record. What it lacks keeps its first value; what isn't a record is refused.</summary>
    public static UserProfileData FromXml(string xml)
    {
        using var reader = XmlReader.Create(new StringReader(xml), new() { CheckCharacters = false });
        var root = XDocument.Load(reader).Root!;
        if (root.Name != Root) throw new XmlException($"A record begins with {Root}, not with {root.Name}.");
        var data = new UserProfileData();
        data.Visit(new Reader(root.Elements().ToLookup(e => e.Name.LocalName, e => e.Value)));
        data.CheckLevels();
        return data;
    }

    public string ToXml()
    {
        var text = new Utf8Writer();
        using (var writer = XmlWriter.Create(text, new() { CheckCharacters = false }))
        {
            writer.WriteStartElement(Root);
            Visit(new Writer(writer));
            writer.WriteEndElement();
        }
        return text.ToString();
    }

    /// <summary>Makes the document say that it is UTF-8, as the file will be.</summary>
    sealed class Utf8Writer : StringWriter
    {
        public override Encoding Encoding => Encoding.UTF8;
    }

    sealed class Writer(XmlWriter writer) : IVisitor
    {
        public void Field(string name, ref int value) => writer.WriteElementString(name, XmlConvert.ToString(value));
        public void Field(string name, ref bool value) => writer.WriteElementString(name, XmlConvert.ToString(value));
        public void Field(string name, ref string value) => Write(name, value);
        public void Field(string name, List<int> values) => values.ForEach(value => Field(name, ref value));
        public void Field(string name, List<string> values) => values.ForEach(value => Write(name, value));

        /// <summary>Half a character, left where a long name was cut, must not keep a record from being saved.</summary>
        void Write(string name, string value) => writer.WriteElementString(name, string.Concat(value.EnumerateRunes()));
    }

    sealed class Reader(ILookup<string, string> texts) : IVisitor
    {
        public void Field(string name, ref int value) { if (texts.Contains(name)) value = XmlConvert.ToInt32(texts[name].First()); }
        public void Field(string name, ref bool value) { if (texts.Contains(name)) value = XmlConvert.ToBoolean(texts[name].First()); }
        public void Field(string name, ref string value) => value = texts[name].FirstOrDefault(value);
        public void Field(string name, List<int> values) => values.AddRange(texts[name].Select(XmlConvert.ToInt32));
        public void Field(string name, List<string> values) => values.AddRange(texts[name]);
    }
}
