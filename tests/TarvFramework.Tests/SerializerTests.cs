/*
 * Checks how BaseData objects turn their fields into a DataObject and read them back, and how
 * ReflectionTypeHandler finds and creates the classes named in such data. Most tests write an
 * object with GetData, alter or drop some entries, then call SetData on a new object and compare.
 * Elements of object arrays carry their class name under "_type", which ties the two halves
 * together. The small classes at the top supply fields whose defaults reveal whether reading
 * changed them.
 */
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Events.Steps
{
    /// <summary>
    /// The trial steps are top-level classes because the bare name stored in "_type" doesn't lead
    /// to a nested class.
    /// </summary>
    public class FirstTrialStep : CoreEventStep
    {
        public float time = 1;
    }

    public class SecondTrialStep : CoreEventStep;
}

namespace TarvFramework.Tests
{
    public class SerializerTests
    {
        private class Graph : BaseData
        {
            public CoreEventStep?[] step = [];
        }

        /// <summary>
        /// The defaults are deliberately not empty: after reading, "none", 12 or "first" shows that
        /// a field was left alone.
        /// </summary>
        private class Notes : BaseData
        {
            public string? name = "none";
            public Layers mask = new(12);
            public int[] numbers = [1, 2];
            public LanguageInfo[] parts = [new("first")];
            /// <summary>
            /// Declared as object, but stored by the class of its value, so the 5 ends up among the
            /// int entries.
            /// </summary>
            public object anything = 5;
            public List<int>? list;
            public Texture? picture;
            [TarvEditorInfo(isVariableField = true)] public string variable = "";
            [TarvEditorInfo(isVariableField = true)] public string[] variables = [];
            public Notes? inner;
        }

        public class Place : BaseData
        {
            public int depth;
            public int width = 5;
        }

        public class Rebuilt : BaseData
        {
            /// <summary>
            /// Any of the old names may supply the value. If old and new keys are both present, the
            /// old one wins.
            /// </summary>
            [OldName("speed"), OldName("pace")] public float tempo = 1;
            [OldName("mask")] public Layers layers;
            /// <summary>
            /// The older data had no nested object. When it contains "depth", a Place is created
            /// and filled from the same data that holds the outer fields; otherwise the field stays
            /// null.
            /// </summary>
            [OldInlineIf("depth")] public Place? place;
        }

        [Fact]
        public void FieldsThatWereRenamedOrMovedAreReadFromOlderData()
        {
            // "pace" gives tempo 2 and "mask" gives the layers 6. "depth" creates a Place with
            // depth 3, whose width keeps its default 5 because the data has none.
            var older = OlderData.Read<Rebuilt>(("pace", 2f), ("mask", 6), ("depth", 3));
            var newer = OlderData.Read<Rebuilt>(("tempo", 3f), ("layers", 4));
            // Both generations of keys at once: speed 4 beats tempo 3, and mask 6 beats layers 4.
            var both = OlderData.Read<Rebuilt>(("tempo", 3f), ("speed", 4f), ("layers", 4), ("mask", 6));

            Assert.Equal((2, new Layers(6), 3, 5), (older.tempo, older.layers, older.place!.depth, older.place.width));
            Assert.Equal((3, new Layers(4), null), (newer.tempo, newer.layers, newer.place));
            Assert.Equal((4, new Layers(6)), (both.tempo, both.layers));
        }

        [Fact]
        public void APartOfAnUnknownClassLeavesNoHoleOnItsScreen()
        {
            using var world = World.Create();
            var display = new UI.CombatantHUDSetting { element = [new(), new()] }.GetData();
            var menu = new MenuScreen { part = [new Menu.Parts.DescriptionMenuPart(), new Menu.Parts.DescriptionMenuPart()] }.GetData();
            // Of two stored elements, the first gets a class name that doesn't exist. Reading must
            // return an array of length one, because a null element would remain as a hole.
            display.GetFileArray("element")![0]!.Set("_type", "Nope");
            menu.GetFileArray("part")![0]!.Set("_type", "Nope");
            var (shown, opened) = (new UI.CombatantHUDSetting(), new MenuScreen());
            shown.SetData(display);
            opened.SetData(menu);
            Assert.NotNull(Assert.Single(shown.element));
            Assert.NotNull(Assert.Single(opened.part));
        }

        [Fact]
        public void AStepOfAnUnknownClassIsLeftOutAndTheOthersAreRead()
        {
            using var world = World.Create();
            // The null in the middle must survive, since steps refer to each other by their index
            // in this array. Closing the gap would redirect those links.
            var graph = new Graph { step = [new FirstTrialStep { time = 3 }, null, new SecondTrialStep()] };
            var data = graph.GetData();
            Assert.Equal("FirstTrialStep", data.GetFileArray("step")![0]!.GetData<string>()!["_type"]);

            // The unknown step becomes null in place instead of being removed, unlike the parts of
            // a screen.
            data.GetFileArray("step")![2]!.Set("_type", "Nope");
            var read = new Graph();
            read.SetData(data);

            Assert.Equal([typeof(FirstTrialStep), null, null], read.step.Select(step => step?.GetType()));
            Assert.Equal(3, ((FirstTrialStep)read.step[0]!).time);
        }

