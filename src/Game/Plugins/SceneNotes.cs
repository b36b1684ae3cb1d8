using Halden;
using TarvFramework;

namespace SceneNotes;

/// <summary>A plugin that logs the name of each scene when it begins, and the frame rate of the previous scene.</summary>
public class Settings : CorePlugin
{
    private int frames;
    private float began;

    public override string Version => "1";

    public override void OnInitializeTarv() => began = Clock.RealNow;

    public override void OnNewGame() { }

    public override void OnLoadGame() { }

    public override void Tick() => frames++;

    public override void GUITick() { }

    public override void SceneLoaded()
    {
        var seconds = Clock.RealNow - began;
        var smoothness = frames > 0 && seconds > 0 ? $" The previous scene ran at {frames / seconds:0} frames per second." : "";
        EngineLog.Message($"Scene \"{Scenes.Active.Name}\" has begun.{smoothness}");
        (frames, began) = (0, Clock.RealNow);
    }

    /// <summary>Called by menus and events to write a note into the log.</summary>
    public override bool Call(string info)
    {
        EngineLog.Message(info);
        return true;
    }
}
