namespace TarvFramework.UI;

/// <summary>The settings of a HUD. Each type of HUD has its own subclass, which decides, for example, when the HUD is visible.</summary>
public abstract class BaseHUDSetting : BaseTypeData
{
    public bool useTitle;

    /// <summary>
    /// The title, in each language. If the HUD shows a combatant, an interaction or a tooltip, "%n", "%d" and "%i" are the name,
    /// description and icon of what it shows. For a combatant, "%ft0%" is the first text of the combatant's faction.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Which game variables must have which values for the HUD to be shown.</summary>
    public VariableCondition variableCondition = new();
    [OldInlineIf("showBackground")] public HUDImageSettings image = new();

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

    public abstract bool IsType(HUDType type);

    /// <summary>Returns the title of a box, or an empty text for none.</summary>
    /// <param name="content">What the box shows, for example a combatant; null if it shows nothing yet.</param>
    public virtual string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    /// <summary>Returns whether the HUD can be shown now.</summary>
    public virtual bool IsVisible(HUD instance) => variableCondition.CheckVariables();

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

/// <summary>Base class of HUDs that consist of elements, which show their content one below the other.</summary>
public abstract class ElementHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;

    /// <summary>
    /// Whether the HUD is hidden while none of its elements shows anything; used only if <see cref="emptyElements"/> is false.
    /// </summary>
    public bool hideEmptyHUD;

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
