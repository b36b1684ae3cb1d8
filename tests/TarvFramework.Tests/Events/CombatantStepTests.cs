/*
 * Runs event steps one at a time on objects and combatants, and checks both the way a step takes
 * and what it changes. A test starts a world from a Fighters description first, because At adds to
 * the current world, and the using declaration ends that world with the test. Run then performs
 * one step and returns the way it chose, which is compared with Success, Failed or the number of
 * another way. In the tests with combatants, The names the key under which a step finds its
 * targets: "they" is the first list given to Run, "others" the second.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests;

public class CombatantStepTests
{
    /// <summary>
    /// These are positions in the lists of Armed, which serve as IDs. Reordering its parts or
    /// weapons there changes what the equipment tests ask for.
    /// </summary>
    private const int RightHand = 0, LeftHand = 1, Sword = 0, Odachi = 1;

    /// <summary>
    /// Needs a started world, as the object is added to whichever world is current. Height is
    /// always 0, so distances and directions in these tests lie in the plane of x and z.
    /// </summary>
    private static WorldObject At(float x, float z = 0)
    {
        var thing = World.Current.Add();
        thing.Transform.Position = new(x, 0, z);
        return thing;
    }

    /// <summary>
    /// The movers stand at 0 and 1, the goals at 4 and 7, so the distances between them are 4, 7, 3
    /// and 6. All exceed 2, but 3 and 4 do not exceed 4. One exceeds 4, and none exceeds 9.
    /// </summary>
    [Theory]
    [InlineData(Needed.All, 2, Success)]
    [InlineData(Needed.All, 4, Failed)]
    [InlineData(Needed.One, 4, Success)]
    [InlineData(Needed.One, 9, Failed)]
    public void ADistanceCheckNeedsAllOrOneOfTheDistances(Needed needed, float over, int way)
    {
        using var world = new Fighters().Start();
        var step = new CheckDistanceStep { needed = needed, check = VariableValueCheck.IsGreater, distance = new(over), toObject = The("goals") };
        MoveEvent From(params List<WorldObject> goals) => new([At(0), At(1)]) { SelectedData = new("goals", goals) };
        Assert.Equal(way, Run(step, From(At(4), At(7))));
        // Without goals the check fails even if all distances are needed. This differs from
        // IsEnemyStep, which succeeds for all of no targets.
        Assert.Equal(Failed, Run(step, From()));
    }

    /// <summary>
    /// The asking object stands at the origin and looks along z. On a diagonal, front wins over the
    /// sides and the sides win over the back: (3, 3) is in front, (3, -3) at the right. Only where
    /// z outweighs x, as in (1, -3), is the object behind.
    /// </summary>
    [Theory]
    [InlineData(3, 3, Orientation.Front)]
    [InlineData(3, -3, Orientation.Right)]
    [InlineData(-3, -3, Orientation.Left)]
    [InlineData(1, -3, Orientation.Back)]
    public void AnObjectOnTheDiagonalIsInFrontOrAtTheSide(float x, float z, Orientation orientation)
    {
        using var world = new Fighters().Start();
        foreach (var asked in Enum.GetValues<Orientation>())
        {
            var step = new CheckOrientation { orientation = asked, toObject = The("goals") };
            var way = Run(step, new MoveEvent([At(0)]) { SelectedData = new("goals", new List<WorldObject> { At(x, z) }) });
            // Every orientation is asked for, so that exactly the expected one may match. None
            // sets no condition and has to succeed wherever the object is.
            Assert.Equal(asked == Orientation.None || asked == orientation, way == Success);
        }
    }

    [Fact]
    public void APositionIsStoredInAVariableAndTakenFromIt()
    {
        using var world = new Fighters().Start();
        List<WorldObject> both = [At(0), At(10, 4)];
        // The centre of (0, 0, 0) and (10, 0, 4) is (5, 0, 2). Reading the variable back puts both
        // objects on that one point.
        Run(new TransformToVariableStep { useCenter = true, key = new("place") }, both);
        Assert.Equal(new Vector3(5, 0, 2), Tarv.Game.Variables.GetVector3("place"));
        Run(new VariableToTransformStep { key = new("place") }, both);
        // No object has this ID, so there is no variable to read. The step must then leave the
        // objects where they are instead of moving them to a default position.
        Run(new VariableToTransformStep { key = new("place"), origin = VariableOrigin.Object, useObject = false, objectID = "nobody" }, both);
        Assert.All(both, thing => Assert.Equal(new(5, 0, 2), thing.Transform.Position));
    }

    [Fact]
    public void AnExplosionPushesNearbyObjects()
    {
        using var world = new Fighters().Start();
        List<WorldObject> things = [At(1), At(-2), At(50)];
        var bodies = things.ConvertAll(static thing =>
        {
            thing.Add<SphereCollider>();
            return thing.Add<Body>();
        });
        Run(new ExplosionRigidbodyStep { forceMode = ForceMode.Impulse, force = new(10) }, things);
        world.Step(0.1f);
        // Only the direction along x counts: away from the origin to the right for the object at
        // 1, to the left for the one at -2. Rounding to two places first turns a negligible speed
        // into 0, which is what the object at 50 must have.
        Assert.Equal([1, -1, 0], bodies.Select(static body => MathF.Sign(MathF.Round(body.Velocity.X, 2))));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void OnlyForcesOfTheBodysOwnKindAreStopped(bool is2D, bool isPushed)
    {
        using var world = new Fighters().Start();
        var thing = At(0);
        var body = thing.Add<Body>();
        Run(new AddForceRigidbodyStep { force = new(Vector3.UnitX) }, [thing]);
        // The body is a 3D one, so a stop meant for 2D must not touch it. The stop comes before
        // the world steps, so the matching kind also has to cancel a force that has not moved the
        // body yet.
        Run(new StopRigidbodyStep { is2D = is2D }, [thing]);
        world.Step(0.2f);
        Assert.Equal(isPushed, body.Velocity.X > 0);
    }

    [Fact]
    public void AnObjectIsHiddenWithItsDecals()
    {
        using var world = new Fighters().Start();
        var thing = At(0);
        // The projector sits on a child of the hidden object, so the step has to reach below the
        // object it is given.
        var decal = world.Add("Shadow", thing).Add<Projector>();
        Run(new ObjectVisibleStep(), [thing]);
        Assert.False(decal.Enabled);
    }

    [Fact]
    public void AComponentIsAddedSwitchedBlockedAndRemovedByItsName()
    {
        using var world = new Fighters().Start();
        List<WorldObject> thing = [At(0)];
        Run(new AddComponentStep { name = "Bell" }, thing);
        var bell = thing[0].Get<Bell>()!;
        var ask = new CheckComponentEnableStep { name = "Bell" };
        // The ball does have a Body, but the check for it fails all the same, unlike the one for
        // the enabled Bell.
        Assert.Equal((Success, Failed), (Run(ask, thing), Run(new CheckComponentEnableStep { name = "Body" }, [Ball()])));
        Run(new EnableComponentStep { name = "Bell" }, thing);
        Assert.Equal(Failed, Run(ask, thing));
        // The bell was switched off just before. Putting it under control of the framework
        // switches it on again, and from then on it follows the control block: one block is enough
        // to switch it off.
        Run(new AddControlComponentStep { name = "Bell" }, thing);
        Assert.True(bell.Enabled);
        Tarv.Control.SetBlockControl(1);
        Assert.False(bell.Enabled);
        Run(new RemoveComponentStep { name = "Bell" }, thing);
        world.Step(0.05f);
        Assert.Null(thing[0].Get<Bell>());

        WorldObject Ball()
        {
            var ball = At(0);
            ball.Add<Body>();
            return ball;
        }
    }

    [Fact]
    public void AnItemBoxIsFilledEmptiedAndForgotten()
    {
        using var world = new Fighters { Items = () => [new("Rice")] }.Start();
        var fill = new AddToItemBoxStep { name = new("chest") };
        var ask = new CheckItemBoxStep { name = new("chest"), checkValue = new(1) };
        Run(fill);
        Assert.Equal(Success, Run(ask));
        // With empty set, the contents go but the box remains known to the scene, so the check for
        // one piece fails while GetItemBox still succeeds. Only the removal without empty makes
        // the scene forget the box.
        Run(new RemoveItemBoxDataStep { all = true, empty = true });
        Assert.Equal((Failed, true), (Run(ask), Tarv.Game.Scene.GetItemBox("chest", out _)));
        Run(new RemoveItemBoxDataStep { name = new("chest") });
        Assert.False(Tarv.Game.Scene.GetItemBox("chest", out _));
    }

    /// <summary>
    /// Describes a fresh project on each access, so tests cannot influence each other through it.
    /// The sword wears out from 50 and is then destroyed. The odachi is of the Multi type and
    /// occupies both hands, which the tests use to tell it from a one-handed weapon.
    /// </summary>
    private static Fighters Armed => new()
    {
        Parts = () => [new("Right hand"), new("Left hand")],
        Weapons = () =>
        [
            new("Sword") { equipPart = [true, true], level = [new() { useDurability = true, maxDurability = new(50), durabilityType = EquipmentDurabilityType.Destroy }] },
            new("Odachi") { equipPart = [true, true], equipType = EquipType.Multi },
        ],
        Class = trade => trade.equipment = new() { equipPart = [true, true], weapon = [true, true] },
    };

    [Fact]
    public void EventsChangeLockAndCheckEquipment()
    {
        using var world = Armed.Start();
        var hero = Make();
        // Asks about the left hand, although weapons are put into the right one. An empty hand
        // matches the first condition and gives Failed, the weapon asked for gives 3, and a hand
        // with another weapon matches neither and gives Success.
        int Holds(int id) => Run(new EquipmentForkStep
        {
            usedObject = The("they"), partID = LeftHand, condition = [new() { next = Failed }, new() { equip = EquipSet.Weapon, id = id, next = 3 }],
        }, [hero]);
        // The hero owns no odachi yet, so taking it from the inventory must leave the hands empty.
        // Without fromInventory the same step provides the weapon itself.
        var change = new ChangeEquipmentStep { usedObject = The("they"), partID = RightHand, equip = EquipSet.Weapon, equipID = Odachi, fromInventory = true };
        Run(change, [hero]);
        Assert.Equal(Failed, Holds(Odachi));
        change.fromInventory = false;
        Run(change, [hero]);
        Assert.Equal((3, Success), (Holds(Odachi), Holds(Sword)));

        // A change that names no equipment takes off what is worn. While the parts are locked it
        // must do nothing; after unlocking, the odachi leaves the hand and is found once in the
        // inventory.
        Run(new LockEquipmentPartStep { usedObject = The("they"), all = true }, [hero]);
        Run(new ChangeEquipmentStep { usedObject = The("they"), all = true }, [hero]);
        Assert.Equal(3, Holds(Odachi));
        Run(new LockEquipmentPartStep { usedObject = The("they"), all = true, lockPart = false }, [hero]);
        Run(new ChangeEquipmentStep { usedObject = The("they"), all = true }, [hero]);
        Assert.Equal((Failed, 1), (Holds(Odachi), hero.Inventory.Weapons.GetCount(Odachi)));

        // The first name belongs to the way without a matching condition, so the names of the
        // conditions are shifted by one against their indices.
        var fork = new EquipmentForkStep { condition = [new(), new() { equip = EquipSet.Weapon, id = Odachi }] };
        Assert.Equal(["Failed", "Condition 0: Unequipped", $"Condition 1: {Tarv.Weapons.GetName(Odachi)} (Weapon)"],
            Enumerable.Range(0, fork.GetNextCount()).Select(fork.GetNextName));
    }

    /// <summary>If the same sword were worn and in the inventory, it could be sold again and again.</summary>
    [Theory]
    [InlineData("in the inventory", false, false)]
    [InlineData("in the inventory", true, true)]
    [InlineData("in a friend's inventory", false, false)]
    [InlineData("in the inventory of a group that the wearer may join", false, false)]
    [InlineData("on a friend", false, false)]
    [InlineData("new", false, true)]
    public void ASelectedSwordIsCopiedOnlyIfItStaysWhereItIs(string place, bool fromInventory, bool isSameSword)
    {
        using var world = Armed.Start();
        // Each combatant needs an inventory of its own here. With a shared one, the friend's sword
        // would also be the hero's, and the cases could not be told apart.
        Tarv.InventorySettings.type = CombatantScope.Individual;
        var (friend, sword) = (Make(Tarv.Game.ActiveGroup), new EquipShortcut(EquipSet.Weapon, Sword, 1, 1));
        var hero = Make(place.Contains("may join") ? new Group(1) : friend.Group);
        if (place == "in the inventory")
            hero.Inventory.Add(sword);
        else if (place.StartsWith("in "))
            friend.Inventory.Add(sword);
        else if (place == "on a friend")
            friend.Equipment.Equip(RightHand, sword, null);
        // The sword is passed as selected data, so the step gets the very object that may also lie
        // in an inventory or be worn by the friend. In the case "new" it is nowhere else.
        var running = new MoveEvent { SelectedData = new("they", hero) };
        running.SelectedData.Change("sword", sword, ListChangeType.Set);
        Run(new ChangeEquipmentStep { usedObject = The("they"), useSelectedData = true, selectedKey = new("sword"), fromInventory = fromInventory }, running);
        var worn = hero.Equipment[RightHand].Equipment!;
        // Either way a sword is worn. It may be the selected object only if that was taken out of
        // the hero's inventory or belonged to nobody; otherwise it has to be a copy.
        Assert.Equal((Sword, isSameSword), (worn.ID, worn == sword));
    }

    [Theory]
    [InlineData(VariableValueCheck.IsLess, 50, Success)]
    [InlineData(VariableValueCheck.IsEqual, 50, Failed)]
    public void DurabilityCanBeCheckedAndAWornOutPieceIsDestroyed(VariableValueCheck check, float value, int way)
    {
        using var world = Armed.Start();
        var (armed, unarmed) = (Make(), Make());
        Run(new ChangeEquipmentStep { usedObject = The("they"), equip = EquipSet.Weapon, equipID = Sword }, [armed]);
        var wear = new ChangeEquipDurabilityStep { usedObject = The("they"), op = SimpleOperator.Sub, value = new(20) };
        // The unarmed combatant comes first to show that having nothing to wear out does not end
        // the step for the others. The sword goes from 50 to 30.
        Run(wear, [unarmed, armed]);
        Assert.Equal(30, armed.Equipment[RightHand].Equipment!.Durability);
        // Although all are needed, a combatant without equipment is passed over: 30 is less than
        // 50, so the check succeeds for both together. If nobody wears anything, it fails.
        var ask = new CheckEquipDurabilityStep { usedObject = The("they"), check = check, value = new(value), neededCom = Needed.All };
        Assert.Equal(way, Run(ask, [unarmed, armed]));
        Assert.Equal(Failed, Run(ask, [unarmed]));
        wear.value = new(500);
        Run(wear, [armed]);
        Assert.False(armed.Equipment[RightHand].Equipped);
    }

    [Fact]
    public void AbilitiesAreLearnedByMembersOrGroupsOrLentForAWhile()
    {
        using var world = new Fighters { Abilities = () => [new("Cut"), new("Thrust"), new("Song")] }.Start();
        var group = Tarv.Game.ActiveGroup;
        var (hero, friend) = (Make(group), Make(group));
        Run(new LearnAbilityStep { usedObject = The("they"), abilityID = 1 }, [hero]);
        // Both members are given, but the ability goes to their common group, which must hold it
        // only once.
        Run(new LearnAbilityStep { usedObject = The("they"), abilityID = 2, isGroupAbility = true }, [hero, friend]);
        // No ability is named, so the first one, with ID 0, is lent. Only the friend gets it, and
        // removing all temporary abilities later takes it away again.
        Run(new AddTemporaryAbilityStep { useObject = The("they") }, [friend]);
        Assert.Equal((true, false, true, false),
            (hero.Abilities.Has(1, 1), friend.Abilities.Has(1, 1), friend.Abilities.Has(0, 1), hero.Abilities.Has(0, 1)));
        Assert.Equal("Song", Assert.Single(group.Abilities.GetAbilities()).GetName());
        Run(new RemoveTemporaryAbilityStep { useObject = The("they"), all = true }, [friend]);
        Run(new ForgetAbilityStep { usedObject = The("they"), abilityID = 1 }, [hero]);
        Assert.False(friend.Abilities.Has(0, 1) || hero.Abilities.Has(1, 1));
    }

    [Fact]
    public void ASearchFindsEachCombatantOnceWithinItsRange()
    {
        using var world = new Fighters().Start();
        var (near, far) = (Make(new Group(1)), Make(new Group(1)));
        var (hero, friend) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        foreach (var (one, x) in new[] { (hero, 0f), (friend, 1), (near, 4), (far, 40) })
            one.SpawnedObject = At(x);
        world.Step(0.05f);
        // Both users have the enemy at 4 within their range of 10, at distances of 4 and 3, yet it
        // may be listed only once. The one at 40 is too far away, and the users' own group is left
        // out.
        var search = new SearchCombatantsStep
        {
            userObject = The("they"), userNeeded = Needed.All, addPlayerGroup = false, checkRange = true, range = new() { range = 10 },
            foundObject = new() { objectKey = new("found"), globalObjects = true, changeType = ListChangeType.Set },
        };
        Run(search, [hero, friend]);
        Assert.Equal([near.SpawnedObject!], Tarv.Game.GetGlobalObjects("found"));
        // A search without users finds nobody. As the change type is Set, it must also clear the
        // result of the search before.
        Run(search);
        Assert.Empty(Tarv.Game.GetGlobalObjects("found"));
    }

    /// <summary>
    /// Of no targets, all are enemies but not one is. In the other two cases the hero is its own
    /// target and is never its own enemy.
    /// </summary>
    [Theory]
    [InlineData(Needed.All, true, Success)]
    [InlineData(Needed.One, true, Failed)]
    [InlineData(Needed.All, false, Failed)]
    [InlineData(Needed.One, false, Failed)]
    public void WithoutTargetsOnlyACheckForAllSucceeds(Needed needed, bool isNobody, int way)
    {
        using var world = new Fighters().Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        var step = new IsEnemyStep { needed = needed, userObject = The("they"), targetObject = The("others") };
        Assert.Equal(way, Run(step, [hero], isNobody ? [] : [hero]));
    }

    [Fact]
    public void OnlyTemporaryMembersAreRemoved()
    {
        using var world = new Fighters().Start();
        var group = Tarv.Game.ActiveGroup;
        var (hero, guest) = (Make(group), Make(group));
        Run(new MarkAsTemporaryStep { usedObject = The("they") }, [guest]);
        // Only the hero is passed to the step, yet the guest has to go: the step looks through the
        // group of the given combatant for members marked as temporary.
        Run(new RemoveTemporaryStep { usedObject = The("they") }, [hero]);
        Assert.Equal([hero], group.GetGroup());
        Run(new SetCombatantNameStep { actor = true, usedObject = The("they"), value = new("Jin") }, [hero]);
        Assert.Equal("Jin", hero.GetName());
    }

    [Theory]
    [InlineData("", Failed), InlineData("a", Success), InlineData("ab", Failed)]
    public void AStatusCheckFailsWithoutCombatantsOrIfOneOfThemFails(string tested, int way)
    {
        using var world = new Fighters().Start();
        var weak = Make();
        weak.Status[Strength].InitValue(1);
        // Each letter stands for one combatant: "a" for a new one whose strength exceeds 9, any
        // other letter for the weak one with strength 1. The empty text gives an empty list, which
        // must fail rather than pass for lack of a counterexample.
        List<Combatant> they = [.. tested.Select(one => one == 'a' ? Make() : weak)];
        var step = new CheckStatusStep { usedObject = The("they"), req = [new() { status = new() { selectionID = Strength, value = 9, comparison = ValueCheck.IsGreater } }] };
        Assert.Equal(way, Run(step, they));
    }
}
