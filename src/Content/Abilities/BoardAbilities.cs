using TarvFramework;

namespace Content;

/// <summary>For fights in which one has time to think: they find their target by choice, not by the blade's way.</summary>
internal static class BoardAbilities
{
    /// <summary>At who stands beside him.</summary>
    public static ActiveAbility Strike(int damage) => Hit(damage, new() { gridShapeType = GridShapeType.Range, addOriginCell = false });

    /// <summary>The shaft reaches over a cell.</summary>
    public static ActiveAbility Lunge() => Hit(damage: 7, new() { gridShapeType = GridShapeType.Range, gridRange = 2, addOriginCell = false, useLineOfSight = true });

    /// <summary>At all three before him.</summary>
    public static ActiveAbility WideCut()
    {
        var front = new GridShapeMask();
        foreach (var cell in front.cell)
            cell.selected = cell.coord is { x: -1 };
        var cut = Hit(damage: 16, new() { gridShapeType = GridShapeType.Mask, shapeLocalSpace = true, gridShapeMask = front });
        cut.targetSettings.targetRange = TargetRange.Group;
        return cut;
    }

    /// <summary>Onto a cell up to three away, and all round it.</summary>
    public static ActiveAbility Torch()
    {
        var torch = Hit<FirePotEvent>(damage: 12, new() { gridShapeType = GridShapeType.Range, gridRange = 3, addOriginCell = false });
        (torch.targetSettings.targetRange, torch.targetSettings.noneSelectGridCell) = (TargetRange.None, true);
        (torch.targetSettings.affectRangeType, torch.targetSettings.rangeAffect) = (AffectRangeType.Execution, On(new() { gridShapeType = GridShapeType.Range }));
        return torch;
    }

    /// <summary>At whom he sees, where nothing is measured in cells.</summary>
    public static ActiveAbility FirePot() => new()
    {
        targetSettings = new() { targetType = TargetType.Enemy },
        animate = true,
        animation = [new() { evt = Events.Get<FirePotEvent, TarvBattleEvent>() }],
        targetChange = ChangeHealth(SimpleOperator.Sub, 14),
    };

    /// <summary>What a cell does to whoever is there.</summary>
    public static ActiveAbility OfCell(SimpleOperator change, int value) => new()
    {
        targetSettings = new() { targetType = TargetType.All }, targetChange = ChangeHealth(change, value),
    };

    private static ActiveAbility Hit(int damage, GridRangeSetting shape) => Hit<StrikeEvent>(damage, shape);

    private static ActiveAbility Hit<TEvent>(int damage, GridRangeSetting shape) where TEvent : EventContent<TarvBattleEvent>, new() => new()
    {
        targetSettings = new() { targetType = TargetType.Enemy, ownUseRange = true, useRange = On(shape) },
        animate = true,
        animation = [new() { evt = Events.Get<TEvent, TarvBattleEvent>() }],
        targetChange = ChangeHealth(SimpleOperator.Sub, damage),
    };

    private static UseRangeSettings On(GridRangeSetting shape) =>
        new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { gridSettings = shape } } };

    private static StatusChange ChangeHealth(SimpleOperator change, int value) => new()
    {
        consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = change, valueOrigin = ValueOrigin.Value, value = value }],
    };
}
