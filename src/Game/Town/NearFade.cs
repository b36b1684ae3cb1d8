using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>On a camera: who is followed fades while a wall pushes the picture into him, so that his clothes never fill it.</summary>
public class NearFade : Script
{
    /// <summary>Metres from his eyes: nearer than the first he is gone, from the second on he is whole.</summary>
    public float gone = 0.6f, whole = 1.5f;

    private WorldObject? faded;
    private float opacity = 1;

    // Here the picture's own place is known, which lies before the wall.
    protected override void BeforeCulling()
    {
        if (!Tarv.Initialized || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var eyes = player.Child("Sight").Alive() ?? player;
        var share = Math.Clamp((Vector3.Distance(Transform.Position, eyes.Transform.Position) - gone) / (whole - gone), 0, 1);
        if (player == faded ? share == opacity : share == 1)
            return;
        (faded, opacity) = (player, share);
        foreach (var part in player.AllInChildren<MeshRenderer>())
            if (part.Material.Alive() is { } material)
                material.MainColor = material.MainColor with { A = share };
    }
}
