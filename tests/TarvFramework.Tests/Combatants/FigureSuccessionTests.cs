/*
 * Checks what happens to everything attached to a figure when another one replaces it. Start gives
 * each fighter the figure "Weaver" and, while the variable "night" is true, "Giant". The tests
 * switch this variable directly through Change or from a running event through the step Night.
 * Events leave traces in counters, raised by Note or when they finish and read by Noted, so a test
 * can tell whether a step ran once, twice or not at all.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.FlatGames;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Everybody becomes a giant by night. Tests that the giant takes the place of the old figure for those who have to do with it: events,
/// riders, boats and the camera.
/// </summary>
public class FigureSuccessionTests
{
    /// <summary>
    /// The callback runs for each fighter of the arena, so fill is called several times. Tests that
    /// mean only the enemy have to check the name.
    /// </summary>
    private static ArenaFight Start(BattleSystemType type = BattleSystemType.RealTime, Action<CombatantSetting>? fill = null, Action<ProjectBuilder>? project = null) => new(project, type, fighter =>
    {
        fighter.prefab = Template("Weaver");
        fighter.conditionalPrefab = [new() { prefab = Template("Giant"), condition = new() { gameVariable = [new() { key = new("night"), type = GameVariableType.Bool }] } }];
        fill?.Invoke(fighter);
    });

    private static WorldObject Template(string name)
    {
        // Otherwise, the events of the templates would run, too.
        var templates = World.Current.Add("Templates");
        templates.Active = false;
        var template = World.Current.Add(name, templates);
        template.Add<BoxCollider>();
        // A place for riders. Both figures have it under the same name, so a rider can move from
        // one to the other.
        World.Current.Add("Back", template);
        return template;
    }

    /// <summary>
    /// Fails for a combatant without an object. In these tests there is always a figure for day and
    /// night.
    /// </summary>
    private static string Figure(Combatant combatant) => combatant.SpawnedObject!.Name.Replace("(Clone)", "");

    /// <summary>
    /// The figure isn't replaced by the variable itself but while the world runs, so a few frames
    /// have to follow.
    /// </summary>
    private static void Change(bool isNight)
    {
        Tarv.Game.Variables.Set("night", isNight);
        World.Current.Pass(0.1f);
    }

    /// <summary>
    /// Creates a new step at each use, so that no two events share one.
    /// </summary>
    private static ChangeGameVariableStep Night => new() { change = new() { gameVariable = [new() { key = new("night"), type = GameVariableType.Bool, boolValue = true }] } };

    private static WaitStep Pause => new() { time = new(0.5f) };

    /// <summary>
    /// Adds 1 each time an event gets here, which shows repeated runs as well as missing ones.
    /// </summary>
    private static ChangeGameVariableStep Note(string what) => new() { change = new() { gameVariable = [Raise(what)] } };

    private static ChangeGameVariable Raise(string what) =>
        new() { key = new(what), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) };

    /// <summary>How often an event has reached the step that notes this.</summary>
    private static int Noted(string what) => (int)Tarv.Game.Variables.GetFloat(what);

    /// <summary>
    /// Actor 0 of the event is the object that carries it.
    /// </summary>
    private static EventInteraction AddEvent(WorldObject thing, bool isBlocking, params BaseEventStep[] steps)
    {
        var talk = thing.AddEvent(new GameEvent { blockingEvent = isBlocking, actor = [new(ActorType.Object)] }.With(steps));
        // Raised only when the event runs to its end. If it is broken off, "done" stays as it is.
        talk.variableSetter.gameVariable = [Raise("done")];
        return talk;
    }

    /// <summary>The weaver was placed in the scene, or both her figures have the same talk.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.ActiveTime, true), InlineData(BattleSystemType.RealTime, true), InlineData(BattleSystemType.Phase, true)]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.ActiveTime, false), InlineData(BattleSystemType.RealTime, false), InlineData(BattleSystemType.Phase, false)]
    public void AWeaverBecomesAGiantDuringHerTalkFightsAndGivesHerPurseOnce(BattleSystemType type, bool isPlaced)
    {
        using var fight = Start(type, fill: fighter =>
        {
            // Both templates get the talk, so the giant brings a second copy of it. This copy must
            // not start anew or replace the running one.
            if (!isPlaced && fighter.GetName() == "Ronin")
                foreach (var figure in new[] { fighter.prefab!, fighter.conditionalPrefab[0].prefab! })
                    Talk(figure);
        });
        var weaver = isPlaced ? Place() : ArenaFight.Make(ArenaFight.Enemy, new(1) { BattleType = type });
        if (!isPlaced)
            weaver.Spawn(new(3, 0, 0));
        fight.World.Pass(0.1f);
        Assert.True(weaver.SpawnedObject!.Get<EventInteraction>()!.Interact());
        fight.World.Pass(2);
        // The event has started the fight and waits for its end, so the purse hasn't been given
        // yet.
        Assert.Equal(("Giant", true, 1, 0), (Figure(weaver), Tarv.Battle.IsBattleRunning, Noted("talk"), Noted("purse")));
        // While the talk is still running, neither the copy that came with the giant nor the moved
        // one can be started.
        Assert.DoesNotContain(weaver.SpawnedObject.GetAll<EventInteraction>(), static talk => talk.Interact());
        ArenaFight.Kill(weaver);
        fight.World.Pass(3);
        // Exactly one of each: the talk went on with the giant after the fight, and nothing ran
        // twice.
        Assert.Equal((false, 1, 1, 1), (Tarv.Control.InBattle || Tarv.Control.InEvent, Noted("talk"), Noted("purse"), Noted("done")));

        Combatant Place()
        {
            var place = fight.World.Add("Weaver");
            place.Transform.Position = new(3, 0, 0);
            Talk(place);
            var added = place.Add<AddCombatant>();
            (added.factionID, added.battleType, added.combatantSetting.id) = (1, type, ArenaFight.Enemy);
            // The component makes the object a combatant only while the world runs, so there is
            // none to ask for before this.
            fight.World.Pass(0.1f);
            return ComponentHelper.GetCombatant(place)!;
        }

        static void Talk(WorldObject figure) => AddEvent(figure, isBlocking: true,
            Note("talk"), Night, Pause, new StartBattleStep { onObject = new(0) }, Pause, Note("purse")).startType = EventStartType.Interact;
    }

    /// <summary>She becomes a giant during her talk. The event ends as it does with any other object, and changes no variables.</summary>
    [Theory]
    [InlineData(true, false), InlineData(false, true), InlineData(false, false)]
    public void ATalkEndsWithTheNewFigureOrIfItIsSetTo(bool stopsOnDestroy, bool isDestroyed)
    {
        using var fight = Start();
        var weaver = fight.Begin()[0];
        var talk = AddEvent(weaver.SpawnedObject!, isBlocking: false, Pause, Note("end"));
        // With this set, the event ends with the old figure, even though a new one takes its
        // place.
        talk.stopOnDestroy = stopsOnDestroy;
        fight.World.Pass(0.1f);
        talk.StartEvent(null);
        // Falls into the pause of half a second, so the event is in the middle of its steps when
        // the figure changes.
        Change(isNight: true);
        if (isDestroyed)
            weaver.DestroyPrefab();
        fight.World.Pass(1);
        // The last step is reached only if the event may pass to the new figure and this figure
        // isn't destroyed either.
        var count = stopsOnDestroy || isDestroyed ? 0 : 1;
        Assert.Equal((count, count), (Noted("end"), Noted("done")));
    }

    [Fact]
    public void AWeaverWhoLeavesAfterHerTalkAlsoLeavesAsAGiant()
    {
        using var fight = Start();
        var weaver = fight.Begin()[0];
        var talk = AddEvent(weaver.SpawnedObject!, isBlocking: false, Night, Pause);
        talk.deactivateAfter = true;
        fight.World.Pass(0.1f);
        talk.StartEvent(null);
        fight.World.Pass(1);
        // The event began with the weaver, but the object to be deactivated at its end is the
        // giant. Otherwise, the giant would remain.
        Assert.Equal(("Giant", false), (Figure(weaver), weaver.SpawnedObject!.Active));
    }

    /// <summary>The boy's event refers to the object that was placed in the scene.</summary>
    [Fact]
    public void ABoyStillFindsTheWeaverByNight()
    {
        using var fight = Start();
        var (place, boy) = (fight.World.Add("Weaver"), fight.World.Add("Boy"));
        place.Add<AddCombatant>().combatantSetting.id = ArenaFight.Enemy;
        var call = boy.AddEvent(new GameEvent { actor = [new()] }.With(new ChangePositionStep { moveObject = new(0), position = new(new Vector3(5, 0, 0)) }));
        // The event refers to the old object and is started only after the change. It has to find
        // the giant through this reference.
        call.actor = [place];
        fight.World.Pass(0.1f);
        var weaver = ComponentHelper.GetCombatant(place)!;
        Change(isNight: true);
        call.StartEvent(null);
        fight.World.Pass(0.1f);
        Assert.Equal(("Giant", 5), (Figure(weaver), weaver.SpawnedObject!.Transform.Position.X));
    }

    /// <summary>Each of his two figures has endless rounds of its own, which begin by themselves.</summary>
    [Fact]
    public void AGuardWalksOnlyTheRoundsOfHisNewFigure()
    {
        using var fight = Start(fill: static fighter =>
        {
            if (fighter.GetName() != "Ronin")
                return;
            // The wait leads back to step 0, so each figure's counter rises once a second for as
            // long as its rounds go on.
            foreach (var (figure, rounds) in new[] { (fighter.prefab!, "day"), (fighter.conditionalPrefab[0].prefab!, "night") })
                AddEvent(figure, isBlocking: false, Note(rounds), new WaitStep { time = new(1), next = 0 }).startType = EventStartType.Autostart;
        });
        fight.Begin();
        // The first change and each odd one bring the night, so after seven changes he is a giant.
        for (var change = 1; change <= 7; change++)
            Change(isNight: change % 2 == 1);
        var (day, night) = (Noted("day"), Noted("night"));
        fight.World.Pass(5);
        // By day he walked other rounds, and these must have stopped with the old figure.
        Assert.Equal(day, Noted("day"));
        // One set of rounds gives at most 5 notes in 5 seconds. More would mean that rounds from
        // earlier nights are still running beside the new ones.
        Assert.InRange(Noted("night") - night, 3, 5);
    }

    [Fact]
    public void ABossChangesAtTheBeginningOfHisTurnAndThenActs()
    {
        // The fighter whose turn begins is the event's only actor. The event changes his figure
        // and goes on for half a second before he roars.
        var roars = new GameEvent { actor = [new(ActorType.Object) { isEventObject = true }] }.With(Night, Pause, Note("roar")).ToAsset();
        using var fight = Start(BattleSystemType.TurnBased, project: project => project.With<BattleSettings>(section => section.turnStartEvents.playerEvent = roars));
        fight.Begin();
        fight.World.Pass(0.3f);
        // After 0.3 seconds, the figure has changed and the pause is still running. The player may
        // not choose an action before the event ends.
        Assert.Equal(("Giant", 0, false), (Figure(fight.Player), Noted("roar"), fight.Player.Actions.IsChoosing));
        fight.World.Pass(1);
        Assert.Equal((1, true), (Noted("roar"), fight.Player.Actions.IsChoosing));
    }

    /// <summary>The friend carries a camera of his own, and the hero the usual one.</summary>
    [Fact]
    public void AGiantStaysOnHisBoatWithHisRiderAndTheCamera()
    {
        using var fight = Start();
        var (hero, friend, camera) = (fight.Player, ArenaFight.Make(ArenaFight.Hero, fight.Player.Group), Camera.Main!.Transform);
        var boat = fight.World.Add("Boat").Transform;
        // The scale of 2 shows whether the new figure is fitted to its parent. If it merely kept
        // its own local scale, it would be twice as large in the world.
        boat.LocalScale = new(2);
        friend.Spawn(new(0, 2, 0));
        hero.SpawnedObject!.Transform.Parent = boat;
        // The friend rides on the hero, and both change at the same time. He must be moved to the
        // new "Back", and his own new figure must end up there, too.
        friend.SpawnedObject!.Transform.Parent = hero.SpawnedObject.Child("Back")!.Transform;
        camera.SetParent(hero.SpawnedObject.Transform);
        camera.Position = new(0, 3, -5);
        // Changes to and fro twice, so that small errors in position or scale would add up and
        // show.
        for (var change = 1; change <= 4; change++)
        {
            Change(isNight: change % 2 == 1);
            var figure = hero.SpawnedObject!;
            Assert.Equal((change % 2 == 1 ? "Giant" : "Weaver", Vector3.One), (Figure(hero), Near(figure.Transform.WorldScale)));
            Assert.Equal((boat, figure.Transform, figure.Child("Back")!.Transform), (figure.Transform.Parent, camera.Parent, friend.SpawnedObject!.Transform.Parent));
            Assert.Equal((new(0, 3, -5), new(0, 2, 0)), (Near(camera.Position), Near(friend.SpawnedObject.Transform.Position)));
            // The camera itself must be moved over. A copy, or one destroyed with the old figure,
            // would not be the same object.
            Assert.Same(camera, Camera.Main!.Transform);
        }
        camera.Parent = friend.SpawnedObject!.Transform;
        Tarv.Game.Variables.Set("night", true);
        // Changes the hero at once and without a frame, so the friend still has his old figure.
        // The camera now belongs to the friend and must not be taken for the hero's.
        hero.CheckSpawnedPrefab();
        Assert.Same(friend.SpawnedObject.Transform, camera.Parent);

        // Rounds to three decimals, since moving between scaled parents leaves small inaccuracies.
        static Vector3 Near(Vector3 place) => new(MathF.Round(place.X, 3), MathF.Round(place.Y, 3), MathF.Round(place.Z, 3));
    }

    [Fact]
    public void AFighterWhoChangesWhileHeClimbsLetsGoIfHeIsInterrupted()
    {
        using var fight = Start();
        var giant = fight.Begin()[0];
        // The attack's animation is replaced by an event that mounts the target, waits and then
        // lets go.
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, [new() { evt = new BattleEvent().WithSteps(new MountObjectStep { mount = true, targetObject = new(1) }, new WaitStep(), new MountObjectStep()) }]);
        var attack = new AbilityAction(fight.Player, fight.Player.Abilities.GetCurrentBaseAttack()!);
        attack.SetTarget(giant);
        attack.PerformAction();
        Change(isNight: true);
        // Both fighters have become giants in the middle of the climb. The new figure must hang on
        // the target's new one.
        Assert.Same(giant.SpawnedObject!.Transform, fight.Player.SpawnedObject!.Transform.Parent);
        // Comes before the event has reached its last step, so the interruption itself has to set
        // him free.
        attack.StopAction();
        attack.Tick();
        Assert.Null(fight.Player.SpawnedObject.Transform.Parent);
    }
}
