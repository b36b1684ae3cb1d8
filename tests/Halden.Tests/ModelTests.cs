/*
 * Checks how the engine turns templates, glTF models and pictures into worlds, meshes, materials
 * and textures. Tests that need small files of their own write them with ContentFiles, open a
 * world on that folder and load from it; Triangle supplies the glTF text and PictureOf fetches the
 * resulting texture. The others read the game's real files below Content. The faults provoked here
 * don't throw but end up in EngineLog.Lines, so a test first loads and then reads the log. A world
 * has to be open before Assets looks up a relative name, because the world's settings say which
 * folder is meant.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class ModelTests
{
    internal static string Content => ContentFolder.Find();

    /// <summary>
    /// The paths are relative to Content because the test hands them to Assets.Load in a world that
    /// has this content folder. The filter looks at the end of the path, so it drops
    /// place-ui.template in whichever of the two folders it lies.
    /// </summary>
    public static TheoryData<string> Places =>
    [
        .. Directory.GetFiles(Path.Combine(Content, "Templates"), "place-*.template").Concat(Directory.GetFiles(Path.Combine(Content, "Seasons"), "*.template"))
            .Select(static file => Path.GetRelativePath(Content, file)).Where(static file => !file.EndsWith("place-ui.template", StringComparison.Ordinal)),
    ];

    /// <summary>Other games than One Stroke can use its places too, so the files name no script of the game.</summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void EachPlaceNeedsOnlyTheEngine(string file)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = Content });
        world.Copy(Assets.Load<WorldObject>(file)!);
        // The log is read after a pass of 0.06 seconds, so it covers the first moments of the
        // copied objects and not just their loading.
        world.Pass(0.06f);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>A file is read only once for all worlds until it changes, but each caller gets a separate copy of the model.</summary>
    [Fact]
    public void ChangingALoadedModelDoesNotAffectOtherGames()
    {
        using var files = new ContentFiles();
        using var world = files.With("figure.glb", File.ReadAllBytes(Path.Combine(Content, "Models/swordsman.glb"))).Open();
        var path = Path.Combine(world.Settings.ContentFolder!, "figure.glb");
        // Both copies are loaded before one of them changes. The colour then shows whether a
        // change leaks into a copy that exists already, and the positions whether it leaks into a
        // later load.
        var (mine, other) = (Dressed(), Dressed());
        mine.Materials[0].MainColor = new(1, 0, 0, 1);
        mine.Meshes[0].Positions = [];
        Assert.NotEqual(mine.Materials[0].MainColor, other.Materials[0].MainColor);
        Assert.Equal(other.Meshes[0].Positions, Dressed().Meshes[0].Positions);
        // Overwriting the file under the same name must make the next load read it again. The two
        // figures differ in their number of vertices, so the lengths tell which file was read.
        files.With("figure.glb", File.ReadAllBytes(Path.Combine(Content, "Models/giant.glb")));
        Assert.NotEqual(other.Meshes[0].Positions.Length, Dressed().Meshes[0].Positions.Length);

        // Loads anew on each call. Nodes without meshes, such as bones, are skipped, because the
        // test goes on to use Meshes[0] and Materials[0].
        ModelNode Dressed() => Model.FromFile(path).Nodes.First(static node => node.Meshes.Length > 0);
    }

    [Fact]
    public void APreloadedModelIsReadyAndABrokenOneIsLoggedOnlyWhenItIsUsed()
    {
        var folder = Directory.CreateTempSubdirectory("models").FullName;
        File.Copy(Path.Combine(Content, "Models/swordsman.glb"), Path.Combine(folder, "whole.glb"));
        File.WriteAllText(Path.Combine(folder, "broken.glb"), "no model");
        using (var world = World.Create(new WorldSettings { ContentFolder = folder }))
        {
            // One file is good, one is unreadable and one doesn't exist. Preparing them must not
            // log anything in any of these cases.
            foreach (var file in new[] { "whole.glb", "broken.glb", "missing.glb" })
                Assets.Prepare(file);
            Assert.Empty(EngineLog.Lines);
            Assert.NotEmpty(Assets.Load<Model>("whole.glb")!.Nodes);
            // An unreadable file still yields a model, though one without nodes, so the caller
            // doesn't get null. Single also shows that the missing file, which was prepared but
            // not loaded, has left no line.
            Assert.Empty(Assets.Load<Model>("broken.glb")!.Nodes);
            Assert.Contains("broken.glb", Assert.Single(EngineLog.Lines).Text);
        }
        // The block above has disposed the world by now, so its content folder is deleted only
        // after it.
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ModelsWithTheSamePictureShareItButEachKeepsItsWrappingAndFilter()
    {
        using var files = new ContentFiles().With("wall.gltf", Triangle("stone.png")).With("floor.gltf", Triangle("copy.png"))
            .With("tile.gltf", Triangle("stone.png", """{ "wrapS": 33071, "wrapT": 33071, "magFilter": 9728 }"""));
        using var world = files.Open();
        // Both files get the same pixels under different names, so wall.gltf and floor.gltf share
        // a texture only if contents count and not names. They are saved after Open, which
        // supplies the folder, but before the first model that uses them is loaded. Their alpha is
        // 0, which matters for the last check.
        foreach (var name in new[] { "stone.png", "copy.png" })
            new Picture(2, 2, new(1, 0.2f, 0, 0)).Save(Path.Combine(world.Settings.ContentFolder!, name));

        // Both models name the same picture file, but the sampler of tile.gltf asks for other
        // settings, so it needs a texture of its own.
        var (wall, tile) = (PictureOf("wall.gltf"), PictureOf("tile.gltf"));
        Assert.Equal((false, true), (wall.Clamp, wall.Smooth));
        // This has to happen before floor.gltf is loaded for the first time, because that load is
        // what could reset the shared texture.
        wall.Smooth = false;
        Assert.Same(wall, PictureOf("floor.gltf"));
        // Another model with the same picture must not undo a change.
        Assert.False(wall.Smooth);
        Assert.Equal((true, false), (tile.Clamp, tile.Smooth));
        // A solid surface has no holes, whatever the picture's alpha says.
        Assert.Equal(new Color(1, 0.2f, 0), wall.GetPixel(1, 1));
    }

    /// <summary>Leaves on a flat card are visible from both sides, and have no outline, which would show the card.</summary>
    [Theory]
    [InlineData("MASK", true, "Plain", 2)]
    [InlineData("BLEND", false, "Plain", 1)]
    [InlineData("OPAQUE", true, "Print", 1)]
    public void OnlyAPictureWithHolesLosesItsOutlineAndGetsABackOnRequest(string alpha, bool isDoubleSided, string shading, int sides)
    {
        // The picture's bytes are the same in all three cases, so the different results can come
        // only from alphaMode and doubleSided.
        using var files = new ContentFiles().With("leaf.gltf", Triangle("leaf.png", alpha: alpha, isDoubleSided: isDoubleSided)).With("leaf.png", NoPicture);
        using var world = files.Open();
        var mesh = Assets.Load<Mesh>("leaf.gltf")!;
        // The cross product of two edges points to the side that a triangle faces. The model's one
        // triangle gives one direction; a back with reversed winding adds the opposite one, which
        // makes two.
        var directions = mesh.Indices.Select(corner => mesh.Positions[corner]).Chunk(3).Select(at => Vector3.Cross(at[1] - at[0], at[2] - at[0]));
        Assert.Equal((shading, sides), (Assets.Load<Material>("leaf.gltf")!.Shading, directions.Distinct().Count()));
    }

    /// <summary>Two walls share their corners. The first wall's material turns, repeats and moves its picture, the second one's doesn't.</summary>
    [Fact]
    public void EachMaterialTransformsItsOwnPicture()
    {
        // The buffer holds three corners of 12 bytes each, and both accessors read it with that
        // stride. Positions take three numbers per corner and texture coordinates the first two,
        // so the unchanged coordinates equal the corners' x and y.
        using var files = new ContentFiles().With("brick.png", NoPicture).With("walls.gltf", """
            { "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "mesh": 0 }],
              "buffers": [{ "byteLength": 36, "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAgD8AAAAA" }],
              "bufferViews": [{ "buffer": 0, "byteLength": 36, "byteStride": 12 }],
              "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3" }, { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC2" }],
              "meshes": [{ "primitives": [
                { "attributes": { "POSITION": 0, "TEXCOORD_0": 1 }, "material": 0 }, { "attributes": { "POSITION": 0, "TEXCOORD_0": 1 }, "material": 1 }] }],
              "materials": [
                { "pbrMetallicRoughness": { "baseColorTexture": { "index": 0,
                  "extensions": { "KHR_texture_transform": { "offset": [0.5, 0.25], "rotation": 1.5707964, "scale": [3, 2] } } } } },
                { "pbrMetallicRoughness": { "baseColorTexture": { "index": 0 } } }],
              "textures": [{ "source": 0 }], "images": [{ "uri": "brick.png" }], "extensionsUsed": ["KHR_texture_transform"] }
            """);
        using var world = files.Open();
        var walls = Assets.Load<Model>("walls.gltf")!.Nodes[0].Meshes;
        // The order is scale, rotation, offset. The corner (1, 0) is scaled to (3, 0), turned by a
        // quarter to (0, -3) and moved to (0.5, -2.75). Likewise (0, 1) becomes (0, 2), (2, 0) and
        // (2.5, 0.25). Rounding removes the tiny error of the quarter turn.
        Assert.Equal([new(0.5f, 0.25f), new(0.5f, -2.75f), new(2.5f, 0.25f)], walls[0].Uvs.Select(uv => new Vector2(MathF.Round(uv.X, 3), MathF.Round(uv.Y, 3))));
        Assert.Equal([new(0, 0), new(1, 0), new(0, 1)], walls[1].Uvs);
    }

    [Fact]
    public void ADamagedPictureIsLoggedWithTheNameOfItsModel()
    {
        // All tests share their pictures. Without an ending of its own, this one may have been logged for another test's model.
        using var files = new ContentFiles().With("wall.gltf", Triangle("stone.png")).With("stone.png", [.. NoPicture, 1]);
        using var world = files.Open();
        // The pixel is read first, because it is this load that writes the log line. A picture
        // that can't be decoded is replaced by magenta, and the model remains usable.
        Assert.Equal(new Color(1, 0, 1), PictureOf("wall.gltf").GetPixel(0, 0));
        Assert.StartsWith("wall.gltf, ", Assert.Single(EngineLog.Lines).Text);
    }

    /// <summary>
    /// The part after # names a clip inside the file. The reasons are regular expressions: the .*
    /// in the second row skips the kinds of files that are listed before .gltf.
    /// </summary>
    [Theory]
    [InlineData("wall.gltf#Run", "\"wall.gltf\" has no MotionClip \"Run\".")]
    [InlineData("wall.fbx", "wall.fbx: files of this kind can't be loaded. These can: .*\\.gltf")]
    public void AMovementOrFileThatCannotBeLoadedIsLoggedWithTheReason(string path, string reason)
    {
        using var files = new ContentFiles().With("wall.gltf", Triangle("stone.png")).With("wall.fbx", "").With("stone.png", NoPicture);
        using var world = files.Open();
        Assert.Null(Assets.Load<MotionClip>(path));
        Assert.Matches(reason, EngineLog.Lines[0].Text);
    }

    /// <summary>A file that begins like a picture, but contains none.</summary>
    private static byte[] NoPicture => [0x89, .. "PNG"u8, .. new byte[40]];

    /// <summary>
    /// The texture is not a copy of its own for each model: the sharing test relies on getting the
    /// same object for equal pictures and settings. A model without a material fails here with a
    /// null reference.
    /// </summary>
    private static Texture PictureOf(string model) => Assets.Load<Material>(model)!.MainTexture!;

    /// <summary>Returns a model that consists of one triangle with a picture.</summary>
    private static string Triangle(string picture, string sampler = "{}", string alpha = "OPAQUE", bool isDoubleSided = false) => $$"""
        { "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "mesh": 0 }],
          "buffers": [{ "byteLength": 36, "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAgD8AAAAA" }],
          "bufferViews": [{ "buffer": 0, "byteLength": 36 }], "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3" }],
          "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "material": 0 }] }],
          "materials": [{ "alphaMode": "{{alpha}}", "doubleSided": {{(isDoubleSided ? "true" : "false")}}, "pbrMetallicRoughness": { "baseColorTexture": { "index": 0 } } }],
          "textures": [{ "source": 0, "sampler": 0 }], "images": [{ "uri": "{{picture}}" }], "samplers": [{{sampler}}] }
        """;

    [Fact]
    public void AFigureLooksForwardWithItsRightHandOnTheRight()
    {
        using var world = World.Create();
        var model = Model.FromFile(Path.Combine(Content, "Models/swordsman.glb"));
        var figure = world.Add("Figure");
        // Unfold creates the objects below the figure through the given callback and returns them,
        // so bones can be found by name. Single then fails if a name is missing or occurs twice.
        var parts = model.Unfold(figure, world.Add);

        var hand = parts.Single(part => part.Name == "mixamorig:RightHand").Transform;
        var toe = parts.Single(part => part.Name == "mixamorig:RightToeBase").Transform;
        var foot = parts.Single(part => part.Name == "mixamorig:RightFoot").Transform;
        // Right is +X and forward is +Z. A mirrored model fails the first check, one that is
        // turned round fails both.
        Assert.True(hand.Position.X > 0.3f);
        Assert.True(toe.Position.Z > foot.Position.Z);

        var body = figure.InChildren<SkinnedRenderer>()!;
        var mesh = body.Mesh!;
        Assert.InRange(mesh.Bounds.Max.Y, 1.6f, 2.2f);
        // The figure's clothes have the cream colour of the palette.
        Assert.Contains(Color.FromHex("#e9dfc6").ToRgba(), mesh.Colors);
        // In the rest pose, no bone moves its vertices.
        for (var i = 0; i < body.Bones.Length; i++)
            Assert.True(Vector3.Distance(Vector3.Transform(new(1, 1, 1), body.InverseBinds[i] * body.Bones[i]!.LocalToWorld), new(1, 1, 1)) < 0.001f);
        // Triangles face outwards: their normals agree with the normals of their corners.
        var agree = Enumerable.Range(0, mesh.Indices.Length / 3).Count(t =>
        {
            var (a, b, c) = (mesh.Indices[t * 3], mesh.Indices[t * 3 + 1], mesh.Indices[t * 3 + 2]);
            var normal = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
            // A product of zero counts as agreement, so triangles without area don't spoil the
            // result.
            return Vector3.Dot(normal, mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c]) >= 0;
        });
        // The integer division yields the number of triangles. With 3000 indices, more than 950 of
        // 1000 triangles must agree.
        Assert.True(agree > mesh.Indices.Length / 3 * 0.95);
    }

    [Theory]
    [InlineData("swordsman"), InlineData("ronin"), InlineData("spearman"), InlineData("giant"), InlineData("twinblade"), InlineData("master")]
    public void TheSharedClipsFitEveryFigure(string name)
    {
        var figure = Model.FromFile(Path.Combine(Content, "Models", name + ".glb"));
        var clips = Model.FromFile(Path.Combine(Content, "Models/motion.glb"));
        // Clips find their bones by name and set their local places, so a figure fits only if its
        // bones have the same names and rest poses as those in motion.glb. Bones that only the
        // figure has aren't compared.
        foreach (var bone in clips.Nodes.Where(node => node.Name.StartsWith("mixamorig:")))
        {
            var own = figure.Nodes.Single(node => node.Name == bone.Name);
            Assert.True(Vector3.Distance(own.Position, bone.Position) < 0.001f, bone.Name);
            // A quaternion and its negative describe the same rotation, hence the absolute value.
            // The limit of 0.9999 allows a difference of about 1.6 degrees.
            Assert.True(MathF.Abs(Quaternion.Dot(own.Rotation, bone.Rotation)) > 0.9999f, bone.Name);
        }
    }
}
