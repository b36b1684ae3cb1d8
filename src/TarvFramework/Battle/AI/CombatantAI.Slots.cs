using System;
using Halden;

namespace TarvFramework;

// What it wears. To collect means to give what leaves a slot back to the player's collection; to notify, to tell Changed.
public partial class CombatantAI : IStatusChanged
{
    public event CombatantChanged? Changed;

    public AIBehaviourSlot[] AIBehaviourSlot { get; private set; } = [];

    public AIRulesetSlot[] AIRulesetSlot { get; private set; } = [];

    /// <summary>Begins with what the combatant's definition equips.</summary>
    public void Init()
    {
        if (owner.Setting is { aiBehaviourSlot.Length: > 0 } or { aiRulesetSlot.Length: > 0 })
            throw new NotImplementedException();
    }

    /// <param name="slotIndex">−1 for the first free one.</param>
    public void EquipAIBehaviour(int aiBehaviourID, int slotIndex, bool collect, bool fromCollection, bool notify) => throw new NotImplementedException();

    public void UnequipAIBehaviour(int slotIndex, bool collect, bool notify) => throw new NotImplementedException();

    public void UnequipAIBehaviourID(int aiBehaviourID, bool collect, bool notify) => throw new NotImplementedException();

    public void AddAIBehaviourSlots(AIBehaviourSlotSetting[] settings) => throw new NotImplementedException();

    public void RemoveAIBehaviourSlot(int slotIndex, bool collect) => throw new NotImplementedException();

    public void RemoveAllAIBehaviourSlots(bool collect) => throw new NotImplementedException();

    public bool IsAIBehaviourEquipped(int aiBehaviourID) => Array.Exists(AIBehaviourSlot, slot => slot.AIBehaviour?.ID == aiBehaviourID);

    /// <param name="slotIndex">−1 for the first free one.</param>
    public void EquipAIRuleset(int aiRulesetID, int slotIndex, bool collect, bool fromCollection, bool notify) => throw new NotImplementedException();

    public void UnequipAIRuleset(int slotIndex, bool collect, bool notify) => throw new NotImplementedException();

    public void UnequipAIRulesetID(int aiRulesetID, bool collect, bool notify) => throw new NotImplementedException();

    public void AddAIRulesetSlots(AIRulesetSlotSetting[] settings) => throw new NotImplementedException();

    public void RemoveAIRulesetSlot(int slotIndex, bool collect) => throw new NotImplementedException();

    public void RemoveAllAIRulesetSlots(bool collect) => throw new NotImplementedException();

    public bool IsAIRulesetEquipped(int aiRulesetID) => Array.Exists(AIRulesetSlot, slot => slot.AIRuleset?.ID == aiRulesetID);

    public bool IsAITypeEquipped(int aiTypeID, bool checkParent) => throw new NotImplementedException();

    /// <summary>Takes off what the combatant may no longer wear.</summary>
    public void CheckSlots()
    {
        if (AIBehaviourSlot.Length > 0 || AIRulesetSlot.Length > 0)
            throw new NotImplementedException();
    }

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckSlots();

    public void FireChanged() => Changed.Tell(owner, static (listener, owner) => listener(owner));

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("aiControlled", AIControlled);
        data.Set("blocked", Blocked);
        if (Tarv.SaveGameMenu.aiBehaviours)
            data.Set("aiBehaviourSlot", Array.ConvertAll(AIBehaviourSlot, static slot => slot.SaveGame()));
        if (Tarv.SaveGameMenu.aiRulesets)
            data.Set("aiRulesetSlot", Array.ConvertAll(AIRulesetSlot, static slot => slot.SaveGame()));
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Init();
        if (data == null)
            return;
        AIControlled = data.Get("aiControlled", AIControlled);
        Blocked = data.Get("blocked", Blocked);
        if (data.GetFileArray("aiBehaviourSlot") is { Length: > 0 } || data.GetFileArray("aiRulesetSlot") is { Length: > 0 })
            throw new NotImplementedException();
    }
}
