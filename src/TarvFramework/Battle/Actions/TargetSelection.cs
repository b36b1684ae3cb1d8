using System;
using Halden;

namespace TarvFramework;

public class TargetSelection : BaseData
{
    public bool noActionOnly;
    public bool inMenus;
    public bool autoSelect;
    public bool onlyInBattleRange = true;
    public Range? range;
    public Consider selectEnemies;
    public Consider selectDead = Consider.No;
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();
    public int nextKey;
    public int previousKey;
    public int nearestKey;
    public int removeKey;
    public MouseTouchControl clickControl = new();
    public bool allowClickRemove;
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();
    public bool autoAttackTarget;
    public bool aaPlayerOnly;
    public bool limitAbilityUse;
    public LimitAbility? limitAbility;
    public bool limitItemUse;
    public LimitItem? limitItem;

    public Combatant AddCursor(Combatant none) => throw new NotImplementedException();

    public void UseAutoAttackTarget(Combatant user, bool value) => throw new NotImplementedException();

    public bool CanUseAbility(int id, int id2, bool value) => throw new NotImplementedException();

    public bool CanUseItem(int id, int id2, bool value) => throw new NotImplementedException();

    public bool CheckSystem(Combatant user, bool value) => throw new NotImplementedException();

    public Consider GetConsiderBattle(Consider consider) => throw new NotImplementedException();
}

public class SelectedTargets
{
    public SelectedTargets(Combatant owner) => throw new NotImplementedException();

    public SelectedTargets(Group owner) => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();

    public bool HasTarget(int index, bool value) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void SetCursors() => throw new NotImplementedException();
}
