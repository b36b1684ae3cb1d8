using System;

namespace TarvFramework;

/// <summary>Which state of a tree is asked for.</summary>
public enum ResearchTreeStateCheck { Known = 0, Unknown = 1, Complete = 2 }

/// <summary>What events and conditions mean.</summary>
public enum ResearchSelection { All = 0, ResearchType = 1, ResearchTree = 2, ResearchItem = 3 }

/// <summary>A research tree that a combatant has.</summary>
public class ResearchTree : MarkedContent, ISaveData
{
    public ResearchTree(ResearchHandler handler, int id) => throw new NotImplementedException();

    public ResearchTree(ResearchHandler handler, DataObject data) => throw new NotImplementedException();

    public ResearchHandler Handler => throw new NotImplementedException();

    public ResearchTreeSetting Setting => throw new NotImplementedException();

    protected override IContent Shown => Setting;

    /// <summary>How many items are being researched.</summary>
    public int InResearch => throw new NotImplementedException();

    public bool IsComplete => throw new NotImplementedException();

    public int ItemCount => throw new NotImplementedException();

    /// <summary>None for an index outside the tree.</summary>
    public ResearchItem? GetItem(int index) => throw new NotImplementedException();

    /// <summary>Its limit allows one more.</summary>
    public bool CanResearch => throw new NotImplementedException();

    public void UpdateDuration() => throw new NotImplementedException();

    /// <summary>Of all items; by time, or by events.</summary>
    public void TimeProgress(float amount) => throw new NotImplementedException();

    public void ManualProgress(float amount) => throw new NotImplementedException();

    public void ResetProgress() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
