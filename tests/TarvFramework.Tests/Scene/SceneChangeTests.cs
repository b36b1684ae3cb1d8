/*
 * Checks what happens to events, players and remembered data when the scene changes. The
 * constructor opens a world with a "town" scene, to which the tests travel by a TravelStep, a
 * SceneChanger or a direct load. Pass then lets the time of the change go by, and many results
 * depend on how much of it has passed. Several tests look at both sides of a change: what survives
 * from the old scene, and what the new one contains.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class SceneChangeTests : IDisposable
{
    /// <summary>
    /// The top of the ground is at 0, since its box is 1 high around -0.5. The gate with spawn
    /// point 2 hangs 5 above it, turned by 90 degrees.
    /// </summary>
    private readonly ContentFiles files = new ContentFiles().With("town.scene", """
        { "objects": [
          { "name": "Ground", "components": [ { "type": "BoxCollider", "fields": { "center": [0, -0.5, 0], "size": [50, 1, 50] } } ] },
          { "name": "Gate", "position": [3, 5, 4], "rotation": [0, 90, 0], "components": [ { "type": "SpawnPoint", "fields": { "sceneID": 2 } } ] }
        ] }
        """);
    private readonly World world;

    public SceneChangeTests()
    {
        world = files.Open();
        new ProjectBuilder().Start(world);
    }

    public void Dispose()
    {
        // The world was opened from these files, so it has to end before they do.
        world.Dispose();
        files.Dispose();
    }

    [Fact]
    public void AnEventContinuesInTheNextSceneAndItsObjectDisappearsAfterwards()
    {
        var notices = new List<string>();
        // Notes the scene, the side of the fade, the kind of change and whether the player is
        // blocked, so one list proves both the order and the blocking.
        Tarv.Control.SceneChangeInfo += (inOldScene, beforeFade, kind) =>
            notices.Add($"{(inOldScene ? "old" : "new")} {(beforeFade ? "before" : "after")} {kind} {(Tarv.Control.Blocked ? "blocked" : "free")}");
        var guide = world.Add("Guide");
        // The WaitStep follows the journey, so the event still has work to do in the new scene.
        // Its object therefore has to survive the change until the event ends.
        guide.AddEvent(new GameEvent().With(new TravelStep { scene = "town" }, new WaitStep()), EventStartType.Autostart);

        Pass(1.3f);
        Assert.Equal("town", Scenes.Active.Name);
        Assert.True(guide.IsAlive());
        Pass(2);
        Assert.False(guide.IsAlive());
        Assert.Null(world.Find("Changer"));
        Assert.Equal(["old before SceneChange blocked", "old after SceneChange blocked",
            "new before SceneChange free", "new after SceneChange free"], notices);
    }

    [Fact]
    public void AnEventContinuesIfItsSceneDoesNotExist()
    {
        // The name "twon" is wrong on purpose: no such scene exists. The event must still reach
        // its end and free the player, and its object stays, because its scene was never left.
        var guide = world.Add("Guide");
        guide.AddEvent(new GameEvent { blockPlayer = true }.With(new TravelStep { scene = "twon" }, new WaitStep()), EventStartType.Autostart);
        Pass(0.5f);
        Assert.True(Tarv.Control.Blocked);
        Pass(1);
        Assert.False(Tarv.Control.Blocked);
        Assert.True(guide.IsAlive());
        Assert.Null(world.Find("Changer"));
        Assert.Contains(EngineLog.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains("twon"));
    }

    [Fact]
    public void AddingASceneKeepsTheCurrentOneAndDuplicatesNothing()
    {
        var street = world.Add("Street");
        // The guide is a child of the street. The journey must not leave him without this parent.
        var guide = world.Add("Guide", street);
        TravelStep Add() => new() { scene = "town", mode = LoadSceneMode.Additive };
        var opening = guide.AddEvent(new GameEvent().With(Add(), Add()), EventStartType.Interact);
        // Each visit adds the town twice, so there are four attempts, but the town and its single
        // spawn point may exist only once.
        for (var visit = 0; visit < 2; visit++)
        {
            Pass(0.1f);
            Assert.True(opening.Interact());
            Pass(4);
            Assert.Equal((true, street.Transform), (guide.IsAlive(), guide.Transform.Parent));
        }
        Assert.Single(world.FindAll<SpawnPoint>());
    }

    /// <summary>Another component of the same object, such as an event, can deactivate it at any time.</summary>
    [Fact]
    public void ADeactivatedExitStillBringsThePlayerToTheNextScene()
    {
        var gate = world.Add("Gate").Add<SceneChanger>();
        gate.target = [new("town", 2)];
        gate.StartEvent(null);
        Pass(0.1f);
        // The change has begun but not yet loaded the scene, so it must not depend on the gate
        // staying active.
        gate.WorldObject.Active = false;
        Pass(4);
        Assert.Equal(("town", false, false), (Scenes.Active.Name, Tarv.Control.ChangingScene, gate.IsAlive()));
    }

    /// <summary>Both exits load a scene in the same frame. The second load replaces the first one.</summary>
    [Fact]
    public void TouchingTwoExitsAtOnceStillBringsThePlayerAlong()
    {
        files.With("harbour.scene", """
            { "objects": [ { "name": "Pier", "position": [7, 0, 0], "components": [ { "type": "SpawnPoint", "fields": { "sceneID": 1 } } ] } ] }
            """);
        // This local world hides the field. It is opened after the harbour was added and gets a
        // project with a traveller of its own.
        using var world = files.Open();
        var body = world.Add("Body");
        // The body is the prefab of the traveller. Without this, it would be lost with the first
        // scene, and no figure could be made from it in the harbour.
        body.KeepAcrossLoads();
        new ProjectBuilder()
            .With<CombatantsSettings>(section => section.data = [new("Traveller") { prefab = body }])
            .Start(world, starter => starter.startGame = true);
        Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!.Init();
        Tarv.Game.PlayerHandler.SpawnPlayer(Vector3.Zero);
        // No frame passes between the two starts. The harbour comes second, so it wins, and the
        // player has to stand at its pier at (7, 0, 0).
        foreach (var target in new SceneTarget[] { new("town", 2), new("harbour", 1) })
        {
            var gate = world.Add("Gate").Add<SceneChanger>();
            gate.target = [target];
            gate.StartEvent(null);
        }
        world.Pass(3, frame: 0.05f);
        Assert.Equal("harbour", Scenes.Active.Name);
        Assert.Equal(new Vector3(7, 0, 0), Tarv.Game.GetPlayer().Alive()?.Transform.Position);
    }

    [Fact]
    public void AnEventWhoseSceneWasLeftDoesNotRepeat()
    {
        // Adds 1 to "runs" each time the event is executed, so a repetition in the town would show
        // as 2.
        var count = new ChangeGameVariableStep
        {
            change = new() { gameVariable = [new() { key = new("runs"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
        };
        var guide = world.Add("Guide").AddEvent(new GameEvent().With(count, new TravelStep { scene = "town" }), EventStartType.Autostart);
        guide.repeatExecution = true;
        Pass(4);
        Assert.Equal((1, false), (Tarv.Game.Variables.GetFloat("runs"), guide.IsAlive()));
    }

    [Fact]
    public void AnExitToAMissingSpawnPointIsNamedInTheLog()
    {
        var gate = world.Add("Gate").Add<SceneChanger>();
        // The town only has spawn point 2. The change still takes place, but the log has to name
        // the scene and the missing number.
        gate.target = [new("town", 77)];
        gate.StartEvent(null);
        Pass(2);
        Assert.Contains("Scene \"town\" has no spawn point 77, so nobody appears there.", EngineLog.Lines.Select(line => line.Text));
    }

    [Fact]
    public void ASceneChangesOnlyInTheDarkEvenInSlowMotion()
    {
        Tarv.Game.TimeScale = 0.5f;
        var gate = world.Add("Gate").Add<SceneChanger>();
        gate.target = [new("town", -1)];
        gate.StartEvent(null);
        // At half speed, the screen is not yet dark after 0.9 seconds. The load has to wait for
        // the fade and is done by 1.2 seconds.
        Pass(0.9f);
        Assert.NotEqual("town", Scenes.Active.Name);
        Pass(0.3f);
        Assert.Equal("town", Scenes.Active.Name);
    }

    [Fact]
    public void ASceneChangeCanClearTheSpawnersOfItsScene()
    {
        // The nest has to belong to the town, as its data are stored under that name and only the
        // current scene is cleared.
        Scenes.Load("town");
        Pass(0.1f);
        world.Add().Add<Nest>();
        var stairs = world.Add("Stairs").Add<SceneChanger>();
        (stairs.target, stairs.clear, stairs.clearSpawner) = ([new("town", -1)], SceneChangeClear.Current, true);
        stairs.StartEvent(null);
        Pass(2);
        // The nest saves its data while the town is ending. Clearing before that moment would
        // leave them behind.
        Assert.Null(Tarv.Game.Scene.GetSpawnerData("town", "nest"));
    }

    /// <summary>Behaves like a spawner, which saves its data when its scene ends.</summary>
    private sealed class Nest : Script
    {
        protected override void WhenDestroyed() => Tarv.Game.Scene.SetSpawnerData("town", "nest", new());
    }

    [Fact]
    public void AFinishedBattleDoesNotRemoveOthersFromItsScene()
    {
        Scenes.Load("town");
        Pass(0.1f);
        // Each call places two arenas at 1 and 2. The second call imitates a return to the scene,
        // where only the arena at 1 may count as finished.
        BattleComponent[] Enter() => Array.ConvertAll([1, 2], place =>
        {
            var arena = world.Add("Arena");
            arena.Transform.Position = new(place, 0, 0);
            return arena.Add<BattleComponent>();
        });
        Enter()[0].SetSceneID(finished: true);
        Assert.Equal([true, false], Array.ConvertAll(Enter(), static arena => arena.IsSceneIDSet()));
    }

    [Fact]
    public void AnArrivingPlayerStandsOnTheGroundOfTheSpawnPoint()
    {
        Scenes.Load("town");
        Pass(0.1f);
        var traveller = world.Add("Traveller");
        // The gate hangs at a height of 5, but the traveller has to arrive on the ground at (3, 0,
        // 4), facing the way the gate does.
        new SceneTarget("town", 2).Spawn(traveller);
        Assert.True(Near.Equal(new(3, 0, 4), traveller.Transform.Position), $"The player stands at {traveller.Transform.Position}.");
        Assert.Equal(90, traveller.Transform.EulerAngles.Y, 0.01f);
        Assert.Null(SpawnPoint.GetSpawnPoint(5));
    }

    /// <summary>
    /// Short frames of 0.05 seconds let fades and events advance step by step instead of in one
    /// jump.
    /// </summary>
    private void Pass(float seconds) => world.Pass(seconds, frame: 0.05f);
}
