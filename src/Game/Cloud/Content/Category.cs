using System.Xml.Linq;
using SkiaSharp;

namespace Windlings.Game.Cloud;

public enum CategoryType { Easy, Medium, Hard }

public enum Category { Unlock, Locked, VIP }

/// <summary>One category: a set of levels with their pictures.</summary>
/// <param name="CategoryId">Names its folder.</param>
/// <param name="PhotoId">Names its icon.</param>
public sealed record MainCategoryDownloadedDataList(
    string CategoryId, string CategoryName, CategoryType CategoryType, int Order, string PhotoId, int LevelCount, int CoinValue,
    int keyValue, int isVIP, Category Category = Category.Unlock)
{
    public int CurrentLevel { get; init; }
    public SKImage? CategoryIcon { get; set; }

    /// <summary>None if an attribute is missing, or a number is none.</summary>
    internal static MainCategoryDownloadedDataList? Read(XElement element)
    {
        bool whole = true;
        var category = new MainCategoryDownloadedDataList(Text("CategoryId"), Text("CategoryName"), (CategoryType)Number("CategoryType"),
            Number("Order"), Text("PhotoId"), Number("LevelCount"), Number("CoinValue"), Number("keyValue"), Number("isVIP"));
        return whole ? category with { CurrentLevel = category.keyValue == 0 ? 1 : 0 } : null;

        string Text(string name)
        {
            whole &= element.Attribute(name) != null;
            return element.Attribute(name)?.Value ?? "";
        }

        int Number(string name)
        {
            whole &= int.TryParse(Text(name), out int number);
            return number;
        }
    }
}
