/*
 * Opens shops through a ShopInteraction on an object or an OpenShopStep in an event, and checks
 * what happens around the visit: counting, turning, removal, branching and game speed. A test
 * creates a ShopVisit first, because Put adds objects to the current world. It then starts the
 * keeper or event, lets ShopVisit.Pass run the game, and presses keys to leave. Event steps are
 * linked by index through next and nextFail, and Say leaves a word in the variable "said" to show
 * which step was reached.
 */
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests.Shops;

/// <summary>Tests shops that are opened by a shopkeeper or an event in the scene.</summary>
public class ShopKeeperTests
{
    private static WorldObject Put(Vector3 place)
    {
        var obj = World.Current.Add();
        obj.Transform.Position = place;
        return obj;
    }

    [Fact]
    public void AShopCanBeVisitedAgainAndAgain()
    {
        using var visit = new ShopVisit();
        var player = Tarv.Control.ControlledPlayer = Put(new(0, 1, 0));
        var keeper = Put(new(5, 0, 0)).Add<ShopInteraction>();
        (keeper.turnToPlayer, keeper.autoDestroy) = (true, false);
        // Adds 1 to "visits" when the visit has ended, so the number still has its old value while
        // the shop is open.
        keeper.variableSetter.gameVariable = [new() { key = new("visits"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
        for (var visits = 0; visits < 2; visits++)
        {
            // Started twice in a row: the second call must neither open another shop nor count
            // another visit. The single key press below then closes everything and adds exactly 1.
            keeper.StartEvent((WorldObject?)null);
            keeper.StartEvent((WorldObject?)null);
            ShopVisit.Pass();
            Assert.Equal(("Mode", visits), (ShopVisit.Shown, Tarv.Game.Variables.GetFloat("visits")));
            visit.Press(Key.RightControl);
            Assert.Equal(("", visits + 1), (ShopVisit.Shown, Tarv.Game.Variables.GetFloat("visits")));
        }
        // Neither the player nor the shopkeeper looks up or down, although they stand at different heights.
        Assert.True(Near.Equal(Vector3.UnitX, player.Transform.Forward));
        Assert.True(Near.Equal(-Vector3.UnitX, keeper.Transform.Forward));

        keeper.StartEvent(player);
        ShopVisit.Pass();
        // The keeper disappears while its shop is open. The shop must close, and since the visit
        // didn't end normally, "visits" stays at 2.
        EngineObject.Destroy(keeper.WorldObject);
        ShopVisit.Pass();
        Assert.Equal(("", false, 2), (ShopVisit.Shown, Tarv.Control.InShop, Tarv.Game.Variables.GetFloat("visits")));
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Using a shopkeeper or music player by day must not end the check that removes them at night.</summary>
    [Fact]
    public void AVisitedKeeperAndAMusicPlayerStillVanishAtNight()
    {
        using var visit = new ShopVisit();
        Tarv.Control.ControlledPlayer = Put(default);
        BaseInteraction[] all = [Put(default).Add<ShopInteraction>(), Put(default).Add<MusicPlayer>()];
        foreach (var one in all)
        {
            (one.repeatDestroy, one.destroyCheckTime) = (true, 0.1f);
            // The condition holds as long as "night" isn't true. The check repeats every 0.1
            // seconds and destroys the object once the condition fails.
            one.variableCondition.gameVariable = [new() { key = new("night"), type = GameVariableType.Bool, isValid = false }];
            // Lets the repeated check begin before the object is used, so that using it could
            // interrupt the check.
            ShopVisit.Pass();
            one.StartEvent(null);
        }
        ShopVisit.Pass();
        visit.Press(Key.RightControl);
        // Proves that the objects survive their use, so the later removal comes from the variable.
        Assert.All(all, one => Assert.True(one.IsAlive()));
        Tarv.Game.Variables.Set("night", true);
        ShopVisit.Pass();
        Assert.All(all, one => Assert.False(one.IsAlive()));
    }

    [Theory]
    [InlineData(true, "bought")]
    [InlineData(false, "looked")]
    public void AnEventContinuesDependingOnWhetherSomethingWasBought(bool buys, string expected)
    {
        using var visit = new ShopVisit();
        // Step 0 opens the shop and continues at step 1 after a purchase or at step 2 without one.
        // The -1 ends the event after step 1, so "looked" can't overwrite "bought".
        var talk = new GameEvent().With(new OpenShopStep(), Say("bought"), Say("looked"));
        (talk.step[0].next, ((OpenShopStep)talk.step[0]).nextFail, talk.step[1].next) = (1, 2, -1);
        Put(default).AddEvent(talk, EventStartType.Autostart);
        ShopVisit.Pass();
        visit.Click("Mode", "Buy");
        if (buys)
            visit.Click("Goods", "Sword");
        // Still empty after the purchase, because the event waits until the shop is closed.
        Assert.Equal("", Tarv.Game.Variables.GetString("said"));
        // The first press returns from the goods to the mode box, and the second leaves the shop.
        visit.Press(Key.RightControl, Key.RightControl);
        Assert.Equal((expected, false), (Tarv.Game.Variables.GetString("said"), Tarv.Control.InShop));
    }

    /// <summary>If an event sets another speed after the visit, the game must keep that speed.</summary>
    [Fact]
    public void AShopOnlyUndoesItsOwnChangeOfSpeed()
    {
        using var visit = new ShopVisit(shop => (shop.setTimeScale, shop.setTarvScale, shop.timeScale) = (true, true, 0.5f));
        // Nothing is bought, so nextFail leads to the step that sets 0.2. The shop must restore
        // its old speed before the event goes on, or it would overwrite the 0.2.
        var talk = new GameEvent().With(new OpenShopStep { nextFail = 1 }, new ChangeTimeScaleStep { tarvScale = true, scale = 0.2f });
        Put(default).AddEvent(talk, EventStartType.Autostart);
        ShopVisit.Pass();
        Assert.Equal(0.5f, Tarv.Game.TimeScale);
        visit.Press(Key.RightControl);
        Assert.Equal(0.2f, Tarv.Game.TimeScale);
    }

    [Fact]
    public void AShopClosesWithTheEventThatWaitsForIt()
    {
        using var visit = new ShopVisit();
        var teller = Put(default);
        teller.AddEvent(new GameEvent { blockPlayer = true }.With(new OpenShopStep { nextFail = 1 }, Say("on")), EventStartType.Autostart);
        ShopVisit.Pass();
        Assert.Equal("Mode", ShopVisit.Shown);
        // Destroying the object ends its event. The shop has to close and the player must be
        // released, although the step after the shop never runs.
        EngineObject.Destroy(teller);
        ShopVisit.Pass();
        Assert.Equal(("", "", false), (ShopVisit.Shown, Tarv.Game.Variables.GetString("said"), Tarv.Control.Blocked));
    }

    /// <summary>
    /// The word can be read with GetString("said"), which gives an empty text until such a step has
    /// run.
    /// </summary>
    private static BaseEventStep Say(string word) => new ChangeGameVariableStep
    {
        change = new() { gameVariable = [new() { key = new("said"), type = GameVariableType.String, stringValue = new(word) }] },
    };
}
