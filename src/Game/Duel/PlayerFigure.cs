using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player's figure in a duel's scene: makes it the figure of the combatant who leads the
/// player's group. He is completely healed before each duel.
/// </summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Road.IsOver || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        // Spawns a figure and removes it again, so that the framework remembers it as the player's latest one. Otherwise it would still
        // remember the traveller from the town, and replace the duel's figure.
        player.Spawn(Transform.Position);
        player.DestroyPrefab();
        player.SpawnedObject = WorldObject;
        WorldObject.GetOrAdd<Headgear>();
        // Removes the framework's controls, because CNCameraRelativeSetup moves the player in a duel.
        // Together they would move him off the screen.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
