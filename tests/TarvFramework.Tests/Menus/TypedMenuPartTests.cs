using System.Linq;
using System.Reflection;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests;

public class TypedMenuPartTests
{
    /// <summary>The shared core reads the settings of the type list by their names.</summary>
    [Fact]
    public void AllTypedPartsNameTheirTypeSettingsAlike()
    {
        var shared = typeof(TypeListSettings).GetFields().ToDictionary(field => field.Name, field => field.FieldType);
        var parts = typeof(TypedMenuPart).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(TypedMenuPart)));
        // What a part names otherwise, it hands over itself.
        var strange = parts
            .Where(part => part.GetMethod("GetTypeSettings", BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != part)
            .SelectMany(part => shared.Where(field => part.GetField(field.Key)?.FieldType != field.Value).Select(field => $"{part.Name}.{field.Key}"));

        Assert.Equal(["AbilityTreeMenuPart.mergeSubTypes"], strange);
    }
}
