/*
 * Tests what a thief takes from a victim, and what limits it: the victim's own settings, the
 * chance and what the victim carries. Start builds a world in which combatants can be robbed, and
 * must run before Meet, which creates the thief in the player's group and the victim in another.
 * Each test then calls Steal on a StealChance and compares both inventories or the battle message.
 */
using System;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class TheftTests
{
    private const int Ring = 0, Potion = 1;

    /// <summary>
    /// Both combatants share these settings. The victim action runs last, so a test can override
    /// the defaults.
    /// </summary>
    private static World Start(Action<CombatantSetting>? victim = null) => new Fighters
    {
        Items = () => [new("Ring"), new("Potion")],
        Weapons = () => [new("Sword") { stealable = true }],
        Combatant = setting =>
        {
            setting.stealItem = true;
            setting.stealFixItem = false;
            setting.stealMoney = true;
            setting.stealMoneyAmount = 30;
            victim?.Invoke(setting);
        },
        More = project => project.With<BattleTextsSettings>(section => section.infoInField = section.queueInfos = true),
    }.Start();

    private static (Combatant Thief, Combatant Victim) Meet()
    {
        var (thief, victim) = (Make(Tarv.Game.ActiveGroup), Make(new Group(1)));
        // The victim carries one sword, three rings and 50 money, but no potion. The tests count
        // on these amounts.
        victim.Inventory.Add(new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        victim.Inventory.Add(new ItemShortcut(Ring, 3));
        victim.Inventory.AddMoney(0, 50);
        return (thief, victim);
    }

    /// <summary>
    /// Gives an empty text if no battle info with dialogue content is shown.
    /// </summary>
    private static string Message => (Tarv.GUI.BattleInfo?.Content as DialogueContent)?.Text ?? "";

    private static StealChance Items(Action<StealChance>? change = null)
    {
        // A chance of 100 makes the theft certain unless a test lowers it.
        var steal = new StealChance { stealItem = true, itemChance = new(100) };
        change?.Invoke(steal);
        return steal;
    }

    [Fact]
    public void OnlyOneItemCanBeStolenFromAVictimWithThatLimit()
    {
        using var world = Start(victim => victim.stealItemOnce = true);
        var (thief, victim) = Meet();
        for (var i = 0; i < 2; i++)
            Items().Steal(thief, victim, null, null);
        // The first theft takes the sword, since a weapon counts as an item here. The second must
        // take nothing, so the three rings stay.
        Assert.True(thief.Inventory.Weapons.Has(0, 1) && victim.Inventory.Weapons.IsEmpty);
        Assert.Equal((0, 3), (thief.Inventory.Items.GetCount(Ring), victim.Inventory.Items.GetCount(Ring)));
    }

    [Theory]
    [InlineData(Ring, 100, 1, "Hero steals Ring")]
    [InlineData(Potion, 100, 0, "Hero fails to steal")]
    [InlineData(Ring, 0, 0, "Hero fails to steal")]
    public void AChosenItemIsStolenEvenIfTheVictimDoesNotOfferIt(int item, float chance, int stolen, string message)
    {
        using var world = Start();
        var (thief, victim) = Meet();
        Items(steal => (steal.fixItem, steal.itemID, steal.itemChance) = (true, item, new(chance))).Steal(thief, victim, null, null);
        Assert.Equal((stolen, message), (thief.Inventory.Items.GetCount(item), Message));
    }

    [Fact]
    public void AThiefTakesNoMoreMoneyThanThereIs()
    {
        using var world = Start();
        var (thief, victim) = Meet();
        // The bonus adds to the chance, 50 + 50 = 100, so no theft fails by luck. It does not
        // raise the sum, which is stealMoneyAmount.
        var steal = new StealChance { stealMoney = true, moneyChance = new(50), moneyBonus = 50 };
        // These are the thief's totals: 30 at first, then the 20 that are left, then nothing more.
        foreach (var sum in new[] { 30, 50, 50 })
        {
            steal.Steal(thief, victim, null, null);
            Assert.Equal((sum, 50 - sum), (thief.Inventory.GetMoney(0), victim.Inventory.GetMoney(0)));
        }
        // Robbing a faction must not make it like the thief's faction better.
        Assert.True(Tarv.Game.Faction.GetSympathy(1, 0) <= 0);
    }
}
