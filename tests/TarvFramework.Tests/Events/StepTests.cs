/*
 * Runs event steps with combatants or scene objects and checks what they change in groups,
 * inventories, positions and the console. Steps that finish at once go through Run, which only
 * starts the event. Steps that take time need the world and the event to be advanced in turn, as
 * TimeOf does. Selected combatants are stored under the key "they", and the property They is the
 * setting that finds them again. A world has to be started first, because the helpers use
 * World.Current and the steps use the running game.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class StepTests
{
    private static EventObjectSetting They => new() { type = StepObjectType.SelectedData, objectKey = new("they") };

    /// <summary>
    /// Doesn't tick the event, so the steps given here have to be finished by the time StartEvent
    /// returns.
    /// </summary>
    private static void Run(List<Combatant> they, params BaseEventStep[] steps) =>
        new MoveEvent { SelectedData = new("they", they) }.With(steps).StartEvent(null, null);

    /// <summary>Runs an event that has only this step, and returns how long it takes, in seconds.</summary>
    private static float TimeOf(BaseEventStep step, params List<WorldObject> objects)
    {
        // The event is not attached to an object, so it is ticked by hand after each step of the
        // world. An event that ends within StartEvent takes 0 seconds, and one that never ends is
        // given up after 10.
        var running = new MoveEvent(objects).With(step);
        running.StartEvent(null, null);
        var seconds = 0f;
        for (; running.Executing && seconds < 10; seconds += 0.05f)
        {
            World.Current.Step(0.05f);
            running.Tick(0.05f);
        }
        return MathF.Round(seconds, 1);
    }

    private static WorldObject At(float x)
    {
        var thing = World.Current.Add();
        thing.Transform.Position = new(x, 0, 0);
        return thing;
    }

    [Fact]
    public void ThePlayersPositionIsStoredIfNoObjectIsGiven()
    {
        using var world = new Fighters().Start();
        Tarv.Control.ControlledPlayer = At(7);
        Run([], new SetScenePositionStep { curScene = false, name = new("yard") });
        Assert.Equal(new(7, 0, 0), Tarv.Game.Scene.GetScenePosition("yard")?.position);
    }

    /// <summary>
    /// Both combatants hold the same inventory, so a step that went through them one by one would
    /// add 6 instead of 3, and then remove 4 instead of 2. Item 0 is not in the inventory at all:
    /// removing 9 of it leaves 0, not a negative count.
    /// </summary>
    [Fact]
    public void ASharedInventoryChangesOnlyOnce()
    {
        using var world = new Fighters { Items = () => [new("Rice"), new("Tea")] }.Start();
        var group = Tarv.Game.ActiveGroup;
        List<Combatant> both = [Make(group), Make(group)];
        var inventory = both[0].Inventory;
        Assert.Same(inventory, both[1].Inventory);
        Run(both, new AddToInventoryStep { usedObject = They, item = [new() { id = 1, quantityValue = new(3) }] });
        Assert.Equal(3, inventory.Items.GetCount(1));
        Run(both, new RemoveFromInventoryStep { usedObject = They, item = [new() { id = 1, quantityValue = new(2) }, new() { quantityValue = new(9) }] });
        Assert.Equal((1, 0), (inventory.Items.GetCount(1), inventory.Items.GetCount(0)));
        Run(both, new SetInventoryMoneyStep { usedObject = They, amount = 40 });
        Assert.Equal(40, inventory.GetMoney(0));
    }

    /// <summary>
    /// The hero has 40, so an amount of 100 is limited to that. The result is the amount times the
    /// target's rate divided by the source's: 40 * 1 / 3 is 13.33 and gives 13, 40 * 3 / 1 gives
    /// 120. With "all", the amount of 15 is ignored and 40 * 0.5 gives 20.
    /// </summary>
    [Theory]
    [InlineData(false, 100, 3, 1, 0, 13)]
    [InlineData(false, 100, 1, 3, 0, 120)]
    [InlineData(false, 15, 1, 1, 25, 15)]
    [InlineData(true, 15, 1, 0.5f, 0, 20)]
    public void MoneyIsExchangedAtTheRatesOfTheGame(bool all, int amount, float from, float to, int left, int got)
    {
        using var world = World.Create();
        new ProjectBuilder().With<CurrenciesSettings>(section =>
        {
            section.data = [new("Mon"), new("Ryo")];
            section.exchangeRate = [from, to];
        }).Start(world, starter => starter.startGame = true);
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Inventory.SetMoney(0, 40);
        Run([hero], new ExchangeInventoryMoneyStep { usedObject = They, all = all, amount = amount, toCurrencyID = 1 });
        Assert.Equal((left, got), (hero.Inventory.GetMoney(0), hero.Inventory.GetMoney(1)));
    }

    [Fact]
    public void MembersJoinLeaveAndReturn()
    {
        using var world = new Fighters().Start();
        var group = Tarv.Game.ActiveGroup;
        Run([], new JoinActiveGroupStep { setLevel = true, level = 2 }, new JoinActiveGroupStep());
        Assert.Equal((2, 2), (group.Size, group.Leader!.Level));
        var (first, second) = (group.MemberAt(0)!, group.MemberAt(1)!);
        Run([first], new LeaveActiveGroupStep { actor = true, usedObject = They });
        Assert.Equal((second, true), (group.Leader, group.IsInactive(first)));
        // The first member comes back from the inactive ones instead of a new combatant being
        // created. The second, who has led the group meanwhile, is then removed, so only the first
        // remains.
        Run([], new JoinActiveGroupStep { useInactive = true }, new LeaveActiveGroupStep { delete = true });
        Assert.Equal([first], group.GetGroup());
        // Nobody joins, because the step takes the group from a selected combatant, and none is selected.
        Run([], new JoinActiveGroupStep { groupSelection = new() { origin = GroupSelectionType.Combatant } });
        Assert.Equal(1, group.Size);
    }

    /// <summary>
    /// The second object sets off 0.5 seconds after the first and needs 2 seconds, which makes 2.5
    /// if the event waits both between the objects and for the end. With only one of the two
    /// settings, it goes on after 0.5.
    /// </summary>
    [Theory]
    [InlineData(true, true, 2.5f)]
    [InlineData(true, false, 0.5f)]
    [InlineData(false, true, 0.5f)]
    public void ObjectsMoveOneByOneAndTheEventWaitsIfItShould(bool waitBetween, bool wait, float seconds)
    {
        using var world = new Fighters().Start();
        List<WorldObject> objects = [At(0), At(2)];
        var step = new ChangePositionStep
        {
            position = new(new(5, 0, 0)), move = true, time = new(2), distance = 1, timeBetween = 0.5f, waitBetween = waitBetween, wait = wait,
        };
        Assert.Equal(seconds, TimeOf(step, objects), 0.11f);
        // Lets moves finish that the event didn't wait for. Both objects stop at 4, one unit
        // before the position 5.
        world.Step(3);
        Assert.Equal([4f, 4], objects.Select(thing => MathF.Round(thing.Transform.Position.X, 2)));
    }

    /// <summary>
    /// Without useCenter, the first of the two goals counts, at 4. With it, the goal is the middle
    /// of 4 and 8. The second run starts where the first has ended, as event and step are used
    /// again.
    /// </summary>
    [Fact]
    public void AMoveBySpeedEndsAtItsTargetOrAtTheCentreOfSeveral()
    {
        using var world = new Fighters().Start();
        var walker = At(0);
        var step = new ChangePositionStep
        {
            toObject = true, targetObject = new() { type = StepObjectType.SelectedData, objectKey = new("goals") },
            move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2, wait = true, stopAtTarget = true,
        };
        var running = new MoveEvent([walker]) { SelectedData = new("goals", new List<WorldObject> { At(4), At(8) }) }.With(step);
        foreach (var (center, place) in new[] { (false, 4f), (true, 6f) })
        {
            step.useCenter = center;
            running.StartEvent(null, null);
            for (var i = 0; i < 100 && running.Executing; i++)
            {
                world.Step(0.05f);
                running.Tick(0.05f);
            }
            Assert.Equal(place, walker.Transform.Position.X, 0.21f);
        }
    }

    /// <summary>
    /// The step's default rotation is 90 degrees. Without interpolate, this is the angle per
    /// second, so 2 seconds give 180. With it, 90 is the total. With setRotation, 90 is the final
    /// yaw whatever the start: added to 350, it would give 80, which is outside the tolerance.
    /// </summary>
    [Theory]
    [InlineData(false, false, 180)]
    [InlineData(true, false, 90)]
    [InlineData(true, true, 90)]
    public void ARotationCoversItsAnglesInTotalOrPerSecond(bool interpolate, bool setRotation, float yaw)
    {
        using var world = new Fighters().Start();
        var thing = At(0);
        thing.Transform.EulerAngles = new(0, setRotation ? 350 : 0, 0);
        var seconds = TimeOf(new ChangeRotationStep { fade = true, time = new(2), wait = true, interpolate = interpolate, setRotation = setRotation }, thing);
        Assert.Equal(2, seconds, 0.11f);
        // A rotation that ran on after its event would turn by another 9 degrees at 90 per second,
        // and fail the check below.
        world.Step(0.1f);
        Assert.Equal(0, Maths.DeltaAngle(yaw, thing.Transform.EulerAngles.Y), 5f);
    }

    /// <summary>
    /// In each word, the digit is the type and the rest is the text. The limit of 3 applies to each
    /// type, so "a" is dropped when "e" arrives, while "b" is kept although it is older than "c".
    /// Without a type, the three newest lines of all are returned, which leaves out "b". The
    /// clearing step with its default values empties only type 0, so "b" shows up again.
    /// </summary>
    [Fact]
    public void AConsoleKeepsTheNewestLinesOfEachType()
    {
        using var world = World.Create();
        new ProjectBuilder().With<ConsoleTypesSettings>(section => section.data = [new("A") { beforeLineText = ["<"] }, new("B")])
            .With<ConsoleSettings>(section => (section.useConsole, section.maxLines, section.afterLineText) = (true, 3, ["."])).Start(world);
        Run([], [.. "0a 1b 0c 0d 0e".Split(' ').Select(line => new AddConsoleLineStep { typeID = line[0] - '0', text = [line[1..]] })]);
        var console = Tarv.Game.Console;
        Assert.Equal("<e.#!all\n<d.#!all\n<c.#!all\n", console.GetLines(invert: true));
        Assert.Equal("b.#!all\n", console.GetLines([1]));
        Run([], new ClearConsoleStep());
        Assert.Equal("b.#!all\n", console.GetLines());
    }
}
