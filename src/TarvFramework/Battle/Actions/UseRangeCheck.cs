using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum UseRangeOriginType
{
    Attack = 0, CounterAttack = 1, Ability = 2, ClassAbility = 3, Item = 4, ShortcutSlot = 5, BattleRangeTemplate = 6, Custom = 7,
}

/// <summary>Checks whether a combatant's attack, ability or item can reach a target.</summary>
public class UseRangeCheck : BaseData
{
    /// <summary>What has to reach the target, for example an ability. Only the fields below that belong to this choice are used.</summary>
    public UseRangeOriginType type = UseRangeOriginType.Ability;

    /// <summary>
    /// Whether the combatant must also be allowed to use the attack, ability or item on the target. Otherwise only the range counts.
    /// </summary>
    public bool onlyCanTarget;

    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The ability's level, counted from 1.</summary>
    public int abilityLevel = 1;

    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public ShortcutSlot? slot;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? range;

    /// <summary>A user, and the checks that decide which combatants and grid cells this user can reach.</summary>
    /// <param name="User">The combatant whose range counts. If the shortcut is in a slot of the group, this is
    /// the member to whom the shortcut belongs.</param>
    /// <param name="CanTarget">Returns whether the user may choose a combatant as the target; null
    /// if everybody in range can be chosen.</param>
    private readonly record struct Reach(Combatant User, InRangeCombatant InRange, InRangeGridCell InRangeCell, InRangeCombatant? CanTarget);

    public bool Check(Combatant user, Combatant target) => GetReach(user) is { } reach && CheckTarget(reach, target);

    /// <summary>Returns whether any of the users has any of the targets in range.</summary>
    public bool Check(List<Combatant> users, List<WorldObject> targets)
    {
        foreach (var user in users)
            if (GetReach(user) is { } reach && CheckTargets(reach, targets))
                return true;
        return false;
    }

    private static bool CheckTargets(Reach reach, List<WorldObject> targets)
    {
        foreach (var target in targets)
            if (CheckTarget(reach, target))
                return true;
        return false;
    }

    /// <summary>
    /// Adds the users who can reach the target to <paramref name="userList"/>. If <paramref name="filterInRange"/> is false, adds those who
    /// can't reach it instead. Skips users who have nothing to use, for example because their shortcut slot is empty.
    /// </summary>
    /// <returns>Whether at least one user can reach the target.</returns>
    public bool CheckGetUsers(List<Combatant> users, WorldObject? target, List<Combatant> userList, bool filterInRange)
    {
        var isInRange = false;
        if (target.IsAlive())
            foreach (var user in users)
                if (GetReach(user) is { } reach)
                {
                    var reaches = CheckTarget(reach, target);
                    isInRange |= reaches;
                    if (reaches == filterInRange && !userList.Contains(user))
                        userList.Add(user);
                }
        return isInRange;
    }

    /// <summary>
    /// Returns whether the user can reach the combatant to whom the object belongs. If the object is a grid cell
    /// instead, returns whether the user can reach that cell.
    /// </summary>
    private static bool CheckTarget(Reach reach, WorldObject? target) =>
        ComponentHelper.GetCombatant(target) is { } combatant ? CheckTarget(reach, combatant)
        : Tarv.Battle.Grid.IsAlive() && BattleGridHelper.GetCell(target) is { } cell && reach.InRangeCell(reach.User, cell);

    private static bool CheckTarget(Reach reach, Combatant target) =>
        reach.InRange(reach.User, target) && reach.CanTarget?.Invoke(reach.User, target) != false;

    /// <summary>
    /// Returns the methods that check whether a target is in the user's range. Null if the selected attack,
    /// ability or item is missing or can never be used.
    /// </summary>
    private Reach? GetReach(Combatant user)
    {
        var owner = user;
        return type switch
        {
            UseRangeOriginType.Attack => Of(user, attack?.GetAttack(user)),
            UseRangeOriginType.CounterAttack => Of(user, user.Abilities.GetCounterAttack()),
            UseRangeOriginType.Ability => Of(user, Tarv.Abilities.Get(abilityID).GetActive(abilityLevel - 1)?.targetSettings),
            UseRangeOriginType.ClassAbility => Of(user, user.Abilities.GetClassAbility()),
            UseRangeOriginType.Item => Of(user, Tarv.Items.Get(itemID) is { } item && !item.IsUseable(UseableIn.None) ? item.targetSettings : null),
            UseRangeOriginType.ShortcutSlot => slot?.GetShortcut(user, out owner) is { } shortcut ? Of(owner, shortcut) : null,
            UseRangeOriginType.BattleRangeTemplate => Of(user, Tarv.BattleRangeTemplates.Get(templateID).range),
            UseRangeOriginType.Custom => Of(user, range),
            _ => null,
        };
    }

    private Reach? Of(Combatant user, IShortcut? shortcut) =>
        shortcut == null || shortcut.IsUseable(UseableIn.None) ? null : Of(user, TargetSettings.Get(shortcut));

    private Reach? Of(Combatant user, TargetSettings? settings) =>
        settings == null ? null : new(user, settings.InRange, settings.InRange, onlyCanTarget ? settings.CanTarget : null);

    private static Reach? Of(Combatant user, BattleRangeSetting? range) => range == null ? null : new(user, range.InRange, range.InRange, null);

    public override string GetInfoText() => type switch
    {
        UseRangeOriginType.Ability => Tarv.Abilities.GetName(abilityID),
        UseRangeOriginType.Item => Tarv.Items.GetName(itemID),
        UseRangeOriginType.ShortcutSlot => slot?.GetInfoText() ?? "",
        UseRangeOriginType.BattleRangeTemplate => Tarv.BattleRangeTemplates.GetName(templateID),
        _ => type.ToString(),
    };
}
