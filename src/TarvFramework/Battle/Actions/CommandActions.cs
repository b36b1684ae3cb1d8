using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// An action that uses neither an ability nor an item, for example an escape. The user's definition can set its texts and events.
/// </summary>
public abstract class CommandAction : BaseAction
{
    protected CommandAction(Combatant? user) : base(user)
    {
        if (user != null)
            target = [user];
    }

    protected CombatantSetting? Setting => User?.Setting;

    protected static ConsoleSettings Texts => Tarv.ConsoleSettings;

    protected void Show(BattleInfo info, string name = "")
    {
        if (Tarv.BattleTexts.showInfo && User != null)
            info.Show(User, name);
    }

    protected void Print(bool? own, ConsoleTextActionSimple? ownText, ConsoleTextActionSimple general)
    {
        if (User != null && ActionConsole.Prints)
            OwnOrDefault.Of(own == true, ownText, general).Print(User);
    }

    /// <summary>Forgets which ability the user used last, since this action used none.</summary>
    protected override void ActionEndSetup() => User!.Abilities.LastAbilityID = -1;
}

/// <summary>An action with which the user defends until the next turn.</summary>
public class DefendAction : CommandAction
{
    public DefendAction(Combatant? user) : base(user)
    {
        if (user != null)
            ActionCost = Tarv.Battle.GetDefendActionCost(user);
    }

    public override bool IsType(ActionType type) => type == ActionType.Defend;

    public override IShortcut? Shortcut => User?.Shortcuts.DefendShortcut;

    public override bool CanUse() => User is { Dead: false, Status.BlockDefend: false };

    public override void ActionAdded() => Print(Setting?.ownConsoleAddDefend, Setting?.consoleAddDefend, Texts.actionAddDefend);

    protected override void ActionStartSetup()
    {
        Show(Tarv.BattleTexts.defendInfo);
        Print(Setting?.ownConsoleDefend, Setting?.consoleDefend, Texts.actionDefend);
        User!.GetDefendEvent(events!);
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        LookAtDamage(targets);
        if (!CanUse() || targets.Count == 0)
            return;
        User!.Battle.Defending = true;
        ConsumeDone = true;
    }
}

/// <summary>An action with which the user tries to flee from the battle.</summary>
public class EscapeAction : CommandAction
{
    public EscapeAction(Combatant? user) : base(user)
    {
        if (user != null)
            ActionCost = Tarv.Battle.GetEscapeActionCost(user);
    }

    public override bool IsType(ActionType type) => type == ActionType.Escape;

    public override IShortcut? Shortcut => User?.Shortcuts.EscapeShortcut;

    public override bool CanUse() => User is { Dead: false, Status.BlockEscape: false };

    public override void ActionAdded() => Print(Setting?.ownConsoleAddEscape, Setting?.consoleAddEscape, Texts.actionAddEscape);

    protected override void ActionStartSetup()
    {
        Show(Tarv.BattleTexts.escapeInfo);
        Print(Setting?.ownConsoleEscape, Setting?.consoleEscape, Texts.actionEscape);
        User!.GetEscapeEvent(events!);
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        LookAtDamage(targets);
        results = new();
        if (CanUse() && targets.Count > 0)
        {
            if (Tarv.GameSettings.CheckRandom(User!.GetEscapeChance()))
            {
                results.hit = 1;
                User.Battle.Escape();
            }
            ConsumeDone = true;
        }
        results.miss = 1 - results.hit;
    }
}

/// <summary>
/// The action in which a combatant dies. Its events run before the death takes effect. Its targets are those who attacked the combatant.
/// </summary>
public class DeathAction : CommandAction
{
    /// <summary>Whether an event step has cancelled the death.</summary>
    public bool cancelDeath;

    public DeathAction(Combatant? user, bool natural = true) : base(user)
    {
        Natural = natural;
        target = user == null ? [] : [.. user.Battle.GetAttackedBy()];
        ConsumeTime = false;
    }

