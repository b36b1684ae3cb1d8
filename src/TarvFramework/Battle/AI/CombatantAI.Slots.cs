using System;
using Halden;

namespace TarvFramework;

// What it wears. To collect means to give what leaves a slot back to the player's collection; to notify, to tell Changed.
public partial class CombatantAI : IStatusChanged
{
    private readonly WornAI<AIBehaviourSlot, AIBehaviourShortcut, AIBehaviour> behaviours = new(
        owner, static id => new(id, 1), static (collection, id) => collection.GetEquipAIBehaviour(id),
        static (collection, id) => collection.AddAIBehaviour(id));

    private readonly WornAI<AIRulesetSlot, AIRulesetShortcut, AIRuleset> rulesets = new(
        owner, static id => new(id, 1), static (collection, id) => collection.GetEquipAIRuleset(id),
        static (collection, id) => collection.AddAIRuleset(id));

    private Notify? checkSlots;

    public event CombatantChanged? Changed;

    public AIBehaviourSlot[] AIBehaviourSlot => behaviours.Slots;

    public AIRulesetSlot[] AIRulesetSlot => rulesets.Slots;

    /// <summary>The same for all, so that a requirement can be watched and let go.</summary>
    private AIWatch Watch => new(this, checkSlots ??= CheckSlots);

    /// <summary>
    /// Begins with what the combatant's definition equips, which no collection pays for. What it may wear can depend on its status,
    /// so this is called again once there is one.
    /// </summary>
    public void Init()
    {
        behaviours.Clear(Watch);
        rulesets.Clear(Watch);
        FillBehaviours();
        FillRulesets();
        CheckSlots();
        UpdateMoveAI();
    }

    private void FillBehaviours()
    {
        foreach (var setting in owner.Setting.aiBehaviourSlot)
            if (behaviours.Add() is var slot && !setting.unequip)
                behaviours.Equip(setting.aiBehaviourID, slot, collect: false, fromCollection: false, Watch);
    }

    private void FillRulesets()
    {
        foreach (var setting in owner.Setting.aiRulesetSlot)
            if (rulesets.Add() is var slot && !setting.unequip)
                rulesets.Equip(setting.aiRulesetID, slot, collect: false, fromCollection: false, Watch);
    }

    /// <param name="slotIndex">−1 for the first free one.</param>
    /// <param name="collect">Without effect: a behaviour that the slot holds is never lost.</param>
    public void EquipAIBehaviour(int aiBehaviourID, int slotIndex, bool collect = false, bool fromCollection = false, bool notify = false) =>
        Tell(behaviours.Equip(aiBehaviourID, slotIndex, collect: true, fromCollection, Watch), notify);

    /// <param name="slotIndex">−1 for the first that is worn.</param>
    public void UnequipAIBehaviour(int slotIndex, bool collect = false, bool notify = false) => Tell(behaviours.Unequip(slotIndex, collect, Watch), notify);

    public void UnequipAIBehaviourID(int aiBehaviourID, bool collect, bool notify) =>
        Tell(behaviours.Find(aiBehaviourID) is >= 0 and var slot && behaviours.Unequip(slot, collect, Watch), notify);

    public void AddAIBehaviourSlots(AIBehaviourSlotSetting[] settings)
    {
        foreach (var setting in settings)
            setting.Use(owner, behaviours.Add(), notify: false);
        ChangeSlots(settings.Length > 0);
    }

    /// <param name="slotIndex">−1 for the last.</param>
    public void RemoveAIBehaviourSlot(int slotIndex, bool collect)
    {
        behaviours.Remove(slotIndex, collect, Watch);
        Tell(isChanged: true, notify: true);
    }

    public void RemoveAllAIBehaviourSlots(bool collect)
    {
        while (AIBehaviourSlot.Length > 0)
            behaviours.Remove(0, collect, Watch);
        Tell(isChanged: true, notify: true);
    }

