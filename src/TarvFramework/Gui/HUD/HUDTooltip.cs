using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDShortcutValueType { LevelPoints = 0, Durability = 1, Information = 2 }

public class TooltipSettings : BaseData
{
    public bool selectionTooltip;
    public bool previewTooltip;
    public bool playerActionTooltip;
    public bool allyActionTooltip;
    public bool enemyActionTooltip;
    public bool noCounterTooltips;
}

public class TooltipRequirement : BaseData
{
    public bool useTooltipVariables;
    public VariableCondition condition = new();

    public bool Check(IContentSimple tooltip) => throw new NotImplementedException();
}

public class HUDTooltip : HUDElement
{
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;
    public string noEffectTimeText = "";
    public bool useTooltipVariables;
    public StatusTextHUD infoText = new();
    public bool useRequirements;
    public TooltipRequirement? requirement;

    public override List<object> CreateLabels(GUIBox box, ref List<BaseLabel> label, Rect displayBounds, Combatant combatant) => throw new NotImplementedException();

    public void TooltipWrapper(IContentSimple tooltip) => throw new NotImplementedException();
}

public class TooltipWrapper : HUDWrapper
{
    public IContentSimple? tooltip;

    public override bool CheckClick(Vector3 position, Area area) => throw new NotImplementedException();
}
