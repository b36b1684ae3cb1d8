using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the events that show something to the player, such as a conversation or a battle action. They can pause move AIs and
/// controls while they run, and move a camera.
/// </summary>
public abstract class StagedEvent : BaseEvent
{
    /// <summary>Whether the event pauses all move AIs in the game while it runs.</summary>
    public bool blockMoveAI;

    /// <summary>
    /// Whether the event pauses the move AIs of its actors while it runs; used only if <see cref="blockMoveAI"/> is false. If the event
    /// shows a battle action, these are only the action's user and targets.
    /// </summary>
    public bool blockActorMoveAI;

    /// <summary>Whether keys that start actions are blocked while the event runs.</summary>
    public bool blockControlMaps;

    /// <summary>Whether the event unblocks the player and the camera when it ends, in case its steps have left them blocked.</summary>
    public bool clearBlocks;
    public bool mainCamera = true;

    /// <summary>Whether <see cref="cameraName"/> is a tag instead of a name; used only if <see cref="mainCamera"/> is false.</summary>
    public bool cameraTag;

    /// <summary>The name or tag of the camera that the event moves; used only if <see cref="mainCamera"/> is false.</summary>
    public string cameraName = "";

    private protected readonly EventBlocks blocks;

    protected StagedEvent() => blocks = new(this);

    /// <summary>Blocks what the event's settings say until the event ends.</summary>
    /// <param name="others">What the event also blocks, in addition to move AIs and control maps.</param>
    /// <param name="actors">How many actors have a move AI that the event can pause, beginning with actor 0.</param>
    private protected void Block(EventBlock others, int actors)
    {
        blocks.Raise(others | (blockMoveAI ? EventBlock.MoveAI : 0) | (blockControlMaps ? EventBlock.ControlMaps : 0));
        if (!blockMoveAI && blockActorMoveAI)
            blocks.StopActors(actors);
    }

    /// <summary>Releases what the event has blocked. Called when the event ends.</summary>
    private protected void Unblock()
    {
        blocks.GiveBack();
        if (clearBlocks)
            ClearBlocks();
    }

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);
}
