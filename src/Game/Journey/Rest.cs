using Halden;
using TarvFramework;

/// <summary>
/// Asks the player whether he wants to leave the journey. The question opens when he uses the arrow in the
/// corner, Escape, or the gamepad's button for "Cancel".
/// </summary>
public class Rest : FadingScreen
{
    private const string Title = "0 Main Menu";

    /// <summary>The arrow in the corner, with which the player can leave the journey. It is hidden while leaving isn't possible.</summary>
    public CanvasBranch? arrow;

    /// <summary>The event that asks whether to leave the journey.</summary>
    public TarvGameEvent? question;

    private EventInteraction? asking;
    private bool wasFree;

    /// <summary>Whether the journey could be saved when the player asked to leave. If not, he is warned.</summary>
    public static bool IsKept { get; private set; }

    protected override void WhenStarted()
    {
        fadeOut();
        if (!Tarv.Initialized)
            return;
        asking = WorldObject.Add<EventInteraction>();
        (asking.eventAsset, asking.startType, asking.turnToEvent) = (question, EventStartType.None, false);
    }

    protected override void EveryFrame()
    {
        var isFree = Journey.IsPlayerFree;
        if (arrow.IsAlive())
        {
            arrow.Interactable = isFree;
            arrow.Opacity = isFree ? 1 : 0;
        }
        // The key press that closes the journal must not also ask the player whether he wants to leave.
        if (isFree && wasFree && Input.ButtonDown("Cancel"))
            Ask();
        wasFree = isFree;
    }

    public void Ask()
    {
        if (!Journey.IsPlayerFree)
            return;
        IsKept = Journey.KeepForNow();
        asking.Alive()?.StartEvent(Tarv.Game.GetPlayer());
    }

    /// <summary>Opens the title screen. Called when the player has confirmed that he wants to leave the journey.</summary>
    public void Leave() => fadeIn(Title);

    protected override void GoOnWith(string scene)
    {
        // If saving fails, the journey isn't ended, so that the player can still continue it from the title screen.
        if (Journey.KeepForNow())
            Journey.End();
        base.GoOnWith(scene);
    }
}
