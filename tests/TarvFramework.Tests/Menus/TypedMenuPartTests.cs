using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests;

public class TypedMenuPartTests
{
    /// <summary>
    /// The shared base classes find the settings of a part by the names of its fields. <paramref name="expected"/> lists the
    /// exceptions: settings that a part lacks, or has under another name.
    /// </summary>
    [Theory]
    [InlineData(typeof(TypeListSettings), typeof(TypedMenuPart), "AIBehaviourMenuPart.display, AIBehaviourMenuPart.guiBoxID, AIRulesetMenuPart.display, AIRulesetMenuPart.guiBoxID, AbilityTreeMenuPart.mergeSubTypes, BestiaryAreaMenuPart.display, ResearchMenuPart.display")]
    [InlineData(typeof(UseListSettings), typeof(UseMenuPart), "")]
    [InlineData(typeof(AIMenuSettings), typeof(AIMenuPart<,>), "")]
    public void PartsUseTheSameNamesForSharedSettings(Type settings, Type core, string expected)
    {
        var parts = core.Assembly.GetTypes().Where(type => !type.IsAbstract && Bases(type).Contains(core));
        var strange = parts.SelectMany(part => settings.GetFields().Where(field => part.GetField(field.Name)?.FieldType != field.FieldType).Select(field => $"{part.Name}.{field.Name}"));

        Assert.NotEmpty(parts);
        Assert.Equal(expected, string.Join(", ", strange.Order(StringComparer.Ordinal)));
    }

    private static IEnumerable<Type> Bases(Type type)
    {
        for (var core = type.BaseType; core != null; core = core.BaseType)
            yield return core.IsGenericType ? core.GetGenericTypeDefinition() : core;
    }
}
