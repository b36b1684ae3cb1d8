/*
 * Holds the settings of inventories: limits, the effects of carrying too much, dropping, and the
 * notifications about gains, losses, durability and learning. InventorySettings is the root and
 * creates its nested settings with default values, so that they can be used without further setup.
 * Inventory.CheckSpace reads limit, blockAdd and fullCast on each call, so a changed value takes
 * effect with the next call and not before.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class InventorySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "inventorySettings";

    /// <summary>
    /// Starts as Group, the member with the value 0.
    /// </summary>
    public CombatantScope type;
    /// <summary>
    /// Items, weapons and armour each have their own mode. All three start as Add, the member with
    /// the value 0.
    /// </summary>
    public InventoryAddType itemAddType;
    public InventoryAddType weaponAddType;
    public InventoryAddType armorAddType;

    /// <summary>−1 means no limit.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;
    /// <summary>
    /// If false, CheckSpace accepts everything. It then only keeps count of Space and leaves
    /// TotalSpace and the status effects as they are.
    /// </summary>
    public bool limit;
    /// <summary>
    /// CheckSpace doesn't read this value itself. It compares with GetInventoryLimit of the owner,
    /// or with the sum of it over all group members.
    /// </summary>
    public FloatValue? limitValue;
    /// <summary>
    /// Matters only while limit is true. With room for 10 and 9 taken, adding 2 would give 11: if
    /// this is true, CheckSpace returns false and Space stays 9, otherwise Space becomes 11 and
    /// Full is true. Freeing space is accepted in both cases.
    /// </summary>
    public bool blockAdd;
    /// <summary>
    /// The entries belong in ascending order of percent, because CastFullEffects starts at the last
    /// one and casts only the first match. With 50 and 100, a load of 120 % casts the second
    /// effect, and 70 % the first. In the order 100, 50, the entry for 100 would never be cast.
    /// </summary>
    public InventoryFullCast[] fullCast = [];
    public bool useDelay;

    /// <summary>Seconds.</summary>
    public FloatValue? delayTime;
    public MarkNewContentSettings markNewContent = new();
    public bool dropOnGround;
    public Layers dropMask = Layers.All;
    public EventStartType dropStartType;
    public Vector2 dropOffsetX = new(1, -1);
    public Vector2 dropOffsetY = new(1, -1);
    public Vector2 dropOffsetZ = new(1, 1);
    public ItemCollectionChoice itemCollection = new();
    public ItemBoxChoice itemBoxCollection = new();
    public QuantityTextSettings quantityText = new();
    public CraftingRecipeLayout craftignLayout = new();
    public InventoryNotificationSettings notifications = new();

    public bool IsGroup() => throw new NotImplementedException();

    public void AddDropOffset(Vector3 position) => throw new NotImplementedException();
}

/// <summary>
/// The numbers are written out, so that reordering the members doesn't change their values.
/// </summary>
public enum CombatantScope { Group = 0, Individual = 1 }

public enum InventoryAddType { Add = 0, AutoStack = 1, AutoSplit = 2 }

/// <summary>
/// A level is reached when Space * 100 / TotalSpace is at least percent. With room for 20, the
/// default of 50 is reached at exactly 10.
/// </summary>
public class InventoryFullCast : BaseData
{
    /// <summary>Percent.</summary>
    public float percent = 50;
    /// <summary>
    /// Removed again at a later check if the level is no longer reached or if a later entry in
    /// fullCast applies.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
}

public class InventoryNotificationSettings : BaseData
{
    public bool queue;
    /// <summary>
    /// The initializer replaces the default text "%n" of the notification. This text has no codes,
    /// so it doesn't name the thing that didn't fit.
    /// </summary>
    public InventoryNotification full = new() { text = PerLanguage.Text("Inventory full") };
    /// <summary>
    /// "%n" stands for the name and the lone "%" for the quantity, so gaining 3 of a thing called
    /// Potion gives "Potion (3) added".
    /// </summary>
    public InventoryNotification itemAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public InventoryNotification itemRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    public InventoryNotification weaponAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public InventoryNotification weaponRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    public InventoryNotification armorAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public InventoryNotification armorRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    public InventoryNotification currencyAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public InventoryNotification currencyRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    public AINotification aiBehaviourAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public AINotification aiBehaviourRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    public AINotification aiRulesetAdded = new() { text = PerLanguage.Text("%n (%) added") };
    public AINotification aiRulesetRemoved = new() { text = PerLanguage.Text("%n (%) removed") };
    /// <summary>
    /// The recipe texts leave out "%", so they don't tell a quantity.
    /// </summary>
    public CraftingNotification recipeLearned = new() { text = PerLanguage.Text("%n added") };
    public CraftingNotification recipeForgotten = new() { text = PerLanguage.Text("%n removed") };
    public CraftingNotification recipeFinished = new() { text = PerLanguage.Text("%n finished") };
    public CraftingNotification recipeFailed = new() { text = PerLanguage.Text("%n failed") };
    /// <summary>
    /// Here "%" is the durability after the change, not the change itself, and "%un" is the name of
    /// the combatant.
    /// </summary>
    public DurabilityNotification weaponIncreaseDurability = new() { text = PerLanguage.Text("%un's %n durability increased to %.") };
    public DurabilityNotification weaponDecreaseDurability = new() { text = PerLanguage.Text("%un's %n durability dropped to %.") };
    public DurabilityNotification weaponOutwornDurability = new() { text = PerLanguage.Text("%un's %n is outworn.") };
    public DurabilityNotification armorIncreaseDurability = new() { text = PerLanguage.Text("%un's %n durability increased to %.") };
    public DurabilityNotification armorDecreaseDurability = new() { text = PerLanguage.Text("%un's %n durability dropped to %.") };
    public DurabilityNotification armorOutwornDurability = new() { text = PerLanguage.Text("%un's %n is outworn.") };
    public AbilityNotification abilityLearned = new() { text = PerLanguage.Text("%un learned %n") };
    public AbilityNotification abilityForgotten = new() { text = PerLanguage.Text("%un forgot %n") };
    /// <summary>
    /// Unlike the two texts above, these don't contain "%un", so no single combatant is named.
    /// </summary>
    public AbilityNotification groupAbilityLearned = new() { text = PerLanguage.Text("%n learned") };
    public AbilityNotification groupAbilityForgotten = new() { text = PerLanguage.Text("%n forgotten") };
    public ResearchTreeNotification researchTreeAdded = new() { text = PerLanguage.Text("%un learned %n.") };
    public ResearchTreeNotification researchTreeRemoved = new() { text = PerLanguage.Text("%un forgot %n.") };
    public ResearchItemNotification researchStarted = new() { text = PerLanguage.Text("%un started researching %n.") };
    public ResearchItemNotification researchCanceled = new() { text = PerLanguage.Text("%un canceled researching %n.") };
    public ResearchItemNotification researchFinished = new() { text = PerLanguage.Text("%un finished researching %n.") };
}

public class InventoryNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    /// <summary>
    /// Stays in use for a notification that is created without its own text, and then shows just
    /// the name.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Combatant user, IShortcut item, int quantity) => throw new NotImplementedException();
}

/// <summary>
/// Repeats the fields and defaults of InventoryNotification, since the two have only BaseData in
/// common here. A default that should stay the same for both has to be changed in both.
/// </summary>
public class DurabilityNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Combatant user, EquipShortcut equip, float change) => throw new NotImplementedException();
}
