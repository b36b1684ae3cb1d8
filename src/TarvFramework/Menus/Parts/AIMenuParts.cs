using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lets the player equip a combatant's battle AI with behaviours.</summary>
[TarvEditorHelp("AI Behaviour")]
public class AIBehaviourMenuPart : AIMenuPart<AIBehaviourShortcut, AIBehaviour>
{
    // Don't rename or remove these fields. The base classes copy most of them to the fields with the same names in
    // AIMenuSettings and TypeListSettings.

    /// <summary>Whether to list all types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with the AI behaviours of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AIType)] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the AI behaviours of all types;
    /// used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AIType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// slots, and the player opens the second from it.
    /// </summary>
    public MenuBoxDisplay displayType = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int slotBoxID;

    /// <summary>Has no effect, but stored data contains it. Slots show no portraits.</summary>
    public bool showSlotPortraits;
    public AddBackButton slotBackButton = new();
    public bool useSlotTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] slotTitle = [];
    public TitleContentLayout slotContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts slotHeaderTexts = new();

    /// <summary>The number that is added to a slot's index for display, for example 1 to call the first slot "1" instead of "0".</summary>
    public int slotIndexDisplay;
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    public LanguageInfoButton emptySlotButton = new("Empty");
    public bool enableDragSlot;

    /// <summary>
    /// Whether the player can pick up the content of a slot with <see cref="clickCountSlot"/> clicks, and put it down with another click.
    /// </summary>
    public bool enableClickSlot;
    public int clickCountSlot = 2;
    public bool enableTooltipSlot;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. "Merged" shows all types in one list instead.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether types without any AI behaviours are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;
    public MenuBoxDisplay displayBehaviour = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int typeBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int behaviourBoxID;
    public bool showBehaviourPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int behaviourPortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton behaviourBackButton = new();
    public AddUnequipButton unequipButton = new();

    /// <summary>
    /// Whether the button that empties a slot comes before the back button, if both are at the same end of the list.
    /// </summary>
    public bool unequipBeforeBack;
    public bool useTitle;

    /// <summary>The title of the list of AI behaviours, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();
    public bool enableDragBehaviours;
    public bool enableClickBehaviours;
    public int clickCountBehaviours = 2;
    public bool enableTooltipBehaviours;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
        {
            slotBackButton.DataUpgrade(data, "addBackSlot", "backFirstSlot");
            behaviourBackButton.DataUpgrade(data, "addBackBehaviour", "backFirstBehaviour");
            unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
        }
    }

    protected internal override TypeListSettings GetTypeSettings()
    {
        var settings = base.GetTypeSettings();
        settings.display = displayBehaviour;
        settings.guiBoxID = typeBoxID;
        return settings;
    }

    private protected override AIListSettings GetListSettings() =>
        new(behaviourBoxID, showBehaviourPortraits ? behaviourPortraitTypeID : -1, behaviourBackButton, new(enableDragBehaviours, enableClickBehaviours, clickCountBehaviours, enableTooltipBehaviours));

    private protected override MarkNewContent Marking => MarkNewContent.AIBehaviour;

    private protected override IReadOnlyList<AISlot<AIBehaviourShortcut, AIBehaviour>> GetSlots(CombatantAI ai) => ai.AIBehaviourSlot;

    private protected override void Equip(CombatantAI ai, int id, int slot, bool usesCollection) =>
        ai.EquipAIBehaviour(id, slot, usesCollection, usesCollection, notify: true);

    private protected override void Unequip(CombatantAI ai, int slot) => ai.UnequipAIBehaviour(slot, collect: true, notify: true);

    private protected override List<int> GetTypes(AICollectionHandler collection, int parentType) => collection.GetAIBehaviourTypes(parentType);

    private protected override bool HasType(AICollectionHandler collection, bool checkParent, int typeID, bool checkNewContent) =>
        collection.HasAIBehaviourType(checkParent, typeID, checkNewContent);

    private protected override List<AIBehaviourShortcut> GetByType(AICollectionHandler collection, int typeID, bool checkParent) =>
        collection.GetAIBehavioursByType(typeID, checkParent);
}

