using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where an object goes on another one.</summary>
public class MountSettings : BaseData
{
    /// <summary>The path of a child, like "Body/Head", that counts; without it the object itself.</summary>
    public string childName = "";

    /// <summary>The offset follows the object's rotation: its Z points where the object looks.</summary>
    public bool localSpace = true;

    public Vector3 offset;

    /// <summary>It is turned as the object is.</summary>
    public bool useRotation = true;

    /// <summary>By how much it is turned further, in degrees.</summary>
    public Vector3 rotationOffset;

    public bool setScale;
    public Vector3 scale = Vector3.One;

    // Without a parent, nothing is placed.

    /// <summary>Makes it a child of the place too.</summary>
    public void MountTo(Transform? parent, Transform child)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.Mount(target, child, localSpace, offset, useRotation, rotationOffset, setScale, scale);
    }

    public void Place(Transform? parent, Transform child)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.Place(target, child, localSpace, offset, useRotation, rotationOffset, setScale, scale);
    }

    // Only tell where it would be.

    public void GetMountTo(Transform? parent, ref Vector3 position, ref Vector3 rotation) => GetPlace(parent, ref position, ref rotation);

    public void GetPlace(Transform? parent, ref Vector3 position, ref Vector3 rotation)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.GetPlace(target, localSpace, offset, useRotation, rotationOffset, ref position, ref rotation);
    }
}
