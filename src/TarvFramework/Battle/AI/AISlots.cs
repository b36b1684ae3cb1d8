namespace TarvFramework;

/// <summary>Where a combatant wears an AI behaviour or ruleset.</summary>
public abstract class AISlot<TShortcut, T> : ISaveData where TShortcut : AIShortcut<T>, new() where T : EquippableAI
{
    /// <summary>What it holds doesn't count.</summary>
    public bool Blocked { get; set; }

    public bool Equipped => Content != null;

    internal TShortcut? Content { get; set; }

    /// <summary>Under which the saved game holds what it wears.</summary>
    protected abstract string ContentKey { get; }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (Content != null)
            data.Set(ContentKey, Content.SaveGame());
        data.Set("blocked", Blocked);
        return data;
    }

    /// <summary>What the project no longer has is left out.</summary>
    public void LoadGame(DataObject? data)
    {
        Content = null;
        if (data == null)
            return;
        Blocked = data.Get("blocked", Blocked);
        if (data.GetFile(ContentKey) is not { } saved)
            return;
        var content = new TShortcut();
        content.LoadGame(saved);
        if (content.Exists)
            Content = content;
    }
}

public class AIBehaviourSlot : AISlot<AIBehaviourShortcut, AIBehaviour>
{
    protected override string ContentKey => "behaviour";

    public AIBehaviourShortcut? AIBehaviour { get => Content; set => Content = value; }
}

public class AIRulesetSlot : AISlot<AIRulesetShortcut, AIRuleset>
{
    protected override string ContentKey => "ruleset";

    public AIRulesetShortcut? AIRuleset { get => Content; set => Content = value; }
}

/// <summary>Equips a slot, or empties it.</summary>
public class AIBehaviourSlotSetting : BaseData
{
    /// <summary>The slot is emptied, not filled.</summary>
    public bool unequip;

    /// <summary>What was in the slot returns to the player's inventory; otherwise it is gone.</summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    /// <summary>It is taken from the player's inventory, where it must be; otherwise a new one is made.</summary>
    public bool fromCollection;

    public void Use(Combatant user, int slotIndex, bool notify)
    {
        if (unequip)
            user.AI.UnequipAIBehaviour(slotIndex, collect, notify);
        else
            user.AI.EquipAIBehaviour(aiBehaviourID, slotIndex, fromCollection: fromCollection, notify: notify);
    }

    public override string GetInfoText() => unequip ? "Unequip" : Tarv.AIBehaviours.GetName(aiBehaviourID);
}

/// <summary>Equips a slot, or empties it.</summary>
public class AIRulesetSlotSetting : BaseData
{
    /// <summary>The slot is emptied, not filled.</summary>
    public bool unequip;

    /// <summary>What was in the slot returns to the player's inventory; otherwise it is gone.</summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    /// <summary>It is taken from the player's inventory, where it must be; otherwise a new one is made.</summary>
    public bool fromCollection;

    public void Use(Combatant user, int slotIndex, bool notify)
    {
        if (unequip)
            user.AI.UnequipAIRuleset(slotIndex, collect, notify);
        else
            user.AI.EquipAIRuleset(aiRulesetID, slotIndex, collect, fromCollection, notify);
    }

    public override string GetInfoText() => unequip ? "Unequip" : Tarv.AIRulesets.GetName(aiRulesetID);
}
