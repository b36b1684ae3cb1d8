using Halden;

namespace TarvFramework.Formulas.Steps;

/// <summary>
/// Returns numbers for formula steps, such as the number of a combatant's turn. Most methods return null if there is no combatant.
/// </summary>
internal static class FormulaReadings
{
    public static float? Turn(Combatant? combatant, bool useAverage, bool onlyBattle) => combatant switch
    {
        null => null,
        { Group: var group } when useAverage => onlyBattle ? group.AverageBattleTurn : group.AverageTurn,
        _ => combatant.Battle.Turn,
    };

    public static float? TurnValue(Combatant? combatant, bool useAverage, bool onlyBattle) => combatant switch
    {
        null => null,
        { Group: var group } when useAverage => onlyBattle ? group.AverageBattleTurnValue : group.AverageTurnValue,
        _ => combatant.Battle.TurnValue,
    };

    public static float? ActionBar(Combatant? combatant, bool used, bool useAverage, bool onlyBattle) => combatant switch
    {
        null => null,
        { Group: var group } when useAverage => used
            ? onlyBattle ? group.AverageBattleUsedActionBar : group.AverageUsedActionBar
            : onlyBattle ? group.AverageBattleActionBar : group.AverageActionBar,
        _ => used ? combatant.Battle.UsedActionBar : combatant.Battle.ActionBar,
    };

    public static float? ActionTime(Combatant? combatant, bool max, bool useAverage, bool onlyBattle) => combatant switch
    {
        null => null,
        { Group: var group } when useAverage => max
            ? onlyBattle ? group.AverageBattleActionTimeMax : group.AverageActionTimeMax
            : onlyBattle ? group.AverageBattleActionTime : group.AverageActionTime,
        _ => max ? combatant.Battle.ActionTimeMax : combatant.Battle.ActionTime,
    };

    /// <summary>
    /// Returns the horizontal angle at which the user sees the target, in degrees; positive to the
    /// right. 0 if one of them isn't in the scene.
    /// </summary>
    /// <param name="direction">Whether to return the angle between the directions in which the two look.</param>
    /// <param name="fromTarget">Whether to return the angle at which the target sees the user. Has no effect
    /// if <paramref name="direction"/> is true.</param>
    public static float Angle(FormulaCall call, bool direction, HorizontalPlaneType plane, bool fromTarget)
    {
        if (GetPlaces(call, fromTarget && !direction) is not var (from, to))
            return 0;
        return direction ? VectorHelper.HorizontalDirectionAngle(from, to, plane) : VectorHelper.HorizontalAngle(from, to.Position, plane);
    }

    public static Orientation Orientation(FormulaCall call, HorizontalPlaneType plane, bool fromTarget) =>
        GetPlaces(call, fromTarget) is var (from, to) ? VectorHelper.GetOrientation(from, to, plane) : TarvFramework.Orientation.None;

    private static (Transform From, Transform To)? GetPlaces(FormulaCall call, bool fromTarget)
    {
        var (user, target) = (call.user?.SpawnedObject, call.target?.SpawnedObject);
        if (!user.IsAlive() || !target.IsAlive())
            return null;
        return fromTarget ? (target.Transform, user.Transform) : (user.Transform, target.Transform);
    }
}
