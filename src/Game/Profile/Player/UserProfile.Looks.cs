using Windlings.Game.Rewards;

namespace Windlings.Game.Profile;

/// <summary>The looks that the player wears. Which they own stands in the record, which of those they wear in preferences.</summary>
public sealed partial class UserProfile
{
    public CustomiseData_Scriptable customiseData { get; init; } = new();

    public int playerShapeId { get; set; }
    public int playerThemeId { get; set; }

    /// <summary>The face that the player has chosen.</summary>
    public Portrait playerAvatarImage { get; set; } = defaultPhoto;

    /// <summary>The player's photo from the network where they have signed in.</summary>
    public Portrait playerDisplayImage { get; set; } = defaultPhoto;

    /// <summary>Stand for players who never chose a picture: one for themselves, one for their rivals, who may have none either.</summary>
    public static readonly Portrait defaultPhoto = new(0), OtherPlayerDefaultImage = new(1);

    public Portrait GetProfilePicture() => playerAvatarImage != defaultPhoto ? playerAvatarImage : playerDisplayImage;

    /// <summary>The picture that a rival gets to see.</summary>
    public Portrait getPlayerProfileForRed() => GetProfilePicture() is var own && own != defaultPhoto ? own : OtherPlayerDefaultImage;

    /// <summary>Puts on what everybody begins with, once; then what was worn last.</summary>
    void SetCustomiseDefaultDataOnLaunch()
    {
        bool first = Preferences.GetInt("CustomiseSetup") == 0;
        Preferences.SetInt("CustomiseSetup", 1);
        playerShapeId = Worn("statusShape", customiseData.ShapeDataList, _UserProfileData._EnableShape) ?? playerShapeId;
        playerThemeId = Worn("statusTheme", customiseData.ThemeDataList, _UserProfileData._EnableTheme) ?? playerThemeId;
        if (Worn("statusAvatar", customiseData.AvatarDataList, _UserProfileData._EnableAvatar) is { } face) playerAvatarImage = new(face);

        int? Worn(string status, IReadOnlyList<CustomiseItem> items, List<string> owned)
        {
            var own = items.Where(item => owned.Contains($"{item.Id}"));
            foreach (var item in own)
                if (first && item.productType is ProductType.DefaultOn or ProductType.DefaultOff)
                    Preferences.SetString($"{status}{item.Id}", item.productType == ProductType.DefaultOn ? "1" : "0");
            return own.FirstOrDefault(item => Preferences.GetString($"{status}{item.Id}") == "1")?.Id;
        }
    }
}
