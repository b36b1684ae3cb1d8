using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class DragHandler
{
    public int clicked;
    public float lastClickTime;

    public void Tick() => throw new NotImplementedException();

    public void CancelDrag() => throw new NotImplementedException();

    public void StartDrag(DragInfo info) => throw new NotImplementedException();

    public void StopDrag() => throw new NotImplementedException();

    public void DropDrag() => throw new NotImplementedException();

    public GUIBox DragWindow { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
}

public class DragInfo : HUDWrapper
{
    public IDragOrigin? origin;
    public GUIBox? boxOrigin;
    public IShortcut? shortcut;
    public Combatant? user;
    public bool inPause;
    public bool isGroupShortcut;
    public int shortcutListIndex = -1;
    public int shortcutSlot = -1;

    public bool UseOn(Combatant target, bool animate) => throw new NotImplementedException();

    public override bool CheckClick(Vector3 position, Area area) => throw new NotImplementedException();
}

public interface IDragOrigin
{
    void Dropped(DragInfo drag);

    bool DroppedOnCombatant(Combatant c, DragInfo drag);

    bool DroppedToWorld(Vector3 position, DragInfo drag);
}

public class DragContent : GUIBoxContent
{
    public DragInfo? info;
    public ChoiceContent? content;
    public ContentLayout? dragContentLayout;
    public SoundClip? audio;
    public int isDragable;
    public int clickCount;
}
