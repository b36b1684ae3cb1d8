/*
 * Checks that the Halden assembly can be loaded by name.
 */
using Xunit;

namespace Halden.Tests;

public class SmokeTests
{
    [Fact]
    public void TheAssemblyLoads() => Assert.NotNull(System.Reflection.Assembly.Load("Halden"));
}
