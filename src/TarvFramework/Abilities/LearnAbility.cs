using System;
using System.Text;

namespace TarvFramework;

/// <summary>The abilities and ability trees that a combatant or class learns at certain levels.</summary>
public class LearnAbilitySetting : BaseData
{
    /// <summary>Lists of abilities to learn. Several combatants and classes can share the same list.</summary>
    [TarvEditorInfo(TarvDataType.AbilityDevelopment, noAutoAdd = true)] public int[] abilityDevelopmentID = [];

    [TarvEditorArray(TarvDataType.Ability, nameof(LearnAbility.abilityID))] public LearnAbility[] atLevel = [];
    [TarvEditorArray(TarvDataType.AbilityTree, nameof(LearnAbilityTree.abilityTreeID))] public LearnAbilityTree[] abilityTree = [];

    /// <summary>Teaches a combatant everything that these settings allow at the combatant's current levels.</summary>
    public void Init(Combatant combatant)
    {
        foreach (var id in abilityDevelopmentID)
            Tarv.AbilityDevelopments.Get(id).Init(combatant);
        foreach (var entry in atLevel)
            entry.Init(combatant);
        foreach (var entry in abilityTree)
            entry.Init(combatant);
    }

    /// <summary>
    /// Called when the combatant leaves a class: forgets all that the class teaches up to the combatant's current levels, except what the
    /// combatant's own definition also teaches.
    /// </summary>
    public void Forget(Combatant combatant)
    {
        foreach (var id in abilityDevelopmentID)
            Tarv.AbilityDevelopments.Get(id).Forget(combatant);
        foreach (var entry in atLevel)
            entry.Forget(combatant);
        foreach (var entry in abilityTree)
            entry.Forget(combatant);
    }

    internal bool Teaches(Combatant combatant, LearnAbility asked) => Array.Exists(atLevel, entry => entry.IsSame(combatant, asked))
        || Array.Exists(abilityDevelopmentID, id => Array.Exists(Tarv.AbilityDevelopments.Get(id).atLevel, entry => entry.IsSame(combatant, asked)));

    internal bool Teaches(Combatant combatant, LearnAbilityTree asked) => Array.Exists(abilityTree, entry => entry.IsSame(combatant, asked));

    /// <summary>
    /// Teaches the combatant the abilities and ability trees that belong to exactly the current levels. Those of lower levels
    /// aren't included. Returns the text for the notification.
    /// </summary>
    /// <param name="atClassLevel">True to learn only what class levels teach, false to learn only what
    /// base levels teach, null to learn both.</param>
    public string Learn(Combatant combatant, bool? atClassLevel = null)
    {
        var text = new StringBuilder();
        foreach (var id in abilityDevelopmentID)
            Tarv.AbilityDevelopments.Get(id).Learn(combatant, text, atClassLevel);
        foreach (var entry in atLevel)
            if (entry.classLevel == (atClassLevel ?? entry.classLevel))
                entry.Learn(combatant, text);
        foreach (var entry in abilityTree)
            if (entry.classLevel == (atClassLevel ?? entry.classLevel))
                entry.Learn(combatant, text);
        return text.ToString();
    }
}

public class LearnAbility : BaseData
{
    /// <summary>The level that the combatant has to reach to learn the ability.</summary>
    public int atLevel = 1;

    /// <summary>Whether the ability is learned at a class level, instead of a base level.</summary>
    public bool classLevel;

    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;

    /// <summary>Whether the combatant's whole group learns the ability. Members have it for as long as they are in the group.</summary>
    public bool isGroupAbility;

    public bool showNotification = true;
    public bool showConsole = true;

    private int LevelOf(Combatant combatant) => classLevel ? combatant.ClassLevel : combatant.Level;

    public void Init(Combatant combatant)
    {
        if (LevelOf(combatant) >= atLevel)
            Learn(combatant);
    }

    private bool Learn(Combatant combatant) => isGroupAbility
        ? combatant.Group.Abilities.Learn(abilityID, abilityLevel, showNotification, showConsole)
        : combatant.Abilities.Learn(abilityID, abilityLevel, showNotification, showConsole);

