using System;
using Halden;

/// <summary>Leads from a stage to the stage select, or back to the road from which the player came, and from the stage select to the title by Escape. It outlives the scenes.</summary>
public class BackKey : Script
{
    protected override void EveryFrame()
    {
        if (!Input.KeyDown(Key.Escape))
            return;
        // Who wants to get out of a pause fights on; to leave is one of its buttons.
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
