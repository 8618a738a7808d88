using Windlings.Game.Frame;

namespace Windlings.Game.Editor;

/// <summary>Picks the width of the walls and leaves for the game. There is only one width, so no key opens it.</summary>
public sealed class WallSizePopup : SmallWindow
{
    public const int Usual = 3;

    protected override string Caption => "Width of the walls";

    protected override IPart[] Fill() => [Add("size", new DeskKey(null, $"{Usual}", () => SetSize(Usual)) { Chosen = () => true })];

    public void SetSize(int size)
    {
        Dismiss();
        MazeGenerator.Instance.PlayAfterWallSizeSet(size);
    }
}
