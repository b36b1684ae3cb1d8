using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How an object is placed on another object, called its parent here.</summary>
public class MountSettings : BaseData
{
    /// <summary>
    /// The path of the parent's child on which the object is placed, for example "Body/Head". If
    /// there is no such child, or the path is empty, the parent itself is used.
    /// </summary>
    public string childName = "";

    /// <summary>
    /// Whether <see cref="offset"/> is measured along the parent's own axes and scaled with the
    /// parent. Otherwise it is measured along the world's axes.
    /// </summary>
    public bool localSpace = true;

    public Vector3 offset;

    /// <summary>Whether the object is turned in the same direction as its parent.</summary>
    public bool useRotation = true;

    /// <summary>Angles that are added to the parent's rotation, in degrees; used only if <see cref="useRotation"/> is true.</summary>
    public Vector3 rotationOffset;

    public bool setScale;
    public Vector3 scale = Vector3.One;

    // If the parent is null, the methods below do nothing.

    /// <summary>Places an object on the parent, or on the parent's child <see cref="childName"/>, and attaches it there.</summary>
    public void MountTo(Transform? parent, Transform child)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.Mount(target, child, localSpace, offset, useRotation, rotationOffset, setScale, scale);
    }

    /// <summary>Places an object as <see cref="MountTo"/> does, but doesn't attach it.</summary>
    public void Place(Transform? parent, Transform child)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.Place(target, child, localSpace, offset, useRotation, rotationOffset, setScale, scale);
    }

    // The methods below only calculate where an object would be placed. The rotation is in
    // degrees, and changes only if useRotation is true.

    public void GetMountTo(Transform? parent, ref Vector3 position, ref Vector3 rotation) => GetPlace(parent, ref position, ref rotation);

    public void GetPlace(Transform? parent, ref Vector3 position, ref Vector3 rotation)
    {
        if (TransformHelper.GetChild(childName, parent).Alive() is { } target)
            TransformHelper.GetPlace(target, localSpace, offset, useRotation, rotationOffset, ref position, ref rotation);
    }
}
