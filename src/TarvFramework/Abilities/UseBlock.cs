using System;

namespace TarvFramework;

public enum UseBlockScope
{
    /// <summary>It alone.</summary>
    Single = 0,

    /// <summary>Everything of its type.</summary>
    Type = 1,

    /// <summary>Everything whose type stands below the same topmost one.</summary>
    RootType = 2,

    /// <summary>All abilities, or all items.</summary>
    All = 3,
}

public enum UseBlockType { Ability = 0, Item = 1 }

/// <summary>Keeps a combatant from using an ability or item again for a while: a cooldown.</summary>
public class UseBlock
{
    private readonly UseBlockType type;
    private readonly UseBlockScope scope;
    private readonly EndAfter endType;

    /// <summary>What the wider scopes compare; −1 for the others.</summary>
    private readonly int typeID = -1;

    /// <summary>Turns or seconds that are left.</summary>
    private float time;

    public UseBlock(UseBlockType type, UseBlockScope scope, int id, float time, EndAfter endType)
    {
        (this.type, this.scope, ID, this.time, this.endType) = (type, scope, id, time, endType);
        if (scope == UseBlockScope.Type)
            typeID = TypeOf(type, id);
        else if (scope == UseBlockScope.RootType)
            typeID = RootOf(type, id);
    }

    /// <summary>The ability or item whose use caused the block.</summary>
    public int ID { get; }

    public bool IsAbility => type == UseBlockType.Ability;

    public bool IsItem => type == UseBlockType.Item;

    public bool IsBlocked(UseBlockType type, int id) => type == this.type && scope switch
    {
        UseBlockScope.Single => id == ID,
        UseBlockScope.Type => TypeOf(type, id) == typeID,
        UseBlockScope.RootType => RootOf(type, id) == typeID,
        _ => scope == UseBlockScope.All,
    };

    private static int TypeOf(UseBlockType type, int id) =>
        type == UseBlockType.Ability ? Tarv.Abilities.Get(id).abilityType : Tarv.Items.Get(id).itemType;

    private static int RootOf(UseBlockType type, int id) => type == UseBlockType.Ability
        ? Tarv.AbilityTypes.Get(TypeOf(type, id)).RootType : Tarv.ItemTypes.Get(TypeOf(type, id)).RootType;

    /// <summary>What is left; empty for a block that nothing counts down.</summary>
    public string GetReuseTimeText(int decimals)
    {
        var left = Math.Max(0, time);
        return endType switch
        {
            EndAfter.Turn => $"{(int)left}",
            EndAfter.Time when decimals == 2 => $"{left:0.00}",
            EndAfter.Time when decimals == 1 => $"{left:0.0}",
            EndAfter.Time => $"{(int)left}",
            _ => "",
        };
    }

    /// <summary>True when the block has run out.</summary>
    public bool ReduceTurn(Combatant combatant) => Reduce(1, endType == EndAfter.Turn, combatant);

    public bool ReduceTime(float seconds, Combatant combatant) => Reduce(seconds, endType == EndAfter.Time, combatant);

    private bool Reduce(float amount, bool counts, Combatant combatant)
    {
        if (counts)
        {
            time -= amount;
            combatant.MarkHUDUpdate();
        }
        return time <= 0;
    }

    public bool IsRemoveOnBattleEnd() => endType == EndAfter.Turn;
}

/// <summary>Takes a temporary ability away after a while.</summary>
/// <param name="time">Turns or seconds.</param>
public class RemoveTemporaryAbility(int id, float time, EndAfter endType)
{
    private float time = time;

    /// <summary>The ability.</summary>
    public int ID => id;

    public void Remove(Combatant combatant) => combatant.Abilities.RemoveTemporaryAbility(id);

    /// <summary>True when its time has come.</summary>
    public bool ReduceTurn() => Reduce(1, endType == EndAfter.Turn);

    public bool ReduceTime(float seconds) => Reduce(seconds, endType == EndAfter.Time);

    private bool Reduce(float amount, bool counts)
    {
        if (counts)
            time -= amount;
        return time <= 0;
    }

    public bool IsRemoveOnBattleEnd() => endType == EndAfter.Turn;
}
