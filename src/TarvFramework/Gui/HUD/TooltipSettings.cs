namespace TarvFramework;

/// <summary>What is explained besides the things under the cursor.</summary>
public class TooltipSettings : BaseData
{
    /// <summary>The selected choice of the box with the focus.</summary>
    public bool selectionTooltip;

    /// <summary>What is being previewed.</summary>
    public bool previewTooltip;

    // The actions that combatants perform.

    /// <summary>Of those whom the player controls.</summary>
    public bool playerActionTooltip;
    public bool allyActionTooltip;
    public bool enemyActionTooltip;

    /// <summary>But no counter attacks of the player's combatants.</summary>
    public bool noCounterTooltips;
}
