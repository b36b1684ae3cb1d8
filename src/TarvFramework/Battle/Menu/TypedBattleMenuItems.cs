using System.Collections.Generic;

namespace TarvFramework.UI;

/// <summary>
/// How a command offers its abilities or items: behind a single button, behind one button for each type, or all directly in the menu.
/// </summary>
public enum BMTypeDisplay { Combined = 0, Type = 1, List = 2 }

/// <summary>A command for abilities, items, or AI behaviours and rulesets. It can list their types first.</summary>
public abstract class TypedBattleMenuItem : BaseBattleMenuItem
{
    internal abstract BattleMenuMode TypeMode { get; }

    /// <summary>The menu's mode while it lists abilities, items or AI, instead of their types.</summary>
    internal abstract BattleMenuMode ListMode { get; }

    /// <summary>
    /// Whether each of the command's buttons opens a list of types first. If this is false, a button opens the list of
    /// abilities, items or AI immediately, unless its type has subtypes.
    /// </summary>
    internal virtual bool StartsWithTypes => false;

    private protected abstract BaseTreeType GetTypeSetting(int typeID);

    /// <summary>
    /// Returns a sorted list of the direct subtypes of <paramref name="parentType"/> in which the owner has an ability, item or AI. If the
    /// owner has one that belongs directly to <paramref name="parentType"/>, the list also contains <paramref name="parentType"/> itself.
    /// </summary>
    /// <param name="parentType">The type whose subtypes are listed; −1 to list the top-level types.</param>
    private protected abstract List<int> FindTypes(Combatant owner, int parentType);

    /// <summary>
    /// Returns an entry for each ability, item or AI of the type <paramref name="typeID"/> and its subtypes, or of all types for −1.
    /// </summary>
    internal abstract List<BMItem> GetEntries(Combatant owner, BattleMenu menu, int typeID, int slotIndex, bool withHidden);

    /// <summary>Returns whether the owner can use any ability or item of a type now; null if the type's button is always active.</summary>
    internal virtual bool? IsAvailable(Combatant owner, int typeID) => null;

    /// <param name="isSubMenu">Whether the player has opened this list through the entry for <paramref name="parentType"/>. If the list
    /// contains the same type again, its entry leads to the type's abilities, items or AIs, not back to this list.</param>
    internal List<BMItem> GetTypes(Combatant owner, BattleMenu menu, BattleMenuItem parent, int parentType, bool isSubMenu, int slotIndex = 0)
    {
        var list = new List<BMItem>();
        foreach (var id in FindTypes(owner, parentType))
        {
            var type = GetTypeSetting(id);
            var hasSubTypes = type.HasSubTypes() && !(isSubMenu && id == parentType);
            list.Add(new TypeBMItem(menu.contentLayout.GetChoiceContent(type), id, parent, isSubMenu, hasSubTypes, slotIndex));
        }
        return list;
    }

    private protected void AddToMenu(
        List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent, BMTypeDisplay display, int typeID, LanguageInfo[] button)
    {
        List<BMItem> entries = display switch
        {
            BMTypeDisplay.Combined => [new TypeBMItem(menu.contentLayout.GetChoiceContent(button), typeID, parent, isSubMenu: false, hasSubTypes: false)],
            BMTypeDisplay.Type => GetTypes(owner, menu, parent, typeID, isSubMenu: false),
            BMTypeDisplay.List => GetEntries(owner, menu, typeID, 0, withHidden: true),
            _ => [],
        };
        foreach (var entry in entries)
            Add(list, entry);
    }
}

public class AbilityBattleMenuItem : TypedBattleMenuItem
{
    /// <summary>Whether to list only abilities of the type <see cref="abilityTypeID"/> and its subtypes.</summary>
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    public BMTypeDisplay typeDisplay;

    /// <summary>Whether the button opens a list of ability types first, instead of the abilities themselves.</summary>
    public bool subMenu;

    /// <summary>
    /// How to treat abilities that the combatant has only temporarily: list them as well, leave them out, or list only them.
    /// </summary>
    public IncludeCheckType addTemporaryAbilities;
    public TypeSorter typeSorter = new();
    public ContentSorter contentSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Ability;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddToMenu(list, owner, menu, parent, typeDisplay, limitAbilityType ? abilityTypeID : -1, button);

    internal override BattleMenuMode TypeMode => BattleMenuMode.AbilityType;
    internal override BattleMenuMode ListMode => BattleMenuMode.Ability;
    internal override bool StartsWithTypes => subMenu;

    private protected override BaseTreeType GetTypeSetting(int typeID) => Tarv.AbilityTypes.Get(typeID);

    private protected override List<int> FindTypes(Combatant owner, int parentType)
    {
        var types = owner.Abilities.GetTypes(UseableIn.Battle, addTemporaryAbilities, parentType);
        typeSorter.Sort(types, TarvDataType.AbilityType);
        return types;
    }

