using Windlings.Game.Cloud;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Cloud = new(new()
    {
        ["FacebookSync"] = game => Syncing(game),
        ["FacebookSync-done"] = game =>
        {
            Play(game, GameModes.ClassicMode, 27);
            game.Do(Syncing(game).synCompletd);
        },
        ["CommonSync"] = game => game.Do(() => DataBaseManager.Instance.EnableCommonSyncWithLayer(false, 45)),
    });

    static SyncIndicator Syncing(HeadlessGame game) => game.Ask(SyncIndicator.Show);
}
