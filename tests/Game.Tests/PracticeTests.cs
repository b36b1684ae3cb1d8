using System;
using System.Linq;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The rings of the practice yard, fought by key.</summary>
public class PracticeTests
{
    [Theory]
    [InlineData("Turn Based Arena")]
    [InlineData("Active Time Arena")]
    [InlineData("Phase Arena")]
    public void ARingIsFoughtWithTheKeys(string ring)
    {
        using var game = new Played("Yard");
        Console.WriteLine($"{Tarv.Initialized} {Tarv.Game.Running} {Tarv.Game.ActiveGroup.Leader} {Tarv.Game.ActiveGroup.Leader?.SpawnedObject} " + string.Join("\n", EngineLog.Lines.Take(10)));
        var player = Tarv.Game.GetPlayer()!;
        player.Transform.Position = game.Find(ring).Transform.Position + new System.Numerics.Vector3(0, 0, -3.6f);
        for (var i = 0; i < 300; i++)
        {
            game.Pass(0.1f);
            if (i % 5 == 0 && Tarv.Battle.MenuActive)
                game.Press(Key.Return);
            if (i % 5 == 0)
                Console.WriteLine($"{i} system {Tarv.Battle.System?.GetType().Name} in {Tarv.Battle.InBattle} menu {Tarv.Battle.MenuActive} at {player.Transform.Position} {string.Join(" ", Tarv.Game.Combatants.GetAll().Select(c => c.GetName() + " " + c.Status[1].GetValue() + " " + c.Actions.ActionState))}");
        }
        Console.WriteLine(string.Join("\n", EngineLog.Lines.Take(10)));
    }
}
