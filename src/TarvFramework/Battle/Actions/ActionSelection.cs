using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An action that a designer has chosen for a key, a rule, an event.</summary>
public class ActionSelection : BaseData
{
    /// <summary>The kind of action. Of the fields below only those count that belong to it.</summary>
    public ActionSelectType type;

    /// <summary>
    /// When the player is asked for the target of a base attack, the series of base attacks begins anew. An attack that needs
    /// no question goes on with it.
    /// </summary>
    public bool resetAttackIndex;
    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// The ability is used at the highest level that he can use now; otherwise at <see cref="abilityLevel"/>, as far as he has
    /// learned it.
    /// </summary>
    public bool abilityUseHighestLevel = true;

    /// <summary>The level at which the ability is used, counted from 1; only without <see cref="abilityUseHighestLevel"/>.</summary>
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>Doing nothing shows no text and plays no event.</summary>
    public bool isSilent;

    /// <summary>Who takes his place, counted from 0 among the group's members who don't fight.</summary>
    public int memberIndex;

    /// <summary>The shortcut slot whose content is used.</summary>
    public ShortcutSlot? slot;

    /// <summary>
    /// Builds the action with its targets, or does what needs no action, as opening the choice of a target.
    /// </summary>
    /// <returns>True when no action is needed; false without an action means that it isn't possible now.</returns>
    public bool GetAction(
        out BaseAction? action, Combatant combatant, bool checkTime, bool checkUseCosts, bool onlyCursorOverTarget = false,
        bool cursorOverInRange = false, bool useCursorOverTarget = false, bool useAutoTarget = false, bool autoTargetOnly = false,
        bool noTargetSelection = false, bool needTargets = false, bool blockBattleCamera = false)
    {
        var targeting = new Targeting(
            onlyCursorOverTarget, cursorOverInRange, useCursorOverTarget, useAutoTarget, autoTargetOnly, noTargetSelection, needTargets);
        action = GetCommand(combatant, onlyCursorOverTarget);
        var isHandled = action == null && FindShortcut(combatant, out var user) is { } shortcut
            && Use(shortcut, user, combatant, checkTime, checkUseCosts, targeting, blockBattleCamera, out action);
        action?.blockBattleCamera = blockBattleCamera;
        return isHandled;
    }

    /// <summary>Only what the combatant does himself: a slot of the group can hold what another member uses.</summary>
    public BaseAction? GetAction(Combatant combatant, bool checkTime, bool checkUseCosts, bool blockBattleCamera)
    {
        GetAction(out var action, combatant, checkTime, checkUseCosts, useAutoTarget: true, blockBattleCamera: blockBattleCamera);
        return action?.User == combatant ? action : null;
    }

    /// <summary>From where an action takes its targets.</summary>
    /// <param name="OnlyCursor">Only whoever is under the cursor will do.</param>
    /// <param name="CursorInRange">And only within reach.</param>
    /// <param name="AutoOnly">Targets are found by themselves only where the ability or item allows it.</param>
    /// <param name="NoSelection">The player is not asked.</param>
    /// <param name="Needed">There must be somebody to choose from.</param>
    private readonly record struct Targeting(
        bool OnlyCursor, bool CursorInRange, bool Cursor, bool Auto, bool AutoOnly, bool NoSelection, bool Needed);

    /// <summary>None for what is done by a shortcut, or isn't possible now.</summary>
    private CommandAction? GetCommand(Combatant combatant, bool onlyCursorOverTarget)
    {
        var member = type == ActionSelectType.ChangeMember ? combatant.Group.NonBattleMemberAt(memberIndex) : combatant;
        if (member == null || onlyCursorOverTarget && Tarv.Battle.CursorOverCombatant != member)
            return null;
        return type switch
        {
            ActionSelectType.Defend when !combatant.Status.BlockDefend => new DefendAction(combatant),
            ActionSelectType.Escape when !combatant.Status.BlockEscape => new EscapeAction(combatant),
            ActionSelectType.Death => new DeathAction(combatant, natural: false),
            ActionSelectType.None => new NoneAction(combatant, isSilent),
            ActionSelectType.ChangeMember => new ChangeMemberAction(combatant, member),
            _ => null,
        };
    }

