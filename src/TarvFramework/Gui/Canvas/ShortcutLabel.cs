using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class ShortcutSlotLayout : BaseData
{
    public ShortcutSlotDisplay empty = new();
    public ShortcutSlotDisplay assigned = new();
    public bool useAbility;
    public ShortcutSlotDisplay? ability;
    public bool useItem;
    public ShortcutSlotDisplay? item;
    public bool useEquipment;
    public ShortcutSlotDisplay? equipment;
    public bool useCurrency;
    public ShortcutSlotDisplay? currency;
}

public class ShortcutSlotDisplay : BaseData
{
    public bool useImage;
    public BaseImage? image;
    public Color inactiveColor = new(1, 1, 1, 0.5f);
    public bool useInactiveImage;
    public BaseImage? inactiveImage;
    public Color activeColor = new(1, 1, 1, 1);
    public bool useActiveImage;
    public BaseImage? activeImage;
    public Color highlightedColor = new(1, 1, 1, 1);
    public bool useHighlightedImage;
    public BaseImage? highlightedImage;
    public Color inactiveHighlightedColor = new(1, 1, 1, 1);
    public bool useInactiveHighlightedImage;
    public BaseImage? inactiveHighlightedImage;
    public Color activeHighlightedColor = new(1, 1, 1, 1);
    public bool useActiveHighlightedImage;
    public BaseImage? activeHighlightedImage;
    public ShortcutSlotText[] content = [];
}

public class ShortcutSlotText : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public bool setSize;
    public Vector2 size = new(50, 50);
    public bool useIcon;
    public PictureFit scaleMode;
    public bool alphaBlend = true;
    public float imageAspect;
    public StatusTextHUD text = new();

    public string GetText(Combatant combatant, IShortcut shortcut, string text, int index) => throw new NotImplementedException();
}

public class ShortcutLabel : BaseLabel
{
    public void Active() => throw new NotImplementedException();

    public override int Length => throw new NotImplementedException();

    public override void ChangeX(int add) => throw new NotImplementedException();

    public override void ChangeY(int add) => throw new NotImplementedException();

    public override void NewUITyping(float length, bool show) => throw new NotImplementedException();
}
