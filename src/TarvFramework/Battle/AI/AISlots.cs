using System;

namespace TarvFramework;

/// <summary>Where a combatant wears an AI behaviour or ruleset.</summary>
public abstract class AISlot<T> : ISaveData where T : class, IShortcut
{
    /// <summary>What it holds doesn't count.</summary>
    public bool Blocked { get; set; }

    public bool Equipped => Content != null;

    protected T? Content { get; set; }

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class AIBehaviourSlot : AISlot<AIBehaviourShortcut>
{
    public AIBehaviourShortcut? AIBehaviour { get => Content; set => Content = value; }
}

public class AIRulesetSlot : AISlot<AIRulesetShortcut>
{
    public AIRulesetShortcut? AIRuleset { get => Content; set => Content = value; }
}

/// <summary>Equips a slot, or empties it.</summary>
public class AIBehaviourSlotSetting : BaseData
{
    public bool unequip;

    /// <summary>What leaves the slot goes back to the player's collection.</summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    /// <summary>The player must have it, and gives it away.</summary>
    public bool fromCollection;

    public void Use(Combatant user, int slotIndex, bool notify) => throw new NotImplementedException();
}

/// <summary>Equips a slot, or empties it.</summary>
public class AIRulesetSlotSetting : BaseData
{
    public bool unequip;

    /// <summary>What leaves the slot goes back to the player's collection.</summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    /// <summary>The player must have it, and gives it away.</summary>
    public bool fromCollection;

    public void Use(Combatant user, int slotIndex, bool notify) => throw new NotImplementedException();
}
