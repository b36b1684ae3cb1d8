using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>The settings of a HUD. Each type of HUD has its own subclass, which decides, for example, when the HUD is visible.</summary>
public abstract class BaseHUDSetting : BaseTypeData
{
    protected override string GetTypeNamespace() => "UI.";

    /// <summary>Returns new settings for a type of HUD, or null if the type doesn't exist.</summary>
    public static BaseHUDSetting? Of(HUDType type) => type switch
    {
        HUDType.Information => new InformationHUDSetting(),
        HUDType.Interaction => new InteractionHUDSetting(),
        HUDType.Combatant => new CombatantHUDSetting(),
        HUDType.Control => new ControlHUDSetting(),
        HUDType.Navigation => new NavigationHUDSetting(),
        HUDType.Tooltip => new TooltipHUDSetting(),
        HUDType.Console => new ConsoleHUDSetting(),
        HUDType.TurnOrder => new TurnOrderHUDSetting(),
        HUDType.Quest => new QuestHUDSetting(),
        HUDType.LatestTurn => new LatestTurnHUDSetting(),
        _ => null,
    };

    /// <summary>
    /// Returns a HUD's title with all codes replaced, for example with the name or faction of the combatant whom the HUD shows.
    /// </summary>
    protected static string FillTitle(string title, IContentSimple? content)
    {
        title = title.FillContent(content);
        return content is Combatant combatant ? combatant.Faction.ReplaceFactionTexts(title) : FactionSetting.ReplaceFactionTextsEmpty(title);
    }

    /// <summary>
    /// Returns whether to show combatants of a faction: <paramref name="player"/> decides for the player's own faction,
    /// <paramref name="enemy"/> for its enemies, and <paramref name="ally"/> for all others.
    /// </summary>
    protected static bool IsShown(int factionID, bool player, bool ally, bool enemy)
    {
        var own = Tarv.Game.ActiveGroup.FactionID;
        return factionID == own ? player : Tarv.Game.Faction.IsEnemy(factionID, own) ? enemy : ally;
    }

    /// <param name="relativeTo">The point of the previous box from which the offset is measured. If this is null, the offset is
    /// measured from the first box, and multiplied by the index.</param>
    protected static void PlaceBox(int index, GUIBox box, GUIBox previousBox, Vector2 offset, TextAnchor? relativeTo)
    {
        box.BaseOffset = relativeTo == null ? offset * index : offset;
        if (relativeTo is { } anchor)
            box.SetRelativeTo(previousBox, anchor);
    }

    public abstract bool IsType(HUDType type);

    /// <summary>Returns the title of a box, or an empty text for none.</summary>
    /// <param name="content">What the box shows, for example a combatant; null if it shows nothing yet.</param>
    public abstract string GetTitle(IContentSimple? content);

    /// <summary>Returns whether the HUD can be shown now.</summary>
    public abstract bool IsVisible(HUD instance);

    /// <summary>Creates the content of a new box. A HUD can have several boxes, for example one for each combatant.</summary>
    public abstract GUIBoxContent Create(HUDSetting template);

    /// <summary>Returns whether boxes that show nothing are hidden.</summary>
    public virtual bool HideEmptyHUD() => false;

    /// <summary>Returns whether a combatant meets the HUD's conditions for being shown.</summary>
    public virtual bool CheckCombatant(Combatant? combatant) => false;

    /// <summary>Returns whether the HUD shows combatants of a faction.</summary>
    public virtual bool CheckFaction(int factionID) => false;

    /// <summary>
    /// Called every frame for the HUD of a single combatant. Updates whether the player is near enough for the HUD to be shown.
    /// </summary>
    public virtual void CheckPlayerRangeStatus(Combatant combatant, ref bool inRange) { }

    /// <summary>Called for each of the HUD's boxes except the first. Places the box, for example next to the previous one.</summary>
    public virtual void SetBoxOffset(int index, GUIBox box, GUIBox previousBox) { }
}
