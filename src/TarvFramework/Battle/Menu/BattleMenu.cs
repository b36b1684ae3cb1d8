using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class BattleMenusSettings(TarvProjectAsset project) : ListSettings<BattleMenu>(project, [new("Default Battle Menu")])
{
    public override string FILENAME => "battleMenus";
    public override TarvDataType DataType => TarvDataType.BattleMenu;
}

/// <summary>The commands of a battle menu and how they are shown.</summary>
public class BattleMenu : BaseNamedData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the menu waits before it checks again which of its entries can be used, in seconds.</summary>
    public float updateInterval = 0.5f;

    /// <summary>Whether time runs at another speed, <see cref="timeScale"/>, while the menu is open.</summary>
    public bool setTimeScale;

    /// <summary>
    /// Whether to change only the speed of battles and events, instead of the whole game's; used
    /// only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public bool setTarvScale;

    /// <summary>
    /// The speed of time while the menu is open: 1 is normal, 0 stops it. Used only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public float timeScale = 1;

    /// <summary>Whether the lists of abilities, items and so on have their own GUI boxes, instead of the main list's.</summary>
    public bool useSubBoxes;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int abilityTypeBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int abilityBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int itemTypeBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int itemBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int targetBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int equipmentPartBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int equipmentBoxID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int commandBoxID;
    public bool showTitle = true;

    /// <summary>The menu's title, in each language: "%n", "%d" and "%i" are the combatant's name, description and icon.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = PerLanguage.Text("%n");

    /// <summary>Whether a target of the combatant's last action is selected when a list of targets opens.</summary>
    public bool selectLastTarget;

    /// <summary>
    /// Whether the acting combatant is selected when a list of targets opens, unless <see cref="selectLastTarget"/> selects somebody else.
    /// </summary>
    public bool selectSelf;

    /// <summary>
    /// Whether the entry that the player chose last is selected when its list opens again. Has no effect on lists of targets.
    /// </summary>
    public bool rememberSelection;

    /// <summary>
    /// Whether the first entry is selected each time a list opens, even if the player returns to the list. An entry that is
    /// remembered (<see cref="rememberSelection"/>) has priority.
    /// </summary>
    public bool resetSelection;

    /// <summary>
    /// Whether an ability or item is used immediately on the target that the player has locked for the whole
    /// group. Has no effect if that target isn't possible.
    /// </summary>
    public bool useGroupTarget;

    /// <summary>
    /// Whether an ability or item is used immediately on the target that the player has locked for the acting combatant. Has no effect if
    /// that target isn't possible. A target that is locked for the group (<see cref="useGroupTarget"/>) has priority.
    /// </summary>
    public bool useIndividualTarget;
    public AddBackButton backButton = new();

    /// <summary>
    /// Whether the menu's first list has a back button too. The button appears only if the player is allowed to leave the menu.
    /// </summary>
    public bool backInBase;
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public ContentLayout contentLayout = new();

    /// <summary>Whether a second GUI box describes the selected entry.</summary>
    public bool useDesc;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int descBoxID;

    /// <summary>
    /// Whether the box for descriptions stays open while the selected entry has no description; used only if <see cref="useDesc"/> is true.
    /// </summary>
    public bool descAlways;
    public bool useDescTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] descTitle = [];

    /// <summary>Whether the menu shows the combatant's portrait.</summary>
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;

    /// <summary>Whether the battle menu has its own position for portraits, instead of the one from the GUI box or the portrait.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>Whether the menu shows the portrait of the selected item.</summary>
    public bool showItemPortraits;

    /// <summary>Whether the menu shows the portrait of the selected weapon or armour.</summary>
    public bool showEquipPortraits;

    /// <summary>Whether the menu shows the portrait of the selected AI behaviour.</summary>
    public bool showAIBehaviourPortraits;

    /// <summary>Whether the menu shows the portrait of the selected AI ruleset.</summary>
    public bool showAIRulesetPortraits;

    /// <summary>Whether the menu shows the portrait of the selected ability.</summary>
    public bool showAbilityPortraits;

    /// <summary>Whether the menu shows the portrait of the selected target.</summary>
    public bool showTargetPortraits;

    /// <summary>Whether the menu shows the selected member's portrait while the player chooses the member who gets a command.</summary>
    public bool showCommandPortraits;

    /// <summary>
    /// Whether the menu shows the portrait of the selected member while the player chooses who takes the combatant's place.
    /// </summary>
    public bool showChangePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiBehaviourPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiRulesetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int targetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int commandPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int changePortraitTypeID;

    /// <summary>Whether the buttons for combatants have their own layout, instead of the one in the text display settings.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;
    public HeaderTexts headerTexts = new();

    /// <summary>Whether the lists of abilities, items and so on have their own headers, instead of the main list's.</summary>
    public bool useSubHeaders;
    public HeaderTexts? abilityTypeHeaderTexts;
    public HeaderTexts? abilityHeaderTexts;
    public HeaderTexts? itemTypeHeaderTexts;
    public HeaderTexts? itemHeaderTexts;
    public HeaderTexts? targetHeaderTexts;
    public TitleHeaderTexts? equipPartHeaderTexts;
    public HeaderTexts? equipHeaderTexts;
    public HeaderTexts? commandHeaderTexts;

    /// <summary>How the combatant is marked in the scene while the menu is open.</summary>
    public HighlightSceneObjectSetting userHighlight = new();
    public BattleMenuItem[] item = [new()];

    public BattleMenu() { }

    public BattleMenu(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    /// <summary>Returns the entries of the menu's first list for a combatant.</summary>
    public List<BMItem> GetMenu(Combatant owner)
    {
        var list = new List<BMItem>();
        foreach (var command in item)
            command.AddToMenu(list, owner, this);
        if (backInBase && (Tarv.Battle.IsMenuBackAllowed || owner.BattleMenu?.CommandedBy != null))
            AddBack(list);
        return list;
    }

    public void AddBack(List<BMItem> list) => backButton.AddButton(contentLayout, list);

    public int GetGUIBoxID(BattleMenuMode mode) => !useSubBoxes ? guiBoxID : mode switch
    {
        BattleMenuMode.AbilityType => abilityTypeBoxID,
        BattleMenuMode.Ability => abilityBoxID,
        BattleMenuMode.ItemType => itemTypeBoxID,
        BattleMenuMode.Item => itemBoxID,
        BattleMenuMode.Target => targetBoxID,
        BattleMenuMode.EquipmentPart => equipmentPartBoxID,
        BattleMenuMode.Equipment => equipmentBoxID,
        BattleMenuMode.Command => commandBoxID,
        _ => guiBoxID,
    };

    public HeaderContent? GetHeaderContent(BattleMenuMode mode) => !useSubHeaders ? headerTexts.GetContent() : mode switch
    {
        BattleMenuMode.AbilityType => abilityTypeHeaderTexts?.GetContent(),
        BattleMenuMode.Ability => abilityHeaderTexts?.GetContent(),
        BattleMenuMode.ItemType => itemTypeHeaderTexts?.GetContent(),
        BattleMenuMode.Item => itemHeaderTexts?.GetContent(),
        BattleMenuMode.Target => targetHeaderTexts?.GetContent(),
        BattleMenuMode.EquipmentPart => equipPartHeaderTexts?.GetContent(),
        BattleMenuMode.Equipment => equipHeaderTexts?.GetContent(),
        BattleMenuMode.Command => commandHeaderTexts?.GetContent(),
        _ => headerTexts.GetContent(),
    };

    public string GetDescriptionTitle() => useDescTitle ? descTitle.Spoken() : "";
}
