/*
 * Checks the fighters' templates and how they stand in a duel. The first test loads whole stages
 * and looks at both fighters through the camera; the others copy a single template into an
 * otherwise bare world, play animator states by name and look at the state or the blade that
 * results. Each test builds its own world and must step it once after copying a fighter, before it
 * reads or plays his states.
 */
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests;

public class FighterTests
{
    private static World Start() => World.Create(new WorldSettings { ContentFolder = ContentTests.Content });

    [Theory]
    [MemberData(nameof(Played.Stages), MemberType = typeof(Played))]
    public void BothFightersFaceEachOtherOnTheScreen(string scene)
    {
        using var world = Start();
        Scenes.Load(scene);
        world.Step(0.02f);
        // Some duels begin with a conversation, in which the camera shows only one of the two fighters. The test skips it.
        EngineObject.Destroy(world.Find("Opening"));
        var (hero, foe) = (world.FindWithTag("Player")!, world.FindWithTag("Enemy")!);
        var head = hero.AllInChildren<Transform>().First(bone => bone.Name == "mixamorig:Head");
        // Kept to show below that the animation runs: after 0.6 seconds the head must be somewhere
        // else.
        var before = head.Position;
        world.Pass(0.6f);

        // Points from the player to the opponent, so the opponent's own direction must be
        // opposite, near -1. A limit of 0.98 allows each about 11 degrees of deviation.
        var way = Vector3.Normalize(foe.Transform.Position - hero.Transform.Position);
        Assert.True(Vector3.Dot(hero.Transform.Forward, way) > 0.98f && Vector3.Dot(foe.Transform.Forward, way) < -0.98f);
        Assert.NotEqual(before, head.Position);
        // Wide, very wide and upright windows. After each change the camera gets a second before
        // the check.
        foreach (var (width, height) in new[] { (1280, 720), (2560, 1080), (600, 1100) })
        {
            world.Resize(width, height);
            world.Pass(1, frame: 0.1f);
            foreach (var fighter in new[] { hero, foe })
            {
                // Measures one unit above the fighter's position. Both coordinates must keep a
                // tenth of the picture as a margin, and a positive Z means that he is in front of
                // the camera.
                var seen = Camera.Main!.WorldToViewport(fighter.Transform.Position + Vector3.UnitY);
                Assert.True(seen.X is > 0.1f and < 0.9f && seen.Y is > 0.1f and < 0.9f && seen.Z > 0, $"{fighter.Name} stands at {seen}, {width} by {height}");
            }
        }
    }

    /// <summary>
    /// The numbers are the object layer that the fighter shares with his weapon, and the count of
    /// his animator's layers: 14 and 7 for the player, 15 and 6 for each opponent.
    /// </summary>
    [Theory]
    [InlineData("swordsman", "Player", 14, 7)]
    [InlineData("ronin", "Enemy", 15, 6)]
    [InlineData("spearman", "Enemy", 15, 6)]
    [InlineData("giant", "Enemy", 15, 6)]
    [InlineData("twinblade", "Enemy", 15, 6)]
    [InlineData("master", "Enemy", 15, 6)]
    [InlineData("companion", "Enemy", 15, 6)]
    [InlineData("highwayman", "Enemy", 15, 6)]
    [InlineData("runaway", "Enemy", 15, 6)]
    [InlineData("firethrower", "Enemy", 15, 6)]
    [InlineData("watchman", "Enemy", 15, 6)]
    [InlineData("apprentice", "Enemy", 15, 6)]
    [InlineData("pupil", "Enemy", 15, 6)]
    [InlineData("elder", "Enemy", 15, 6)]
    [InlineData("lancer", "Enemy", 15, 6)]
    public void AFighterHasThePartsThatScriptsNeedAndReturnsToHisStance(string name, string tag, int layer, int layers)
    {
        using var world = Start();
        var fighter = world.Copy(Assets.Load<WorldObject>($"Templates/{name}.template")!);
        var parts = fighter.AllInChildren<Transform>().Select(part => part.WorldObject).ToList();
        // Fails if there is no such part, and also if there are two.
        var weapon = Assert.Single(parts, part => part.Tag == "weapon");
        Assert.Equal((tag, layer, layer), (fighter.Tag, fighter.Layer, weapon.Layer));
        Assert.NotNull(weapon.Child("TsubaseriParticle")!.Get<ParticleSystem>());
        Assert.NotNull(Assert.Single(parts, part => part.Tag == "CombatantMesh").Get<SkinnedRenderer>());
        Assert.False(weapon.Get<Collider>()!.Enabled);

        var animator = fighter.Get<StateAnimator>()!;
        world.Step(0.02f);
        Assert.Equal((layers, "Targeted"), (animator.LayerCount, animator.GetState()));
        // These states are left out of the loop, which demands a return to "Targeted" within about
        // three seconds. A new state that is meant to last must be added here.
        string[] lasting = ["Targeted", "Idle", "Tsubaseri", "TsubaseriOther", "Death", "Felled", "Yielded", "Victory"];
        foreach (var state in animator.Graph!.layers[0].states.Where(state => !lasting.Contains(state.name)))
        {
            animator.Play(state.name);
            world.Step(0.1f);
            // The state must outlast the first 0.1 seconds, or the return below would prove
            // nothing. Each round ends in the stance, from which the next one starts.
            Assert.Equal(state.name, animator.GetState());
            world.Pass(3, frame: 0.6f);
            Assert.Equal("Targeted", animator.GetState());
        }
    }

    [Theory]
    [InlineData("ronin")]
    [InlineData("spearman")]
    [InlineData("giant")]
    [InlineData("twinblade")]
    public void AnOpenOpponentHoldsHisWeaponAboveTheGround(string name)
    {
        using var world = Start();
        var fighter = world.Copy(Assets.Load<WorldObject>($"Templates/{name}.template")!);
        world.Step(0.02f);
        // Plays on layer 1, over the stance that goes on in layer 0.
        fighter.Get<StateAnimator>()!.Play("Rests", 1);
        world.Pass(1, frame: 0.1f);
        Assert.InRange(Blade.Of(fighter)!.Value.Point.Y, 0, 2.5f);
    }

    /// <summary>
    /// Measures the blade's point twice, with "Rests" and with "Empty" on layer 1. The lock must
    /// override the arms' pose, so the two points may differ by 0.01 at most.
    /// </summary>
    [Theory]
    [InlineData("master")]
    [InlineData("spearman")]
    [InlineData("giant")]
    [InlineData("twinblade")]
    public void AnOpenOpponentHoldsHisBladeInASwordLockLikeAnyOther(string name) =>
        Assert.InRange(Vector3.Distance(PointInSwordLock(name, arms: "Rests"), PointInSwordLock(name, arms: "Empty")), 0, 0.01f);

    /// <summary>
    /// Builds a fresh world for each call and lets the same time pass, so that two results differ
    /// only by the state of the arms.
    /// </summary>
    private static Vector3 PointInSwordLock(string name, string arms)
    {
        using var world = Start();
        var fighter = world.Copy(Assets.Load<WorldObject>($"Templates/{name}.template")!);
        world.Step(0.02f);
        var animator = fighter.Get<StateAnimator>()!;
        animator.SetBool(StateAnimator.Hash("Locked"), true);
        animator.Play(arms, 1);
        animator.Play("TsubaseriOther");
        world.Pass(1, frame: 0.1f);
        // Without this check, a fighter who had already left the lock would be measured in another
        // pose.
        Assert.Equal("TsubaseriOther", animator.GetState());
        return Blade.Of(fighter)!.Value.Point;
    }
}
