using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The rings of the practice yard, fought by keys.</summary>
public class PracticeTests
{
    [Theory]
    [InlineData("Turn Based Arena")]
    [InlineData("Active Time Arena")]
    [InlineData("Phase Arena")]
    public void ARingIsWonLostAndLeftAndFoughtAgain(string ring)
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, ring);
        // The first entry of each list: a cut at whoever stands in front.
        Fight(yard, Key.Return);
        AssertFresh(hero);

        Enter(yard, hero, ring);
        hero.Status[(int)StatusValueID.Health].SetValue(5, false, true, false, false, false, false);
        Fight(yard, Key.Return);
        AssertFresh(hero);

        Enter(yard, hero, ring);
        Fight(yard, Key.Up, Key.Return);
        AssertFresh(hero);
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void ABoutWithTheSwordIsWonLostAndLeftByStepsOutOfTheRing()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        foreach (var end in new[] { "won", "lost", "left" })
        {
            Enter(yard, hero, "Real Time Arena");
            Assert.Equal((true, false), (yard.Find("Sword Play").Active, hero.SpawnedObject!.Get<MousePlayerController>()!.Enabled));
            if (end == "left")
                hero.SpawnedObject.Transform.Position -= 7 * Vector3.UnitZ;
            else
            {
                var fallen = end == "lost" ? hero : Tarv.Game.Combatants.GetAll().Find(combatant => combatant != hero)!;
                fallen.Battle.SetAttackedBy(hero, true);
                fallen.Death();
            }
            Fight(yard, Key.Return);
            yard.Pass(0.2f);
            AssertFresh(hero);
            Assert.True(hero.SpawnedObject!.Get<MousePlayerController>()!.Enabled);
        }
    }

    /// <summary>He is whole again, and was paid for the one fight that he has won.</summary>
    private static void AssertFresh(Combatant hero) =>
        Assert.Equal((100, false, 10), (hero.Status[(int)StatusValueID.Health].GetValue(), hero.Dead, hero.Inventory.GetMoney((int)CurrencyID.Mon)));

    private static void Enter(Played yard, Combatant hero, string ring)
    {
        hero.SpawnedObject!.Transform.Position = new(0, 0, 3);
        yard.Pass(0.2f);
        hero.SpawnedObject.Transform.Position = yard.Find(ring).Transform.Position - 3 * Vector3.UnitZ;
        yard.Pass(2);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    private static void Fight(Played yard, params Key[] keys)
    {
        for (var i = 0; Tarv.Battle.System != null; i++)
        {
            Assert.True(i < 300, $"The fight hangs: {Tarv.Battle.System.GetType().Name} {Tarv.Battle.InBattle} {string.Join(" ", Tarv.Game.Combatants.GetAll().Select(c => c.GetName() + " " + c.Status[1].GetValue() + " " + c.Actions.ActionState))}");
            foreach (var key in keys)
                yard.Press(key);
            yard.Pass(0.4f);
        }
    }
}
