using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using Xunit;

namespace Game.Tests;

/// <summary>
/// Looks up the methods that buttons, clips and events call by name. If such a method is renamed, the game still builds, but nothing
/// calls the method any more. Most of these tests notice this unless another script that can receive the call has a method with the old
/// name.
/// </summary>
public class NamedCallTests
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public;
    private const BindingFlags Any = Public | BindingFlags.NonPublic;

    /// <summary>The scripts of the game, the framework and the engine, by class name.</summary>
    private static readonly ILookup<string, Type> scripts = new[] { typeof(BladeTrail), typeof(Tarv), typeof(Script) }
        .SelectMany(one => one.Assembly.GetTypes()).Where(type => type.IsSubclassOf(typeof(Script))).ToLookup(type => type.Name);

    private static readonly (string Name, JsonNode Content)[] files = [.. Directory.EnumerateFiles(ContentTests.Content, "*", SearchOption.AllDirectories)
        .Where(file => Path.GetExtension(file) is ".scene" or ".template")
        .Select(file => (Path.GetFileName(file), JsonNode.Parse(File.ReadAllText(file), null, new() { CommentHandling = JsonCommentHandling.Skip })!))];

    [Fact]
    public void ButtonsAndOtherControlsCallMethodsOfTheirTargets() => AssertNone(
        from file in files
        from call in ObjectsIn(file.Content)
        where call.ContainsKey("method")
        let target = ObjectsIn(file.Content).First(one => one.ContainsKey("type") && (int?)one["id"] == (int)call["target"]!["id"]!)
        where !scripts[$"{target["type"]}"].Any(script => CanCall(script, $"{call["method"]}", ArgumentsOf(call)))
        select $"{file.Name}: {target["type"]}.{call["method"]}");

    /// <summary>Returns the possible types of the argument that a control passes; none if it passes no argument.</summary>
    private static Type[] ArgumentsOf(JsonObject call) => Enum.Parse<BoundArgument>($"{call["argument"] ?? "None"}") switch
    {
        BoundArgument.None => [],
        BoundArgument.Value => [typeof(string), typeof(bool), typeof(float), typeof(Vector2)],
        BoundArgument.Text => [typeof(string)],
        BoundArgument.Number => [typeof(float)],
        BoundArgument.WholeNumber => [typeof(int)],
        BoundArgument.Switch => [typeof(bool)],
        _ => [typeof(WorldObject)],
    };

    [Fact]
    public void ClipsCallMethodsOfEachFigureThatPlaysThem()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        AssertNone(
            from file in Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Templates"))
            let figure = Assets.Load<WorldObject>($"Templates/{Path.GetFileName(file)}")!
            from animator in figure.AllInChildren<StateAnimator>(inactive: true)
            let graph = animator.Graph!
            let receivers = ScriptsAbove(animator).ToArray()
            from state in graph.layers.SelectMany(layer => layer.states)
            from call in state.events
            where !receivers.Any(script => CanCall(script, call.method, ArgumentsOf(call)))
            select $"{graph.Name}.animator, played by {figure.Name}: {call.method}");
    }

    private static Type[] ArgumentsOf(ClipEvent call) =>
        call.text != "" ? [typeof(string)] : !call.passNumber ? [] : call.isWhole ? [typeof(int)] : [typeof(float)];

    private static IEnumerable<Type> ScriptsAbove(Component animator)
    {
        for (var at = animator.Transform; at != null; at = at.Parent)
            foreach (var script in at.WorldObject.GetAll<Script>())
                yield return script.GetType();
    }

    [Fact]
    public void EventsUseMethodsAndFieldsThatExist()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        // The dojo has no events, but scripts that would hide a missing method because one of theirs has the same name.
        var receivers = files.Where(file => file.Name != "Dojo.scene").SelectMany(file => ObjectsIn(file.Content))
            .SelectMany(one => scripts[$"{one["type"]}"]).Distinct().ToArray();
        AssertNone(
            from file in Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Project/Events"), "*.asset", SearchOption.AllDirectories)
            from part in DataPart.Of(Assets.Load<TarvEventAsset>(Path.GetRelativePath(ContentTests.Content, file))!).WithParts()
            where part.Thing switch
            {
                MessageStep call => !receivers.Any(script => CanCall(script, call.name, call.addParameter ? [call.parameter!.GetValue()!.GetType()] : [])),
                CallMethod call => !Has(part, call.functionName, Public),
                CheckMethod call => !Has(part, call.functionName, Public),
                ChangeField changed => !Has(part, changed.fieldName, Any),
                CheckField read => !Has(part, read.fieldName, Any),
                GetFieldValue read => !Has(part, read.fieldName, Any),
                _ => false,
            }
            select part.Path);
    }

    /// <summary>If one of these names were wrong, all opponents would stand still.</summary>
    [Fact]
    public void MoveAIsUseMethodsThatExist()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        Tarv.Initialize(Assets.Load<TarvProjectAsset>("Project/TarvProject.asset")!);
        AssertNone(
            from mind in Tarv.MoveAIs.data
            where mind.compType == MoveComponentType.Custom
            let script = scripts[mind.compName].SingleOrDefault()
            from call in new[] { (Name: mind.compSpeedMethod, Types: new[] { typeof(float) }), (mind.compPositionMethod, [typeof(Vector3)]), (mind.compStopMethod, []) }
            where script?.GetMethod(call.Name, Public, call.Types) == null
            select $"{mind.name}: {mind.compName}.{call.Name}");
    }

    /// <summary>Several scripts of a fighter answer these calls, so the other tests wouldn't notice if one of them stopped.</summary>
    [Theory]
    [InlineData("AttackFlagOn", typeof(BladeContact), typeof(BladeTrail), typeof(TarvtoPrefabmessageHanler))]
    [InlineData("AttackFlagOff", typeof(BladeTrail), typeof(TarvtoPrefabmessageHanler))]
    [InlineData("BeginBlow", typeof(BladeContact), typeof(Elbowroom), typeof(LookUpEnemysCS), typeof(Patience))]
    [InlineData("Meet", typeof(BladeContact), typeof(BladeTrail))]
    public void EachOfAFightersScriptsAnswersTheCallsThatItNeeds(string method, params Type[] listeners) =>
        AssertNone(from script in listeners where !CanCall(script, method, typeof(string)) select $"{script.Name}.{method}");

    /// <summary>Returns whether the class that the step names has a certain method, field or property.</summary>
    private static bool Has(DataPart part, string member, BindingFlags flags) =>
        part.Thing.GetType().GetField("name") is not { } name ? Has(part.Owner!, member, flags)
            : ReflectionTypeHandler.Instance.GetType($"{name.GetValue(part.Thing)}")?.GetMember(member, flags) is { Length: > 0 };

    /// <summary>Returns whether the engine can call the script's method with an argument of one of these types, or without any.</summary>
    private static bool CanCall(Type script, string method, params Type[] argument) =>
        script.GetMethods(Any).Any(found => found.Name == method
            && (found.GetParameters() is [] || found.GetParameters() is [var only] && argument.Any(only.ParameterType.IsAssignableFrom)))
        || script.BaseType is { } parent && CanCall(parent, method, argument);

    private static IEnumerable<JsonObject> ObjectsIn(JsonNode? node) => node switch
    {
        JsonObject one => one.SelectMany(field => ObjectsIn(field.Value)).Prepend(one),
        JsonArray list => list.SelectMany(ObjectsIn),
        _ => [],
    };

    private static void AssertNone(IEnumerable<string> missing)
    {
        var list = missing.Distinct().ToArray();
        Assert.True(list.Length == 0, $"These calls reach no method:\n{string.Join('\n', list)}");
    }
}
