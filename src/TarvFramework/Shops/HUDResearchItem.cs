using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDResearchItemType { Information = 0, Progress = 1, ResearchCount = 2 }

/// <summary>A text about a research item, or a bar of how far or how often it was researched.</summary>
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

    public List<BaseLabel>? CreateLabels(
        GUIBox box, ResearchItem item, Combatant? combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>Shows a research item inside a choice or a dialogue.</summary>
public class ResearchItemHUDWrapper(ResearchItem item, Combatant? combatant, HUDElement[] elements) : HUDWrapper(elements)
{
    public ResearchItem Item => item;

    public Combatant? Combatant => combatant;

    public override bool RegisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public override bool UnregisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public override bool CheckClick(Vector2 position) => false;
}
