using System.Numerics;
using Halden;

/// <summary>
/// Attached to a camera that follows one fighter and looks at the other. If they are far apart, the camera looks at a point nearer to the
/// fighter whom it follows. Otherwise he would leave the screen when he walks away from his opponent. Corrects the aim of the component
/// that frames both fighters, and so has to come after that component.
/// </summary>
public class FightingDistance : Script
{
    /// <summary>Maximum distance between the followed fighter and the point at which the camera looks, in metres.</summary>
    public float farthest = 4;

    protected override void LateInFrame()
    {
        if (WorldObject.Get<VirtualCamera>() is not { Follow: { } followed, LookAt: { } seen } camera)
            return;
        var way = (followed.Position - seen.Position) with { Y = 0 };
        if (way.Length() > farthest)
            camera.Aim += Maths.Normalize(way) * (way.Length() - farthest);
    }
}
