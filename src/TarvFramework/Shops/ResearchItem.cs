/*
 * Joins a shared description, the ResearchItemSetting, with what belongs to one combatant: state,
 * progress and how often the item was researched. Questions about type, name, description and icon
 * are forwarded to the setting, so a change there shows in the items that use it. Only the icon
 * text code needs more, since the setting doesn't know its own place in a tree. State and display
 * type are separate enums: the first is the item's progress through research, the second also
 * explains why a start is refused.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Researched and Complete are distinct values, so a check for one doesn't match an item in the
/// other.
/// </summary>
public enum ResearchItemState { Unresearched = 0, InResearch = 1, Researched = 2, Complete = 3 }

/// <summary>What menus show of an item: whether it can be researched, and if not, why.</summary>
public enum ResearchDisplayType { Researchable = 0, LimitFail = 1, CostsFail = 2, RequirementsFail = 3, InResearch = 4, Complete = 5 }

/// <summary>An item of a research tree that a combatant has.</summary>
public class ResearchItem : IContent, IMarkNewContent, ISaveData
{
    /// <param name="index">Its place in the tree.</param>
    public ResearchItem(int index, ResearchTree researchTree, ResearchItemSetting setting) => throw new NotImplementedException();

    /// <summary>
    /// Serves as the item's place in the tree when the icon text code is built. Don't confuse it
    /// with Setting.ID, which is the ID of the reward, such as that of the ability.
    /// </summary>
    public int ID => throw new NotImplementedException();

    public ResearchTree ResearchTree => throw new NotImplementedException();

    public ResearchItemSetting Setting => throw new NotImplementedException();

    public ResearchItemState State => throw new NotImplementedException();

    public int ResearchCount => throw new NotImplementedException();

    public float ProgressValue => throw new NotImplementedException();

    public float DurationValue => throw new NotImplementedException();

    public bool CanResearch => throw new NotImplementedException();

    public bool CanCancel => throw new NotImplementedException();

    public ResearchDisplayType GetResearchDisplayType() => throw new NotImplementedException();

    public void StartResearch() => throw new NotImplementedException();

    public void CancelResearch() => throw new NotImplementedException();

    public void ResearchFinished() => throw new NotImplementedException();

    /// <summary>By time, or by events.</summary>
    public void TimeProgress(float amount) => throw new NotImplementedException();

    public void ManualProgress(float amount) => throw new NotImplementedException();

    public void ResetProgress() => throw new NotImplementedException();

    /// <summary>
    /// The type of the reward, not the research type of the tree. It is −1 if the reward has no
    /// type, as with ResearchItemType.None, or if its field is null.
    /// </summary>
    public int TypeID => Setting.TypeID;

    /// <summary>
    /// Null in the same cases in which TypeID is −1.
    /// </summary>
    public IContentSimple? GetTypeContent() => Setting.GetTypeContent();

    /// <summary>What it costs the combatant.</summary>
    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    /// <summary>
    /// Passes the tree's ID and then the item's; swapped, the code would name a different item.
    /// With tree 4 and item 2, the setting gets (4, 2).
    /// </summary>
    public string GetIconTextCode() => Setting.GetIconTextCode(ResearchTree.ID, ID);

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => Setting.GetContent();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>
    /// Does nothing, so a call leaves IsNewContent as it was. The method has to exist for
    /// IMarkNewContent.
    /// </summary>
    public void UnmarkID(int id) { }

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
