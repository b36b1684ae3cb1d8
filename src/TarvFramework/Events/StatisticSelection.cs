using System;

namespace TarvFramework;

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

    public void Clear(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class EventItemGain : BaseData
{
    public ItemDropType type;
    public int id; // TODO which kind of data?
    public int level = 1;
    public EventInteger quantityValue = new(1);

    /// <summary>Percent.</summary>
    public EventFloat chanceValue = new(100);
}

public class EventGroupSelection : BaseData
{
    public GroupSelectionType origin;
    public EventFloat? playerGroupID;
    public EventObjectSetting? combatantObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: quantity, chance
    }
}

public enum GroupSelectionType { ActivePlayerGroup = 0, PlayerGroupID = 1, Combatant = 2 }
