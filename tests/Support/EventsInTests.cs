using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;

namespace Support;

/// <summary>Builds events as scenes contain them.</summary>
public static class EventsInTests
{
    /// <summary>Gives the event these steps, which run one after the other.</summary>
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

    /// <summary>Adds an interaction to an object. The interaction works from the next frame on.</summary>
    public static EventInteraction AddEvent(this WorldObject thing, GameEvent made, EventStartType startType = EventStartType.None)
    {
        thing.Active = false;
        var interaction = thing.Add<EventInteraction>();
        (interaction.eventAsset, interaction.startType) = (made.ToAsset(), startType);
        thing.Active = true;
        return interaction;
    }
}
