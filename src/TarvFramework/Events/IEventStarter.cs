using Halden;

namespace TarvFramework;

/// <summary>Whoever starts events, and scene changes, shops or screens that tell when they have ended.</summary>
public interface IEventStarter
{
    void EventEnded();

    /// <summary>A scene change follows that the starter must outlive.</summary>
    void DontDestroy() { }

    void OnSceneLoaded() { }

    /// <summary>The scene object that stands for the starter.</summary>
    WorldObject? StarterObject { get; }
}
