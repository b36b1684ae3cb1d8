/*
 * Tests how a CombatantSpawner fills its place, replaces lost enemies and remembers them across
 * scenes, saved games and new games. Add configures a spawner and runs it for two frames. AddCamp
 * builds on it with two remembered enemies and a counter of deaths, and StartCamp creates a whole
 * game around such a camp. To return to a scene, a test enters or loads it and then adds a spawner
 * with the same id, which picks up what was remembered. Results are read through Living, the
 * positions of enemies with a body, and Fallen, a variable of the current game.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.FlatGames;
using Xunit;

namespace TarvFramework.Tests;

public class SpawnerTests
{
    /// <summary>Adds a spawner that puts single enemies at (5, 0, 5) in the field.</summary>
    private static CombatantSpawner Add(ArenaFight fight, Action<CombatantSpawner>? fill = null)
    {
        var place = fight.World.Add("Spawner");
        // The spawner starts by itself once it is active, so its object stays inactive until all
        // settings are made. Otherwise it could start with unfinished ones.
        place.Active = false;
        place.Transform.Position = new(5, 0, 5);
        var spawner = place.Add<CombatantSpawner>();
        (spawner.startType, spawner.useSceneID, spawner.battleType) = (EventStartType.Autostart, false, BattleSystemType.RealTime);
        spawner.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        // Runs after the defaults and before the start, so a test can replace a default or reuse
        // it, such as the one entry in the combatant list.
        fill?.Invoke(spawner);
        place.Active = true;
        // Spawned combatants are registered one frame later.
        fight.World.Step(0.02f);
        fight.World.Step(0.02f);
        return spawner;
    }

    /// <summary>
    /// Leaves out enemies who are dead but still falling, and those who exist without a body. The
    /// order is that of fight.Enemies.
    /// </summary>
    private static Vector3[] Living(ArenaFight fight) =>
        [.. fight.Enemies.Where(enemy => !enemy.Dead && enemy.SpawnedObject.IsAlive()).Select(enemy => enemy.SpawnedObject!.Transform.Position)];

    /// <summary>
    /// Advances in whole steps of 0.1 seconds. Any remainder, even one left by rounding, costs
    /// another full step, so the tests keep their deadlines well away from the moments they check.
    /// </summary>
    private static void Wait(ArenaFight fight, float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f)
            fight.World.Step(0.1f);
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 2)]
    public void ADefeatedEnemyIsReplacedAfterTheRespawnTime(bool respawns, int later)
    {
        using var fight = new ArenaFight();
        // Quantity, respawn and respawn time are lists with one value for each entry of the
        // combatant list, here a single one.
        var spawner = Add(fight, spawner => (spawner.quantity, spawner.respawn, spawner.respawnTime) = ([3], [respawns], [5]));
        Assert.Equal(3, Living(fight).Length);
        ArenaFight.Kill(fight.Enemies.First());
        Wait(fight, 1);
        // Starting the spawner again after one second must not fill the gap early. Only the
        // respawn time of 5 seconds may do that, and it has passed after the next wait.
        spawner.StartEvent(null);
        Assert.Equal(2, Living(fight).Length);
        Wait(fight, 6);
        Assert.Equal(later, Living(fight).Length);
    }

    [Fact]
    public void ADroppedItemIsOnlyUsedUpIfItAttractsSomebody()
    {
        using var fight = new ArenaFight(project => project.With<ItemsSettings>(section => section.data = [new("Meat")]));
        fight.Player.Inventory.Add(new ItemShortcut(0, 3));
        // Drop takes the place of the automatic start, so the lair is still empty when Add
        // returns.
        var lair = Add(fight, spawner => (spawner.startType, spawner.consumeDrop) = (EventStartType.Drop, true));
        for (var i = 0; i < 3; i++)
        {
            // Only the first drop finds an empty lair. It is accepted and takes one of the three
            // items, and the later two are refused and leave the count at 2.
            Assert.Equal(i == 0, lair.DropInteract(new(null, new ItemShortcut(0, 1), fight.Player)));
            Wait(fight, 0.2f);
            Assert.Equal((1, 2), (Living(fight).Length, fight.Player.Inventory.Items.GetCount(0)));
        }
    }

    /// <summary>One entry has the number of a combatant that the project doesn't have, until the author corrects it.</summary>
    [Fact]
    public void ASpawnerAsksOnlyOnceForAMissingCombatantAndSpawnsTheOthers()
    {
        using var fight = new ArenaFight();
        // Kept in a variable because the test corrects its id after the spawner has received it.
        var missing = new CombatantGroupMember { id = 7 };
        var spawner = Add(fight, spawner =>
        {
            spawner.combatant = [new() { factionID = 1, useGroup = false, member = missing }, spawner.combatant[0]];
            // The missing combatant should come three times and the default enemy once. At first
            // that gives 1 enemy and a single log line despite three failed places, and after the
            // correction 3 + 1 = 4.
            spawner.quantity = [3, 1];
        });
        Wait(fight, 1);
        Assert.Equal((1, 1), (EngineLog.Lines.Count, Living(fight).Length));
        missing.id = ArenaFight.Enemy;
        spawner.StartEvent(null);
        Wait(fight, 1);
        Assert.Equal(4, Living(fight).Length);
    }

    [Fact]
    public void RememberedEnemiesReturnToTheirPlacesAndTheTimersContinue()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveSpawnedCombatants = CombatantSaveOption.All), world: ArenaFight.Open(files, "field"));
        // Used for each visit, since the spawner finds its remembered enemies by its id and needs
        // the same settings to go on.
        void Fill(CombatantSpawner spawner)
        {
            spawner.quantity = [3];
            spawner.respawn = [true];
            spawner.respawnTime = [5];
            spawner.rememberCombatants = true;
            spawner.spawnerID = "camp";
        }
        Add(fight, Fill);
        ArenaFight.Kill(fight.Enemies.First());
        // Three of the five seconds pass before the game is saved, so about two must remain
        // afterwards.
        Wait(fight, 3);
        fight.Enemies.First(enemy => !enemy.Dead).SpawnedObject!.Transform.Position = new(7, 0, 9);
        var saved = Tarv.Game.Scene.SaveGame();
        ArenaFight.Enter("field");
        // The data have to be loaded before the spawner is added, because it takes over its
        // enemies when it starts.
        Tarv.Game.Scene.LoadGame(saved);
        // The first round returns from the saved data, the second from what the scene remembers
        // when the player leaves and enters again.
        for (var i = 0; i < 2; i++)
        {
            Add(fight, Fill);
            Assert.Equal([new(7, 0, 9), new(5, 0, 5)], Living(fight));
            if (i == 0)
                ArenaFight.Enter("field");
        }
        // About 4 seconds have now passed since the death, and about 6 after the next wait. A
        // timer that began anew on the return would stand at only 3 by then, and the third enemy
        // would be absent.
        Wait(fight, 1);
        Assert.Equal(2, Living(fight).Length);
        Wait(fight, 2);
        Assert.Equal(3, Living(fight).Length);
    }

    /// <summary>The enemy becomes weak, and in the next frame defiant. The game is saved before that.</summary>
    [Fact]
    public void ARememberedEnemysAutomaticEffectBeginsEvenIfTheGameIsSavedAtOnce()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(project => project
            .With<SaveGameMenuSettings>(menu => (menu.saveSpawnedCombatants, menu.loadMenu.useInfo, menu.saveSceneName) = (CombatantSaveOption.All, false, "field"))
            .With<StatusEffectsSettings>(section => section.data =
            [
                new("Weakness") { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { bonus = -50 }] } } },
                new("Defiance") { autoApply = true, applyRequirement = [new() { status = new() { comparison = ValueCheck.IsLess, value = 60 } }] },
            ]), world: ArenaFight.Open(files, "field"));
        AddCamp(fight);
        fight.Enemies.First().Status.AddEffect(0, fight.Player);
        // No frame runs between the effect and the save, so the saved enemy has the weakness
        // alone.
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        // Loading takes effect over the following frames. The camp must be added after that, or it
        // would stand in the scene that is being left.
        Wait(fight, 2);
        AddCamp(fight);
        Wait(fight, 0.1f);
        Assert.Contains(fight.Enemies, static enemy => enemy.Status.IsEffectSet(0) && enemy.Status.IsEffectSet(1));
    }

    /// <summary>The player comes by day, at night, by day again and at night. The ghosts have a figure only at night.</summary>
    [Fact]
    public void RememberedGhostsReturnEveryNight()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            fighters: static fighter => fighter.conditionalPrefab =
                [new() { prefab = fighter.prefab, condition = new() { gameVariable = [new() { key = new("night"), type = GameVariableType.Bool }] } }],
            world: ArenaFight.Open(files, "field"));
        // The usual prefab has already been copied into the conditional one. Without it, an enemy
        // has no body unless the night condition holds.
        Tarv.Combatants.Get(ArenaFight.Enemy).prefab = null;
        foreach (var isNight in new[] { false, true, false, true })
        {
            Tarv.Game.Variables.Set("night", isNight);
            AddCamp(fight);
            // By day nobody may be visible, but this must not count as a loss: both have to be
            // back at the next night.
            Assert.Equal(isNight ? [new(5, 0, 5), new(5, 0, 5)] : [], Living(fight));
            ArenaFight.Enter("field");
        }
    }

    /// <summary>
    /// Starts a game in which enemies take a second to fall and leave money. Adds a spawner that remembers its enemies and counts the fallen ones.
    /// </summary>
    private static ArenaFight StartCamp(ContentFiles files, string spawnerID = "camp", params BaseEventStep[] end)
    {
        // The death event waits one second and then runs the steps in end. As an enemy counts as
        // fallen only when his death is complete, a test can act in the middle of the fall.
        var shown = new TarvBattleEvent();
        shown.SetData(new BattleEvent().With([new WaitStep { time = new(1) }, .. end]).GetData().GetDataFile("event", false));
        var fight = new ArenaFight(
            project => project
                .With<CurrenciesSettings>(section => section.data = [new("Mon")])
                .With<SaveGameMenuSettings>(menu =>
                    (menu.saveSpawnedCombatants, menu.loadMenu.useInfo, menu.saveSceneName) = (CombatantSaveOption.All, false, "field")),
            fighters: fighter =>
            {
                (fighter.animateDeath, fighter.deathEvent) = (true, [new() { evt = shown, field = true }]);
                (fighter.lootOrigin, fighter.money) = (CombatantLootOrigin.StartInventory, [5]);
            },
            world: ArenaFight.Open(files, "field", "town"));
        AddCamp(fight, spawnerID);
        return fight;
    }

    /// <summary>
    /// Called again with the same id, it stands for the player's return to that camp. It sets no
    /// respawn, so the dead are not expected back.
    /// </summary>
    private static void AddCamp(ArenaFight fight, string spawnerID = "camp") => Add(fight, spawner =>
    {
        (spawner.quantity, spawner.rememberCombatants, spawner.spawnerID) = ([2], true, spawnerID);
        // Adds 1 for each death instead of setting a flag, so a death that is counted twice shows
        // up as 2.
        spawner.variableSetter.gameVariable =
            [new() { key = new("fallen"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
    });

    /// <summary>
    /// Belongs to the current game, so after loading it tells what the saved game knew about the
    /// deaths.
    /// </summary>
    private static float Fallen => Tarv.Game.Variables.GetFloat("fallen");

    /// <summary>Lets an enemy of the camp begin to fall.</summary>
    private static Combatant Strike(ArenaFight fight, bool inBattle)
    {
        // The enemy is returned while he is still falling: about 0.3 of the one second has passed,
        // his body is there and his death is not counted yet. Callers rely on the remaining time.
        var enemy = fight.Enemies.First();
        if (inBattle)
        {
            fight.Arena.WorldObject.Active = true;
            fight.Arena.StartGroups([enemy.Group], null);
        }
        // Naming the player as the killer lets the fight yield gains, which one of the tests looks
        // for.
        ArenaFight.Kill(enemy, by: fight.Player);
        Wait(fight, 0.3f);
        Assert.Equal((0, true), (Fallen, enemy.HasBody));
        return enemy;
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ARememberedEnemysDeathCountsEvenIfTheGameIsSavedDuringTheFall(bool inBattle)
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        Strike(fight, inBattle);
        Assert.True(Tarv.SaveGame.Save(0));
        // Saving must not end a running fight. It ends later, when the fall is over.
        Assert.Equal(inBattle, Tarv.Battle.IsBattleRunning);
        Wait(fight, 2);
        Assert.Equal((1, false), (Fallen, Tarv.Battle.IsBattleRunning));
        Assert.True(Tarv.SaveGame.Load(0));
        Wait(fight, 2);
        AddCamp(fight);
        // The saved game already contains the death: the count is 1 and only one of the two
        // enemies returns. Had it been saved as pending and lost, the result would be 0 and 2.
        Assert.Equal((1, 1), (Fallen, Living(fight).Length));
    }

    /// <summary>One camp has already lost an enemy when the player prays, and loses another one after that. The other camp loses its first one then.</summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false)]
    public void APrayerRevivesOnlyThoseWhoHaveFallenBefore(bool isLoaded, bool isNamed)
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        AddCamp(fight, "lair");
        Fall();
        // The data are removed either for all scenes or for the named one, and in both cases only
        // the part about spawners is chosen.
        MapGame.Play(fight.Player.SpawnedObject!, new RemoveSceneDataStep { all = !isNamed, name = isNamed ? new("field") : null, spawner = true });
        Fall();
        Fall();
        // Two camps with two enemies each have had three deaths, so one enemy is left before the
        // player goes.
        Assert.Single(Living(fight));
        if (isLoaded)
            Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        else
            ArenaFight.Enter("field");
        Wait(fight, 2);
        AddCamp(fight);
        Assert.Equal(2, Living(fight).Length);
        AddCamp(fight, "lair");
        Assert.Equal(3, Living(fight).Length);

        // Waits longer than the one-second fall, so each death is complete before the next step of
        // the test.
        void Fall()
        {
            ArenaFight.Kill(fight.Enemies.First());
            Wait(fight, 2);
        }
    }

    /// <summary>A hit kills at the enemy's next update. The game is saved before that.</summary>
    [Fact]
    public void ARememberedEnemysDeathCountsEvenIfTheGameIsSavedInTheSameFrame()
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        var enemy = fight.Enemies.First();
        // Health is set directly instead of calling ArenaFight.Kill, so the enemy has not begun to
        // die when the game is saved. Only his empty health and the requested check announce it.
        enemy.Status[ArenaFight.Health].SetValue(0);
        enemy.MarkStatusBoundsCheck();
        Assert.True(Tarv.SaveGame.Save(0));
        Wait(fight, 2);
        Assert.Equal(1, Fallen);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait(fight, 2);
        AddCamp(fight);
        // As with a save during the fall, the death has to be in the saved game: counted once,
        // with one enemy left.
        Assert.Equal((1, 1), (Fallen, Living(fight).Length));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ARememberedEnemysDeathCountsEvenIfThePlayerLeavesDuringTheFall(bool inBattle)
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        Strike(fight, inBattle);
        // The fade takes 0.2 seconds and the fall has lasted about 0.3, so the scene changes
        // before the fall's full second is over.
        var gate = fight.World.Add("Gate").Add<SceneChanger>();
        (gate.target, gate.fadeOut.time) = ([new("town", -1)], 0.2f);
        gate.StartEvent(null);
        Wait(fight, 2);
        // The death counts exactly once although the body's scene is gone. Gains wait for the
        // player only if the enemy fell in a fight.
        Assert.Equal(("town", 1, inBattle), (Scenes.Active.Name, Fallen, Tarv.Battle.HasGains));
    }

    /// <summary>Without an id, the spawner remembers nobody. Its enemies return in the loaded game, so their deaths don't have to count there.</summary>
    [Fact]
    public void EnemiesWhoAreNotRememberedFinishTheirFallAfterTheGameIsSaved()
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files, spawnerID: "");
        var enemy = Strike(fight, inBattle: false);
        Assert.True(Tarv.SaveGame.Save(0));
        Wait(fight, 0.3f);
        // After about 0.6 seconds the fall is still going on. Saving has neither completed it nor
        // cut it short, and it ends during the next wait.
        Assert.Equal((0, true), (Fallen, enemy.HasBody));
        Wait(fight, 1);
        Assert.Equal((1, false), (Fallen, enemy.HasBody));
    }

    [Fact]
    public void AnEventCannotCancelADeathThatHasTakenEffect()
    {
        using var files = new ContentFiles();
        // The cancelling step comes after the event's one-second wait, but the game is saved after
        // about 0.3 seconds. By then the remembered enemy's death has been counted, so the step
        // comes too late.
        using var fight = StartCamp(files, end: new CancelDeathStep());
        var enemy = Strike(fight, inBattle: false);
        Assert.True(Tarv.SaveGame.Save(0));
        Wait(fight, 2);
        Assert.Equal((1, true), (Fallen, enemy.Dead));
    }

    /// <summary>The player loads a game as soon as he has entered the camp, before its spawner has started.</summary>
    [Fact]
    public void ASceneThatIsLeftAtOnceTakesNoEnemiesFromTheLoadedGame()
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        ArenaFight.Kill(fight.Enemies.First());
        Wait(fight, 2);
        Assert.True(Tarv.SaveGame.Save(0));
        Assert.True(Tarv.SaveGame.Load(0));
        // This camp starts in the scene that is about to be left, with the same id as the saved
        // one. It must not use up the remembered enemy, whom the camp added after the wait needs.
        AddCamp(fight);
        Wait(fight, 2);
        AddCamp(fight);
        Assert.Single(Living(fight));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnEnemyWhoFallsWhenTheGameEndsDoesNotCountInTheNextOne(bool inBattle)
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        Strike(fight, inBattle);
        Tarv.MainMenu.newGameScene = "town";
        Tarv.Clear();
        Tarv.Game.NewGame(loadScene: true);
        // Longer than the rest of the fall, so a late count from the old game would have reached
        // the new game's variable by now.
        Wait(fight, 3);
        Assert.Equal(("town", 0), (Scenes.Active.Name, Fallen));
    }

    /// <summary>The old scene is still open when the new game begins. Its spawner is only destroyed when the new game's scene is loaded.</summary>
    [Fact]
    public void EnemiesOfTheLastGameAreNotRememberedInTheNextOne()
    {
        using var files = new ContentFiles();
        using var fight = StartCamp(files);
        Tarv.MainMenu.newGameScene = "town";
        Tarv.Clear();
        // The new game's data exist before the old scene is closed, so a spawner that reports its
        // enemies on being destroyed would write them into the wrong game.
        Tarv.Game.NewGame(loadScene: true);
        Wait(fight, 3);
        Assert.Equal(("town", null), (Scenes.Active.Name, Tarv.Game.Scene.GetSpawnerData("field", "camp")));
    }

    /// <summary>
    /// The spawner replaces an enemy who has fled or been caught. A caught enemy joins the player's group, so the
    /// scene must no longer remember that enemy's position.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void EnemiesWhoAreCaughtOrFleeAreReplacedToo(bool isCaught)
    {
        using var fight = new ArenaFight();
        var spawner = Add(fight, spawner => (spawner.respawn, spawner.respawnTime, spawner.rememberCombatants) = ([true], [5], true));
        var beast = fight.Enemies.First();
        spawner.GetBattleComponent(default, default).StartGroup(beast.Group, null);
        if (isCaught)
            Tarv.Game.ActiveGroup.Join(beast);
        else
            beast.Battle.Escape();
        // The fight ends only after the beast has left the enemies. The following 6 seconds exceed
        // the respawn time of 5.
        Tarv.Battle.BattleVictory();
        Wait(fight, 6);
        Assert.Single(Living(fight));
        // Matters only for a caught beast. For one who fled, the condition holds whatever the flag
        // says.
        Assert.False(beast.RememberPosition && isCaught);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void AGroupIsReplacedWhenOneMemberHasFledAndTheOtherHasDied(bool fleesFirst)
    {
        using var fight = new ArenaFight();
        var spawner = Add(fight, spawner => (spawner.respawn, spawner.respawnTime) = ([true], [5]));
        var group = fight.Enemies.First().Group;
        // The second member is not spawned by the spawner but joins the group it created, so the
        // group is lost only when both are gone.
        ArenaFight.Make(ArenaFight.Enemy, group);
        spawner.GetBattleComponent(default, default).StartGroup(group, null);
        var (fleeing, falling) = (group.GetBattle()[0], group.GetBattle()[1]);
        if (fleesFirst)
            fleeing.Battle.Escape();
        ArenaFight.Kill(falling);
        if (!fleesFirst)
            fleeing.Battle.Escape();
        Wait(fight, 8);
        // Looks for one enemy with a body outside the old group, so neither the one who fled nor
        // the dead one can pass for the replacement.
        Assert.Single(fight.Enemies, enemy => enemy.Group != group && enemy.HasBody);
    }

    /// <summary>An enemy calls a helper and falls. The player flees from the helper, whose body disappears with the fight.</summary>
    [Fact]
    public void AHelperWhomAnEnemyHasCalledWaitsForThePlayersReturn()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field"));
        AddCamp(fight);
        var enemy = fight.Enemies.First();
        enemy.Group.Spawner!.GetBattleComponent(default, default).StartGroup(enemy.Group, null);
        // The helper belongs to the spawner's group without being one of its original two. With
        // one of those dead, the second and the helper make up the 2 expected at the end.
        var helper = ArenaFight.Make(ArenaFight.Enemy, enemy.Group);
        Tarv.Battle.Join(helper);
        ArenaFight.Kill(enemy);
        Wait(fight, 1);
        Tarv.Battle.BattleEscaped();
        // Takes away the body but not the helper himself, who is neither dead nor caught and so
        // must be remembered.
        helper.DestroyPrefab();
        Wait(fight, 1);
        ArenaFight.Enter("field");
        AddCamp(fight);
        Assert.Equal(2, Living(fight).Length);
    }

    [Fact]
    public void ABeastCaughtInAnotherArenasFightIsNotSpawnedAgain()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field"));
        var spawner = Add(fight, static spawner => (spawner.useSceneID, spawner.sceneID) = (true, 4));
        var beast = fight.Enemies.First();
        (fight.Arena.useDefaultAutoJoin, fight.Arena.autoJoin) = (false, new() { autoJoin = true });
        // The arena starts this fight, not the spawner, and the beast comes in by joining
        // automatically. The spawner still has to notice that its only enemy is gone.
        fight.Begin();
        Tarv.Game.ActiveGroup.Join(beast);
        Tarv.Battle.BattleVictory();
        // The scene id marks the spawner as finished, so it would not spawn the beast again on a
        // later visit.
        Assert.True(spawner.IsSceneIDSet());
    }

    [Fact]
    public void AnAreaIsFilledOnItsGroundExceptInForbiddenZones()
    {
        using var fight = new ArenaFight();
        var ground = fight.World.Add("Ground");
        // The box is one unit high around -0.5, so its top lies at height 0. Its layer is the one
        // in the spawner's mask.
        ground.Transform.Position = new(0, -0.5f, 0);
        ground.Layer = 9;
        ground.Add<BoxCollider>().Size = new(100, 1, 100);
        Add(fight, spawner =>
        {
            // The area spans 8 units around (5, 0, 5), so x and z go from 1 to 9.
            var area = spawner.WorldObject.Add<BoxCollider>();
            (area.Size, area.IsTrigger) = (new(8, 6, 8), true);
            (spawner.quantity, spawner.roundSpawnPosition, spawner.layerMask) = ([20], Rounding.Floor, Layers.Of(9));
            // The zone comes after the spawner in the scene.
            var forbidden = fight.World.Add("Camp fire");
            // Four units wide around x = 3, the zone covers x from 1 to 5 over the whole depth of
            // the area. Only x from 5 to 9 remains.
            forbidden.Transform.Position = new(3, 0, 5);
            var zone = forbidden.Add<BoxCollider>();
            (zone.Size, zone.IsTrigger) = (new(4, 4, 10), true);
            forbidden.Add<BlockCombatantSpawn>();
        });
        Wait(fight, 1);
        var places = Living(fight);
        Assert.Equal(20, places.Length);
        Assert.All(places, place =>
        {
            Assert.InRange(place.X, 5, 9);
            Assert.InRange(place.Z, 1, 9);
            // Floor rounding leaves whole numbers for x and z, and the height is that of the
            // ground's top.
            Assert.Equal((0, place.X, place.Z), (place.Y, MathF.Round(place.X), MathF.Round(place.Z)));
        });
    }

    /// <summary>Without ground, the spawner keeps looking for a place.</summary>
    [Fact]
    public void ASpawnerThatWasInactiveForAWhileStillFillsItsArea()
    {
        using var fight = new ArenaFight();
        var spawner = Add(fight, spawner =>
        {
            var area = spawner.WorldObject.Add<BoxCollider>();
            (area.Size, area.IsTrigger, spawner.layerMask) = (new(8, 6, 8), true, Layers.Of(9));
        });
        // The ground appears only while the spawner is inactive. Nobody may come during that time,
        // and the search has to go on by itself once the spawner is active again.
        spawner.WorldObject.Active = false;
        var ground = fight.World.Add("Ground");
        (ground.Transform.Position, ground.Layer) = (new(0, -0.5f, 0), 9);
        ground.Add<BoxCollider>().Size = new(100, 1, 100);
        Wait(fight, 0.5f);
        Assert.Empty(Living(fight));
        spawner.WorldObject.Active = true;
        Wait(fight, 0.5f);
        Assert.Single(Living(fight));
    }

    [Fact]
    public void ASpawnerWaitsForItsConditionsAndVanishesAfterItsBattle()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field"));
        // Both spawners get the same scene id, so the second one learns from the scene that the
        // first is finished.
        void Fill(CombatantSpawner spawner)
        {
            spawner.useSceneID = true;
            spawner.sceneID = 4;
            spawner.autoDestroy = false;
            // The condition fails at the start, so the spawner has to check it repeatedly to
            // notice the night that falls later.
            spawner.repeatCheckSpawn = true;
            spawner.variableCondition.gameVariable = [new() { key = new("night"), type = GameVariableType.Bool }];
        }
        var spawner = Add(fight, Fill);
        Assert.Empty(Living(fight));
        Tarv.Game.Variables.Set("night", true);
        Wait(fight, 0.3f);
        var enemy = Assert.Single(fight.Enemies);
        spawner.GetBattleComponent(default, default).StartGroup(enemy.Group, null);
        ArenaFight.Kill(enemy, by: fight.Player);
        Wait(fight, 0.5f);
        Assert.False(Tarv.Control.InBattle);
        // The night still holds, so the condition cannot be what keeps this spawner away. It is
        // gone within the two frames that Add runs, because its scene id was set by the won fight.
        Assert.False(Add(fight, Fill).IsAlive());
    }
}
