using System.Xml.Linq;

namespace Windlings.Game.Profile;

/// <summary>Awards and how far the player has come with them, as XML. The packaged file has the same form.</summary>
static class AwardFile
{
    public static List<Achievements> Read(string xml)
    {
        List<Achievements> awards = [.. XDocument.Parse(xml).Root!.Elements("Achievement").Select(Award)];
        if (awards.Count == 0 || awards.Exists(award => award.targetCount == 0))
            throw new FormatException("Awards or their targets are missing.");
        return awards;
    }

    static Achievements Award(XElement e)
    {
        var award = new Achievements
        {
            id = Text(e, "id"),
            title = Text(e, "title"),
            isShow = (bool?)e.Attribute("isShow") ?? true,
            target = [.. e.Elements("target").Select(Target)],
        };
        award.SetStars((int)e.Attribute("star")!);
        award.toDayDone = (bool?)e.Attribute("toDayDone") ?? false;
        return award;
    }

    static Ach_Target Target(XElement e) => new()
    {
        completionRewards =
            [new(Enum.TryParse<GameDataType>(Text(e, "rewardType"), out var kind) ? kind : GameDataType.Coin, (int)e.Attribute("rewardValue")!)],
        desc = Text(e, "desc"),
        totalScore = (float)e.Attribute("totalScore")!,
        currentScore = (float)e.Attribute("currentScore")!,
        subTotalScore = (float?)e.Attribute("subTotalScore") ?? 0,
        subCurrentScore = (float?)e.Attribute("subCurrentScore") ?? 0,
    };

    static string Text(XElement e, string name) => (string?)e.Attribute(name) ?? throw new FormatException($"{e.Name} has no {name}.");

    public static string Write(IEnumerable<Achievements> awards) => new XElement("Achievements", awards.Select(award => new XElement("Achievement",
        new XAttribute("id", award.id),
        new XAttribute("title", award.title),
        new XAttribute("star", award.star),
        new XAttribute("completed", $"{award.completed}"),
        new XAttribute("targetCount", award.targetCount),
        new XAttribute("isShow", $"{award.isShow}"),
        new XAttribute("toDayDone", $"{award.toDayDone}"),
        award.target.Select((target, place) => new XElement("target",
            new XAttribute("id", place + 1),
            new XAttribute("targetCompleted", $"{target.targetCompleted}"),
            new XAttribute("rewardCollected", $"{place < award.star}"),
            new XAttribute("rewardType", $"{target.completionRewards[0].RewardType}"),
            new XAttribute("rewardValue", target.Coins),
            new XAttribute("desc", target.desc),
            new XAttribute("totalScore", target.totalScore),
            new XAttribute("currentScore", target.currentScore),
            new XAttribute("subTotalScore", target.subTotalScore),
            new XAttribute("subCurrentScore", target.subCurrentScore)))))).ToString();
}
