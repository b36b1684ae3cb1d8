/*
 * Checks how combatants are created, get an object in the world, change or lose it, and act as
 * members of a group. Each test builds its own world through Start. It then calls Make for a
 * combatant that exists only as data, or Spawn for one with an object, and often lets frames run
 * with Step or Pass before it looks at the result. Game and settings are reached through the
 * static Tarv, so Start has to come before anything else, and the world is disposed when the test
 * ends.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class CombatantTests
{
    /// <summary>Starts a running game with two kinds of combatants. Their templates are empty objects.</summary>
    private static World Start(Action<CombatantSetting, World>? fill = null)
    {
        var world = World.Create();
        new ProjectBuilder().With<CombatantsSettings>(section =>
        {
            // The number of a combatant is its index in this list, so 0 is the hero and 1 the
            // goblin.
            section.data = [new("Hero"), new("Goblin")];
            foreach (var setting in section.data)
                (setting.prefab, setting.noStatusDevelopment) = (world.Add("Template"), true);
            // Runs after the defaults and before the project starts, so a test can replace what
            // was just set. It receives only the hero. Tests change the goblin through
            // Tarv.Combatants after the start.
            fill?.Invoke(section.data[0], world);
        }).Start(world);
        Tarv.Game.Running = true;
        return world;
    }

    /// <summary>
    /// The combatant is initialised but has no object yet. SpawnedObject is filled later by Spawn,
    /// by the group or by the player handler. The id must exist, since a null from Create would
    /// fail at Init.
    /// </summary>
    private static Combatant Make(int id, Group? group = null)
    {
        var combatant = Tarv.Combatants.Create(id, group)!;
        combatant.Init();
        return combatant;
    }

    /// <summary>
    /// Every object made here is turned 90 degrees about the vertical axis. Tests that measure
    /// directions have to expect that or undo it.
    /// </summary>
    private static Combatant Spawn(int id, Group? group = null, Vector3 position = default)
    {
        var combatant = Make(id, group);
        combatant.Spawn(position, setRotation: true, 90);
        return combatant;
    }

    [Fact]
    public void ADescriptionCanContainTheCombatantsName()
    {
        // "%n" stands for the combatant's name. A number outside the list gives a readable text
        // instead of an exception.
        using var world = Start((hero, _) => hero.languageInfo![0].description = "%n never yields.");
        Assert.Equal("Hero never yields.", Tarv.Combatants.GetDescription(0));
        Assert.Equal("Combatant 7 not found", Tarv.Combatants.GetDescription(7));
    }

    [Fact]
    public void ACombatantWithAWrongNumberIsNamedInTheLog()
    {
        using var world = Start();
        // The project knows only 0 and 1. The wrong number is noticed when the world steps, and
        // the log must name both the number and the object that asks for it.
        world.Add("Ronin").Add<AddCombatant>().combatantSetting.id = 42;
        world.Step(0.02f);
        Assert.Equal(["A scene or an event asks for combatant 42, but the project has only combatants 0 to 1.", "\"Ronin\" doesn't become a combatant. Choose an existing one in its Add Combatant component."],
            EngineLog.Lines.Select(line => line.Text));
    }

    [Fact]
    public void ACombatantIsRegisteredWhileItsObjectIsActive()
    {
        // The offset is added to the spawn position: (1, 0, 2) + (0, 1, 0) = (1, 1, 2). With
        // setObjectName, the object is called "Hero" and not "Template".
        using var world = Start((hero, _) => (hero.spawnOffset, hero.setObjectName) = (new(0, 1, 0), true));
        var hero = Spawn(0, position: new(1, 0, 2));
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((new Vector3(1, 1, 2), "Hero"), (hero.SpawnedObject!.Transform.Position, hero.SpawnedObject.Name));
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll());
        // No step follows, so the combatant must leave the list at the moment its object is
        // deactivated.
        hero.SpawnedObject.Active = false;
        Assert.Empty(Tarv.Game.Combatants.GetAll());
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void ASteadyFrameOfACombatantAllocatesNothing()
    {
        using var world = Start();
        Spawn(0);
        Spawn(1);
        // Lets everything that is set up only once happen before the measurement, which counts
        // steady frames alone.
        world.Pass(2);
        Assert.Equal(0, Allocated.ByRepeating(() => Tarv.Game.Combatants.Tick()));
    }

    [Fact]
    public void AnObjectVariableReplacesTheTemplateInPlace()
    {
        using var world = Start((hero, world) =>
        {
            // This offset belongs to the usual template, and the one below to the replacement.
            // They differ so that the test can tell which of them was applied.
            hero.spawnOffset = new(0, 1, 0);
            hero.useObjectVariables = true;
            hero.objectVariables = new() { isLocal = true };
            hero.conditionalPrefab =
            [
                new()
                {
                    prefab = world.Add("Template"), spawnOffset = new(0, 5, 0), boxRadius = 2, useObjectVariable = true,
                    condition = new() { gameVariable = [new() { key = new("wolf"), type = GameVariableType.Bool }] },
                },
            ];
        });
        // He joins the active group and thus becomes the controlled player, which the test needs
        // further down.
        var hero = Spawn(0, Tarv.Game.ActiveGroup);
        var old = hero.SpawnedObject!;
        world.Pass(0.1f);
        hero.Variables.Set("wolf", true);
        world.Step(0.02f);

        Assert.NotSame(old, hero.SpawnedObject);
        // The height stays 1 and doesn't become 5, because a replacement stands where the old
        // object stood and its own offset isn't added. The radius, however, comes from the
        // replacement.
        Assert.Equal((new Vector3(0, 1, 0), 2), (hero.SpawnedObject!.Transform.Position, hero.BoxRadius));
        Assert.Equal(90, hero.SpawnedObject.Transform.EulerAngles.Y, 3);
        Assert.Same(hero.SpawnedObject, Tarv.Control.ControlledPlayer);
        // The old object may outlive the change for a moment, so its end is checked only after two
        // more frames.
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.False(old.IsAlive());
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll());
        // Without the variable, the usual template is back, and with it the radius of 0.
        hero.Variables.Set("wolf", false);
        world.Step(0.02f);
        Assert.Equal(0, hero.BoxRadius);
    }

    [Fact]
    public void OnlySpawnedObjectsAreDestroyed()
    {
        using var world = Start((hero, world) =>
        {
            // The template gets a child, and prefabRoot makes this child the combatant's object.
            // The whole copy is therefore the parent of SpawnedObject.
            world.Add("Body", hero.prefab);
            hero.prefabRoot = "Body";
        });
        var (boat, hero) = (world.Add("Boat"), Spawn(0));
        var whole = hero.SpawnedObject!.Transform.Parent!;
        // Once the copy hangs on a boat, there is one more parent above it. DestroyPrefab has to
        // remove the copy from its top, but must stop before the boat, which it didn't create.
        whole.Parent = boat.Transform;
        Assert.Equal("Body", hero.SpawnedObject.Name);
        hero.DestroyPrefab();
        world.Step(0.02f);
        Assert.False(whole.IsAlive());
        Assert.True(boat.IsAlive());
    }

    [Theory]
    [InlineData(false, false, 4.5f)]
    [InlineData(false, true, 10)]
    [InlineData(true, true, 8)]
    public void DistancesAreMeasuredFromEdgeToEdge(bool ignoreHeight, bool ignoreRadius, float expected)
    {
        // The radii are 4 and 1.5, and the centres are 8 apart on the ground and 6 in height, so
        // 10 in a straight line. From edge to edge that is 10 - 4 - 1.5 = 4.5. Without height and
        // radii, 8 remains.
        using var world = Start((hero, _) => hero.boxRadius = 4);
        Tarv.Combatants.Get(1).boxRadius = 1.5f;
        var (a, b) = (Spawn(0), Spawn(1, position: new(8, 6, 0)));
        Assert.Equal(expected, a.DistanceTo(b, ignoreHeight, ignoreRadius, HorizontalPlaneType.XZ), 3);
        // A combatant without an object is infinitely far away, so it can't be taken for a near
        // one.
        Assert.Equal(float.PositiveInfinity, a.DistanceTo(Make(1), ignoreHeightDistance: false, ignoreRadius: true, HorizontalPlaneType.XZ));
    }

    [Fact]
    public void TheControlsFollowThePlayerFromMemberToMember()
    {
        using var world = Start();
        var (players, handler) = (Tarv.Game.ActiveGroup, Tarv.Game.PlayerHandler);
        var (a, b, c) = (Make(0, players), Make(1, players), Make(1, players));
        // Only the leader gets an object here. The two others stay without one until one of them
        // becomes the player.
        handler.SpawnPlayer(new(3, 0, 0), setRotation: true, 45);
        Assert.Same(a.SpawnedObject, Tarv.Control.ControlledPlayer);
        (Combatant?, Combatant?) change = default;
        // The handler passes the new player first and the old one second.
        handler.Changed += (player, old) => change = (player, old);

        handler.SetPlayer(c, moveOldBack: true);
        world.Step(0.02f);

        Assert.Equal((c, a), change);
        // The order was a, b, c. The new player stands in front and the old one at the end.
        Assert.Equal([c, b, a], players.GetGroup());
        Assert.False(a.SpawnedObject.IsAlive());
        // The new player appears where the old one stood, although c never had a position before.
        Assert.Equal(new(3, 0, 0), c.SpawnedObject!.Transform.Position);
        Assert.Same(c.SpawnedObject, Tarv.Control.ControlledPlayer);
    }

    [Fact]
    public void ThePlayerOfAnotherGroupReplacesTheOldOne()
    {
        using var world = Start();
        var handler = Tarv.Game.PlayerHandler;
        // The second group has the number 5, and its member has no object yet.
        var (a, b) = (Make(0, Tarv.Game.ActiveGroup), Make(1, handler.GetGroup(5)));
        handler.SpawnPlayer(position: new(3, 0, 0));
        // Takes effect at once, without a step: b gets an object at a's place, and the
        // announcements of new items move from a's inventory to b's.
        handler.SetActiveGroup(5);
        Assert.Same(b.SpawnedObject, Tarv.Game.GetPlayer());
        Assert.Equal((false, true), (a.Inventory.ShowNotifications, b.Inventory.ShowNotifications));
        Assert.Equal(new(3, 0, 0), b.SpawnedObject!.Transform.Position);
        // When the active group is removed, the game falls back to group 0 and its leader.
        handler.RemoveGroup(5);
        Assert.Same(a.SpawnedObject, Tarv.Game.GetPlayer());
        Assert.True(handler.IsActiveGroup(0) && !handler.GroupExists(5));
    }

    /// <summary>In this test, each member has an inventory of their own. Only the leader's new items are announced.</summary>
    [Fact]
    public void WhenThePlayerLeavesTheNewLeadersFindsAreShown()
    {
        using var world = Start();
        // Has to be set before the combatants are made, so that they start out with separate
        // inventories.
        Tarv.InventorySettings.type = CombatantScope.Individual;
        var (a, b) = (Make(0, Tarv.Game.ActiveGroup), Make(1, Tarv.Game.ActiveGroup));
        Assert.Equal((true, false), (a.Inventory.ShowNotifications, b.Inventory.ShowNotifications));
        Tarv.Game.ActiveGroup.Leave(a);
        Assert.Equal((false, true), (a.Inventory.ShowNotifications, b.Inventory.ShowNotifications));
    }

    [Fact]
    public void MembersSpreadOutBehindTheirLeader()
    {
        using var world = Start();
        var group = new Group(1);
        var (leader, b, c) = (Spawn(0, group, new(10, 0, 0)), Make(1, group), Make(1, group));
        // Spawn turned the leader by 90 degrees. At zero he looks along the Z axis, so straight
        // behind him is 180 degrees, from which Side measures.
        leader.SpawnedObject!.Transform.EulerAngles = Vector3.Zero;
        group.SpawnGroup(onlyBattle: true, onlyNonCreated: false);
        Assert.Equal(60, MathF.Abs(Side(b)), 1);
        // The two stand on different sides, as the signs differ: if b is at 60 degrees, c is at
        // -120.
        Assert.Equal(-2 * Side(b), Side(c), 1);

        // Returns the angle from straight behind the leader, in degrees.
        float Side(Combatant member) => Maths.DeltaAngle(
            180, Maths.ToEuler(VectorHelper.LookAt(leader.SpawnedObject.Transform.Position, member.SpawnedObject!.Transform.Position with { Y = 0 })).Y);
    }

    [Theory]
    [InlineData(7), InlineData(8), InlineData(11)]
    public void MembersOfALargeGroupStandRoundTheirLeaderWithEnoughSpace(int size)
    {
        using var world = Start();
        var group = new Group(1);
        var leader = Spawn(0, group);
        var others = Enumerable.Range(1, size - 1).Select(_ => Make(1, group)).ToArray();
        group.SpawnGroup(onlyBattle: true, onlyNonCreated: false);
        // The lower limit is the chord of a circle with radius 3 over an angle of 300 / (size + 1)
        // degrees. For 11 members that is 25 degrees and about 1.3 units. The leader counts too,
        // so the smallest distance must not exceed 3.
        Assert.InRange(Narrowest([leader, .. others]), 2 * 3 * MathF.Sin(MathF.PI * 150 / 180 / (size + 1)) - 0.01f, 3);
    }

    /// <summary>The wolves join the pack one by one. Nobody moves in between, so each new wolf needs a free place.</summary>
    [Fact]
    public void MembersWhoAppearLaterDoNotStandOnOthers()
    {
        using var world = Start();
        var group = new Group(1);
        List<Combatant> pack = [Spawn(0, group)];
        while (pack.Count < 12)
        {
            pack.Add(Make(1, group));
            // With onlyNonCreated, those who already have an object stay where they are, and only
            // the newcomer is placed.
            group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
            Assert.True(Narrowest(pack) > 0.7f, $"the {pack.Count}th stands {Narrowest(pack)} from another");
        }
    }

    /// <summary>
    /// Compares each pair once and ignores heights. It needs at least two combatants, since Min
    /// fails on an empty sequence, and all of them must have objects.
    /// </summary>
    private static float Narrowest(List<Combatant> band) => band.SelectMany((one, i) => band.Skip(i + 1).Select(other =>
        Vector3.Distance(one.SpawnedObject!.Transform.Position with { Y = 0 }, other.SpawnedObject!.Transform.Position with { Y = 0 }))).Min();

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void AnApproachingEnemyBeginsAFightHalfwayToThePlayer(int faction, bool fights)
    {
        using var world = Start();
        // At a distance of 8 the enemy is out of this range, and at 4 he is within it.
        Tarv.Combatants.Get(1).battleStartRange = new(5);
        Spawn(0, Tarv.Game.ActiveGroup);
        var other = Spawn(1, new Group(faction), new(0, 0, 8));
        world.Step(0.02f);
        Assert.False(Tarv.Control.InBattle);
        other.SpawnedObject!.Transform.Position = new(0, 0, 4);
        world.Pass(0.1f);
        Assert.Equal(fights, Tarv.Control.InBattle);
        // The player stands at the origin and the enemy at (0, 0, 4), so the arena belongs at (0,
        // 0, 2). Members of the same faction don't fight, and no arena may appear.
        Assert.Equal(fights ? [new Vector3(0, 0, 2)] : [], world.FindAll<BattleComponent>().Where(arena => arena.WorldObject.Name == "_Battle").Select(arena => arena.Transform.Position));
    }

    [Fact]
    public void ACombatantForSaleIsCopiedWithAllThatItHas()
    {
        using var world = Start((hero, _) => hero.buyPrice = 30);
        var hero = Make(0);
        hero.Variables.Set("tamed", true);
        hero.Inventory.AddMoney(0, 5);
        // The shortcut is copied with a new quantity of 2, while price, name and variables come
        // from the hero.
        var copy = (CombatantShortcut)new CombatantShortcut(hero, -1).GetCopy(2);
        Assert.NotSame(hero, copy.Combatant);
        Assert.Equal((2, 30, "Hero", true), (copy.Quantity, copy.BuyPrice, copy.GetName(), copy.Combatant!.Variables.GetBool("tamed")));
        Assert.NotSame(hero.Group, copy.Combatant.Group);
        Tarv.Game.ActiveGroup.Join(copy.Combatant);
        // The copy brings its own 5 coins into the group it joins. The hero keeps his, so the
        // money was copied and not moved.
        Assert.Equal((5, 5), (hero.Inventory.GetMoney(0), Tarv.Game.ActiveGroup.Inventory.GetMoney(0)));
    }
}
