using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework.Shop;

namespace TarvFramework;

/// <summary>Things and abilities that should start an event, and are used up without it.</summary>
internal sealed class GlobalEventCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is Item { callGlobalEvent: true, useableIn: not UseableIn.Field }
            || part.Thing is ActiveAbility { callGlobalEvent: true } && part.Within<Ability>() is { useableIn: not UseableIn.Field })
            yield return Doubt(part, nameof(Item.callGlobalEvent), "only what is \"useableIn\" the field alone starts its event");
    }
}

/// <summary>Blades and missiles that let the attacks through for which they are meant.</summary>
internal sealed class DamageDealerCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is DamageDealer { baseAttack: false } dealer)
            for (var i = 0; i < dealer.abilityID.Length; i++)
                if (Array.Find(Tarv.Combatants.data, one => one.baseAttack.Any(attack => attack.id == dealer.abilityID[i])) is { } user)
                    yield return Doubt(part, $"abilityID[{i}]", $"it is the base attack of {user.GetName()}, which hurts only with \"baseAttack\"");
    }
}

/// <summary>Status effects that are named, and neither come nor go.</summary>
internal sealed class EffectCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is StatusEffectCast { effectCast: EffectCast.None } cast)
            yield return Doubt(part, nameof(cast.effectCast), $"nothing happens to the status effect: say \"{EffectCast.Add}\", \"{EffectCast.Remove}\" or \"{EffectCast.Toggle}\"");
    }
}

/// <summary>Goods that cost nothing, though nobody has said so.</summary>
internal sealed class PriceCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is ShopBaseItem { overridePrice: false } good && PriceOf(good) == 0)
            yield return Doubt(part, nameof(good.overridePrice), "the shop gives it away: it has no \"buyPrice\". What is free says so with \"overridePrice\"");
    }

    private static int PriceOf(ShopBaseItem good) =>
        good is ShopCombatant fellow ? Tarv.Combatants.Get(fellow.combatant.id).buyPrice : good.Create(quantity: 1)?.BuyPrice ?? 0;
}
