using TarvFramework;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>A fighter walks over the board, cell by cell.</summary>
internal sealed class BoardMoveEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "board-move";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step =
        [
            new StoreGridPathStep { foundObject = new() { objectKey = new("cell"), changeType = ListChangeType.Set }, removeFromPath = true, next = 1 },
            new ChangePositionStep
            {
                toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("cell") },
                move = true, wait = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2.6f, stopAtTarget = true, secureMove = true, ignoreRadius = true, next = 2,
            },
            new HasGridPathLeftStep { next = -1, nextFail = 0 },
        ],
    };
}

/// <summary>He turns to whom he has chosen and cuts; the blow counts when the blade comes down.</summary>
internal sealed class StrikeEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "strike";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        calcNeeded = true,
        startIndex = 0,
        step = InOrder(
            new RotateToStep { toObject = true, targetObject = new(1), useCenter = true },
            new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack },
            new WaitStep { time = new(0.4f) },
            new CalculateStep(),
            new WaitStep { time = new(0.7f) }),
    };
}

/// <summary>The player places who fights for him; everybody else has his place already.</summary>
internal sealed class BoardStartEvent : EventContent<TarvBattleStartEvent>
{
    protected override string Name => "board-start";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        startIndex = 0,
        step = InOrder(
            new ShowBattleGridStep(),
            new PlayerGridPlacementStep(),
            new SpawnCombatantsStep(),
            new PlaceOnGridStep { useDeploymentCells = true },
            new LookAtEnemiesStep()),
    };
}
