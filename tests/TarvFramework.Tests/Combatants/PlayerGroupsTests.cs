/*
 * Checks who leads, who fights and who has a body when members move between the player's groups,
 * using a small simulated scene. A test creates an ArenaFight or a GridField, fills groups with
 * Make, and changes them through the groups, the PlayerHandler, the battle or event steps. It then
 * lets frames pass with World.Step or World.Pass and reads the result; where it asserts without a
 * frame in between, the change has to be complete when the call returns. The game state is reached
 * through the static Tarv, so the fight is created before Players is used, and its using
 * declaration ends it with the test.
 */
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests how members join, leave and replace each other in the player's groups, in the field and in fights.</summary>
public class PlayerGroupsTests
{
    /// <summary>
    /// Looked up at each use instead of being kept in a field, so it follows whatever game Tarv
    /// holds in the current test.
    /// </summary>
    private static PlayerHandler Players => Tarv.Game.PlayerHandler;

    /// <summary>
    /// Everybody made here has the same setting as the hero, so tests tell members apart by
    /// reference or by position in the group, not by id. A body comes later, from Spawn or from a
    /// fight.
    /// </summary>
    private static Combatant Make(Group group) => ArenaFight.Make(ArenaFight.Hero, group);

    /// <summary>
    /// Being the player takes three things that can drift apart: a body, the lead in the field, and
    /// the controls. HasBody comes first because the last comparison alone would also hold if both
    /// sides were null.
    /// </summary>
    private static bool HasControl(Combatant combatant) =>
        combatant.HasBody && Players.ActiveGroup.FieldLeader == combatant && Tarv.Control.ControlledPlayer == combatant.SpawnedObject;

    /// <summary>
    /// A destroyed body stays in the scene until the end of the frame. If the next fight begins in the
    /// same frame, the friend must get a new body nevertheless.
    /// </summary>
    [Fact]
    public void AFriendWhoseBodyIsBeingDestroyedHasOneInTheNextFight()
    {
        using var fight = new ArenaFight();
        var friend = Make(fight.Player.Group);
        friend.Spawn(new(2, 0, 0));
        fight.World.Step(0.02f);
        friend.DestroyPrefab();
        // There must be no Step between the destruction and this call. A step would end the frame
        // and take the old body away, and the case under test would be gone.
        fight.Begin();
        fight.World.Step(0.02f);
        Assert.True(friend.HasBody);
    }

