using System;

namespace TarvFramework;

public enum UseBlockScope
{
    /// <summary>Blocks only the ability or item that was used.</summary>
    Single = 0,

    /// <summary>Blocks all abilities or items of the same type.</summary>
    Type = 1,

    /// <summary>Blocks all abilities or items whose types have the same topmost parent type.</summary>
    RootType = 2,

    /// <summary>Blocks all abilities if an ability was used, or all items if an item was used.</summary>
    All = 3,
}

public enum UseBlockType { Ability = 0, Item = 1 }

/// <summary>A cooldown: prevents a combatant from using an ability or item again for a while.</summary>
public class UseBlock
{
    private readonly UseBlockType type;
    private readonly UseBlockScope scope;
    private readonly EndAfter endType;

    /// <summary>
    /// The type whose abilities or items are blocked. For <see cref="UseBlockScope.RootType"/>, this is their topmost
    /// parent type. −1 if the block doesn't depend on types.
    /// </summary>
    private readonly int typeID = -1;

    /// <summary>How long the block still lasts, in turns or seconds, depending on <see cref="endType"/>.</summary>
    private float time;

    public UseBlock(UseBlockType type, UseBlockScope scope, int id, float time, EndAfter endType)
    {
        this.type = type;
        this.scope = scope;
        ID = id;
        this.time = time;
        this.endType = endType;
        if (scope == UseBlockScope.Type)
            typeID = TypeOf(type, id);
        else if (scope == UseBlockScope.RootType)
            typeID = RootOf(type, id);
    }

    /// <summary>The index of the ability or item whose use has caused the block.</summary>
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

    /// <summary>
    /// Returns the remaining turns or seconds as text; "" for a block without a time limit. Only seconds can have decimals, up to two.
    /// </summary>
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

    /// <summary>Counts down one turn if the block lasts for a number of turns. Returns whether the block has ended.</summary>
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

/// <summary>The time limit of a temporary ability, after which the combatant loses it.</summary>
/// <param name="time">How long the combatant keeps the ability, in turns or seconds, depending on <paramref name="endType"/>.</param>
public class RemoveTemporaryAbility(int id, float time, EndAfter endType)
{
    private float time = time;

    /// <summary>The ability's id.</summary>
    public int ID => id;

    public void Remove(Combatant combatant) => combatant.Abilities.RemoveTemporaryAbility(id);

    /// <summary>Counts down one turn if the ability lasts for a number of turns. Returns whether it has to be removed now.</summary>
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
