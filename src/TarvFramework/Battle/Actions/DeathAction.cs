/*
 * Declares kinds of battle action that override nothing from BaseAction; some add public fields,
 * which other code reads and sets directly.
 */
namespace TarvFramework;

public class DeathAction : BaseAction
{
    public bool natural = true;
    public bool cancelDeath;
}

public class NoneAction : BaseAction
{
    public bool isSilent; // TODO starts as: given
}

public class ChangeMemberAction : BaseAction
{
    public Combatant? newUser;
    public bool membersChanged;
}

public class DefendAction : BaseAction;

public class EscapeAction : BaseAction;

public class JoinBattleAction : BaseAction;
