using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// One channel of the music, with two sound sources so that one clip can fade into the next. Lengths of fades are in seconds of real time.
/// </summary>
public class MusicChannel : ISaveData
{
    /// <summary>A clip that is being played, with its fade and its next loop point.</summary>
    private sealed class Track(MusicClip clip)
    {
        private Function? ease;
        private float elapsed, length;
        private int loop;

        public MusicClip Clip => clip;
        public bool FadesIn { get; private set; }
        public bool FadesOut { get; private set; }

        public float Volume => clip.maxVolume * (FadesIn ? Ease(0, 1) : FadesOut ? Ease(1, -1) : 1);

        private float Ease(float start, float distance) =>
            elapsed >= length ? start + distance : ease?.Invoke(start, distance, elapsed, length) ?? start + distance;

        public Track Copy() => (Track)MemberwiseClone();

        /// <summary>Starts a fade. A fade-out begins at the clip's full volume, even if the clip was still fading in.</summary>
        public void Fade(bool isOut, float time, EaseType type)
        {
            (FadesIn, FadesOut) = (!isOut, isOut);
            (elapsed, length, ease) = (0, time, Interpolate.Ease(type));
        }

        /// <summary>Advances the fade. Returns whether the clip has just faded out.</summary>
        public bool Advance(float delta)
        {
            elapsed += delta;
            if (elapsed < length || !FadesIn && !FadesOut)
                return false;
            var ends = FadesOut;
            FadesIn = FadesOut = false;
            return ends;
        }

        /// <summary>
        /// Jumps to another position if the clip has reached its current loop point. The loop points are used one after the other.
        /// </summary>
        public void Loop(SoundSource source)
        {
            if (clip.clipLoop.Length == 0)
                return;
            var point = clip.clipLoop[loop];
            if (point.usePCM ? source.TimeSamples < point.checkPCM : source.Time < point.checkTime)
                return;
            if (point.usePCM)
                source.TimeSamples = point.setPCM;
            else
                source.Time = point.setTime;
            loop = (loop + 1) % clip.clipLoop.Length;
        }
    }

    private readonly SoundSource sourceA, sourceB;
    private readonly Dictionary<int, Stored> stored = [];

    /// <summary>
    /// The menus and shops that play their own music instead of the earlier music, in the order in which they were opened.
    /// </summary>
    private readonly List<Guest> guests = [];
    private readonly Volume volume = new();

    /// <summary>Music that can be continued from where it was interrupted.</summary>
    /// <param name="Track">The clip, or null if nothing was playing. To continue it later, store a copy: the original may still fade out.</param>
    /// <param name="Time">The position in the clip, in seconds.</param>
    private sealed record Stored(Track? Track, float Time);

    /// <summary>A menu or shop that plays its own music on the channel.</summary>
    /// <param name="Owner">The menu or shop. Null while another menu is replacing it. The new menu becomes the
    /// owner as soon as it starts its own music.</param>
    /// <param name="Before">The music that continues when the menu or shop closes; null if nothing had ever played.</param>
    private sealed record Guest(object? Owner, Stored? Before);

    /// <summary>The clip that was started last. It can have ended already.</summary>
    private Track? track;

    /// <summary>
    /// The clip that was started before <see cref="track"/>. It may still be fading out on the other source, or have ended already.
    /// </summary>
    private Track? leaving;

    private bool isOnB;

    public MusicChannel(WorldObject parent, int channel)
    {
        var place = World.Current.Add($"Channel {channel}", parent);
        (sourceA, sourceB) = (AddSource(place), AddSource(place));
    }

    private static SoundSource AddSource(WorldObject place)
    {
        var source = place.Add<SoundSource>();
        // Music sounds the same wherever the listener is. The listener's volume is ignored, since
        // MusicVolume already includes the game's global volume.
        source.SpatialBlend = 0;
        source.Priority = 0;
        source.IgnoresListenerVolume = true;
        source.PlaysAtStart = false;
        return source;
    }

    private SoundSource Current => isOnB ? sourceB : sourceA;
    private SoundSource Other => isOnB ? sourceA : sourceB;