    /// <summary>The ability, item or command that is meant; none while its kind is blocked.</summary>
    /// <param name="user">Who owns it; in a slot of the group that can be another member.</param>
    private IShortcut? FindShortcut(Combatant combatant, out Combatant user)
    {
        user = combatant;
        var status = combatant.Status;
        switch (type)
        {
            case ActionSelectType.Attack when !status.BlockAttack:
                return (attack ?? new()).GetAttack(combatant);
            case ActionSelectType.CounterAttack when !status.BlockAttack:
                return combatant.Abilities.GetCounterAttack();
            case ActionSelectType.ClassAbility when !status.BlockAbilities:
                return combatant.Abilities.GetClassAbility();
            case ActionSelectType.Ability when !status.BlockAbilities:
                var ability = combatant.Abilities.Get(abilityID);
                if (abilityUseHighestLevel)
                    ability?.SetHighestUseLevel(combatant);
                else
                    ability?.SetUseLevel(abilityLevel);
                return ability;
            case ActionSelectType.Item when !status.BlockItems:
                return combatant.Inventory.GetItem(itemID);
            case ActionSelectType.Shortcut when slot?.TakeShortcut(combatant, out user) is { } shortcut:
                return shortcut is AbilityLinkShortcut link ? link.Shortcut : shortcut;
            default:
                return null;
        }
    }

    private bool Use(
        IShortcut shortcut, Combatant owner, Combatant combatant, bool checkTime, bool checkUseCosts, Targeting targeting, bool blockBattleCamera,
        out BaseAction? action)
    {
        action = null;
        if (type == ActionSelectType.Shortcut)
        {
            if (Tarv.ShortcutSettings.deactivateOn2ndCall && combatant.Shortcuts.Active == shortcut)
            {
                combatant.Shortcuts.DisableActive();
                return true;
            }
            checkTime = checkUseCosts = true;
        }
        if (targeting.OnlyCursor && !IsCursorOverTarget(shortcut, combatant, targeting.CursorInRange))
            return false;
        // Commands and equipment queue what they need by themselves.
        if (shortcut is EquipShortcut or CommandShortcut)
            return shortcut.Use(owner, [combatant], true);
        // In a slot of the group it is his own potion that he drinks, and his own spell that he casts.
        if (owner != combatant && owner.Battle.InBattle && !owner.Actions.IsChoosing && !owner.Actions.CanChoose)
            return false;
        // For whom an AI chooses the player is never asked, but he is for what he takes from a companion himself.
        var mayAsk = !combatant.IsAIControlled();
        combatant = owner;
        // A counter attack never waits for its reuse time.
        if (shortcut is AbilityShortcut { Type: AbilityActionType.CounterAttack })
            checkTime = false;
        if (TargetSettings.Get(shortcut) is not { } settings || !shortcut.CanUse(combatant, checkTime, checkUseCosts))
            return false;
        action = TargetedAction.Create(combatant, shortcut)!;
        if (FindTargets(action, combatant, settings, targeting))
            return false;
        action = null;
        var asks = mayAsk && (!targeting.NoSelection || settings.NoneTarget) && (!targeting.Needed || settings.HasPossibleTargets(combatant, null))
            && combatant.BattleMenu?.StartTargetSelection(shortcut, blockBattleCamera) == true;
        if (asks && resetAttackIndex && type == ActionSelectType.Attack)
            combatant.Abilities.ResetBaseAttack();
        return asks;
    }

    private static bool IsCursorOverTarget(IShortcut shortcut, Combatant combatant, bool inRange) =>
        Tarv.Battle.CursorOverCombatant is { } target && shortcut.CanTarget(combatant, target)
        && (!inRange || TargetSettings.Get(shortcut)?.InRange(combatant, target) != false);

    private static bool FindTargets(BaseAction action, Combatant combatant, TargetSettings settings, Targeting targeting)
    {
        if (settings.TargetSelf)
            action.SetTarget(combatant);
        else if (targeting.Cursor && IsCursorOverTarget(action.Shortcut!, combatant, inRange: true))
            action.SetTarget(Tarv.Battle.CursorOverCombatant!);
        else if (targeting.Auto && (!targeting.AutoOnly || settings.useAutoTarget)
            && action.AutoTarget(combatant.Battle.LastTargets, NearBy(combatant, Consider.No), NearBy(combatant, Consider.Yes)))
            return true;
        else if (GetLockedTarget(action, combatant, settings) is { } locked)
            action.SetTarget(locked);
        else
            return false;
        return true;
    }

    /// <summary>Only the user's own side counts the player's whole group in.</summary>
    private static List<Combatant> NearBy(Combatant combatant, Consider isEnemy) => Tarv.Game.Combatants.Get(
        combatant, isEnemy == Consider.No, Range.Battle, isEnemy, inBattle: Consider.Yes);

    private static Combatant? GetLockedTarget(BaseAction action, Combatant combatant, TargetSettings settings)
    {
        var ofGroup = combatant.Group.SelectedTargets.GetShortcutTarget(combatant, action.Shortcut);
        if (ofGroup != null && settings.InRange(combatant, ofGroup))
            return ofGroup;
        var own = combatant.SelectedTargets.GetShortcutTarget(combatant, action.Shortcut);
        return own != null && settings.InRange(combatant, own) ? own : null;
    }

