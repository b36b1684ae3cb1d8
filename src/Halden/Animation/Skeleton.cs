using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Halden;

/// <summary>
/// The bones of an animated object: all its descendants. Their pose when the skeleton is created is its rest pose.
/// An animator can use the skeleton of another animator.
/// </summary>
public sealed class Skeleton
{
    private readonly Transform[] bones;
    private readonly Dictionary<string, int> byName = [];
    // Uses weak references, so that clips which nothing else uses can be freed.
    private readonly ConditionalWeakTable<MotionClip, int[]> bindings = [];

    public Skeleton(WorldObject root)
    {
        Root = root;
        var found = new List<Transform>();
        Collect(root.Transform, found);
        bones = [.. found];
        Rest = new Pose(bones.Length);
        for (var i = 0; i < bones.Length; i++)
        {
            byName.TryAdd(bones[i].Name, i);
            (Rest.Positions[i], Rest.Rotations[i], Rest.Scales[i]) = (bones[i].LocalPosition, bones[i].LocalRotation, bones[i].LocalScale);
        }
        RootBone = Index("Root");
    }

    public WorldObject Root { get; }
    public int Count => bones.Length;
    internal Pose Rest { get; }

    /// <summary>Index of the bone "Root", whose movement over the ground can move the whole object; −1 if there is no such bone.</summary>
    internal int RootBone { get; }

    public Transform? Bone(string name) => Index(name) is >= 0 and var index ? bones[index] : null;

    /// <summary>Returns a bone by its name without a prefix: "RightHand" finds "rig:RightHand". Returns null if there is none.</summary>
    public Transform? BoneEnding(string name)
    {
        foreach (var bone in bones)
            if (bone.Name.EndsWith(name, StringComparison.Ordinal)
                && (bone.Name.Length == name.Length || !char.IsLetterOrDigit(bone.Name[^(name.Length + 1)])))
                return bone;
        return null;
    }

    internal int Index(string name) => byName.GetValueOrDefault(name, -1);

    /// <summary>
    /// Returns, for each track of a clip, the index of the bone that the track moves; −1 for bones that this skeleton lacks.
    /// </summary>
    internal int[] Bind(MotionClip clip)
    {
        if (!bindings.TryGetValue(clip, out var binding))
            bindings.Add(clip, binding = Array.ConvertAll(clip.Tracks, track => Index(track.Bone)));
        return binding;
    }

    /// <summary>Sets <paramref name="marks"/> to true for a bone and all its descendants.</summary>
    internal void MarkBranch(string name, bool[] marks)
    {
        if (Index(name) is not (>= 0 and var top))
            return;
        for (var i = 0; i < bones.Length; i++)
            marks[i] |= bones[i].IsBelow(bones[top]);
    }

    internal void Write(Pose pose)
    {
        for (var i = 0; i < bones.Length; i++)
            if (pose.Touched[i] && !bones[i].IsDestroyed)
                bones[i].SetLocalPlace(pose.Positions[i], pose.Rotations[i], pose.Scales[i]);
    }

    private static void Collect(Transform under, List<Transform> into)
    {
        foreach (var child in under.Children)
        {
            into.Add(child);
            Collect(child, into);
        }
    }
}

/// <summary>Position, rotation and scale of every bone of a skeleton, each in its parent's space.</summary>
internal sealed class Pose(int count)
{
    public readonly Vector3[] Positions = new Vector3[count];
    public readonly Quaternion[] Rotations = new Quaternion[count];
    public readonly Vector3[] Scales = new Vector3[count];

    /// <summary>For each bone, whether a clip moves it. The other bones are left to scripts and physics.</summary>
    public readonly bool[] Touched = new bool[count];
    private readonly float[] weights = new float[count];

    public void Clear()
    {
        Array.Clear(Positions);
        Array.Clear(Rotations);
        Array.Clear(Scales);
        Array.Clear(Touched);
        Array.Clear(weights);
    }

