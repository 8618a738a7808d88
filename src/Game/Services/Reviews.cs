using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Asks for a review in the store. This machine has none, so none is ever due.</summary>
public sealed class NativeReview_Manager : Singleton<NativeReview_Manager>
{
    public bool IsReviewRewardPopupAvailable(int level) => false;
    public bool IsFirstReviewAvailable(int level) => false;
    public bool IsSecondRateUsFlow(int level) => false;
    public bool isRequestSuccess => false;
    public void LaunchReviewFlow() { }
}
