/*
 * Checks details of a duel in two ways: some tests build a bare world around a single component,
 * others start a real stage through Played or Proofs.Duel.Start. The latter let time pass until
 * the fighters are ready, often after removing the stage's "Opening" object. Then they set health,
 * effects or animator states directly instead of fighting for them, and check what the game makes
 * of it. Much of what they read is static, such as Tarv, World.Current and Preferences, so the
 * game has to be started first and stay undisposed until the last check.
 */
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests how the fighters' animators switch layers, and other small parts of a duel.</summary>
public class DuelPartTests
{
    /// <summary>
    /// The last two values list the weights of layers 1 to 5, first while the state with the
    /// behaviour runs, then once it has been left. In the first row, the cut turns layers 1, 4 and
    /// 5 off, and leaving it turns them on again. For the player, the fifth weight stays 1.
    /// </summary>
    [Theory]
    [InlineData("AttackOnOffsAction", "Enemy", "0 1 1 0 0", "1 1 1 1 1")]
    [InlineData("AttackOnOffsAction", "Player", "0 1 1 0 1", "1 1 1 1 1")]
    [InlineData("AttackOnOffsActionForGuard", "Enemy", "1 1 1 0 0", "0 1 1 1 1")]
    [InlineData("Layer0WeightOnly", "Enemy", "0 0 0 0 0", "1 1 1 1 1")]
    [InlineData("Layer0WeightOnly", "Player", "0 0 0 0 1", "1 1 1 1 1")]
    [InlineData("Layer1WeightOnly", "Enemy", "1 0 0 0 0", "0 0 0 0 0")]
    [InlineData("Layer1WeightOnly", "Player", "1 0 0 0 1", "0 0 0 0 1")]
    public void AStateSetsTheWeightsOfTheLayers(string behaviour, string tag, string within, string after)
    {
        using var world = World.Create();
        var fighter = world.Add("Fighter");
        fighter.Tag = tag;
        var animator = fighter.Add<StateAnimator>();
        // The class is looked up by its name, so the compiler does not notice when one is renamed;
        // the row then fails here.
        var switches = (StateBehaviour)System.Activator.CreateInstance(typeof(LayerSwitch).Assembly.GetType(behaviour)!)!;
        animator.Graph = new()
        {
            layers = [new() { states = [new() { name = "Stand", loop = true }, new() { name = "Cut", loop = true, behaviours = [switches] }] }, .. Enumerable.Range(1, 5).Select(_ => new GraphLayer())],
        };
        world.Step(0.1f);
        animator.Play("Cut");
        world.Step(0.1f);
        Assert.Equal(within, Weights());
        // No step comes between this and the check, so leaving the state has to set the weights at
        // once.
        animator.Play("Stand");
        Assert.Equal(after, Weights());

        string Weights() => string.Join(' ', Enumerable.Range(1, 5).Select(animator.GetLayerWeight));
    }

    [Fact]
    public void AnOpponentDoesNotTurnAfterThePlayerDuringABlow()
    {
        using var game = new Played("level2");
        EngineObject.Destroy(game.Find("Opening"));
        game.Pass(1);
        var foe = game.Find("Spearman");
        foe.Get<StateAnimator>()!.Play("Blow");
        Assert.False(foe.Get<LookUpEnemysCS>()!.LookUp);
        foe.Get<StateAnimator>()!.Play("Targeted");
        Assert.True(foe.Get<LookUpEnemysCS>()!.LookUp);
    }

    [Fact]
    public void ABlowRestoresTheSizeOfTheBladesHitBox()
    {
        using var game = new Played("level2");
        var (foe, edge) = (game.Find("Spearman").Get<BladeContact>()!, game.Find("Spearman").InChildren<AnimatorEventReciever>()!.WorldObject.Get<BoxCollider>()!);
        var made = edge.Size;
        foe.BeginBlow("sweep");
        // The second sweep checks that the widened box is not taken for the original one.
        // Otherwise, the thrust would restore a width of 0.9.
        foe.BeginBlow("sweep");
        Assert.Equal((0.9f, made.Y), (edge.Size.X, edge.Size.Y));
        foe.BeginBlow("thrust");
        Assert.Equal(made, edge.Size);
    }

