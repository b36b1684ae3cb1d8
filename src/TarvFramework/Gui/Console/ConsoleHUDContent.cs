using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class ConsoleHUDContent : GUIBoxContent
{
    /// <param name="consoleTypes">The tabs; −1 is the one with all types.</param>
    public ConsoleHUDContent(ConsoleHUDSetting setting, List<int> consoleTypes) => throw new NotImplementedException();

    public override void SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    /// <summary>Lays the box out anew in the next frame.</summary>
    public void Recalculate() => throw new NotImplementedException();
}

/// <summary>The console of a combatant, inside its HUD.</summary>
public class CombatantConsoletHUD : BaseData
{
    /// <summary>The newest line comes first.</summary>
    public bool consoleInvert;
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType, noAutoAdd = true)] public int[] consoleTypeID = [];
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}
