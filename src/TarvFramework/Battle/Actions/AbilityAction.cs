using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>A base attack, a counter attack or the use of an ability.</summary>
public class AbilityAction(Combatant? user, AbilityShortcut ability) : BaseAction(user)
{
    /// <summary>The user may move while casting.</summary>
    public bool castMove = true;

    /// <summary>Seconds since casting began; −2 before.</summary>
    public float castTime = -2;

    /// <summary>Seconds that casting takes.</summary>
    public float castTimeMax = -1;

    /// <summary>Casting is complete.</summary>
    public bool casted;

    public AbilityShortcut Ability => ability;

    public override IShortcut? Shortcut => ability;

    public override object? GetSelectedData() => ability;

    public override bool IsType(ActionType type) => type == ability.Type switch
    {
        AbilityActionType.BaseAttack => ActionType.Attack,
        AbilityActionType.CounterAttack => ActionType.CounterAttack,
        _ => ActionType.Ability,
    };

    public override string GetName() => ability.GetName();

    public override void SetTarget(Combatant combatant) => target = [combatant];

    public override void SetTargets(List<Combatant> list) => target = list;

    public override bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => throw new NotImplementedException();

    public override bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => throw new NotImplementedException();

    public override bool SetGroupTarget() => throw new NotImplementedException();

    public override bool SetIndividualTarget() => throw new NotImplementedException();

    public override void ConsumeCosts() => throw new NotImplementedException();

    public override bool CanTarget(Combatant combatant) => throw new NotImplementedException();

    public override bool IsCastingAbility() => throw new NotImplementedException();

    public override bool CancelAbilityCast() => throw new NotImplementedException();

    public override void SetRandomTarget() => throw new NotImplementedException();

    public override bool TargetNone() => throw new NotImplementedException();

    public override bool InRange(Combatant? combatant) => throw new NotImplementedException();

    public override bool InRange(Vector3 point) => throw new NotImplementedException();

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();

    public override void AutoActivateUserDamageDealers(bool activate) => throw new NotImplementedException();

    public override bool CheckDamageDealer(DamageDealer damageDealer) => throw new NotImplementedException();

    public override string[] GetActivationTags() => throw new NotImplementedException();

    public override DamageDealerActivation? GetDamageDealerActivation() => throw new NotImplementedException();
}