    /// <summary>The cut goes up and leaves the blade overhead. Then the player either cuts again or guards.</summary>
    [Theory]
    [InlineData("Empty", "DaiGiri")]
    [InlineData("Guarded", null)]
    public void ThePlayersHandsDoNotJumpAfterACut(string arms, string? next)
    {
        using var game = new Played("level1");
        EngineObject.Destroy(game.Find("Opening"));
        game.Pass(1);
        // The ronin must not strike, because a hit could take the player out of the states tested
        // here.
        ComponentHelper.GetCombatant(game.Find("Ronin"))!.AI.Blocked = true;
        game.Pass(2);
        var animator = Tarv.Game.GetPlayer()!.Get<StateAnimator>()!;
        var hand = animator.Skeleton.BoneEnding("LeftHand")!;
        animator.SetFloat("Atkid", 5);
        animator.Play("Attack");
        game.Pass(0.3f);
        animator.Play(arms, 1);
        if (next != null)
            animator.Play(next);
        var last = hand.Position;
        // Forty frames of 1/60 second follow the hand for two thirds of a second. The last
        // position is renewed only after the check, so the distance is that of one frame, at most
        // 0.2.
        for (var frame = 0; frame < 40; frame++, last = hand.Position)
        {
            World.Current.Step(1 / 60f);
            Assert.InRange(Vector3.Distance(last, hand.Position), 0, 0.2f);
        }
        Assert.Equal(next ?? "Targeted", animator.GetState());
    }

    [Fact]
    public void TheGreatCutBreaksAGuardAndThenHasToRecharge()
    {
        using var game = new Played("level1");
        EngineObject.Destroy(game.Find("Opening"));
        game.Pass(3);
        var button = game.Find("CanvasSkillButton").Get<CanvasButton>()!;
        var ronin = ComponentHelper.GetCombatant(game.Find("Ronin"))!;
        // The ronin's own blow would interrupt the cut.
        ronin.AI.Blocked = true;
        game.Pass(2);
        ronin.Status.AddEffect((int)StatusEffectID.Guard, ronin, force: true);
        // Read after the guard is up, so that the difference below holds only what is lost from
        // here on.
        var before = ronin.Status[(int)StatusValueID.Health].GetValue();
        // Waits, because the player can't use the skill just after being hit.
        for (var i = 0; i < 40 && !button.Interactable; i++)
            game.Pass(0.05f);
        Assert.True(button.Interactable);
        ronin.Status.AddEffect((int)StatusEffectID.Open, ronin, force: true);
        game.Press(Key.Space);
        game.Pass(1.5f);
        Assert.InRange(before - ronin.Status[(int)StatusValueID.Health].GetValue(), 5, 60);
        Assert.False(button.Interactable);
        // With the 1.5 seconds above and up to 2 seconds of waiting below, the skill has to be
        // ready again within 14.5 seconds of the key press.
        game.Pass(11);
        for (var i = 0; i < 40 && !button.Interactable; i++)
            game.Pass(0.05f);
        Assert.True(button.Interactable);
    }

    [Fact]
    public void EveryWoundShowsItsDamageOnceEvenThePlayersOwn()
    {
        using var game = new Played("level1");
        EngineObject.Destroy(game.Find("Opening"));
        game.Pass(1);
        var (hero, ronin) = (Tarv.Game.ActiveGroup.Leader!, ComponentHelper.GetCombatant(game.Find("Ronin"))!);
        // Different amounts show which number belongs to whom. Comparing the whole sorted list
        // also catches a number shown twice, whatever the order of the displays.
        hero.Status[(int)StatusValueID.Health].AddValue(-7, showNotification: true);
        ronin.Status[(int)StatusValueID.Health].AddValue(-5, showNotification: true);
        game.Pass(0.1f);
        Assert.Equal(["5", "7"], World.Current.FindAll<DisplayText>().Select(static number => number.Text).Order());
    }

    [Fact]
    public void TheCameraFollowsThePlayersNewBody()
    {
        using var world = World.Create();
        var first = world.Add("First");
        first.Tag = "Player";
        var rig = world.Add("Rig").Add<VirtualCamera>();
        rig.WorldObject.Add<MainCameraPresenter>().mainCamera = rig;
        GameData.instance.isWin = true;
        rig.WorldObject.Get<MainCameraPresenter>()!.SetFollowFromTarv();
        Assert.Equal((first.Transform, false), (rig.Follow, GameData.instance.isWin));
        // The first body is gone at once, so the second is the only object tagged as the player.
        // The presenter has to find it during the step, without another call.
        EngineObject.DestroyNow(first);
        var second = world.Add("Second");
        second.Tag = "Player";
        world.Step(0.02f);
        Assert.Equal(second.Transform, rig.Follow);
    }

