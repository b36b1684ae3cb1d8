using Halden;

namespace TarvFramework;

/// <summary>Returns what the steps of events, formulas and AIs read from combatants, such as the number of a combatant's turn.</summary>
internal static class CombatantReadings
{
    public static float Turn(Combatant combatant, bool useAverage, bool onlyBattle) => !useAverage ? combatant.Battle.Turn
        : onlyBattle ? combatant.Group.AverageBattleTurn : combatant.Group.AverageTurn;

    public static float TurnValue(Combatant combatant, bool useAverage, bool onlyBattle) => !useAverage ? combatant.Battle.TurnValue
        : onlyBattle ? combatant.Group.AverageBattleTurnValue : combatant.Group.AverageTurnValue;

    public static float ActionBar(Combatant combatant, bool used, bool useAverage, bool onlyBattle)
    {
        var (battle, group) = (combatant.Battle, combatant.Group);
        if (!useAverage)
            return used ? battle.UsedActionBar : battle.ActionBar;
        if (onlyBattle)
            return used ? group.AverageBattleUsedActionBar : group.AverageBattleActionBar;
        return used ? group.AverageUsedActionBar : group.AverageActionBar;
    }

    public static float ActionTime(Combatant combatant, bool max, bool useAverage, bool onlyBattle)
    {
        var (battle, group) = (combatant.Battle, combatant.Group);
        if (!useAverage)
            return max ? battle.ActionTimeMax : battle.ActionTime;
        if (onlyBattle)
            return max ? group.AverageBattleActionTimeMax : group.AverageBattleActionTime;
        return max ? group.AverageActionTimeMax : group.AverageActionTime;
    }

    /// <summary>
    /// Returns the horizontal angle at which the user sees the target, in degrees; positive to the
    /// right. Null if one of them isn't in the scene.
    /// </summary>
    /// <param name="direction">Whether to return the angle between the directions in which the two look.</param>
    /// <param name="fromTarget">Whether to return the angle at which the target sees the user. Has no effect
    /// if <paramref name="direction"/> is true.</param>
    public static float? Angle(Combatant? user, Combatant? target, bool direction, HorizontalPlaneType plane, bool fromTarget)
    {
        if (GetPlaces(user, target, fromTarget && !direction) is not var (from, to))
            return null;
        return direction ? VectorHelper.HorizontalDirectionAngle(from, to, plane) : VectorHelper.HorizontalAngle(from, to.Position, plane);
    }

    /// <summary>Returns the side of the user on which the target is; "None" if one of them isn't in the scene.</summary>
    /// <param name="fromTarget">Whether to return the side of the target on which the user is.</param>
    public static Orientation Orientation(Combatant? user, Combatant? target, HorizontalPlaneType plane, bool fromTarget) =>
        GetPlaces(user, target, fromTarget) is var (from, to) ? VectorHelper.GetOrientation(from, to, plane) : TarvFramework.Orientation.None;

    private static (Transform From, Transform To)? GetPlaces(Combatant? user, Combatant? target, bool fromTarget)
    {
        var (userObject, targetObject) = (user?.SpawnedObject, target?.SpawnedObject);
        if (!userObject.IsAlive() || !targetObject.IsAlive())
            return null;
        return fromTarget ? (targetObject.Transform, userObject.Transform) : (userObject.Transform, targetObject.Transform);
    }
}
