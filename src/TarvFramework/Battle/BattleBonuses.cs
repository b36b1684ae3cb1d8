using System;

namespace TarvFramework;

public class BattleAdvantage : BaseData
{
    public bool enabled;
    public float chance;
    public bool blockEscape;
    public GroupAdvantage playerGroupCondition = new();
    public GroupAdvantage enemyGroupCondition = new();
}

public class GroupAdvantage : BaseData
{
    public bool firstMove;
    public int firstMoveRounds = 1;
    public bool setTimebar;
    public float timebar;
    public bool firstPhase;
    public int firstPhaseRounds = 1;
    public StatusValueSetter[] status = [];
    public StatusEffectCast[] effect = [];

    public void Apply(Combatant c) => throw new NotImplementedException();
}

public class BattleBonuses : BaseData
{
    public StatusValueSetter[] startSetter = [];
    public StatusEffectCast[] startEffect = [];
    public StatusValueSetter[] turnSetter = [];
    public StatusEffectCast[] turnEffect = [];
    public StatusValueSetter[] endSetter = [];
    public StatusEffectCast[] endEffect = [];
    public bool reviveAfterBattle;
    public bool reviveSetter; // TODO starts as: empty
    public bool reviveEffect; // TODO starts as: empty

    public void StartBonus(Combatant c) => throw new NotImplementedException();

    public void TurnBonus(Combatant c) => throw new NotImplementedException();

    public void EndBonus(Combatant c) => throw new NotImplementedException();

    public void ReviveBonus(Combatant c) => throw new NotImplementedException();
}
