using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>A fighter walks over the board, cell by cell.</summary>
internal sealed class BoardMoveEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "board-move";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step = InOrder(
            At("next cell", new StoreGridPathStep { foundObject = new() { objectKey = new("cell"), changeType = ListChangeType.Set }, removeFromPath = true }),
            new ChangePositionStep
            {
                toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("cell") },
                move = true, wait = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2.6f, stopAtTarget = true, secureMove = true, ignoreRadius = true,
            },
            new HasGridPathLeftStep { nextFail = To("next cell") },
            // Each way ends a little before its cell, and the board would put him into the last one at once.
            new ChangePositionStep
            {
                toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("cell") },
                move = true, wait = true, time = new(0.1f), face = false, ignoreRadius = true,
            }),
    };
}

/// <summary>He turns to whom he has chosen and cuts; the blow counts when the blade comes down.</summary>
internal class StrikeEvent : EventContent<TarvBattleEvent>
{
    protected const int Target = 1;

    protected override string Name => "strike";

    protected sealed override BaseEvent Make()
    {
        var strike = new BattleEvent
        {
            autoDamageDealers = false,
            calcNeeded = true,
            startIndex = 0,
            step = InOrder(
            [
                new RotateToStep { toObject = true, targetObject = new(Target), useCenter = true },
                .. FightSteps.WaitForView(),
                .. Strikes,
                .. BeforeHit,
                new CalculateStep(),
                .. AfterHit,
                new WaitStep { time = new(0.7f) },
            ]),
        };
        Prepare(strike);
        return strike;
    }

    /// <summary>Ends when what he strikes with comes down.</summary>
    protected virtual BaseEventStep[] Strikes => FightSteps.StrikeDown();

    protected virtual BaseEventStep[] BeforeHit => [];

    protected virtual BaseEventStep[] AfterHit => [FightSteps.Tell("BladeBites")];

    protected virtual void Prepare(BattleEvent strike) { }
}

/// <summary>He takes a pot from his sash and throws it, and fire lies where it has broken.</summary>
internal sealed class FirePotEvent : StrikeEvent
{
    private const int Fire = 0, Pot = 1;

    protected override string Name => "fire-pot";

    private static EventObjectSetting ThePot => new() { type = StepObjectType.Prefab, pID = Pot };

    protected override BaseEventStep[] Strikes =>
    [
        .. FightSteps.RaiseBlade(new CorvaneAnimationStep { usePlay = true, name = "Throws" }),
        // His hand reaches the sash.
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
        // Nothing is heard of his blade, which means nobody.
        FightSteps.Tell("Meet"),
        new MountObjectStep { useObject = ThePot, mount = false },
        new ChangePositionStep
        {
            moveObject = ThePot, toObject = true, targetObject = new(Target),
            move = true, wait = true, time = new(0.3f), ignoreHeightDistance = false, useController = false, applyGravity = false, face = false, ignoreRadius = true,
        },
        new DestroyObjectStep { useObject = ThePot },
        new SpawnPrefabStep { id = Fire, useObject = new(Target), place = new() { offset = new(0, 0.03f, 0), rotationOffset = new(90, 0, 0) } },
    ];

    protected override BaseEventStep[] AfterHit => [];

    /// <summary>The fire goes out when the event ends.</summary>
    protected override void Prepare(BattleEvent strike) =>
        (strike.prefab, strike.destroyPrefabs) = ([new() { prefab = BoardCells.Lying("cell-embers").template }, new() { prefab = Assets.Load<WorldObject>("Templates/fire-pot.template") }], true);
}

/// <summary>The player places who fights for him, and sees where the others stand.</summary>
internal sealed class BoardStartEvent : EventContent<TarvBattleStartEvent>
{
    private const int Opponents = 2;

    protected override string Name => "board-start";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        startIndex = 0,
        step = InOrder(
            new ShowBattleGridStep(),
            new SpawnCombatantsStep { all = false, id = Opponents },
            new PlayerGridPlacementStep { nextFail = End },
            new SpawnCombatantsStep(),
            new PlaceOnGridStep { useDeploymentCells = true },
            new LookAtEnemiesStep()),
    };
}
