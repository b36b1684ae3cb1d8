using Content;
using Halden;
using TarvFramework;

/// <summary>Begins a new journey from the title screen. If there is a saved one, the player is asked first.</summary>
public class RoadChoice : FadingScreen
{
    private const string FirstPlace = "Town";

    public OpenPanel? question;

    /// <summary>The button that continues the saved journey. Hidden if there is no journey to continue.</summary>
    public WorldObject? goingOn;

    public TextLocalizer? note;

    /// <summary>Warns the player that a new journey replaces the one that he could continue.</summary>
    public OpenPanel? warning;

    public void Ask()
    {
        // Keys still reach this button while the screen goes dark. The question would then appear on the black screen.
        if (IsDark)
            return;
        var canGoOn = Journey.Exists;
        var lost = Journey.IsDamaged ? "journeyDamaged" : Journey.IsNewer ? "journeyNewer" : null;
        if (!question.IsAlive() || !canGoOn && lost == null)
        {
            BeginAnew();
            return;
        }
        goingOn.Alive()?.Active = canGoOn;
        note.Alive()?.key = lost ?? "journeyNote";
        question.Open();
    }

    public void GoOn() => fadeIn(FirstPlace);

    /// <summary>Called when the player wants a new journey. If he could continue another one, he has to confirm this.</summary>
    public void AskAgain()
    {
        if (warning.IsAlive() && Journey.Exists && !IsDark)
            warning.Open();
        else
            BeginAnew();
    }

    /// <summary>Begins a new journey. The player's own saves are kept, but the new journey overwrites the automatic save.</summary>
    public void BeginAnew()
    {
        // Keys still reach the buttons while the screen is dark. They must not replace a journey that is already being loaded.
        if (IsDark)
            return;
        Journey.Begin();
        Tarv.Game.Variables.Set(GameVariables.SetsOut, true);
        fadeIn(FirstPlace);
    }

    protected override void GoOnWith(string scene)
    {
        Loudness.ReplaceSwitches();
        if (Journey.IsRunning)
            // The player may have begun a duel from the menu and lost it. Then he needs some life back before the journey continues.
            Road.GetUp();
        else if (Tarv.SaveGame.Continue())
            return;
        base.GoOnWith(scene);
    }
}
