using System.Numerics;
using Halden;

/// <summary>
/// On the camera that follows one fighter and looks at the other, after its framing: it looks at most so far past the first,
/// or he would leave the picture when he walks away.
/// </summary>
public class FightingDistance : Script
{
    /// <summary>Metres.</summary>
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