    public bool IsAIBehaviourEquipped(int aiBehaviourID) => behaviours.Find(aiBehaviourID) >= 0;

    /// <param name="slotIndex">−1 for the first free one.</param>
    /// <param name="collect">Otherwise a ruleset that the slot holds is lost.</param>
    public void EquipAIRuleset(int aiRulesetID, int slotIndex, bool collect = false, bool fromCollection = false, bool notify = false) =>
        Tell(rulesets.Equip(aiRulesetID, slotIndex, collect, fromCollection, Watch), notify);

    /// <param name="slotIndex">−1 for the first that is worn.</param>
    public void UnequipAIRuleset(int slotIndex, bool collect = false, bool notify = false) => Tell(rulesets.Unequip(slotIndex, collect, Watch), notify);

    public void UnequipAIRulesetID(int aiRulesetID, bool collect, bool notify) =>
        Tell(rulesets.Find(aiRulesetID) is >= 0 and var slot && rulesets.Unequip(slot, collect, Watch), notify);

    public void AddAIRulesetSlots(AIRulesetSlotSetting[] settings)
    {
        foreach (var setting in settings)
            setting.Use(owner, rulesets.Add(), notify: false);
        ChangeSlots(settings.Length > 0);
    }

    /// <param name="slotIndex">−1 for the last.</param>
    public void RemoveAIRulesetSlot(int slotIndex, bool collect)
    {
        rulesets.Remove(slotIndex, collect, Watch);
        Tell(isChanged: true, notify: true);
    }

    public void RemoveAllAIRulesetSlots(bool collect)
    {
        while (AIRulesetSlot.Length > 0)
            rulesets.Remove(0, collect, Watch);
        Tell(isChanged: true, notify: true);
    }

    public bool IsAIRulesetEquipped(int aiRulesetID) => rulesets.Find(aiRulesetID) >= 0;

    /// <param name="aiTypeID">−1 for any type.</param>
    /// <param name="checkParent">Sub types count too.</param>
    public bool IsAITypeEquipped(int aiTypeID, bool checkParent) => behaviours.HasType(aiTypeID, checkParent) || rulesets.HasType(aiTypeID, checkParent);

    /// <summary>Takes off what the combatant may no longer wear.</summary>
    public void CheckSlots()
    {
        // What it may wear can depend on its group, its bag and its values, of which some are still to be read.
        if (owner.IsLoading)
            return;
        var (behavioursLeft, rulesetsLeft) = (behaviours.Check(Watch), rulesets.Check(Watch));
        Tell(behavioursLeft || rulesetsLeft, notify: true);
    }

    private void ChangeSlots(bool isChanged)
    {
        if (!isChanged)
            return;
        CheckSlots();
        Tell(isChanged: true, notify: true);
    }

    private void Tell(bool isChanged, bool notify)
    {
        if (!isChanged)
            return;
        UpdateMoveAI();
        if (notify)
            FireChanged();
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
        var savedBehaviours = Tarv.SaveGameMenu.aiBehaviours ? data?.GetFileArray("aiBehaviourSlot") : null;
        var savedRulesets = Tarv.SaveGameMenu.aiRulesets ? data?.GetFileArray("aiRulesetSlot") : null;
        behaviours.Clear(Watch);
        rulesets.Clear(Watch);
        if (savedBehaviours == null)
            FillBehaviours();
        if (savedRulesets == null)
            FillRulesets();
        if (data != null)
            (AIControlled, Blocked) = (data.Get("aiControlled", AIControlled), data.Get("blocked", Blocked));
        behaviours.Load(savedBehaviours, Watch);
        rulesets.Load(savedRulesets, Watch);
        CheckSlots();
        UpdateMoveAI();
    }
}

/// <summary>Who hears that a requirement may no longer hold.</summary>
internal readonly record struct AIWatch(IStatusChanged Status, Notify Variables);
