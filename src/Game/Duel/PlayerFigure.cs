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
        player.SpawnedObject = WorldObject;
        // In a duel he walks as a swordsman does; both ways at once would carry him out of the picture.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}
