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
        // A player who comes from the town was last spawned as a traveller. The framework would take this figure for the outdated
        // traveller, and replace it with a plain swordsman. So the plain one is spawned first, and removed again.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        // CNCameraRelativeSetup moves the player in a duel. If the framework's controls moved him as well, he would leave the screen.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
