namespace Windlings.Look;

/// <summary>A game that doesn't exist, for wherever another game is to be shown.</summary>
/// <param name="Hero">One of the <see cref="Avatars"/>.</param>
public sealed record InventedGame(string Id, string Name, int Hero, Theme Theme, bool IsForChildren = false)
{
    public static readonly ImmutableArray<InventedGame> All =
    [
        new("otto", "Otto's Night Library", 1, Themes.Lanterns),
        new("bruno", "Bruno's Lodge", 2, Themes.Frost),
        new("miso", "Miso Bakes", 3, Themes.Blossom),
        new("puddle", "Puddle Post", 4, Themes.Rainwood),
        new("bram", "Bram's Garden", 6, Themes.Rainwood),
        new("pip", "Pip Takes Off", 7, Themes.Canyon),
        new("nori", "Nori on Air", 8, Themes.Tide),
        new("lotta", "Queen Lotta", 11, Themes.Tide),
        new("saffi", "Saffi's Trail", 0, Themes.Blossom),
        new("clover", "Clover Grows", 5, Themes.Dawn, IsForChildren: true),
        new("leo", "Leo Roars", 9, Themes.Canyon, IsForChildren: true),
        new("dozy", "Dozy Dreams", 10, Themes.Lanterns, IsForChildren: true),
    ];
}
