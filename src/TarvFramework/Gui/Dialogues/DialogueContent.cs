using System;
using System.Numerics;

namespace TarvFramework;

public class DialogueContent : GUIBoxContent
{
    public void UpdateChoice(ChoiceContent[] choice, bool resetScrollPosition) => throw new NotImplementedException();

    public HeaderContent Header { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public DataHandler Data { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool DisabledChoiceIcon { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetPortraitPosition(Vector3 position) => throw new NotImplementedException();

    public override void SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    public override int Selection => throw new NotImplementedException();

    public void Recalculate() => throw new NotImplementedException();

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override bool MouseOverSelection(Vector2 position) => throw new NotImplementedException();

    public override bool CheckClick(Vector2 position) => throw new NotImplementedException();
}
