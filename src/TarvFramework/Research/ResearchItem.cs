using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>The state of a research item. A researched item can be researched again, a complete one can't.</summary>
public enum ResearchItemState { Unresearched = 0, InResearch = 1, Researched = 2, Complete = 3 }

/// <summary>
/// What menus show about a research item: whether it can be researched, and if not, why. LimitFail means that too many other items are
/// being researched.
/// </summary>
public enum ResearchDisplayType { Researchable = 0, LimitFail = 1, CostsFail = 2, RequirementsFail = 3, InResearch = 4, Complete = 5 }

internal static class ResearchDisplayTypes
{
    /// <summary>
    /// Returns the display types whose flag is true. The first flag stands for the first value of
    /// <see cref="ResearchDisplayType"/>, and so on.
    /// </summary>
    public static List<ResearchDisplayType> Of(params ReadOnlySpan<bool> flags)
    {
        List<ResearchDisplayType> wanted = [];
        for (var i = 0; i < flags.Length; i++)
            if (flags[i])
                wanted.Add((ResearchDisplayType)i);
        return wanted;
    }
}

/// <summary>A combatant's progress with one item of a research tree.</summary>
public class ResearchItem : IContent, IMarkNewContent, ISaveData
{
    /// <summary>Whether each cost of the running research was paid. Some costs are only charged with a certain chance.</summary>
    private bool[] costsConsumed = [];

    /// <summary>The amount of each cost when the running research began.</summary>
    private int[] costsPaid = [];
    private bool isNewContent;

    /// <param name="index">The item's position in the tree.</param>
    public ResearchItem(int index, ResearchTree researchTree, ResearchItemSetting setting)
    {
        (ID, ResearchTree, Setting) = (index, researchTree, setting);
        if (setting is { type: ResearchItemType.Ability, ability: { } ability } && ability.HasLearned(Owner))
            (ResearchCount, State) = (1, ResearchItemState.Complete);
        EvaluateDuration();
    }

    public int ID { get; }

    public ResearchTree ResearchTree { get; }

    public ResearchItemSetting Setting { get; }

    private ResearchHandler Handler => ResearchTree.Handler;

    private Combatant Owner => Handler.Owner;

    public ResearchItemState State { get; private set; }

    public int ResearchCount { get; private set; }

    public float ProgressValue { get; private set; }

    /// <summary>The progress that is needed to finish the research, as last calculated. In seconds, if the research takes time.</summary>
    public float DurationValue { get; private set; }

    private bool CanStart => State is ResearchItemState.Unresearched or ResearchItemState.Researched;

    public bool CanResearch => CanStart && ResearchTree.CanResearch && Setting.CanResearch(Owner);

    public bool CanCancel => State == ResearchItemState.InResearch && Setting.cancelable;

    public ResearchDisplayType GetResearchDisplayType() => State switch
    {
        ResearchItemState.InResearch => ResearchDisplayType.InResearch,
        ResearchItemState.Complete => ResearchDisplayType.Complete,
        _ when !Setting.CheckRequirements(Owner) => ResearchDisplayType.RequirementsFail,
        _ when !Setting.CheckCosts(Owner) => ResearchDisplayType.CostsFail,
        _ => ResearchTree.CanResearch ? ResearchDisplayType.Researchable : ResearchDisplayType.LimitFail,
    };

    private void Become(ResearchItemState state)
    {
        State = state;
        MarkNewContent.ResearchTree.MarkEachChange(this);
        Handler.MarkDataChanged();
    }

    /// <summary>
    /// Called when the combatant has learned an ability. Completes the item if it would teach this ability and is still unresearched.
    /// </summary>
    internal void AbilityLearned(int id)
    {
        if (State != ResearchItemState.Unresearched || Setting is not { type: ResearchItemType.Ability, ability: { } ability }
            || ability.abilityID != id || !ability.HasLearned(Owner))
            return;
        ResearchCount = 1;
        Become(ResearchItemState.Complete);
        ResearchTree.CheckComplete();
    }

    /// <summary>Pays the costs and starts the research. Does nothing if the item can't be researched.</summary>
    public void StartResearch()
    {
        if (!CanResearch)
            return;
        costsPaid = Array.ConvertAll(Setting.learnCost, cost => cost.GetAmount(Owner));
        costsConsumed = [.. Setting.learnCost.Zip(costsPaid, (cost, amount) => cost.Consume(Owner, amount))];
        if (Setting.duration == ResearchItemDuration.None)
        {
            ResearchFinished();
            return;
        }
        Become(ResearchItemState.InResearch);
        EvaluateDuration();
        ResearchTree.Setting.ShowResearchStarted(Owner, this);
        FinishIfDone();
    }

    public void ResearchFinished()
    {
        ResearchCount++;
        var isComplete = Setting.limitResearchTimes && ResearchCount >= Setting.researchTimes;
        if (!isComplete)
            ProgressValue = 0;
        costsConsumed = [];
        // The state has to change first: the reward updates all running research, which would finish this one a second time.
        Become(isComplete ? ResearchItemState.Complete : ResearchItemState.Researched);
        Setting.ResearchFinished(Owner);
        ResearchTree.CheckComplete();
        ResearchTree.Setting.ShowResearchFinished(Owner, this);
    }

