/*
 * Checks that DetailStore replaces a mesh by one with at most half the indices only at the smaller
 * size and without a graphics card.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using Halden;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class DetailTests
{
    [Fact]
    public void SmallFiguresAreSimplifiedOnlyWithoutAGraphicsCard()
    {
        using var world = World.Create();
        var figure = Model.FromFile(Path.Combine(ContentFolder.Find(), "Models/swordsman.glb")).Nodes
            .SelectMany(node => node.Meshes).MaxBy(mesh => mesh.Indices.Length)!;
        var (card, processor) = (new DetailStore(hasCard: true), new DetailStore(hasCard: false));
        Assert.Same(figure, processor.Choose(figure, 1000, 1));
        // Choose may return the full mesh at first, so this asks again until another one comes,
        // for at most a minute.
        Assert.True(SpinWait.SpinUntil(() => processor.Choose(figure, 100, 1) != figure, TimeSpan.FromSeconds(60)));
        Assert.InRange(processor.Choose(figure, 100, 1).Indices.Length, 1, figure.Indices.Length / 2);
        Assert.Same(figure, card.Choose(figure, 100, 1));
    }
}