    internal override List<BMItem> GetEntries(Combatant owner, BattleMenu menu, int typeID, int slotIndex, bool withHidden)
    {
        var abilities = owner.Abilities.GetByType(typeID, UseableIn.Battle, addTemporaryAbilities, checkParent: true);
        if (!withHidden)
            abilities.RemoveAll(static ability => ability.Setting.hidden);
        contentSorter.Sort(abilities);
        return abilities.ConvertAll<BMItem>(ability => new AbilityBMItem(menu.contentLayout.GetChoiceContent(ability, owner), ability));
    }

    internal override bool? IsAvailable(Combatant owner, int typeID) => !owner.Status.BlockAbilities
        && !owner.Status.IsAbilityTypeBlocked(typeID) && owner.Abilities.HasType(typeID, UseableIn.Battle, addTemporaryAbilities);
}

public class ItemBattleMenuItem : TypedBattleMenuItem
{
    /// <summary>Whether to list only items of the type <see cref="itemTypeID"/> and its subtypes.</summary>
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public BMTypeDisplay typeDisplay;

    /// <summary>Whether the button opens a list of item types first, instead of the items themselves.</summary>
    public bool subMenu;
    public TypeSorter typeSorter = new();
    public ContentSorter contentSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Item;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddToMenu(list, owner, menu, parent, typeDisplay, limitItemType ? itemTypeID : -1, button);

    internal override BattleMenuMode TypeMode => BattleMenuMode.ItemType;
    internal override BattleMenuMode ListMode => BattleMenuMode.Item;
    internal override bool StartsWithTypes => subMenu;

    private protected override BaseTreeType GetTypeSetting(int typeID) => Tarv.ItemTypes.Get(typeID);

    private protected override List<int> FindTypes(Combatant owner, int parentType)
    {
        var types = owner.Inventory.Items.GetUseableItemTypes(UseableIn.Battle, parentType);
        typeSorter.Sort(types, TarvDataType.ItemType);
        return types;
    }

    internal override List<BMItem> GetEntries(Combatant owner, BattleMenu menu, int typeID, int slotIndex, bool withHidden)
    {
        var items = owner.Inventory.Items.GetUseableItemsByType(typeID, UseableIn.Battle, checkParent: true);
        if (!withHidden)
            items.RemoveAll(static item => item.Setting.hidden);
        contentSorter.Sort(items);
        return items.ConvertAll<BMItem>(item => new ItemBMItem(menu.contentLayout.GetChoiceContent(item, owner), item));
    }

    internal override bool? IsAvailable(Combatant owner, int typeID) => !owner.Status.BlockItems
        && !owner.Status.IsItemTypeBlocked(typeID) && owner.Inventory.Items.HasUseableItemsByType(typeID, UseableIn.Battle, checkParent: true);
}

/// <summary>A command that lets the player choose the behaviours or rulesets in the slots of a combatant's battle AI.</summary>
public abstract class AIBattleMenuItem : TypedBattleMenuItem
{
    public AddUnequipButton unequipButton = new();

    /// <summary>Whether the player first chooses a type, and then an AI behaviour or ruleset of that type.</summary>
    public bool showTypes;

