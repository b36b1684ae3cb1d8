namespace TarvFramework;

/// <summary>One of the counts that the running game keeps.</summary>
public class StatisticSelection : BaseData
{
    public StatisticType type;

    /// <summary>Whose defeats are counted; only for the kind that counts single combatants.</summary>
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    /// <summary>Only for the kind "Custom", whose counts the project numbers itself.</summary>
    public EventInteger? customIndex;

    public int Get(BaseEvent baseEvent) => Tarv.Statistic.Get(type, IndexIn(baseEvent));

    /// <summary>Starts the count anew.</summary>
    public void Clear(BaseEvent baseEvent) => Tarv.Statistic.Clear(type, IndexIn(baseEvent));

    private int IndexIn(BaseEvent baseEvent) =>
        type == StatisticType.Custom ? customIndex?.GetValue(baseEvent) ?? 0 : Counted?.ID ?? -1;

    /// <summary>The definition whose own count is meant.</summary>
    private (TarvDataType Type, int ID)? Counted => type switch
    {
        StatisticType.SingleKilled => (TarvDataType.Combatant, combatantID),
        StatisticType.SingleUsed or StatisticType.SingleCreatedItem => (TarvDataType.Item, itemID),
        StatisticType.SingleCreatedWeapon => (TarvDataType.Weapon, weaponID),
        StatisticType.SingleCreatedArmor => (TarvDataType.Armor, armorID),
        StatisticType.SingleCreatedAIBehaviour => (TarvDataType.AIBehaviour, aiBehaviourID),
        StatisticType.SingleCreatedAIRuleset => (TarvDataType.AIRuleset, aiRulesetID),
        StatisticType.SingleCreatedCraftingRecipes => (TarvDataType.CraftingRecipe, recipeID),
        _ => null,
    };

    public override string GetInfoText() => Counted is var (kind, id) ? $"{type} {Tarv.GetNameFunction(kind)?.Invoke(id)}" : $"{type}";
}
