/*
 * Checks that scenes, templates, materials and data assets come back from their files with the
 * values they had, and that copying a world object keeps them too. The round trips build and store
 * things in an editor world, dispose it, then open the same ContentFiles in a second world and
 * compare what it loads. Fill supplies the chest for both the scene test and the template test.
 * EngineLog.Lines counts as a result as well: it must stay empty when everything can be stored and
 * hold a single line when a reference can't.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class StoringTests
{
    private sealed class Fighter;

    [Stored]
    private class Gain
    {
        public int amount = 1;
        public string[] names = [];
        public Gain? next;
    }

    /// <summary>
    /// Has no [Stored] of its own and is put into a field declared as Gain, so the file must record
    /// the real type: the test casts back to RareGain and reads chance.
    /// </summary>
    private sealed class RareGain : Gain
    {
        public float chance = 0.5f;
    }

    private enum Stance { Low, High }

    /// <summary>
    /// Fill gives these fields values that differ from their defaults, so a field that is skipped
    /// on storing or loading shows up in the comparison.
    /// </summary>
    private sealed class Chest : Script, IStoreHook
    {
        public Gain gain = new() { amount = 7 };
        public Gain?[] more = [];
        public Chest? neighbour;
        public SoundClip? clip;
        public Material? paint;
        public Stance stance;
        public Vector3 place;
        public Quaternion turn;
        public Layers layers = Layers.All;
        public Curve curve = new();
        public double precise;
        /// <summary>
        /// Begins as "" and is set to null by Fill. If null were simply left out of the file, the
        /// default would come back instead.
        /// </summary>
        public string? nothing = "";
        /// <summary>
        /// Fighter lacks [Stored], so the field is passed over without a warning: the round trip
        /// expects null here and an empty log.
        /// </summary>
        public Fighter? fighter;
        [NotStored] public int[] kept = [];
        [Stored] private string text = "";
        /// <summary>
        /// The attribute's target is the hidden field behind the property, not the property itself.
        /// </summary>
        [field: Stored] public Color Tint { get; set; }

        /// <summary>
        /// Since kept is [NotStored], its numbers travel only through text: [4, 5, 6] becomes "4 5
        /// 6". The copied case expects them too, so this hook has to run for copies as well as for
        /// files.
        /// </summary>
        public void BeforeStore() => text = string.Join(' ', kept);

        public void AfterRestore()
        {
            // Splitting "" gives one empty part, which int.Parse would reject, so an empty text is
            // turned into an empty array first.
            kept = text == "" ? [] : [.. text.Split(' ').Select(int.Parse)];
            text = "";
        }
    }

    private static void Fill(World world, Material? paint, SoundClip? clip)
    {
        var chest = world.Add("Chest").Add<Chest>();
        // The names test characters beyond ASCII and quotes that need escaping, and 1f / 3 has no
        // short decimal form, so a file that rounds it would fail the exact comparison.
        chest.gain = new Gain { amount = 3, names = ["剣", "\"sword\""], next = new RareGain { chance = 1f / 3 } };
        chest.more = [null, new Gain { amount = 9 }];
        chest.neighbour = world.Add("Lid", chest.WorldObject).Add<Chest>();
        (chest.clip, chest.paint, chest.stance) = (clip, paint, Stance.High);
        (chest.place, chest.turn) = (new(0.1f, -2, 1e-7f), Maths.FromEuler(new(12.3456f, 45, 0.001f)));
        chest.layers = Layers.Of(2, 31);
        // JSON has no number for infinity, so this key needs a special notation in the file to
        // survive.
        chest.curve = new(new CurveKey(0, 1, 0, float.PositiveInfinity), new CurveKey(2, 3, 0.5f, -1));
        chest.precise = 1 / 3d;
        chest.nothing = null;
        chest.fighter = new Fighter();
        chest.kept = [4, 5, 6];
        chest.Tint = new(0.1f, 2, 0);
        chest.Transform.LocalEulerAngles = new(10, 20, 30);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void StoredAndCopiedObjectsKeepTheirValues(bool copied)
    {
        using var files = new ContentFiles().With("hit.wav", "");
        using (var tool = files.Open(editor: true))
        {
            var paint = new Material("Flat") { MainColor = new(1, 0.5f, 0) };
            paint.Switch("_EMISSION", true);
            paint.SetFloat("_RimLight", 0.3f);
            // The material gets its own file before the scene is stored, so that the chest's paint
            // can be written as a reference to it.
            Assets.Store(paint, "red.material");
            Fill(tool, paint, Assets.Load<SoundClip>("hit.wav"));
            Scenes.Store("room.scene", "the room");
            Assert.Empty(EngineLog.Lines);
        }
        using var world = files.Open();
        Scenes.Load("the room");
        world.Step(0.1f);
        var thing = world.Find("Chest")!;
        // A copy must point to its own parts: the neighbour of the copied chest has to be the
        // copied Lid, not the Lid of the chest from the scene.
        if (copied)
            thing = world.Copy(thing);

        var chest = thing.Get<Chest>()!;
        Assert.Equal((3, "剣|\"sword\"", 1f / 3), (chest.gain.amount, string.Join('|', chest.gain.names), ((RareGain)chest.gain.next!).chance));
        Assert.Equal((2, null, 9), (chest.more.Length, chest.more[0], chest.more[1]!.amount));
        Assert.Same(thing.Child("Lid")!.Get<Chest>(), chest.neighbour);
        Assert.Equal((Assets.Load<SoundClip>("hit.wav"), Stance.High, new Vector3(0.1f, -2, 1e-7f)), (chest.clip, chest.stance, chest.place));
        Assert.Equal(("Flat", new Color(1, 0.5f, 0), 0.3f, true),
            (chest.paint!.Shading, chest.paint.MainColor, chest.paint.GetFloat("_RimLight"), chest.paint.IsOn("_EMISSION")));
        Assert.Equal(Maths.FromEuler(new(12.3456f, 45, 0.001f)), chest.turn);
        Assert.Equal((Layers.Of(2, 31), 1 / 3d, null, new Color(0.1f, 2, 0)), (chest.layers, chest.precise, chest.nothing, chest.Tint));
        Assert.Equal([new(0, 1, 0, float.PositiveInfinity), new(2, 3, 0.5f, -1)], chest.curve.Keys);
        Assert.Equal([4, 5, 6], chest.kept);
        Assert.Null(chest.fighter);
        // Compared without tolerance, so angles worked out again from a rounded rotation would not
        // pass.
        Assert.Equal(new Vector3(10, 20, 30), chest.Transform.LocalEulerAngles);
        Assert.Empty(EngineLog.Lines);
    }

    [Stored]
    private sealed class Loop
    {
        public Loop? back;
    }

    private sealed class Looper : Script
    {
        public Loop loop = new();
    }

    [Fact]
    public void FieldsThatContainThemselvesThrowAnErrorInsteadOfCrashing()
    {
        using var world = World.Create();
        var looper = world.Add().Add<Looper>();
        // The object contains itself, so following its fields would never end. Copying has to give
        // up with an exception, whose message points to [NotStored] as the way out.
        looper.loop.back = looper.loop;
        Assert.Contains("[NotStored]", Assert.Throws<InvalidOperationException>(() => world.Copy(looper.WorldObject)).Message);
    }

    private sealed class Book : DataAsset
    {
        public Page[] pages = [];
        public Book? sequel;
    }

    [Stored]
    private sealed class Page(string name)
    {
        public string name = name;
        /// <summary>
        /// The text goes to a file named after the asset and the page, such as first.one.txt for
        /// page "one" of first.asset. OldName lets files that still say "content" fill this field.
        /// </summary>
        [OwnFile, OldName("content")] public string text = "";
    }

    [Fact]
    public void DataAssetsStoreLongTextsInOwnFilesAndMayReferToEachOtherInCircles()
    {
        using var files = new ContentFiles();
        using (files.Open(editor: true))
        {
            // The second page's name contains path separators and the third's is empty. Neither
            // may keep the text from being found again.
            var (first, second) = (new Book { pages = [new("one") { text = "<a>\n" }, new("two/../") { text = "b" }, new("") { text = "" }] }, new Book());
            // The circle is closed in steps: first is stored alone, second then refers to it, and
            // first is stored again once its sequel has a file.
            Assets.Store(first, "Books/first.asset");
            second.sequel = first;
            Assets.Store(second, "Books/second.asset");
            first.sequel = second;
            Assets.Store(first, "Books/first.asset");
            Assert.Equal(("first", "second"), (first.Name, second.Name));
        }
        Assert.Equal("<a>\n", files.Read("Books/first.one.txt"));
        files.With("old.asset", """{ "type": "Book", "fields": { "pages": [ { "content": "old" }, { "text": { "file": "../secret.txt" } } ] } }""");

        using var world = files.Open();
        var book = Assets.Load<Book>("Books/first.asset")!;
        Assert.Equal(["<a>\n", "b", ""], book.pages.Select(page => page.text));
        Assert.Same(book, book.sequel!.sequel);
        // Checked before old.asset is loaded, so the single warning expected below can come only
        // from that asset.
        Assert.Empty(EngineLog.Lines);
        // The second page names a text file outside the content by "../". It is not read: the text
        // stays empty and the warning names the exact field.
        Assert.Equal(["old", ""], Assets.Load<Book>("old.asset")!.pages.Select(page => page.text));
        Assert.Contains("old.asset, pages[1].text", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void LongChainsOfAssetsAreLoadedCompletely()
    {
        using var files = new ContentFiles();
        // Each file refers to the next and 2999 refers back to 0, so a loader that went one call
        // deeper per asset would be 3000 levels deep.
        for (var i = 0; i < 3000; i++)
            files.With($"{i}.asset", $$"""{ "type": "Book", "fields": { "sequel": { "asset": "{{(i + 1) % 3000}}.asset" } } }""");
        using var world = files.Open();
        var (first, length) = (Assets.Load<Book>("0.asset")!, 1);
        // Ends only when the chain returns to the very instance it began with. A missing link
        // would throw at the next step instead of giving a short count.
        for (var book = first.sequel; book != first; book = book!.sequel)
            length++;
        Assert.Equal(3000, length);
    }

    [Fact]
    public void AWarningNamesTheObjectWhoseReferenceCannotBeStored()
    {
        using var files = new ContentFiles();
        using var tool = files.Open(editor: true);
        var (chest, other) = (tool.Add("Chest"), tool.Add("Other"));
        // Only the tree below chest goes into the template, and Other stands outside it, so this
        // reference has no target there.
        tool.Add("Lid", chest).Add<Chest>().neighbour = other.Add<Chest>();
        Assets.Store(chest, "chest.template");
        Assert.Equal("Warning: chest.template: the reference from Lid (Chest) to Other (Chest) can't be stored, because its target is neither in this file nor in one of its own.",
            $"{Assert.Single(EngineLog.Lines)}");
    }

    [Fact]
    public void AScenesFileStoresOnlyTheChangesToATemplate()
    {
        using var files = new ContentFiles();
        using (var tool = files.Open(editor: true))
        {
            Fill(tool, null, null);
            var chest = tool.Find("Chest")!;
            tool.Add("Lock", tool.Find("Lid")).Tag = "lock";
            Assets.Store(chest, "chest.template");
            // Without the first chest, the scene contains just the copy placed from the template.
            EngineObject.DestroyNow(chest);

            var placed = tool.Copy(Assets.Load<WorldObject>("chest.template")!, new(5, 0, 0), Quaternion.Identity);
            // From here on come the differences the scene has to record: a new name, an added
            // child deep in the template, and one changed field of the Lid.
            placed.Name = "Placed";
            tool.Add("Candle", placed.Child("Lid/Lock"));
            placed.Child("Lid")!.Get<Chest>()!.precise = 8;
            Scenes.Store("room.scene");
            Assert.Empty(EngineLog.Lines);
        }
        // The neighbour was not changed after placing, so the scene must leave it to the template.
        Assert.DoesNotContain("neighbour", files.Read("room.scene"));

        using var world = files.Open();
        Scenes.Load("room");
        world.Step(0.1f);
        var chests = world.FindAll<Chest>();
        Assert.Equal([1 / 3d, 8], chests.Select(chest => chest.precise));
        // The template's inner reference has to lead to the Lid of this placed copy, the one whose
        // precise was changed to 8.
        Assert.Same(chests[1], chests[0].neighbour);
        Assert.Equal(("Placed", "lock"), (chests[0].Name, world.Find("Placed/Lid/Lock")!.Tag));
        Assert.NotNull(world.Find("Placed/Lid/Lock/Candle"));
        Assert.Empty(EngineLog.Lines);
    }
}