        [Fact]
        public void ValuesMissingInTheDataStayUnchangedExceptLayers()
        {
            using var world = World.Create();
            // A null name writes no entry. An empty int array is stored and replaces the reader's
            // two numbers, but an empty array of objects leaves the reader's "first" in place.
            var written = new Notes { name = null, numbers = [], parts = [], picture = null };
            var data = written.GetData();
            Assert.False(data.Contains<string>("name"));

            var read = new Notes();
            read.SetData(data);
            Assert.Equal(("none", 12, 0, "first"), (read.name, read.mask.Bits, read.numbers.Length, read.parts[0].name));

            // With no entries at all, the mask doesn't keep its 12 but falls to 1.
            read.SetData(new DataObject());
            Assert.Equal(1, read.mask.Bits);
        }

        [Fact]
        public void AnUnsupportedFieldIsReportedAndAnAssetOfAnotherClassIsNull()
        {
            using var world = World.Create();
            var data = new Notes { list = [] }.GetData();
            // The unsupported list costs one warning with the field's name and type, and the
            // remaining fields are still written.
            Assert.Equal(["Warning: Data type of field list not supported (List`1)"], EngineLog.Lines.Select(line => line.Text));
            Assert.Equal(5, data.GetData<int>()!["anything"]);

            // A destroyed texture is still a non-null C# reference, so writing must check whether
            // the object is alive and leave it out.
            var gone = new Texture(1, 1);
            EngineObject.DestroyNow(gone);
            Assert.False(new Notes { picture = gone }.GetData().Contains<Texture>("picture"));

            // Both keys hold assets of a class that doesn't fit. The field moves starts with an
            // object, so the null afterwards proves that reading cleared it and didn't throw a
            // cast error.
            data = new DataObject();
            data.Set<EngineObject>("move", new Mesh());
            data.Set<TarvEventAsset>("moves", new TarvBattleEvent());
            var read = new DefinitionTests.EveryKind { moves = new() };
            read.SetData(data);
            Assert.Null(read.moves);
        }

        [Fact]
        public void VariablesAreCollectedOnceFromAllPartsOfADefinition()
        {
            // Fields without isVariableField, such as name, are ignored. The names follow the
            // order of the fields and then the inner object; the empty text and the repeated
            // "gold" and "key" are skipped, and "known" stays first.
            var notes = new Notes
            {
                name = "no variable", variable = "gold", variables = ["", "key", "gold"],
                inner = new() { variable = "door", variables = ["key"] },
            };
            var names = new List<string> { "known" };
            DataSerializer.GetGameVariables(notes, names);
            Assert.Equal(["known", "gold", "key", "door"], names);
        }

        /// <summary>
        /// Both the bare name and the name with its namespace work, but upper and lower case must
        /// match. A name that can't be used gives null rather than an exception.
        /// </summary>
        [Theory]
        [InlineData("SerializerTests", typeof(SerializerTests))]
        [InlineData("TarvFramework.BaseNode", typeof(BaseNode))]
        [InlineData("serializertests", null)]
        [InlineData("Notes", null)]          // a nested class
        [InlineData("IBaseData", null)]      // an interface
        [InlineData("Dictionary`2", null)]   // a class of the runtime library
        public void ClassesAreFoundByNameInTheProgramsOwnCode(string name, System.Type? found) =>
            Assert.Equal(found, ReflectionTypeHandler.Instance.GetType(name));

        [Fact]
        public void ClassesOfALibraryAreFoundOnceItIsLoaded()
        {
            var library = AssemblyBuilder.DefineDynamicAssembly(new("Late"), AssemblyBuilderAccess.Run);
            var made = library.DefineDynamicModule("Late").DefineType("TarvFramework.LateClass", TypeAttributes.Public).CreateType();
            var classes = ReflectionTypeHandler.Instance;
            // The failed search comes first on purpose: a remembered miss must not hide the class
            // once its library is added.
            Assert.Null(classes.SerializerGetType("TarvFramework.LateClass"));
            classes.AddLibrary(library);
            Assert.Equal([made, made], [classes.SerializerGetType("TarvFramework.LateClass"), classes.GetType("LateClass")]);
        }

        [Fact]
        public void ObjectsAreCreatedWithoutArgumentsIfPossible()
        {
            var classes = ReflectionTypeHandler.Instance;
            // A string becomes an empty text, not null, and value types get their default. Classes
            // that can't be created without arguments give null.
            Assert.Equal(["", 0, false, Layers.None, null, null],
                new[] { typeof(string), typeof(int), typeof(bool), typeof(Layers), typeof(CoreEventStep), typeof(LanguagesSettings) }
                    .Select(classes.CreateInstance));
            // The second array chooses the constructor by its parameter types, and the third
            // supplies the values in the same order.
            Assert.Equal("German", ((Language)classes.CreateInstance(typeof(Language), [typeof(string)], ["German"])!).name);
            // The fields of the derived class come before the inherited ones.
            Assert.Equal(["time", "active", "next", "nodePosition", "overrideNodeName", "nodeName"],
                classes.GetFields(typeof(FirstTrialStep)).Select(field => field.Name));
        }
    }
}
