using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An action that is chosen in the project's data, for example for a key, a rule or an event.</summary>
public class ActionSelection : BaseData
{
    /// <summary>The kind of action. Only the fields below that belong to this kind are used.</summary>
    public ActionSelectType type;

    /// <summary>
    /// Whether the combatant's series of base attacks starts again from the first one if the player is asked for a target. If the
    /// target is found automatically, the series always continues.
    /// </summary>
    public bool resetAttackIndex;
    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// Whether to use the ability at the highest level that the combatant can use now. Otherwise it is used at
    /// <see cref="abilityLevel"/>, or at the learned level if that is lower.
    /// </summary>
    public bool abilityUseHighestLevel = true;

    /// <summary>
    /// The level at which the ability is used, counted from 1; used only if <see cref="abilityUseHighestLevel"/> is false.
    /// </summary>
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>
    /// Whether no text is shown and no event is played when the combatant does nothing. Used only if <see cref="type"/> is "None".
    /// </summary>
    public bool isSilent;

    /// <summary>
    /// Which group member takes the combatant's place in the battle: an index, from 0, among the members who aren't fighting.
    /// </summary>
    public int memberIndex;

    /// <summary>The shortcut slot whose content is used.</summary>
    public ShortcutSlot? slot;

    /// <summary>
    /// Creates the selected action and finds its targets. If the player has to choose a target first, opens this choice instead. A
    /// selected shortcut can also be used at once, without an action.
    /// </summary>
    /// <param name="action">The action, which the caller has to start; null if there is none.</param>
    /// <returns>True if the caller has nothing left to do, because the player was asked or the shortcut was used. False if the caller has
    /// to start <paramref name="action"/>, or if the selection isn't possible now and <paramref name="action"/> is null.</returns>
    public bool GetAction(
        out BaseAction? action, Combatant combatant, bool checkTime, bool checkUseCosts, bool onlyCursorOverTarget = false,
        bool cursorOverInRange = false, bool useCursorOverTarget = false, bool useAutoTarget = false, bool autoTargetOnly = false,
        bool noTargetSelection = false, bool needTargets = false, bool blockBattleCamera = false)
    {
        var targeting = new Targeting(
            onlyCursorOverTarget, cursorOverInRange, useCursorOverTarget, useAutoTarget, autoTargetOnly, noTargetSelection, needTargets);
        return GetAction(out action, combatant, checkTime, checkUseCosts, targeting, blockBattleCamera);
    }

    private bool GetAction(
        out BaseAction? action, Combatant combatant, bool checkTime, bool checkUseCosts, Targeting targeting, bool blockBattleCamera)
    {
        action = GetCommand(combatant, targeting.OnlyCursor);
        var isHandled = action == null && FindShortcut(combatant, out var user) is { } shortcut
            && Use(shortcut, user, combatant, checkTime, checkUseCosts, targeting, blockBattleCamera, out action);
        action?.blockBattleCamera = blockBattleCamera;
        return isHandled;
    }

    /// <summary>
    /// Returns the selected action. Returns null if the combatant can't perform it now, or if the player is asked for a target first.
    /// </summary>
    /// <param name="setsTargets">Whether the caller sets the action's targets.</param>
    public BaseAction? GetAction(Combatant combatant, bool checkTime, bool checkUseCosts, bool blockBattleCamera, bool setsTargets = false)
    {
        GetAction(out var action, combatant, checkTime, checkUseCosts, new Targeting { Auto = true, ByCaller = setsTargets }, blockBattleCamera);
        return action?.User == combatant ? action : null;
    }

    /// <summary>The ways in which an action can get its targets: from the cursor, from an automatic choice, or from the player.</summary>
    /// <param name="OnlyCursor">Whether only a combatant under the cursor can be the target.</param>
    /// <param name="CursorInRange">Whether the combatant under the cursor has to be in range; used only if
    /// <paramref name="OnlyCursor"/> is true.</param>
    /// <param name="Cursor">Whether the combatant under the cursor becomes the target, if that combatant is suitable and in range.</param>
    /// <param name="Auto">Whether the action can choose its targets automatically.</param>
    /// <param name="AutoOnly">Whether <paramref name="Auto"/> works only for abilities and items that prefer certain targets
    /// (<see cref="TargetSettings.useAutoTarget"/>).</param>
    /// <param name="NoSelection">Whether the player isn't asked for a target combatant. The player
    /// can still be asked for a target point.</param>
    /// <param name="Needed">Whether the player is asked for a target only if the action has any possible targets.</param>
    /// <param name="ByCaller">Whether the caller sets the targets later. Only an action without a target
    /// then still has to find the point at which it is aimed.</param>
    private readonly record struct Targeting(
        bool OnlyCursor, bool CursorInRange, bool Cursor, bool Auto, bool AutoOnly, bool NoSelection, bool Needed, bool ByCaller = false);

    /// <summary>
    /// Returns the selected command, for example to defend. Returns null if the selected action isn't a command, or isn't possible now.
    /// </summary>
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