    [Fact]
    public void PlacesAreDisabledAndTheArrowIsHiddenDuringABattle()
    {
        using var game = new Played("level1");
        var place = World.Current.Add("Place");
        var collider = place.Add<BoxCollider>();
        place.Add<DisableColliderInBattle>();
        var arrow = World.Current.Add("GoNext").Add<CanvasImage>();
        arrow.WorldObject.Add<GoNextIconPresenter>().GoArrowImage = arrow;
        World.Current.Step(0.02f);
        Assert.Equal((true, false), (collider.Enabled, arrow.Enabled));
        EngineObject.Destroy(game.Find("Opening"));
        game.Pass(3);
        // Makes sure that a battle has really begun, since that is what has to disable the
        // collider.
        Assert.True(Tarv.Battle.InBattle);
        Assert.False(collider.Enabled);
    }

    [Fact]
    public void DamageDarkensTheEdgesForASecondInThisSceneOnly()
    {
        using var world = World.Create();
        // The effect has to write to a copy. The last check finds this profile still at its
        // smoothness of 0.2, although the effect has set 0.7 on the camera.
        var shared = new LookProfile();
        var camera = world.Add("Camera").Add<PostProcessing>();
        camera.profile = shared;
        var effect = camera.WorldObject.Add<DamageEffect>();
        effect.vignetteSmoothness = 0.7f;
        effect.VignetteEffect(true);
        world.Step(0.1f);
        Assert.Equal((true, 0.7f), (camera.profile!.vignette.enabled, camera.profile.vignette.settings.smoothness));
        world.Pass(1, frame: 0.1f);
        Assert.Equal((false, false, 0.2f), (camera.profile.vignette.enabled, shared.vignette.enabled, shared.vignette.settings.smoothness));
    }

