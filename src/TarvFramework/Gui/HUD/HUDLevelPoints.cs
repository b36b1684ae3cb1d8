using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What is shown of something listed in a menu: its way to the next level, its durability, or a text.</summary>
public enum HUDShortcutValueType { LevelPoints = 0, Durability = 1, Information = 2 }

/// <summary>A value of something listed in a menu, as a text or a bar.</summary>
public class HUDLevelPoints : HUDElement
{
    public HUDShortcutValueType type;
    public StatusTextHUD? informationText;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useBar)
            ReadOlderBar(data);
    }

    public List<BaseLabel>? CreateLabels(
        GUIBox box, IShortcut? shortcut, Combatant? combatant, Rect bounds) => throw new NotImplementedException();
}