    /// <summary>
    /// Returns the selected ability or item, or the content of the selected slot. Returns null if there is none, or if a status
    /// effect forbids its use.
    /// </summary>
    /// <param name="user">The combatant who will use the ability or item. With a slot that the whole group
    /// shares, this can be a different member from <paramref name="combatant"/>.</param>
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
        // Shortcuts to commands and equipment start their action themselves, so the caller gets none.
        if (shortcut is EquipShortcut or CommandShortcut)
            return shortcut.Use(owner, [combatant], true);
        // In a slot that the whole group shares, the potion or spell can belong to another member, who then has to be free to act.
        if (owner != combatant && owner.Battle.InBattle && !owner.Actions.IsChoosing && !owner.Actions.CanChoose)
            return false;
        // The player can be asked for a target only if no AI controls the combatant who uses the slot. This has to be checked here, since
        // the next line replaces that combatant with the owner of the slot's content.
        var mayAsk = !combatant.IsAIControlled();
        combatant = owner;
        // A counter attack can be used even if the action bar is empty.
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
        else if (targeting.ByCaller && !settings.NoneTarget)
            return true;
        else if (targeting.Cursor && IsCursorOverTarget(action.Shortcut!, combatant, inRange: true))
            action.SetTarget(Tarv.Battle.CursorOverCombatant!);
        else if (targeting.Auto && (!targeting.AutoOnly || settings.useAutoTarget)
            && action.AutoTarget(
                combatant.Battle.LastTargets, combatant.Actions.Near(Consider.No, Consider.Yes), combatant.Actions.Near(Consider.Yes, Consider.Yes)))
            return true;
        else if (GetLockedTarget(combatant, action.Shortcut) is { } locked)
            action.SetTarget(locked);
        else
            return false;
        return true;
    }

    private static Combatant? GetLockedTarget(Combatant combatant, IShortcut? shortcut) =>
        combatant.Group.SelectedTargets.GetTargetInRange(combatant, shortcut) ?? combatant.SelectedTargets.GetTargetInRange(combatant, shortcut);

    /// <summary>Shows a tooltip about the selected ability or item. Returns false if there is nothing to show.</summary>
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

/// <summary>Selects one of a combatant's base attacks.</summary>
public class BaseAttackSelection : BaseData
{
    /// <summary>
    /// Whether to use the next attack in the combatant's series of base attacks, instead of the one at <see cref="attackIndex"/>.
    /// </summary>
    public bool useCurrentAttack = true;

    /// <summary>
    /// The index of the attack in the combatant's series of base attacks. If <see cref="forceAttackIndex"/> is false, this has to be
    /// the next attack of the series, or 0 to start the series again.
    /// </summary>
    public int attackIndex;

    /// <summary>
    /// Whether to use the attack at <see cref="attackIndex"/> even if it isn't the next one in the series. Used
    /// only if <see cref="useCurrentAttack"/> is false.
    /// </summary>
    public bool forceAttackIndex;

    /// <summary>Whether the attack has to come from the weapon on the equipment part <see cref="equipmentPartID"/>.</summary>
    public bool useEquipmentPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    /// <summary>
    /// Returns the attack that these settings select. Returns null if the combatant has no such attack,
    /// or if a different one is next in the series.
    /// </summary>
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
        // A two-handed weapon fills two equipment parts, but only one of them stores it.
        var part = slot.IsLinked ? slot.GetRealPartID(equipmentPartID) : equipmentPartID;
        return combatant.Equipment[part].Equipment?.GetCurrentBaseAttack(index);
    }
}

/// <summary>An attack that a combatant repeats automatically.</summary>
public class AutoAttack : BaseData
{
    public bool active;

    /// <summary>Whether the combatant attacks with an ability, even one that was never learned, instead of the base attack.</summary>
    public bool useAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The level at which the ability is used, counted from 1.</summary>
    public int abilityLevel = 1;

    /// <summary>The time between the end of an automatic attack and the next one, in seconds of battle time.</summary>
    public float interval;

    /// <summary>
    /// Which locked targets automatic attacks use: the group's, the combatant's own, or both. "All" also means
    /// both, but allows any other target if none is locked.
    /// </summary>
    public AutoAttackTargetType targetType;

    /// <summary>Returns the next automatic attack with its target. Returns null while no target is in range or the user can't attack.</summary>
    public BaseAction? GetAction(Combatant user)
    {
        var ability = useAbility ? new AbilityShortcut(abilityID, abilityLevel, AbilityActionType.Ability) : user.Abilities.GetCurrentBaseAttack();
        if (ability?.CanUse(user, checkTime: false, checkUseCosts: true) != true)
            return null;
        var action = new AbilityAction(user, ability) { autoAttackFlag = true };
        if (GetLockedTarget(user, ability) is { } locked)
            action.SetTarget(locked);
        else if (targetType == AutoAttackTargetType.All)
            action.AutoTarget(user.Battle.LastTargets, user.Actions.Near(Consider.No, Consider.Yes), user.Actions.Near(Consider.Yes, Consider.Yes));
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
}

/// <summary>
/// Which targets automatic attacks choose: the locked targets of the group, those of the combatant, or both. <see cref="All"/> also allows
/// other targets if none is locked. Stored data contains these numbers, so they must not change.
/// </summary>
public enum AutoAttackTargetType { All = 0, GroupTargets = 1, IndividualTargets = 2, GroupAndIndividual = 3 }
