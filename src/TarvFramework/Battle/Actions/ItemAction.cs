using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>The use of an item.</summary>
public class ItemAction(Combatant? user, ItemShortcut item) : BaseAction(user)
{
    public ItemShortcut Item => item;

    public override IShortcut? Shortcut => item;

    public override object? GetSelectedData() => item;

    public override bool IsType(ActionType type) => type == ActionType.Item;

    public override string GetName() => item.GetName();

    public override void SetTarget(Combatant combatant) => target = [combatant];

    public override void SetTargets(List<Combatant> list) => target = list;

    public override bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => throw new NotImplementedException();

    public override bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => throw new NotImplementedException();

    public override bool SetGroupTarget() => throw new NotImplementedException();

    public override bool SetIndividualTarget() => throw new NotImplementedException();

    public override void ConsumeCosts() => throw new NotImplementedException();

    public override bool CanTarget(Combatant combatant) => throw new NotImplementedException();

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
