/*
 * Holds display settings for cast time, delay time, timebar, inventory space and chance. The
 * classes share no state: each carries its own useBar switch, and all but DelayTimeHUD pair it
 * with a nullable bar and text.
 */
using System;
using System.Collections.Generic;

namespace TarvFramework;

public class CastTimeHUD : BaseData
{
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    /// <summary>
    /// As a .NET numeric pattern, "0.0" keeps one decimal even for whole numbers: 2 becomes "2.0".
    /// </summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";
}

public class DelayTimeHUD : BaseData
{
    public bool useBar;
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<object> CreateLabels() => throw new NotImplementedException();
}

public class TimebarHUD : BaseData
{
    public bool usedTB;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<object> CreateLabels() => throw new NotImplementedException();
}

public class InventorySpaceHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    // TODO spaceFormat: which type? numeric pattern "0"
    public string percentFormat = "0.0";

    public List<object> CreateLabels() => throw new NotImplementedException();
}

public class ChanceHUD : BaseData
{
    public bool useBar;
    public bool showNoChanceBar;
    /// <summary>
    /// Stays null until assigned, whatever useBar says, so check it before use.
    /// </summary>
    public ValueBar? bar;
    public ChanceDisplay? text;
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    /// <summary>
    /// Created anew for each ChanceHUD, so it's never null at the start, unlike bar and text.
    /// </summary>
    public TextFormat textFormat = new();
}
