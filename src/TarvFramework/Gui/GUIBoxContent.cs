using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a box shows. The box owns place, size and focus; the content owns what is inside and what input there does.</summary>
public abstract class GUIBoxContent
{
    /// <summary>The area of the content, relative to the box.</summary>
    protected Rect contentBounds;

    /// <summary>The full size of the content, of which a scrolled box shows a part.</summary>
    protected Rect scrollRect;

    /// <summary>The height that tabs take above the content.</summary>
    protected float tabsTopOffset;

    public GUIBox? Box { get; set; }

    /// <summary>Whoever opened the box; none for contents that only show something, and once the owner wants to hear no more.</summary>
    public IChoice? ControlInterface { get; set; }

    /// <summary>The next <see cref="Init"/> lays the content out anew.</summary>
    public bool NewContent { get; set; } = true;

    public bool NewName { get; set; }

    public Vector2 Scroll { get; set; }

    /// <summary>The index of the selected choice.</summary>
    public virtual int Selection { get; set; }

    public virtual void Clear() => throw new NotImplementedException();

    public virtual void Tick() => throw new NotImplementedException();

    /// <summary>Hands the tick to the controller; true when the content must leave the player's keys alone.</summary>
    protected virtual bool IsInterfaceTick() => throw new NotImplementedException();

    /// <summary>The box has finished closing.</summary>
    public virtual void Closed() => throw new NotImplementedException();

    public virtual void Init(GUIBox box) => throw new NotImplementedException();

    public virtual void ShowBefore() => throw new NotImplementedException();

    public virtual void ShowAfter() => throw new NotImplementedException();

    public virtual void ShowWindow() => throw new NotImplementedException();

    public virtual void SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    public virtual void CreateNewUI() => throw new NotImplementedException();

    /// <param name="fireOnClick">The accept key was pressed, so the canvas button still has to show its click.</param>
    public virtual void OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public virtual void CancelPressed(bool fireOnClick) => throw new NotImplementedException();

    public virtual void ShowSelectionIcon() => throw new NotImplementedException();

    public virtual void FocusGained() => throw new NotImplementedException();

    public virtual void FocusLost() => throw new NotImplementedException();

    public virtual void CheckUnfocusedClick() => throw new NotImplementedException();

    /// <summary>Turns a position on the layer into one within the scrolled content.</summary>
    public virtual void GetInBoxPosition(ref Vector2 position) => throw new NotImplementedException();

    public virtual bool InBox(Vector2 position) => throw new NotImplementedException();

    public virtual bool InContentBounds(Vector2 position) => throw new NotImplementedException();

    /// <summary>The choice that can be dragged from there.</summary>
    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public virtual bool CheckDrop(DragInfo drag, Vector2 position) => throw new NotImplementedException();

    public virtual IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public virtual IContentSimple? GetSelectedTooltip() => throw new NotImplementedException();

    public virtual bool MouseOverSelection(Vector2 position) => throw new NotImplementedException();

    public virtual bool CheckClick(Vector2 position) => throw new NotImplementedException();

    public virtual void OutOfBoxClick(Vector2 position) => throw new NotImplementedException();

    /// <summary>Whether the whole box can be dragged from there.</summary>
    public bool CheckDragWindow(Vector2 position) => throw new NotImplementedException();

    public void SetName(string name) => throw new NotImplementedException();

    public void CalculateName() => throw new NotImplementedException();

    public void ShowName() => throw new NotImplementedException();

    public void ShowButtons() => throw new NotImplementedException();

    protected void CalculateButtons() => throw new NotImplementedException();

    protected void InitializePortrait(IPortrait? portrait) => throw new NotImplementedException();

    protected void ClearInitializedPortraits() => throw new NotImplementedException();
}
