/*
 * Plays whole scenes through `Played` and checks how the people of the meadow hunt, flee, fight,
 * follow and return. A test usually opens the scene, lets `Meet` put the player in front of
 * somebody, passes time and then reads the result from the static `Tarv` state. `Hero`, `Find` and
 * `Place` look things up at each use, so they still fit after a scene has been loaded again. Many
 * waits are loops with a limit, so a state that never comes ends in a failed assertion. Several
 * tests move people by hand or end a battle directly to reach the moment that they are about.
 */
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the people on the north meadow. Each of them behaves differently.</summary>
public class MeadowTests
{
    private static Transform Hero => Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;

    /// <summary>
    /// Throws if nobody or more than one combatant has this ID, so it can't be used to ask whether
    /// somebody is gone. `Robbers` below filters the list for that.
    /// </summary>
    internal static Combatant Find(CombatantID who) => Tarv.Game.Combatants.GetAll().Single(combatant => combatant.Setting.ID == (int)who);

    private static Vector3 Place(Combatant combatant) => combatant.SpawnedObject!.Transform.Position;

    private static float Distance(Combatant combatant) => VectorHelper.Distance(Place(combatant), Hero.Position, ignoreHeightDistance: true);

    /// <summary>
    /// Puts the player in front of a combatant, who can see him there, and returns the combatant. The distance is in metres.
    /// </summary>
    private static Combatant Meet(Played meadow, CombatantID who, float distance)
    {
        // Time passes before the lookup, so that the people are there to be found, and again after
        // the move, so that the other can react. The player is moved but not turned.
        meadow.Pass(0.5f);
        var other = Find(who);
        Hero.Position = Place(other) + other.SpawnedObject!.Transform.Forward * distance;
        meadow.Pass(0.1f);
        return other;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheHighwaymanHuntsThePlayerAndTheFightBeginsWhereTheyMeet(bool comesFromBehind)
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 8);
        // `Facing` gives the direction from the hunter to the player. Unchanged, it turns the
        // player's back to the hunter; turned by 180 degrees, it makes him look at the hunter.
        Hero.Rotation = VectorHelper.Facing(Place(hunter), Hero.Position) * Maths.AngleAxis(comesFromBehind ? 0 : 180, Vector3.UnitY);
        meadow.Pass(0.5f);
        Assert.Equal((MoveAIMode.Hunt, "！"), (hunter.MoveAI!.Mode, hunter.SpawnedObject!.InChildren<SceneText>()!.Text));
        // Waits up to ten seconds for the hunter to arrive. The battle is entered first and runs a
        // little later, hence the further pause before the checks.
        for (var i = 0; i < 100 && !Tarv.Battle.InBattle; i++)
            meadow.Pass(0.1f);
        meadow.Pass(2.5f);
        Assert.True(Tarv.Battle is { IsBattleRunning: true, IsRealTime: true });
        Assert.InRange(Distance(hunter), 1.2f, 2.5f);
        // Holds in both cases, so a player who was approached from behind must have been turned
        // round.
        Assert.InRange(Maths.Angle(Hero.Forward, Place(hunter) - Hero.Position), 0, 20);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>At first, the player has as little health as after a lost duel.</summary>
    [Fact]
    public void NobodyHuntsAPlayerWithLittleHealth()
    {
        using var meadow = new Played("Meadow");
        var life = Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health];
        // 25 is too little to be hunted and 60 is enough. The limit itself lies somewhere between
        // them and isn't tested.
        life.SetValue(25);
        var hunter = Meet(meadow, CombatantID.Highwayman, 6);
        meadow.Pass(2);
        Assert.NotEqual(MoveAIMode.Hunt, hunter.MoveAI!.Mode);
        life.SetValue(60);
        // The highwayman may have walked on in the meantime, so the player is put before his eyes
        // again.
        Meet(meadow, CombatantID.Highwayman, 6);
        meadow.Pass(0.5f);
        Assert.Equal(MoveAIMode.Hunt, hunter.MoveAI.Mode);
    }

    /// <summary>The camera used to tilt towards a combatant before anybody had acted.</summary>
    [Fact]
    public void TheCameraStaysLevelWhenAFightBegins()
    {
        using var meadow = new Played("Meadow");
        Meet(meadow, CombatantID.Highwayman, 5);
        for (var i = 0; i < 80; i++)
        {
            meadow.Pass(0.05f);
            // 0.3 allows a tilt of about 17 degrees up or down. The check runs every 0.05 s for
            // four seconds, since a short swing would be missed if only the end were looked at.
            Assert.InRange(Camera.Main!.Transform.Forward.Y, -0.3f, 0.3f);
        }
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>
    /// In the first fight, the board stands between the camera and the highwayman. In the second one, it stands behind the player, and used
    /// to push the camera into his head.
    /// </summary>
    [Theory]
    [InlineData(7, 17.8f, 6.2f, 18.6f)]
    [InlineData(7.2f, 18.6f, 6.1f, 18.6f)]
    public void TheNoticeBoardHidesNoFighter(float x, float z, float playerX, float playerZ)
    {
        using var meadow = new Played("Meadow");
        var highwayman = Find(CombatantID.Highwayman);
        // The two stand about 1.1 m apart in both cases, close enough for the fight to begin on
        // its own during the next four seconds.
        highwayman.SpawnedObject!.Transform.Position = new(x, 0, z);
        Hero.Position = new(playerX, 0, playerZ);
        meadow.Pass(4);
        Assert.True(Tarv.Battle.IsBattleRunning);
        var eye = World.Current.Drawing.Views[0].Position;
        Assert.InRange(Vector3.Distance(eye, Hero.Position), 3, 8);
        // Takes the layers that stop the camera and clears the bit of the faded layer, so an
        // object that has been faded out may stand in the way. The lines start 1.4 m above the
        // ground, since lines from the feet would say little about whether a fighter can be seen.
        var walls = Camera.Main!.WorldObject.Get<CollisionCamera>()!.layerMask & ~(1 << Wanderer.FadedLayer);
        foreach (var fighter in new[] { Hero.Position, Place(highwayman) })
            Assert.False(Physics.CastLine(fighter + 1.4f * Vector3.UnitY, eye, out _, walls));
    }

    [Fact]
    public void OnlookersStepBehindTheOpponent()
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 6);
        var lookers = new[] { Find(CombatantID.Watchman), Find(CombatantID.WatchBoy) };
        for (var i = 0; i < 100 && !Tarv.Battle.InBattle; i++)
        {
            // Puts both onlookers two metres behind the player, on the side away from the hunter,
            // again and again until the battle begins. Otherwise they could have walked off before
            // they had any reason to make room.
            foreach (var one in lookers)
                one.SpawnedObject!.Transform.Position = Hero.Position - Vector3.Normalize(Place(hunter) - Hero.Position) * 2;
            meadow.Pass(0.1f);
        }
        meadow.Pass(4);
        var ring = Tarv.Battle.BattleArena!.WorldObject.Transform;
        // Measured in the ring's own coordinates, so the result doesn't depend on where the arena
        // lies or how it is turned.
        Assert.All(lookers, one => Assert.True(ring.PointToLocal(Place(one)).Z > 3, $"An onlooker stands at {ring.PointToLocal(Place(one))} in the ring."));
    }

    [Fact]
    public void TheVictorDoesNotTurnFromTheFallenToAnOnlooker()
    {
        using var meadow = new Played("Meadow");
        var thrower = Meet(meadow, CombatantID.FireThrower, 0.9f);
        meadow.Pass(3);
        Assert.True(Tarv.Battle.InBattle);
        // The attacker is set before the death, so that the player counts as the one who struck
        // last.
        thrower.Battle.SetAttackedBy(Tarv.Game.ActiveGroup.Leader!);
        thrower.Death();
        // Keeps an onlooker right behind the player for two seconds. A player who turned to him
        // would end far outside the 30 degrees.
        for (var i = 0; i < 20; i++, meadow.Pass(0.1f))
            Find(CombatantID.Runaway).SpawnedObject!.Transform.Position = Hero.Position - Hero.Forward * 2;
        Assert.InRange(Maths.Angle(Hero.Forward, Place(thrower) - Hero.Position), 0, 30);
    }

    [Theory]
    [InlineData(BattleOutcome.Defeat)]
    [InlineData(BattleOutcome.Escape)]
    public void AHighwaymanWhoHasNotFallenStaysAndHuntsAgainAfterAWhile(BattleOutcome outcome)
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 0.9f);
        meadow.Pass(3);
        Assert.True(Tarv.Battle.IsBattleRunning);
        Tarv.Battle.EndBattle(outcome);
        // The truce is timed from the moment the arena has gone. Eight seconds later there must be
        // no fight yet, and after twelve there must be one.
        for (var i = 0; i < 200 && Tarv.Battle.BattleArena.IsAlive(); i++)
            meadow.Pass(0.05f);
        meadow.Pass(8);
        Assert.Equal((false, true), (Tarv.Battle.InBattle, hunter.SpawnedObject.IsAlive()));
        // He is still facing the player, and attacks as soon as the truce is over.
        meadow.Pass(4);
        Assert.True(Tarv.Battle.InBattle);
    }

    /// <summary>Winners used to glide over the ground in the pose in which they had stopped after the fight.</summary>
    [Theory]
    [InlineData(BattleOutcome.Victory)]
    [InlineData(BattleOutcome.Defeat)]
    public void TheWinnerOfAFightWalksOnWithHisLegs(BattleOutcome outcome)
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 0.9f);
        meadow.Pass(3);
        // After a victory the player's figure is watched, after a defeat the highwayman's.
        var winner = (outcome == BattleOutcome.Victory ? Hero.WorldObject : hunter.SpawnedObject!).InChildren<StateAnimator>()!;
        Tarv.Battle.EndBattle(outcome);
        meadow.Pass(2);
        Assert.Equal("Victory", winner.GetState());
        // Closes the texts after the fight, since the player can't walk until he may interact
        // again.
        for (var i = 0; i < 20 && !Tarv.Control.CanInteract; i++)
            meadow.Press(Key.Return);
        // The highwayman walks about again when he no longer sees the player.
        Hero.Position = new(0, 0, -15);
        // No release follows, so the player keeps walking. The highwayman needs no key and sets
        // off by himself.
        if (outcome == BattleOutcome.Victory)
            World.Current.Press(Key.W);
        for (var i = 0; i < 200 && winner.GetFloat("Forward") < 1; i++)
            meadow.Pass(0.1f);
        meadow.Pass(0.5f);
        // Walking is part of the state "Idle" and shows in the value of "Forward", which has just
        // reached 1. A winner who glided would still be in "Victory".
        Assert.Equal("Idle", winner.GetState());
    }

    [Fact]
    public void LoadingAJourneyAddsNoVariablesToIt()
    {
        using var meadow = new Played("Meadow");
        var saved = Tarv.Game.Variables.GetStringKeys();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        meadow.Pass(3);
        // Both lists are sorted, because a different order after loading would be no error.
        Assert.Equal(saved.Order(), Tarv.Game.Variables.GetStringKeys().Order());
    }

    /// <summary>
    /// The player doesn't have to fight the same highwayman on each walk. The others stay, since the porter's errand asks for two robbers.
    /// </summary>
    [Fact]
    public void ABeatenHighwaymanStaysAwayUntilTheNextSeason()
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 0.9f);
        meadow.Pass(3);
        Assert.True(Tarv.Battle.IsBattleRunning);
        hunter.Battle.SetAttackedBy(Tarv.Game.ActiveGroup.Leader!);
        hunter.Death();
        // Return closes the texts, and a second passes after each press, until the arena is gone.
        for (var i = 0; i < 30 && Tarv.Battle.BattleArena.IsAlive(); i++, meadow.Pass(1))
            meadow.Press(Key.Return);
        Assert.Equal([CombatantID.Runaway, CombatantID.FireThrower], Robbers());
        meadow.Restart("Meadow");
        meadow.Pass(3);
        Assert.Equal([CombatantID.Runaway, CombatantID.FireThrower], Robbers());

        // The journey ends in spring, the season in which he was beaten.
        foreach (var victory in new[] { GameVariables.Won("level1"), GameVariables.CameDown })
        {
            Tarv.Game.Variables.Set(victory, true);
            Scenes.Load("Meadow");
            meadow.Pass(1);
            Assert.Equal([CombatantID.Highwayman, CombatantID.Runaway, CombatantID.FireThrower], Robbers());
        }

        // The range relies on the order of `CombatantID`: a member added between the highwayman
        // and the fire thrower would be counted as a robber. Sorting makes the result independent
        // of the order in which they appeared.
        static CombatantID[] Robbers() =>
            [.. Tarv.Game.Combatants.GetAll().Select(static one => (CombatantID)one.Setting.ID).Where(static who => who is >= CombatantID.Highwayman and <= CombatantID.FireThrower).Order()];
    }

    [Fact]
    public void NobodyHuntsAPlayerWhoReadsAtTheBarrier()
    {
        using var meadow = new Played("Meadow");
        var hunter = Meet(meadow, CombatantID.Highwayman, 5);
        // Here the barrier shows its text. The hunter's place is noted 0.3 s later and must be
        // exactly the same after three seconds, so not even a small step is allowed.
        Hero.Position = new(0, 0, 20.5f);
        meadow.Pass(0.3f);
        var place = Place(hunter);
        meadow.Pass(3);
        Assert.Equal((false, place), (Tarv.Control.CanInteract, Place(hunter)));
    }

    /// <summary>
    /// The meadow begins with a message, which stops everybody immediately. People who appeared above the ground
    /// would hang in the air until the message is closed.
    /// </summary>
    [Fact]
    public void PeopleWhoAppearDuringATextStandOnTheGround()
    {
        // Starts in the town, so that the variable is already set when the meadow is loaded and
        // its people appear.
        using var meadow = new Played("Town");
        Tarv.Game.Variables.Set(GameVariables.Won("level1"), true);
        Scenes.Load("Meadow");
        meadow.Pass(2);
        // Proves that the text is open. Without it, the people would have had time to fall to the
        // ground and the height would show nothing.
        Assert.False(Tarv.Control.CanInteract);
        Assert.InRange(Place(Find(CombatantID.WatchBoy)).Y, -0.05f, 0.05f);
    }

    /// <summary>Between the fence and the border used to be a strip of ground, which the player reached round both ends of the fence.</summary>
    [Fact]
    public void NobodyGetsBehindTheFenceAtTheBarrier()
    {
        using var meadow = new Played("Meadow");
        // Without this, the barrier's text could interrupt the walk.
        meadow.Find("Barrier").Active = false;
        var (fence, mover) = (meadow.Find("Place/place-fence").Transform.Position.Z, Hero.WorldObject.Get<CharacterMover>()!);
        for (var x = -10f; x <= 10; x++)
            for (var aside = -1; aside <= 1; aside++)
            {
                Hero.Position = new(x, 0, 19);
                for (var i = 0; i < 100; i++)
                {
                    // Walks 4 m straight towards the fence, then up to 6 m along it to the left,
                    // to the right or not at all, while still pushing forwards. The small downward
                    // part keeps the player on the ground. The check follows every move, because
                    // he might slip through and come back.
                    mover.Move(new(i < 40 ? 0 : 0.1f * aside, -0.05f, 0.1f));
                    Assert.True(Hero.Position.Z < fence, $"From {x}, the player gets to {Hero.Position}.");
                }
            }
    }

    /// <summary>In older versions, the journey could be saved behind the fence.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-2.9f)]
    public void APlayerWhoSavedBehindTheFenceStandsInFrontOfItAndCanWalkAway(float x)
    {
        using var meadow = new Played("Meadow");
        meadow.Find("Barrier").Active = false;
        Hero.Position = new(x, 0, 22.2f);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        meadow.Pass(3);
        for (var i = 0; i < 10 && !Tarv.Control.CanInteract; i++, meadow.Pass(1))
            meadow.Press(Key.Return);
        // Turns the camera so that W leads away from the fence, towards smaller Z. From 22.2, he
        // must get to 18 or less.
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 180;
        meadow.Hold(Key.W, 2);
        Assert.InRange(Hero.Position.Z, 5, 18);
    }

    [Fact]
    public void TheGiantRunsAway()
    {
        using var meadow = new Played("Meadow");
        var coward = Meet(meadow, CombatantID.Runaway, 5);
        meadow.Pass(2);
        Assert.Equal(MoveAIMode.Flee, coward.MoveAI!.Mode);
        // He starts 5 m away, so he has to gain more than 4 m in about two seconds.
        Assert.True(Distance(coward) > 9, $"The giant is only {Distance(coward)} m away.");
    }

    [Theory]
    [InlineData(11)]
    [InlineData(3)]
    public void TheFireThrowerKeepsAThrowsDistance(float distance)
    {
        using var meadow = new Played("Meadow");
        var thrower = Meet(meadow, CombatantID.FireThrower, distance);
        meadow.Pass(5);
        Assert.InRange(Distance(thrower), 5.5f, 9);
    }

    [Fact]
    public void TheWatchmanPatrolsTheRoadAndHisBoyFollowsHim()
    {
        using var meadow = new Played("Meadow");
        meadow.Pass(0.5f);
        var (watch, boy) = (Find(CombatantID.Watchman), Find(CombatantID.WatchBoy));
        // The start values lie outside the road, so the first measurement replaces both.
        float lowest = 99, highest = -99;
        for (var second = 0; second < 70; second++)
        {
            meadow.Pass(1);
            lowest = float.Min(lowest, Place(watch).Z);
            highest = float.Max(highest, Place(watch).Z);
            // The boy gets five seconds to catch up before his distance counts.
            Assert.True(second < 5 || Vector3.Distance(Place(watch), Place(boy)) < 4, $"after {second} s: {Place(watch)} {Place(boy)}");
        }
        Assert.True(lowest < -13 && highest > 13, $"The watchman only walks from {lowest} to {highest}.");
        Assert.False(Tarv.Battle.InBattle);
    }

    /// <summary>The player presses only Return, which chooses an attack in each of his turns, and wins.</summary>
    [Fact]
    public void TheFightAgainstTheFireThrowerIsTurnBased()
    {
        using var meadow = new Played("Meadow");
        // The quest must be there before the fight, or the victory couldn't be counted for it
        // below.
        Tarv.Game.Quests.AddQuest((int)QuestID.Robbers);
        var thrower = Meet(meadow, CombatantID.FireThrower, 0.9f);
        // Goes on while a text or the fight holds the player, or the thrower is still in the list,
        // so the reward has been given when the loop ends.
        for (var i = 0; i < 400 && (!Tarv.Control.CanInteract || Tarv.Game.Combatants.GetAll().Contains(thrower)); i++)
        {
            meadow.Press(Key.Return);
            meadow.Pass(0.4f);
        }
        Assert.Equal(1, Assert.Single(Tarv.Game.Quests.GetTask((int)QuestTaskID.BeatRobbers)!.FinishRequirements.KillCounts));
        Assert.Equal(25, Tarv.Game.ActiveGroup.Leader!.Inventory.GetMoney((int)CurrencyID.Mon));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void AFirePotFliesFromTheHandThatTookItFromTheSash()
    {
        using var meadow = new Played("Meadow");
        var thrower = Meet(meadow, CombatantID.FireThrower, 0.9f).SpawnedObject!;
        var hand = thrower.AllInChildren<Transform>().Single(static bone => bone.Name == "mixamorig:LeftHand");
        // Searches anew at each call and returns null as long as no pot exists, which is what the
        // loop below waits for.
        WorldObject? Pot() => World.Current.FindAll<Transform>().FirstOrDefault(static one => one.Name == "Fire Pot(Clone)")?.WorldObject;
        // The player defends until the opponent throws. That can take several turns, since the opponent sometimes only defends himself.
        for (var i = 0; i < 800 && Pot() == null; i++)
        {
            meadow.Pass(0.05f);
            // Keys are pressed only while the player's menu is open. Three times up and Return
            // chooses to defend.
            if (Tarv.Game.ActiveGroup.Leader!.BattleMenu?.Box is not { IsOpened: true })
                continue;
            foreach (var key in new[] { Key.Up, Key.Up, Key.Up, Key.Return })
                meadow.Press(key);
        }
        var pot = Pot()!.Transform;
        meadow.Pass(0.2f);
        // Shortly after it appears, the pot must still move with the hand. Another 0.3 s later it
        // must have left it.
        Assert.Equal(("Throws", true), (thrower.Get<StateAnimator>()!.GetState(), Vector3.Distance(hand.Position, pot.Position) < 0.15f));
        meadow.Pass(0.3f);
        Assert.InRange(Vector3.Distance(hand.Position, pot.Position), 0.5f, 3);

        // The struck player is silent, since his hit sounds like breaking clay and fire instead of a cut.
        var player = Hero.WorldObject.Get<SoundSource>()!;
        // Silences whatever the player was still playing, so that a sound found below must come
        // from the hit.
        player.Stop();
        for (var i = 0; i < 30 && Hero.WorldObject.InChildren<StateAnimator>()!.GetState() != "Damage"; i++)
            meadow.Pass(0.02f);
        Assert.Equal((true, false), (meadow.Find("Broken Pot(Clone)").Get<SoundSource>()!.IsPlaying, player.IsPlaying));
        meadow.Pass(3);
        Assert.DoesNotContain(World.Current.Objects, static thing => thing.Name is "Broken Pot(Clone)" or "Flames(Clone)" or "Fire Pot(Clone)");
    }

    [Fact]
    public void TheNorthGateLeadsToTheMeadowAndBack()
    {
        using var game = new Played("Town");
        foreach (var (gate, scene) in new[] { ("North Gate", "Meadow"), ("Town Gate", "Town") })
        {
            // The second pass starts in the meadow that the first one has led to, so the order of
            // the pairs matters. The height is set to 0 to put the player on the ground.
            Hero.Position = game.Find(gate).Transform.Position with { Y = 0 };
            game.Pass(3);
            Assert.Equal((scene, true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        }
        // Back in the town, he must stand at the gate he left by and not at another starting
        // place.
        Assert.True(Vector3.Distance(game.Find("North Gate Start").Transform.Position, Hero.Position) < 1);
    }
}
