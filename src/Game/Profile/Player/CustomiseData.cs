using Windlings.Game.Frame;
using static Windlings.Game.Profile.ProductType;

namespace Windlings.Game.Profile;

/// <summary>What players choose the look of: their windling, their mazes, their own face. Stored keys hold these names.</summary>
public enum LookKind { Shape, Theme, Avatar }

/// <summary>How a look is come by. Those that a player has from the start are worn at once (DefaultOn) or not (DefaultOff).</summary>
public enum ProductType { DefaultOn, DefaultOff, Video, Coin }

/// <summary>A look. Its number is also its place in the list and the number of its picture.</summary>
public abstract record CustomiseItem(LookKind Kind, int Id, ProductType productType, int Coins)
{
    /// <summary>Every player has it.</summary>
    public bool IsGiven => productType is DefaultOn or DefaultOff;
}

public sealed record ShapeDetails(int Id, ProductType productType, int Coins = 0) : CustomiseItem(LookKind.Shape, Id, productType, Coins)
{
    public Words shapeTitle => $"txtShape{Id + 1}";
}

public sealed record ThemeDetails(int Id, ProductType productType, int Coins = 0) : CustomiseItem(LookKind.Theme, Id, productType, Coins)
{
    public Words themeTitle => $"txtTheme{Id + 1}";
}

public sealed record AvatarDetails(int Id, ProductType productType, int Coins = 0) : CustomiseItem(LookKind.Avatar, Id, productType, Coins);

/// <summary>All looks that there are, and what they cost.</summary>
public sealed class CustomiseData_Scriptable
{
    public IReadOnlyList<CustomiseItem> this[LookKind kind] =>
        kind switch { LookKind.Shape => ShapeDataList, LookKind.Theme => ThemeDataList, _ => AvatarDataList };

    public IReadOnlyList<ShapeDetails> ShapeDataList { get; init; } =
    [
        new(0, DefaultOn), new(1, DefaultOff), new(2, Video), new(3, Coin, 300),
        new(4, Coin, 600), new(5, Video), new(6, Coin, 1000), new(7, Coin, 1800),
    ];

    public IReadOnlyList<ThemeDetails> ThemeDataList { get; init; } =
    [
        new(0, DefaultOn), new(1, Coin, 500), new(2, DefaultOff), new(3, Coin, 900),
        new(4, Video), new(5, Coin, 1300), new(6, Coin, 1800), new(7, Coin, 2400),
    ];

    /// <summary>The first face is that of players who never chose one.</summary>
    public IReadOnlyList<AvatarDetails> AvatarDataList { get; init; } =
    [
        new(0, DefaultOn), new(1, DefaultOff), new(2, DefaultOff), new(3, Video), new(4, Coin, 200), new(5, Coin, 250),
        new(6, Video), new(7, Coin, 350), new(8, Coin, 450), new(9, Video), new(10, Coin, 700), new(11, Coin, 1000),
    ];
}
