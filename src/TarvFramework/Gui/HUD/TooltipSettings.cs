namespace TarvFramework;

/// <summary>What is explained besides the things under the cursor.</summary>
public class TooltipSettings : BaseData
{
    /// <summary>Explains the selected choice, without the pointer being over it.</summary>
    public bool selectionTooltip;

    /// <summary>Explains what the player sees a preview of.</summary>
    public bool previewTooltip;

    // The actions that combatants perform.

    /// <summary>Explains the actions of combatants whom the player controls.</summary>
    public bool playerActionTooltip;
    public bool allyActionTooltip;
    public bool enemyActionTooltip;

    /// <summary>Leaves out their counter attacks; only with <see cref="playerActionTooltip"/>.</summary>
    public bool noCounterTooltips;
}
