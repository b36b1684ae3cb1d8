/*
 * Feeds broken scenes, animators, sounds, images and models to the engine and checks what is left
 * of them. A test lays out its files with ContentFiles, opens a world on them, loads something and
 * reads EngineLog.Lines. Where Assert.Single is applied to the log, it also proves that one damage
 * is reported once, even if the content is used afterwards. The last test needs no files: it draws
 * a mesh that refers to more bones than its figure has.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Text;
using Xunit;

namespace Halden.Tests;

/// <summary>A damaged file loses only its own content, and a line in the log names the file.</summary>
public class DamagedFileTests
{
    [Fact]
    public void ASceneThatCannotBeReadLeavesTheOldOneAlone()
    {
        using var files = new ContentFiles()
            .With("old.scene", """{ "objects": [{ "name": "old" }] }""")
            .With("new.scene", """{ "objects": [{ "name": "new" }] }""");
        using var world = files.Open();
        Scenes.Load("old");
        world.Step(0.02f);
        Assert.True(Scenes.Exists("new"));

        // A lone byte 0xA5 isn't valid UTF-8, while the JSON around it is well formed. The file is
        // put together from bytes because encoding a string would yield valid UTF-8.
        files.With("new.scene", [.. """{ "objects": [{ "name": """u8, (byte)'"', 0xA5, (byte)'"', .. "}] }"u8]);
        Scenes.Load("new");
        world.Step(0.02f);

        // The failed load must leave both the name of the active scene and its objects as they
        // were.
        Assert.Equal(("old", true), (Scenes.Active.Name, world.Find("old").IsAlive()));
        Assert.Contains("new.scene", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void AnAnimatorIgnoresNullsInItsFileAndPlaysTheRest()
    {
        // Nine nulls are hidden here, and each costs one line in the log: two in the parameters,
        // then the layer, the bones, the layer's name, the state, the motions, the transition and
        // the last state's name.
        using var files = new ContentFiles().With("a.animator", """
            { "parameters": [null, { "name": null }],
              "layers": [null, { "bones": null, "name": null, "states": [null, { "name": "Stand", "motions": null, "transitions": [null] }, { "name": null }] }] }
            """);
        using var world = files.Open();
        var animator = world.Add("figure").Add<StateAnimator>();
        animator.Graph = Assets.Load<AnimatorGraph>("a.animator");
        world.Step(0.02f);

        // The layer without a name is called "Base Layer", and the one usable state becomes the
        // current one.
        Assert.Equal(("Stand", "Base Layer"), (animator.GetState(), animator.GetLayerName(0)));
        Assert.All(EngineLog.Lines, line => Assert.StartsWith("a.animator, ", line.Text));
        Assert.Equal(9, EngineLog.Lines.Count);
    }

    [Fact]
    public void ASoundWithANegativeRateIsSilent()
    {
        // The rate consists of the bytes 0, 0, 0, 0x80, lowest first, which is -2147483648 as a
        // signed number. The rest describes one channel of 16 bits, so the 8 bytes of data are
        // four samples.
        byte[] wav = [.. "RIFF"u8, 44, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 0, 0, 0, 0x80, 0, 0, 0, 0, 2, 0, 16, 0, .. "data"u8, 8, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8];
        using var files = new ContentFiles().With("a.wav", wav);
        using var world = files.Open();
        var source = world.Add().Add<SoundSource>();
        source.Clip = Assets.Load<SoundClip>("a.wav");
        source.Play();
        world.Step(0.02f);
        // Reading the output makes the engine mix the playing source, so trouble with the rate
        // would come up here at the latest.
        world.Sound.Read(new float[100]);
        Assert.Contains("a.wav", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void AnImageOfAnImpossibleSizeIsLoggedAndPink()
    {
        // The header promises 40,000 by 40,000 pixels, but none follow.
        byte[] header = [.. "IHDR"u8, 0, 0, 0x9C, 0x40, 0, 0, 0x9C, 0x40, 8, 6, 0, 0, 0];
        // With four channels of 8 bits the pixels would take 40,000 * 40,000 * 4 = 6.4 billion
        // bytes, more than a byte array can hold.
        using var files = new ContentFiles().With("a.png",
            [0x89, .. "PNG"u8, 13, 10, 26, 10, 0, 0, 0, 13, .. header, 0x51, 0x0C, 0x0E, 0x05, 0, 0, 0, 10, .. "IDAT"u8]);
        using var world = files.Open();
        // The caller still receives a texture and not null, with a colour that stands out.
        Assert.Equal(new Color(1, 0, 1), Assets.Load<Texture>("a.png")!.GetPixel(0, 0));
        Assert.StartsWith("a.png: ", Assert.Single(EngineLog.Lines).Text);
        Assert.Contains("40000", EngineLog.Lines[0].Text);
    }

    /// <summary>
    /// In the first case the nodes 0 and 1 are each other's child, so a plain walk down the tree
    /// would not end. In the second the buffer has room for three positions of 12 bytes and three
    /// indices of 2 bytes, 42 in all, so an index is valid from 0 to 2.
    /// </summary>
    [Theory]
    [InlineData("""{ "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "children": [1] }, { "children": [0] }] }""")]
    [InlineData("""
        { "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "mesh": 0 }],
          "buffers": [{ "byteLength": 42, "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAgD8AAAAAAAABAAkA" }],
          "bufferViews": [{ "buffer": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 6 }],
          "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3" }, { "bufferView": 1, "componentType": 5123, "count": 3, "type": "SCALAR" }],
          "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "indices": 1 }] }] }
        """)]
    public void AModelWithCircularNodesOrInvalidCornersIsEmpty(string json)
    {
        // The length of a chunk in a GLB file must be a multiple of 4, so spaces fill it up: 101
        // characters become 104. The text is pure ASCII, so characters and bytes are equal in
        // number.
        var text = Encoding.UTF8.GetBytes(json.PadRight((json.Length + 3) / 4 * 4));
        // The total length includes the 12 bytes of the file's header and the 8 of the chunk's,
        // hence the 20.
        using var files = new ContentFiles().With("a.glb",
            [.. "glTF"u8, 2, 0, 0, 0, .. BitConverter.GetBytes(text.Length + 20), .. BitConverter.GetBytes(text.Length), .. "JSON"u8, .. text]);
        using var world = files.Open();
        Assert.Empty(Assets.Load<Model>("a.glb")!.Nodes);
        Assert.StartsWith("a.glb: ", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void VerticesOfMissingBonesStayAtRest()
    {
        using var world = World.Create();
        world.Add("Camera").Add<Camera>();
        // The mesh refers to the bones 0, 1 and 255, but the figure gets a single one.
        var mesh = new Mesh { Positions = [default, Vector3.UnitX, Vector3.UnitY], Normals = new Vector3[3], Bones = [0, 1, 255], Weights = new Vector4[3], Indices = [0, 1, 2] };
        mesh.UpdateBounds();
        var figure = world.Add("figure");
        figure.Transform.Position = new(0, 0, 3);
        var skinned = figure.Add<SkinnedRenderer>();
        (skinned.Mesh, skinned.Bones, skinned.InverseBinds) = (mesh, [world.Add("bone").Transform], [Matrix4x4.Identity]);
        figure.Add<MeshRenderer>().Mesh = mesh;
        world.Step(0.02f);

        var view = Assert.Single(world.Drawing.Views);
        // The highest bone number, 255, calls for 256 matrices. That holds for the plain renderer
        // as well, which has no bones at all.
        Assert.Equal([256, 256], view.Meshes.Select(draw => draw.BoneCount));
        // Bone 0 exists and stands at the origin, so its matrix has z 0. Bone 255 is missing and
        // takes the place of the figure, z 3.
        Assert.Equal((0f, 3f), (view.Bones[view.Meshes[0].FirstBone].Translation.Z, view.Bones[view.Meshes[0].FirstBone + 255].Translation.Z));
    }
}
