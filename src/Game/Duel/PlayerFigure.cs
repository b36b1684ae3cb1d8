using Halden;
using TarvFramework;

/// <summary>
/// Attached to the swordsman of a stage: makes him the figure of the leader of the player's group.
/// The leader begins each duel with full strength.
/// </summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Road.IsOver || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        // For the framework, a player who comes from the town still looks like a traveller. It would replace this figure with a plain
        // swordsman. To prevent that, the plain swordsman is spawned here first, and removed at once.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        // CNCameraRelativeSetup moves the player in a duel. If the framework's controls moved him as well, he would leave the screen.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
