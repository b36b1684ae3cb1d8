using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Each shows one number of a combatant, as a bar or a text. "0.0" writes it with one decimal.

/// <summary>How long an ability is being cast.</summary>
public class CastTimeHUD : BaseData
{
    /// <summary>Shows what is left.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How long a combatant can't act.</summary>
public class DelayTimeHUD : BaseData
{
    /// <summary>Shows what is over.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How soon a combatant has its turn where all act at the same time.</summary>
public class TimebarHUD : BaseData
{
    /// <summary>Shows what its chosen actions will take.</summary>
    public bool usedTB;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How full a combatant's inventory is.</summary>
public class InventorySpaceHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string spaceFormat = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How long a combatant may still choose.</summary>
public class ActionTimeHUD : BaseData
{
    /// <summary>Shows what is over.</summary>
    public bool invertTime;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string format = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>What a combatant may still do in its turn.</summary>
public class ActionsPerTurnHUD : BaseData
{
    public bool invertUsedActions;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string format = "0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How far a combatant may still move on the grid.</summary>
public class GridMoveRangeHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
    public string format = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}

/// <summary>The previewed chance to hit, or to hit critically.</summary>
public class ChanceHUD : BaseData
{
    public bool useBar;
    public bool showNoChanceBar;
    public ValueBar? bar;
    public ChanceDisplay? text;
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    /// <param name="hasChance">False for what always happens.</param>
    /// <returns>None when nothing is shown.</returns>
    public List<BaseLabel>? CreateLabels(GUIBox box, bool hasChance, float chance, Rect bounds) => throw new NotImplementedException();
}
