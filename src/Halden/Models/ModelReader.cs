using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Halden;

/// <summary>Reads ".glb" and ".gltf" files. Mirrors everything in x, since +x points to a figure's left in these files, but to its right in the engine.</summary>
internal static class ModelReader
{
    private const int DeepestNode = 1000;
    private static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    private static readonly FileCache<Model> files = new(ReadFile);

    public static Model Read(string path) => files.Get(path).Copy();

    private static Model ReadFile(string path)
    {
        // Skips the validation, since checking every number would take longer than reading the file.
        var file = ModelRoot.Load(path, new ReadSettings { Validation = ValidationMode.Skip });
        var order = new List<Node>();
        foreach (var root in file.DefaultScene?.VisualChildren ?? file.LogicalNodes.Where(node => node.VisualParent == null))
            Collect(root, order, 0);
        var numbers = order.Select((node, index) => (node, index)).ToDictionary(pair => pair.node, pair => pair.index);
        var materials = file.LogicalMaterials.Select(material => ReadMaterial(material, Path.GetFileName(path))).ToArray();
        var meshes = file.LogicalMeshes.Select(mesh => mesh.Primitives.Select(part => ReadMesh(part, mesh.Name)).ToArray()).ToArray();
        var nodes = order.Select(node => ReadNode(node, numbers, meshes, materials)).ToArray();
        return new Model(Path.GetFileNameWithoutExtension(path), nodes, [.. file.LogicalAnimations.Select(ReadClip)]);
    }

    private static void Collect(Node node, List<Node> into, int depth)
    {
        if (depth > DeepestNode)
            throw new InvalidDataException($"The node \"{node.Name}\" is its own ancestor, or is nested too deeply.");
        into.Add(node);
        foreach (var child in node.VisualChildren)
            Collect(child, into, depth + 1);
    }

    private static ModelNode ReadNode(Node node, Dictionary<Node, int> numbers, Mesh[][] meshes, Material[] materials)
    {
        var place = node.LocalTransform.GetDecomposed();
        ModelSkin? skin = null;
        if (node.Skin is { } bound)
            skin = new ModelSkin(
                [.. bound.Joints.Select(joint => numbers[joint])],
                [.. bound.InverseBindMatrices.Select(bind => Mirror * bind * Mirror)]);
        return new ModelNode(node.Name ?? $"Node {node.LogicalIndex}",
            node.VisualParent is { } parent ? numbers[parent] : -1,
            Flip(place.Translation), Flip(place.Rotation), place.Scale,
            node.Mesh == null ? [] : meshes[node.Mesh.LogicalIndex],
            node.Mesh == null ? [] : [.. node.Mesh.Primitives.Select(part => part.Material is { } own ? materials[own.LogicalIndex] : new Material())],
            skin);
    }

    private static Mesh ReadMesh(MeshPrimitive part, string name)
    {
        var positions = part.GetVertexAccessor("POSITION").AsVector3Array();
        // A material can repeat, move and turn its picture.
        var pictureTransform = part.Material?.FindChannel("BaseColor")?.TextureTransform?.Matrix ?? Matrix3x2.Identity;
        // Mirroring turns triangles inside out, so their corners are put into the opposite order.
        var indices = part.GetTriangleIndices().SelectMany(corner => new[] { corner.A, corner.C, corner.B }).ToArray();
        var mesh = new Mesh
        {
            Name = name,
            Positions = [.. positions.Select(Flip)],
            Normals = List(part.GetVertexAccessor("NORMAL")?.AsVector3Array(), Flip),
            Uvs = List(part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array(), uv => Vector2.Transform(uv, pictureTransform)),
            Colors = List(part.GetVertexAccessor("COLOR_0")?.AsColorArray(1), color => Painted(color).ToRgba()),
            Weights = List(part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array(), weights => weights),
            Bones = List(part.GetVertexAccessor("JOINTS_0")?.AsVector4Array(), Pack),
            Indices = indices,
        };
        if (!mesh.IsWhole)
            throw new InvalidDataException($"The mesh \"{name}\" is incomplete: its triangles refer to missing vertices, or some vertices lack values.");
        for (var i = 0; i < mesh.Weights.Length; i++)
            (mesh.Bones[i], mesh.Weights[i]) = HeaviestFirst(mesh.Bones[i], mesh.Weights[i]);
        if (part.Material is { } material && HasBack(material))
            AddBack(mesh);
        mesh.UpdateBounds();
        return mesh;
    }

    /// <summary>Adds all triangles again, facing the other way, so that the mesh can be seen from both sides.</summary>
    private static void AddBack(Mesh mesh)
    {
        var front = mesh.Positions.Length;
        mesh.Indices = [.. mesh.Indices, .. mesh.Indices.Select(corner => corner + front).Reverse()];
        mesh.Positions = [.. mesh.Positions, .. mesh.Positions];
        mesh.Normals = [.. mesh.Normals, .. mesh.Normals.Select(normal => -normal)];
        mesh.Uvs = [.. mesh.Uvs, .. mesh.Uvs];
        mesh.Colors = [.. mesh.Colors, .. mesh.Colors];
        mesh.Bones = [.. mesh.Bones, .. mesh.Bones];
        mesh.Weights = [.. mesh.Weights, .. mesh.Weights];
    }

    private static TTo[] List<TFrom, TTo>(IEnumerable<TFrom>? values, Func<TFrom, TTo> change) =>
        values == null ? [] : [.. values.Select(change)];

