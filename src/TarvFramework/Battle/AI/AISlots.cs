namespace TarvFramework;

/// <summary>A combatant's slot for an AI behaviour or ruleset.</summary>
public abstract class AISlot<TShortcut, T> : ISaveData where TShortcut : AIShortcut<T>, new() where T : EquippableAI
{
    /// <summary>Whether the slot's AI behaviour or ruleset has no effect at the moment.</summary>
    public bool Blocked { get; set; }

    public bool Equipped => Content != null;

    internal TShortcut? Content { get; set; }

    /// <summary>The key of the slot's content in saved games.</summary>
    protected abstract string ContentKey { get; }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (Content != null)
            data.Set(ContentKey, Content.SaveGame());
        data.Set("blocked", Blocked);
        return data;
    }

    /// <summary>Loads the slot. It stays empty if its behaviour or ruleset no longer exists in the project.</summary>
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

/// <summary>Settings for filling or emptying a combatant's slot for AI behaviours.</summary>
public class AIBehaviourSlotSetting : BaseData
{
    /// <summary>Whether the slot is emptied instead of filled.</summary>
    public bool unequip;

    /// <summary>
    /// Whether the behaviour that is taken out returns to the player's inventory, instead of being lost. Used only if <see cref="unequip"/>
    /// is true. A behaviour that another one replaces always returns.
    /// </summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    /// <summary>
    /// Whether the player's combatants take the behaviour from their inventory, which has to contain it. Otherwise,
    /// and for all other combatants, a new one is created.
    /// </summary>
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

/// <summary>Settings for filling or emptying a combatant's slot for AI rulesets.</summary>
public class AIRulesetSlotSetting : BaseData
{
    /// <summary>Whether the slot is emptied instead of filled.</summary>
    public bool unequip;

    /// <summary>Whether the previous ruleset in the slot returns to the player's inventory. Otherwise it is lost.</summary>
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    /// <summary>
    /// Whether the player's combatants have to take the ruleset from their inventory. If the inventory doesn't contain it, the slot
    /// stays as it is. Other combatants always get a new ruleset.
    /// </summary>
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
