using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Explains something by a text or a bar.</summary>
public class HUDTooltip : HUDElement
{
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;

    /// <summary>Stands for the time that an effect without end has left.</summary>
    public string noEffectTimeText = "";

    /// <summary>Codes of variables mean the content's own.</summary>
    public bool useTooltipVariables;
    public StatusTextHUD infoText = new();
    public bool useRequirements;
    public TooltipRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The text stood here, not in a part of its own.
        if (data.Contains<float>(nameof(StatusTextHUD.lineSpacing)))
            infoText.SetData(data);
        if (useBar)
            ReadOlderBar(data);
    }

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => throw new NotImplementedException();
}

public class TooltipRequirement : BaseData
{
    /// <summary>The content's own variables, not the global ones.</summary>
    public bool useTooltipVariables;
    public VariableCondition condition = new();

    public bool Check(IContentSimple? tooltip) => throw new NotImplementedException();
}

/// <summary>Lets a plain choice explain something.</summary>
public class TooltipWrapper(IContentSimple tooltip) : HUDWrapper
{
    public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds) { }

    public override bool CheckClick(Vector2 position) => false;

    public override IContentSimple? GetTooltip(Vector2 position) => tooltip;
}