    /// <summary>The channel's own volume, from 0 to 1.</summary>
    public float Volume
    {
        get => volume.Value;
        set
        {
            volume.Set(value);
            UpdateVolume();
        }
    }

    public void UpdateVolume()
    {
        var factor = volume.Value * Tarv.Game.MusicVolume;
        Current.Volume = (track?.Volume ?? 1) * factor;
        Other.Volume = (leaving?.Volume ?? 1) * factor;
    }

    public void FadeVolume(float toVolume, EaseType interpolation, float time)
    {
        if (time <= 0)
            Volume = toVolume;
        else
            volume.Fade(toVolume, interpolation, time);
    }

    /// <summary>Called when the game ends: stops a fade of the channel's volume, and restores the volume from before the fade.</summary>
    internal void EndFade()
    {
        guests.RemoveAll(static guest => guest.Owner == null);
        volume.EndFade();
        UpdateVolume();
    }

    public bool IsPlaying() => sourceA.IsPlaying || sourceB.IsPlaying;

    public bool IsPlaying(int clipID) => IsPlaying() && GetCurrentID() == clipID;

    /// <summary>Returns the ID of the clip that is playing or was played last, or −1 if there is none.</summary>
    public int GetCurrentID() => track?.Clip.RealID ?? -1;

    /// <summary>Returns the position in the current clip, in seconds, or −1 when nothing plays.</summary>
    public float GetCurrentTime() => Current.IsPlaying ? Current.Time : -1;

    public void SetTime(float time)
    {
        if (IsPlaying())
            Current.Time = Math.Max(0, time);
    }

    public void SetPCM(int pcm)
    {
        if (IsPlaying())
            Current.TimeSamples = Math.Max(0, pcm);
    }

    #region Playing. A clip that is already playing isn't started again, unless it is fading out

    public void Play(int index) => Play(Tarv.MusicClips.GetCopy(index));

    public void Play(MusicClip? clip) => Play(TrackOf(clip));

    public void PlayFromTime(int index, float time)
    {
        Play(index);
        SetTime(time);
    }

    public void FadeIn(int index, float time, EaseType type) => FadeIn(Tarv.MusicClips.GetCopy(index), time, type);

    public void FadeIn(MusicClip? clip, float time, EaseType type) => FadeIn(TrackOf(clip), time, type);

    /// <summary>Fades a clip in while the earlier music fades out.</summary>
    public void FadeTo(int index, float time, EaseType type) => FadeTo(Tarv.MusicClips.GetCopy(index), time, type);

    public void FadeTo(MusicClip? clip, float time, EaseType type) => FadeTo(TrackOf(clip), time, type);

    private static Track? TrackOf(MusicClip? clip) => clip == null ? null : new(clip);

    private bool CanPlay(Track? next) => next != null
        && (track == null || next.Clip.RealID != track.Clip.RealID || !IsPlaying() || track.FadesOut);

    private void Play(Track? next)
    {
        if (!CanPlay(next))
            return;
        Stop();
        (leaving, isOnB) = (null, false);
        Start(next!);
    }

    private void FadeIn(Track? next, float time, EaseType type)
    {
        if (!CanPlay(next))
            return;
        next!.Fade(isOut: false, time, type);
        Stop();
        (leaving, isOnB) = (null, false);
        Start(next);
    }

    private void FadeTo(Track? next, float time, EaseType type)
    {
        if (!IsPlaying())
        {
            FadeIn(next, time, type);
            return;
        }
        if (!CanPlay(next))
            return;
        Other.Stop();
        FadeOut(time, type);
        next!.Fade(isOut: false, time, type);
        leaving = track;
        isOnB = !isOnB;
        Start(next);
    }

    private void Start(Track next)
    {
        track = next;
        var source = Current;
        (source.Clip, source.Loop, source.Time) = (next.Clip.clip, next.Clip.doLoop, 0);
        UpdateVolume();
        source.Play();
    }

    public void FadeOut(float time, EaseType type) => track?.Fade(isOut: true, time, type);

    public void Stop()
    {
        sourceA.Stop();
        sourceB.Stop();
    }

    #endregion

    #region Music that is interrupted and goes on later

