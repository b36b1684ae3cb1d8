using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class HUDElementBounds : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public bool useLastElement;

    /// <summary>Percent.</summary>
    public float width = 100;
    public bool isPercentWidth = true;
    public bool adjustWidth = true;

    /// <summary>Percent.</summary>
    public float height = 100;
    public bool isPercentHeight;
    public bool adjustHeight = true;
}

public class HUDImageSettings : BaseData
{
    public RelativeImage[] backgroundImage = [];
    public RelativeImage[] foregroundImage = [];

    public void ShowBackground(Rect windowRect) => throw new NotImplementedException();

    public void ShowForeground(Rect windowRect) => throw new NotImplementedException();
}

public class MultiHUDContent
{
    public HUDElement? setting;
    public List<BaseLabel> label = [];
    public Rect bounds;
}
