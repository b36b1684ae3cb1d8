using Halden;

namespace TarvFramework;

/// <summary>The notifications about what inventories gain and lose, and about what combatants learn and research.</summary>
public class InventoryNotificationSettings : BaseData
{
    /// <summary>Whether notifications are shown one after the other. Otherwise a new one replaces the one that is visible.</summary>
    public bool queue;
    public InventoryNotification full = new("Inventory full");
    public InventoryNotification itemAdded = new("%n (%) added");
    public InventoryNotification itemRemoved = new("%n (%) removed");
    public InventoryNotification weaponAdded = new("%n (%) added");
    public InventoryNotification weaponRemoved = new("%n (%) removed");
    public InventoryNotification armorAdded = new("%n (%) added");
    public InventoryNotification armorRemoved = new("%n (%) removed");
    public InventoryNotification currencyAdded = new("%n (%) added");
    public InventoryNotification currencyRemoved = new("%n (%) removed");
    public AINotification aiBehaviourAdded = new("%n (%) added");
    public AINotification aiBehaviourRemoved = new("%n (%) removed");
    public AINotification aiRulesetAdded = new("%n (%) added");
    public AINotification aiRulesetRemoved = new("%n (%) removed");
    public CraftingNotification recipeLearned = new("%n added");
    public CraftingNotification recipeForgotten = new("%n removed");
    public CraftingNotification recipeFinished = new("%n finished");
    public CraftingNotification recipeFailed = new("%n failed");
    public DurabilityNotification weaponIncreaseDurability = new("%un's %n durability increased to %.");
    public DurabilityNotification weaponDecreaseDurability = new("%un's %n durability dropped to %.");
    public DurabilityNotification weaponOutwornDurability = new("%un's %n is outworn.");
    public DurabilityNotification armorIncreaseDurability = new("%un's %n durability increased to %.");
    public DurabilityNotification armorDecreaseDurability = new("%un's %n durability dropped to %.");
    public DurabilityNotification armorOutwornDurability = new("%un's %n is outworn.");
    public AbilityNotification abilityLearned = new("%un learned %n");
    public AbilityNotification abilityForgotten = new("%un forgot %n");
    public AbilityNotification groupAbilityLearned = new("%n learned");
    public AbilityNotification groupAbilityForgotten = new("%n forgotten");
    public ResearchTreeNotification researchTreeAdded = new("%un learned %n.");
    public ResearchTreeNotification researchTreeRemoved = new("%un forgot %n.");
    public ResearchItemNotification researchStarted = new("%un started researching %n.");
    public ResearchItemNotification researchCanceled = new("%un canceled researching %n.");
    public ResearchItemNotification researchFinished = new("%un finished researching %n.");
}

/// <summary>
/// A notification about a thing and a combatant, for example the one who has gained it. The text can contain "%n", "%d" and "%i" for the
/// thing's name, description and icon, "%un", "%ud" and "%ui" for those of the combatant, and "%" for the quantity.
/// </summary>
public class InventoryNotification : BaseNotification
{
    public InventoryNotification() { }

    public InventoryNotification(string text) : base(text) { }

    public void Show(Combatant? user, IShortcut? item, int quantity)
    {
        if (IsOn)
            Show(item, text => text.FillContent(item).FillContent(user, "u").Fill(("%", Culture.Text(quantity))));
    }
}

/// <summary>
/// A notification about the durability of a piece of equipment. The text can contain "%" for the durability, "%1" for the same
/// with one decimal, "%c" for its change and "%m" for its maximum. Names, descriptions and icons have the same codes as in
/// <see cref="InventoryNotification"/>.
/// </summary>
public class DurabilityNotification : BaseNotification
{
    public DurabilityNotification() { }

    public DurabilityNotification(string text) : base(text) { }

    public void Show(Combatant? user, EquipShortcut equip, float change)
    {
        if (IsOn)
            Show(equip, text => text.FillContent(equip).FillContent(user, "u")
                .FillNumber("%c", change).FillNumber("%m", equip.MaxDurability).FillNumber("%", equip.Durability));
    }
}
