using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum HUDResearchItemType { Information = 0, Progress = 1, ResearchCount = 2 }

/// <summary>
/// A HUD element about a research item. Shows a text or a bar. The bar stands for the item's
/// progress, or for how often the item was researched.
/// </summary>
public class HUDResearchItem : HUDElement
{
    public HUDResearchItemType type;
    public StatusTextHUD? informationText;
    public ValueBar? bar;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (type != HUDResearchItemType.Information)
            ReadOlderBar(data);
    }

    public List<BaseLabel>? CreateLabels(GUIBox box, ResearchItem item, Combatant? combatant, Rect bounds) => type switch
    {
        HUDResearchItemType.Information => informationText?.Lay(item.Fill(informationText.text.Spoken(), combatant), box, bounds),
        HUDResearchItemType.Progress => NumberLabels.Bar(bar, bounds, item.ProgressValue, item.DurationValue),
        // Without a limit, the bar is full as soon as the item has been researched once.
        HUDResearchItemType.ResearchCount => NumberLabels.Bar(
            bar, bounds, item.ResearchCount, item.Setting.limitResearchTimes ? item.Setting.researchTimes : item.ResearchCount),
        _ => null,
    };
}

/// <summary>HUD elements that show a research item inside a button or a dialogue.</summary>
public class ResearchItemHUDWrapper(ResearchItem item, Combatant? combatant, HUDElement[] elements) : HUDWrapper(elements)
{
    public ResearchItem Item => item;

    public Combatant? Combatant => combatant;

    private protected override Combatant? Subject => combatant;

    private protected override void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(item, combatant, box, area, previous);

    public override bool RegisterDisplayUpdate(Notify notify)
    {
        combatant?.Research.ChangedSimple += notify;
        return combatant != null;
    }

    public override bool UnregisterDisplayUpdate(Notify notify)
    {
        combatant?.Research.ChangedSimple -= notify;
        return combatant != null;
    }
}
