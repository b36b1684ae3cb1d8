using System;
using Halden;

namespace TarvFramework;

/// <summary>One way to lock a target in advance, for the whole group or for one combatant.</summary>
public class TargetSelection : BaseData
{
    /// <summary>The lock changes only while the user could choose an action.</summary>
    public bool noActionOnly;

    /// <summary>Also while a menu is open.</summary>
    public bool inMenus;

    /// <summary>Without a target, the nearest one is locked.</summary>
    public bool autoSelect;
    public bool onlyInBattleRange = true;
    public Range? range;
    public Consider selectEnemies;
    public Consider selectDead = Consider.No;

    /// <summary>Also outside battles.</summary>
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int previousKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nearestKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int removeKey;
    public MouseTouchControl clickControl = new();

    /// <summary>A click on nobody ends the lock.</summary>
    public bool allowClickRemove;
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();

    /// <summary>Auto attacks go for the locked target.</summary>
    public bool autoAttackTarget;
    public bool aaPlayerOnly;
    public bool limitAbilityUse;
    public LimitAbility? limitAbility;
    public bool limitItemUse;
    public LimitItem? limitItem;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // What has settings of its own now once stood among the others.
        if (data.Contains<bool>(nameof(BattleSystemCheck.turnBased)))
            battleSystemCheck.SetData(data);
        if (limitAbilityUse && (data.ContainsArray<int>("useAbilityType") || data.ContainsArray<int>("useAbility")))
        {
            limitAbility = new();
            limitAbility.UpdateData(data, "useAbilityType", "useAbility");
        }
        if (limitItemUse && (data.ContainsArray<int>("useItemType") || data.ContainsArray<int>("useItem")))
        {
            limitItem = new();
            limitItem.UpdateData(data, "useItemType", "useItem");
        }
    }

    /// <param name="index">The place among the locks of its kind.</param>
    public void Tick(Combatant user, bool inMenu, int index, bool isGroup) => throw new NotImplementedException();

    /// <summary>Moves the cursor to a combatant; none hides it.</summary>
    public void AddCursor(Combatant? combatant) => throw new NotImplementedException();

    public bool UseAutoAttackTarget(Combatant user) => throw new NotImplementedException();

    public bool CanUseAbility(int abilityID, int typeID) => throw new NotImplementedException();

    public bool CanUseItem(int itemID, int typeID) => throw new NotImplementedException();

    /// <summary>The lock works now.</summary>
    public bool CheckSystem(Combatant user) => throw new NotImplementedException();
}

/// <summary>The locked targets of a combatant or a group, one for each <see cref="TargetSelection"/>.</summary>
public class SelectedTargets
{
    private readonly Combatant? owner;
    private readonly Group? ownerGroup;

    public SelectedTargets(Combatant owner) => this.owner = owner;

    public SelectedTargets(Group owner) => ownerGroup = owner;

    public bool IsGroupTarget => ownerGroup != null;

    public int Count => throw new NotImplementedException();

    public Combatant? this[int index] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool HasTarget(int index) => this[index] != null;

    public void Clear() => throw new NotImplementedException();

    public void SetCursors() => throw new NotImplementedException();

    // Each answers the first locked target that fits.

    public Combatant? GetShortcutTarget(Combatant user, IShortcut? shortcut) => shortcut switch
    {
        AbilityShortcut ability => GetAbilityTarget(user, ability),
        ItemShortcut item => GetItemTarget(user, item),
        _ => null,
    };

    public Combatant? GetAbilityTarget(Combatant user, AbilityShortcut ability) => throw new NotImplementedException();

    public Combatant? GetItemTarget(Combatant user, ItemShortcut item) => throw new NotImplementedException();

    public Combatant? GetAutoAttackTarget(Combatant user) => throw new NotImplementedException();
}
