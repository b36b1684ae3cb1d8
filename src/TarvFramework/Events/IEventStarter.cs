using Halden;

namespace TarvFramework;

/// <summary>An object that starts events, scene changes, shops or screens, and is notified when they have ended.</summary>
public interface IEventStarter
{
    void EventEnded();

    /// <summary>
    /// Called before the scene changes during the event. A starter that belongs to the old scene must keep its object from being destroyed,
    /// or the event can't continue.
    /// </summary>
    void DontDestroy() { }

    /// <summary>Called after a scene change during the event, when the player has been placed in the new scene.</summary>
    void OnSceneLoaded() { }

    /// <summary>The scene object that represents the starter; null if there is none.</summary>
    WorldObject? StarterObject { get; }
}