    /// <summary>Whether the combatant dies because no life is left. False for a death that was chosen as an action.</summary>
    public bool Natural { get; }

    /// <summary>Whether the combatant is dead for good. The action can still be running, for example to show the death.</summary>
    internal bool HasTakenEffect { get; private set; }

    /// <summary>
    /// Whether a <see cref="Natural"/> death is still to come. The combatant then has no life left, but the death
    /// hasn't taken effect yet, and hasn't been cancelled.
    /// </summary>
    internal bool IsPending => Natural && !cancelDeath && !HasTakenEffect;

    public override bool IsType(ActionType type) => type == ActionType.Death;

    public override void ActionAdded() => Print(Setting?.ownConsoleAddDeath, Setting?.consoleAddDeath, Texts.actionAddDeath);

    protected override void ActionStartSetup()
    {
        Show(Tarv.BattleTexts.deathInfo);
        Print(Setting?.ownConsoleDeath, Setting?.consoleDeath, Texts.actionDeath);
        User!.GetDeathEvent(events!);
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        LookAtDamage(targets);
        if (User == null)
            return;
        if (animate)
            User.Animations.Play(Tarv.AnimationTypes.deathID);
        ConsumeDone = true;
    }

    protected override void ActionEndSetup()
    {
        base.ActionEndSetup();
        TakeEffect();
    }

    /// <summary>
    /// Makes the death take effect. Does nothing if the death was cancelled or has already taken
    /// effect, or if the combatant was revived meanwhile.
    /// </summary>
    public void TakeEffect()
    {
        // If the game has ended during the fall, the death would change the variables of the next one.
        if (cancelDeath || HasTakenEffect || Natural && !User!.Dead || Tarv.Game.IsInOldScene)
            return;
        HasTakenEffect = true;
        User!.Died();
    }
}

/// <summary>An action with which the user does nothing, so that the turn passes.</summary>
public class NoneAction : CommandAction
{
    /// <param name="isSilent">Whether the action is performed without texts and events. A silent action costs nothing, except in
    /// active-time battles.</param>
    public NoneAction(Combatant? user, bool isSilent = false) : base(user)
    {
        IsSilent = isSilent;
        if (user != null && (!isSilent || Tarv.Battle.IsActiveTime))
            ActionCost = Tarv.Battle.GetNoneActionCost(user);
    }

    public bool IsSilent { get; }

    /// <summary>Removes the action's cost, so that the combatant can choose it even with no actions left in this turn.</summary>
    internal void MakeFree() => ActionCost = 0;

    public override bool IsType(ActionType type) => type == ActionType.None;

    public override IShortcut? Shortcut => User?.Shortcuts.NoneShortcut;

    public override bool CanUse() => IsSilent && User != null || User is { Dead: false, Status.StopMove: false };

    public override void ActionAdded() => Print(Setting?.ownConsoleAddNone, Setting?.consoleAddNone, Texts.actionAddNone);

    protected override void ActionStartSetup()
    {
        if (IsSilent)
            return;
        Show(Tarv.BattleTexts.noneInfo);
        Print(Setting?.ownConsoleNone, Setting?.consoleNone, Texts.actionNone);
        User!.GetNoneEvent(events!);
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) { }

    protected override void ActionEndSetup()
    {
        if (!IsSilent)
            base.ActionEndSetup();
    }
}

/// <summary>
/// An action that replaces its user in the battle with a member of the reserve. This member then becomes the action's user.
/// </summary>
public class ChangeMemberAction : CommandAction
{
    private bool membersChanged;

    /// <summary>
    /// Whether this action has brought the new member into the battle. If the exchange is cancelled,
    /// the action has to take this member out again.
    /// </summary>
    private bool hasBroughtIn;

    public ChangeMemberAction(Combatant? user, Combatant? newUser) : base(user)
    {
        NewUser = newUser;
        if (user != null)
            ActionCost = Tarv.Battle.GetChangeMemberActionCost(user);
    }