    /// <summary>Stores the current music and its position, under an ID that the caller chooses.</summary>
    public void StoreCurrent(int id) => Store(id, track == null ? null : IsPlaying() ? new(track.Copy(), Current.Time) : new(null, 0));

    private void Store(int id, Stored? found)
    {
        if (found == null)
            stored.Remove(id);
        else
            stored[id] = found;
    }

    public void PlayStored(int id)
    {
        if (stored.GetValueOrDefault(id) is not { Track: { } next } found)
        {
            Stop();
            return;
        }
        Play(next.Copy());
        SetTime(found.Time);
    }

    public void FadeInStored(int id, float time, EaseType type)
    {
        if (!stored.TryGetValue(id, out var found))
            Stop();
        else if (found.Track == null)
            FadeOut(time, type);
        else
        {
            FadeIn(found.Track.Copy(), time, type);
            SetTime(found.Time);
        }
    }

    public void FadeToStored(int id, float time, EaseType type)
    {
        if (stored.GetValueOrDefault(id) is not { Track: { } next } found)
        {
            FadeOut(time, type);
            return;
        }
        FadeTo(next.Copy(), time, type);
        SetTime(found.Time);
    }

    /// <summary>
    /// Called when a menu or shop starts its own music. Stores the earlier music under <paramref name="id"/>, so that it can continue later.
    /// </summary>
    internal void Receive(object owner, int id)
    {
        if (guests.FindIndex(static guest => guest.Owner == null) is >= 0 and var place)
        {
            Store(id, guests[place].Before);
            guests[place] = guests[place] with { Owner = owner };
            return;
        }
        StoreCurrent(id);
        guests.Add(new(owner, stored.GetValueOrDefault(id)));
    }

    /// <summary>
    /// Called when another menu with its own music replaces this one. Keeps the music from before this menu,
    /// so that it can continue when the new menu closes.
    /// </summary>
    internal void MakeRoom(object owner)
    {
        if (guests.FindIndex(guest => guest.Owner == owner) is >= 0 and var place)
            guests[place] = guests[place] with { Owner = null };
    }

    /// <summary>
    /// Called when a menu or shop ends its music. Uses <paramref name="id"/> to store the music that played before the menu or shop opened.
    /// That music was already stored there, but something else may have used this ID meanwhile.
    /// </summary>
    internal void Leave(object owner, int id)
    {
        if (guests.FindIndex(guest => guest.Owner == owner) is >= 0 and var place)
        {
            var before = guests[place].Before;
            guests.RemoveAt(place);
            // A menu or shop that was opened later would return to this one's music. From now on, it returns to the music from before both.
            if (place < guests.Count)
                guests[place] = guests[place] with { Before = before };
            Store(id, before);
        }
        // Forgets places that were kept free for menus that haven't opened.
        guests.RemoveAll(static guest => guest.Owner == null);
    }

    #endregion

    public void Tick()
    {
        var delta = TarvCore.Instance.GUITimeDelta;
        volume.Tick(delta);
        if (!IsPlaying())
            return;
        Tick(leaving, Other, delta);
        Tick(track, Current, delta);
        UpdateVolume();
    }

    private static void Tick(Track? track, SoundSource source, float delta)
    {
        if (track == null || !source.IsPlaying)
            return;
        if (track.Advance(delta))
            source.Stop();
        else
            track.Loop(source);
    }

    /// <summary>
    /// The music that a saved game stores for this channel: usually the current one. While a menu or shop plays
    /// its own music, this is the music from before it opened.
    /// </summary>
    private Stored? Lasting => guests is [var first, ..] ? first.Before : IsPlaying() ? new(track, GetCurrentTime()) : null;

    /// <summary>Whether a saved game has to store music for this channel. Music that a menu has interrupted also counts.</summary>
    internal bool IsToBeSaved => Lasting?.Track != null;

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("id", Lasting?.Track?.Clip.RealID ?? -1);
        data.Set("time", Lasting?.Time ?? -1);
        volume.Save(data, "volume");
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        if (data.Get("id", -1) is >= 0 and var id)
        {
            Stop();
            PlayFromTime(id, data.Get("time", 0f));
        }
        volume.Load(data, "volume");
        UpdateVolume();
    }
}
