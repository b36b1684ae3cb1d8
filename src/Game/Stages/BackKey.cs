using System;
using Halden;

/// <summary>
/// Takes the player back when he presses Escape. From a stage, he returns to where he came from: the stage select or the road. From the
/// stage select, he returns to the title. During a pause, Escape only ends the pause. The object isn't destroyed when the scene changes.
/// </summary>
public class BackKey : Script
{
    protected override void EveryFrame()
    {
        if (!Input.KeyDown(Key.Escape))
            return;
        // During a pause, Escape continues the fight. The pause has a button for leaving.
        if (World.Current.Find<PausePanel>() is { } pause)
        {
            pause.Close();
            return;
        }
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