    [Fact]
    public void TheCameraRevealsAnOpponentHiddenByTheSwordsman()
    {
        using var game = Proofs.Duel.Start("level3");
        var (eye, hero, giant) = (Camera.Main!.Transform, game.Find("Swordsman").Transform, game.Find("Giant").Transform);
        // How far to the left or right of the player the camera sees the giant, in metres. At 0, the player hides the giant.
        float Aside() => System.MathF.Abs(eye.PointToLocal(giant.Position) is var place ? place.X / place.Z * eye.PointToLocal(hero.Position).Z - eye.PointToLocal(hero.Position).X : 0);
        // The player turns to his nearest opponent. Here that is Twinblade, not the giant.
        var (other, before) = (game.Find("Twinblade").Transform, hero.Position + hero.Forward * 1.5f);
        // Puts both opponents back in place. Twinblade keeps the spot 1.5 metres ahead of where
        // the player stood at the start, since it is calculated once.
        void Stand(Vector3 place) => (other.Position, giant.Position) = (before, place);
        for (var frame = 0; frame < 20; frame++)
        {
            Stand(hero.Position + hero.Forward * 8);
            game.Pass(0.05f);
        }
        // Three metres behind the player on the level line from the camera through him. The place
        // is fixed here, so the giant comes into view only if the camera or the player moves.
        var hidden = hero.Position + Maths.Normalize((hero.Position - eye.Position) with { Y = 0 }) * 3;
        Stand(hidden);
        // Both are compared at the player's distance. A giant 1 to the side and 8 away, with the
        // player 4 straight ahead, gives 1 / 8 * 4 = 0.5.
        Assert.InRange(Aside(), 0, 0.2f);
        for (var frame = 0; frame < 30; frame++)
        {
            game.Pass(0.05f);
            Stand(hidden);
        }
        Assert.InRange(Aside(), 0.35f, 5);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyTheBlowThatEndsADuelBecomesAPrint(bool isLost)
    {
        using var game = Proofs.Duel.Start("level3");
        // ToArray fixes the list now. A query run again later could miss the fighter who has
        // already fallen.
        var (hero, opponents) = (Tarv.Game.ActiveGroup.Leader!, World.Current.FindAllWithTag("Enemy").Select(ComponentHelper.GetCombatant).ToArray());
        void Fell(Combatant? fighter)
        {
            fighter!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
            game.Pass(0.1f);
        }
        // Returns how much the image looks like a print, whether music can be heard, and whether the fighters' names can be seen.
        (float, bool, bool) Seen() => (Camera.Main!.WorldObject.Get<PostProcessing>()!.profile!.twoBlocks, Tarv.Music[0].Volume > 0, game.Find("Stage UI").Get<CanvasBranch>() is not { Opacity: 0 });

        Fell(opponents[0]);
        Assert.Equal((0, true, true), Seen());
        Fell(isLost ? hero : opponents[1]);
        Assert.Equal((1, false, false), Seen());
        game.Pass(1);
        Assert.Equal((0, true, true), Seen());
    }

    /// <summary>
    /// At the end of a duel, the image looks like a print with a red sun. The camera can look in any direction
    /// then, so a sun outside the image has to move into it.
    /// </summary>
    [Theory]
    [InlineData("level1", 0, 1280, 720)]
    [InlineData("level1", 100, 1280, 720)]
    [InlineData("level1", 200, 800, 1000)]
    [InlineData("level4", 250, 1600, 700)]
    public void ThePrintShowsBothFightersInFrontOfARedSun(string stage, float heading, int width, int height)
    {
        using var game = Proofs.Duel.Start(stage);
        World.Current.Resize(width, height);
        var hero = Proofs.Duel.Hero.SpawnedObject!;
        var ronin = Proofs.Duel.Ronin;
        var eye = Camera.Main!;
        var sky = World.Current.Find<Atmosphere>()!;
        var (way, own) = (Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(new(0, heading, 0))), sky.sun);
        LessonHint.Keep("lessonCut");
        // Both fighters are put back in each of the 40 frames, so that the camera gets two seconds
        // to settle on this heading even if they move.
        for (var frame = 0; frame < 40; frame++)
        {
            (hero.Transform.Position, hero.Transform.Rotation, ronin.SpawnedObject!.Transform.Position) = (default, Maths.FromEuler(new(0, heading, 0)), way * 1.5f);
            game.Pass(0.05f);
        }
        ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        for (var frame = 0; frame < 5 && eye.WorldObject.Get<PostProcessing>()!.profile!.twoBlocks == 0; frame++)
            World.Current.Step(0.02f);

        // The image has just begun to look like a print. Even the first such frame has to pass these checks.
        Assert.False(Tarv.GUI.AnyHUD);
        Assert.DoesNotContain(Tarv.GUI.GetBoxes((int)GUILayerID.Boxes), static box => !box.hidden);
        Assert.True(sky.sun is { R: > 0.8f, G: < 0.25f });
        var sun = sky.SunDirection;
        foreach (var seen in new[] { hero.Transform.Position, ronin.SpawnedObject!.Transform.Position, eye.Transform.Position + sun * 1000 })
        {
            // Inside the image, X and Y run from 0 to 1. Z has to be positive because a point
            // behind the camera can also give an X and Y in this range.
            var place = eye.WorldToViewport(seen);
            Assert.True(place is { X: > 0.05f and < 0.95f, Y: > 0.03f and < 0.97f, Z: > 0 }, $"A fighter or the sun is outside the screen, at {place}.");
        }
        game.Pass(1);
        // The colour returns to the one before the blow, but the direction stays as it was during
        // the print, when it was read.
        Assert.Equal((own, sun), (sky.sun, sky.SunDirection));
    }

    [Fact]
    public void LeavingWhileTheOpponentFallsStillCountsAsAVictory()
    {
        using var game = Proofs.Duel.Start();
        // The duel has already taken 297 seconds, and the opponent's fall counts as three more. A victory within 300
        // seconds brings three stars.
        game.Stage.timeCount = 297;
        Proofs.Duel.Ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        game.Pass(1.3f);
        game.Press(Key.Escape);
        game.Pass(1);
        // 297 + 3 is exactly 300, so the limit itself still earns three stars. Leaving early must
        // keep the stars, the saved progress and the victory alike.
        Assert.Equal(("LevelMenu", 2, 3, true), (Scenes.Active.Name, Preferences.GetInt("levelPassed"), Preferences.GetInt("levelStar_1"), Tarv.Game.Variables.GetBool(GameVariables.Won("level1"))));
        // This player left the duel before the result appeared. The score must be the same as for a
        // player with full health who waits for the result.
        Assert.Equal(350, Preferences.GetInt("levelScore_1"));
    }

