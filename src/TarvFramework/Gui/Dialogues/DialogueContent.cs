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

    public override ChoiceContent[] SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    public override int Selection => throw new NotImplementedException();

    public void Recalculate() => throw new NotImplementedException();

    public override Vector2 GetDragOnPosition(Vector3 vector) => throw new NotImplementedException();

    public override DragInfo CheckDrop(DragInfo drag, Vector3 vector) => throw new NotImplementedException();

    public override Vector2 GetTooltip(Vector3 vector) => throw new NotImplementedException();

    public override Vector2 MouseOverSelection(Vector3 vector) => throw new NotImplementedException();

    public override Vector2 CheckClick(Vector3 vector) => throw new NotImplementedException();
}
