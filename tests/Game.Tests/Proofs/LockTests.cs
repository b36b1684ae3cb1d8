using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;
using static Game.Tests.Proofs.Duel;

namespace Game.Tests.Proofs;

/// <summary>Tests sword locks, and the throws that end them.</summary>
public class LockTests
{
    /// <summary>Starts a duel in which nobody strikes and the player may lock swords.</summary>
    private static Played StartPeaceful(string stage)
    {
        var game = Start(stage);
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        World.Current.FindAllWithTag("Enemy").ForEach(static enemy => ComponentHelper.GetCombatant(enemy)!.AI.Blocked = true);
        Within(3, static () => false);
        AllowSwordLock();
        return game;
    }

    private static Combatant Named(string name) => ComponentHelper.GetCombatant(World.Current.FindAllWithTag("Enemy").First(enemy => enemy.Name == name))!;

    private static StateAnimator Animator(Combatant fighter) => fighter.SpawnedObject!.InChildren<StateAnimator>()!;

    private static bool IsLocked() => Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock);

    /// <summary>On the journey, the player used to run out of the fight after a sword lock.</summary>
    [Theory]
    [InlineData("Yard")]
    [InlineData("Meadow")]
    public void ASwordLockDoesNotMakeThePlayerFaster(string place)
    {
        using var game = new Played(place);
        var where = place == "Yard" ? game.Find("Real Time Arena") : MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!;
        Hero.SpawnedObject!.Transform.Position = where.Transform.Position + where.Transform.Forward;
        Assert.True(Within(10, static () => Tarv.Battle.IsBattleRunning));
        var other = Fencer.Opponents.First(static one => one.Battle.InBattle);
        other.AI.Blocked = true;
        Within(3, static () => false);
        var feet = Hero.SpawnedObject!.Get<CNCameraRelativeSetup>()!;
        var speed = feet.MovementSpeed;
        AllowSwordLock();
        for (var metres = 1.8f; metres > 1.05f && !IsLocked(); metres -= 0.03f)
        {
            Place(other, metres);
            World.Current.Step(Fencer.Frame);
        }
        Assert.True(Within(1, IsLocked));
        Assert.True(Within(5, static () => !IsLocked()));
        Within(0.5f, static () => false);
        Assert.Equal((2, 2), (speed, feet.MovementSpeed));
    }

    /// <param name="right">How far to the right the player draws his stroke, in pixels. If both this and
    /// <paramref name="up"/> are 0, he draws no stroke.</param>
    [Theory]
    [InlineData("level1", "Ronin", 0, 0)]
    [InlineData("level1", "Ronin", 190, -190)]
    [InlineData("level3", "Giant", 0, 0)]
    [InlineData("level3", "Giant", 270, 0)]
    [InlineData("level4", "Master", -190, -190)]
    public void HandsDoNotJumpAndBladesTouchNoBodyDuringASwordLock(string stage, string name, float right, float up)
    {
        using var game = StartPeaceful(stage);
        var other = Named(name);
        // If the opponent's companion stood nearer, the player would lock swords with the companion instead.
        foreach (var companion in Fencer.Opponents.Where(one => one != other))
        {
            Place(companion, ahead: 6);
            companion.SpawnedObject!.Active = false;
        }
        Place(other, ahead: 1.8f);
        Within(0.5f, static () => false);
        var watch = new Watch(Hero, other);
        for (var metres = 1.8f; metres > 1.05f; metres -= 0.03f)
        {
            Place(other, metres);
            watch.Pass(Fencer.Frame);
        }
        watch.Pass(0.5f);
        Assert.True(IsLocked());
        if (right == 0)
            watch.Pass(2);
        else
            foreach (var _ in Fencer.Draw(0, new(760, 330), new(right, up)))
                watch.Pass(Fencer.Frame);
        watch.Pass(0.6f);
        Assert.False(IsLocked());
        Assert.Equal(right != 0, Animator(other).IsInState("Nagerare"));
        Assert.Equal([], watch.Faults);
    }

    private static void Place(Combatant other, float ahead)
    {
        var hero = Hero.SpawnedObject!.Transform;
        other.SpawnedObject!.Transform.Position = hero.Position + hero.Forward * ahead;
    }

    /// <summary>Records each frame in which a fighter's hand jumps, or his blade is inside the other fighter's body.</summary>
    private sealed class Watch(Combatant first, Combatant second)
    {
        /// <summary>
        /// How far a hand may be from where its last movement would have taken it, in metres. If it is farther away, it has jumped.
        /// </summary>
        private const float LongestLeap = 0.2f;

        /// <summary>Minimum distance between a blade and the middle of a body, in metres.</summary>
        private const float Trunk = 0.13f;

        public readonly List<string> Faults = [];

        private readonly Dictionary<Transform, (Vector3 Last, Vector3 Before)> hands = [];

        public void Pass(float seconds)
        {
            for (var time = 0f; time < seconds; time += Fencer.Frame)
            {
                World.Current.Step(Fencer.Frame);
                Look(first, second);
                Look(second, first);
            }
        }

        private void Look(Combatant fighter, Combatant other)
        {
            var animator = Animator(fighter);
            foreach (var name in new[] { "RightHand", "LeftHand" })
            {
                var hand = animator.Skeleton.BoneEnding(name)!;
                var (last, before) = hands.GetValueOrDefault(hand, (hand.Position, hand.Position));
                if (Vector3.Distance(2 * last - before, hand.Position) > LongestLeap)
                    Faults.Add($"{name} of {animator.WorldObject.Name} leaps {Vector3.Distance(2 * last - before, hand.Position):0.00} m in {animator.GetState()} at {animator.GetStateTime():0.00}");
                hands[hand] = (hand.Position, last);
            }
            if (Blade.Of(fighter.SpawnedObject!)!.Value.Distance(Blade.TrunkOf(other.SpawnedObject!)!.Value) < Trunk)
                Faults.Add($"The blade of {animator.WorldObject.Name} is in a body in {animator.GetState()} at {animator.GetStateTime():0.00}");
        }
    }

    /// <summary>If an opponent comes near during his own blow, the swords must lock after the blow.</summary>
    [Fact]
    public void SwordsLockAsSoonAsAnOpponentWhoIsAlreadyNearHasEndedHisBlow()
    {
        using var game = StartPeaceful("level3");
        var giant = Named("Giant");
        giant.Status.AddEffect((int)StatusEffectID.Committed, giant, force: true);
        Place(giant, ahead: 1.05f);
        Assert.False(Within(0.6f, IsLocked));
        giant.Status.RemoveEffect((int)StatusEffectID.Committed, force: true);
        Assert.True(Within(0.2f, IsLocked));
    }

    /// <summary>
    /// A player who only stepped aside used to lock swords with the giant's companion, and could
    /// then throw the companion without ever guarding.
    /// </summary>
    [Fact]
    public void AnOpponentAvoidsASwordLockWhileHisCompanionStrikes()
    {
        using var game = StartPeaceful("level3");
        var (giant, companion) = (Named("Giant"), Named("Twinblade"));
        Place(giant, ahead: -2);
        giant.Status.AddEffect((int)StatusEffectID.Committed, giant, force: true);
        Within(0.1f, static () => false);
        Assert.False(Within(0.6f, IsLocked, () => Place(companion, ahead: 1.05f)));
        giant.Status.RemoveEffect((int)StatusEffectID.Committed, force: true);
        Assert.True(Within(0.6f, IsLocked, () => Place(companion, ahead: 1.05f)));
    }

    /// <summary>
    /// With two opponents, a throw used to move one of them at random, instead of the one whose sword was locked with the player's.
    /// </summary>
    /// <param name="draws">How many random numbers are drawn before the throw. The result must not depend on them.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void AThrowMovesTheOpponentInTheLockAndNotHisCompanion(int draws)
    {
        using var game = StartPeaceful("level3");
        var (giant, companion) = (Named("Giant"), Named("Twinblade"));
        Place(giant, ahead: 1.05f);
        Assert.True(Within(0.5f, IsLocked));
        Within(0.3f, static () => false);
        companion.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Right * 0.9f;
        for (var i = 0; i < draws; i++)
            _ = Chance.Share;
        Stroke(new(270, 0));
        Assert.True(Within(0.3f, () => Animator(giant).IsInState("Nagerare")));
        Assert.False(Animator(companion).IsInState("Nagerare"));
    }

    /// <summary>The player used to turn to the nearest opponent, so that his next cut missed the man on the ground.</summary>
    [Fact]
    public void AfterAThrowThePlayerFacesTheManOnTheGround()
    {
        using var game = StartPeaceful("level3");
        var (hero, giant, companion) = (Hero.SpawnedObject!.Transform, Named("Giant"), Named("Twinblade").SpawnedObject!.Transform);
        Place(giant, ahead: 1.05f);
        Assert.True(Within(0.5f, IsLocked));
        Within(0.3f, static () => false);
        Stroke(new(270, 0));
        Assert.True(Within(0.3f, () => Animator(giant).IsInState("Nagerare")));
        var beside = hero.Position - hero.Right * 1.3f;
        Within(0.9f, static () => false, () => companion.Position = beside);
        Assert.InRange(Maths.Angle(hero.Forward, (giant.SpawnedObject!.Transform.Position - hero.Position) with { Y = 0 }), 0, 15);
    }

    /// <summary>The player's blade used to pass half a metre above a man who lay on the ground, and yet hit him.</summary>
    [Theory]
    [InlineData(270, 0)]
    [InlineData(0, -270)]
    public void ACutReachesDownToAManOnTheGroundAndThePlayerThenStepsAwayFromHim(float right, float up)
    {
        using var game = StartPeaceful("level1");
        Place(Ronin, ahead: 1.05f);
        Assert.True(Within(0.5f, IsLocked));
        Within(0.3f, static () => false);
        Stroke(new(270, 0));
        Assert.True(Within(0.3f, static () => Animator(Ronin).IsInState("Nagerare")));
        Within(0.8f, static () => false);
        Ronin.Status[(int)StatusValueID.Health].SetValue(1);
        var nearest = float.PositiveInfinity;
        Stroke(new(right, up));
        Within(0.3f, static () => false, () => nearest = MathF.Min(nearest, Blade.Of(Hero.SpawnedObject!)!.Value.Distance(Blade.TrunkOf(Ronin.SpawnedObject!)!.Value)));
        Assert.True(Ronin.Dead);
        Assert.InRange(nearest, 0, 0.25f);
        Within(2, static () => false);
        Assert.Equal(Vector3.Zero, FallenGround.WayOff(Hero.SpawnedObject!.Transform.Position, [FallenGround.Under(Ronin.SpawnedObject!, Animator(Ronin))!.Value]));
    }

    /// <summary>
    /// Right after a throw, swords can't lock. If the player could come closer during that time, the two bodies would overlap.
    /// </summary>
    [Fact]
    public void ThePlayerKeepsABladesDistanceWhileNoLockCanBegin()
    {
        using var game = StartPeaceful("level1");
        Hero.Status.AddEffect((int)StatusEffectID.Wary, Hero, force: true);
        World.Current.Press(Key.W);
        Within(4, static () => false);
        Assert.InRange(Vector3.Distance(Hero.SpawnedObject!.Transform.Position, Ronin.SpawnedObject!.Transform.Position), 1.3f, 1.5f);
    }
}