/// <summary>Lets the player equip a combatant's battle AI with rulesets.</summary>
[TarvEditorHelp("AI Ruleset")]
public class AIRulesetMenuPart : AIMenuPart<AIRulesetShortcut, AIRuleset>
{
    // Don't rename or remove these fields. The base classes copy most of them to the fields with the same names in
    // AIMenuSettings and TypeListSettings.

    /// <summary>Whether to list all types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with the AI rulesets of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AIType)] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the AI rulesets of all types; used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AIType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// slots, and the player opens the second from it.
    /// </summary>
    public MenuBoxDisplay displayType = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int slotBoxID;

    /// <summary>Has no effect, but stored data contains it. Slots show no portraits.</summary>
    public bool showSlotPortraits;
    public AddBackButton slotBackButton = new();
    public bool useSlotTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] slotTitle = [];
    public TitleContentLayout slotContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts slotHeaderTexts = new();

    /// <summary>The number that is added to a slot's index for display, for example 1 to call the first slot "1" instead of "0".</summary>
    public int slotIndexDisplay;
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    public LanguageInfoButton emptySlotButton = new("Empty");
    public bool enableDragSlot;

    /// <summary>
    /// Whether the player can pick up the content of a slot with <see cref="clickCountSlot"/> clicks, and put it down with another click.
    /// </summary>
    public bool enableClickSlot;
    public int clickCountSlot = 2;
    public bool enableTooltipSlot;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. "Merged" shows all types in one list instead.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether types without any AI rulesets are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;
    public MenuBoxDisplay displayRuleset = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int typeBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int rulesetBoxID;
    public bool showRulesetPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int rulesetPortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton rulesetBackButton = new();
    public AddUnequipButton unequipButton = new();

    /// <summary>
    /// Whether the button that empties a slot comes before the back button, if both are at the same end of the list.
    /// </summary>
    public bool unequipBeforeBack;
    public bool useTitle;

    /// <summary>The title of the list of AI rulesets, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();
    public bool enableDragRulesets;
    public bool enableClickRulesets;
    public int clickCountRulesets = 2;
    public bool enableTooltipRulesets;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
        {
            slotBackButton.DataUpgrade(data, "addBackSlot", "backFirstSlot");
            rulesetBackButton.DataUpgrade(data, "addBackRuleset", "backFirstRuleset");
            unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
        }
    }

    protected internal override TypeListSettings GetTypeSettings()
    {
        var settings = base.GetTypeSettings();
        settings.display = displayRuleset;
        settings.guiBoxID = typeBoxID;
        return settings;
    }

    private protected override AIListSettings GetListSettings() =>
        new(rulesetBoxID, showRulesetPortraits ? rulesetPortraitTypeID : -1, rulesetBackButton, new(enableDragRulesets, enableClickRulesets, clickCountRulesets, enableTooltipRulesets));

    private protected override MarkNewContent Marking => MarkNewContent.AIRuleset;

    private protected override IReadOnlyList<AISlot<AIRulesetShortcut, AIRuleset>> GetSlots(CombatantAI ai) => ai.AIRulesetSlot;

    private protected override void Equip(CombatantAI ai, int id, int slot, bool usesCollection) =>
        ai.EquipAIRuleset(id, slot, usesCollection, usesCollection, notify: true);

    private protected override void Unequip(CombatantAI ai, int slot) => ai.UnequipAIRuleset(slot, collect: true, notify: true);

    private protected override List<int> GetTypes(AICollectionHandler collection, int parentType) => collection.GetAIRulesetTypes(parentType);

    private protected override bool HasType(AICollectionHandler collection, bool checkParent, int typeID, bool checkNewContent) =>
        collection.HasAIRulesetType(checkParent, typeID, checkNewContent);

    private protected override List<AIRulesetShortcut> GetByType(AICollectionHandler collection, int typeID, bool checkParent) =>
        collection.GetAIRulesetsByType(typeID, checkParent);
}
