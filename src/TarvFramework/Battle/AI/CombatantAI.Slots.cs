using System;
using Halden;

namespace TarvFramework;

// The behaviours and rulesets that the combatant has equipped. If the parameter "collect" is true, the previous content of a slot returns
// to the player's inventory. If "notify" is true, Changed is raised.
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

    /// <summary>
    /// The listeners that call <see cref="CheckSlots"/> when something has changed that a behaviour or ruleset may require.
    /// </summary>
    private AIWatch Watch => new(this, checkSlots ??= CheckSlots);

    /// <summary>
    /// Equips the behaviours and rulesets from the combatant's definition. Called again when the combatant has got status
    /// values, because some behaviours and rulesets require them.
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

    /// <param name="slotIndex">The slot's index; −1 for the first free slot.</param>
    /// <param name="collect">Has no effect: a behaviour that is replaced always returns to the inventory.</param>
    public void EquipAIBehaviour(int aiBehaviourID, int slotIndex, bool collect = false, bool fromCollection = false, bool notify = false) =>
        Tell(behaviours.Equip(aiBehaviourID, slotIndex, collect: true, fromCollection, Watch), notify);

    /// <param name="slotIndex">The slot's index; −1 for the first slot that isn't empty.</param>
    public void UnequipAIBehaviour(int slotIndex, bool collect = false, bool notify = false) => Tell(behaviours.Unequip(slotIndex, collect, Watch), notify);

    public void UnequipAIBehaviourID(int aiBehaviourID, bool collect, bool notify) =>
        Tell(behaviours.Find(aiBehaviourID) is >= 0 and var slot && behaviours.Unequip(slot, collect, Watch), notify);

    public void AddAIBehaviourSlots(AIBehaviourSlotSetting[] settings)
    {
        foreach (var setting in settings)
            setting.Use(owner, behaviours.Add(), notify: false);
        ChangeSlots(settings.Length > 0);
    }

    /// <param name="slotIndex">The slot's index; −1 for the last slot.</param>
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

    /// <param name="slotIndex">The slot's index; −1 for the first free slot.</param>
    /// <param name="collect">Whether a ruleset that is replaced returns to the inventory. Otherwise it is lost.</param>
    public void EquipAIRuleset(int aiRulesetID, int slotIndex, bool collect = false, bool fromCollection = false, bool notify = false) =>
        Tell(rulesets.Equip(aiRulesetID, slotIndex, collect, fromCollection, Watch), notify);

    /// <param name="slotIndex">The slot's index; −1 for the first slot that isn't empty.</param>
    public void UnequipAIRuleset(int slotIndex, bool collect = false, bool notify = false) => Tell(rulesets.Unequip(slotIndex, collect, Watch), notify);

    public void UnequipAIRulesetID(int aiRulesetID, bool collect, bool notify) =>
        Tell(rulesets.Find(aiRulesetID) is >= 0 and var slot && rulesets.Unequip(slot, collect, Watch), notify);

    public void AddAIRulesetSlots(AIRulesetSlotSetting[] settings)
    {
        foreach (var setting in settings)
            setting.Use(owner, rulesets.Add(), notify: false);
        ChangeSlots(settings.Length > 0);
    }

    /// <param name="slotIndex">The slot's index; −1 for the last slot.</param>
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

    /// <param name="aiTypeID">The AI type; −1 for any type.</param>
    /// <param name="checkParent">Whether subtypes count too.</param>
    public bool IsAITypeEquipped(int aiTypeID, bool checkParent) => behaviours.HasType(aiTypeID, checkParent) || rulesets.HasType(aiTypeID, checkParent);

    /// <summary>Empties the slots of all AI behaviours and rulesets whose requirements the combatant no longer meets.</summary>
    public void CheckSlots()
    {
        // Requirements can depend on the group, the inventory and the status, and some of these may not be loaded yet.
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

    public void FireChanged()
    {
        Changed.Tell(owner, static (listener, owner) => listener(owner));
        owner.MarkStartEffects();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("aiControlled", AIControlled);
        data.Set("blocked", Blocked && !Tarv.Game.IsBlockedByEvent(this));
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
        {
            AIControlled = data.Get("aiControlled", AIControlled);
            Blocked = data.Get("blocked", Blocked);
        }
        behaviours.Load(savedBehaviours, Watch);
        rulesets.Load(savedRulesets, Watch);
        CheckSlots();
        UpdateMoveAI();
    }
}

/// <summary>
/// Listeners for changes of the combatant's status and of variables. After such a change, the combatant may no longer
/// meet the requirements of an AI behaviour or ruleset.
/// </summary>
internal readonly record struct AIWatch(IStatusChanged Status, Notify Variables);
