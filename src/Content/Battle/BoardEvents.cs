using System;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>Lets a fighter walk over the board, cell by cell.</summary>
internal sealed class BoardMoveEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "board-move";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        step = InOrder(
            At("next cell", new StoreGridPathStep { foundObject = new() { objectKey = new("cell"), changeType = ListChangeType.Set }, removeFromPath = true }),
            new ChangePositionStep
            {
                toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("cell") },
                move = true, wait = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2.6f, stopAtTarget = true, secureMove = true, ignoreRadius = true,
            },
            new HasGridPathLeftStep { nextFail = To("next cell") },
            // The walk stops a little before the middle of the last cell. This event step makes the fighter walk the rest.
            // Without it, he would jump there in a single frame.
            FightSteps.Arrive(at: new() { type = StepObjectType.FoundObjects, objectKey = new("cell") })),
    };
}

/// <summary>Lets a fighter turn to his target and strike. The hit counts when the blade comes down.</summary>
internal class StrikeEvent : EventContent<TarvBattleEvent>
{
    protected const int Target = 1;

    private const string OwnCell = "own cell";

    private static EventObjectSetting Cell => new() { type = StepObjectType.FoundObjects, objectKey = new(OwnCell) };

    protected override string Name => "strike";

    protected sealed override BaseEvent Make()
    {
        var strike = new BattleEvent
        {
            autoDamageDealers = false,
            calcNeeded = true,
            step = InOrder(
            [
                new RotateToStep { toObject = true, targetObject = new(Target), useCenter = true },
                .. FightSteps.WaitForView(),
                .. Strikes,
                .. BeforeHit,
                new CalculateStep(),
                .. AfterHit,
                FightSteps.Wait(0.7f),
                // The blow has taken the fighter off his cell, towards his target. So he walks back.
                new StoreGridCellsStep
                {
                    foundObject = new() { objectKey = new(OwnCell), changeType = ListChangeType.Set },
                    usedObject = new(FightSteps.Striker), type = StoreGridCellType.Custom, gridRange = new() { gridShapeType = GridShapeType.Range, gridRange = 0 },
                },
                FightSteps.StepBack(to: Cell), FightSteps.Arrive(at: Cell),
            ]),
        };
        Prepare(strike);
        return strike;
    }

    /// <summary>The steps of the blow itself, from the fighter's approach to the moment when his weapon comes down.</summary>
    protected virtual BaseEventStep[] Strikes =>
    [
        // A spearman's target can be two cells away, too far for the single step of the blow. So the fighter first runs nearer.
        FightSteps.Run(to: new(Target), distance: 2.1f, speed: 2.6f), FightSteps.Aim(1, 270), FightSteps.Tell("StepIntoBlow"), .. FightSteps.StrikeDown(),
    ];

    protected virtual BaseEventStep[] BeforeHit => [];

    protected virtual BaseEventStep[] AfterHit => [FightSteps.Tell("BladeBites")];

    protected virtual void Prepare(BattleEvent strike) { }
}

/// <summary>Lets a fighter sweep his blade from right to left, through everybody in front of him.</summary>
internal sealed class WideCutEvent : StrikeEvent
{
    protected override string Name => "wide-cut";

    protected override BaseEventStep[] Strikes
    {
        get
        {
            // Runs close to the middle between the targets, so that the blade reaches even those who
            // stand diagonally in front of the fighter.
            var near = FightSteps.Run(to: new(Target), distance: 0.8f, speed: 2.6f);
            near.useCenter = true;
            return [near, FightSteps.Aim(3, 180), .. FightSteps.StrikeDown()];
        }
    }
}

/// <summary>Lets a fighter take a fire pot from his sash and throw it. It breaks and burns everybody whom it hits.</summary>
internal sealed class FirePotEvent : StrikeEvent
{
    private const int Embers = 0, Pot = 1, Shards = 2, Flames = 3;

    /// <summary>How long the fire and its sound last, in seconds. The event can end earlier.</summary>
    private const float Burns = 1.7f;

    protected override string Name => "fire-pot";

    protected override BaseEventStep[] Strikes =>
    [
        .. FightSteps.RaiseBlade(new CorvaneAnimationStep { usePlay = true, name = "Throws" }),
        // Waits until the fighter's hand reaches the sash.
        FightSteps.Wait(0.16f),
        new SpawnPrefabStep
        {
            id = Pot, useObject = new(FightSteps.Striker), mount = true,
            place = new() { childName = BattleRules.LeftHand, offset = new(0, 0.1f, 0.04f) },
        },
        .. FightSteps.UntilBladeFalls(),
    ];

    protected override BaseEventStep[] BeforeHit =>
    [
        // The fighter throws a pot instead of cutting, so his blade must not whistle. Meet silences the blade, as if it had hit something.
        FightSteps.Tell("Meet"),
        new MountObjectStep { useObject = Spawned(Pot), mount = false },
        new ChangePositionStep
        {
            moveObject = Spawned(Pot), toObject = true, targetObject = new(Target),
            move = true, wait = true, time = new(0.3f), ignoreHeightDistance = false, useController = false, applyGravity = false, face = false, ignoreRadius = true,
        },
        new SpawnPrefabStep { id = Shards, useObject = Spawned(Pot), place = new() { useRotation = false } },
        new DestroyObjectStep { useObject = Spawned(Pot) },
        new SpawnPrefabStep { id = Flames, useObject = new(Target), place = new() { useRotation = false } },
        new SpawnPrefabStep { id = Embers, useObject = new(Target), place = new() { offset = new(0, 0.03f, 0), rotationOffset = new(90, 0, 0) } },
        .. Array.ConvertAll([Shards, Flames, Embers], static prefab => new DestroyObjectStep { useObject = Spawned(prefab), destroyAfter = true, time = new(Burns) }),
        FightSteps.Tell("IsBurnt", who: Target),
    ];

    protected override BaseEventStep[] AfterHit => [];

    private static EventObjectSetting Spawned(int prefab) => new() { type = StepObjectType.Prefab, pID = prefab };

    /// <summary>Sets the templates that the event's steps spawn.</summary>
    protected override void Prepare(BattleEvent strike) => strike.prefab =
    [
        new() { prefab = BoardCells.Lying("cell-embers").template },
        .. Array.ConvertAll(["fire-pot", "broken-pot", "flames"], static name => new EventPrefab { prefab = Assets.Load<WorldObject>($"Templates/{name}.template") }),
    ];
}

/// <summary>Lets a defeated pupil fall, and then fade away. Otherwise others would step onto his square and stand inside his body.</summary>
internal sealed class BoardDeathEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "board-death";

    protected override BaseEvent Make() => new BattleEvent
    {
        step = InOrder(
            new DeathAnimationEventStep { stopAutoAnimation = true, wait = true },
            new FadeObjectStep { onObject = new(FightSteps.Striker), color = new(time: 0.7f, startAlpha: 1, endAlpha: 0), wait = true }),
    };
}

/// <summary>Begins a fight on the board: shows where the opponents stand, and then lets the player place his own fighters.</summary>
internal sealed class BoardStartEvent : EventContent<TarvBattleStartEvent>
{
    private const int Opponents = 2;

    protected override string Name => "board-start";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        step = InOrder(
            new ShowBattleGridStep(),
            new SpawnCombatantsStep { all = false, id = Opponents },
            new PlayerGridPlacementStep { allowCancel = true, nextFail = To("leaves") },
            new SpawnCombatantsStep(),
            new PlaceOnGridStep { useDeploymentCells = true },
            new LookAtEnemiesStep { next = End },
            At("leaves", new CallOffBattleStep())),
    };
}
