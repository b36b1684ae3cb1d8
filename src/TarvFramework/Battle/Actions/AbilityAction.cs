using System;

namespace TarvFramework;

public class AbilityAction : BaseAction
{
    public override bool IsType(ActionType actionType) => throw new NotImplementedException();

    public AbilityShortcut Ability => throw new NotImplementedException();

    public override SelectedDataHandler GetSelectedData() => throw new NotImplementedException();

    public override string GetName() => throw new NotImplementedException();

    public override void SetTarget(Combatant combatant) => throw new NotImplementedException();

    public override bool SetGroupTarget() => throw new NotImplementedException();

    public override bool SetIndividualTarget() => throw new NotImplementedException();

    public override bool CanTarget(Combatant combatant) => throw new NotImplementedException();

    public override bool TargetNone() => throw new NotImplementedException();

    public override bool InRange(Combatant combatant) => throw new NotImplementedException();

    public override bool CanUse => throw new NotImplementedException();

    public override void ConsumeCosts() => throw new NotImplementedException();

    public override bool IsCastingAbility() => throw new NotImplementedException();

    public override bool CancelAbilityCast() => throw new NotImplementedException();

    public override void SetRandomTarget() => throw new NotImplementedException();

    public override bool CheckDamageDealer(DamageDealer damageDealer) => throw new NotImplementedException();

    public override void AutoActivateUserDamageDealers(bool value) => throw new NotImplementedException();
}