    /// <summary>
    /// Whether to list only the type <see cref="typeID"/> and its subtypes; used only if <see cref="showTypes"/> is true.
    /// </summary>
    public bool limitAIType;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public TypeSorter typeSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);

    /// <summary>The number that is added to a slot's index for display, for example 1 to call the first slot "1" instead of "0".</summary>
    public int slotIndexDisplay;

    /// <summary>The name of a slot, in each language; "%" is its number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<bool>("addBackType"))
            unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, MakeSlot(menu.contentLayout.GetChoiceContent(button), -1, parent));

    internal abstract BattleMenuMode SlotMode { get; }
    internal override BattleMenuMode TypeMode => BattleMenuMode.AIType;

    private protected abstract int CountSlots(Combatant owner);

    private protected abstract IShortcut? GetEquipped(Combatant owner, int slotIndex);

    /// <param name="slotIndex">The index of the slot; −1 for the button that opens the list of all slots.</param>
    private protected abstract BMItem MakeSlot(ChoiceContent? content, int slotIndex, BattleMenuItem parent);

    /// <param name="ai">The behaviour or ruleset for the slot; null to empty the slot.</param>
    private protected abstract BMItem MakeEntry(ChoiceContent? content, int slotIndex, IShortcut? ai);

    private protected abstract List<int> FindTypes(AICollectionHandler collection, int parentType);

    private protected abstract IEnumerable<IShortcut> GetAll(AICollectionHandler collection, int typeID);

    private protected override BaseTreeType GetTypeSetting(int typeID) => Tarv.AITypes.Get(typeID);

    private protected override List<int> FindTypes(Combatant owner, int parentType)
    {
        var types = FindTypes(owner.Inventory.AICollection, parentType);
        typeSorter.Sort(types, TarvDataType.AIType);
        return types;
    }

    internal override List<BMItem> GetEntries(Combatant owner, BattleMenu menu, int typeID, int slotIndex, bool withHidden)
    {
        var list = new List<BMItem>();
        foreach (var ai in GetAll(owner.Inventory.AICollection, typeID))
            list.Add(MakeEntry(menu.contentLayout.GetChoiceContent(ai, owner), slotIndex, ai));
        unequipButton.AddButton(list, MakeEntry(unequipButton.GetButton(menu.contentLayout), slotIndex, null));
        return list;
    }

    internal List<BMItem> GetSlots(Combatant owner, BattleMenuItem parent)
    {
        var list = new List<BMItem>();
        for (var i = 0; i < CountSlots(owner); i++)
            list.Add(MakeSlot(GetChoiceContent(owner, i), i, parent));
        return list;
    }

    /// <summary>
    /// Returns the entries that the menu shows when the player has chosen a slot. Depending on the settings, these are the AIs
    /// that can be put into the slot, or the types of these AIs.
    /// </summary>
    internal List<BMItem> GetSlotEntries(Combatant owner, BattleMenu menu, BattleMenuItem parent, int slotIndex, out BattleMenuMode mode)
    {
        mode = showTypes ? TypeMode : ListMode;
        return showTypes ? GetTypes(owner, menu, parent, limitAIType ? typeID : -1, isSubMenu: false, slotIndex) : GetEntries(owner, menu, -1, slotIndex, withHidden: true);
    }

    /// <summary>Returns the button of a slot. It shows what is in the slot, with the slot's name as the title.</summary>
    public ChoiceContent GetChoiceContent(Combatant combatant, int slotIndex)
    {
        var equipped = GetEquipped(combatant, slotIndex);
        var choice = (equipped != null ? contentLayout.GetChoiceContent(equipped, combatant) : contentLayout.GetChoiceContent(emptyPartButton)) ?? new();
        var slot = slotContent.Spoken() ?? new();
        choice.Title = contentLayout.GetTitleContent(slot.name.Replace("%", $"{slotIndex + slotIndexDisplay}"), slot.icon);
        return choice;
    }
}

public class AIBehaviourBattleMenuItem : AIBattleMenuItem
{
    public override bool IsType(BMItemType type) => type == BMItemType.AIBehaviour;

    internal override BattleMenuMode SlotMode => BattleMenuMode.AIBehaviourSlot;
    internal override BattleMenuMode ListMode => BattleMenuMode.AIBehaviour;

    private protected override int CountSlots(Combatant owner) => owner.AI.AIBehaviourSlot.Length;

    private protected override IShortcut? GetEquipped(Combatant owner, int slotIndex) => owner.AI.AIBehaviourSlot[slotIndex].AIBehaviour;

    private protected override BMItem MakeSlot(ChoiceContent? content, int slotIndex, BattleMenuItem parent) =>
        new AIBehaviourSlotBMItem(content, slotIndex, parent);

    private protected override BMItem MakeEntry(ChoiceContent? content, int slotIndex, IShortcut? ai) =>
        new AIBehaviourBMItem(content, slotIndex, (AIBehaviourShortcut?)ai);

    private protected override List<int> FindTypes(AICollectionHandler collection, int parentType) => collection.GetAIBehaviourTypes(parentType);

    private protected override IEnumerable<IShortcut> GetAll(AICollectionHandler collection, int typeID) => collection.GetAIBehavioursByType(typeID, checkParent: true);
}

public class AIRulesetBattleMenuItem : AIBattleMenuItem
{
    public override bool IsType(BMItemType type) => type == BMItemType.AIRuleset;

    internal override BattleMenuMode SlotMode => BattleMenuMode.AIRulesetSlot;
    internal override BattleMenuMode ListMode => BattleMenuMode.AIRuleset;

    private protected override int CountSlots(Combatant owner) => owner.AI.AIRulesetSlot.Length;

    private protected override IShortcut? GetEquipped(Combatant owner, int slotIndex) => owner.AI.AIRulesetSlot[slotIndex].AIRuleset;

    private protected override BMItem MakeSlot(ChoiceContent? content, int slotIndex, BattleMenuItem parent) =>
        new AIRulesetSlotBMItem(content, slotIndex, parent);

    private protected override BMItem MakeEntry(ChoiceContent? content, int slotIndex, IShortcut? ai) =>
        new AIRulesetBMItem(content, slotIndex, (AIRulesetShortcut?)ai);

    private protected override List<int> FindTypes(AICollectionHandler collection, int parentType) => collection.GetAIRulesetTypes(parentType);

    private protected override IEnumerable<IShortcut> GetAll(AICollectionHandler collection, int typeID) => collection.GetAIRulesetsByType(typeID, checkParent: true);
}
