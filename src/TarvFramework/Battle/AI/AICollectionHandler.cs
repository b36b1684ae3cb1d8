using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The AI behaviours and rulesets in an inventory. Their IDs are the indexes of their definitions.</summary>
public class AICollectionHandler(Inventory inventory) : ISaveData
{
    private readonly HeldContent<AIBehaviourShortcut> behaviours = new(
        inventory, ItemDropType.AIBehaviour, static () => Tarv.AIBehaviours.Count, static (id, quantity) => new(id, quantity),
        static () => MarkNewContent.AIBehaviour);

    private readonly HeldContent<AIRulesetShortcut> rulesets = new(
        inventory, ItemDropType.AIRuleset, static () => Tarv.AIRulesets.Count, static (id, quantity) => new(id, quantity),
        static () => MarkNewContent.AIRuleset);

    public void Clear()
    {
        behaviours.Clear();
        rulesets.Clear();
    }

    #region Behaviours

    public List<int> GetAIBehaviourTypes(int parentType) => behaviours.GetTypes(parentType);

    public bool HasAIBehaviourType(bool checkParent, int typeID, bool checkNewContent) => behaviours.HasType(typeID, checkParent, checkNewContent);

    public void AddAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        behaviours.AddType(typeID, checkParent, quantity, showNotification, showConsole);

    public void AddAIBehaviour(int id, int quantity = 1, bool showNotification = false, bool showConsole = false, bool markNew = false) =>
        behaviours.Add(id, quantity, showNotification, showConsole, markNew);

    public bool HasAIBehaviour(int id, int quantity) => behaviours.Has(id, quantity);

    public void RemoveAllAIBehaviours() => behaviours.Clear();

    public void RemoveAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        behaviours.RemoveType(typeID, checkParent, quantity, showNotification, showConsole);

    public void RemoveAIBehaviour(int id, int quantity, bool showNotification, bool showConsole) =>
        behaviours.Remove(id, quantity, showNotification, showConsole);

    public int GetAIBehaviourQuantity(int id) => behaviours.GetQuantity(id);

    /// <summary>Returns how many slots in the player's group contain this behaviour.</summary>
    public int GetEquippedAIBehaviourQuantity(int id) => CountSlots(ai => Array.FindAll(ai.AIBehaviourSlot, slot => slot.Content?.ID == id).Length);

    public void GetAIBehaviour(int id, int quantity, List<IShortcut> list) => behaviours.Get(id, quantity, list);

    /// <summary>
    /// Takes a behaviour out of the inventory to equip it. Returns false if the inventory doesn't contain it.
    /// Behaviours that aren't counted stay in the inventory.
    /// </summary>
    public bool GetEquipAIBehaviour(int id) => behaviours.TakeOut(id);

    public List<AIBehaviourShortcut> GetAIBehavioursByType(int typeID, bool checkParent) => behaviours.GetByType(typeID, checkParent);

    public void GetAIBehavioursByType(int typeID, bool checkParent, List<IShortcut> list) => list.AddRange(behaviours.GetByType(typeID, checkParent));

    #endregion

    #region Rulesets

    public List<int> GetAIRulesetTypes(int parentType) => rulesets.GetTypes(parentType);

    public bool HasAIRulesetType(bool checkParent, int typeID, bool checkNewContent) => rulesets.HasType(typeID, checkParent, checkNewContent);

    public void AddAIRulesetType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        rulesets.AddType(typeID, checkParent, quantity, showNotification, showConsole);

    public void AddAIRuleset(int id, int quantity = 1, bool showNotification = false, bool showConsole = false, bool markNew = false) =>
        rulesets.Add(id, quantity, showNotification, showConsole, markNew);

    public bool HasAIRuleset(int id, int quantity) => rulesets.Has(id, quantity);

    public void RemoveAllAIRulesets() => rulesets.Clear();

    public void RemoveAIRulesetType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        rulesets.RemoveType(typeID, checkParent, quantity, showNotification, showConsole);

    public void RemoveAIRuleset(int id, int quantity, bool showNotification, bool showConsole) =>
        rulesets.Remove(id, quantity, showNotification, showConsole);

    public int GetAIRulesetQuantity(int id) => rulesets.GetQuantity(id);

    public int GetEquippedAIRulesetQuantity(int id) => CountSlots(ai => Array.FindAll(ai.AIRulesetSlot, slot => slot.Content?.ID == id).Length);

    public void GetAIRuleset(int id, int quantity, List<IShortcut> list) => rulesets.Get(id, quantity, list);

    public bool GetEquipAIRuleset(int id) => rulesets.TakeOut(id);

    public List<AIRulesetShortcut> GetAIRulesetsByType(int typeID, bool checkParent) => rulesets.GetByType(typeID, checkParent);

    public void GetAIRulesetsByType(int typeID, bool checkParent, List<IShortcut> list) => list.AddRange(rulesets.GetByType(typeID, checkParent));

    #endregion

    private static int CountSlots(Func<CombatantAI, int> count)
    {
        var sum = 0;
        foreach (var member in Tarv.Game.ActiveGroup.GetGroup())
            sum += count(member.AI);
        return sum;
    }

    /// <param name="aiTypes">The AI types; null for all types.</param>
    public bool HasSellable(List<int>? aiTypes) => GetSellableBehaviours(aiTypes).Count > 0 || GetSellableRulesets(aiTypes).Count > 0;

    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? aiTypes)
    {
        // The price −1 means that a behaviour or ruleset is sold at its usual price.
        list.AddRange(GetSellableBehaviours(aiTypes).ConvertAll(static shortcut => new ShopWrapperShortcut(shortcut, -1)));
        list.AddRange(GetSellableRulesets(aiTypes).ConvertAll(static shortcut => new ShopWrapperShortcut(shortcut, -1)));
    }

    private List<AIBehaviourShortcut> GetSellableBehaviours(List<int>? aiTypes) => behaviours.GetSellable(aiTypes).FindAll(CanGiveAway);

    private List<AIRulesetShortcut> GetSellableRulesets(List<int>? aiTypes) => rulesets.GetSellable(aiTypes).FindAll(CanGiveAway);

    /// <summary>
    /// Returns whether the player can sell a behaviour or ruleset, or pay with it. If its copies aren't counted, it is in the inventory
    /// even while somebody uses it, and returns there when it is taken off. So the player could give the same one away again and again.
    /// </summary>
    internal bool CanGiveAway(IShortcut? held) => held switch
    {
        AIBehaviourShortcut { IsCounted: false } => !IsEquipped(ai => ai.IsAIBehaviourEquipped(held.ID)),
        AIRulesetShortcut { IsCounted: false } => !IsEquipped(ai => ai.IsAIRulesetEquipped(held.ID)),
        _ => true,
    };

    /// <summary>Returns whether anybody who shares this inventory has equipped a behaviour or ruleset.</summary>
    private bool IsEquipped(Predicate<CombatantAI> has) =>
        Array.Exists(Tarv.Game.ActiveGroup.GetEverybody(), member => member.Inventory == inventory && has(member.AI));

    public DataObject SaveGame()
    {
        var data = new DataObject();
        behaviours.Save(data, "aiBehaviours", "addedAIBehaviours", Tarv.SaveGameMenu.aiBehaviours);
        rulesets.Save(data, "aiRulesets", "addedAIRulesets", Tarv.SaveGameMenu.aiRulesets);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        behaviours.Load(data, "aiBehaviours", "addedAIBehaviours", Tarv.SaveGameMenu.aiBehaviours);
        rulesets.Load(data, "aiRulesets", "addedAIRulesets", Tarv.SaveGameMenu.aiRulesets);
    }
}
