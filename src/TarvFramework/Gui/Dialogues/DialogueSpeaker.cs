using System;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where an event's dialogue sounds and stands: at the actor who speaks.</summary>
internal sealed class DialogueSpeaker
{
    private WorldObject? playedAt, shownAt;
    private bool isAtActor;

    /// <summary>The next dialogue begins.</summary>
    public void Clear() => (playedAt, shownAt, isAtActor) = (null, null, false);

    /// <summary>"Actor 0: Good day."</summary>
    public static string GetInfoText(string who, string[] message) => who == "" ? message.FirstOrDefault("") : $"{who}: {message.FirstOrDefault("")}";

    private static WorldObject? Find(BaseEvent baseEvent, int actorID) => baseEvent.GetActorObject(actorID).Find(static speaker => speaker.IsAlive());

    /// <summary>Answers the clip's length; none when nothing plays.</summary>
    /// <param name="actorID">None: the clip is heard everywhere.</param>
    public float? Play(BaseEvent baseEvent, int clipID, int? actorID, PlayAudioSettings? audio)
    {
        if (baseEvent.GetAudioClip(clipID) is not { } clip || !clip.IsAlive())
            return null;
        playedAt = actorID is { } speaker ? Find(baseEvent, speaker) : TarvCore.Instance.RootObject;
        return playedAt.IsAlive() ? (audio ?? new()).PlayAudio(playedAt, clip) : null;
    }

    /// <summary>What stands in the name box: the speaker's name, or a title in which "%n" stands for it.</summary>
    /// <param name="actorID">None where nobody speaks.</param>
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

    /// <summary>Puts the box at the actor. While he has no object it stays where it is.</summary>
    public void Place(GUIBox box, BaseEvent baseEvent, int actorID, string childName, Vector2 offset)
    {
        if (Find(baseEvent, actorID) is not { } speaker)
            return;
        isAtActor = true;
        shownAt = TransformHelper.GetChildObject(childName, speaker);
        (box.BaseOffset, box.AtObject) = (offset, shownAt);
    }

    /// <summary>The actor's object is gone; he may have another one.</summary>
    public bool IsLost => isAtActor && !shownAt.IsAlive();
}
