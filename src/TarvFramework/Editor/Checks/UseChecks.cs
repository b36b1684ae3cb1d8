using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Shop;

namespace TarvFramework;

/// <summary>
/// Finds items and abilities whose global event never starts. The event starts only if the item or ability is usable
/// only outside battles (<see cref="UseableIn.Field"/>).
/// </summary>
internal sealed class GlobalEventCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is Item { callGlobalEvent: true, useableIn: not UseableIn.Field }
            || part.Thing is ActiveAbility { callGlobalEvent: true } && part.Within<Ability>() is { useableIn: not UseableIn.Field })
            yield return Doubt(part, nameof(Item.callGlobalEvent), "the event never starts: it needs \"useableIn\" to be \"Field\"");
    }
}

/// <summary>
/// Finds damage dealers for a combatant's base attack that never hurt anybody, because <see cref="DamageDealer.baseAttack"/> isn't set.
/// </summary>
internal sealed class DamageDealerCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is DamageDealer { baseAttack: false } dealer)
            for (var i = 0; i < dealer.abilityID.Length; i++)
                if (Array.Find(Tarv.Combatants.data, one => one.baseAttack.Any(attack => attack.id == dealer.abilityID[i])) is { } user)
                    yield return Doubt(part, $"abilityID[{i}]", $"this is the base attack of {user.GetName()}, which doesn't hurt: set \"baseAttack\" to true");
    }
}

/// <summary>Finds control maps whose keys never start anything, because no combatant uses them.</summary>
internal sealed class ControlMapCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is ControlMap { controlKey.Length: > 0 } map
            && !Tarv.Combatants.data.Any(fighter => fighter.controlMap.Contains(map.RealID))
            && !Tarv.Classes.data.Any(shared => shared.controlMap.Contains(map.RealID)))
            yield return Doubt(part, nameof(map.controlKey), "these keys work for nobody: add this map to the \"controlMap\" of a combatant or a class");
    }
}

/// <summary>Finds settings that name a status effect, but then don't add or remove it.</summary>
internal sealed class EffectCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is StatusEffectCast { effectCast: EffectCast.None } cast)
            yield return Doubt(part, nameof(cast.effectCast), $"nothing happens to the status effect: choose \"{EffectCast.Add}\", \"{EffectCast.Remove}\" or \"{EffectCast.Toggle}\"");
    }
}

/// <summary>Finds goods that a shop gives away, although their settings don't say that they are free.</summary>
internal sealed class PriceCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is not ShopBaseItem good)
            yield break;
        var price = PriceOf(good);
        if (price == 0 && !good.overridePrice)
            yield return Doubt(part, nameof(good.overridePrice), "the shop gives it away, because it has no \"buyPrice\": if that is intended, set this to true");
        else if (price > 0 && part.Within<ShopSetting>() is { } shop && Factor(shop) is { } factor && Exchange(price * factor, shop) <= 0)
            yield return Doubt(part, nameof(good.price), $"the shop gives it away: its price of {Culture.Text(price * factor)} is worth less than 1 {Tarv.Currencies.GetName(shop.currencyID)}");
    }

    /// <summary>Returns the factor by which the shop multiplies its prices, or null if that factor is known only during the game.</summary>
    private static float? Factor(ShopSetting shop) => shop is not { useBuyPriceModifier: true, buyPriceModifier: { } factor } ? 1
        : factor.type == NumberValueType.Value ? factor.value : null;

    /// <summary>Converts a price to the shop's currency, at the exchange rates with which the game begins.</summary>
    private static int Exchange(float price, ShopSetting shop)
    {
        var rates = Tarv.Currencies.exchangeRate;
        return shop.setExchangeRate ? (int)ValueHelper.GetRounded(price * shop.exchangeRate, shop.buyPriceRounding)
            : shop.currencyID == 0 || !DefinitionList.Has(rates, shop.currencyID) ? (int)price : (int)(price * rates[shop.currencyID]);
    }

    private static int PriceOf(ShopBaseItem good) => good.overridePrice ? good.price :
        good is ShopCombatant fellow ? Tarv.Combatants.Get(fellow.combatant.id).buyPrice : good.Create(quantity: 1)?.BuyPrice ?? 0;
}

/// <summary>Finds status effects that should end after some time or some turns, but end immediately or never.</summary>
internal sealed class EffectEndCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is StatusEffectSetting { endAfter: not EndAfterType.None, endAfterDuration: null } brief)
            yield return Doubt(part, nameof(brief.endAfterDuration), "the effect ends at once: it needs a duration here");
        if (part.Thing is StatusEffectSetting { endAfter: EndAfterType.TurnStart or EndAfterType.TurnEnd, endChance: <= 0 } effect)
            yield return Doubt(part, nameof(effect.endChance), "the effect never ends, because this is its chance to end after its turns, in percent: set 100 to end it then");
    }
}

/// <summary>
/// Finds abilities and items that can't reach anybody, because all four sides of the user or of the
/// target are excluded: front, back, left and right.
/// </summary>
internal sealed class SideCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is not TargetSettings targets)
            yield break;
        if (targets is { checkUserOrientation: true, userFront: false, userBack: false, userLeft: false, userRight: false })
            yield return Doubt(part, nameof(targets.checkUserOrientation), $"it reaches nobody: choose on which sides of the user the targets can be, for example \"{nameof(targets.userFront)}\"");
        if (targets is { checkTargetOrientation: true, targetFront: false, targetBack: false, targetLeft: false, targetRight: false })
            yield return Doubt(part, nameof(targets.checkTargetOrientation), $"it reaches nobody: choose on which sides of the target the user can be, for example \"{nameof(targets.targetBack)}\"");
    }
}
