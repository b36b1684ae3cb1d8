using Halden;

/// <summary>Leaves a limp copy of a defeated character behind for four seconds.</summary>
public class RagdollGenerator : Script
{
    public WorldObject? ragdollPrefab;

    public void Generate(Transform originalRoot, System.Numerics.Vector3 velocity)
    {
        if (!ragdollPrefab.IsAlive())
            return;
        var ragdoll = World.Current.Copy(ragdollPrefab);
        CopyPose(originalRoot, ragdoll.Transform, velocity);
        Destroy(ragdoll, 4);
    }

    private static void CopyPose(Transform from, Transform to, System.Numerics.Vector3 velocity)
    {
        to.SetLocalPlace(from.LocalPosition, from.LocalRotation, to.LocalScale);
        if (to.WorldObject.Get<Body>() is { } body)
            body.Velocity = velocity;
        foreach (var child in from.Children)
            if (to.WorldObject.Child(child.Name) is { } same)
                CopyPose(child, same.Transform, velocity);
    }
}

/// <summary>Removes itself from its object after 5 seconds. The object stays.</summary>
public class RagDollDestory : Script
{
    protected override void WhenStarted() => Destroy(this, 5);
}
