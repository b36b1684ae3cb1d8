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
        // Lets the framework spawn its own figure of the swordsman, and removes that figure immediately. Otherwise the framework would
        // believe that the player still looks like the traveller in the town, and would soon replace the figure of this duel.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        // Removes the framework's controls, because CNCameraRelativeSetup moves the player in a duel.
        // Together they would move him off the screen.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