    public void CancelResearch()
    {
        if (!CanCancel)
            return;
        if (!Setting.cancelKeepProgress)
            ProgressValue = 0;
        Become(ResearchCount < 1 ? ResearchItemState.Unresearched : ResearchItemState.Researched);
        if (Setting.cancelRefundCosts)
            RefundCosts();
        costsConsumed = [];
        ResearchTree.Setting.ShowResearchCanceled(Owner, this);
    }

    private void RefundCosts()
    {
        for (var i = 0; i < Setting.learnCost.Length && i < costsConsumed.Length; i++)
            if (costsConsumed[i])
                // Older saved games don't contain the amounts that were paid, so the current amount is paid back.
                Setting.learnCost[i].Refund(Owner, i < costsPaid.Length ? costsPaid[i] : Setting.learnCost[i].GetAmount(Owner));
    }

    // These methods advance research that is in progress. TimeProgress affects only research that advances with time, and
    // ManualProgress only research that nothing but events can advance.

    public void Progress(float amount)
    {
        if (State != ResearchItemState.InResearch || Setting.duration == ResearchItemDuration.None)
            return;
        ProgressValue += amount;
        UpdateDuration();
        if (State == ResearchItemState.InResearch)
            Handler.MarkDataChanged();
    }

    public void TimeProgress(float amount)
    {
        if (Setting.duration == ResearchItemDuration.Time)
            Progress(amount);
    }

    public void ManualProgress(float amount)
    {
        if (Setting.duration == ResearchItemDuration.Manual)
            Progress(amount);
    }

    /// <summary>Calculates again how long the research takes. This can finish the research.</summary>
    public void UpdateDuration()
    {
        EvaluateDuration();
        FinishIfDone();
    }

    private void EvaluateDuration()
    {
        if (Setting.duration != ResearchItemDuration.None)
            DurationValue = Setting.durationValue?.GetValue(Owner, Owner) ?? 0;
    }

    private void FinishIfDone()
    {
        if (State != ResearchItemState.InResearch || Setting.duration == ResearchItemDuration.None || ProgressValue < DurationValue)
            return;
        ProgressValue = DurationValue;
        ResearchFinished();
    }

    // These methods make the item unresearched again. The combatant keeps the reward, and doesn't get the costs back.

    public void ResetProgress()
    {
        costsConsumed = [];
        (ProgressValue, DurationValue, ResearchCount) = (0, 0, 0);
        Become(ResearchItemState.Unresearched);
    }

    public void ResetTimeProgress()
    {
        if (Setting.duration == ResearchItemDuration.Time)
            ResetProgress();
    }

    public void ResetManualProgress()
    {
        if (Setting.duration == ResearchItemDuration.Manual)
            ResetProgress();
    }

    #region Names, texts and icons

    public int TypeID => Setting.TypeID;

    public IContentSimple? GetTypeContent() => Setting.GetTypeContent();

    /// <summary>Returns the text for the item's costs.</summary>
    public string GetInfo(Combatant? combatant) => Setting.GetCostString(combatant);

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode(ResearchTree.ID, ID);

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => Setting.GetContent();

    /// <summary>
    /// Replaces the codes in a text about the item. "%n", "%d" and "%i" are its name, description and icon, "%tn", "%td" and "%ti"
    /// those of its reward's type. "%p" is the progress, and "%pm" the progress that finishes the item. "%c" is how often the item
    /// was researched, and "%cm" how often it can be researched.
    /// </summary>
    internal string Fill(string text) => ContentLayout.Fill(text.FillContent(GetTypeContent(), "t").FillContent(this), this);

    /// <summary>
    /// Replaces the same codes as <see cref="Fill(string)"/>. After that, replaces every remaining "%" with the item's costs.
    /// </summary>
    internal string Fill(string text, Combatant? user) => !text.Contains('%') ? text : Fill(text).Fill(("%", GetInfo(user)));

    /// <summary>
    /// Replaces the codes in a notice: those of <see cref="Fill(string)"/>, and the names, descriptions and icons of the item's tree
    /// ("%rn", "%rd", "%ri"), the tree's type ("%rtn", "%rtd", "%rti") and the combatant ("%un", "%ud", "%ui").
    /// </summary>
    internal string FillNotice(string text, Combatant user) =>
        Fill(text.FillContent(ResearchTree.GetTypeContent(), "rt").FillContent(ResearchTree, "r").FillContent(user, "u"));

    #endregion

    /// <summary>Whether the item is marked as new. Marking it also marks its tree.</summary>
    public bool IsNewContent
    {
        get => isNewContent;
        set
        {
            if (value == isNewContent)
                return;
            isNewContent = value;
            ResearchTree.IsNewContent |= value;
        }
    }

    public void UnmarkID(int id) { }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (costsConsumed.Length > 0)
        {
            data.Set("costsConsumed", costsConsumed);
            data.Set("costsPaid", costsPaid);
        }
        data.Set("progress", ProgressValue);
        data.Set("duration", DurationValue);
        data.Set("researchCount", ResearchCount);
        data.Set("state", (int)State);
        data.Set("isNewContent", isNewContent);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        costsConsumed = data.Get("costsConsumed", costsConsumed);
        costsPaid = data.Get("costsPaid", costsPaid);
        ProgressValue = data.Get("progress", ProgressValue);
        DurationValue = data.Get("duration", DurationValue);
        ResearchCount = data.Get("researchCount", ResearchCount);
        State = (ResearchItemState)data.Get("state", (int)State);
        isNewContent = data.Get("isNewContent", isNewContent);
    }
}
