/*
 * Checks when a robber's event outlives him and when it ends with him. Start opens a game and
 * saves it, Meet places an enemy, and Talk gives the robber an event and lets it run for a second,
 * in which a fight can begin. Beat then kills an enemy and gives the event time to go on. Steps
 * leave their traces in game variables, which Noted reads, while "done" is raised by the
 * interaction itself and not by a step.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>A robber talks to the player and begins a fight. The event belongs to his figure, which disappears when he falls.</summary>
public sealed class RobberTests : IDisposable
{
    /// <summary>
    /// Holds the scenes that Start opens. xUnit creates a new instance of the class for each test
    /// case, so no two cases share these files.
    /// </summary>
    private readonly ContentFiles files = new();

    public void Dispose() => files.Dispose();

    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void AFallenRobbersEventGoesOnInAnotherFightAndInTheNextScene(BattleSystemType type)
    {
        using var fight = Start(type);
        var chief = Meet(fight, type, "Chief");
        var robber = Talk(fight, type, new StartBattleStep { onObject = new(0) }, Pause, Note("sword"), new StartBattleStep { onObject = new(1) },
            new LoadSceneStep { target = [new("town", -1) { type = SceneTargetType.Position }] }, Pause, Note("home"));
        Beat(robber);
        // The robber's fall has carried the event over the pause to "sword" and into the fight
        // with the chief, where it waits. "done" stays 0 until the chief has fallen too and the
        // steps in the town are over.
        Assert.Equal((1, true, 0), (Noted("sword"), Tarv.Battle.IsBattleRunning, Noted("done")));
        Beat(chief);
        Assert.Equal(("town", 1, 1, 1), (Scenes.Active.Name, Noted("sword"), Noted("home"), Noted("done")));
        Assert.False(Tarv.Control.Blocked || Tarv.Control.InEvent || Tarv.Control.InBattle);
        Assert.Empty(Tarv.Core.RootObject!.GetAll<GameEventTicker>());
    }

    [Theory]
    [InlineData("only talks"), InlineData("stops on purpose"), InlineData("the game is loaded"), InlineData("a new game begins")]
    public void ARobbersEventEndsIf(string reason)
    {
        using var fight = Start(BattleSystemType.TurnBased);
        var isTalk = reason == "only talks";
        // Talk lets one second pass, so the wait of two seconds is still running when the figure
        // is destroyed. This case has no battle that could keep the event going.
        var robber = Talk(fight, BattleSystemType.TurnBased, isTalk ? new WaitStep { time = new(2) } : new StartBattleStep { onObject = new(0) }, Pause, Note("sword"));
        robber.SpawnedObject!.Get<EventInteraction>()!.stopOnDestroy = reason == "stops on purpose";
        if (isTalk)
            HaldenWrapper.Destroy(robber.SpawnedObject);
        else
            ArenaFight.Kill(robber);
        // These 0.1 seconds are shorter than the pause of 0.5, so "sword" can't have been noted
        // before the game is loaded or begun anew.
        fight.World.Pass(0.1f, frame: 0.02f);
        if (reason == "the game is loaded")
            Assert.True(Tarv.SaveGame.Load(0));
        else if (reason == "a new game begins")
        {
            Tarv.Clear();
            Tarv.Game.NewGame(false);
        }
        fight.World.Pass(3, frame: 0.02f);
        Assert.Equal((0, 0, false), (Noted("sword"), Noted("done"), Tarv.Control.Blocked));
    }

    [Theory]
    [InlineData("talk, fight, reward", 0), InlineData("talk, fight, reward", 1), InlineData("talk, fight, pause, reward", 1)]
    [InlineData("talk, called fight, reward", 1)]
    public void AFallenRobberTalksAndRewardsThePlayerOnlyOnceEvenIfHisEventLeadsBack(string story, int to)
    {
        using var fight = Start(BattleSystemType.RealTime);
        var begin = new StartBattleStep { onObject = new(0) };
        BaseEventStep[] steps = [.. story.Split(", ").Select(BaseEventStep (step) => step switch
        {
            "fight" => begin,
            "called fight" => new CallGlobalEventStep(),
            "pause" => Pause,
            _ => Note(step),
        })];
        Tarv.GlobalEvents.data = [new("Fight") { eventAsset = new GameEvent { actor = [Find("Robber")] }.With(begin).ToAsset() }];
        // Leads from the last step back to the step with this index: 0 is the talk, 1 the step
        // after it. The event must end there instead of repeating, so each count stays at 1.
        steps[^1].next = to;
        Beat(Talk(fight, BattleSystemType.RealTime, steps));
        Assert.Equal((1, 1, 1), (Noted("talk"), Noted("reward"), Noted("done")));
    }

    /// <summary>Something else keeps the event running when the robber's figure is gone: the root object, which the event must not destroy.</summary>
    [Fact]
    public void AFallenRobberIsStillNamedAndHisObjectIsNothingElse()
    {
        using var fight = Start(BattleSystemType.TurnBased);
        Tarv.GlobalEvents.data = [new("Clean up") { eventAsset = new GameEvent { actor = [new(ActorType.Object)] }.With(new DestroyObjectStep { useObject = new(0) }).ToAsset() }];
        Beat(Talk(fight, BattleSystemType.TurnBased, new StartBattleStep { onObject = new(0) }, Pause, new CallGlobalEventStep(), Pause,
            new ShowDialogueStep { dialogue = new() { message = ["#actor.name0#"] } }));
        // The actor's name is that of the combatant, "Ronin", and not "Robber", which is only the
        // name of his figure.
        Assert.Equal((true, "Ronin"), (Tarv.Core.RootObject.IsAlive(), (Tarv.GUI.Focus?.Content as DialogueContent)?.Text));
    }

    /// <summary>
    /// Makes a new step at each use, as a step carries its own next and can't stand in two places
    /// of a story.
    /// </summary>
    private static WaitStep Pause => new() { time = new(0.5f) };

    private static ChangeGameVariableStep Note(string what) => new() { change = new() { gameVariable = [Raise(what)] } };

    /// <summary>
    /// Adds 1 instead of setting a value, so a step that runs twice shows up as 2.
    /// </summary>
    private static ChangeGameVariable Raise(string what) =>
        new() { key = new(what), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) };

    /// <summary>How often an event has reached the step that notes this.</summary>
    private static int Noted(string what) => (int)Tarv.Game.Variables.GetFloat(what);

    private static EventActor Find(string name) => new() { isFindObject = true, findObject = new() { name = name } };

    /// <summary>Starts a game in a field, and saves it.</summary>
    private ArenaFight Start(BattleSystemType type)
    {
        var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), type, world: ArenaFight.Open(files, "field", "town"));
        Assert.True(Tarv.SaveGame.Save(0));
        return fight;
    }

    private static Combatant Meet(ArenaFight fight, BattleSystemType type, string name)
    {
        // Each enemy gets a group of his own, so the robber and the chief are fought one after the
        // other and not together.
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new(1) { BattleType = type });
        enemy.Spawn(new(3, 0, 0), setRotation: true);
        enemy.SpawnedObject!.Name = name;
        return enemy;
    }

    /// <summary>Lets a robber run an event that consists of the given steps. Its actors are the robber and his chief.</summary>
    private static Combatant Talk(ArenaFight fight, BattleSystemType type, params BaseEventStep[] steps)
    {
        var robber = Meet(fight, type, "Robber");
        // Keeps the last step's way back, which a test may have set, and restores it after With
        // has put the steps together.
        var back = steps[^1].next;
        var story = new GameEvent { blockingEvent = true, actor = [new(ActorType.Object), Find("Chief")] }.With(steps);
        steps[^1].next = back;
        var talk = robber.SpawnedObject!.AddEvent(story);
        talk.variableSetter.gameVariable = [Raise("done")];
        fight.World.Pass(0.1f, frame: 0.02f);
        talk.StartEvent(fight.Player.SpawnedObject);
        fight.World.Pass(1, frame: 0.02f);
        return robber;
    }

    private static void Beat(Combatant enemy)
    {
        // Killing the enemy outside a battle would prove nothing about an event that waits for the
        // end of one.
        Assert.True(Tarv.Battle.IsBattleRunning);
        ArenaFight.Kill(enemy);
        World.Current.Pass(3, frame: 0.02f);
    }
}