    internal bool IsSame(Combatant combatant, LearnAbility asked) =>
        abilityID == asked.abilityID && isGroupAbility == asked.isGroupAbility && LevelOf(combatant) >= atLevel;

    public void Forget(Combatant combatant)
    {
        if (LevelOf(combatant) < atLevel || combatant.Setting.abilityDevelopment.Teaches(combatant, this))
            return;
        if (isGroupAbility)
            combatant.Group.Abilities.Forget(abilityID, showNotification, showConsole);
        else
            combatant.Abilities.Forget(abilityID, showNotification, showConsole);
    }

    public void Learn(Combatant combatant, StringBuilder text)
    {
        if (LevelOf(combatant) != atLevel || !Learn(combatant))
            return;
        var line = isGroupAbility ? Tarv.BattleEnd.GetGroupAbilityText(combatant, abilityID, abilityLevel)
            : Tarv.BattleEnd.GetAbilityText(combatant, abilityID, abilityLevel);
        if (line.Length > 0)
            text.Append(line).Append('\n');
    }
}

public class LearnAbilityTree : BaseData
{
    /// <summary>The level that the combatant has to reach to learn the ability tree.</summary>
    public int atLevel = 1;

    /// <summary>Whether the ability tree is learned at a class level, instead of a base level.</summary>
    public bool classLevel;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;

    private int LevelOf(Combatant combatant) => classLevel ? combatant.ClassLevel : combatant.Level;

    public void Init(Combatant combatant)
    {
        if (LevelOf(combatant) >= atLevel)
            combatant.Abilities.LearnTree(abilityTreeID, showConsole);
    }

    internal bool IsSame(Combatant combatant, LearnAbilityTree asked) => abilityTreeID == asked.abilityTreeID && LevelOf(combatant) >= atLevel;

    public void Forget(Combatant combatant)
    {
        if (LevelOf(combatant) >= atLevel && !combatant.Setting.abilityDevelopment.Teaches(combatant, this))
            combatant.Abilities.ForgetTree(abilityTreeID, showConsole);
    }

    public void Learn(Combatant combatant, StringBuilder text)
    {
        if (LevelOf(combatant) != atLevel || !combatant.Abilities.LearnTree(abilityTreeID, showConsole))
            return;
        if (Tarv.BattleEnd.GetAbilityTreeText(combatant, abilityTreeID) is { Length: > 0 } line)
            text.Append(line).Append('\n');
    }
}

public enum LearnCostType { Experience = 0, Item = 1 }

/// <summary>A cost of learning something: experience, items, equipment or money.</summary>
public class LearnCost : BaseData
{
    public LearnCostType type;

    /// <summary>The experience status value from which the cost is taken; used only if <see cref="type"/> is "Experience".</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much experience has to be paid; used only if <see cref="type"/> is "Experience".</summary>
    public FloatValue costValue = new();

