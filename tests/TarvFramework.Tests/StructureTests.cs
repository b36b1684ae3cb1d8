using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Checks rules that all classes of the framework have to follow, including future ones.</summary>
public class StructureTests
{
    private static readonly Type[] types = typeof(Tarv).Assembly.GetTypes();

    /// <summary>Data that changes belongs to a game's world. Several games in one process would share a static field.</summary>
    [Fact]
    public void NoStaticFieldIsWritable()
    {
        var writable =
            from type in types
            where !type.IsDefined(typeof(CompilerGeneratedAttribute))
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where field is { IsInitOnly: false, IsLiteral: false } && !field.IsDefined(typeof(CompilerGeneratedAttribute))
            select $"{type.Name}.{field.Name}";

        Assert.Empty(writable);
    }

    /// <summary>
    /// Definitions belong to the project's sections. If a component stored a copy of one, that copy
    /// would never follow changes of the project.
    /// </summary>
    [Fact]
    public void NoComponentStoresADefinitionOfASection()
    {
        var copies =
            from type in types
            where type.IsAssignableTo(typeof(Component))
            from field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where field.IsPublic ? !field.IsDefined(typeof(NotStoredAttribute)) : field.IsDefined(typeof(StoredAttribute))
            where (field.FieldType.GetElementType() ?? field.FieldType).IsAssignableTo(typeof(BaseIndexData))
            select $"{type.Name}.{field.Name}";

        Assert.Empty(copies);
    }

    /// <summary>Files and copies of a component lose the values of fields that can't be stored, without any error.</summary>
    [Fact]
    public void EveryPublicFieldOfAComponentIsStoredOrMarkedAsNotStored()
    {
        var lost =
            from type in types
            where type.IsAssignableTo(typeof(Component))
            from field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            where !field.IsInitOnly && !field.IsDefined(typeof(NotStoredAttribute)) && !CanBeStored(field.FieldType)
            select $"{type.Name}.{field.Name}";

        Assert.Empty(lost);
    }

    private static bool CanBeStored(Type type) => type.IsArray ? CanBeStored(type.GetElementType()!)
        : type.IsGenericType ? type.GetGenericTypeDefinition() == typeof(List<>) && CanBeStored(type.GenericTypeArguments[0])
        : type.IsValueType || type == typeof(string) || type == typeof(Curve) || type.IsAssignableTo(typeof(EngineObject)) ||
            type.IsDefined(typeof(StoredAttribute));

    /// <summary>Some steps of events, formulas and AIs have the same class name. Each must still be read back as its own class.</summary>
    [Fact]
    public void EveryStepIsReadBackAsItsOwnClass()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var strangers =
            from type in types
            where !type.IsAbstract && (type.IsAssignableTo(typeof(BaseEventStep)) || type.IsAssignableTo(typeof(BaseFormulaStep)) || type.IsAssignableTo(typeof(BaseAIStep)))
            let step = Activator.CreateInstance(type)
            let back = step switch
            {
                BaseEventStep one => Read(new GameEvent { step = [one] }).step[0],
                BaseFormulaStep one => Read(new Formula { step = [one] }).step[0],
                _ => (object)Read(new BattleAI { step = [(BaseAIStep)step!] }).step[0],
            }
            where back?.GetType() != type
            select $"{type.FullName} came back as {back}";

        Assert.Empty(strangers);
    }

    private static T Read<T>(T graph) where T : BaseData, new()
    {
        var read = new T();
        read.SetData(graph.GetData().GetDataFile("graph", false).ToDataObject());
        return read;
    }
}
