/*
 * Tests helpers for creating and destroying objects, selected data, mounting, finding components
 * and combatants, sight, raycasts and easing. Each test that needs objects builds its own World or
 * ArenaFight, places a few of them and compares the helper's answer with a value that can be
 * worked out by hand. Where a setting chooses the behaviour, ProjectBuilder puts it in place
 * before the helper is called.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class HelperTests
{
    public static WorldObject Broken(WorldObject template) => throw new InvalidOperationException("no more");

    [Fact]
    public void AFailingCustomFunctionIsReportedAndTheEnginesIsUsed()
    {
        using var world = World.Create();
        new ProjectBuilder().With<GameSettings>(settings => settings.haldenWrapper = new()
        {
            useCustomInstantiate = true, instantiateClassName = nameof(HelperTests), instantiateFunctionName = nameof(Broken),
            useCustomDestroy = true, destroyClassName = nameof(HelperTests), destroyFunctionName = nameof(Broken),
        }).Start(world);
        var thing = world.Add("Thing");

        var copy = HaldenWrapper.Instantiate(thing);
        Assert.StartsWith("Method call failed (HelperTests): Broken\nno more", EngineLog.Lines.Single().Text);
        // Broken fails here too and logs the second line. The call with null adds none, hence 2 at
        // the end.
        HaldenWrapper.Destroy(thing);
        HaldenWrapper.Destroy(null);
        world.Step(0.02f);

        Assert.True(copy.IsAlive());
        Assert.False(thing.IsAlive());
        Assert.Equal(2, EngineLog.Lines.Count);
    }

    [Fact]
    public void SelectedDataOfSeveralKindsCanShareAKey()
    {
        using var world = World.Create();
        var (sword, potion, hero) = (new EquipShortcut(), new ItemShortcut(), new Combatant());
        hero.SetSpawnedObjectSimple(world.Add("Hero"));
        var bag = new SelectedDataHandler();
        // Removing from a key without data leaves the key unset, so Get gives null and not an
        // empty list.
        bag.Change("k", sword, ListChangeType.Remove);
        Assert.Null(bag.Get("k"));
        bag.Change("k", hero, ListChangeType.Set);
        bag.Change("k", new List<IShortcut> { potion, sword }, ListChangeType.Add);

        Assert.Equal([hero.SpawnedObject!], SelectedDataHelper.GetObjects(bag.Get("k")));
        EngineObject.DestroyNow(hero.SpawnedObject);
        Assert.Empty(SelectedDataHelper.GetObjects(new List<WorldObject> { hero.SpawnedObject! }));
        Assert.Equal([potion, sword], SelectedDataHelper.GetShortcuts(bag.Get("k")));
        // The key holds the hero, the potion and the sword, in this order. GetFirstEquipment
        // doesn't search on to the sword, while GetEquipment passes over the other kinds and finds
        // it.
        Assert.Null(SelectedDataHelper.GetFirstEquipment(bag.Get("k")));
        Assert.Equal([sword], SelectedDataHelper.GetEquipment(bag.Get("k")));
        bag.Change("k", null, ListChangeType.Clear);
        Assert.Empty(SelectedDataHelper.GetCombatants(bag.Get("k")));
    }

    [Fact]
    public void MountedObjectsArePlacedAtTheirOffset()
    {
        using var world = World.Create();
        var (parent, child) = (world.Add().Transform, world.Add().Transform);
        parent.SetPlace(new(5, 0, 5), Maths.FromEuler(new(0, 30, 0)));
        parent.LocalScale = new(2);
        // Outside local space the parent's scale is ignored, so the offset of 1 leads from (5, 0,
        // 5) to (5, 1, 5). The turns add up: 30 + 180 = 210 degrees.
        TransformHelper.Mount(parent, child, localSpace: false, new(0, 1, 0), useRotation: true, new(0, 180, 0), setScale: false, default);
        Assert.Same(parent, child.Parent);
        Assert.InRange(Vector3.Distance(new(5, 1, 5), child.Position), 0, 0.001f);
        Assert.Equal(210, child.EulerAngles.Y, 2);
        // In local space the scale of 2 applies, and the same offset ends at the height 2.
        TransformHelper.Place(parent, child, localSpace: true, new(0, 1, 0), useRotation: false, default, setScale: false, default);
        Assert.Equal(2, child.Position.Y, 3);
    }

    [Fact]
    public void TheNearestEnabledComponentIsFound()
    {
        using var world = World.Create();
        CombatantComponent At(float x)
        {
            var thing = world.Add();
            thing.Transform.Position = new(x, 0, 0);
            return thing.Add<CombatantComponent>();
        }
        // The nearest one gets disabled and doesn't count. The other two are equally far away, and
        // the one created first is expected.
        var (near, middle, far) = (At(1), At(2), At(-2));
        near.Enabled = false;
        Assert.Same(middle, ComponentHelper.GetNearest<CombatantComponent>(Vector3.Zero));
        middle.combatant = new();
        Assert.Same(middle.combatant, ComponentHelper.GetCombatant(middle.WorldObject));
        Assert.NotNull(far);
    }

    /// <summary>A rider sits on a part of the horse's model. The ground is a child of the same object as they are.</summary>
    [Fact]
    public void NeitherTheHorseNorTheGroundBelongsToTheRider()
    {
        using var fight = new ArenaFight();
        var (horse, rider) = (ArenaFight.Make(ArenaFight.Hero, fight.Player.Group), fight.Player);
        var place = fight.World.Add("Place");
        var (ground, back) = (fight.World.Add("Ground", place), fight.World.Add("Back"));
        horse.Spawn(default)!.Transform.Parent = place.Transform;
        back.Transform.Parent = horse.SpawnedObject!.Transform;
        rider.SpawnedObject!.Transform.Parent = back.Transform;
        // The search takes the closest combatant at the object or above it. The rider finds
        // himself before the horse, and the ground finds none, since the horse is beside it under
        // Place and not above it.
        Assert.Equal((horse, rider, null), (ComponentHelper.GetCombatant(back), ComponentHelper.GetCombatant(rider.SpawnedObject), ComponentHelper.GetCombatant(ground)));
    }

    /// <summary>The scene's horse, guard and wall are children of the same object. The player rides on the horse.</summary>
    [Fact]
    public void PeopleSeePastTheirHorseButNotThroughWalls()
    {
        using var fight = new ArenaFight();
        var village = fight.World.Add("Village");
        var (horse, guard, wall) = (Put("Horse", 5), Put("Guard", 0), Put("Wall", 20));
        horse.Add<AddCombatant>();
        guard.Add<AddCombatant>();
        var rider = fight.Player.SpawnedObject!;
        rider.Transform.Parent = horse.Transform;
        rider.Transform.Position = new(7, 0, 0);
        fight.World.Step(0.02f);
        // The horse at 5 stands between the guard at 0 and the rider at 7, but mustn't block the
        // view, since it carries the rider. Sharing the village isn't enough for that: the wall
        // does block once it stands at 3.
        var sight = new RaycastLOS { useRaycast = true };
        Assert.True(sight.Check(guard, rider) && sight.Check(rider, guard));
        wall.Transform.Position = new(3, 0, 0);
        Assert.False(sight.Check(guard, rider) || sight.Check(rider, guard));

        WorldObject Put(string name, float x)
        {
            var thing = fight.World.Add(name, village);
            thing.Transform.Position = new(x, 0, 0);
            thing.Add<BoxCollider>();
            return thing;
        }
    }

    [Fact]
    public void RaycastsUseThePhysicsThatTheGameChooses()
    {
        using var world = World.Create();
        new ProjectBuilder().With<GameSettings>(settings => settings.raycastType = RaycastType.First3D).Start(world);
        var (solid, flat) = (world.Add("3D"), world.Add("2D"));
        solid.Transform.Position = new(8.5f, 0, 0);
        solid.Add<BoxCollider>();
        flat.Transform.Position = new(3.5f, 0, 0);
        flat.Add<BoxCollider2D>();

        // The flat box is nearer, but First3D takes the solid one. A box is 1 wide, so the one at
        // 8.5 is hit at 8.
        Assert.True(RaycastHelper.Raycast(Vector3.Zero, Vector3.UnitX, out var first));
        Assert.Equal(8, first.distance, 3);
        Assert.Equal([flat.Transform, solid.Transform],
            RaycastHelper.RaycastAll(Vector3.Zero, Vector3.UnitX, 100, Layers.All).Select(hit => hit.transform));
        Tarv.GameSettings.raycastType = (RaycastType)7;
        // A miss has an infinite distance, so it can't pass for the nearest hit.
        Assert.False(RaycastHelper.Raycast(Vector3.Zero, Vector3.UnitX, out var none));
        Assert.Equal(float.PositiveInfinity, none.distance);
    }

    /// <summary>
    /// <paramref name="half"/> is the share of its path that a movement has covered after half of its time, if it starts smoothly. The test
    /// calculates from it how movements behave that end smoothly, or that both start and end smoothly.
    /// </summary>
    [Theory]
    [InlineData(EaseType.EaseInQuad, 0.25f), InlineData(EaseType.EaseInCubic, 0.125f), InlineData(EaseType.EaseInQuart, 0.0625f), InlineData(EaseType.EaseInQuint, 0.03125f)]
    [InlineData(EaseType.EaseInSine, 0.2929f), InlineData(EaseType.EaseInExpo, 0.03125f), InlineData(EaseType.EaseInCirc, 0.134f)]
    public void MovementsCanStartOrEndSmoothly(EaseType type, float half)
    {
        // This relies on the enum listing the variants of a curve in the order start, end, both. A
        // curve that does both consists of two half-sized ones: for the quadratic type, 0.25 / 2 =
        // 0.125 at a quarter of the time and 1 - 0.125 = 0.875 at three quarters. Past its end, a
        // movement stays at its goal.
        Assert.Equal(half, At(type, 0.5f), 3);
        Assert.Equal(1 - half, At(type + 1, 0.5f), 3);
        Assert.Equal(half / 2, At(type + 2, 0.25f), 3);
        Assert.Equal(1 - half / 2, At(type + 2, 0.75f), 3);
        Assert.Equal(1, At(type, 7), 3);

        // Moves from 10 by a distance of 20 in a time of 2, and turns the result back into a share
        // of the path.
        static float At(EaseType type, float share) => (Interpolate.Ease(type)!(10, 20, 2 * share, 2) - 10) / 20;
    }

    [Theory]
    [InlineData(350, 10), InlineData(10, 350)]
    public void ATurnTakesTheShorterWay(float from, float to)
    {
        // Half way between 350 and 10 degrees is 0, not the mean of 180. DeltaAngle is needed
        // because the angle may come out as nearly 360.
        var half = Interpolate.Ease(Interpolate.Ease(EaseType.Linear)!, Maths.FromEuler(new(0, from, 0)), Maths.FromEuler(new(0, to, 0)), 1, 2);
        Assert.Equal(0, Maths.DeltaAngle(0, Maths.ToEuler(half).Y), 2);
    }
}
