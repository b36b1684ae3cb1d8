namespace TarvFramework;

/// <summary>Selects one of the counters in the current game's statistics, for example the number of won battles.</summary>
public class StatisticSelection : BaseData
{
    /// <summary>
    /// The counter. It stays at 0 unless <see cref="GameSettings.statistic"/> turns it on, since a new project counts nothing.
    /// </summary>
    public StatisticType type;

    /// <summary>
    /// The kind of enemy whose counter is used. The counter says how many enemies of this kind were defeated.
    /// Used only if <see cref="type"/> is "SingleKilled".
    /// </summary>
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    /// <summary>The index of one of the counters that the project defines itself; used only if <see cref="type"/> is "Custom".</summary>
    public EventInteger? customIndex;

    public int Get(BaseEvent baseEvent) => Tarv.Statistic.Get(type, IndexIn(baseEvent));

    /// <summary>Sets the counter back to 0.</summary>
    public void Clear(BaseEvent baseEvent) => Tarv.Statistic.Clear(type, IndexIn(baseEvent));

    private int IndexIn(BaseEvent baseEvent) =>
        type == StatisticType.Custom ? customIndex?.GetValue(baseEvent) ?? 0 : Counted?.ID ?? -1;

    /// <summary>The item, enemy or other definition that is counted; null for totals and for the project's own counters.</summary>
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
