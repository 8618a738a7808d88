// Stand-ins for services that are being built elsewhere: whoever lands the real one deletes its line here.
using Windlings.Engine;
namespace Windlings.Game.Services { public sealed class CrashReports : Singleton<CrashReports> { public void SetKey(string k, string v) { } } }
namespace Windlings.Game.Frame
{
    public sealed class UIAudioController : Singleton<UIAudioController> { public void OnButtonTap(SceneObject b) { } public void PlayButtonCloseSound(SceneObject b) { } }
    public static class Constants { public const float MethodInvokeDelay = .2f; }
}
