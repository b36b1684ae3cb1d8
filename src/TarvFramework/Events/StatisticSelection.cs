using System;

namespace TarvFramework;

/// <summary>One of the counts that the running game keeps.</summary>
public class StatisticSelection : BaseData
{
    public StatisticType type;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public EventInteger? customIndex;

    public int Get(BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>Starts the count anew.</summary>
    public void Clear(BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
