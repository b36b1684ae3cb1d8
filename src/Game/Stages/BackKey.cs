using System;
using Halden;
using TarvFramework;

/// <summary>
/// Takes the player back when he presses Escape: from a stage to where he came from, and from the stage select to the title. On the
/// journey, Escape only pauses a duel that isn't over yet.
/// </summary>
public class BackKey : Script
{
    protected override void EveryFrame()
    {
        // During a pause, Escape and the gamepad's "Cancel" button continue the fight. The pause panel has its own button for leaving.
        if (Input.ButtonDown("Cancel") && World.Current.Find<PausePanel>() is { } pause)
        {
            pause.Close();
            return;
        }
        // The gamepad's "Cancel" button never leaves a fight.
        if (!Input.KeyDown(Key.Escape))
            return;
        var scene = Scenes.Active.Name;
        var isStage = scene.StartsWith("level", StringComparison.Ordinal);
        // The player is already leaving the duel. A second press would open the list of duels on the way back to the road.
        if (isStage && Tarv.Initialized && Tarv.Control.ChangingScene)
            return;
        if (isStage && Road.IsInterrupted && !GameData.instance.isLock)
        {
            World.Current.Find("btnPause")?.Get<CanvasButton>()?.Click();
            return;
        }
        GameData.StopTime(false);
        EngineLog.Message(scene);
        if (isStage && Road.IsInterrupted)
            Road.GoOn();
        else if (isStage)
            Scenes.Load("LevelMenu");
        else if (scene == "LevelMenu")
            Scenes.Load("MainMenu");
    }
}