    /// <summary>Converts a colour from linear light, which model files contain, to sRGB, which the renderer uses.</summary>
    private static Color Painted(Vector4 light)
    {
        return new(Part(light.X), Part(light.Y), Part(light.Z), light.W);

        static float Part(float value) => value <= 0.0031308f ? value * 12.92f : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f;
    }

    private static uint Pack(Vector4 joints) =>
        (uint)joints.X | (uint)joints.Y << 8 | (uint)joints.Z << 16 | (uint)joints.W << 24;

    /// <summary>Sorts the four bones of a vertex by their weights, and scales the weights so that their sum is 1.</summary>
    private static (uint, Vector4) HeaviestFirst(uint bones, Vector4 weights)
    {
        Span<(float Weight, uint Bone)> pairs = stackalloc (float, uint)[4];
        for (var i = 0; i < 4; i++)
            pairs[i] = (weights[i], bones >> 8 * i & 255);
        pairs.Sort((a, b) => b.Weight.CompareTo(a.Weight));
        var sum = pairs[0].Weight + pairs[1].Weight + pairs[2].Weight + pairs[3].Weight;
        if (sum <= 0)
            return (bones, Vector4.UnitX);
        return (pairs[0].Bone | pairs[1].Bone << 8 | pairs[2].Bone << 16 | pairs[3].Bone << 24,
            new Vector4(pairs[0].Weight, pairs[1].Weight, pairs[2].Weight, pairs[3].Weight) / sum);
    }

    private static Material ReadMaterial(SharpGLTF.Schema2.Material material, string file)
    {
        // An outline has the shape of the mesh, not of the picture. Around leaves on a flat card, it would be a black rectangle.
        var read = new Material(HasHoles(material) ? "Plain" : "Print") { Name = material.Name ?? "", MainTexture = ModelPictures.Find(material, file) };
        if (material.FindChannel("BaseColor") is { } channel)
            read.MainColor = Painted(channel.Color);
        // The back is in the same place as the front, and would cast stripes of shadow on it. So its shadow begins 20 cm farther away.
        if (HasBack(material))
            read.SetFloat("_ShadowGap", 0.2f);
        return read;
    }

    /// <summary>Returns whether a material has a picture that is cut out or transparent.</summary>
    private static bool HasHoles(SharpGLTF.Schema2.Material material) =>
        material.Alpha != AlphaMode.OPAQUE && material.FindChannel("BaseColor")?.Texture != null;

    /// <summary>
    /// Returns whether a surface can be seen from behind. Solid models don't need that, although many say that they are double-sided.
    /// </summary>
    private static bool HasBack(SharpGLTF.Schema2.Material material) => material.DoubleSided && HasHoles(material);

    private static MotionClip ReadClip(Animation animation)
    {
        var keys = Math.Max(1, (int)MathF.Round(animation.Duration * MotionClip.Rate)) + 1;
        var length = (keys - 1f) / MotionClip.Rate;
        var tracks = new List<BoneTrack>();
        foreach (var bone in animation.Channels.Where(channel => channel.TargetNode != null).GroupBy(channel => channel.TargetNode))
        {
            AnimationChannel? Of(PropertyPath path) => bone.FirstOrDefault(channel => channel.TargetNodePath == path);
            tracks.Add(new BoneTrack(bone.Key.Name ?? "",
                Sample(Of(PropertyPath.translation)?.GetTranslationSampler(), keys, Vector3.Lerp, Flip),
                Sample(Of(PropertyPath.rotation)?.GetRotationSampler(), keys, Quaternion.Slerp, Flip),
                Sample(Of(PropertyPath.scale)?.GetScaleSampler(), keys, Vector3.Lerp, scale => scale)));
        }
        return new MotionClip(animation.Name ?? "", length, tracks);
    }

    /// <summary>
    /// Returns the values of an animated property, one for each key of the clip. Returns a single value if it never changes,
    /// and an empty array if <paramref name="sampler"/> is null.
    /// </summary>
    private static T[] Sample<T>(IAnimationSampler<T>? sampler, int keys, Func<T, T, float, T> between, Func<T, T> flip)
        where T : struct, IEquatable<T>
    {
        if (sampler == null)
            return [];
        var values = new T[keys];
        if (sampler.InterpolationMode == AnimationInterpolationMode.LINEAR)
            Follow([.. sampler.GetLinearKeys()], values, between);
        else
        {
            var curve = sampler.CreateCurveSampler();
            for (var i = 0; i < keys; i++)
                values[i] = curve.GetPoint(i / (float)MotionClip.Rate);
        }
        for (var i = 0; i < keys; i++)
            values[i] = flip(values[i]);
        return Array.TrueForAll(values, value => value.Equals(values[0])) ? [values[0]] : values;
    }

    /// <summary>
    /// Calculates a value for each frame of a clip from the keys in the file. The library's own
    /// curves would search all keys for every value.
    /// </summary>
    private static void Follow<T>((float Time, T Value)[] given, T[] values, Func<T, T, float, T> between)
    {
        var next = 0;
        for (var i = 0; i < values.Length; i++)
        {
            var time = i / (float)MotionClip.Rate;
            while (next < given.Length && given[next].Time < time - 1e-4f)
                next++;
            var (before, after) = (given[Math.Max(0, next - 1)], given[Math.Min(next, given.Length - 1)]);
            values[i] = after.Time <= time + 1e-4f || next == 0 ? after.Value
                : between(before.Value, after.Value, (time - before.Time) / (after.Time - before.Time));
        }
    }

    private static Vector3 Flip(Vector3 point) => new(-point.X, point.Y, point.Z);

    private static Quaternion Flip(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);
}
