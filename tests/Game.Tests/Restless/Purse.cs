using System;
using System.Linq;
using Content;
using Halden;
using TarvFramework;

namespace Game.Tests.Restless;

/// <summary>Counts the money and goods of the player's group: nothing may appear or disappear without a reason.</summary>
internal sealed class Purse
{
    /// <summary>Maximum time until gifts, rewards and meals arrive, in seconds.</summary>
    private const float Delay = 1;

    /// <summary>Maximum time until gifts, rewards and meals arrive if the player has just come to a new place, in seconds.</summary>
    private const float Arrival = 3;

    private (int Money, int Goods)? last;
    private Halden.Scene? place;

    /// <summary>
    /// Seconds since the last event that can change the player's money or goods. Begins below 0 in a new
    /// place, where changes can take longer to arrive.
    /// </summary>
    private float quiet;

    /// <summary>
    /// Compares money and goods with those at the last call. Returns a description of a change that has no reason, or null.
    /// </summary>
    /// <param name="seconds">The time since the last call, in seconds.</param>
    public string? Check(float seconds)
    {
        if (!Tarv.Initialized || !Tarv.Game.Running || Tarv.SaveGame.IsLoading || Tarv.Control.ChangingScene || Tarv.Game.ActiveGroup.Leader is not { } hero)
        {
            last = null;
            return null;
        }
        if (place != Scenes.Active)
            (place, quiet) = (Scenes.Active, Delay - Arrival);
        var eats = Watch.IsOnTheRoad && Input.KeyDown(Key.R);
        quiet = eats || Watch.Hindrance != "" || Tarv.GUI.Focus != null ? MathF.Min(quiet, 0) : quiet + seconds;
        var (before, now) = (last, Count(hero));
        last = now;
        if (before is not var (money, goods) || now == before)
            return null;
        var change = $"{now.Money - money:+0;-0;0} mon and {now.Goods - goods:+0;-0;0} things";
        return Tarv.Control.InShop && Math.Sign(now.Money - money) != -Math.Sign(now.Goods - goods) ? $"A trade brought him {change}."
            : quiet > Delay ? $"Out of nothing he has {change}."
            : null;
    }

    private static (int Money, int Goods) Count(Combatant hero)
    {
        var (bag, advice) = (hero.Inventory, hero.Inventory.AICollection);
        var goods = bag.GetContent(addMoney: false).Sum(static stack => stack.Quantity)
            + Tarv.Game.ActiveGroup.GetGroup().Sum(static member => Enum.GetValues<EquipmentPartID>().Count(part => member.Equipment[(int)part].Equipment != null))
            + Enum.GetValues<AIBehaviourID>().Sum(id => advice.GetAIBehaviourQuantity((int)id) + advice.GetEquippedAIBehaviourQuantity((int)id))
            + Enum.GetValues<AIRulesetID>().Sum(id => advice.GetAIRulesetQuantity((int)id) + advice.GetEquippedAIRulesetQuantity((int)id));
        return (bag.GetMoney((int)CurrencyID.Mon), goods);
    }
}