    /// <summary>Shows what would be used; false when there is nothing to show.</summary>
    public bool ShowTooltip(Combatant combatant, float autoCloseTime, bool closeOn2nd)
    {
        if (FindShortcut(combatant, out var user) is not { } shortcut)
            return false;
        Tarv.GUI.ForceTooltip(new PreviewSelection(user, shortcut, isTooltip: true), autoCloseTime, closeOn2nd);
        return true;
    }

    public override string GetInfoText() => type switch
    {
        ActionSelectType.Item => Tarv.Items.GetName(itemID),
        ActionSelectType.Ability => Tarv.Abilities.GetName(abilityID),
        _ => type.ToString(),
    };
}

/// <summary>Which of a combatant's base attacks.</summary>
public class BaseAttackSelection : BaseData
{
    /// <summary>Uses the base attack that is next in his series; otherwise the one at <see cref="attackIndex"/>.</summary>
    public bool useCurrentAttack = true;

    /// <summary>Which base attack it is, counted from 0. The first one begins the series anew; any other must be next in it.</summary>
    public int attackIndex;

    /// <summary>Uses the attack at <see cref="attackIndex"/> even where it isn't next in his series.</summary>
    public bool forceAttackIndex;

    /// <summary>Uses the attack of the weapon on a certain equipment part, not the combatant's own.</summary>
    public bool useEquipmentPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    /// <summary>None while the series is elsewhere, or the weapon has no attacks.</summary>
    public AbilityShortcut? GetAttack(Combatant combatant)
    {
        var abilities = combatant.Abilities;
        if (!useCurrentAttack && forceAttackIndex)
            return GetAttack(combatant, attackIndex);
        if (!useCurrentAttack && attackIndex == 0)
            abilities.ResetBaseAttack();
        else if (!useCurrentAttack && abilities.AttackIndex != attackIndex)
            return null;
        return useEquipmentPart ? GetAttack(combatant, abilities.AttackIndex) : abilities.GetCurrentBaseAttack();
    }

    private AbilityShortcut? GetAttack(Combatant combatant, int index)
    {
        if (!useEquipmentPart)
            return combatant.Abilities.GetBaseAttack(index);
        var slot = combatant.Equipment[equipmentPartID];
        // A weapon for both hands is in the other one.
        var part = slot.IsLinked ? slot.GetRealPartID(equipmentPartID) : equipmentPartID;
        return combatant.Equipment[part].Equipment?.GetCurrentBaseAttack(index);
    }
}

/// <summary>An attack that repeats by itself.</summary>
public class AutoAttack : BaseData
{
    public bool active;

    /// <summary>He attacks with an ability, even one that he hasn't learned; otherwise with his base attack.</summary>
    public bool useAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;

    /// <summary>Seconds of battle time from the end of one automatic attack to the next.</summary>
    public float interval;

    /// <summary>Which locked targets he attacks. With "All" he finds one himself where none is locked.</summary>
    public AutoAttackTargetType targetType;

    /// <summary>None while nobody is in reach, or the user can't attack.</summary>
    public BaseAction? GetAction(Combatant user)
    {
        var ability = useAbility ? new AbilityShortcut(abilityID, abilityLevel, AbilityActionType.Ability) : user.Abilities.GetCurrentBaseAttack();
        if (ability?.CanUse(user, checkTime: false, checkUseCosts: true) != true)
            return null;
        var action = new AbilityAction(user, ability) { autoAttackFlag = true };
        if (GetLockedTarget(user, ability) is { } locked)
            action.SetTarget(locked);
        else if (targetType == AutoAttackTargetType.All)
            action.AutoTarget(user.Battle.LastTargets, NearBy(user, Consider.No), NearBy(user, Consider.Yes));
        return action.target is { Count: > 0 } && action.InRange() ? action : null;
    }

    private Combatant? GetLockedTarget(Combatant user, AbilityShortcut ability)
    {
        var ofGroup = targetType == AutoAttackTargetType.IndividualTargets ? null : user.Group.SelectedTargets.GetAutoAttackTarget(user);
        if (ofGroup != null && ability.CanTarget(user, ofGroup))
            return ofGroup;
        var own = targetType == AutoAttackTargetType.GroupTargets ? null : user.SelectedTargets.GetAutoAttackTarget(user);
        return own != null && ability.CanTarget(user, own) ? own : null;
    }

    private static List<Combatant> NearBy(Combatant user, Consider isEnemy) =>
        Tarv.Game.Combatants.Get(user, addPlayerGroup: true, Range.Battle, isEnemy, inBattle: Consider.Yes);
}

/// <summary>Which locked targets an auto attack goes for; all: where none is locked, it finds one itself. Stored by number.</summary>
public enum AutoAttackTargetType { All = 0, GroupTargets = 1, IndividualTargets = 2, GroupAndIndividual = 3 }
