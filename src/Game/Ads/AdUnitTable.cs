using System.Text.Json;
using System.Text.Json.Serialization;
using Windlings.Engine;

namespace Windlings.Game.Ads;

/// <summary>Which kinds of advertisements each platform has, and under which ids: "Settings/AdUnits.json".</summary>
public sealed record AdUnitTable(
    AdsInformation[] PlatformWiseAdsInfo, bool AdsEnable = true, bool IsChildDirectedTreatment = false, bool SetConcentForMediation = true)
{
    public static AdUnitTable Packaged() =>
        JsonSerializer.Deserialize(Package.Text("Settings/AdUnits.json"), AdUnitJson.Default.AdUnitTable)!;
}

/// <param name="isRemoteVariableCheck">The build's switch decides, in the place of <paramref name="isAdsEnable"/>.</param>
public sealed record AdsInformation(
    string PlatformName, AdsDetail[] AdsTypesList, bool isAdsEnable = true, bool isRemoteVariableCheck = true)
{
    public bool IsOn(int buildSwitch) => isRemoteVariableCheck ? buildSwitch == 0 : isAdsEnable;
}

/// <param name="AdsType">"Banner", "MultiRewardedVideo" or "Interstitial"; others are passed over.</param>
/// <param name="isRemoteVariableCheck">The build's switch decides, in the place of <paramref name="isAdEnable"/>.</param>
public sealed record AdsDetail(
    string AdsType, string AdsUnitId, string AdsUnitIdTest, bool isAdEnable = false, bool isRemoteVariableCheck = false)
{
    public bool IsOn(int buildSwitch) => isRemoteVariableCheck ? buildSwitch == 0 : isAdEnable;
}

[JsonSerializable(typeof(AdUnitTable))]
sealed partial class AdUnitJson : JsonSerializerContext;
