namespace TarvFramework;

/// <summary>Decides for which things tooltips appear even if the cursor isn't over them.</summary>
public class TooltipSettings : BaseData
{
    /// <summary>Whether a tooltip explains the selected choice even if the cursor isn't over it.</summary>
    public bool selectionTooltip;

    /// <summary>Whether a tooltip explains the ability, item or other thing whose effect is previewed.</summary>
    public bool previewTooltip;

    // The following fields decide whose actions a tooltip explains while they are performed.

    /// <summary>Whether a tooltip explains the actions of combatants whom the player controls.</summary>
    public bool playerActionTooltip;
    public bool allyActionTooltip;
    public bool enemyActionTooltip;

    /// <summary>
    /// Whether tooltips leave out counter attacks of combatants whom the player controls; used only
    /// if <see cref="playerActionTooltip"/> is true.
    /// </summary>
    public bool noCounterTooltips;
}
