using Windlings.Engine;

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

    // ---------- what one owns and wears ----------

    public bool Owns(CustomiseItem item) => item.IsGiven || _UserProfileData.Enabled(item.Kind).Contains($"{item.Id}");

    public int Worn(LookKind kind) =>
        kind switch { LookKind.Shape => playerShapeId, LookKind.Theme => playerThemeId, _ => playerAvatarImage.Face };

    /// <summary>Puts on a look, which is the player's from then on.</summary>
    public void Wear(LookKind kind, int id)
    {
        World.The<DataFolder>().Together(() =>
        {
            _UserProfileData.AddToEnabled(kind, id);
            foreach (var item in customiseData[kind])
                if (item.Id == id || Preferences.GetString(Status(item)) == "1") Preferences.SetString(Status(item), item.Id == id ? "1" : "0");
        });
        Show(kind, id);
    }

    /// <summary>After a change of the record: what it doesn't own gives way to what everybody begins with.</summary>
    public void TakeOffForeignLooks()
    {
        foreach (var kind in Enum.GetValues<LookKind>())
            if (!Owns(customiseData[kind][Worn(kind)]))
                Wear(kind, customiseData[kind].First(item => item.productType == ProductType.DefaultOn).Id);
    }

    static string Status(CustomiseItem item) => $"status{item.Kind}{item.Id}";

    void Show(LookKind kind, int id)
    {
        if (kind == LookKind.Shape) playerShapeId = id;
        else if (kind == LookKind.Theme) playerThemeId = id;
        else playerAvatarImage = new(id);
    }

    /// <summary>Puts on what everybody begins with, once; then what was worn last.</summary>
    void SetCustomiseDefaultDataOnLaunch()
    {
        bool first = Preferences.GetInt("CustomiseSetup") == 0;
        Preferences.SetInt("CustomiseSetup", 1);
        foreach (var kind in Enum.GetValues<LookKind>())
        {
            if (first)
                foreach (var item in customiseData[kind].Where(item => item.IsGiven))
                    Preferences.SetString(Status(item), item.productType == ProductType.DefaultOn ? "1" : "0");
            if (customiseData[kind].FirstOrDefault(item => Owns(item) && Preferences.GetString(Status(item)) == "1") is { } worn)
                Show(kind, worn.Id);
        }
    }
}
