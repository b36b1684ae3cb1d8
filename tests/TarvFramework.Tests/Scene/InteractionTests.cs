using System;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class InteractionTests : IDisposable
{
    private readonly World world = World.Create();
    private readonly WorldObject player;

    public InteractionTests()
    {
        new TestProject().Start(world);
        player = Ball("Player", new(0, 0, 10));
        Tarv.Control.ControlledPlayer = player;
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(-1, 50, true)]
    [InlineData(0, 1, false)]
    [InlineData(3, 3, false)]
    [InlineData(3, 2.99f, true)]
    public void AClickReachesSoFar(float limit, float distance, bool starts)
    {
        var door = Put<Door>(new(0, 0, 10 + distance), EventStartType.Interact);
        (door.overrideClickDistance, door.maxClickDistance) = (true, limit);
        door.TouchInteract();
        Assert.Equal(starts ? 1 : 0, door.Opened);
    }

    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 1, false)]
    [InlineData(1.01f, 1, true)]
    [InlineData(0, -1, false)]
    public void ADoorOpensOnlyFromItsRight(float x, float z, bool opens)
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Interact);
        door.useFront = door.useBack = door.useLeft = false;
        player.Transform.Position = new(x, 0, z);
        Assert.Equal(opens, door.Interact());
    }

    [Fact]
    public void OnlyThePlayerSetsOffATriggerAndGoesInOnce()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.TriggerEnter);
        door.WorldObject.Add<SphereCollider>().IsTrigger = true;
        var stranger = Ball("Stranger", Vector3.Zero);
        Pass(0.1f);
        Assert.Equal(0, door.Opened);

        player.Transform.Position = new(0.2f, 0, 0);
        Pass(0.3f);
        Assert.Equal(1, door.Opened);
        Assert.True(stranger.IsAlive());
    }

    [Fact]
    public void ControlTakenByAnEventKeepsDoorsShut()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Interact);
        Tarv.Control.SetEventBlock(1);
        Assert.False(door.Interact());
        door.inBlockedControl = true;
        Assert.True(door.Interact());
    }

    [Fact]
    public void AnAutostartWaitsForItsConditionsAndBeginsAnew()
    {
        var counter = Put<VariableEvent>(Vector3.Zero, EventStartType.Autostart);
        (counter.autoDestroy, counter.repeatExecution, counter.timeAfter) = (false, true, 0.1f);
        counter.variableCondition.gameVariable = [new() { key = new("open"), type = GameVariableType.Bool }];
        counter.variableSetter.gameVariable =
            [new() { key = new("runs"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
        Pass(0.3f);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("runs"));

        Tarv.Game.Variables.Set("open", true);
        Pass(0.5f);
        Assert.InRange(Tarv.Game.Variables.GetFloat("runs"), 3, 5);
    }

    [Fact]
    public void WhatItsConditionsForbidIsGoneBeforeItStarts()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Autostart);
        door.variableCondition.gameVariable = [new() { key = new("open"), type = GameVariableType.Bool }];
        Pass(0.1f);
        Assert.False(door.IsAlive());
        Assert.Equal(0, door.Opened);
    }

    private T Put<T>(Vector3 place, EventStartType startType) where T : BaseInteraction, new()
    {
        var made = world.Add(typeof(T).Name).Add<T>();
        made.Transform.Position = place;
        made.startType = startType;
        return made;
    }

    private WorldObject Ball(string name, Vector3 place)
    {
        var ball = world.Add(name);
        ball.Transform.Position = place;
        ball.Add<SphereCollider>();
        ball.Add<Body>().IsKinematic = true;
        return ball;
    }

    private void Pass(float seconds)
    {
        for (var frame = 0; frame < seconds * 50; frame++)
            world.Step(0.02f);
    }

    private sealed class Door : BaseInteraction
    {
        public int Opened { get; private set; }

        public override InteractionType Type => InteractionType.Custom;

        public override void StartEvent(WorldObject? startingObject) => Opened++;
    }
}
