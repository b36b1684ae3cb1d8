using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where an object goes on another one.</summary>
public class MountSettings : BaseData
{
    /// <summary>A path below the object; itself if there is none.</summary>
    public string childName = "";

    /// <summary>The offset turns with the object.</summary>
    public bool localSpace = true;

    public Vector3 offset;

    /// <summary>Takes the object's rotation.</summary>
    public bool useRotation = true;

    /// <summary>Degrees.</summary>
    public Vector3 rotationOffset;

    public bool setScale;
    public Vector3 scale = Vector3.One;

    /// <summary>Makes it a child of the place too.</summary>
    public void MountTo(Transform parent, Transform child) => throw new NotImplementedException();

    public void Place(Transform parent, Transform child) => throw new NotImplementedException();

    // Only tell where it would be.

    public void GetMountTo(Transform parent, ref Vector3 position, ref Vector3 rotation) => throw new NotImplementedException();

    public void GetPlace(Transform parent, ref Vector3 position, ref Vector3 rotation) => GetMountTo(parent, ref position, ref rotation);
}
