using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum UseRangeOriginType
{
    Attack = 0, CounterAttack = 1, Ability = 2, ClassAbility = 3, Item = 4, ShortcutSlot = 5, BattleRangeTemplate = 6, Custom = 7,
}

/// <summary>Asks whether a target is within range of something that a combatant could use.</summary>
public class UseRangeCheck : BaseData
{
    public UseRangeOriginType type = UseRangeOriginType.Ability;

    /// <summary>It must also be able to target them.</summary>
    public bool onlyCanTarget;

    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>From 1.</summary>
    public int abilityLevel = 1;

    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public ShortcutSlot? slot;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? range;

    public bool Check(Combatant user, Combatant target) => throw new NotImplementedException();

    /// <summary>One of the users has one of the targets in range.</summary>
    public bool Check(List<Combatant> users, List<WorldObject> targets) => throw new NotImplementedException();

    /// <summary>Adds the users that have the target in range, or those that don't.</summary>
    public bool CheckGetUsers(
        List<Combatant> users, WorldObject target, List<Combatant> userList, bool filterInRange) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
