/*
 * Checks the rules of a sword fight on two levels. Throw directions, steps around fallen fighters
 * and the blending of the arms are calculated from plain values, without a scene. Hit stops,
 * blades, collisions, quests, meals and sounds are tried in a running level1, mostly by calling a
 * fighter's handler directly and then letting time pass. Several of these change state that
 * outlives the fighter, such as the time scale or the ignored layers, so the tests also destroy
 * him midway.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests parts of a sword fight, among them the fighter's methods that animation clips and events call by name.</summary>
public class SwordPlayTests
{
    /// <summary>
    /// The circle has eight sectors of 45 degrees, the first centred on 0. A border belongs to the
    /// next sector: 22.5 is already 2, and 337.5 wraps round to 1. For 157.5, (157.5 + 22.5) / 45 =
    /// 4 full sectors lie behind, which gives 5.
    /// </summary>
    [Theory]
    [InlineData(22.4f, 1)]
    [InlineData(22.5f, 2)]
    [InlineData(157.5f, 5)]
    [InlineData(337.4f, 8)]
    [InlineData(337.5f, 1)]
    public void ThrowsAreNumberedClockwiseFromAhead(float angle, int id) => Assert.Equal(id, TarvtoPrefabmessageHanler.ThrowID(angle));

    [Theory]
    [InlineData(0.1f, 0.5f, 1)]
    [InlineData(-0.1f, 0.5f, -1)]
    [InlineData(1.1f, 0.5f, 0)]
    // In the next case only, the player stands on the weapon, which lies to the right of the fallen fighter.
    [InlineData(0.4f, 1.8f, -1)]
    [InlineData(-0.2f, 1.8f, 0)]
    [InlineData(0.5f, 2.5f, 0)]
    public void AStepOffAFallenFighterLeadsToTheNearerSide(float right, float ahead, int side)
    {
        // He lies from the origin along the Z axis. A side of 0 means that the place is already
        // free: too far to the right at 1.1, or beyond him at 2.5.
        List<FallenGround> fallen = [FallenGround.At(default, Vector3.UnitZ, weapon: 0.8f)];
        var way = FallenGround.WayOff(new(right, 0, ahead), fallen);
        Assert.Equal(side, MathF.Sign(way.X));
        // One step has to be enough: from the new place, no further step is asked for.
        Assert.Equal(Vector3.Zero, FallenGround.WayOff(new Vector3(right, 0, ahead) + way, fallen));
    }

    /// <summary>Two fallen fighters lie so close together that a step off one of them could lead onto the other.</summary>
    [Fact]
    public void AStepLeadsOffBothOfTwoFightersWhoLieSideBySide()
    {
        List<FallenGround> fallen = [FallenGround.At(default, Vector3.UnitZ, weapon: 0.8f), FallenGround.At(new(0.9f, 0, 0), Vector3.UnitZ, weapon: 0.8f)];
        // The place lies between the two, who are 0.9 apart, so the shortest way off one leads
        // towards the other.
        var place = new Vector3(0.4f, 0, -0.2f);
        var way = FallenGround.WayOff(place, fallen);
        Assert.InRange(way.Length(), 0.3f, 1.2f);
        // Each man is checked alone, so that a failure can't come from how the two are combined.
        Assert.All(fallen, one => Assert.Equal(Vector3.Zero, FallenGround.WayOff(place + way, [one])));
    }

    [Fact]
    public void AFallenFighterIsMovedAsideOnlyIfHeTouchesSomebody()
    {
        var fallen = FallenGround.At(default, Vector3.UnitZ, weapon: 0.8f);
        // An upright line of height 1 takes the place of a standing body.
        static Blade Stands(float right) => new(new(right, 0, 0), new(right, 1, 0));
        Assert.Equal(Vector3.Zero, fallen.WayFrom([Stands(1.2f)]));
        // The other stands 0.2 to the right, so the fallen man is moved to the left, by no more
        // than 0.6.
        Assert.InRange(fallen.WayFrom([Stands(0.2f)]).X, -0.6f, -0.3f);
    }

    /// <summary>If the walker is caught in the corner between the two fallen men, he steps over one of them after a while.</summary>
    [Fact]
    public void AWalkerGetsPastTwoFallenMenFromEverySide()
    {
        List<FallenGround> fallen = [FallenGround.At(default, Vector3.UnitZ, weapon: 1.3f), FallenGround.At(new(0.9f, 0, -0.8f), Vector3.UnitX, weapon: 0.8f)];
        var among = 0;
        for (var angle = 0; angle < 360; angle += 15)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(angle, Vector3.UnitY));
            // The walk starts 4 units before the middle and has to end 3 units behind it, from 24
            // directions.
            var (place, velocity, detour) = (way * -4, way, new Detour());
            // At 2 units a second, the 7 units take 3.5 seconds on a straight line. The limit of 8
            // seconds leaves the rest for detours.
            for (var frame = 0; frame < 60 * 8 && Vector3.Dot(place, way) < 3; frame++)
            {
                velocity = detour.Lead(place, way, velocity, fallen, 1 / 60f);
                place += velocity * (2 / 60f);
                // Only frames in which he is more than 0.2 away from free ground count, so
                // brushing against an edge is allowed.
                among += FallenGround.WayOff(place, fallen).Length() > 0.2f ? 1 : 0;
            }
            Assert.True(Vector3.Dot(place, way) >= 3, $"At {angle} degrees he is caught at {place}.");
        }
        // The walker may step on the fallen men only briefly: for at most 200 frames in all 24 walks together.
        Assert.InRange(among, 0, 200);
    }

    /// <param name="poses">What the player does in each tenth of a second. "f": his blade follows the finger. "g": he guards. "c": he cuts.</param>
    /// <param name="isGradual">Whether his arms take longer than usual to reach the last pose, so that they don't jerk.</param>
    [Theory]
    [InlineData("fffg", false)]
    [InlineData("fffcg", true)]
    [InlineData("fggf", true)]
    // The first guard is still coming down when the second one begins.
    [InlineData("fffggfg", true)]
    [InlineData("fffggffg", false)]
    public void ArmsThatAreStillMovingRiseGradually(string poses, bool isGradual)
    {
        var (blend, seconds) = (new GuardBlend(), (float?)null);
        // Six frames of 1/60 second make up one letter. Tick has to run in every frame because it
        // judges by what came before, but only its last answer is kept; null means that the arms
        // need no extra time.
        for (var i = 0; i < poses.Length * 6; i++)
            seconds = blend.Tick(stands: poses[i / 6] != 'c', leads: poses[i / 6] == 'f', now: 1 + i / 60f);
        // The last two cases differ by a single "f": after one tenth of a second between the
        // guards the arms are still moving, after two they are not.
        Assert.Equal(isGradual, seconds != null);
    }

    [Fact]
    public void AHitStopEndsWhenTheFighterWhoBeganItIsDestroyed()
    {
        using var game = new Played("level1");
        var ronin = game.Find("Ronin");
        var handler = ronin.Get<TarvtoPrefabmessageHanler>()!;
        handler.HitStop(0.2f);
        game.Pass(1);
        // The stop is counted in slowed time: 0.2 seconds at a scale of 0.1 last 2 real seconds,
        // so it still holds after 1.
        Assert.Equal(0.1f, Clock.Scale);
        handler.HitStop(0.2f);
        game.Pass(1.5f);
        // By now 2.5 seconds have passed since the first call, which would have ended at 2. The
        // second call, made after 1 second, extends the stop to 3.
        Assert.Equal(0.1f, Clock.Scale);
        game.Pass(1);
        Assert.Equal((1, 1), (Clock.Scale, TarvFramework.Tarv.Game.TimeScale));

        handler.HitStop(0.2f);
        // He is destroyed in the middle of the stop and can't end it later, so both time scales
        // have to return to 1 at once.
        EngineObject.DestroyNow(ronin);
        Assert.Equal((1, 1), (Clock.Scale, TarvFramework.Tarv.Game.TimeScale));
    }

    [Fact]
    public void ABlowDuringAHitStopDoesNotSlowAFighterForGood()
    {
        using var game = new Played("level1");
        var ronin = game.Find("Ronin");
        ronin.Get<TarvtoPrefabmessageHanler>()!.HitStop(0.05f);
        // The blow holds the animator still while the hit stop is running. When both are over, its
        // speed must be 1 again and not a value from the time when they overlapped.
        Stillness.Hold(ronin, 0.1f);
        Assert.Equal(0, ronin.Get<StateAnimator>()!.Speed);
        game.Pass(3);
        Assert.Equal(1, ronin.Get<StateAnimator>()!.Speed);
    }

    [Fact]
    public void AFighterWhoIsHitCanWalkAgainAndHisBladeIsHarmless()
    {
        using var game = new Played("level1");
        var hero = game.Find("Swordsman");
        var blade = hero.AllInChildren<Transform>().First(part => part.WorldObject.Tag == "weapon").WorldObject.Get<Collider>()!;
        hero.Get<StateAnimator>()!.Play("Attack");
        World.Current.Step(0.05f);
        World.Current.Step(0.05f);
        Assert.Equal((true, false), (blade.Enabled, hero.Get<CNCameraRelativeSetup>()!.Enabled));
        // The damage interrupts the attack a tenth of a second after its start. The blade is still
        // switched on and walking switched off, so the change of state itself has to undo both.
        hero.Get<StateAnimator>()!.Play("Damage");
        game.Pass(0.2f);
        Assert.Equal((false, true), (blade.Enabled, hero.Get<CNCameraRelativeSetup>()!.Enabled));
    }

    [Fact]
    public void BodiesCollideAgainWhenTheFighterWhoPassedThroughThemIsDestroyed()
    {
        using var game = new Played("level1");
        var ronin = game.Find("Ronin");
        ronin.Get<TarvtoPrefabmessageHanler>()!.PlayerEnemyIgnoreLayerOn(1);
        game.Pass(0.1f);
        // The ignored pair of layers is a setting of the whole physics world, not of the fighter.
        // It would outlast him if his destruction didn't reset it.
        Assert.True(Physics.LayersIgnored(14, 15));
        EngineObject.DestroyNow(ronin);
        Assert.False(Physics.LayersIgnored(14, 15));
    }

    [Fact]
    public void ADuelIsNotTreatedAsAMainMenu()
    {
        using var game = new Played("level1");
        // A wrong value must not last: the running duel sets the variable to true again by itself.
        Tarv.Game.Variables.Set("isNotMainMenu", false);
        game.Pass(0.1f);
        Assert.True(Tarv.Game.Variables.GetBool("isNotMainMenu"));
    }

    [Fact]
    public void TheQuestBrokerOffersEndedQuestsAgainAndLeavesActiveOnes()
    {
        using var game = new Played("level1");
        var broker = game.Find("Swordsman").Get<TarvtoPrefabmessageHanler>()!;
        var type = Tarv.Quests.Get(0).questTypeID;
        broker.KuchiireyaQuestAdd(type);
        var offered = Tarv.Game.Quests.GetQuestsByType(checkParent: false, type, addInactive: true);
        Assert.InRange(offered.Count, 1, 4);
        // An accepted quest has to survive the next offer as the same object, still active, or the
        // player's progress would be lost.
        offered[0].SetActive(null);
        broker.KuchiireyaQuestAdd(type);
        Assert.Same(offered[0], Tarv.Game.Quests.GetQuest(offered[0].ID));
        Assert.True(offered[0].IsActive);
        // The quest ends without rewards, as only its state matters here. The next offer then puts
        // a new object under the same ID and leaves no ended quest behind.
        offered[0].SetFinished(null, getRewards: false, getTaskRewards: false);
        broker.KuchiireyaQuestAdd(type);
        Assert.NotSame(offered[0], Tarv.Game.Quests.GetQuest(offered[0].ID));
        Assert.False(Tarv.Game.Quests.HasEndedQuests);
    }

    [Fact]
    public void AFighterEatsAMealOnlyIfHeCarriesOne()
    {
        using var game = new Played("level1");
        var hero = game.Find("Swordsman");
        var handler = hero.Get<TarvtoPrefabmessageHanler>()!;
        var eater = hero.Get<CombatantComponent>()!.combatant!;
        var food = Tarv.Items.Get(0);
        // The test turns an item of the shared database into a meal for a while. The old values
        // are kept so that the finally block can restore them even after a failed check.
        var (kind, use) = (food.itemType, food.useableIn);
        try
        {
            // With no meal in the inventory, this call has to pass without effect.
            handler.EatRestaurants();
            Assert.False(handler.hasEatRestaurantsItems());
            (food.itemType, food.useableIn) = ((int)Content.ItemTypeID.RestaurantMeals, UseableIn.Field);
            eater.Inventory.Add(new ItemShortcut(0, 1));
            Assert.True(handler.hasEatRestaurantsItems());
            // A fighter with full health wouldn't eat.
            eater.Status[(int)Content.StatusValueID.Health].AddValue(-10, checkLevelUp: true);
            handler.EatRestaurants();
            // The meal is used up only in the course of eating, so time has to pass before the
            // inventory is checked.
            game.Pass(3);
            Assert.False(handler.hasEatRestaurantsItems());
        }
        finally
        {
            (food.itemType, food.useableIn) = (kind, use);
        }
    }

    [Fact]
    public void ThereIsOnlyOneSoundBankAndItHasAllSounds()
    {
        using var game = new Played("level1");
        // Changing from a duel to the dojo must not leave a second bank beside the first.
        Scenes.Load("Dojo");
        game.Pass(0.2f);
        var bank = Assert.Single(World.Current.FindAll<SoundManagerCS>());
        // The fields are found by their type, so a sound that is added to the class later is
        // checked as well.
        Assert.All(typeof(SoundManagerCS).GetFields().Where(field => field.FieldType == typeof(SoundClip)), field => Assert.NotNull(field.GetValue(bank)));
        Assert.Null(bank.Find("bun", false));
    }

    [Fact]
    public void TheInkStaysUnderTheFingerWhileTheCameraSways()
    {
        using var world = World.Create();
        var camera = world.Add("Camera").Add<Camera>();
        camera.WorldObject.Add<CameraDrift>().sway = new(0.3f, 0.3f, 0);
        var finger = new Vector2(400, 300);
        var ink = world.Add("Ink");
        // The ink hangs on the camera and sways with it. Otherwise a stroke would drift away from
        // the finger that drew it.
        ink.Transform.SetParent(camera.Transform, false);
        ink.Add<InkBrush>();
        ink.Add<BrushRenderer>();
        // The camera is given two seconds to sway before the stroke begins.
        world.Step(2);
        world.Touch(0, finger);
        world.Step(0.1f);
        world.Touch(0, finger + new Vector2(200, 0));
        world.Step(0.1f);
        // The stroke's first corner is turned back into screen coordinates and compared with where
        // the finger came down. Up to 40 pixels are allowed.
        var begins = camera.WorldToScreen(world.Drawing.Views[0].Quads.Corners[0].Position);
        Assert.InRange(Vector2.Distance(new(begins.X, begins.Y), finger), 0, 40);
    }
}
