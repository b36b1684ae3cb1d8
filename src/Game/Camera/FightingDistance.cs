using Halden;

/// <summary>
/// Attached to a camera that follows a fighter: keeps him on the screen when his opponent is far away. Must come after
/// <see cref="TallFraming"/> in the list of components, since that component sets the camera's aim anew every frame.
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
