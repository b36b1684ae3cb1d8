using System;

namespace TarvFramework;

public class LearnAbilitySetting : BaseData
{
    [TarvEditorInfo(TarvDataType.AbilityDevelopment)] public int[] abilityDevelopmentID = [];
    public LearnAbility[] atLevel = [];
    public LearnAbilityTree[] abilityTree = [];
}

public class LearnAbility : BaseData
{
    public int atLevel = 1;
    public bool classLevel;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public void Init(Combatant combatant) => throw new NotImplementedException();

    public bool Forget(Combatant combatant) => throw new NotImplementedException();

    public string Learn(Combatant combatant) => throw new NotImplementedException();

    public void Learn(Combatant combatant, string builder) => throw new NotImplementedException();

    public bool CheckCosts(Combatant combatant) => throw new NotImplementedException();

    public bool Consume(Combatant combatant) => throw new NotImplementedException();

    public void Refund(Combatant combatant) => throw new NotImplementedException();

    public string GetCostString(string builder, Combatant combatant) => throw new NotImplementedException();

    public bool Contains(int id, int id2) => throw new NotImplementedException();

    public bool Contains(int id) => throw new NotImplementedException();

    public bool ContainsType(int id) => throw new NotImplementedException();

    public bool CanUseSkill(Combatant combatant) => throw new NotImplementedException();
}

public class LearnAbilityTree : BaseData
{
    public int atLevel = 1;
    public bool classLevel;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;
}

public class LearnCost : BaseData
{
    public LearnCostType type;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public FloatValue costValue = new();
    public ItemCost? item;
    public bool showNotification;
    public bool showConsole;
}

public class LimitAbility : BaseData
{
    public int[] abilityType = [];
    public int[] ability = [];
}

public class EquipmentAbility : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;
    public LevelUpType learnType;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;
    public int learnPoints;

    /// <summary>0 means every.</summary>
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: cost, blockUseAbilityType, blockUseAbility, endOnAbilityType, endOnAbility, blockChangesAbilityType, blockChangesAbility
    }
}

public enum LearnCostType { Experience = 0, Item = 1 }