    /// <summary>The things that have to be paid, for example items or money; used only if <see cref="type"/> is "Item".</summary>
    public ItemCost? item;
    public bool showNotification;
    public bool showConsole;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("cost", out int cost))
            costValue = new(cost);
    }

    public bool CheckCosts(Combatant combatant) => type switch
    {
        LearnCostType.Item => item?.Has(combatant.Inventory, combatant, combatant) == true,
        LearnCostType.Experience => combatant.Status[statusID].IsExperience() && Of(combatant) <= combatant.Status[statusID].GetValue(),
        _ => false,
    };

    private float Of(Combatant combatant) => costValue.GetValue(combatant, combatant);

    /// <summary>Returns how much the combatant has to pay now: an amount of experience or money, or a number of items.</summary>
    internal int GetAmount(Combatant combatant) => (int)(type == LearnCostType.Item ? item?.quantityValue.GetValue(combatant, combatant) ?? 0 : Of(combatant));

    public bool Consume(Combatant combatant) => Consume(combatant, GetAmount(combatant));

    /// <summary>Takes the cost from the combatant. Returns whether anything was taken: some items are used up only by chance.</summary>
    internal bool Consume(Combatant combatant, int amount)
    {
        if (type == LearnCostType.Item)
        {
            if (item?.CheckChance(combatant, combatant) != true)
                return false;
            combatant.Inventory.Remove(item.CreateShortcut(amount), -1, showNotification, showConsole);
            return true;
        }
        if (type != LearnCostType.Experience)
            return false;
        AddExperience(combatant, -amount);
        return true;
    }

    private void AddExperience(Combatant combatant, int change) =>
        combatant.Status[statusID].AddValue(change, showNotification: showNotification, showConsole: showConsole);

    public void Refund(Combatant combatant) => Refund(combatant, GetAmount(combatant));

    /// <param name="amount">The amount that was paid. It can differ from the current cost.</param>
    internal void Refund(Combatant combatant, int amount)
    {
        if (type == LearnCostType.Item)
            combatant.Inventory.AddWhole(item?.CreateShortcut(amount), showNotification, showConsole, markNewContent: true);
        else if (type == LearnCostType.Experience)
            AddExperience(combatant, amount);
    }

    /// <summary>Adds this cost to a text that lists several costs.</summary>
    public void GetCostString(StringBuilder text, Combatant combatant)
    {
        var display = Tarv.TextDisplaySettings.useCostDisplay;
        if (type == LearnCostType.Experience)
            display.Add(text, statusID, GetAmount(combatant), false);
        else if (type == LearnCostType.Item && item != null)
            display.Add(text, item.id, GetAmount(combatant), item.type);
    }
}

internal static class LearnCosts
{
    public static bool CanBePaid(this LearnCost[] costs, Combatant combatant) => Array.TrueForAll(costs, cost => cost.CheckCosts(combatant));

    public static string GetText(this LearnCost[] costs, Combatant combatant)
    {
        var text = new StringBuilder();
        foreach (var cost in costs)
            cost.GetCostString(text, combatant);
        return text.ToString();
    }
}

/// <summary>A selection of single abilities and of whole ability types.</summary>
public class LimitAbility : BaseData
{
    /// <summary>The selection contains all abilities of these types and their subtypes.</summary>
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] abilityType = [];

    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] ability = [];

    public bool Contains(int abilityID, int typeID) => Contains(abilityID) || ContainsType(typeID);

    public bool Contains(int abilityID) => Array.IndexOf(ability, abilityID) >= 0;

    public bool ContainsType(int typeID) =>
        abilityType.Length > 0 && (Array.IndexOf(abilityType, typeID) >= 0 || Array.Exists(abilityType, Tarv.AbilityTypes.Get(typeID).IsSubTypeOf));

    /// <summary>Reads the selection from older data, which stores it under the given keys.</summary>
    public void UpdateData(DataObject data, string typeName, string name)
    {
        if (data.TryRead(typeName, out int[]? types))
            abilityType = types;
        if (data.TryRead(name, out int[]? abilities))
            ability = abilities;
    }
}

/// <summary>An ability that a piece of equipment gives its wearer. The wearer may learn it permanently.</summary>
public class EquipmentAbility : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;

    /// <summary>How the wearer can learn the ability permanently, and so keep it without the equipment; "None" for never.</summary>
    public LevelUpType learnType;

    /// <summary>
    /// The status value that serves as experience for learning the ability permanently; used only if
    /// <see cref="learnType"/> is "Spend" or "Auto".
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>
    /// How many points it takes to learn the ability permanently. They come from uses of the ability if <see cref="learnType"/> is
    /// "Uses", and otherwise from the status value <see cref="expID"/>.
    /// </summary>
    public int learnPoints;
    public Needed needed;

    /// <summary>The equipment gives its wearer the ability only while the wearer meets these requirements.</summary>
    public StatusRequirement[] statusRequirement = [];

    public void Learn(Combatant combatant) => combatant.Abilities.Learn(abilityID, abilityLevel, showNotification: true, showConsole: true);

    public bool CanUseSkill(Combatant combatant) => StatusRequirement.Check(combatant, statusRequirement, needed);
}
