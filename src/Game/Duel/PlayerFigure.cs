using Halden;
using TarvFramework;

/// <summary>
/// Attached to the swordsman in a duel's scene: the leader of the player's group fights with this
/// body. He begins each duel with full strength.
/// </summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Road.IsOver || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        // Spawns the framework's own figure, and removes it immediately. Otherwise the framework would still expect the
        // traveller from the town, and replace the figure of this duel.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        // Removes the framework's controls, because CNCameraRelativeSetup moves the player in a duel.
        // Together they would move him off the screen.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
