using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;

namespace Support;

/// <summary>Builds events for tests, like those that scenes contain.</summary>
public static class EventsInTests
{
    /// <summary>Replaces the event's steps with the given ones, which run one after the other. Returns the event.</summary>
    public static T With<T>(this T made, params BaseEventStep[] steps) where T : BaseEvent
    {
        for (var i = 0; i < steps.Length - 1; i++)
            steps[i].next = i + 1;
        (made.step, made.startIndex) = (steps, 0);
        return made;
    }

    public static TarvGameEvent ToAsset(this GameEvent made)
    {
        var asset = new TarvGameEvent();
        asset.SetData(made);
        return asset;
    }

    /// <summary>Returns a step that calls a method without arguments on the first actor's components.</summary>
    public static MessageStep Call(string method) => new() { name = method };

    /// <summary>
    /// Adds an interaction to the object. From the next frame on, the interaction can start the event, in the
    /// way that <paramref name="startType"/> defines.
    /// </summary>
    public static EventInteraction AddEvent(this WorldObject thing, GameEvent made, EventStartType startType = EventStartType.None)
    {
        thing.Active = false;
        var interaction = thing.Add<EventInteraction>();
        (interaction.eventAsset, interaction.startType) = (made.ToAsset(), startType);
        thing.Active = true;
        return interaction;
    }
}
