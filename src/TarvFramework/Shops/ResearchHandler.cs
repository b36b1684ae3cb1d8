using System;
using System.Collections.Generic;

namespace TarvFramework;

public class ResearchHandler : ISaveData
{
    public ResearchHandler(Combatant owner) => throw new NotImplementedException();

    public int id; // TODO which kind of data?
    public bool isComplete;
    public bool isNewContent;
    public DataObject[] items = [];
    public bool[] costsConsumed = [];
    public float progress;
    public float duration;
    public int researchCount;
    public int state;

    public float Tick(float time) => throw new NotImplementedException();

    public Combatant Update(Combatant combatant) => throw new NotImplementedException();

    public void UpdateDurations() => throw new NotImplementedException();

    public void AddTree(Type id, bool multiAdd, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void AddType(Type id, bool checkParent, bool multiAdd, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveTree(Type id, bool removeAll, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public ResearchTree RemoveTree(ResearchTree researchTree, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveType(Type id, bool checkParent, bool removeAll, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool HasResearch => throw new NotImplementedException();

    public int InResearch => throw new NotImplementedException();

    public Combatant Owner => throw new NotImplementedException();

    public bool HasTree(Type id) => throw new NotImplementedException();

    public bool IsTreeComplete(Type id) => throw new NotImplementedException();

    public bool CheckTreeState(Type id, ResearchTreeStateCheck researchTreeStateCheck) => throw new NotImplementedException();

    public List<ResearchTree> GetTree(Type id) => throw new NotImplementedException();

    public List<ResearchTree> GetAllTrees() => throw new NotImplementedException();

    public List<ResearchItem> GetItem(Type id, int index) => throw new NotImplementedException();

    public bool CheckItemState(Type id, int index, ResearchItemState researchItemState) => throw new NotImplementedException();

    public bool CheckItemResearchCount(Type id, int index, int count, ValueCheck valueCheck) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<Type> ids) => throw new NotImplementedException();

    public bool IsNewType(bool checkParent, Type id) => throw new NotImplementedException();

    public bool ResearchStarted(int count) => throw new NotImplementedException();

    public bool ResearchCanceled(int count) => throw new NotImplementedException();

    public bool ResearchFinished(int count) => throw new NotImplementedException();

    public ResearchTree RemoveInResearch(ResearchTree researchTree) => throw new NotImplementedException();

    public bool MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
