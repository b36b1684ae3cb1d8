/*
 * Checks which figure a combatant has when several templates with conditions compete with the
 * usual one. Start opens a saved-game folder and an arena with a hero, an enemy and a friend, and
 * the tests give them templates made by Template or Armed. They then change something a condition
 * depends on, such as items, the group, a variable or a fight, let the world run, and read the
 * result with Figure. The later tests do this while an event leads the combatant, for which Lead,
 * Walk and Turn build the steps.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.FlatGames;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests who gets which figure. The usual one is called "Body".</summary>
public class ConditionalFigureTests
{
    /// <summary>
    /// Index of the third combatant, which Start appends behind the hero and the enemy.
    /// </summary>
    private const int Friend = 2;

    /// <summary>
    /// Met while the variable "night" is true. The same object is used in the settings of several
    /// tests, so it must not be changed.
    /// </summary>
    private static readonly VariableCondition night = new() { gameVariable = [new() { key = new("night"), type = GameVariableType.Bool }] };

    /// <summary>Starts a game in which the hero and a friend fight.</summary>
    private static ArenaFight Start(ContentFiles files, BattleSystemType type = BattleSystemType.RealTime, Action<CombatantSetting[]>? fill = null) => new(project => project
        .With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false)
        .With<ItemsSettings>(section => section.data = [new("Lantern")])
        .With<CombatantsSettings>(section =>
        {
            // Both are taken out by their constants and put back in the same order. Tests index
            // the new list with Hero, Enemy and Friend, so the order must match these numbers.
            var (hero, enemy) = (section.data[ArenaFight.Hero], section.data[ArenaFight.Enemy]);
            // The friend shares the hero's template and therefore also looks like "Body". His AI
            // is blocked at the start, so that he doesn't interfere with a fight.
            section.data = [hero, enemy, new("Friend") { prefab = hero.prefab, noStatusDevelopment = true, startValue = [100, 100, 0], aiStartBlocked = true }];
            // Runs last, when all three exist, so a test can replace any figure, including the
            // friend's.
            fill?.Invoke(section.data);
        }), type, world: ArenaFight.Open(files, "field"));

    /// <summary>
    /// Each condition becomes a requirement of its own. Without any, the list is empty, and the
    /// caller sets a variable condition on the result. A world must already be open, so tests call
    /// this from within fill.
    /// </summary>
    private static CombatantPrefab Template(string name, params BaseStatusRequirement[] conditions)
    {
        var template = World.Current.Add(name);
        // One test loads a saved game and needs a figure made from this template afterwards, so
        // the template must survive the change of scene.
        template.KeepAcrossLoads();
        // Keeps the template itself, which is a visible object with a collider, far away from the
        // fighters.
        template.Transform.Position = new(2000, 0, 0);
        template.Add<BoxCollider>();
        return new() { prefab = template, req = Array.ConvertAll(conditions, static condition => new StatusRequirement { status = condition }) };
    }

    /// <summary>
    /// Fits only during a fight. Outside of one, the combatant needs a usual figure or has none.
    /// </summary>
    private static CombatantPrefab Armed() => Template("Armed", new BaseStatusRequirement { statusNeeded = StatusNeeded.InBattle });

    /// <summary>
    /// Null means that the combatant has no body at present. The suffix is cut off because figures
    /// are copies of their templates.
    /// </summary>
    private static string? Figure(Combatant combatant) => combatant.HasBody ? combatant.SpawnedObject.Name.Replace("(Clone)", "") : null;

    [Fact]
    public void AHeroTakesTheLanternFromTheBagIntoHisHand()
    {
        using var files = new ContentFiles();
        // The lantern is the only item of the game. One piece in the inventory is enough for the
        // lit figure.
        using var fight = Start(files, fill: static all => all[ArenaFight.Hero].conditionalPrefab =
            [Template("Lit", new BaseStatusRequirement { statusNeeded = StatusNeeded.Inventory, itemCheck = new() { quantity = 1 } })]);
        fight.World.Pass(0.1f);
        fight.Player.Inventory.Add(new ItemShortcut(0, 1));
        fight.World.Step(0.02f);
        Assert.Equal("Lit", Figure(fight.Player));
        // Saved while he carries the lantern. It is then removed, so that the lit figure at the
        // end can only come from the saved game.
        Assert.True(Tarv.SaveGame.Save(0));
        fight.Player.Inventory.Remove(new ItemShortcut(0, 1), 1);
        fight.World.Step(0.02f);
        Assert.Equal("Body", Figure(fight.Player));
        Assert.True(Tarv.SaveGame.Load(0));
        fight.World.Pass(3);
        // The leader is asked for anew, since loading may have replaced the combatant that the
        // fight knew before.
        Assert.Equal("Lit", Figure(Tarv.Game.ActiveGroup.Leader!));
    }

    [Fact]
    public void FiguresDependOnTheLeaderAndTheSizeOfTheGroup()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all =>
        {
            var (leads, alone) = (new BaseStatusRequirement { statusNeeded = StatusNeeded.GroupLeader }, new BaseStatusRequirement { statusNeeded = StatusNeeded.GroupSize, groupSize = 1 });
            // The first template that fits wins. A hero on his own is also the leader, so both
            // conditions are met, and "Lonely" has to stand first to be seen.
            all[ArenaFight.Hero].conditionalPrefab = [Template("Lonely", alone), Template("Leader", leads)];
            all[Friend].conditionalPrefab = [Template("Leader", leads)];
        });
        fight.World.Step(0.02f);
        Assert.Equal("Lonely", Figure(fight.Player));
        // With two members, "Lonely" no longer fits and the hero falls back to "Leader". The
        // friend isn't the leader and keeps the usual figure.
        var friend = ArenaFight.Make(Friend, Tarv.Game.ActiveGroup);
        friend.Spawn(default);
        fight.World.Step(0.02f);
        Assert.Equal(("Leader", "Body"), (Figure(fight.Player), Figure(friend)));
        // Only the lead changes hands here, and both figures must follow: the hero's back to the
        // usual one, the friend's to "Leader".
        Tarv.Game.PlayerHandler.SetPlayer(friend, moveOldBack: false);
        fight.World.Step(0.02f);
        Assert.Equal(("Body", "Leader"), (Figure(fight.Player), Figure(friend)));
    }

    /// <summary>The player stays, since nobody could walk otherwise.</summary>
    [Fact]
    public void GhostsVanishAtDawn()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all =>
        {
            // Nobody has a usual figure, so by day no template fits anybody.
            foreach (var one in all)
                (one.prefab, one.conditionalPrefab) = (null, [new() { prefab = Template("Ghost").prefab, condition = night }]);
        });
        // Must be set before anybody is spawned, or there would be no figure to begin with.
        Tarv.Game.Variables.Set("night", true);
        var (friend, enemy) = (ArenaFight.Make(Friend, Tarv.Game.ActiveGroup), ArenaFight.Make(ArenaFight.Enemy, new(1)));
        foreach (var ghost in new[] { fight.Player, friend, enemy })
            ghost.Spawn(default);
        fight.World.Step(0.02f);
        Tarv.Game.Variables.Set("night", false);
        fight.World.Step(0.02f);
        // No figure fits any of the three. The friend and the enemy lose theirs, while the player
        // keeps the last one he had.
        Assert.Equal(("Ghost", null, null), (Figure(fight.Player), Figure(friend), Figure(enemy)));
    }

    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void GhostsVanishOnlyAfterTheFightIfItLastsUntilDawn(BattleSystemType type)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, type, static all =>
            (all[ArenaFight.Enemy].prefab, all[ArenaFight.Enemy].conditionalPrefab) = (null, [new() { prefab = Template("Ghost").prefab, condition = night }]));
        // The enemy must have a body when the fight starts, and it exists only by night.
        Tarv.Game.Variables.Set("night", true);
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new(1));
        enemy.Spawn(default);
        fight.World.Pass(0.1f);
        fight.Arena.WorldObject.Active = true;
        fight.Arena.StartGroup(enemy.Group, null);
        fight.World.Pass(0.1f);
        // From here on no figure fits the enemy. Time enough for several turns follows, and he
        // must still be there while the fight runs.
        Tarv.Game.Variables.Set("night", false);
        fight.World.Pass(20);
        Assert.Equal((true, "Ghost"), (Tarv.Battle.IsBattleRunning, Figure(enemy)));
        // The end of the fight makes up for the change that was put off, and the ghost disappears.
        fight.Player.Battle.Escape();
        fight.World.Pass(0.1f);
        Assert.Equal((false, null), (Tarv.Control.InBattle, Figure(enemy)));
    }

    /// <summary>The fight is won, the hero flees, the arena is destroyed, or the game is saved and loaded.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, "won"), InlineData(BattleSystemType.ActiveTime, "fled"), InlineData(BattleSystemType.RealTime, "destroyed")]
    [InlineData(BattleSystemType.Phase, "loaded")]
    public void AFriendWithoutAUsualFigureIsOnlyVisibleInFights(BattleSystemType type, string end)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, type, static all =>
        {
            (all[ArenaFight.Hero].conditionalPrefab, all[Friend].conditionalPrefab) = ([Armed()], [Armed()]);
            // The hero can fall back to his usual figure after the fight, but the friend can't and
            // has to vanish.
            all[Friend].prefab = null;
        });
        // He isn't spawned by the test. He has no figure until the fight begins and "Armed" fits.
        ArenaFight.Make(Friend, Tarv.Game.ActiveGroup);
        var enemy = fight.Begin()[0];
        fight.World.Pass(0.1f);
        Assert.Equal(["Armed", "Armed"], Tarv.Game.ActiveGroup.GetGroup().Select(Figure));
        switch (end)
        {
            // A victory is the ordinary end. The others leave the fight without a winner, and the
            // figures have to change all the same.
            case "won": ArenaFight.Kill(enemy, by: fight.Player); break;
            case "fled": fight.Player.Battle.Escape(); break;
            // Here the arena has no chance to end the fight step by step, since its object is gone
            // at once.
            case "destroyed": EngineObject.DestroyNow(fight.Arena.WorldObject); break;
            // Saving happens in the middle of the fight. After loading, no fight may be left over,
            // nor a figure from it.
            default: Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0)); break;
        }
        fight.World.Pass(3);
        Assert.False(Tarv.Control.InBattle);
        // The group is read again rather than remembered, so this also holds for the members that
        // come from the saved game.
        Assert.Equal(["Body", null], Tarv.Game.ActiveGroup.GetGroup().Select(Figure));
    }

    /// <summary>One enemy comes for the fight. The others were placed in the scene, by a component or by an event.</summary>
    [Fact]
    public void EnemiesWithoutAUsualFigureCanBeMetAgain()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all => (all[ArenaFight.Enemy].prefab, all[ArenaFight.Enemy].conditionalPrefab) = (null, [Armed()]));
        var (place, statue) = (fight.World.Add("Robber"), fight.World.Add("Statue"));
        // The component must not turn the object into a combatant before its faction and number
        // are set. It is therefore switched on only afterwards.
        place.Active = false;
        var robber = place.Add<AddCombatant>();
        (robber.factionID, robber.combatantSetting.id, place.Active) = (1, ArenaFight.Enemy, true);
        // The event turns the statue itself into the second enemy.
        MapGame.Play(statue, new AddCombatantStep { factionID = 1, combatantSetting = new() { id = ArenaFight.Enemy } });
        fight.World.Pass(0.1f);
        // The third enemy has no object in the scene and gets his figure from the fight.
        Combatant[] enemies = [ComponentHelper.GetCombatant(place)!, ComponentHelper.GetCombatant(statue)!, ArenaFight.Make(ArenaFight.Enemy, new(1))];
        fight.Arena.WorldObject.Active = true;
        // The second round shows that the enemies can fight again after the first one was broken
        // off.
        for (var round = 0; round < 2; round++)
        {
            fight.Arena.StartGroups([.. enemies.Select(static enemy => enemy.Group)], null);
            fight.World.Pass(0.1f);
            fight.Player.Battle.Escape();
            fight.World.Pass(0.5f);
            // All three keep the armed figure, though its condition no longer holds. Without it,
            // nobody could run into them again.
            Assert.Equal((false, "Armed, Armed, Armed"), (Tarv.Control.InBattle, string.Join(", ", enemies.Select(Figure))));
        }
    }

    /// <summary>A new figure would stand up. Only one for the dead doesn't.</summary>
    [Theory]
    [InlineData(false, "Body"), InlineData(true, "Grave")]
    public void AFallenFriendKeepsHisFigureWhenAFightBegins(bool hasGrave, string figure)
    {
        using var files = new ContentFiles();
        // The grave stands before the armed figure, so it wins for a dead fighter even when both
        // fit. Without it, the only candidate would be one for the living.
        using var fight = Start(files, fill: all => all[Friend].conditionalPrefab = hasGrave
            ? [Template("Grave", new BaseStatusRequirement { statusNeeded = StatusNeeded.Death }), Armed()] : [Armed()]);
        var friend = ArenaFight.Make(Friend, Tarv.Game.ActiveGroup);
        friend.Spawn(default);
        ArenaFight.Kill(friend);
        fight.World.Pass(0.5f);
        // Checked before the fight, too: the grave replaces the body as soon as he is dead, and
        // without one he simply stays as he is.
        Assert.Equal(figure, Figure(friend));
        fight.Begin();
        fight.World.Pass(0.1f);
        // The dead friend does take part in the fight, so it isn't his absence that keeps "Armed"
        // away.
        Assert.Equal((true, figure), (friend.Battle.InBattle, Figure(friend)));
        // Once he lives again, the armed figure is due, and it comes during the running fight.
        friend.Status.Regenerate(revive: true);
        fight.World.Pass(0.1f);
        Assert.Equal("Armed", Figure(friend));
    }

    /// <summary>The event also leads the new figure, even though it comes while the event runs. He walks, or his boat takes him along.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnEventGivesTheHeroALanternAndLeadsHimAway(bool hasBoat)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all => all[ArenaFight.Hero].conditionalPrefab =
            [Template("Lit", new BaseStatusRequirement { statusNeeded = StatusNeeded.Inventory, itemCheck = new() { quantity = 1 } })]);
        fight.World.Pass(0.1f);
        var give = new AddToInventoryStep { item = [new()] };
        // Actor 0 is the player and actor 1 the boat. Either the hero walks himself, or he mounts
        // the boat and only the boat moves. In both cases he must end up at X = 4 with the new
        // figure.
        Lead(fight.World.Add("Boat"), hasBoat ? [give, new MountObjectStep { mount = true, placeObject = false, targetObject = new(1) }, Walk(1)] : [give, Walk(0)]);
        fight.World.Pass(1.5f);
        Assert.Equal(("Lit", 4), (Figure(fight.Player), MathF.Round(fight.Player.SpawnedObject!.Transform.Position.X)));
    }

    /// <summary>The hero changes his clothes behind a curtain, and comes out at another place.</summary>
    [Fact]
    public void AHiddenHeroAppearsOnlyWhenTheEventShowsHim()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all =>
        {
            var disguised = Template("Disguised");
            // Template was called without requirements, so the variable alone decides.
            disguised.condition = night;
            all[ArenaFight.Hero].conditionalPrefab = [disguised];
        });
        fight.World.Pass(0.1f);
        // He is hidden first and changes while he is invisible. The new figure has to take over
        // the hidden state, or he would be seen before the last step.
        Lead(fight.World.Add("Curtain"), new ActivateObjectStep(), Turn("night", true), Walk(0), new WaitStep { time = new(1) }, new ActivateObjectStep { setActive = true });
        fight.World.Pass(0.5f);
        Assert.False(fight.Player.SpawnedObject!.Active);
        // He must be back 1.5 seconds after the start. That leaves time for the wait of one second
        // only if the walk doesn't hold up the steps after it.
        fight.World.Pass(1);
        Assert.Equal(("Disguised", true), (Figure(fight.Player), fight.Player.SpawnedObject!.Active));
    }

    /// <summary>Between the two changes, no figure fits him, although the event already leads him.</summary>
    [Fact]
    public void AGhostWhomAnEventChangesStepByStepStays()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all =>
        {
            var white = Template("White");
            white.condition = night;
            var red = Template("Red");
            // The two conditions use different variables, so there is a moment when "night" is
            // already off and "blood" isn't on yet.
            red.condition = new() { gameVariable = [new() { key = new("blood"), type = GameVariableType.Bool }] };
            (all[ArenaFight.Enemy].prefab, all[ArenaFight.Enemy].conditionalPrefab) = (null, [white, red]);
        });
        Tarv.Game.Variables.Set("night", true);
        var ghost = ArenaFight.Make(ArenaFight.Enemy, new(1));
        ghost.Spawn(default);
        fight.World.Pass(0.1f);
        // The ghost's own object starts the event and is actor 1. If it vanished between the two
        // changes, the second walk would have nobody to move.
        Lead(ghost.SpawnedObject!, Turn("night", false), Walk(1), Turn("blood", true), Walk(1));
        fight.World.Pass(1.5f);
        Assert.Equal(("Red", 4), (Figure(ghost), MathF.Round(ghost.SpawnedObject!.Transform.Position.X)));
    }

    /// <summary>
    /// Sets a Bool variable of the game from within an event, so that a figure changes while the
    /// event is running.
    /// </summary>
    private static ChangeGameVariableStep Turn(string key, bool value) =>
        new() { change = new() { gameVariable = [new() { key = new(key), type = GameVariableType.Bool, boolValue = value }] } };

    /// <summary>Returns a step that moves an actor 4 units to the east in a second.</summary>
    private static ChangePositionStep Walk(int actor) =>
        new() { moveObject = new(actor), move = true, useController = false, position = new(new Vector3(4, 0, 0)), time = new(1) };

    /// <summary>Starts an event whose actors are the player and another object.</summary>
    private static void Lead(WorldObject other, params BaseEventStep[] steps) => Tarv.Core.RootObject!.Add<GameEventTicker>()
        .StartEvent(new GameEvent { actor = [new(ActorType.Player), new(ActorType.StartingObject)] }.With(steps).ToAsset(), null, other, null, inPause: false);

    [Fact]
    public void CheckingFiguresAllocatesNothing()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, fill: static all =>
        {
            var armed = Armed();
            // Now the figure needs both a fight and the night. Neither comes, so the conditions
            // are checked again and again without a change of figure, which would allocate.
            armed.condition = night;
            all[ArenaFight.Hero].conditionalPrefab = [armed];
        });
        fight.World.Pass(1);
        Assert.Equal(0, Allocated.ByRepeating(() =>
        {
            // Reports a change in every repetition, so that the measurement covers the check after
            // a change and not only an idle frame.
            fight.Player.VariablesChanged();
            Tarv.Game.Combatants.Tick();
        }));
    }
}
