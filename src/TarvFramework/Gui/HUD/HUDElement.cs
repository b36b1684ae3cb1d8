using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class HUDElement : CoreHUDElement
{
    public bool box;
    public bool noFlash;
    public bool outsideBounds;
    public HUDElementBounds bounds = new();
    public bool showBackground;
    public DisplayImage? bg;
    public bool expandBoundsBG;

    public virtual List<object> CreateLabels(GUIBox box, ref List<BaseLabel> label, Rect displayBounds, Combatant combatant) => throw new NotImplementedException();

    public virtual bool CheckClick(Combatant owner, Vector2 position) => throw new NotImplementedException();
}

public class HUDInteraction : HUDElement
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: forceSize
    }

    public string GetText(BaseInteraction interaction) => throw new NotImplementedException();

    public override List<object> CreateLabels(GUIBox box, ref List<BaseLabel> label, Rect displayBounds, Combatant combatant) => throw new NotImplementedException();
}
