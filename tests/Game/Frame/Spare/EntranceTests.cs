using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public sealed class EntranceTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    bool CanInput => game.Ask(() => InputController.Instance.canInput);

    /// <summary>A popup with pieces in its three lists, each "+" for one that is there and "-" for one that is hidden.</summary>
    PopUpTrasitionAnim Open(string texts = "", string videos = "", string others = "") => game.Ask(() =>
    {
        var popup = StackManager.Instance.UICanvas.Add("popup");
        var panel = popup.Add("panel");
        var title = panel.Add("title", o => o.Active = false);
        SceneObject[] Pieces(string there) => [.. there.Select(sign => panel.Add("piece", o => (o.Active, o.Scale) = (sign == '+', 0)))];
        return popup.With(new PopUpTrasitionAnim
        {
            MainContent = panel,
            Content = panel.Add("content"),
            KeyPanel = panel.Add("key"),
            WhiteImageToStretch = panel.Add("sheet"),
            TopContentAnim = title,
            AlphaBendList = Pieces(texts),
            WatchVideoBtn = Pieces(videos),
            ScaleBendList = Pieces(others),
        });
    });

    [Theory]
    [InlineData("", "", "", 2.65)]
    [InlineData("++--", "", "", 3.35)]
    [InlineData("", "+--", "", 4.45)]
    [InlineData("", "", "+---", 2.75)]
    public void Taps_wait_for_the_last_piece_and_of_hidden_ones_only_videos_take_time(string texts, string videos, string others, double seconds)
    {
        var entrance = Open(texts, videos, others);
        Assert.Equal(-1000, entrance.MainContent.Position.X);
        game.Pass(seconds - .05);
        Assert.False(CanInput);
        game.Pass(.1);
        Assert.True(CanInput);
        Assert.Equal((0, true), (entrance.MainContent.Position.X, entrance.TopContentAnim.Active));

        game.Do(entrance.DispawnAnim);
        game.Pass(1.55);
        Assert.Equal(1000, entrance.MainContent.Position.X);
    }

    [Fact]
    public void A_popup_that_goes_during_its_entrance_leaves_the_gate_open()
    {
        var entrance = Open();
        game.Pass(.3);
        game.Do(() => entrance.Object.Active = false);
        game.Pass(.55);
        Assert.True(CanInput);
    }
}
