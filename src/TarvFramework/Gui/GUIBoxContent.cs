using System;
using System.Numerics;
using TarvFramework.UI;

namespace TarvFramework;

public abstract class GUIBoxContent
{
    public virtual void Clear() => throw new NotImplementedException();

    public virtual void Tick() => throw new NotImplementedException();

    public virtual bool IsInterfaceTick => throw new NotImplementedException();

    public virtual GUIBox Init(GUIBox box) => throw new NotImplementedException();

    public virtual void ShowBefore() => throw new NotImplementedException();

    public virtual void ShowAfter() => throw new NotImplementedException();

    public virtual void ShowWindow() => throw new NotImplementedException();

    public virtual ChoiceContent[] SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    public virtual bool OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public virtual bool CancelPressed(bool fireOnClick) => throw new NotImplementedException();

    public virtual int Selection => throw new NotImplementedException();

    public virtual void ShowSelectionIcon() => throw new NotImplementedException();

    public virtual void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public virtual Vector2 GetInBoxPosition(Vector2 position, MountSettings place) => throw new NotImplementedException();

    public virtual Vector2 InBox(Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 InContentBounds(Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 GetDragOnPosition(Vector3 vector) => throw new NotImplementedException();

    public virtual DragInfo CheckDrop(DragInfo drag, Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 GetTooltip(Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 MouseOverSelection(Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 CheckClick(Vector3 vector) => throw new NotImplementedException();

    public virtual Vector2 OutOfBoxClick(Vector3 vector) => throw new NotImplementedException();

    public virtual void ControlHUDContent(ControlHUDSetting setting) => throw new NotImplementedException();

    public virtual void Closed() => throw new NotImplementedException();
}