    /// <summary>
    /// The member who takes the place of the action's user in the battle. After the exchange, this is the member who has left, and
    /// <see cref="BaseAction.User"/> is the one who has joined.
    /// </summary>
    public Combatant? NewUser { get; private set; }

    public override bool IsType(ActionType type) => type == ActionType.ChangeMember;

    public override bool CanTarget(Combatant combatant) => combatant == User || combatant == NewUser;

    public override bool CanUse() => CanMove(User) && CanMove(NewUser) && CanExchange(User!, NewUser!);

    /// <summary>Returns whether the new member can still take the old one's place, since much can change while the action waits.</summary>
    private bool CanExchange(Combatant old, Combatant joined) =>
        !joined.Dead && CanLeave(old) && old.Group.IsMember(joined) && !old.Group.IsBattleMember(joined)
        && (!joined.Battle.InBattle || hasBroughtIn);

    /// <summary>Returns whether another member can take the combatant's place in the battle group.</summary>
    internal static bool CanLeave(Combatant combatant) =>
        combatant.Group.IsBattleMember(combatant) && !combatant.Group.IsLockedBattleMember(combatant);

    private static bool CanMove(Combatant? combatant) => combatant is { Dead: false, Status.StopMove: false };

    public override void ActionAdded() => Print(Setting?.ownConsoleAddChangeMember, Setting?.consoleAddChangeMember, Texts.actionAddChangeMember);

    private void Print(bool? own, ConsoleTextActionSingle? ownText, ConsoleTextActionSingle general)
    {
        if (User != null && NewUser != null && ActionConsole.Prints)
            OwnOrDefault.Of(own == true, ownText, general).Print(User, NewUser);
    }

    protected override void ActionStartSetup()
    {
        Show(Tarv.BattleTexts.changeMemberInfo, NewUser!.GetName());
        Print(Setting?.ownConsoleChangeMember, Setting?.consoleChangeMember, Texts.actionChangeMember);
        BringIn();
        User!.GetRetreatEvent(events!);
        NewUser.GetEnterBattleEvent(events!);
    }

    private void BringIn()
    {
        if (!User!.Battle.InBattle || NewUser!.Battle.InBattle)
            return;
        NewUser.Battle.StartBattle();
        hasBroughtIn = true;
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        if (membersChanged || User is not { } old || NewUser is not { } joined || !CanExchange(old, joined))
            return;
        BringIn();
        // Marks the new member as acting until the entrance has ended, so that no cast can begin. The battle would lose such a cast and wait for it
        // forever.
        joined.Actions.ActionState = old.Actions.ActionState;
        old.Actions.ActionState = CombatantActionState.Available;
        old.Group.ChangeBattle(old, joined, isEntering: true);
        membersChanged = true;
        (User, NewUser) = (joined, old);
    }

    /// <summary>Takes the new member out of the battle again if the exchange was stopped before it took effect.</summary>
    protected override void ActionEndSetup()
    {
        if (!membersChanged && hasBroughtIn && !NewUser!.Group.IsBattleMember(NewUser))
            NewUser.Battle.EndBattle();
    }
}

/// <summary>An action with which a combatant joins the running battle.</summary>
public class JoinBattleAction(Combatant? user) : CommandAction(user)
{
    public override bool IsType(ActionType type) => type == ActionType.Join;

    public override void ActionAdded() => Print(Setting?.ownConsoleAddJoinBattle, Setting?.consoleAddJoinBattle, Texts.actionAddJoinBattle);

    protected override void ActionStartSetup()
    {
        Show(Tarv.BattleTexts.joinBattleInfo);
        Print(Setting?.ownConsoleJoinBattle, Setting?.consoleJoinBattle, Texts.actionJoinBattle);
        User!.GetJoinBattleEvent(events!);
    }

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) { }

    protected override void ActionEndSetup() { }
}
