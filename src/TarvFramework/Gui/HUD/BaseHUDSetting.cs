using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>The settings of one kind of HUD, which also answer for the kind.</summary>
public abstract class BaseHUDSetting : BaseTypeData
{
    protected override string GetTypeNamespace() => "UI.";

    /// <summary>None for a kind that doesn't exist.</summary>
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

    /// <summary>Older data has the box's pictures among the settings.</summary>
    protected static void ReadOlderImages(DataObject data, HUDImageSettings image)
    {
        if (data.Contains<bool>("showBackground"))
            image.SetData(data);
    }

    /// <summary>The title of a kind that shows combatants, whose codes may also name their faction.</summary>
    protected static string FillTitle(string title, IContentSimple? content)
    {
        title = title.FillContent(content);
        return content is Combatant combatant ? combatant.Faction.ReplaceFactionTexts(title) : FactionSetting.ReplaceFactionTextsEmpty(title);
    }

    /// <summary>How a faction stands to the player's.</summary>
    protected static bool IsShown(int factionID, bool player, bool ally, bool enemy)
    {
        var own = Tarv.Game.ActiveGroup.FactionID;
        return factionID == own ? player : Tarv.Game.Faction.IsEnemy(factionID, own) ? enemy : ally;
    }

    /// <param name="relativeTo">The point of the box before from which the offset counts; none: it counts from the first box, once for each box.</param>
    protected static void PlaceBox(int index, GUIBox box, GUIBox previousBox, Vector2 offset, TextAnchor? relativeTo)
    {
        box.BaseOffset = relativeTo == null ? offset * index : offset;
        if (relativeTo is { } anchor)
            box.SetRelativeTo(previousBox, anchor);
    }

    public abstract bool IsType(HUDType type);

    /// <summary>The title of a box that shows the content.</summary>
    public abstract string GetTitle(IContentSimple? content);

    /// <summary>May be shown now.</summary>
    public abstract bool IsVisible(HUD instance);

    /// <summary>The content of one more box.</summary>
    public abstract GUIBoxContent Create(HUDSetting template);

    /// <summary>Boxes that show nothing are hidden.</summary>
    public virtual bool HideEmptyHUD() => false;

    public virtual bool CheckCombatant(Combatant? combatant) => false;

    /// <summary>Its combatants have such a HUD of their own.</summary>
    public virtual bool CheckFaction(int factionID) => false;

    public virtual void CheckPlayerRangeStatus(Combatant combatant, ref bool inRange) { }

    /// <summary>Places the boxes after the first, by their index.</summary>
    public virtual void SetBoxOffset(int index, GUIBox box, GUIBox previousBox) { }
}
