using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class BattleMenusSettings(TarvProjectAsset project) : ListSettings<BattleMenu>(project)
{
    public BattleMenu[] data = [new("Default Battle Menu")];

    public override string FILENAME => "battleMenus";
    public override TarvDataType DataType => TarvDataType.BattleMenu;
    protected override ref BattleMenu[] Entries => ref data;

    protected override BattleMenu NewEntry() => new("New");

    protected override string NameOf(BattleMenu entry) => entry.name;
}

/// <summary>The commands of a battle menu and how they are shown.</summary>
public class BattleMenu : BaseIndexData
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds until the menu looks again which of its entries can be used.</summary>
    public float updateInterval = 0.5f;

    /// <summary>While the menu is open, time runs at another speed: <see cref="timeScale"/>.</summary>
    public bool setTimeScale;

    /// <summary>Whether to change only the speed of battles and events, not of everything; only with <see cref="setTimeScale"/>.</summary>
    public bool setTarvScale;

    /// <summary>How fast time runs while the menu is open: 1 is the usual speed, 0 stands still. Only with <see cref="setTimeScale"/>.</summary>
    public float timeScale = 1;

    /// <summary>Lists of abilities, items and the like have GUI boxes of their own.</summary>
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

    // What a list of targets selects first; the last target goes before the user itself.

    /// <summary>The list of targets begins at the one that was chosen last.</summary>
    public bool selectLastTarget;

    /// <summary>The list of targets begins at the user himself, unless it remembers the last target.</summary>
    public bool selectSelf;

    /// <summary>Lists begin at the entry that the player chose last.</summary>
    public bool rememberSelection;

    /// <summary>Lists begin at their first entry, also when the player comes back to them, unless they remember his choice.</summary>
    public bool resetSelection;

    // Targets that were locked before are taken without asking.

    /// <summary>A target that is locked for the whole group is taken without asking the player.</summary>
    public bool useGroupTarget;

    /// <summary>A target that is locked for the combatant himself is taken without asking the player.</summary>
    public bool useIndividualTarget;
    public AddBackButton backButton = new();

    /// <summary>The first list has a button to go back, too, where the battle allows that.</summary>
    public bool backInBase;
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public ContentLayout contentLayout = new();

    /// <summary>A second GUI box describes the selected entry.</summary>
    public bool useDesc;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int descBoxID;

    /// <summary>The second box also stands when the selected entry has no description; only with <see cref="useDesc"/>.</summary>
    public bool descAlways;
    public bool useDescTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] descTitle = [];

    /// <summary>The menu shows the combatant's portrait.</summary>
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;

    /// <summary>Where portraits stand is said here, not by the GUI box or the portrait.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>The menu shows the portrait of the selected item.</summary>
    public bool showItemPortraits;

    /// <summary>The menu shows the portrait of the selected weapon or armour.</summary>
    public bool showEquipPortraits;

    /// <summary>The menu shows the portrait of the selected AI behaviour.</summary>
    public bool showAIBehaviourPortraits;

    /// <summary>The menu shows the portrait of the selected AI ruleset.</summary>
    public bool showAIRulesetPortraits;

    /// <summary>The menu shows the portrait of the selected ability.</summary>
    public bool showAbilityPortraits;

    /// <summary>The menu shows the portrait of the selected target.</summary>
    public bool showTargetPortraits;

    /// <summary>The menu shows the portrait of the selected member to whom an order is given.</summary>
    public bool showCommandPortraits;

    /// <summary>The menu shows the portrait of the selected member who could take the combatant's place.</summary>
    public bool showChangePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiBehaviourPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiRulesetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int targetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int commandPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int changePortraitTypeID;

    /// <summary>Whether the buttons for combatants have their own layout, instead of the one in the menu settings.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;
    public HeaderTexts headerTexts = new();

    /// <summary>Lists of abilities, items and the like have headers of their own.</summary>
    public bool useSubHeaders;
    public HeaderTexts? abilityTypeHeaderTexts;
    public HeaderTexts? abilityHeaderTexts;
    public HeaderTexts? itemTypeHeaderTexts;
    public HeaderTexts? itemHeaderTexts;
    public HeaderTexts? targetHeaderTexts;
    public TitleHeaderTexts? equipPartHeaderTexts;
    public HeaderTexts? equipHeaderTexts;
    public HeaderTexts? commandHeaderTexts;

    /// <summary>How the combatant is marked in the scene while his menu is open.</summary>
    public HighlightSceneObjectSetting userHighlight = new();
    public BattleMenuItem[] item = [new()];

    public BattleMenu() { }

    public BattleMenu(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    /// <summary>The entries of a combatant's first list.</summary>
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