    /// <summary>Adds a clip's pose at the given time to this one. The weights of all added poses have to add up to 1.</summary>
    public void Add(Skeleton skeleton, MotionClip clip, float time, float weight)
    {
        if (weight <= 0)
            return;
        var binding = skeleton.Bind(clip);
        var key = Math.Clamp(time, 0, clip.Length) * MotionClip.Rate;
        for (var i = 0; i < binding.Length; i++)
        {
            var bone = binding[i];
            if (bone < 0)
                continue;
            var track = clip.Tracks[i];
            var rest = skeleton.Rest;
            Positions[bone] += weight * At(track.Positions, key, rest.Positions[bone]);
            Scales[bone] += weight * At(track.Scales, key, rest.Scales[bone]);
            AddTurn(bone, At(track.Rotations, key, rest.Rotations[bone]), weight);
            weights[bone] += weight;
            Touched[bone] = true;
        }
    }

    /// <summary>Adds another pose to this one, but only the bones that the other pose moves.</summary>
    public void Add(Pose other, float weight)
    {
        for (var i = 0; i < weights.Length; i++)
        {
            if (!other.Touched[i])
                continue;
            Positions[i] += weight * other.Positions[i];
            Scales[i] += weight * other.Scales[i];
            AddTurn(i, other.Rotations[i], weight);
            weights[i] += weight;
            Touched[i] = true;
        }
    }

    /// <summary>
    /// Completes the pose after all clips have been added to it. Clips that don't move a bone count as holding it in its rest pose.
    /// </summary>
    public void Finish(Pose rest)
    {
        for (var i = 0; i < weights.Length; i++)
        {
            if (!Touched[i])
                continue;
            if (weights[i] < 0.999f)
            {
                var missing = 1 - weights[i];
                Positions[i] += missing * rest.Positions[i];
                Scales[i] += missing * rest.Scales[i];
                AddTurn(i, rest.Rotations[i], missing);
            }
            Rotations[i] = Quaternion.Normalize(Rotations[i]);
        }
    }

    /// <summary>
    /// Lays another pose over this one. If the weight is below 1, this pose shows through. The mask contains true for each
    /// bone that the other pose may change; null for all bones.
    /// </summary>
    public void Cover(Pose upper, float weight, bool[]? mask)
    {
        for (var i = 0; i < Touched.Length; i++)
        {
            if (!upper.Touched[i] || mask != null && !mask[i])
                continue;
            if (!Touched[i] || weight >= 1)
                (Positions[i], Rotations[i], Scales[i]) = (upper.Positions[i], upper.Rotations[i], upper.Scales[i]);
            else
            {
                Positions[i] = Vector3.Lerp(Positions[i], upper.Positions[i], weight);
                Rotations[i] = Quaternion.Lerp(Rotations[i], upper.Rotations[i], weight);
                Scales[i] = Vector3.Lerp(Scales[i], upper.Scales[i], weight);
            }
            Touched[i] = true;
        }
    }

    private void AddTurn(int bone, Quaternion turn, float weight)
    {
        // A quaternion and its negative are the same rotation, but a sum needs them to have the same sign.
        var sum = Rotations[bone];
        Rotations[bone] = sum + turn * (Quaternion.Dot(sum, turn) < 0 ? -weight : weight);
    }

    private static Vector3 At(Vector3[] keys, float key, Vector3 rest)
    {
        if (keys.Length < 2)
            return keys.Length == 0 ? rest : keys[0];
        var first = Math.Min((int)key, keys.Length - 2);
        return Vector3.Lerp(keys[first], keys[first + 1], Math.Min(1, key - first));
    }

    private static Quaternion At(Quaternion[] keys, float key, Quaternion rest)
    {
        if (keys.Length < 2)
            return keys.Length == 0 ? rest : keys[0];
        var first = Math.Min((int)key, keys.Length - 2);
        return Quaternion.Lerp(keys[first], keys[first + 1], Math.Min(1, key - first));
    }
}
