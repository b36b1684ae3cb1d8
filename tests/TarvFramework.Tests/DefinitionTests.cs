using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Checks that definitions stay the same when they are stored in the project's text and read back. The game's
/// tests also run this for the game's own definitions.
/// </summary>
public class DefinitionTests
{
    /// <summary>A definition with one field of each type that can be stored.</summary>
    public class EveryKind : BaseData
    {
        public int whole;
        public FontStyle choice;
        public float number;
        public bool yes;
        public string text = "";
        public int[] wholes = [];
        public float[] numbers = [];
        public bool[] answers = [];
        public string[] texts = [];
        public LanguageInfo? part;
        public LanguageInfo[] parts = [];
        public Vector2 point;
        public Vector2[] points = [];
        public Vector3 place;
        public Vector3[] places = [];
        public Vector4 four;
        public Vector4[] fours = [];
        public Rect rect;
        public Rect[] rects = [];
        public Color color;
        public Color[] colors = [];
        public Layers mask;
        public Texture? texture;
        public SoundClip? clip;
        public WorldObject? template;
        public GuiSkin? skin;
        public Material? material;
        public Font? font;
        public Curve curve = new();
        public TarvMoveEvent? moves;
        public Mesh? anyAsset;
    }

    internal static readonly Type[] Classes = [.. ProgramCode.Assemblies().SelectMany(module => module.GetTypes()).Where(type =>
        type is { IsVisible: true, IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(IBaseData)))];

    [Fact]
    public void EveryDefinitionReadsBackWithAllItsFields()
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        var (faults, unbuilt) = (new List<string>(), new List<string>());
        foreach (var type in Classes)
            try
            {
                var written = (IBaseData)Make(type)!;
                Fill(written, depth: 0);
                var read = (IBaseData)Make(type)!;
                read.SetData(written.GetData().GetDataFile("definition", false).ToDataObject());
                Compare(written, read, type.Name, faults);
            }
            catch (NotImplementedException)
            {
                unbuilt.Add(type.Name);
            }
            catch (Exception error)
            {
                faults.Add($"{type.Name}: {error}");
            }
        faults.AddRange(EngineLog.Lines.Select(line => line.Text));
        if (unbuilt.Count > 0)
            TestContext.Current.TestOutputHelper?.WriteLine($"Not built yet: {string.Join(", ", unbuilt)}");

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void NewDefinitionsAreNotAddedToListsOfChosenOnes() => Assert.Empty(
        from type in Classes
        from field in ReflectionTypeHandler.Instance.GetFields(type)
        where field.FieldType == typeof(int[]) && field.GetCustomAttribute<TarvEditorArrayAttribute>() == null
            && field.GetCustomAttribute<TarvEditorInfoAttribute>() is { isPopup: true, noAutoData: false, noAutoAdd: false }
        select $"{type.Name}.{field.Name}");

    internal static object? Make(Type type) => type.IsAssignableTo(typeof(CoreSettings))
        ? ReflectionTypeHandler.Instance.CreateInstance(type, [typeof(TarvProjectAsset)], [new TarvProjectAsset()])
        : ReflectionTypeHandler.Instance.CreateInstance(type);

    /// <summary>
    /// Gives the fields of an object values that differ from their defaults, so that the test notices when a value gets lost.
    /// </summary>
    private static void Fill(object target, int depth)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(target.GetType()))
            field.SetValue(target, Other(field.FieldType, field.GetValue(target), depth));
    }

    private static object? Other(Type type, object? present, int depth) => present switch
    {
        int number => number + 1,
        float number => number + 0.5f,
        bool yes => !yes,
        Enum value => Enum.GetValues(type).Cast<object>().FirstOrDefault(other => !other.Equals(value)) ?? value,
        Vector2 vector => vector + Vector2.One,
        Vector3 vector => vector + Vector3.One,
        Vector4 vector => vector + Vector4.One,
        Rect rect => new Rect(rect.X + 1, 2, 3, 4),
        Color color => new Color(color.R / 2, 0.25f, 0.5f, 0.75f),
        Layers mask => new Layers(mask.Bits ^ 6),
        _ when type == typeof(string) => present + "<new>",
        _ when type == typeof(Curve) => new Curve(new CurveKey(0, 1, 2, 3), new CurveKey(1, 2)),
        _ when type.IsAssignableTo(typeof(EngineObject)) => Asset(type),
        // The plugin isn't created. Its class is found by the name in another field, and here that name is only test data.
        _ when type == typeof(CorePlugin) => present,
        // Below the third level, arrays keep their defaults. Otherwise, definitions that contain each other would have no end.
        _ when type.IsArray => depth < 3 ? Two(type.GetElementType()!, depth) : present,
        _ when type.IsAssignableTo(typeof(IBaseData)) => depth < 3 ? Part(type, depth) : present,
        _ => present,
    };

    private static Array Two(Type element, int depth)
    {
        var array = Array.CreateInstance(element, 2);
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Other(element, element.IsValueType ? Activator.CreateInstance(element) : null, depth), i);
        return array;
    }

    /// <summary>
    /// Returns an object of the class with values in all its fields. For an abstract class, returns an
    /// object of the first class that derives from it.
    /// </summary>
    private static object? Part(Type type, int depth)
    {
        var made = Make(type.IsAbstract ? Classes.FirstOrDefault(other => other.IsAssignableTo(type)) ?? type : type);
        if (made != null)
            Fill(made, depth + 1);
        return made;
    }

    /// <summary>Returns an empty asset. That is enough, because assets are only compared by identity.</summary>
    private static object Asset(Type type) => RuntimeHelpers.GetUninitializedObject(
        type == typeof(EngineObject) ? typeof(Texture) : type == typeof(TarvEventAsset) ? typeof(TarvGameEvent) : type);

    private static void Compare(object? written, object? read, string path, List<string> faults)
    {
        if (written is Array all && read is Array others && all.Length == others.Length)
            for (var i = 0; i < all.Length; i++)
                Compare(all.GetValue(i), others.GetValue(i), $"{path}[{i}]", faults);
        else if (written is Curve curve && read is Curve other)
            Compare(curve.Keys, other.Keys, path, faults);
        else if (written is IBaseData && read?.GetType() == written.GetType())
            foreach (var field in ReflectionTypeHandler.Instance.GetFields(written.GetType()))
                Compare(field.GetValue(written), field.GetValue(read), $"{path}.{field.Name}", faults);
        else if (!Equals(written, read))
            faults.Add($"{path}: wrote {written ?? "none"}, read {read ?? "none"}");
    }
}
