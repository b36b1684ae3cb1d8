using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where an object is placed on another one.</summary>
public class MountSettings : BaseData
{
    /// <summary>The path of the child on which the object is placed, for example "Body/Head"; empty for the parent object itself.</summary>
    public string childName = "";

    /// <summary>Whether <see cref="offset"/> turns with the parent object, so that Z is the parent's forward direction.</summary>
    public bool localSpace = true;

    public Vector3 offset;

    /// <summary>Whether the object gets the parent object's rotation.</summary>
    public bool useRotation = true;

    /// <summary>A rotation that is added to the parent object's, in degrees; only with <see cref="useRotation"/>.</summary>
    public Vector3 rotationOffset;

    public bool setScale;
    public Vector3 scale = Vector3.One;

    // If the parent is null, the methods below do nothing.

    /// <summary>
    /// Places the object on the parent and attaches it there. With <see cref="childName"/>, uses that child of the parent instead.
    /// </summary>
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

    // The methods below only calculate the object's position and rotation. They move nothing.

    public void GetMountTo(Transform? parent, ref Vector3 position, ref Vector3 rotation) => GetPlace(parent, ref position, ref rotation);

    public void GetPlace(Transform? parent, ref Vector3 position, ref Vector3 rotation)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.GetPlace(target, localSpace, offset, useRotation, rotationOffset, ref position, ref rotation);
    }
}
