/*
 * Holds the settings of a project's battle menus, almost entirely as plain data. The settings
 * class keeps the array of menus and hands it by reference to its list base class, which also asks
 * it for new entries and their names. Each menu carries its boxes, texts, portraits and sounds,
 * and an array of items that pair a type with a settings object. The button classes share one enum
 * for whether and where a button appears, and the cancel button can also take this choice from
 * older data.
 */
using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class BattleMenusSettings(TarvProjectAsset project) : ListSettings<BattleMenu>(project)
{
    /// <summary>
    /// Starts with one menu, so that index 0 is valid in a new project.
    /// </summary>
    public BattleMenu[] data = [new("Default Battle Menu")];

    public override string FILENAME => "battleMenus";
    public override TarvDataType DataType => TarvDataType.BattleMenu;
    /// <summary>
    /// Returned by reference, so that the base class can put a longer or shorter array into the
    /// field itself.
    /// </summary>
    protected override ref BattleMenu[] Entries => ref data;

    protected override BattleMenu NewEntry() => new("New");

    protected override string NameOf(BattleMenu entry) => entry.name;
}

public class BattleMenu : BaseIndexData
{
    public string name = "";
    /// <summary>
    /// A plain number, so the compiler can't catch a mix-up with, say, a portrait type's ID. Only
    /// the attribute tells which kind of data it refers to.
    /// </summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float updateInterval = 0.5f;
    public bool setTimeScale;
    public bool setTarvScale;
    /// <summary>
    /// A single factor beside two flags, so both scales can't have different values. 1 is neutral.
    /// </summary>
    public float timeScale = 1;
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
    [TarvEditorArray(TarvDataType.Language)] public string[] title = PerLanguage.Text("%n");
    public bool selectLastTarget;
    public bool selectSelf;
    public bool rememberSelection;
    public bool resetSelection;
    public bool useGroupTarget;
    public bool useIndividualTarget;
    /// <summary>
    /// Null until set, like the other nullable settings here, whereas contentLayout and headerTexts
    /// exist from the start.
    /// </summary>
    public AddBackButton? backButton;
    public bool backInBase;
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public ContentLayout contentLayout = new();
    public bool useDesc;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int descBoxID;
    public bool descAlways;
    public bool useDescTitle;
    /// <summary>
    /// Starts without any texts, unlike title, so check the length before using a language as
    /// index.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] descTitle = [];
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool showItemPortraits;
    public bool showEquipPortraits;
    public bool showAIBehaviourPortraits;
    public bool showAIRulesetPortraits;
    public bool showAbilityPortraits;
    public bool showTargetPortraits;
    public bool showCommandPortraits;
    public bool showChangePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiBehaviourPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int aiRulesetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int targetPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int commandPortraitTypeID;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int changePortraitTypeID;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;
    public HeaderTexts headerTexts = new();
    public bool useSubHeaders;
    public HeaderTexts? abilityTypeHeaderTexts;
    public HeaderTexts? abilityHeaderTexts;
    public HeaderTexts? itemTypeHeaderTexts;
    public HeaderTexts? itemHeaderTexts;
    public HeaderTexts? targetHeaderTexts;
    public TitleHeaderTexts? equipPartHeaderTexts;
    public HeaderTexts? equipHeaderTexts;
    public HeaderTexts? commandHeaderTexts;
    public HighlightSceneObjectSetting userHighlight = new(); // TODO starts as: fresh (no cursor, no blink)
    /// <summary>
    /// A new menu has one item, with the enum's zero value as type and null as settings.
    /// </summary>
    public BattleMenuItem[] item = [new()];

    /// <summary>
    /// Needed because the constructor below suppresses the implicit one. It leaves the name empty.
    /// </summary>
    public BattleMenu() { }

    public BattleMenu(string name) => this.name = name;

    public List<BMItem> GetMenu(Combatant owner) => throw new NotImplementedException();
}

public class BattleMenuItem : BaseData
{
    public BMItemType type;
    /// <summary>
    /// The declared type is abstract, so this holds an instance of a subclass. Assigning type
    /// doesn't change it.
    /// </summary>
    public BaseBattleMenuItem? settings;
}

public class AddBackButton : BaseData
{
    public AddButtonType type;
    public bool useCustomButton;
    public LanguageInfoButton? customButton;
}

public class AddCancelButton : BaseData
{
    public AddButtonType type;
    public bool useCustomButton;
    public LanguageInfoButton? customButton;

    /// <summary>In older data its owner says whether there is a button, and where.</summary>
    public void DataUpgrade(DataObject owner)
    {
        // With addCancel true and cancelFirst absent, the result is Last. Without addCancel,
        // cancelFirst is ignored and type keeps its value, which is None in a new object.
        if (owner.Get("addCancel", false))
            type = owner.Get("cancelFirst", false) ? AddButtonType.First : AddButtonType.Last;
    }
}

public class AddUnequipButton : BaseData
{
    public AddButtonType type;
    public bool useCustomButton;
    public LanguageInfoButton? customButton;
}

/// <summary>
/// None has to stay 0, so that a newly created button setting adds no button.
/// </summary>
public enum AddButtonType { None = 0, First = 1, Last = 2 }
