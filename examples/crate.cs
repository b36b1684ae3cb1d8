#:project ../src/Halden/Halden.csproj
using System;
using Halden;

// The engine needs no window: this program drops a crate, and prints how high it is.
using var world = World.Create();
var ground = world.Add("Ground").Add<BoxCollider>();
ground.Size = new(20, 1, 20);
ground.Transform.Position = new(0, -0.5f, 0);
var crate = world.Add("Crate");
crate.Add<BoxCollider>();
crate.Add<Body>();
crate.Transform.Position = new(0, 5, 0);

for (var seconds = 0f; seconds < 2; seconds += 0.5f)
{
    Console.WriteLine($"After {seconds:0.0} s the middle of the crate is {crate.Transform.Position.Y:0.0} m up.");
    for (var frame = 0; frame < 30; frame++)
        world.Step(1f / 60);
}
