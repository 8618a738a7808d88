using Windlings.Engine;

namespace Windlings.Game.Menus;

/// <summary>Shows one of several designs of a part of the menu, to find out which of them players prefer.</summary>
public sealed class MainMenuDesignSetter(params SceneObject[] MenuDesignOptions) : Behaviour
{
    public int ABTestingOption { get; set; }

    protected override void OnShown() => Show(ABTestingOption);

    public void SetNextOption() => Show(ABTestingOption + 1);

    /// <summary>After the last design comes the first.</summary>
    void Show(int option)
    {
        ABTestingOption = option < MenuDesignOptions.Length ? option : 0;
        foreach (var (number, design) in MenuDesignOptions.Index()) design.Active = number == ABTestingOption;
    }
}
