using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Finds children, places objects relative to others, and finds the centre of several objects.</summary>
public static class TransformHelper
{
    /// <summary>Returns a child by its name or by a path of names, or the parent itself if there is no such child.</summary>
    public static Transform? GetChild(string name, Transform? parent) =>
        parent.IsAlive() && name != "" && parent.WorldObject.Child(name) is { } child ? child.Transform : parent;

    public static WorldObject? GetChildObject(string name, WorldObject? obj) =>
        obj.IsAlive() ? GetChild(name, obj.Transform)!.WorldObject : obj;

    /// <summary>Places the child at an offset from the parent, and attaches it to the parent.</summary>
    /// <param name="localSpace">Whether the parent's rotation and scale also apply to the offset.</param>
    /// <param name="rotationOffset">Angles that are added to those of the parent, in degrees; used only if
    /// <paramref name="useRotation"/> is true.</param>
    public static void Mount(Transform parent, Transform child, bool localSpace, Vector3 positionOffset,
        bool useRotation, Vector3 rotationOffset, bool setScale, Vector3 scale)
    {
        Place(parent, child, localSpace, positionOffset, useRotation, rotationOffset, false, scale);
        child.Parent = parent;
        if (setScale)
            child.LocalScale = scale;
    }

    /// <summary>Places an object as <see cref="Mount"/> does, but doesn't change its parent.</summary>
    public static void Place(Transform parent, Transform child, bool localSpace, Vector3 positionOffset,
        bool useRotation, Vector3 rotationOffset, bool setScale, Vector3 scale)
    {
        var (position, rotation) = (Vector3.Zero, Vector3.Zero);
        GetPlace(parent, localSpace, positionOffset, useRotation, rotationOffset, ref position, ref rotation);
        if (useRotation)
            child.SetPlace(position, Maths.FromEuler(rotation));
        else
            child.Position = position;
        if (setScale)
            child.LocalScale = scale;
    }

    public static void GetMount(Transform parent, bool localSpace, Vector3 positionOffset,
        bool useRotation, Vector3 rotationOffset, ref Vector3 pos, ref Vector3 rot) =>
        GetPlace(parent, localSpace, positionOffset, useRotation, rotationOffset, ref pos, ref rot);

    /// <summary>
    /// Calculates where <see cref="Place"/> would put an object, without moving anything. <paramref name="rot"/> is in degrees, and
    /// is only changed if <paramref name="useRotation"/> is true.
    /// </summary>
    public static void GetPlace(Transform parent, bool localSpace, Vector3 positionOffset,
        bool useRotation, Vector3 rotationOffset, ref Vector3 pos, ref Vector3 rot)
    {
        pos = localSpace ? parent.PointToWorld(positionOffset) : parent.Position + positionOffset;
        if (useRotation)
            rot = parent.EulerAngles + rotationOffset;
    }

    // The methods below skip missing and destroyed objects. If no objects are left, averages are zero, and searches for a single object return null.

    public static Vector3 GetCenterPosition(List<WorldObject> list) => Mean(list, PlaceOf, place => place.Position);

    public static Vector3 GetCenterPosition(List<Transform> list) => Mean(list, entry => entry.IsAlive() ? entry : null, place => place.Position);

    public static Vector3 GetCenterPosition(List<Combatant> list) => Mean(list, entry => PlaceOf(entry?.SpawnedObject), place => place.Position);

    /// <summary>Returns the plain average of each angle, which isn't always the direction in between: 350° and 10° give 180°.</summary>
    public static Vector3 GetAverageEulerAngles(List<WorldObject> list) => Mean(list, PlaceOf, place => place.EulerAngles);

    public static Vector3 GetAverageScale(List<WorldObject> list) => Mean(list, PlaceOf, place => place.LocalScale);

    public static void SetCenterPosRot(Transform transform, List<WorldObject> list) =>
        transform.SetPlace(GetCenterPosition(list), Maths.FromEuler(GetAverageEulerAngles(list)));

    public static void GetCenterPosRot(List<WorldObject> list, ref Vector3 position, ref Vector3 rotation) =>
        (position, rotation) = (GetCenterPosition(list), GetAverageEulerAngles(list));

    public static WorldObject? GetFirstObject(List<WorldObject> list)
    {
        foreach (var entry in list)
            if (entry.IsAlive())
                return entry;
        return null;
    }

    /// <summary>Returns the object that is nearest to the origin; if several are equally near, the first of them.</summary>
    public static WorldObject? GetNearestObject(WorldObject? origin, List<WorldObject> list) => origin.IsAlive()
        ? ComponentHelper.Nearest(list, origin.Transform.Position, PlaceOf) : null;

    private static Transform? PlaceOf(WorldObject? obj) => obj.IsAlive() ? obj.Transform : null;

    private static Vector3 Mean<T>(List<T> list, Func<T, Transform?> place, Func<Transform, Vector3> part)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var entry in list)
            if (place(entry) is { } at)
            {
                sum += part(at);
                count++;
            }
        return count == 0 ? sum : sum / count;
    }
}
