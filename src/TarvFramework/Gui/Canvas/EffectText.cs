using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text in the cell of a status effect.</summary>
public class EffectText : BaseData
{
    public Vector2 position;

    /// <summary>The point of the text that lies at the position.</summary>
    public TextAnchor anchor;

    /// <summary>The point of the cell that the position counts from.</summary>
    public TextAnchor relativeTo;

    /// <summary>Stands for the time that an effect without end has left.</summary>
    public string noTimeText = "";
    public StatusTextHUD text = new();

    /// <summary>Adds the labels of the text.</summary>
    public void Create(GUIBox box, List<BaseLabel> labels, StatusEffect? effect, Combatant? combatant, Rect bounds, bool enableTooltip) => throw new NotImplementedException();
}
