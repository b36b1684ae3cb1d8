using System.Numerics;
using Halden;

/// <summary>Begins a trail where a finger touches <see cref="TouchZone"/>. There is only one trail at a time.</summary>
public class Create_TrailJS : Script
{
    public WorldObject? trail;

    /// <summary>How far from the camera the trails are drawn, in world units.</summary>
    public float Zpoz = 50;

    /// <summary>The part of the window in which fingers make trails.</summary>
    public RectLayout? TouchZone;

    /// <summary>The object with the camera that looks at the trail.</summary>
    public WorldObject? camtag;
    public WorldObject? parent;

    [NotStored] public WorldObject? clone;
    [NotStored] public Finger touch;

    /// <summary>The number of the finger that made the newest trail.</summary>
    [NotStored] public int touchid;

    protected override void WhenStarted() => Transform.Position = new(0, 0, Transform.Position.Z);

    protected override void EveryFrame()
    {
        var fingers = Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
        {
            touch = fingers[i];
            if (!touch.IsOver && TouchZone.IsAlive() && TouchZone.ContainsScreenPoint(touch.Position))
                Begin();
        }
    }

    private void Begin()
    {
        if (!trail.IsAlive() || !camtag.IsAlive() || camtag.Get<Camera>() is not { } camera || World.Current.FindWithTag("Trail") != null)
            return;
        clone = World.Current.Copy(trail, camera.ScreenToWorld(new(touch.Position, Zpoz)), Quaternion.Identity);
        // The trail learns immediately where the finger is. If it waited for its first frame, the quickest strokes would already be over.
        clone.Get<Finger_MoveJS>()?.BeginAt(touch.Position);
        if (parent.IsAlive())
            clone.Transform.SetParent(parent.Transform);
        touchid = touch.Id;
    }
}
