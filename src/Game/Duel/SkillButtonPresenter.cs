using Halden;
using TarvFramework;

/// <summary>
/// Lets a button start the player's great cut, and disables the button while he can't use this cut. Also connects the player's
/// cutscenes with the main camera, so that they can move the camera.
/// </summary>
public class SkillButtonPresenter : Script
{
    /// <summary>The name of the track that moves the camera in the player's cut scenes.</summary>
    public const string CameraStream = "Camera Rig";

    public CanvasButton? skillButton;
    [NotStored] public Combatant? playerCombatant;

    private WorldObject? player;

    protected override void WhenStarted() => skillButton.Alive()?.Clicked += SkillExecute;

    protected override void EveryFrame()
    {
        // Looks for the player again, since he may be spawned later than the button, or more than once.
        if (!player.IsAlive() || playerCombatant == null)
            FindPlayer();
        skillButton.Alive()?.Interactable = IsFree && Skill?.CanUse(playerCombatant!, checkTime: true, checkUseCosts: true) == true;
    }

    /// <summary>Whether the player can use the great cut now. He can't during a conversation or after the end of the duel.</summary>
    private static bool IsFree => !GameData.instance.isLock && !Tarv.Control.Blocked;

    private AbilityShortcut? Skill => playerCombatant?.Abilities.Get((int)Content.AbilityID.Skill);

    private void FindPlayer()
    {
        player = Tarv.Initialized ? Tarv.Game.GetPlayer() : null;
        playerCombatant = ComponentHelper.GetCombatant(player);
        if (player.IsAlive() && player.InChildren<TimelinePlayer>() is { } scenes && scenes.Streams.Contains(CameraStream))
            scenes.Bind(CameraStream, Camera.Main?.WorldObject.Get<CameraRig>());
    }

    public void SkillExecute()
    {
        if (playerCombatant is { } fighter && IsFree)
            Skill?.AutoUse(fighter);
    }
}
