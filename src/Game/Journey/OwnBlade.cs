using Halden;
using TarvFramework;

/// <summary>Attached to the weapon that is part of a figure's model: hides it while the figure wears another weapon.</summary>
public class OwnBlade : Script
{
    private Renderer? own;

    protected override void WhenCreated() => own = WorldObject.InChildren<MeshRenderer>();

    protected override void LateInFrame()
    {
        var viewer = WorldObject.Get<EquipmentViewer>();
        own.Alive()?.Enabled = !viewer.IsAlive() || !viewer.IsShowing;
    }
}
