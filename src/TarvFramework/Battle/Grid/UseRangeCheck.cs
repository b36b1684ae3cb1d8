using System;

namespace TarvFramework;

public enum UseRangeOriginType
{
    Attack = 0, CounterAttack = 1, Ability = 2, ClassAbility = 3, Item = 4, ShortcutSlot = 5, BattleRangeTemplate = 6, Custom = 7,
}

public class UseRangeCheck : BaseData
{
    public UseRangeOriginType type = UseRangeOriginType.Ability;
    public bool onlyCanTarget;
    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public ShortcutSlot? slot;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? range;

    public bool Check(Combatant user, Combatant target) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
