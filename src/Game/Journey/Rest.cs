using Halden;
using TarvFramework;

/// <summary>
/// In places where one walks: Escape, the gamepad and the arrow in the corner ask whether the player leaves his journey for now.
/// It goes on exactly there.
/// </summary>
public class Rest : FadingScreen
{
    private const string Title = "0 Main Menu";

    public CanvasBranch? arrow;
    public TarvGameEvent? question;

    private EventInteraction? asking;
    private bool wasFree;

    /// <summary>Talks, fights, the book and the shop use the key themselves.</summary>
    public static bool IsFree => Tarv.Initialized && Tarv.Game.Running && Tarv.Control.CanInteract && !Tarv.Control.MenuBlocked && !Tarv.Control.InBattle;

    /// <summary>For the question, which promises it only then: the disk can be full or read-only.</summary>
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
        var isFree = IsFree;
        if (arrow.IsAlive())
            (arrow.Interactable, arrow.Opacity) = (isFree, isFree ? 1 : 0);
        // The press that closes the book asks nothing.
        if (isFree && wasFree && (Input.KeyDown(Key.Escape) || Input.ButtonDown("Cancel")))
            Ask();
        wasFree = isFree;
    }

    public void Ask()
    {
        if (!IsFree)
            return;
        IsKept = Journey.KeepForNow();
        asking.Alive()?.StartEvent(Tarv.Game.GetPlayer());
    }

    /// <summary>What the question's event answers.</summary>
    public void Leave() => fadeIn(Title);

    protected override void GoOnWith(string scene)
    {
        // Where nothing can be kept it stays in memory, as long as the game runs.
        if (Journey.KeepForNow())
            Journey.End();
        base.GoOnWith(scene);
    }
}
