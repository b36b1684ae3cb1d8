using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The portrait beside the content, for example of the speaker, and the portraits in its HUD elements.
public abstract partial class GUIBoxContent
{
    /// <summary>The portraits that were prepared for the current layout. Each has to be cleared once when it is no longer shown.</summary>
    private readonly List<IPortrait> portraits = [], oldPortraits = [];
    private IPortrait? portrait;
    private PortraitPosition? ownPortraitPosition, portraitPosition;

    /// <summary>
    /// Sets where the next layout places the portrait; null for the position in the settings of the portrait or the box.
    /// </summary>
    public void SetPortraitPosition(PortraitPosition? position) => ownPortraitPosition = position;

    /// <summary>Shows a portrait beside the content, in place of the previous one; null for none.</summary>
    protected void SetPortrait(IPortrait? shown)
    {
        (portrait, portraitPosition) = (shown, null);
        InitializePortrait(shown);
        if (shown is not { Image: { } image } || !image.IsAlive())
            return;
        image.Clamp = true;
        portraitPosition = ownPortraitPosition ?? (shown.OwnPortraitPosition ? shown.PortraitPosition : null)
            ?? OwnOrDefault.Of(Box!.settings.ownPortraitPosition, Box.settings.portraitPosition, Tarv.MenuSettings.portraitPosition);
    }

    /// <summary>Prepares a portrait, for example the objects of a live view. The first layout that no longer shows it clears it again.</summary>
    protected internal void InitializePortrait(IPortrait? portrait)
    {
        if (portrait == null || portraits.Contains(portrait))
            return;
        portrait.Init();
        portraits.Add(portrait);
    }

    /// <summary>
    /// Called before a new layout. Keeps the current portraits until the layout is done, so that a portrait
    /// that is shown again doesn't disappear in between.
    /// </summary>
    private void StorePortraits()
    {
        oldPortraits.AddRange(portraits);
        portraits.Clear();
    }

    /// <summary>Called after a new layout. Clears the old portraits, which <see cref="StorePortraits"/> has kept until then.</summary>
    private void ClearOldPortraits()
    {
        foreach (var portrait in oldPortraits)
            portrait.Clear();
        oldPortraits.Clear();
    }

    /// <summary>Draws the portrait in the immediate-mode GUI, if it belongs to this position.</summary>
    protected void ShowPortrait(PortraitBoxPosition position)
    {
        if (portrait != null && portraitPosition?.boxPosition == position)
            portraitPosition.Show(portrait, Box!.windowRect);
    }

    /// <summary>Creates the portrait's object on the canvas, in place of the previous one.</summary>
    protected void CreatePortraitObject()
    {
        if (!IsOnCanvas || !Box!.uiComponent.IsAlive())
            return;
        Component.PortraitLabelToPool();
        if (portrait == null || portraitPosition is not { } position)
            return;
        var isWithin = position.boxPosition == PortraitBoxPosition.Within;
        if (isWithin)
            portraitPanel = Panel(portraitPanel, "Portrait", null, new(Vector2.Zero, Box.bounds.Size), Component.ContentBox);
        var image = position.CreateObject(portrait, Box.PlacedRect, isWithin ? portraitPanel! : Component.WorldObject);
        var moved = isWithin ? portraitPanel.Alive()?.Transform : image.Alive()?.Transform;
        if (moved.IsAlive())
            moved.SiblingIndex = position.boxPosition == PortraitBoxPosition.InFront ? int.MaxValue : 0;
        Component.SetPortraitLabel(image);
    }
}
