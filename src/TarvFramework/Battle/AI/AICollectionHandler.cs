using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The AI behaviours and rulesets in an inventory. Ids are the indexes of the definitions.</summary>
public class AICollectionHandler : ISaveData
{
    public AICollectionHandler(Inventory inventory) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    /// <param name="fireChanged">Tell the inventory's listeners.</param>
    public void MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public List<int> GetAIBehaviourTypes(int parentType) => throw new NotImplementedException();

    public List<int> GetAIRulesetTypes(int parentType) => throw new NotImplementedException();

    public bool HasNewAIBehaviourTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public bool HasNewAIRulesetTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public bool HasAIBehaviourType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasAIRulesetType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public void AddAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void AddAIRulesetType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void AddAIBehaviour(int id, int quantity, bool showNotification, bool showConsole, bool markNew) => throw new NotImplementedException();

    public void AddAIRuleset(int id, int quantity, bool showNotification, bool showConsole, bool markNew) => throw new NotImplementedException();

    public bool HasAIBehaviour(int id, int quantity) => throw new NotImplementedException();

    public bool HasAIRuleset(int id, int quantity) => throw new NotImplementedException();

    public void RemoveAllAIBehaviours() => throw new NotImplementedException();

    public void RemoveAllAIRulesets() => throw new NotImplementedException();

    public void RemoveAIBehaviourType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveAIRulesetType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveAIBehaviour(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveAIRuleset(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public int GetAIBehaviourQuantity(int id) => throw new NotImplementedException();

    public int GetAIRulesetQuantity(int id) => throw new NotImplementedException();

    public int GetEquippedAIBehaviourQuantity(int id) => throw new NotImplementedException();

    public int GetEquippedAIRulesetQuantity(int id) => throw new NotImplementedException();

    public void GetAIBehaviour(int id, int quantity, List<IShortcut> list) => throw new NotImplementedException();

    public void GetAIRuleset(int id, int quantity, List<IShortcut> list) => throw new NotImplementedException();

    /// <summary>Takes one out to be equipped; answers whether there was one.</summary>
    public bool GetEquipAIBehaviour(int id) => throw new NotImplementedException();

    public bool GetEquipAIRuleset(int id) => throw new NotImplementedException();

    public List<AIBehaviourShortcut> GetAIBehavioursByType(int typeID, bool checkParent) => throw new NotImplementedException();

    public List<AIRulesetShortcut> GetAIRulesetsByType(int typeID, bool checkParent) => throw new NotImplementedException();

    public void GetAIBehavioursByType(int typeID, bool checkParent, List<IShortcut> list) => throw new NotImplementedException();

    public void GetAIRulesetsByType(int typeID, bool checkParent, List<IShortcut> list) => throw new NotImplementedException();

    /// <param name="aiTypes">None for all types.</param>
    public bool HasSellable(List<int>? aiTypes) => throw new NotImplementedException();

    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? aiTypes) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
