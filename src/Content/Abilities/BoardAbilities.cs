using TarvFramework;

namespace Content;

/// <summary>
/// Abilities for fights on the board, and a fire pot for other fights. They hit the chosen targets,
/// while a blade in a duel hits whatever it meets.
/// </summary>
internal static class BoardAbilities
{
    /// <summary>Returns a blow at an enemy on a neighbouring cell.</summary>
    public static ActiveAbility Strike(int damage) => Hit(damage, new() { gridShapeType = GridShapeType.Range, addOriginCell = false });

    /// <summary>Returns a thrust with a spear at an enemy who is up to two cells away.</summary>
    public static ActiveAbility Lunge() => Hit(damage: 7, new() { gridShapeType = GridShapeType.Range, gridRange = 2, addOriginCell = false, useLineOfSight = true });

    /// <summary>Returns a cut that hits the enemies on all three cells in front of the fighter.</summary>
    public static ActiveAbility WideCut()
    {
        var front = new GridShapeMask();
        foreach (var cell in front.cell)
            cell.selected = cell.coord is { x: -1 };
        var cut = Hit<WideCutEvent>(damage: 16, new() { gridShapeType = GridShapeType.Mask, shapeLocalSpace = true, gridShapeMask = front });
        cut.targetSettings.targetRange = TargetRange.Group;
        return cut;
    }

    /// <summary>
    /// Returns the ability "Torch", with which a fighter on the board throws a fire pot. The pot burns all
    /// enemies on and around the cell where it lands.
    /// </summary>
    public static ActiveAbility Torch()
    {
        var torch = Hit<FirePotEvent>(damage: 12, new() { gridShapeType = GridShapeType.Range, gridRange = 3, addOriginCell = false });
        (torch.targetSettings.targetRange, torch.targetSettings.noneSelectGridCell) = (TargetRange.None, true);
        (torch.targetSettings.affectRangeType, torch.targetSettings.rangeAffect) = (AffectRangeType.Execution, On(new() { gridShapeType = GridShapeType.Range }));
        return torch;
    }

    /// <summary>Returns the throw of a fire pot at any enemy, for fights without a board.</summary>
    public static ActiveAbility FirePot() => new()
    {
        targetSettings = new() { targetType = TargetType.Enemy },
        animate = true,
        animation = [new() { evt = Events.Get<FirePotEvent, TarvBattleEvent>() }],
        targetChange = ChangeHealth(SimpleOperator.Sub, 14),
    };

    /// <summary>Returns the ability with which a cell heals or harms the fighter who stands on it.</summary>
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
