using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Shows a box on the canvas: gives its objects the box's place, size, tint and focus, and records them, so that they return
/// to the pool when the content is laid out anew or the box closes.
/// </summary>
public class GUIBoxComponent : Script
{
    /// <summary>None once the box has closed.</summary>
    public GUIBox? GUIBox => throw new NotImplementedException();

    public WorldObject? NameBox { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The content has made new objects, which have to be tinted.</summary>
    public bool ContentUpdated { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Init(GUIBox box, RectLayout container, RectLayout boxLayout, CanvasBranch branch) => throw new NotImplementedException();

    public void UpdateBox() => throw new NotImplementedException();

    public void UpdateColors() => throw new NotImplementedException();

    /// <summary>Gives back what belongs to the present layout.</summary>
    public void ToPoolRecalculate() => throw new NotImplementedException();

    /// <summary>Gives back everything.</summary>
    public void ToPoolUnregister() => throw new NotImplementedException();

    public void PortraitLabelToPool() => throw new NotImplementedException();

    public void SetPortraitLabel(CanvasImage? element) => throw new NotImplementedException();

    #region What belongs to the layout or, with "Unregister", to the box

    public void AddTextLabel(CanvasText element) => throw new NotImplementedException();

    public void AddImageLabel(CanvasImage element) => throw new NotImplementedException();

    public void AddTextLabelUnregister(CanvasText element) => throw new NotImplementedException();

    public void AddImageLabelUnregister(CanvasImage element) => throw new NotImplementedException();

    /// <summary>An object without a template, which is destroyed in the end.</summary>
    public void AddNoPrefab(RectLayout instance) => throw new NotImplementedException();

    public void AddPrefab(WorldObject prefab, WorldObject instance) => throw new NotImplementedException();

    public void AddPrefabUnregister(WorldObject prefab, WorldObject instance) => throw new NotImplementedException();

    public void AddShortcutLabel(ShortcutLabel shortcutLabel) => throw new NotImplementedException();

    #endregion

    /// <summary>For buttons in the templates of boxes.</summary>
    public void CloseBox() => throw new NotImplementedException();
}

/// <summary>Tells a choice of its button's clicks, and gives texts and icons in the button its tint.</summary>
public class UIChoiceButtonComponent : Script
{
    public void Initialize(GUIBox box, ChoiceContent content, CanvasButton button, ButtonClick callback, int choiceIndex, NewUIButtonSettings buttonSettings) => throw new NotImplementedException();

    /// <summary>Shows the click of a key; the choice hears nothing of it.</summary>
    public void FireOnClick() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
