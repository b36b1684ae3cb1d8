using System;
using Halden;

/// <summary>
/// Takes the player back when he presses Escape: from a stage to where he came from, and from the stage select to the title.
/// </summary>
public class BackKey : Script
{
    protected override void EveryFrame()
    {
        var isEscape = Input.KeyDown(Key.Escape);
        // During a pause, Escape and the gamepad's "Cancel" button continue the fight. The pause panel has its own button for leaving.
        if ((isEscape || Input.ButtonDown("Cancel")) && World.Current.Find<PausePanel>() is { } pause)
        {
            pause.Close();
            return;
        }
        if (!isEscape)
            return;
        GameData.StopTime(false);
        var scene = Scenes.Active.Name;
        EngineLog.Message(scene);
        if (scene.StartsWith("level", StringComparison.Ordinal) && Road.IsInterrupted)
            Road.GoOn();
        else if (scene.StartsWith("level", StringComparison.Ordinal))
            Scenes.Load("LevelMenu");
        else if (scene == "LevelMenu")
            Scenes.Load("MainMenu");
    }
}
