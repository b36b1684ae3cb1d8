using Halden;

namespace TarvFramework;

/// <summary>An object that starts events, scene changes, shops or screens, and is notified when they have ended.</summary>
public interface IEventStarter
{
    void EventEnded();

    /// <summary>
    /// Called before a scene change during the event. The starter has to survive the change, or the event couldn't continue.
    /// </summary>
    void DontDestroy() { }

    void OnSceneLoaded() { }

    /// <summary>The scene object that represents the starter; null if there is none.</summary>
    WorldObject? StarterObject { get; }
}
