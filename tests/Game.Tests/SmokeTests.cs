/*
 * Fails when the Game assembly can't be loaded by name, since Load throws.
 */
using Xunit;

namespace Game.Tests;

public class SmokeTests
{
    [Fact]
    public void TheAssemblyLoads() => Assert.NotNull(System.Reflection.Assembly.Load("Game"));
}
