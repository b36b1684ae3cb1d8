using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class GUIHandler
{
    private static readonly PerWorld<GUIHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private GUIHandler() => instance.Value = this;

    public static GUIHandler Instance => instance.Value ?? new GUIHandler();

    public void Init() => throw new NotImplementedException();

    public GUIBox AddBox(GUIBox box) => throw new NotImplementedException();

    public GUIBox AddTooltip(GUIBox box) => throw new NotImplementedException();

    public GUIBox RemoveBox(GUIBox box) => throw new NotImplementedException();

    public GUIBox RemoveTooltip(GUIBox box) => throw new NotImplementedException();

    public void Focus(GUIBox read) => throw new NotImplementedException();

    public void FocusNewestBox() => throw new NotImplementedException();

    public bool IsControlShown() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    public bool IsCursorOver => throw new NotImplementedException();

    public void UpdateCursorOver() => throw new NotImplementedException();

    public bool CheckCursorOver(Vector3 point) => throw new NotImplementedException();

    public GUIBox GetCursorOverBox(Vector3 point) => throw new NotImplementedException();

    public bool CheckClick(Vector3 point) => throw new NotImplementedException();

    public void MouseOverSelection() => throw new NotImplementedException();

    public ChoiceContent GetDrag(Vector3 pos) => throw new NotImplementedException();

    public bool CheckDrop(DragInfo drag, out GUIBox box) => throw new NotImplementedException();

    public void ClearCursor() => throw new NotImplementedException();

    public void CursorTransform(GUIBox read) => throw new NotImplementedException();

    public void CursorContent(GUIBox read) => throw new NotImplementedException();

    public int AddImage(int layer, int id, SimpleFader fader) => throw new NotImplementedException();

    public int GetImage(int layer, int id) => throw new NotImplementedException();

    public int RemoveImage(int layer, int id) => throw new NotImplementedException();

    public bool IsNewUI => throw new NotImplementedException();
}

public delegate void NotifyBool(bool value);

public delegate void NotifyInt(int value);

public delegate bool NotifyCheck();
