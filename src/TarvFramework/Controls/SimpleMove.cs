using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class BaseColliderZone : Script
{
    public virtual bool IsWithin(Vector3 point) => throw new NotImplementedException();

    public virtual void ClosestPoint(Vector3 point) => throw new NotImplementedException();
}

public class SimpleMove : Script
{
    public bool ignoreHeightDistance = true;
    public bool smooth = true;
    public float speedSmoothing = 10;
    public float rotationDamping = 6;

    public void MoveTo(float speed, Vector3 position) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}

public class NoClickMove : Script;