    [Fact]
    public void AnInterruptedFallGivesNoExperienceInTheNextDuel()
    {
        using var game = Proofs.Duel.Start();
        Proofs.Duel.Ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        // The scene is loaded again just 0.3 seconds after the fall. Three seconds in the new duel
        // then give a late reward time to show up.
        game.Pass(0.3f);
        Scenes.Load("level1");
        game.Pass(3);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("StackedExp"));
    }

    /// <summary>
    /// If a player closed the game while the result of a duel was shown, the health bars used to stay hidden in all later fights.
    /// </summary>
    [Fact]
    public void HUDsHiddenByTheLastStrokeReturnWhenTheJourneyGoesOn()
    {
        using var game = Proofs.Duel.Start();
        Proofs.Duel.Ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        game.Pass(0.2f);
        // Confirms that the stroke has blocked two displays when the game is saved. Otherwise, the
        // last check could pass without any having been blocked.
        Assert.Equal(2, Tarv.HUDs.data.Count(static display => display.Blocked));
        var kept = Tarv.Game.SaveGame();
        // Older saved games contain a list of blocked HUDs. Loading such a game must not block them again.
        kept.Set("blockedHUDs", new[] { (int)HUDID.Player, (int)HUDID.Opponents });
        game.Restart("level1");
        Tarv.Game.LoadGame(kept);
        Assert.DoesNotContain(Tarv.HUDs.data, static display => display.Blocked);
    }

    [Fact]
    public void ACutSceneThatSlowsTimeRestoresItEvenAfterAHitStop()
    {
        using var game = new Played("level1");
        // No time passes in this test, so the hit stop is still on when the playable starts. A
        // playable that restored the scale found at its start would end with that of the hit stop
        // instead of 1.
        game.Find("Ronin").Get<TarvtoPrefabmessageHanler>()!.HitStop(0.05f);
        var slow = new BulletTimePlayable { BulletTimeTimeScale = 0.5f };
        slow.WhenStarted(null);
        slow.EveryFrame(null, 0, 2);
        Assert.Equal(0.1f, Clock.Scale);
        slow.EveryFrame(null, 1, 2);
        Assert.Equal(0.75f, Clock.Scale);
        slow.WhenStopped(null);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void AFightersCopyFadesMoreAndMoreSlowlyAndDisappears()
    {
        using var world = World.Create();
        var copy = world.Add("Copy");
        copy.Tag = "CombatantMesh";
        var renderer = copy.Add<MeshRenderer>();
        var fade = copy.Add<ObjectFade>();
        (fade.StartColor, fade.ShadowCloneMaterial) = (Color.White, new Material());
        world.Step(0.1f);
        // The start colour is white, so the first loss is counted from 1. The second loss has to
        // be smaller than it by at least 0.001, but not zero.
        var first = 1 - renderer.Material!.MainColor.R;
        var before = renderer.Material.MainColor.R;
        world.Step(0.1f);
        Assert.InRange(first, 0.028f, 0.03f);
        Assert.InRange(before - renderer.Material.MainColor.R, 0.001f, first - 0.001f);
        world.Pass(2.5f, frame: 0.1f);
        Assert.False(copy.IsAlive());
    }

    [Fact]
    public void AFighterWhoFallsThroughTheFloorComesBack()
    {
        using var game = new Played("level1");
        var floor = World.Current.Add("Floor");
        floor.Transform.Position = new(0, -20, 0);
        // The box is 4 high around y = -20, so it reaches from -22 to -18, and the ronin is put
        // inside it at middle height.
        var trigger = floor.Add<BoxCollider>();
        (trigger.IsTrigger, trigger.Size) = (true, new(50, 4, 50));
        floor.Add<HitFloor>();
        var ronin = game.Find("Ronin");
        ronin.Transform.Position = new(3, -20, 2);
        game.Pass(0.2f);
        // The player's height is the lower limit, so the ronin may not end up below the ground on
        // which the player stands.
        Assert.InRange(ronin.Transform.Position.Y, game.Find("Swordsman").Transform.Position.Y, 2.1f);
    }
}
