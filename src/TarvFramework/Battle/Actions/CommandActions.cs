using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The user defends until its next turn.</summary>
public class DefendAction(Combatant? user) : BaseAction(user)
{
    public override bool IsType(ActionType type) => type == ActionType.Defend;

    public override IShortcut? Shortcut => throw new NotImplementedException();

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}

/// <summary>The user tries to flee.</summary>
public class EscapeAction(Combatant? user) : BaseAction(user)
{
    public override bool IsType(ActionType type) => type == ActionType.Escape;

    public override IShortcut? Shortcut => throw new NotImplementedException();

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}

/// <summary>A combatant's death, with its events, before it takes effect.</summary>
public class DeathAction(Combatant? user, bool natural = true) : BaseAction(user)
{
    /// <summary>An event step has called the combatant back.</summary>
    public bool cancelDeath;

    /// <summary>False for a death that was chosen as an action.</summary>
    public bool Natural => natural;

    public override bool IsType(ActionType type) => type == ActionType.Death;

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}

/// <summary>The user does nothing, and its turn passes.</summary>
public class NoneAction(Combatant? user, bool isSilent) : BaseAction(user)
{
    /// <summary>Nothing is shown, played or printed.</summary>
    public bool IsSilent => isSilent;

    public override bool IsType(ActionType type) => type == ActionType.None;

    public override IShortcut? Shortcut => throw new NotImplementedException();

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}

/// <summary>A member of the reserve takes the user's place.</summary>
public class ChangeMemberAction(Combatant? user, Combatant? newUser) : BaseAction(user)
{
    /// <summary>Who comes in, until the change; afterwards who has left.</summary>
    public Combatant? NewUser => newUser;

    public override bool IsType(ActionType type) => type == ActionType.ChangeMember;

    public override bool CanTarget(Combatant combatant) => combatant == User || combatant == newUser;

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}

/// <summary>A combatant joins the running battle.</summary>
public class JoinBattleAction(Combatant? user) : BaseAction(user)
{
    public override bool IsType(ActionType type) => type == ActionType.Join;

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}
