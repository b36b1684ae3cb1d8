using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Finds the two fighters whom an arena's camera has to show while somebody acts.</summary>
internal sealed class ActingFighters
{
    private readonly List<Combatant> fighters = [];

    /// <summary>The position of the fighter on the player's side when somebody last acted.</summary>
    public Vector3 Here { get; private set; }

    /// <summary>The position of his opponent at the same time.</summary>
    public Vector3 There { get; private set; }

    /// <summary>Whether a menu waits for the player.</summary>
    public bool IsAsked { get; private set; }

    /// <summary>Updates all properties. Returns whether anybody acts.</summary>
    public bool Find()
    {
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
        IsAsked = fighters.Exists(static fighter => fighter.Actions.IsChoosing && fighter.IsPlayerControlled());
        if (FindActing(out var other) is not { } acting)
            return false;
        (Here, There) = (acting.SpawnedObject!.Transform.Position, other!.Position);
        var leader = Tarv.Game.ActiveGroup.Leader;
        if (leader?.IsEnemy(acting) == true)
            (Here, There) = (There, Here);
        // Always looks over the player's own shoulder. Beside a companion's shoulder, the edge of the screen would cut the player in half.
        if (leader is { Dead: false, Battle.InBattle: true } && leader.SpawnedObject.Alive() is { } player)
            Here = player.Transform.Position;
        return true;
    }

    /// <summary>
    /// Returns the first fighter who is performing an action and has an enemy, or null if there is none. Falling doesn't count as an action.
    /// </summary>
    /// <param name="other">The enemy whom the fighter is most likely fighting; null if the method returns null.</param>
    private Combatant? FindActing(out Transform? other)
    {
        foreach (var fighter in fighters)
            if (!fighter.Dead && fighter.Battle.IsActing && fighter.SpawnedObject.IsAlive() && (other = FindOther(fighter)) != null)
                return fighter;
        other = null;
        return null;
    }

    /// <summary>Returns the enemy whom the fighter is most likely fighting, or null if there is none.</summary>
    private Transform? FindOther(Combatant fighter)
    {
        var own = fighter.SpawnedObject!.Transform;
        var (found, least) = ((Transform?)null, float.MaxValue);
        foreach (var other in fighters)
        {
            if (!fighter.IsEnemy(other) || !other.SpawnedObject.IsAlive())
                continue;
            // The player has to see an enemy fall before the camera turns to the next one.
            if (other.Dead && other.SpawnedObject.InChildren<StateAnimator>()?.GetStateTime() < RestingBlade.LyingProgress)
                return other.SpawnedObject.Transform;
            var way = other.SpawnedObject.Transform.Position - own.Position;
            var far = way.Length() * (1.3f - Vector3.Dot(own.Forward, Maths.Normalize(way)));
            if (far < least)
                (found, least) = (other.SpawnedObject.Transform, far);
        }
        return found;
    }
}
