/*
 * Gives each settable property of a component a changed value, then checks that the value survives
 * both a copy within the world and a store and load through a scene. The values are compared as
 * text, held in a dictionary keyed by property name. The first world must store the scene before
 * it is disposed, since a second world, opened on the same files, loads it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Xunit;

namespace Halden.Tests;

/// <summary>
/// Copied and stored objects must keep every value that can be set on their components. New component classes are tested automatically.
/// </summary>
public class KeptStateTests
{
    [Theory]
    [MemberData(nameof(AllComponentsTests.Components), MemberType = typeof(AllComponentsTests))]
    public void CopiesAndFilesKeepAllValuesThatCanBeSet(string name)
    {
        var type = typeof(World).Assembly.GetType("Halden." + name)!;
        using var files = new ContentFiles();
        var set = new Dictionary<string, string>();
        using (var tool = files.Open(editor: true))
        {
            var thing = tool.Add("thing");
            var component = thing.Get(type) ?? thing.Add(type);
            // All setters run before any value is read back, because setting one property may
            // change or limit another. Recording the component's own values afterwards gives what
            // the copy should hold.
            foreach (var property in Settable(type))
                if (Other(property.PropertyType, property.GetValue(component)) is { } value)
                    property.SetValue(component, value);
            // Passing null asks only whether the type is supported, so properties that Other can't
            // change are left out of the comparison.
            foreach (var property in Settable(type))
                if (Other(property.PropertyType, null) != null)
                    set[property.Name] = Text(property.GetValue(component));
            Assert.Equal(set, Read(tool.Copy(thing).Get(type)!, set));
            Scenes.Store("a.scene");
        }
        using var world = files.Open(editor: true);
        Scenes.Load("a");
        Assert.Equal(set, Read(world.Find("thing")!.Get(type)!, set));
    }

    // These properties describe the running game, so they aren't stored.
    private static readonly string[] passing = ["Name", "IsSeen", "Aspect", "Destination", "IsStopped", "Culled", "CanvasRenderer.Color"];

    /// <summary>
    /// A name in the list is skipped on each type, while an entry such as CanvasRenderer.Color
    /// skips that property on this one type only. Indexers are left out because they can't be read
    /// without an argument.
    /// </summary>
    private static IEnumerable<PropertyInfo> Settable(Type type) =>
        type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0
                && !passing.Contains(property.Name) && !passing.Contains($"{type.Name}.{property.Name}"));

    private static Dictionary<string, string> Read(Component component, Dictionary<string, string> set) =>
        set.Keys.ToDictionary(name => name, name => Text(component.GetType().GetProperty(name)!.GetValue(component)));

    /// <summary>Returns a value that differs from the present one, or null for types that this test doesn't support.</summary>
    private static object? Other(Type type, object? present) => Nullable.GetUnderlyingType(type) is { } inner ? Other(inner, present) : type switch
    {
        _ when type == typeof(bool) => !(present as bool? ?? false),
        _ when type == typeof(float) => (present as float? ?? 0) * 0.5f + 0.25f,
        _ when type == typeof(int) => (present as int? ?? 0) + 1,
        _ when type == typeof(string) => "other",
        _ when type == typeof(Vector2) => new Vector2(0.25f, 0.75f),
        _ when type == typeof(Vector3) => new Vector3(1, 2, 3),
        _ when type == typeof(Color) => new Color(0.1f, 0.2f, 0.3f, 0.4f),
        _ when type == typeof(Layers) => Layers.Of(1, 5),
        _ when type == typeof(Rect) => new Rect(0.25f, 0.25f, 0.5f, 0.5f),
        _ when type.IsEnum => Enum.GetValues(type).Cast<object>().Last(value => !value.Equals(present)),
        _ => null,
    };

    /// <summary>
    /// Lists are joined item by item, since their own ToString would usually show only the type. A
    /// string is also enumerable and must be excluded, or it would be split into characters.
    /// </summary>
    private static string Text(object? value) =>
        value is IEnumerable list and not string ? string.Join(", ", list.Cast<object?>().Select(Text)) : value?.ToString() ?? "none";
}
