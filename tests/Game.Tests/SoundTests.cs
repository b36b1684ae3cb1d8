/*
 * Runs scenes of the game in small steps of time and checks what can be heard in them. Most tests
 * open a scene with Played, let time go by with Pass, and then look either at the sound sources,
 * with their clips and volumes, or at the mixed output that Loudest reads. Reading the mix uses it
 * up, so some tests read once just to drop older sounds before they measure. Tests of blows attach
 * an Ear to a fighter, which records the names of sounds as they are requested. World.Current,
 * Tarv and GameManager are reached statically, so they refer to whichever world the test has
 * opened.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class SoundTests
{
    [Fact]
    public void SoundEffectsReuseTheirSourcesAndMusicRestartsOnlyOnRequest()
    {
        using var game = new Played("MainMenu");
        var manager = GameManager.getInstance();
        var player = game.Find("music").Get<musicScript>()!;
        // No time passes between these 31 requests, and each must still get a source. Since
        // asgroups has 16 entries afterwards, an entry for each click would fail the test.
        for (var i = 0; i < 31; i++)
            Assert.NotNull(manager.playSfx("click"));
        game.Pass(0.2f);
        Assert.Equal(16, player.asgroups.Count);
        Assert.True(manager.isPlayingSfx("click"));

        var music = manager.bgMusic!;
        // Marks the place in the track. A restart would put Time back near 0, so a value of at
        // least 3 shows that playMusic with false let the music run on.
        music.Time = 3;
        manager.playMusic("bgmusic", false);
        Assert.True(music.Time >= 3);
        manager.playMusic("bgmusic", true);
        // The same source must be used again, not a new one, and its time must be back at the
        // start.
        Assert.Equal((music, true), (manager.bgMusic, music.Time < 1));

        // The value 1 switches the sounds off here, whatever the name suggests, and playSfx then
        // returns null.
        GameData.instance.isSfxOn = 1;
        Assert.Null(manager.playSfx("click"));
    }

    [Fact]
    public void BothSwitchesTogetherSilenceEveryScene()
    {
        using var game = new Played("MainMenu");
        // Music is decoded on another thread, so it starts a little later.
        Assert.True(SpinWait.SpinUntil(IsHeard, 60_000));
        game.Find("ToggleMusic").Get<CanvasToggle>()!.IsOn = true;
        // With just the music switched off, something must still be audible. Otherwise the silence
        // below would not show that both switches are needed.
        Assert.True(SpinWait.SpinUntil(IsHeard, 60_000));
        game.Find("ToggleSfx").Get<CanvasToggle>()!.IsOn = true;
        foreach (var scene in new[] { "MainMenu", "level1", "level4", "StartMenu", "Dojo" })
        {
            Scenes.Load(scene);
            game.Pass(0.5f);
            IsHeard();   // skips the sounds that are still fading out
            // Passes only if every sample in this half second is exactly 0. The scene's name is
            // the message, as it tells which round failed.
            Assert.False(IsHeard(), scene);
        }
    }

    [Fact]
    public void VolumesSetInTheJournalApplyEverywhereAndAfterARestart()
    {
        using var game = new Played("MainMenu");
        (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume) = (0, 0);
        // The volumes were set before the restart, so the scenes below are silent only if the
        // values survive it.
        game.Restart("MainMenu");
        foreach (var scene in new[] { "MainMenu", "level1", "Town" })
        {
            Scenes.Load(scene);
            game.Pass(0.5f);
            // Asks for a click and for closing music in each scene, so that the silence can't come
            // from a scene in which nothing plays.
            GameManager.getInstance().playSfx("click");
            ClosingMusic.Play("victory");
            game.Pass(0.5f);
            Assert.False(IsHeard(), scene);
        }
        Scenes.Load("MainMenu");
        game.Pass(1);
        var silence = game.Find("ToggleMusic").Get<CanvasToggle>()!;
        // A music volume of 0 is shown as a switch that is on. Turning that switch off brings the
        // volume back to 1.
        Assert.True(silence.IsOn);
        silence.IsOn = false;
        Assert.Equal(1, Tarv.Game.MusicVolume);
    }

    /// <summary>A saved journey contains the volumes from the time when it was saved. The player has changed them since.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    [InlineData(1, 0.4f)]
    public void AContinuedJourneyKeepsTheVolumesThatThePlayerChoseLast(float saved, float chosen)
    {
        using var game = new Played("Town");
        (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume) = (saved, saved);
        // Keeps the journey while the volumes still have the saved values. The player's choice
        // follows after the restart, so the two differ, for example 1 in the journey and 0.4
        // chosen.
        Assert.True(Journey.Keep());
        game.Restart("MainMenu");
        (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume) = (chosen, chosen);
        game.Click("btnTown");
        game.Pass(0.6f);
        game.Press(Key.Return);
        // Looks 80 times at intervals of 0.05 seconds, which is 4 seconds in all. A check at the
        // end alone would miss volumes that jump to the saved values while the journey loads and
        // then return.
        for (var i = 0; i < 80; i++)
        {
            game.Pass(0.05f);
            Assert.Equal((chosen, chosen), (Loudness.Music!.volume, Loudness.Effects!.volume));
        }
        Assert.Equal(("Town", chosen, chosen), (Scenes.Active.Name, Tarv.Game.MusicVolume, Tarv.Game.SoundVolume));
    }

    /// <summary>Players who have switched the sound off in the title can turn it up again in the journal, and the title then shows that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheJournalTurnsUpWhatWasSwitchedOffInTheTitle(bool continues)
    {
        // When continues is true, the game has already been in Town before the title opens.
        // Otherwise btnTown is clicked in a game that began with the title.
        using var game = new Played(continues ? "Town" : "MainMenu");
        if (continues)
            game.Restart("MainMenu");
        foreach (var name in new[] { "ToggleMusic", "ToggleSfx" })
            game.Find(name).Get<CanvasToggle>()!.IsOn = true;
        game.Click("btnTown");
        game.Pass(0.6f);
        game.Press(Key.Return);
        game.Pass(4);
        Assert.Equal(("Town", 0, 0), (Scenes.Active.Name, Tarv.Game.OwnMusicVolume, Tarv.Game.OwnSoundVolume));
        Assert.False(IsHeard());
        // Turns up the music alone. In the title, ToggleMusic must then be off while ToggleSfx is
        // still on.
        Tarv.Game.MusicVolume = 0.5f;
        game.Pass(0.1f);
        Assert.True(SpinWait.SpinUntil(IsHeard, 60_000));
        game.Restart("MainMenu");
        Assert.Equal((false, true), (game.Find("ToggleMusic").Get<CanvasToggle>()!.IsOn, game.Find("ToggleSfx").Get<CanvasToggle>()!.IsOn));
    }

    /// <summary>The sound of this slider tells players how loud the game will be.</summary>
    [Fact]
    public void TheSliderForSoundsIsHeardAtItsNewVolume()
    {
        using var town = new Played("Town");
        Tarv.MenuScreens.Get((int)MenuScreenID.Options).Show();
        // Loudest measures the whole mix, so any other source would hide the sound of the slider.
        // Only Tarv.Audio stays enabled.
        foreach (var other in World.Current.FindAll<SoundSource>())
            other.Enabled = other == Tarv.Audio;
        town.Pass(0.7f);
        // Makes sure that the open menu is silent by itself, as the measurements below would
        // otherwise include more than the slider.
        Assert.Equal(0, Loudest());
        town.Press(Key.Down);
        // Ten presses bring the volume down to nothing: volumes[8], after the ninth press, is
        // still audible, and volumes[9] is 0. One press to the right must then give the loudness
        // of volumes[8] again.
        float[] volumes = [.. Enumerable.Range(0, 10).Select(_ => After(Key.Left))];
        Assert.Equal(volumes.OrderDescending(), volumes);
        Assert.Equal((true, 0), (volumes[8] > 0, volumes[9]));
        Assert.Equal(volumes[8], After(Key.Right), 0.001f);
        town.Pass(0.2f);
        // Clicks on the right end of the slider.
        World.Current.Move(new(1003, 520));
        World.Current.PressMouse(0);
        town.Pass(0.1f);
        // At the right end, the sound must be at least as loud as it was after the first press of
        // Left.
        Assert.InRange(Loudest(), volumes[0], 1);

        // Returns the peak of the half second that follows a press of the key. The slider must
        // play its sound at the new volume, or the results would lag one press behind.
        float After(Key key)
        {
            town.Pass(0.2f);
            Loudest();   // skips the sounds of earlier keys
            town.Press(key);
            return Loudest();
        }
    }

    [Fact]
    public void EatingAndTakingAnotherSwordAreHeard()
    {
        using var town = new Played("Town");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        // Gives the hero something to eat with R and a second sword to change to with X. Without
        // them, the keys would have nothing to act on.
        hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 1));
        hero.Inventory.Weapons.Add(new EquipShortcut(EquipSet.Weapon, (int)WeaponID.NightRain, 1, 1));
        town.Pass(0.5f);
        // Nobody eats at full health.
        Assert.Equal("", Heard(Key.R));
        // Takes away 50 health, so that the key that did nothing a moment ago now lets the hero
        // eat.
        hero.Status[(int)StatusValueID.Health].AddValue(-50, checkLevelUp: true);
        Assert.Equal("Clothsound2", Heard(Key.R));
        Assert.Equal("Battousound1", Heard(Key.X));

        // Joins the clip names of all sources that play under "music". The wait before the press
        // lets earlier sounds end, and because the whole string is compared, an additional sound
        // fails the test too.
        string Heard(Key key)
        {
            town.Pass(0.5f);
            town.Press(key);
            town.Pass(0.1f);
            return string.Join(' ', town.Find("music").AllInChildren<SoundSource>().Where(static source => source.IsPlaying).Select(static source => source.Clip!.Name));
        }
    }

    [Fact]
    public void TheTitlesMusicFadesOutWhenADuelBeginsAndReturnsAfterIt()
    {
        using var game = new Played("MainMenu");
        var music = GameManager.getInstance().bgMusic!;
        Scenes.Load("level1");
        game.Pass(0.4f);
        Assert.True(music.IsPlaying);
        // After 0.4 seconds the fade must be halfway: a volume near 1 would mean that it hasn't
        // begun, and one near 0 that the music was cut off. One second later the source must have
        // stopped.
        Assert.InRange(music.Volume, 0.1f, 0.9f);
        game.Pass(1);
        Assert.False(music.IsPlaying);
        Scenes.Load("MainMenu");
        game.Pass(0.5f);
        // The source that faded out is the one that must play again, at full volume. A volume left
        // over from the fade would fail here.
        Assert.Equal((true, 1), (music.IsPlaying, music.Volume));
    }

    /// <param name="who">The highwayman fights by strokes, and the others in turns.</param>
    [Theory]
    [InlineData(CombatantID.Highwayman, BattleOutcome.Victory)]
    [InlineData(CombatantID.Highwayman, BattleOutcome.Escape)]
    [InlineData(CombatantID.Runaway, BattleOutcome.Defeat)]
    public void AFightInTheMeadowHasItsOwnMusicUntilItIsDecided(CombatantID who, BattleOutcome outcome)
    {
        using var meadow = new Played("Meadow");
        BeginFight(meadow, who);
        meadow.Pass(2);
        Assert.Equal("bgfight", Music());
        // Decides the fight at once with the outcome under test, so the result doesn't depend on
        // how the fight goes.
        Tarv.Battle.EndBattle(outcome);
        // The music of the place is back after one second and must still be the only music 7
        // seconds later, when the player is free again. Music joins all names, so two tracks at
        // once would not equal "bgtown".
        meadow.Pass(1);
        Assert.Equal("bgtown", Music());
        meadow.Pass(7);
        Assert.Equal((true, "bgtown"), (Journey.IsPlayerFree, Music()));
    }

    [Fact]
    public void AJourneyThatWasSavedDuringAFightContinuesWithTheMusicOfThePlace()
    {
        using var meadow = new Played("Meadow");
        BeginFight(meadow, CombatantID.Highwayman);
        meadow.Pass(2);
        // Where nobody attacks the player again.
        Tarv.Game.GetPlayer()!.Transform.Position = new(0, 0, -19);
        // Keeps the journey after the fight has begun. When it continues, neither the fight nor
        // its music may come back.
        Assert.True(Journey.Keep());
        meadow.Restart("Meadow");
        meadow.Pass(1);
        Assert.Equal((false, "bgtown"), (Tarv.Control.InBattle, Music()));
    }

    [Fact]
    public void MusicFadesWithoutACutWhenAFightEndsAtOnce()
    {
        using var meadow = new Played("Meadow");
        BeginFight(meadow, CombatantID.Runaway);
        meadow.Pass(0.3f);
        // Ends the fight only 0.3 seconds after it began, so the music has to turn back soon after
        // its change.
        Tarv.Battle.ClearBattle();
        var before = Volumes();
        for (var i = 0; i < 40; i++)
        {
            meadow.Pass(0.05f);
            var now = Volumes();
            // Within 0.05 seconds, no source may change by more than 0.15. A source that is cut
            // off at a volume of 0.6 would change by -0.6 and fail.
            Assert.All(now.Zip(before), static pair => Assert.InRange(pair.First - pair.Second, -0.15f, 0.15f));
            before = now;
        }
        Assert.Equal("bgtown", Music());

        // A source that doesn't play counts as 0, so stopping a loud source shows up as a drop.
        // Zip pairs the values by position, which means that the sources must come in the same
        // order each time.
        float[] Volumes() => [.. meadow.Find("Channel 0").AllInChildren<SoundSource>().Select(static source => source.IsPlaying ? source.Volume : 0)];
    }

    /// <summary>
    /// Puts the player in front of the opponent again before each step, since either of them may
    /// move, until a battle begins. After 40 steps of 0.05 seconds, which is 2 seconds, it gives up
    /// and the test fails.
    /// </summary>
    private static void BeginFight(Played meadow, CombatantID who)
    {
        var other = MeadowTests.Find(who).SpawnedObject!.Transform;
        for (var i = 0; i < 40 && !Tarv.Control.InBattle; i++)
        {
            Tarv.Game.GetPlayer()!.Transform.Position = other.Position + other.Forward;
            meadow.Pass(0.05f);
        }
        Assert.True(Tarv.Control.InBattle);
    }

    /// <summary>Returns the names of all music that is playing.</summary>
    private static string Music() => string.Join(' ', World.Current.FindAll<SoundSource>()
        .Where(static source => source.IsPlaying && source.Clip?.Name.StartsWith("bg", System.StringComparison.Ordinal) == true).Select(static source => source.Clip!.Name));

    [Fact]
    public void TheMusicOfAVictoryFadesOutForTheNextScenesMusic()
    {
        using var game = new Played("level1");
        ClosingMusic.Play("victory");
        game.Pass(1);
        Scenes.Load("LevelMenu");
        game.Pass(1);
        // Single fails when nothing plays, and also when the music of the victory still plays
        // beside the new music.
        Assert.Equal("bgmusic", Assert.Single(game.Find("music").AllInChildren<SoundSource>(), static source => source.IsPlaying).Clip!.Name);
    }

    [Fact]
    public void QuietMusicFollowsTheMusicOfAResult()
    {
        using var game = new Played("level1");
        game.Stage.gameWin(true);
        game.Pass(9);
        // Other sources may still be playing at this time, so the test only asks for one that
        // plays bgmusic.
        Assert.Contains(game.Find("music").AllInChildren<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: "bgmusic" });
    }

    /// <summary>
    /// The sounds of locked blades and of a fire wait in both kinds of pause. A pause in a duel stops the clock. A pause in the journey
    /// calls <see cref="GameHandler.PauseGame"/>, and the clock goes on.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LongSoundsWaitDuringAPause(bool stopsClock)
    {
        using var game = new Played("level1");
        var grinding = game.Find("TsubaseriSoundManager").Get<SoundSource>()!;
        grinding.Play();
        // The pot is copied from its template because the test needs a source for the fire in a
        // scene of its choice.
        var fire = World.Current.Copy(Assets.Load<WorldObject>("Templates/broken-pot.template")!).Get<SoundSource>()!;
        // The first round pauses and the second one ends the pause, so the test also shows that
        // both sounds go on afterwards at full volume.
        foreach (var isPaused in new[] { true, false })
        {
            if (stopsClock)
                Clock.Scale = isPaused ? 0 : 1;
            else
                Tarv.Game.PauseGame(isPaused);
            game.Pass(0.1f);
            foreach (var sound in new[] { grinding, fire })
                Assert.Equal((isPaused ? 0 : 1, !isPaused), (sound.Volume, sound.IsPlaying));
        }
    }

    [Fact]
    public void AGreatCutSoundsOnlyWhenItHitsAndAKickDoesNotSoundLikeACut()
    {
        using var game = new Played("level1");
        var fighter = game.Find("Swordsman");
        var (sounds, source) = (fighter.Get<TarvtoPrefabmessageHanler>()!, fighter.Get<SoundSource>()!);
        // The order of these checks matters, because each call changes how the next one sounds.
        // Before a great cut is announced with "Daigiri", a blade that meets something makes no
        // sound.
        Assert.False(Hears(sounds.BladeMeets));
        sounds.AttackSoundOn("Daigiri");
        Assert.True(Hears(sounds.BladeMeets));
        Assert.True(Hears(sounds.IsKicked));
        // The kick has already been heard, so the first "Damage" after it is silent. The one after
        // that sounds again.
        Assert.False(Hears(() => sounds.AttackSoundOn("Damage")));
        Assert.True(Hears(() => sounds.AttackSoundOn("Damage")));

        // Stops the source first, so that it can only be playing afterwards if act started it.
        bool Hears(System.Action act)
        {
            source.Stop();
            act();
            return source.IsPlaying;
        }
    }

    [Theory]
    [InlineData("0 Main Menu", "btnOptions", 1)]
    [InlineData("StartMenu", "btnScores", 1)]
    [InlineData("Dojo", "btnBack", 1)]
    [InlineData("level1", "btnPause", 1)]
    [InlineData("level1", "btnPause|btnPauseClose", 2)]
    // The title screen itself plays a click for this button, so ClickSound must not add a second one.
    [InlineData("0 Main Menu", "btnStart", 1)]
    // This button starts a cut, which has its own sound instead of a click.
    [InlineData("level1", "CanvasSkillButton", 0)]
    public void AButtonClicksOnce(string scene, string buttons, int clicks)
    {
        using var game = new Played(scene);
        // Clicks the buttons one after the other. For "btnPause|btnPauseClose" these are two
        // buttons, and two clicks are expected.
        foreach (var name in buttons.Split('|'))
        {
            World.Current.FindAll<CanvasButton>().First(button => button.WorldObject.Name == name).Click();
            game.Pass(0.1f);
        }
        // Counts sources by their clip and not by whether they play, so that a click that has
        // already ended still counts.
        Assert.Equal(clicks, game.Find("music").AllInChildren<SoundSource>().Count(static source => source.Clip?.Name == "click"));
    }

    /// <summary>
    /// The giant's sword takes far longer to come down than the player's. So the sound of a hit can't
    /// follow at a fixed time after the blow begins.
    /// </summary>
    [Fact]
    public void ABlowInATurnBasedFightIsHeardWhenTheBladeReachesTheBody()
    {
        using var meadow = new Played("Meadow");
        meadow.Pass(0.5f);
        var giant = MeadowTests.Find(CombatantID.Runaway).SpawnedObject!;
        // Moves the player close in front of the giant up to 20 times, for 2 seconds at most,
        // until the battle starts.
        for (var i = 0; i < 20 && !Tarv.Battle.InBattle; i++)
        {
            Tarv.Game.GetPlayer()!.Transform.Position = giant.Transform.Position + giant.Transform.Forward * 0.8f;
            meadow.Pass(0.1f);
        }
        meadow.Pass(2.5f);
        meadow.Press(Key.Return);
        meadow.Pass(0.5f);
        meadow.Press(Key.Return);
        var player = Tarv.Game.GetPlayer()!;
        // The player strikes first and the giant answers, so the rounds have to stay in this
        // order.
        foreach (var (striker, struck) in new[] { (player, giant), (giant, player) })
        {
            // The ear of the striker records the sounds of the swing, and the ear of the one who
            // is struck records "Damage".
            var (blow, hit) = (striker.Add<Ear>(), struck.Add<Ear>());
            // The blade arrives in the frame in which it comes nearest to the body. Because
            // nearest begins at 1, distances of a metre or more never count. A heard of 0 means
            // that no hit has sounded yet, which works because frames start at 1.
            var (nearest, arrives, heard) = (1f, 0, 0);
            // Stays at 9 if the blade never stops in the body, and then the check for at most 0.4
            // fails.
            var held = 9f;
            // Waits 6 seconds at most. After the hit is heard it goes on for up to 19 frames, so
            // that a blade that arrives later than its sound is noticed too.
            for (var frame = 1; frame < 60 * 6 && (heard == 0 || frame < heard + 20); frame++)
            {
                World.Current.Step(1 / 60f);
                // When a blow hits, the blade stops for a moment before it moves on.
                while (striker.Get<Stillness>()?.IsOn == true)
                {
                    // These steps don't raise frame, so the stop doesn't count as a delay between
                    // the blade's arrival and its sound.
                    held = Distance(Blade.Of(striker)!.Value, struck);
                    if (held < nearest)
                        (nearest, arrives) = (held, frame);
                    World.Current.Step(1 / 60f);
                }
                if (Distance(Blade.Of(striker)!.Value, struck) is var distance && distance < nearest)
                    (nearest, arrives) = (distance, frame);
                if (heard == 0 && hit.Heard.Contains("Damage"))
                    heard = frame;
            }
            // Three frames are 0.05 seconds. The first condition is needed because a hit that is
            // never heard leaves heard at 0.
            Assert.True(heard > 0 && System.Math.Abs(heard - arrives) <= 3, $"{striker.Name}'s blade arrives in frame {arrives} and is heard in frame {heard}.");
            Assert.InRange(held, 0, 0.4f);
            // KazeKiri is the sound of a cut that hits nothing.
            Assert.DoesNotContain("KazeKiri", blow.Heard);
            // Both fighters get new ears in the next round, with their roles exchanged, so the old
            // ones are removed.
            EngineObject.Destroy(blow);
            EngineObject.Destroy(hit);
        }
    }

    [Theory]
    [InlineData("level1", "Ronin", "KazeKiri")]
    [InlineData("level2", "Spearman", "BladeLands")]
    [InlineData("level3", "Giant", "BladeLands")]
    public void ABladeThatMissesWhistlesOrStrikesTheGround(string stage, string name, string sound)
    {
        using var game = Proofs.Duel.Start(stage);
        // Opponents who act on their own could make sounds too. Only the blow that is started
        // below should be recorded.
        LookUpEnemysCS.FindOpponents().ForEach(static other => other.AI.Blocked = true);
        var fighter = game.Find(name);
        // Moves the fighter 3 metres aside, so that his blow meets nobody.
        fighter.Transform.Position += 3 * Vector3.UnitX;
        var ear = fighter.Add<Ear>();
        fighter.InChildren<StateAnimator>()!.Play("Blow");
        Assert.True(Proofs.Duel.Within(1, () => ear.Heard.Contains(sound)));
        // The blade's point must be within 0.1 metres of height 0 when the sound comes, or it
        // would be heard before the sword reaches the ground.
        if (sound == "BladeLands")
            Assert.InRange(Blade.Of(fighter)!.Value.Point.Y, -0.1f, 0.1f);
        game.Pass(1);
        // One more second gives a second sound time to appear. A miss must cause just one of the
        // two.
        Assert.Single(ear.Heard, static heard => heard is "KazeKiri" or "BladeLands");
    }

    [Theory]
    [InlineData("level1", "Ronin", "Repelled", StatusEffectID.Committed)]
    [InlineData("level1", "Ronin", "Targeted", StatusEffectID.Staggered)]
    [InlineData("level2", "Spearman", "Repelled", StatusEffectID.Committed)]
    [InlineData("level3", "Giant", "Repelled", StatusEffectID.Committed)]
    [InlineData("level3", "Giant", "Nagerare", StatusEffectID.Fallen)]
    [InlineData("level3", "Twinblade", "Repelled", StatusEffectID.Committed)]
    [InlineData("level4", "Master", "Repelled", StatusEffectID.Committed)]
    public void TheCutThatKillsAnOpponentIsHeardOnce(string stage, string name, string state, StatusEffectID effect)
    {
        using var game = Proofs.Duel.Start(stage);
        var figure = game.Find(name);
        var opponent = ComponentHelper.GetCombatant(figure)!;
        LookUpEnemysCS.FindOpponents().ForEach(static other => other.AI.Blocked = true);
        // The condition is never true, so this only waits for 1.5 seconds, while Stand keeps
        // placing the opponent.
        Proofs.Duel.Within(1.5f, static () => false, () => Proofs.Duel.Stand(opponent, 1.3f));
        // Removes a stagger that may be left over, so that the opponent is only in the condition
        // under test.
        opponent.Status.RemoveEffect((int)StatusEffectID.Staggered, force: true);
        opponent.Status.AddEffect((int)effect, opponent, force: true);
        // With 1 health left, a single stroke is enough to kill.
        opponent.Status[(int)StatusValueID.Health].SetValue(1, checkDeath: false);
        figure.InChildren<StateAnimator>()!.Play(state);
        // The ear is added after the preparations, so it records only what the stroke causes.
        var ear = figure.Add<Ear>();
        Proofs.Duel.Stroke(new(220, -160));
        Assert.True(Proofs.Duel.Within(0.5f, () => opponent.Dead));
        game.Pass(0.1f);
        // Checked soon after the death and again a second later, since the animation that was
        // playing or the fall could add a late "Damage".
        Assert.Single(ear.Heard, "Damage");
        game.Pass(1);
        Assert.Single(ear.Heard, "Damage");
    }

    [Theory]
    [InlineData("level4")]
    [InlineData("Temple")]
    public void StepsCrunchWhereSnowAlwaysLies(string scene)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        Scenes.Load(scene);
        world.Step(0.02f);
        Assert.Equal(4, world.Find<Underfoot>()!.steps.Count(static step => step.IsAlive()));
    }

    [Theory]
    [InlineData("Town", Key.W)]
    [InlineData("Yard", Key.W)]
    [InlineData("level1", Key.A)]
    [InlineData("level4", Key.D)]
    public void AStepIsHeardWhenTheFootComesDown(string place, Key key)
    {
        var isDuel = place.StartsWith("level", System.StringComparison.Ordinal);
        using var game = isDuel ? Proofs.Duel.Start(place) : new Played(place);
        // Keeps the opponent from attacking, which would interrupt the walk.
        if (isDuel)
            Proofs.Duel.Ronin.AI.Blocked = true;
        var player = Tarv.Game.GetPlayer()!;
        var (bones, voice) = (player.InChildren<StateAnimator>()!.Skeleton, player.Get<SoundSource>()!);
        Transform[] toes = [bones.BoneEnding("LeftToeBase")!, bones.BoneEnding("RightToeBase")!];
        // Holds the last position of each foot and whether it is swinging. The positions start at
        // zero, so the first speed means nothing, but steps are only counted after frame 60.
        var (from, swings) = (new Vector3[2], new bool[2]);
        var (seen, heard) = (new List<int>(), new List<int>());
        World.Current.Press(key);
        for (var frame = 0; frame < 240; frame++)
        {
            // Silences the voice before each step of the world, so that IsPlaying afterwards means
            // that a sound began in this very frame.
            voice.Stop();
            World.Current.Step(1 / 60f);
            if (voice.IsPlaying)
                heard.Add(frame);
            for (var i = 0; i < 2; i++)
            {
                // A foot that hardly moves is on the ground.
                var speed = ((toes[i].Position - from[i]) with { Y = 0 }).Length() * 60;
                from[i] = toes[i].Position;
                // Ignores steps in the last frames, since their sound might come after the end of the test.
                if (swings[i] && speed < 0.8f && frame is > 60 and < 236)
                    seen.Add(frame);
                // A swing begins above 3 metres per second and lasts until the foot is slower than
                // 0.8. With speeds of 1, 3.5, 2 and 0.5, it begins at 3.5, survives 2 and ends as
                // a step at 0.5. A single limit would count a trembling foot several times.
                swings[i] = speed > 0.8f && (swings[i] || speed > 3);
            }
        }
        World.Current.Release(key);
        // Without this check, a player who never walked would pass, because Assert.All accepts an
        // empty list.
        Assert.InRange(seen.Count, 8, 14);
        Assert.All(seen, frame => Assert.Contains(heard, step => System.Math.Abs(step - frame) <= 3));
    }

    /// <summary>The player stops while one foot is in the air. He puts that foot down, and then moves the other one beside it.</summary>
    [Theory]
    [InlineData(1.1f)]
    [InlineData(1.2f)]
    [InlineData(1.4f)]
    public void TheLastTwoStepsOfAWalkAreHeard(float seconds)
    {
        using var yard = new Played("Yard");
        var voice = Tarv.Game.GetPlayer()!.Get<SoundSource>()!;
        yard.Hold(Key.W, seconds);
        // Counting starts after the key is released, so only the steps that end the walk are
        // included.
        var steps = 0;
        for (var frame = 0; frame < 60; frame++)
        {
            voice.Stop();
            World.Current.Step(1 / 60f);
            steps += voice.IsPlaying ? 1 : 0;
        }
        Assert.Equal(2, steps);
    }

    /// <summary>
    /// The player lets go just before a foot comes down. He ends that step and takes one more to stop. In between, a foot brushes the
    /// ground, which used to sound like a further step.
    /// </summary>
    /// <param name="rate">Frames per second, whatever FRAME_RATE says.</param>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void AFootThatBrushesTheGroundIsNotHeard(int rate)
    {
        using var yard = new Played("Yard");
        var voice = Tarv.Game.GetPlayer()!.Get<SoundSource>()!;
        World.Current.Press(Key.W);
        var steps = 0;
        for (var frame = 0; frame < 2.5f * rate; frame++)
        {
            // Releases the key after 0.8 seconds, in frame 48 at 60 frames per second or frame 115
            // at 144. The count starts again there, which leaves out the steps of the walk itself.
            if (frame == (int)(0.8f * rate))
            {
                World.Current.Release(Key.W);
                steps = 0;
            }
            voice.Stop();
            World.Current.Step(1f / rate);
            steps += voice.IsPlaying ? 1 : 0;
        }
        Assert.Equal(2, steps);
    }

    [Fact]
    public void AnOldMansShufflingStepsAreHeard()
    {
        using var town = new Played("Town");
        var man = town.Find("Old Man");
        var (voice, agent, steps) = (man.Get<SoundSource>()!, man.Get<NavigationAgent>()!, 0);
        // PasserBy could send the man elsewhere, so it is disabled and the agent gets its
        // destination directly.
        man.Get<PasserBy>()!.Enabled = false;
        man.Transform.Position = new(0, 0, 8);
        (agent.IsStopped, agent.Speed, agent.Destination) = (false, 0.9f, new(0, 0, 24));
        // In these 10 seconds he covers about 9 of the 16 metres, so he doesn't arrive and stop.
        // At 0.93 seconds for two steps, that makes about 21.5 steps.
        for (var frame = 0; frame < 600; frame++)
        {
            voice.Stop();
            World.Current.Step(1 / 60f);
            steps += voice.IsPlaying ? 1 : 0;
        }
        // The man takes two steps in each cycle of his walk, which lasts 0.93 seconds.
        Assert.InRange(steps, 19, 23);
    }

    /// <summary>Returns how far a blade is from the middle of a body, in metres.</summary>
    internal static float Distance(Blade blade, WorldObject body)
    {
        // Finds the point between hilt and tip that is nearest to the chest. For a blade from 0 to
        // 1 and a chest at 2 on the same line, the share is 2, which is limited to 1, and the
        // distance is 1. Hilt and tip must not coincide, since the blade's squared length is the
        // divisor.
        var (way, chest) = (blade.Point - blade.Hilt, body.InChildren<StateAnimator>()!.Skeleton.BoneEnding("Spine")!.Position);
        return Vector3.Distance(chest, blade.Hilt + way * Maths.Clamp01(Vector3.Dot(chest - blade.Hilt, way) / way.LengthSquared()));
    }

    /// <summary>Attached to a fighter: records the names of the sounds for which clips and events call AttackSoundOn, and BladeLands.</summary>
    private sealed class Ear : Script
    {
        /// <summary>
        /// Keeps repeated names, because some tests check that a sound comes only once.
        /// </summary>
        public readonly List<string> Heard = [];

        /// <summary>
        /// Called by name from clips and events, so a new name for this method would leave Heard
        /// empty without any error.
        /// </summary>
        private void AttackSoundOn(string name) => Heard.Add(name);

        private void BladeLands() => Heard.Add(nameof(BladeLands));
    }

    /// <summary>
    /// Each call uses up half a second of sound, so two calls in a row judge different moments.
    /// </summary>
    private static bool IsHeard() => Loudest() > 0;

    /// <summary>Returns how loud the next half second is at its loudest moment, from 0 to 1.</summary>
    private static float Loudest()
    {
        // The length of this array decides how much sound is read: 48000 samples are half a second
        // over all channels.
        var samples = new float[48000];
        World.Current.Sound.Read(samples);
        // Samples swing above and below 0, so the loudest moment may be a negative value.
        return samples.Max(System.Math.Abs);
    }
}
