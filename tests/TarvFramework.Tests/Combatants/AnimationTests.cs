/*
 * Checks which animation a combatant shows while moving, falling, being hit, sleeping or fighting.
 * Start builds a world and a hero whose prefab carries both a StateAnimator and a ClipPlayer, so
 * one setup serves the different animation systems. A test moves the hero's object or changes his
 * state, advances time with world.Step, and reads the state, parameter or clip that results. Speed
 * isn't set anywhere but measured from the movement between frames, so the distance per step
 * decides between walking and running, and several steps may pass before the animation follows.
 */
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class AnimationTests
{
    /// <summary>
    /// The position in this list is the ID of the animation type, so Walk is 1, Jump is 4 and Land
    /// is 6. Tests use these numbers directly, so changing the order changes their meaning.
    /// </summary>
    private static readonly string[] Types = ["Idle", "Walk", "Run", "Sprint", "Jump", "Fall", "Land"];

    /// <summary>Makes an animation set in which each type plays the state of the same name.</summary>
    private static AnimationSetting Set(params string[] types) => new("Set")
    {
        corvane = [.. types.Select(type => new CorvaneAnimation { typeID = System.Array.IndexOf(Types, type), name = type, playMode = CorvanePlayMode.Play })],
    };

    /// <summary>
    /// Returns a world that the caller must dispose of, and the hero already spawned in it. The
    /// given set becomes animation 0 of the project.
    /// </summary>
    private static (World World, Combatant Hero) Start(AnimationSetting own, AutoAnimationSetting auto, AnimationSystem system = AnimationSystem.Corvane)
    {
        var world = World.Create();
        var template = world.Add("Template");
        // "Start" is the first state and belongs to no animation type. An animator that is still
        // in it has played nothing, which some tests rely on.
        template.Add<StateAnimator>().Graph = new()
        {
            parameters = [new() { name = "Pace" }, new() { name = "Way", kind = ParameterKind.Int }],
            layers = [new() { states = [new() { name = "Start" }, .. Types.Select(type => new GraphState { name = type })] }],
        };
        var clips = template.Add<ClipPlayer>();
        foreach (var type in Types)
            clips.Add(new(type, 10, []));
        new ProjectBuilder()
            .With<AnimationsSettings>(section => section.data = [own])
            .With<CombatantsSettings>(section => section.data =
            [
                new("Hero")
                {
                    prefab = template, noStatusDevelopment = true, animationSystem = system, autoMoveAnimation = true, autoAnimation = auto,
                },
            ])
            .Start(world);
        Tarv.Game.Running = true;
        var hero = Tarv.Combatants.Create(0, null)!;
        hero.Init();
        hero.Spawn(default);
        return (world, hero);
    }

    /// <summary>Each figure's model is a child of its own. In some scenes, all enemies are children of the same object.</summary>
    [Fact]
    public void CombatantsBelowTheSameObjectMoveTheirOwnModels()
    {
        var (world, hero) = Start(Set("Idle", "Walk"), new());
        using var _ = world;
        var parent = world.Add("Everybody").Transform;
        // Builds Everybody, then First or Second, then Model, and gives each fighter the middle
        // object. ToArray matters: without it, each use of the list would create the models and
        // fighters again.
        var models = new[] { "First", "Second" }.Select(name =>
        {
            var model = world.Add("Model").Add<StateAnimator>();
            model.Graph = hero.SpawnedObject!.Get<StateAnimator>()!.Graph;
            model.Transform.Parent = world.Add(name).Transform;
            model.Transform.Parent.Parent = parent;
            var fighter = Tarv.Combatants.Create(0, null)!;
            fighter.Init();
            fighter.SpawnedObject = model.Transform.Parent.WorldObject;
            return (Model: model, Fighter: fighter);
        }).ToArray();
        world.Step(0.1f);
        for (var i = 0; i < 3; i++)
        {
            // Only the second fighter moves, by 0.2 in 0.1 seconds, which is a speed of 2. If
            // models were looked up from the shared parent, the wrong one could start walking.
            models[1].Fighter.SpawnedObject!.Transform.Position += new Vector3(0.2f, 0, 0);
            world.Step(0.1f);
        }
        Assert.Equal(["Idle", "Walk"], models.Select(static one => one.Model.GetState()));
        // The lookup starts at the model and must climb to the object that belongs to the fighter.
        Assert.Equal(models[1].Fighter, ComponentHelper.GetCombatant(models[1].Model.WorldObject));
    }

    [Fact]
    public void WalkingAndRunningFollowTheSpeedWithAThreshold()
    {
        var (world, hero) = Start(Set("Idle", "Walk", "Run"), new() { minRunSpeed = 4, runSpeedThreshold = 0.5f });
        using var _ = world;
        var animator = hero.SpawnedObject!.Get<StateAnimator>()!;
        // Moves the hero at the given speed for three frames, which gives the measured speed time
        // to reach the animation. The state carries over from one call to the next.
        string At(float speed)
        {
            for (var i = 0; i < 3; i++)
            {
                hero.SpawnedObject.Transform.Position += new Vector3(speed * 0.1f, 0, 0);
                world.Step(0.1f);
            }
            return animator.GetState();
        }

        // The threshold of 0.5 around the run speed of 4 leaves a band from 3.5 to 4.5 in which
        // the hero keeps what he is doing. At 4.3 he still walks, at 4.7 he runs, at 3.7 he still
        // runs, and at 3.3 he walks again. The order of these calls is therefore part of the test.
        Assert.Equal("Idle", At(0));
        Assert.Equal("Walk", At(4.3f));
        Assert.Equal("Run", At(4.7f));
        Assert.Equal("Run", At(3.7f));
        Assert.Equal("Walk", At(3.3f));
        // Without an animation for sprinting, the hero runs.
        Assert.Equal("Run", At(20));
        // Moving 0.01 per frame counts as standing still.
        Assert.Equal("Idle", At(0.1f));
    }

    /// <summary>The landing is played on its own layer, above the idle animation that begins at the same time.</summary>
    [Theory]
    [InlineData(0.2f, "Land"), InlineData(2, "Idle")]
    public void AJumpShowsFallingAndLandingButAShortFallDoesNot(float minFallTime, string onTheGround)
    {
        // Without fading, a replaced clip stops at once and doesn't blur the result. Only Land has
        // a higher layer, so it can play together with Idle.
        var clips = Types.Select((name, id) => new LegacyAnimation
        {
            typeID = id, name = name, fade = 0, stopFade = 0, setLayer = true, layer = name == "Land" ? 1 : 0,
        });
        var (world, hero) = Start(new("Clips") { legacy = [.. clips] }, new() { minFallTime = minFallTime }, AnimationSystem.Legacy);
        using var _ = world;
        // The box is 1 high and its centre lies at -0.5, so its top is at height 0, where the hero
        // stands.
        var ground = world.Add("Ground");
        ground.Add<BoxCollider>().Size = new(9, 1, 9);
        ground.Transform.Position = new(0, -0.5f, 0);
        var mover = hero.SpawnedObject!.Add<CharacterMover>();
        mover.Center = new(0, 1, 0);
        string After(float rise)
        {
            // The speed is measured late in a frame, so the animation changes only in the next one.
            for (var i = 0; i < 3; i++)
            {
                mover.Move(new(0, rise, 0));
                world.Step(0.1f);
            }
            // When Idle and Land play together, Last picks Land, because it comes later in Types.
            // It throws if no clip plays at all.
            return Types.Last(name => hero.SpawnedObject.Get<ClipPlayer>()!.IsPlaying(name));
        }

        Assert.Equal("Idle", After(0));
        Assert.Equal("Jump", After(1));
        // The jump raised the hero by 3. These twelve frames lower him by 2.4 within 1.2 seconds,
        // so he is still 0.6 above the ground and falling.
        for (var i = 0; i < 4; i++)
            Assert.Equal("Fall", After(-0.2f));
        // Brings him down to the ground. The fall took longer than 0.2 seconds but less than 2, so
        // only the shorter minimum leads to a landing. Falling itself is shown in both cases.
        After(-2);
        Assert.Equal(onTheGround, After(0));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.3f, true)]
    public void AStoppedClipFadesOutFirst(float fade, bool isStillSeen)
    {
        var (world, hero) = Start(new("Clips") { legacy = [new() { typeID = 6, name = "Land", stopFade = fade }] }, new(), AnimationSystem.Legacy);
        using var _ = world;
        var clips = hero.SpawnedObject!.Get<ClipPlayer>()!;
        hero.Animations.Play(6);
        world.Step(0.2f);
        Assert.True(clips.IsPlaying("Land"));
        // With a fade of 0.3 the clip is still heard of after 0.2 seconds and gone after 0.4. With
        // a fade of 0 it is gone at the first check.
        hero.Animations.Stop(6);
        world.Step(0.2f);
        Assert.Equal(isStillSeen, clips.IsPlaying("Land"));
        world.Step(0.2f);
        Assert.False(clips.IsPlaying("Land"));
    }

    [Fact]
    public void ParametersFollowTheObjectsMovement()
    {
        var set = Set("Idle");
        (set.mSetAutoHorizontal, set.mAutoHoriziontal) = (true, "Pace");
        (set.mSetYRotation, set.mYRotation) = (true, new() { parameterName = "Way", type = CorvaneRotationType.Direction4 });
        var (world, hero) = Start(set, new());
        using var _ = world;
        var (animator, place) = (hero.SpawnedObject!.Get<StateAnimator>()!, hero.SpawnedObject.Transform);
        // The angle is rounded to the nearest quarter turn: 300 is closest to 270, which is 3, and
        // 100 is closest to 90, which is 1. 350 must wrap round to 0 instead of becoming 4.
        foreach (var (angle, way) in new[] { (300, 3), (350, 0), (100, 1) })
        {
            place.EulerAngles = new(0, angle, 0);
            place.Position += new Vector3(0, 0, 0.2f);
            world.Step(0.1f);
            world.Step(0.1f);
            Assert.Equal(way, animator.GetInt("Way"));
        }
        place.Position += new Vector3(0, 0, 0.2f);
        world.Step(0.1f);
        // Passes the speed measured in the last step to the animator without another frame. The
        // object moved 0.2 in 0.1 seconds, hence the value 2.
        hero.Animations.Tick();
        Assert.Equal(2, animator.GetFloat("Pace"), 3);
    }

    /// <summary>The blow changes a status value of the hero from 100 to <paramref name="value"/>: 50 hurts him, 150 doesn't.</summary>
    [Theory]
    [InlineData(50, false, "Jump")]
    [InlineData(150, false, "Start")]
    [InlineData(50, true, "Start")]
    [InlineData(50, false, "Start", CombatantActionState.InAction)]
    [InlineData(50, false, "Jump", CombatantActionState.InAction, true)]
    public void OnlyABlowThatHurtsAndInterruptsNothingIsAnimated(
        int value, bool isBlocked, string state, CombatantActionState doing = CombatantActionState.Available, bool alsoWhoActs = false)
    {
        var (world, hero) = Start(Set("Jump"), new());
        using var _ = world;
        // Lets the damage animation play even while the combatant is acting, which the last case
        // needs.
        Tarv.BattleSettings.playDamageAnim = alsoWhoActs;
        hero.Actions.ActionState = doing;
        // A block is certain whenever it is possible, so the outcome depends only on whether the
        // change is blockable.
        hero.Setting.blockChance = new(100);
        hero.Status[0].InitValue(100);
        // Set replaces the value instead of subtracting from it, so whether it hurts follows only
        // from comparing the new value with 100.
        var change = new StatusChange { consume = [new() { simpleOperator = SimpleOperator.Set, value = value, blockable = isBlocked }] };
        // Type 4 is Jump, the only animation in the hero's set. The state "Start" therefore means
        // that no damage animation was played.
        change.Use(hero, hero, damageType: new("Blow") { damageAnimationTypeID = 4 });
        world.Step(0.02f);
        Assert.Equal(state, hero.SpawnedObject!.Get<StateAnimator>()!.GetState());
    }

    /// <summary>
    /// The slow sleeping animation ends with the effect, and the normal speed returns. A combatant who dies asleep stays on the ground.
    /// </summary>
    [Theory]
    [InlineData(AnimationSystem.Corvane, false), InlineData(AnimationSystem.Corvane, true), InlineData(AnimationSystem.Legacy, false)]
    public void AnimationsOfAStatusEffectEndWithIt(AnimationSystem system, bool isDead)
    {
        var (world, hero) = Start(Set("Idle"), new(), system);
        using var _ = world;
        // The new set gets index 1, which the status effect refers to. Playing type 4 sets Way to
        // 1 and stopping it sets Way to 2, so the parameter tells whether the stop was carried
        // out. The legacy version plays Jump at half speed instead.
        Tarv.Animations.data = [Tarv.Animations.Get(0), new("Asleep")
        {
            mSetSpeed = true, mSpeedValue = new(0.5f),
            corvane = [new() { typeID = 4, playParameter = [Way(1)], stopParameter = [Way(2)] }],
            legacy = [new() { typeID = 4, name = "Jump", setSpeed = true, speedValue = new(0.5f), stopFade = 0, setLayer = true, layer = 3 }],
        }];
        Tarv.StatusEffects.data = [new("Sleep") { ownAnims = true, animationID = 1 }];
        var (animator, clips) = (hero.SpawnedObject!.Get<StateAnimator>()!, hero.SpawnedObject.Get<ClipPlayer>()!);
        hero.Status.AddEffect(0, hero);
        // Lets the hero take over the animations of the effect before type 4 is requested.
        hero.Tick(0, 0);
        hero.Animations.Play(4);
        // Must be set before the effect is removed, because it decides whether the sleeping
        // animation is stopped along with the effect.
        hero.Dead = isDead;
        hero.Status.RemoveEffect(0);
        hero.Tick(0, 0);
        // For a dead hero the stop parameter isn't sent and Way stays 1, but the speed returns to
        // 1 in either case.
        if (system == AnimationSystem.Legacy)
            Assert.Equal((false, 1), (clips.IsPlaying("Jump"), clips["Jump"]!.Speed));
        else
            Assert.Equal((isDead ? 1 : 2, 1), (animator.GetInt("Way"), animator.Speed));

        static CorvaneParameter Way(int value) => new() { name = "Way", type = CorvaneParameterType.Int, iVal = value };
    }

    [Fact]
    public void BattleAnimationsEndWithTheBattle()
    {
        var (world, hero) = Start(Set("Idle"), new());
        using var _ = world;
        // The second parameter leaves its value out and so sends 0, which is how the end of the
        // battle animation is recognised.
        CorvaneParameter[] guard = [new() { name = "Way", type = CorvaneParameterType.Int, iVal = 1 }], down = [new() { name = "Way", type = CorvaneParameterType.Int }];
        Tarv.Animations.data = [Tarv.Animations.Get(0), new("On guard") { corvane = [new() { playParameter = guard, stopParameter = down }] }];
        (hero.Setting.useBattleAnims, hero.Setting.animationBattleID) = (true, 1);
        Tarv.Battle.Join(hero);
        // The battle set was assigned after the hero had spawned, so his animations are refreshed
        // here. No such call follows EndBattle: ending the battle must stop them by itself.
        hero.Animations.UpdateAnimations();
        world.Step(0.02f);
        Assert.Equal(1, Way());
        hero.Battle.EndBattle();
        world.Step(0.02f);
        Assert.Equal(0, Way());

        int Way() => hero.SpawnedObject!.Get<StateAnimator>()!.GetInt("Way");
    }

    /// <summary>
    /// Methods are found by name through the functionName of an animation. Each call adds a word,
    /// so a repeated call shows up in the text.
    /// </summary>
    public sealed class CustomAnimation : Script
    {
        public string Played { get; private set; } = "";

        public void Walk() => Played += "walk ";

        public void Run() => Played += "run ";
    }

    [Fact]
    public void TheMethodOfACustomAnimationIsCalledOnce()
    {
        var (world, hero) = Start(
            new("Set") { custom = [new() { typeID = 1, playMethod = new() { functionName = "Walk" } }, new() { typeID = 2, playMethod = new() { functionName = "Run" } }] },
            new(), AnimationSystem.Custom);
        using var _ = world;
        var custom = hero.SpawnedObject!.Add<CustomAnimation>();
        hero.Setting.animationCustomName = typeof(CustomAnimation).FullName!;
        // The component was added after spawning, so the hero has to look through his object again
        // to find it.
        hero.Animations.UpdateSceneObject();
        for (var i = 0; i < 3; i++)
        {
            hero.SpawnedObject.Transform.Position += new Vector3(0.2f, 0, 0);
            world.Step(0.1f);
        }
        // The hero walks for three frames, but the method is called only when the animation
        // begins, not in each frame.
        Assert.Equal("walk ", custom.Played);
    }
}
