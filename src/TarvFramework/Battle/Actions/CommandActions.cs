using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>An action that is neither an ability nor an item: what it says and plays comes from the user's definition.</summary>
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

    /// <summary>What the user did last was no ability.</summary>
    protected override void ActionEndSetup() => User!.Abilities.LastAbilityID = -1;
}

/// <summary>The user defends until its next turn.</summary>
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

/// <summary>The user tries to flee.</summary>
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

/// <summary>A combatant's death, with its events, before it takes effect. Its targets are those who attacked it.</summary>
public class DeathAction : CommandAction
{
    /// <summary>An event step has called the combatant back.</summary>
    public bool cancelDeath;

    private bool hasTakenEffect;

    public DeathAction(Combatant? user, bool natural = true) : base(user)
    {
        Natural = natural;
        target = user == null ? [] : [.. user.Battle.GetAttackedBy()];
        ConsumeTime = false;
    }

    /// <summary>False for a death that was chosen as an action.</summary>
    public bool Natural { get; }

    /// <summary>Somebody has fallen, and that has neither taken effect yet nor been called off.</summary>
    internal bool IsPending => Natural && !cancelDeath && !hasTakenEffect;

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

    /// <summary>Once, also when the battle ends before the action. Who was revived meanwhile lives on.</summary>
    public void TakeEffect()
    {
        if (cancelDeath || hasTakenEffect || Natural && !User!.Dead)
            return;
        hasTakenEffect = true;
        User!.Died();
    }
}

/// <summary>The user does nothing, and its turn passes.</summary>
public class NoneAction : CommandAction
{
    /// <param name="isSilent">Nothing is shown or played.</param>
    public NoneAction(Combatant? user, bool isSilent = false) : base(user)
    {
        IsSilent = isSilent;
        if (user != null && (!isSilent || Tarv.Battle.IsActiveTime))
            ActionCost = Tarv.Battle.GetNoneActionCost(user);
    }

    public bool IsSilent { get; }

    /// <summary>The turn has less left than it costs.</summary>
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

/// <summary>A member of the reserve takes the user's place; from then on the action is the new one's.</summary>
public class ChangeMemberAction : CommandAction
{
    private bool membersChanged;

    /// <summary>Who comes in fights only because of this exchange.</summary>
    private bool hasBroughtIn;

    public ChangeMemberAction(Combatant? user, Combatant? newUser) : base(user)
    {
        NewUser = newUser;
        if (user != null)
            ActionCost = Tarv.Battle.GetChangeMemberActionCost(user);
    }

    /// <summary>Who comes in, until the change; afterwards who has left.</summary>
    public Combatant? NewUser { get; private set; }

    public override bool IsType(ActionType type) => type == ActionType.ChangeMember;

    public override bool CanTarget(Combatant combatant) => combatant == User || combatant == NewUser;

    public override bool CanUse() => CanMove(User) && CanMove(NewUser) && CanExchange(User!, NewUser!);

    /// <summary>
    /// Another member may have been exchanged for the same one meanwhile, or this one have fallen on his way or left the group,
    /// and who fights as a guest, beyond the largest battle group, has no place to hand on and needs none.
    /// </summary>
    private bool CanExchange(Combatant old, Combatant joined) =>
        !joined.Dead && CanLeave(old) && old.Group.IsMember(joined) && !old.Group.IsBattleMember(joined)
        && (!joined.Battle.InBattle || hasBroughtIn);

    /// <summary>The combatant has a place in the battle group that it can hand on.</summary>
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
        // Whoever began something else before his entrance has ended would never bring it to its end.
        (joined.Actions.ActionState, old.Actions.ActionState) = (old.Actions.ActionState, CombatantActionState.Available);
        old.Group.ChangeBattle(old, joined, isEntering: true);
        membersChanged = true;
        (User, NewUser) = (joined, old);
    }

    /// <summary>Who was to come in stays in the reserve when the exchange was broken off before it took effect.</summary>
    protected override void ActionEndSetup()
    {
        if (!membersChanged && hasBroughtIn && !NewUser!.Group.IsBattleMember(NewUser))
            NewUser.Battle.EndBattle();
    }
}

/// <summary>A combatant joins the running battle.</summary>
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
