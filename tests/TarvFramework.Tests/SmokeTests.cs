/*
 * Fails if the framework's assembly cannot be found or loaded.
 */
using Xunit;

namespace TarvFramework.Tests;

public class SmokeTests
{
    [Fact]
    public void TheAssemblyLoads() => Assert.NotNull(System.Reflection.Assembly.Load("TarvFramework"));
}
