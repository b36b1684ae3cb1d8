using System;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Plays the sound of an event's dialogue at the actor who speaks, and places the dialogue's box beside the actor.</summary>
internal sealed class DialogueSpeaker
{
    private WorldObject? playedAt, shownAt;
    private bool isAtActor;

    /// <summary>Forgets the previous speaker. Called when a new dialogue begins.</summary>
    public void Clear() => (playedAt, shownAt, isAtActor) = (null, null, false);

    /// <summary>Returns a description with speaker and text, such as "Actor 0: Good day."</summary>
    public static string GetInfoText(string who, string[] message) => who == "" ? message.FirstOrDefault("") : $"{who}: {message.FirstOrDefault("")}";

    private static WorldObject? Find(BaseEvent baseEvent, int actorID) => baseEvent.GetActorObject(actorID).Find(static speaker => speaker.IsAlive());

    /// <summary>Plays a sound and returns its length in seconds, or null if nothing plays.</summary>
    /// <param name="actorID">The actor at whose position the sound plays; null for a sound without a position.</param>
    public float? Play(BaseEvent baseEvent, int clipID, int? actorID, PlayAudioSettings? audio)
    {
        if (baseEvent.GetAudioClip(clipID) is not { } clip || !clip.IsAlive())
            return null;
        playedAt = actorID is { } speaker ? Find(baseEvent, speaker) : TarvCore.Instance.RootObject;
        return playedAt.IsAlive() ? (audio ?? new()).PlayAudio(playedAt, clip) : null;
    }

    /// <summary>Returns the text for the box's name field: the speaker's name, or the title with "%n" replaced by it.</summary>
    /// <param name="actorID">The speaker; null for none.</param>
    public static string GetTitle(BaseEvent baseEvent, int? actorID, bool isNamed, string[]? title)
    {
        var name = actorID is { } speaker && (isNamed || title != null) ? baseEvent.GetActorName(speaker) : "";
        return actorID != null && isNamed ? name : title?.Spoken().Replace("%n", name, StringComparison.Ordinal) ?? "";
    }

    public void Stop()
    {
        if (playedAt.IsAlive())
            playedAt.Get<SoundSource>().Alive()?.Stop();
    }

    /// <summary>Places the box at the actor. If the actor has no object at the moment, the box stays where it is.</summary>
    public void Place(GUIBox box, BaseEvent baseEvent, int actorID, string childName, Vector2 offset)
    {
        if (Find(baseEvent, actorID) is not { } speaker)
            return;
        isAtActor = true;
        shownAt = TransformHelper.GetChildObject(childName, speaker);
        (box.BaseOffset, box.AtObject) = (offset, shownAt);
    }

    /// <summary>
    /// Whether the object beside which the box appeared has been destroyed. The box then has to be placed
    /// again, since the actor may have a new object.
    /// </summary>
    public bool IsLost => isAtActor && !shownAt.IsAlive();
}
