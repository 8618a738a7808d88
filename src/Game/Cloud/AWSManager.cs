using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>The cloud as the rest of the game sees it.</summary>
public sealed class AWSManager : Singleton<AWSManager>
{
    public void callInitOfAwsData() { }
}