    /// <summary>
    /// A replacement can be queued as an action of the fighter or made directly in the group, and
    /// both have to hand over the cell. With andBack, the two change places twice before a frame
    /// passes, and the cell must return to the first fighter.
    /// </summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false)]
    public void AReserveWhoReplacesAFighterTakesOverItsCell(bool byCommand, bool andBack)
    {
        using var field = new GridField();
        var (group, friend, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup), Make(Players.ActiveGroup));
        // Naming the two fighters keeps the reserve out of the fight at its start, so that there
        // is somebody to bring in.
        group.SetBattleGroup([field.Fight.Player, friend]);
        field.Fight.Begin();
        field.Put(friend, 3, 3);
        if (byCommand)
            friend.Actions.Add(new ChangeMemberAction(friend, reserve));
        else
            group.ChangeBattle(friend, reserve);
        if (andBack)
            group.ChangeBattle(reserve, friend);
        field.Fight.World.Step(0.02f);
        // Without andBack, the reserve ends up inside and the friend outside. With it, the roles
        // are reversed, and the same two asserts serve both cases.
        var (inside, outside) = andBack ? (friend, reserve) : (reserve, friend);
        Assert.Equal((true, true, inside), (inside.Battle.InBattle, inside.HasBody, field[3, 3].Combatant));
        // The link between cell and fighter has two ends. The cell was checked above, and here the
        // one who left must not point to it any longer.
        Assert.Equal((false, false, null), (outside.Battle.InBattle, outside.HasBody, outside.GridCell));
    }

    /// <summary>The hero has lost a fight that he had to lose. An event lets a friend join, and then revives the hero.</summary>
    [Fact]
    public void AFallenHeroStaysThePlayerIfSomebodyJoins()
    {
        using var fight = new ArenaFight();
        fight.Player.Setting.deathKeepPrefab = true;
        ArenaFight.Kill(fight.Player);
        // The friend joins while the hero is still dead, so at that moment the friend is the only
        // living member. This is when the lead could pass on by mistake, so the order of these
        // lines matters.
        Make(fight.Player.Group);
        fight.Player.Dead = false;
        fight.World.Step(0.02f);
        Assert.True(HasControl(fight.Player));
    }

    /// <summary>
    /// In an ordinary battle, every fighter gets a body. In a battle area, only the group's leader
    /// has one, so the reserve can't fight there.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AReserveWhoReplacesThePlayerFightsOnlyWithABody(bool isArea)
    {
        using var fight = new ArenaFight();
        var (group, friend, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup), Make(Players.ActiveGroup));
        // The friend stands first in the battle group and is also the field leader expected at the
        // end, although he is taken out of the fight in between.
        group.SetBattleGroup([friend, fight.Player]);
        if (isArea)
            EnterArea(fight);
        else
            fight.Begin();
        Tarv.Battle.RemoveCombatant(friend, died: false);
        group.ChangeBattle(fight.Player, reserve);
        fight.World.Step(0.02f);
        // An ordinary battle gives (friend, true, true). In an area the result is (friend, false,
        // false): being in the battle and having a body must go together, or an invisible fighter
        // would take part.
        Assert.Equal((friend, !isArea, !isArea), (group.FieldLeader, reserve.Battle.InBattle, reserve.HasBody));
    }

    /// <summary>A guest already fights beside the battle group, and then takes the place of one of its members.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AGuestWhoReplacesAMemberStaysInPlace(bool inNewGroup)
    {
        using var field = new GridField();
        var (group, friend, guest) = (Players.ActiveGroup, Make(Players.ActiveGroup), Make(Players.ActiveGroup));
        group.SetBattleGroup([field.Fight.Player, friend]);
        field.Fight.Begin();
        // The battle group was set without the guest, so he has to be called in separately. He
        // then fights without being one of its members.
        Tarv.Battle.Join(guest);
        field.Put(friend, 3, 3);
        // The 7 is a marker. If the exchange took the guest out of the battle and added him
        // afresh, the value would be lost, and the last assert would show it.
        field.Put(guest, 5, 5).Battle.TurnValue = 7;
        // The body is put exactly on its cell, so that the comparison at the end reveals any move
        // to the cell of the replaced friend.
        guest.SpawnedObject!.Transform.Position = field[5, 5].Transform.Position;
        if (inNewGroup)
            group.SetBattleGroup([field.Fight.Player, guest]);
        else
            group.ChangeBattle(friend, guest);
        field.Fight.World.Step(0.02f);
        // The guest keeps cell 5, 5 and doesn't inherit 3, 3, which becomes empty because the
        // friend leaves without a successor there.
        Assert.Equal((guest, null, false, false), (field[5, 5].Combatant, field[3, 3].Combatant, friend.Battle.InBattle, friend.HasBody));
        Assert.Equal((field[5, 5].Transform.Position, 7), (guest.SpawnedObject.Transform.Position, guest.Battle.TurnValue));
    }

    /// <summary>
    /// A reserve is going to replace a fighter, who is still retreating. During the retreat, an
    /// event puts the reserve into the battle group.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AReserveOnTheWayInHasABodyEvenIfAnEventCompletesTheExchange(bool inNewGroup)
    {
        // The retreat gets an event of its own, so it outlasts the first short step. Without that,
        // the exchange would be over before the second one could interfere.
        using var fight = new ArenaFight(fighters: static fighter => (fighter.animateRetreat, fighter.retreatEvent) = (true, [new() { evt = Duel.Shown(0.3f) }]));
        var (group, friend, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup), Make(Players.ActiveGroup));
        group.SetBattleGroup([fight.Player, friend]);
        fight.Begin();
        friend.Actions.Add(new ChangeMemberAction(friend, reserve));
        // This step lets the retreat begin. The group is then changed while the queued exchange is
        // still waiting for its end.
        fight.World.Step(0.02f);
        if (inNewGroup)
            group.SetBattleGroup([fight.Player, reserve]);
        else
            group.ChangeBattle(friend, reserve);
        // 0.4 is longer than the 0.3 given to the retreat event, so the queued exchange has also
        // had its turn. It finds the reserve already in the battle group and must not take his
        // body away.
        fight.World.Pass(0.4f);
        Assert.Equal((true, true, false), (reserve.Battle.InBattle, reserve.HasBody, friend.HasBody));
    }

    /// <summary>
    /// A cell has one combatant and may have guests besides. Whoever replaces a guest must take
    /// over that role and not push out the one who holds the cell.
    /// </summary>
    [Fact]
    public void AReserveWhoReplacesAGuestOnACellIsAGuestThereToo()
    {
        using var field = new GridField();
        var (group, friend, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup), Make(Players.ActiveGroup));
        group.SetBattleGroup([field.Fight.Player, friend]);
        field.Fight.Begin();
        field.Put(field.Fight.Player, 3, 3);
        // The player already holds this cell, so the friend enters it only as a guest.
        friend.SetMoveCell(field[3, 3]);
        group.ChangeBattle(friend, reserve);
        Assert.Equal((field.Fight.Player, true, false), (field[3, 3].Combatant, field[3, 3].IsGuest(reserve), field[3, 3].IsGuest(friend)));
    }

    /// <summary>
    /// The cases differ in where the newcomer comes from: "battle group" is a member who isn't
    /// fighting, "known" has left the group before, and "new" and "full" don't exist until the step
    /// runs.
    /// </summary>
    [Theory]
    [InlineData("battle group"), InlineData("new"), InlineData("known"), InlineData("full")]
    public void ANewMemberJoinsTheFightIfTheBattleGroupHasRoom(string who)
    {
        using var fight = new ArenaFight();
        var group = Players.ActiveGroup;
        // The player takes one place. A limit of 2 leaves room for one more, and a limit of 1
        // leaves none.
        Tarv.Battle.PlayerMaxBattleGroupSize = who == "full" ? 1 : 2;
        var friend = who is "new" or "full" ? null : Make(group);
        if (who == "known")
            group.Leave(friend);
        else if (friend != null)
            group.LeaveBattle(friend, destroyObject: true);
        fight.Begin();
        StepRun.Run(who == "battle group" ? new JoinBattleGroupStep { actor = true, usedObject = StepRun.The("they") }
            : new JoinActiveGroupStep { useInactive = true }, friend == null ? [] : [friend]);
        fight.World.Step(0.02f);
        // In the cases "new" and "full", the test has no reference to the member that the step
        // creates, so it takes the last one in the group.
        var last = group.GetGroup()[^1];
        // The size is 2 even when the battle group is full: the newcomer then joins the group, but
        // gets neither a place in the fight nor a body.
        Assert.Equal((2, who != "full", who != "full"), (group.Size, last.Battle.InBattle, last.HasBody));
    }

    /// <summary>A guest either stands in a battle area when the fight begins there, or is called into the fight later.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void GuestsBesideAFullBattleGroupDisappearAfterTheFight(bool isCaught)
    {
        using var fight = new ArenaFight();
        // The player alone fills the battle group, so the guest can't become a regular fighter in
        // either case.
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var guest = Make(isCaught ? new(1) { BattleType = BattleSystemType.RealTime } : Players.ActiveGroup);
        if (isCaught)
        {
            // The caught guest needs his body before the area becomes active, and changes to the
            // player's group only afterwards. In the other case, he is a member from the start and
            // gets his body through Join.
            guest.Spawn(new(0, 0, 5));
            EnterArea(fight);
            Players.ActiveGroup.Join(guest);
        }
        else
        {
            fight.Begin();
            Tarv.Battle.Join(guest);
        }
        Assert.True(guest is { HasBody: true, Battle.InBattle: true });
        // A position in the saved data would place the guest in the scene again after loading,
        // although he is there only for the fight.
        Assert.False(guest.SaveGame().ContainsArray<float>("pos"));
        Tarv.Battle.BattleVictory();
        fight.World.Step(0.02f);
        Assert.Equal((false, true), (guest.HasBody, HasControl(fight.Player)));
    }

    /// <summary>The game is saved in the same frame in which the friend leaves the group.</summary>
    [Fact]
    public void AFriendWhoHasJustLeftHasNoBodyInTheLoadedGame()
    {
        using var fight = new ArenaFight();
        var friend = Make(Players.ActiveGroup);
        friend.Spawn(new(2, 0, 0));
        StepRun.Run(new LeaveActiveGroupStep { actor = true, usedObject = StepRun.The("they") }, [friend]);
        // Saving follows the step without a frame in between, so the save can't rely on the end of
        // the frame to clear the body away.
        Players.LoadGame(Players.SaveGame());
        fight.World.Step(0.02f);
        var group = Players.ActiveGroup;
        // The friend is looked up among the inactive members by his id, because what counts is the
        // loaded group and not the object from before.
        Assert.Equal((true, false), (group.Leader!.HasBody, group.GetInactive(ArenaFight.Hero)!.HasBody));
    }

    /// <summary>The saved battle doesn't continue, so nothing would remove those who were in the scene only for it.</summary>
    [Theory]
    [InlineData(BattleSystemType.Phase, false, false, false), InlineData(BattleSystemType.Phase, true, false, true)]
    [InlineData(BattleSystemType.RealTime, false, false, false), InlineData(BattleSystemType.RealTime, true, false, true)]
    [InlineData(BattleSystemType.RealTime, true, true, false)]
    public void AfterLoadingAFightOnlyThoseWhoWalkWithThePlayerAreThere(BattleSystemType type, bool groupWalks, bool onlyInBattles, bool friendStays)
    {
        // The two settings decide whether the friend walks along: friendStays is true only for
        // groupWalks without onlyInBattles. So (true, false) gives true, and (true, true) gives
        // false.
        using var fight = new ArenaFight(
            project => project.With<GameSettings>(settings => (settings.spawnGroup, settings.onlyInBattleArea) = (groupWalks, onlyInBattles)), type);
        Make(Players.ActiveGroup);
        var rival = Make(Players.GetGroup(1));
        // The rival belongs to another group and gets his body only through the fight. He must
        // therefore be missing after loading, whatever the settings are.
        fight.Arena.JoinOnStart(rival);
        fight.Begin();
        Assert.True(rival is { HasBody: true, Battle.InBattle: true });
        var saved = Players.SaveGame();
        // The battle and the bodies are removed between saving and loading. Otherwise a body left
        // over from before could pass for one that loading has created.
        Tarv.Battle.ClearBattle();
        Players.ActiveGroup.DestroyInstances();
        rival.DestroyPrefab();
        Players.LoadGame(saved);
        var (player, friend) = (Players.ActiveGroup.GetGroup()[0], Players.ActiveGroup.GetGroup()[1]);
        Assert.Equal((true, friendStays, false), (HasControl(player), friend.HasBody, Players.GetGroup(1).Leader!.HasBody));
    }

    /// <summary>An event has placed a friend and a member of another group in the field, where a battle then began.</summary>
    [Fact]
    public void AfterLoadingAFightThoseWhoWereThereBeforeAreStillThere()
    {
        using var fight = new ArenaFight();
        var (friend, rival) = (Make(Players.ActiveGroup), Make(Players.GetGroup(1)));
        // Both get their bodies before the fight begins, which is the difference from the test
        // above. The save has to tell those who were placed earlier from those whom the battle
        // brought in.
        friend.Spawn(new(2, 0, 0));
        rival.Spawn(new(4, 0, 0));
        fight.Arena.JoinOnStart(rival);
        fight.Begin();
        var saved = Players.SaveGame();
        Tarv.Battle.ClearBattle();
        Players.ActiveGroup.DestroyInstances();
        rival.DestroyPrefab();
        Players.LoadGame(saved);
        Assert.Equal((true, true), (Players.ActiveGroup.GetGroup()[1].HasBody, Players.GetGroup(1).Leader!.HasBody));
    }

    /// <summary>
    /// A fight in a battle area takes place in the field, so the friend's body is part of the field
    /// and has to survive saving. Here a real area component starts the fight, not the counter that
    /// EnterArea sets.
    /// </summary>
    [Fact]
    public void FriendsWhoWereInABattleAreaAreThereAfterLoading()
    {
        using var fight = new ArenaFight();
        var friend = Make(Players.ActiveGroup);
        friend.Spawn(new(2, 0, 0));
        fight.World.Add("Area").Add<RealTimeBattleArea>();
        fight.World.Step(0.02f);
        // Makes sure that the area has drawn the friend into the fight. Without this, the test
        // would only show that a friend outside a fight is saved.
        Assert.True(friend.Battle.InBattle);
        Players.LoadGame(Players.SaveGame());
        Assert.True(Players.ActiveGroup.GetGroup()[1].HasBody);
    }

    /// <summary>
    /// During a fight, the controls can belong to another member. The victory itself has to return
    /// them to the player, since no frame passes before the assert.
    /// </summary>
    [Fact]
    public void ThePlayerRegainsControlWhoeverHadTheLastTurn()
    {
        using var fight = new ArenaFight();
        var friend = Make(Players.ActiveGroup);
        fight.Begin();
        Tarv.Control.ControlledPlayer = friend.SpawnedObject;
        Tarv.Battle.BattleVictory();
        Assert.True(HasControl(fight.Player));
    }

    /// <summary>
    /// Four ways in which the player's body can go while a reserve has none. The next player must
    /// appear in the same place, and only one body may remain.
    /// </summary>
    [Theory]
    [InlineData("leaves the fight"), InlineData("saved"), InlineData("leaves the group"), InlineData("leaves the group in the field")]
    public void ThePlayerAppearsWhereTheLastPlayerStood(string what)
    {
        using var fight = new ArenaFight();
        // With a single place in the battle group, the reserve stays without a body until he is
        // needed.
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var (group, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup));
        if (what != "leaves the group in the field")
            fight.Begin();
        // The position differs from the starting one, so a body that appears at x = 3 must have
        // taken it from the last player.
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        if (what == "leaves the fight")
            Tarv.Battle.RemoveCombatant(fight.Player, died: false);
        else if (what == "saved")
        {
            // The reserve becomes the player during the fight, and the game is saved before a
            // frame passes. The save must hold the new player together with the place of the old
            // one.
            Players.SetPlayer(reserve, moveOldBack: false);
            var saved = Players.SaveGame();
            Tarv.Battle.ClearBattle();
            group.DestroyInstances();
            Players.LoadGame(saved);
        }
        else
            group.Leave(fight.Player, destroyObject: true);
        fight.World.Pass(0.06f);
        var player = Players.ActiveGroup.FieldLeader!;
        // Someone who only leaves the fight is still in the group and remains the player. In the
        // other three cases, somebody else has taken over.
        Assert.Equal((what != "leaves the fight", true), (player != fight.Player, HasControl(player)));
        Assert.Equal(3, player.SpawnedObject!.Transform.Position.X);
        Assert.Single(Players.ActiveGroup.GetGroup(), static member => member.HasBody);
    }

    /// <summary>
    /// Makes the game believe that the player is in a battle area, by setting the counter without
    /// adding an area. Whoever has to be in the scene at that moment must be spawned before the
    /// call.
    /// </summary>
    private static void EnterArea(ArenaFight fight)
    {
        fight.World.Step(0.02f);
        Tarv.Battle.RealTimeAreaCount = 1;
    }

    /// <summary>
    /// The player counts as inside the battle area until his body leaves it. Without a body, he would be inside for ever.
    /// </summary>
    [Theory]
    [InlineData("another plays"), InlineData("he leaves the fight"), InlineData("he leaves the group"), InlineData("another group plays")]
    public void InABattleAreaThePlayerAlwaysHasABody(string what)
    {
        using var fight = new ArenaFight();
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var (group, reserve) = (Players.ActiveGroup, Make(Players.ActiveGroup));
        Make(Players.GetGroup(1));
        EnterArea(fight);
        if (what == "he leaves the fight")
            Tarv.Battle.RemoveCombatant(fight.Player, died: false);
        else if (what != "he leaves the group")
            Players.SetPlayer(reserve, moveOldBack: false);
        else
        {
            // He leaves the fight first and keeps his body, and only the second call takes it. So
            // the group loses its player when he is no longer a fighter.
            group.LeaveBattle(fight.Player, destroyObject: false);
            group.Leave(fight.Player, destroyObject: true);
        }
        // This case has already passed through SetPlayer above. The reserve thus leads the first
        // group when the second one takes over.
        if (what == "another group plays")
            Players.SetActiveGroup(1);
        fight.World.Step(0.02f);
        Assert.True(HasControl(Players.ActiveGroup.FieldLeader!));
        // While the first group is still active, the left side is true and the reserve may fight.
        // After the change of groups, he must be out of the battle.
        Assert.True(group == Players.ActiveGroup || !reserve.Battle.InBattle);
    }

    /// <summary>The player has no body when the battle ends, and has to appear where the last of the other members disappears.</summary>
    [Fact]
    public void ThePlayerTakesThePlaceOfTheLastBodyAfterABattle()
    {
        using var fight = new ArenaFight(project => project.With<GameSettings>(settings => settings.onlyInBattleArea = true));
        Make(Players.ActiveGroup);
        fight.Begin();
        // From here on, the friend has the group's only body. The victory takes it away too, so
        // his place must be noted before he disappears.
        fight.Player.DestroyPrefab();
        Tarv.Battle.BattleVictory();
        fight.World.Step(0.02f);
        Assert.True(HasControl(fight.Player));
    }

    /// <summary>
    /// Start and end of a fight can each wait for an event. A member who leaves during that wait
    /// must not be brought back when the battle goes on.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AMemberWhoLeavesTheGroupAsAFightBeginsOrEndsIsNotInIt(bool begins)
    {
        using var fight = new ArenaFight();
        var friend = Make(Players.ActiveGroup);
        (fight.Arena.useDefaultStart, fight.Arena.useDefaultEnd) = (false, false);
        // The default start and end are switched off, so these events run instead. Their wait of
        // 0.2 keeps the fight at its beginning or its end while the friend is removed.
        if (begins)
            fight.Arena.startEventAsset = Waiting(new BattleStartEvent(), new TarvBattleStartEvent());
        else
            fight.Arena.victoryEventAsset = Waiting(new BattleEndEvent(), new TarvBattleEndEvent());
        fight.Begin();
        if (!begins)
            Tarv.Battle.BattleVictory();
        Players.ActiveGroup.Remove(friend, setGroup: true, destroyObject: true);
        // 0.4 outlasts the wait of 0.2, so the start or the end has been completed. The fight is
        // then running if it was beginning, and over if it was ending.
        fight.World.Pass(0.4f);
        Assert.Equal((begins, false, false), (Tarv.Battle.InBattle, friend.Battle.InBattle, friend.HasBody));
    }

    /// <summary>
    /// Gives the event a single waiting step, begins with it, and stores the event in the asset.
    /// The signature accepts any pairing, so the caller must match event and asset, such as
    /// BattleEndEvent with TarvBattleEndEvent.
    /// </summary>
    private static T Waiting<T>(BaseEvent running, T asset) where T : TarvEventAsset
    {
        (running.startIndex, running.step) = (0, [new WaitStep { time = new(0.2f) }]);
        asset.SetData(running);
        return asset;
    }

    /// <summary>
    /// A change of the active group must not end the battle, although all who fought for the player
    /// leave it. The new group's members have to come in within the same change.
    /// </summary>
    [Fact]
    public void AnotherGroupCanTakeOverDuringAFight()
    {
        using var fight = new ArenaFight();
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        Combatant[] others = [Make(Players.GetGroup(1)), Make(Players.GetGroup(1)), Make(Players.GetGroup(1))];
        fight.Begin();
        StepRun.Run(new ChangeActiveGroupStep { id = 1 });
        fight.World.Step(0.02f);
        // Three are available and the limit is 2, so the first two fight and the third stays
        // outside without a body.
        Assert.Equal([true, true, false], others.Select(static other => other.Battle.InBattle && other.HasBody));
        Assert.Equal((true, false, false), (Tarv.Battle.IsBattleRunning, fight.Player.Battle.InBattle, fight.Player.HasBody));
        Assert.True(HasControl(others[0]));
    }

    [Fact]
    public void AMemberCanMoveToAnInactiveGroup()
    {
        using var fight = new ArenaFight();
        // The friend has the enemy's id, so the step below, which searches by id, can't pick the
        // hero instead.
        var friend = ArenaFight.Make(ArenaFight.Enemy, Players.ActiveGroup);
        var rests = Players.GetGroup(1);
        fight.Begin();
        StepRun.Run(new JoinActiveGroupStep
        {
            groupSelection = new() { origin = GroupSelectionType.PlayerGroupID, playerGroupID = new(1) }, id = ArenaFight.Enemy, otherGroup = true,
        });
        // One member remains in the active group, and the friend leads the other group, which was
        // empty before. As that group doesn't play, he also loses his body and his place in the
        // fight.
        Assert.Equal((1, friend), (Players.ActiveGroup.Size, rests.FieldLeader));
        Assert.False(friend.HasBody || friend.Battle.InBattle);
    }

    /// <summary>
    /// The inactive group has just lost its leader. The friend who joins is then the only member with a body,
    /// but must not become the leader because of that.
    /// </summary>
    [Fact]
    public void AMemberWhoJoinsAnInactiveGroupDoesNotLeadIt()
    {
        using var fight = new ArenaFight();
        var (friend, rests) = (Make(Players.ActiveGroup), Players.GetGroup(1));
        Combatant[] others = [Make(rests), Make(rests)];
        // The second member is made leader only to be removed in the next line. This leaves a
        // group that has to find a new leader among those who have no body.
        rests.SetLeader(others[1], moveOldBack: false);
        rests.Remove(others[1], setGroup: true, destroyObject: true);
        // The fight gives the friend his body, so he enters the other group as its only visible
        // member.
        fight.Begin();
        rests.Join(friend);
        Assert.Equal((others[0], false), (rests.Leader, others[0].HasBody));
    }

    /// <summary>
    /// The last member of a group moves to the active one, and the emptied group is then removed.
    /// What it owned must go along and not disappear with it.
    /// </summary>
    [Fact]
    public void WhenGroupsUniteTheirInventoriesDoToo()
    {
        using var fight = new ArenaFight();
        var (second, friend) = (Players.GetGroup(1), Make(Players.GetGroup(1)));
        // This member joins and leaves at once, so the group also has somebody inactive when it is
        // dissolved.
        second.Leave(Make(second));
        second.Inventory.AddMoney(0, 30);
        Players.ActiveGroup.Join(friend);
        Players.RemoveGroup(1);
        // Exactly 30 shows that the money was neither lost nor added twice on the way through Join
        // and RemoveGroup.
        Assert.Equal(30, Players.ActiveGroup.Inventory.GetMoney(0));
    }

    /// <summary>
    /// The whole active group joins another group, which then becomes the active one. Nobody from that group is in the scene yet.
    /// </summary>
    [Fact]
    public void IfEverybodyJoinsTheOtherGroupItsPlayerAppearsWhereTheyStood()
    {
        using var fight = new ArenaFight();
        var other = Make(Players.GetGroup(1));
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        // After this call, the active group is empty until the next line changes it. The place at
        // x = 3 has to be kept over that gap.
        Players.GetGroup(1).Join(fight.Player);
        Players.SetActiveGroup(1);
        fight.World.Step(0.02f);
        Assert.True(HasControl(other));
        Assert.Equal(3, other.SpawnedObject!.Transform.Position.X);
    }

    /// <summary>
    /// With nobody left in the active group, there is no body to take the position from. It has to
    /// be remembered, and also saved, until a group with members becomes active.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnotherGroupAppearsWhereTheLastMemberLeft(bool isLoaded)
    {
        using var fight = new ArenaFight();
        Make(Players.GetGroup(1));
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        Players.ActiveGroup.Remove(fight.Player, setGroup: true, destroyObject: true);
        // The frame ends here and the body is really gone, so the place can only come from memory.
        fight.World.Step(0.02f);
        if (isLoaded)
            Players.LoadGame(Players.SaveGame());
        Players.SetActiveGroup(1);
        fight.World.Step(0.02f);
        var player = Players.ActiveGroup.FieldLeader!;
        Assert.True(HasControl(player));
        Assert.Equal(3, player.SpawnedObject!.Transform.Position.X);
    }

    /// <summary>For example, an event taxes all players of a board game in turn, and some of them have no members left.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheGroupReappearsAfterEmptyGroupsHaveBeenActive(bool isLoaded)
    {
        using var fight = new ArenaFight();
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        Players.SetActiveGroup(1);
        // The second change starts from a group that has no body itself. It must pass on the
        // remembered place and not overwrite it with nothing.
        Players.SetActiveGroup(2);
        fight.World.Step(0.02f);
        if (isLoaded)
            Players.LoadGame(Players.SaveGame());
        Players.SetActiveGroup(0);
        fight.World.Step(0.02f);
        var player = Players.ActiveGroup.FieldLeader!;
        Assert.True(HasControl(player));
        Assert.Equal(3, player.SpawnedObject!.Transform.Position.X);
    }

    /// <summary>An event has changed to an empty group. The next scene is a map, where no figure should appear.</summary>
    [Fact]
    public void ThePlaceOfAnEmptyGroupIsForgottenInTheNextScene()
    {
        // Declared before the fight, because using declarations are disposed of in reverse order:
        // the fight ends while its scene files still exist.
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "map"));
        Players.SetActiveGroup(1);
        var road = fight.World.Add("Road").Add<SceneChanger>();
        road.target = [new("map", -1)];
        road.StartEvent(null);
        fight.World.Pass(3, frame: 0.05f);
        Players.SetActiveGroup(0);
        // The name of the scene is compared as well, since a missing body would prove nothing if
        // the change of scenes hadn't taken place.
        Assert.Equal(("map", false), (Scenes.Active.Name, fight.Player.HasBody));
    }

    /// <summary>
    /// The removal of the last fighter loses the battle. His place must survive the end of that
    /// battle and still be known when another group becomes active.
    /// </summary>
    [Fact]
    public void AnotherGroupAppearsWhereTheLastMemberLeftALostFight()
    {
        using var fight = new ArenaFight();
        var other = Make(Players.GetGroup(1));
        fight.Begin();
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        Players.ActiveGroup.Remove(fight.Player, setGroup: true, destroyObject: true);
        fight.World.Pass(0.4f);
        // The fight must be over at this point. Otherwise the other group would take over within
        // it, which is a different case.
        Assert.False(Tarv.Control.InBattle);
        Players.SetActiveGroup(1);
        Assert.True(HasControl(other));
        Assert.Equal(3, other.SpawnedObject!.Transform.Position.X);
    }

    /// <summary>The last member has left, and an event then takes the player to another scene, where another group becomes active.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnotherGroupAppearsWhereAnEmptyOneShouldHaveAppeared(bool isLoaded)
    {
        using var fight = new ArenaFight(fighters: static fighter => fighter.spawnOffset = new(0, 1, 0));
        Make(Players.GetGroup(1));
        Players.ActiveGroup.Remove(fight.Player, setGroup: true, destroyObject: true);
        // Nobody is there who could appear, so this call only leaves the place where somebody
        // should.
        Players.SpawnPlayer(position: new(5, 0, 0));
        if (isLoaded)
            Players.LoadGame(Players.SaveGame());
        Players.SetActiveGroup(1);
        // The remembered place is 5, 0, 0, and the offset of 0, 1, 0 is added once. If the offset
        // were stored with the place, y would be 2.
        Assert.Equal(new(5, 1, 0), Players.ActiveGroup.FieldLeader!.SpawnedObject!.Transform.Position);
    }

    /// <summary>
    /// Steps for the active group also accept somebody from another group. He must then be taken
    /// out of his own group, whose size falls from 1 to 0.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AMemberWhoBecomesThePlayerOrIsDeletedLeavesItsOldGroup(bool becomesPlayer)
    {
        using var fight = new ArenaFight();
        var (rests, other) = (Players.GetGroup(1), Make(Players.GetGroup(1)));
        StepRun.Run(becomesPlayer ? new SetPlayerStep { actor = true, usedObject = StepRun.The("they") }
            : new LeaveActiveGroupStep { actor = true, usedObject = StepRun.The("they"), delete = true }, [other]);
        Assert.Equal((0, becomesPlayer), (rests.Size, HasControl(other)));
    }

    /// <summary>A tamer leads his beasts without fighting himself. When the one that fights leaves, the next one only takes its place.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AHiddenPlayerStaysThePlayerWhenTheLastFighterLeaves(bool isDeleted)
    {
        using var fight = new ArenaFight();
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var (tamer, group) = (fight.Player, fight.Player.Group);
        // Hiding the tamer frees the only place in the battle group, so this has to happen before
        // the others are made: the first then gets the place, and the second has to wait.
        group.HideMember(tamer);
        var (fighter, reserve) = (Make(group), Make(group));
        if (isDeleted)
            group.Remove(fighter, setGroup: true, destroyObject: true);
        else
            group.Leave(fighter, destroyObject: true);
        Assert.Equal([reserve], group.GetBattle());
        // The reserve moves up in the battle group, but no fight is running, so he needs no body.
        // The controls stay with the tamer.
        Assert.Equal((true, false), (HasControl(tamer), reserve.HasBody));
    }

    /// <summary>
    /// Being hidden must not outlast membership. After his return, the friend has to be listed
    /// among those who can be brought into a fight.
    /// </summary>
    [Fact]
    public void AMemberWhoWasHiddenCanFightAfterReturning()
    {
        using var fight = new ArenaFight();
        var (group, friend) = (Players.ActiveGroup, Make(Players.ActiveGroup));
        group.HideMember(friend);
        group.Leave(friend);
        group.Join(friend);
        group.LeaveBattle(friend, destroyObject: true);
        Assert.Equal([friend], group.GetNonBattle());
    }

    /// <summary>
    /// An enemy beside the player starts a battle only if somebody could fight it. Otherwise the
    /// battle would be lost as soon as it began.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void EnemiesAttackOnlyIfSomebodyInTheGroupFights(bool fights)
    {
        using var fight = new ArenaFight(fighters: static fighter => fighter.autoStartBattles = true);
        // The player leaves the battle group but keeps his body, so the enemy still has somebody
        // in front of it and must hold back for the right reason.
        if (!fights)
            Players.ActiveGroup.LeaveBattle(fight.Player, destroyObject: false);
        ArenaFight.Make(ArenaFight.Enemy, new(1)).Spawn(new(0, 0, 1));
        fight.World.Step(0.02f);
        fight.World.Step(0.02f);
        Assert.Equal(fights, Tarv.Control.InBattle);
    }

    /// <summary>
    /// With this setting, a battle would be lost at once while the leader is dead, even though a
    /// living friend stands beside him.
    /// </summary>
    [Fact]
    public void EnemiesDoNotAttackADeadLeaderWhoseDeathLosesBattles()
    {
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section => section.realTime.defeatPlayerDead = true),
            fighters: static fighter => fighter.autoStartBattles = true);
        Make(Players.ActiveGroup).Spawn(new(3, 0, 0));
        ArenaFight.Kill(fight.Player);
        ArenaFight.Make(ArenaFight.Enemy, new(1) { BattleType = BattleSystemType.RealTime }).Spawn(new(0, 0, 1));
        // Battles are counted because a battle that starts and is lost immediately would leave
        // InBattle false, as if nothing had happened.
        var battles = 0;
        Tarv.Battle.BattleStarted += () => battles++;
        Pass();
        Assert.Equal((0, false), (battles, Tarv.Control.InBattle));
        // The counter-check: once the hero is alive again, the same enemy attacks, exactly once.
        // So it was only his death that held it back.
        fight.Player.Status.Regenerate(revive: true);
        Pass();
        Assert.Equal((1, true), (battles, Tarv.Control.InBattle));

        void Pass() => fight.World.Pass(0.4f);
    }

    /// <summary>No battle can begin while the screen fades. But each attempt would leave an arena that stands in every later scene.</summary>
    [Fact]
    public void EnemiesDoNotAttackWhileThePlayerLeavesTheScene()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(fighters: static fighter => fighter.autoStartBattles = true, world: ArenaFight.Open(files, "field", "town"));
        var gate = fight.World.Add("Gate").Add<SceneChanger>();
        gate.target = [new("town", -1)];
        // The change of scenes begins before the enemy appears, so the enemy finds the player
        // while the screen is already fading.
        gate.StartEvent(null);
        ArenaFight.Make(ArenaFight.Enemy, new(1)).Spawn(new(0, 0, 1));
        fight.World.Pass(1.2f);
        Assert.Equal("town", Scenes.Active.Name);
        Assert.Empty(fight.World.FindAll<BattleComponent>());
    }

    /// <summary>
    /// Destroying an object also destroys its children. A rider attached to the horse has to be
    /// released first, or the player would vanish with it.
    /// </summary>
    [Fact]
    public void ARiderStaysWhenTheHorseDisappears()
    {
        using var fight = new ArenaFight();
        var horse = Make(Players.ActiveGroup);
        horse.Spawn(new(3, 0, 0));
        var rider = fight.Player.SpawnedObject!;
        rider.Transform.Parent = horse.SpawnedObject!.Transform;
        horse.DestroyPrefab();
        fight.World.Step(0.02f);
        Assert.Equal((false, true, null), (horse.HasBody, rider.IsAlive(), rider.Transform.Parent));
    }

    /// <summary>
    /// Fighters turn to their opponents when they join. A part attached to another fighter's body
    /// must keep its own place and angle, or the figure would come apart.
    /// </summary>
    [Fact]
    public void AHeadThatJoinsTheDragonsFightStaysOnItsNeck()
    {
        using var fight = new ArenaFight(fighters: static fighter => fighter.joinLookAt = true);
        var dragon = fight.Begin(1)[0];
        var head = fight.World.Add("Head");
        head.Transform.Parent = dragon.SpawnedObject!.Transform;
        (head.Transform.LocalPosition, head.Transform.LocalEulerAngles) = (new(0, 5, 1), new(0, 70, 0));
        var part = head.Add<AddCombatant>();
        (part.factionID, part.combatantSetting.id) = (1, ArenaFight.Enemy);
        // The component needs a frame to create its combatant, which the next line reads.
        fight.World.Step(0.02f);
        Tarv.Battle.Join(head.Get<CombatantComponent>()!.combatant!);
        Assert.Equal(new(0, 5, 1), head.Transform.LocalPosition);
        Assert.Equal(70, head.Transform.LocalEulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// When both sides are turned to each other, the tail may only move along with the dragon.
    /// Turned by itself, it would lose its local angle of 180 degrees and face the player.
    /// </summary>
    [Fact]
    public void ADragonsTailStaysBehindItWhenBothSidesTurnToEachOther()
    {
        using var fight = new ArenaFight();
        var dragon = fight.Begin(1)[0];
        var tail = fight.World.Add("Tail");
        tail.Transform.Parent = dragon.SpawnedObject!.Transform;
        tail.Transform.LocalPosition = new(0, 0, -1);
        tail.Transform.LocalEulerAngles = new(0, 180, 0);
        var part = tail.Add<AddCombatant>();
        (part.factionID, part.combatantSetting.id) = (1, ArenaFight.Enemy);
        fight.World.Step(0.02f);
        Tarv.Battle.Join(tail.Get<CombatantComponent>()!.combatant!);
        Tarv.Battle.SetLooks(null);
        Assert.Equal(180, tail.Transform.LocalEulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// A combatant who is attached to another's body can't outlive it, neither as an object in the
    /// scene nor in the list of combatants.
    /// </summary>
    [Fact]
    public void AHeadThatBelongsToTheDragonsFigureDisappearsWithIt()
    {
        using var fight = new ArenaFight();
        var dragon = Make(new(1));
        dragon.Spawn(new(3, 0, 0));
        var head = fight.World.Add("Head");
        head.Transform.Parent = dragon.SpawnedObject!.Transform;
        var part = head.Add<AddCombatant>();
        (part.factionID, part.combatantSetting.id) = (1, ArenaFight.Enemy);
        fight.World.Step(0.02f);
        fight.World.Step(0.02f);
        // Both are registered: the dragon and its head. Without this check, the empty list at the
        // end could mean that the head never became a combatant.
        Assert.Equal(2, Tarv.Game.Combatants.GetAll().Count(static one => one.Group.FactionID == 1));
        dragon.DestroyPrefab();
        fight.World.Step(0.02f);
        fight.World.Step(0.02f);
        Assert.False(head.IsAlive());
        Assert.DoesNotContain(Tarv.Game.Combatants.GetAll(), static one => one.Group.FactionID == 1);
    }

    /// <summary>
    /// A fight without anyone on the player's side has to be decided at once, or the game would
    /// wait in a battle in which nobody can act.
    /// </summary>
    [Fact]
    public void AFightWithNobodyOnThePlayersSideIsLost()
    {
        using var fight = new ArenaFight();
        Players.ActiveGroup.LeaveBattle(fight.Player, destroyObject: false);
        fight.Begin();
        fight.World.Step(0.02f);
        Assert.Equal((BattleOutcome.Defeat, false), (fight.Arena.Outcome, Tarv.Control.InBattle));
    }

    /// <summary>
    /// The outcome may be decided only after the death event has run, because that event can still
    /// bring in a successor. This has to hold for the four battle systems listed here.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void TheBattleGoesOnIfAScriptReplacesTheLastFighterAtHisDeath(BattleSystemType type)
    {
        var fall = new BattleEvent().WithSteps(new WaitStep { time = new(0.5f) }, EventsInTests.Call(nameof(Successor.StepIn)));
        using var fight = new ArenaFight(type: type, fighters: fighter => (fighter.animateDeath, fighter.deathEvent) = (true, [new() { evt = fall }]));
        var reserve = Make(Players.ActiveGroup);
        Players.ActiveGroup.SetBattleGroup([fight.Player]);
        // The script has to be on the fallen fighter's own body, since StepIn finds the combatant
        // through the object it belongs to.
        fight.Player.SpawnedObject!.Add<Successor>();
        var enemy = fight.Begin()[0];
        ArenaFight.Kill(fight.Player, by: enemy);
        // Long enough for the wait of 0.5 and the call after it, and for a defeat to show if the
        // battle had been judged too early.
        fight.World.Pass(1);
        Assert.Equal((BattleOutcome.None, true, true), (fight.Arena.Outcome, reserve.Battle.InBattle, reserve.HasBody));
    }

    /// <summary>
    /// Stands for a game's own script that the death event calls by the name of its method. It
    /// replaces the fallen fighter with the first living member who isn't in the battle group, so a
    /// test has to provide one.
    /// </summary>
    private class Successor : Script
    {
        public void StepIn()
        {
            var fallen = ComponentHelper.GetCombatant(WorldObject)!;
            fallen.Group.ChangeBattle(fallen, fallen.Group.GetNonBattle().Find(static next => !next.Dead));
        }
    }

    /// <summary>In battles, a letter distinguishes enemies of the same kind.</summary>
    [Fact]
    public void ACaughtEnemyLosesTheLetterInItsName()
    {
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section => section.enemyCounter = EnemyCounting.Letters));
        // Two enemies of one kind are needed, since a single one has nobody to be distinguished
        // from.
        var beast = fight.Begin(2)[1];
        // Confirms that the name was changed in the fight at all. Otherwise the last assert would
        // hold even if Join did nothing to it.
        Assert.NotEqual("Ronin", beast.GetName());
        Players.ActiveGroup.Join(beast);
        Assert.Equal("Ronin", beast.GetName());
    }
}
