using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>What a condition checks about a research tree: whether the combatant has it, doesn't have it, or has completed it.</summary>
public enum ResearchTreeStateCheck { Known = 0, Unknown = 1, Complete = 2 }

/// <summary>What an event or a condition refers to: all research, a type, a tree or a single item.</summary>
public enum ResearchSelection { All = 0, ResearchType = 1, ResearchTree = 2, ResearchItem = 3 }

/// <summary>A combatant's progress in a research tree.</summary>
public class ResearchTree : MarkedContent, ISaveData
{
    private readonly ResearchItem[] items;

    public ResearchTree(ResearchHandler handler, int id)
    {
        (Handler, Setting) = (handler, Tarv.ResearchTrees.Get(id));
        items = [.. Setting.item.Select((item, index) => new ResearchItem(index, this, item))];
    }

    public ResearchTree(ResearchHandler handler, DataObject data) : this(handler, data.Get("id", 0)) => LoadGame(data);

    public ResearchHandler Handler { get; }

    public ResearchTreeSetting Setting { get; }

    protected override IContent Shown => Setting;

    /// <summary>Whether all items have ever been complete at the same time. Stays true even if one of them is reset later.</summary>
    public bool IsComplete { get; private set; }

    internal void MarkAllNew()
    {
        IsNewContent = true;
        foreach (var item in items)
            item.IsNewContent = true;
    }

    public int ItemCount => items.Length;

    public List<ResearchItem> GetItems() => [.. items];

    /// <summary>Returns the item at a position, or null if the tree has no such position.</summary>
    public ResearchItem? GetItem(int index) => DefinitionList.Has(items, index) ? items[index] : null;

    public bool ContainsItemState(IReadOnlyList<ResearchDisplayType> states) =>
        Array.Exists(items, item => states.Contains(item.GetResearchDisplayType()));

    /// <summary>The number of items that are being researched.</summary>
    public int InResearch => items.Count(static item => item.State == ResearchItemState.InResearch);

    /// <summary>Whether the limit allows one more item to be researched now.</summary>
    public bool CanResearch => !Setting.limitResearch || (Setting.globalLimit ? Handler.InResearch : InResearch) < Setting.researchLimit;

    public void UpdateDuration()
    {
        foreach (var item in items)
            if (item.State != ResearchItemState.Complete)
                item.UpdateDuration();
    }

    /// <param name="amount">Time since the last call, in seconds.</param>
    public void TimeProgress(float amount)
    {
        foreach (var item in items)
            item.TimeProgress(amount);
    }

    /// <summary>
    /// Marks the tree as complete when all its items are complete. Then removes it from the combatant, if the settings ask for that.
    /// </summary>
    internal void CheckComplete()
    {
        if (!Array.TrueForAll(items, static item => item.State == ResearchItemState.Complete))
            return;
        IsComplete = true;
        if (Setting.autoRemove)
            Handler.RemoveTree(this, Setting.removeShowNotification, Setting.removeShowConsole);
        else
            MarkNewContent.ResearchTree.MarkEachChange(this);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("id", ID);
        data.Set("inResearchCount", InResearch);
        data.Set("isComplete", IsComplete);
        data.Set("isNewContent", IsNewContent);
        data.Set("items", Array.ConvertAll(items, static item => item.SaveGame()));
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        IsComplete = data.Get("isComplete", IsComplete);
        IsNewContent = data.Get("isNewContent", IsNewContent);
        foreach (var (item, saved) in items.Zip(data.GetFileArray("items") ?? []))
            item.LoadGame(saved);
    }
}
