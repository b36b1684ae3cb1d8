using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class NameTests
{
    [Fact]
    public void TheEngineAndTheFrameworkShareNoName()
    {
        // Inside the framework, a class of its own would hide the engine's class of the same name.
        var framework = typeof(TarvProjectAsset).Assembly.GetTypes().Where(type => !type.IsNested)
            .SelectMany(type => (type.Namespace ?? "").Split('.').Append(type.Name)).ToHashSet();
        var engine = typeof(World).Assembly.GetExportedTypes().Where(type => !type.IsNested).Select(type => type.Name);
        Assert.Empty(engine.Intersect(framework));
    }
}
