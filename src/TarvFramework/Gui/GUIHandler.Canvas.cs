using System;
using Halden;

namespace TarvFramework;

// The canvas, which replaces the immediate GUI where the menu settings ask for it.
public partial class GUIHandler
{
    public NewUIPool NewUIPool => throw new NotImplementedException();

    public Canvas? Canvas => throw new NotImplementedException();

    /// <summary>Where flying texts stand on the canvas.</summary>
    public WorldObject? NotificationLayer => throw new NotImplementedException();

    private void CreateCanvas()
    {
        IsNewUI = Tarv.MenuSettings.guiSystemType == GUISystemType.NewUI;
        if (IsNewUI)
            throw new NotImplementedException();
    }

    private void CreateBoxObject(GUIBox box)
    {
        if (IsNewUI)
            throw new NotImplementedException();
    }

    public void UpdateUICamera() => throw new NotImplementedException();

    public WorldObject? GetLayerObject(int layer) => throw new NotImplementedException();

    public WorldObject? GetLayerImageObject(int layer) => throw new NotImplementedException();
}
