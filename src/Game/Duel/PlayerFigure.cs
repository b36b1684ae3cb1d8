using Halden;
using TarvFramework;

/// <summary>On the swordsman of a stage: the player's first fighter takes this figure, and comes to each duel fresh.</summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Road.IsOver || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        // Anybody who comes from the town was last spawned as a traveller. The framework would take this figure for that
        // outdated traveller and replace it with a bare swordsman, so it spawns the bare one first.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        // In a duel he walks as a swordsman does; both ways at once would carry him out of the picture.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
