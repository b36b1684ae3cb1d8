namespace TarvFramework;

/// <summary>How music starts or stops. FadeIn stops the old music immediately. FadeTo fades it out while the new music fades in.</summary>
public enum MusicPlayType { Play = 0, Stop = 1, FadeIn = 2, FadeOut = 3, FadeTo = 4 }

public enum MusicPlaySimpleType { Play = 0, FadeIn = 1, FadeTo = 2 }

/// <summary>Starts or stops music on one channel.</summary>
public class PlayMusic : BaseData
{
    public int channel;
    public MusicPlayType type;

    /// <summary>Whether to resume the music that was stored under <see cref="storedID"/>, instead of starting a clip.</summary>
    public bool stored;

    /// <summary>The number under which the music was stored; used only if <see cref="stored"/> is true.</summary>
    public int storedID;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int id;

    /// <summary>How long the fade takes, in seconds.</summary>
    public float fade = 1;
    public EaseType interpolation;

    public void Play()
    {
        var music = Tarv.Music[channel];
        switch (type)
        {
            case MusicPlayType.Play when stored: music.PlayStored(storedID); break;
            case MusicPlayType.Play: music.Play(id); break;
            case MusicPlayType.Stop: music.Stop(); break;
            case MusicPlayType.FadeIn when stored: music.FadeInStored(storedID, fade, interpolation); break;
            case MusicPlayType.FadeIn: music.FadeIn(id, fade, interpolation); break;
            case MusicPlayType.FadeOut: music.FadeOut(fade, interpolation); break;
            case MusicPlayType.FadeTo when stored: music.FadeToStored(storedID, fade, interpolation); break;
            case MusicPlayType.FadeTo: music.FadeTo(id, fade, interpolation); break;
        }
    }

    public override string GetInfoText() =>
        $"Channel {channel}: {type}{(type == MusicPlayType.Stop ? "" : stored ? $" stored {storedID}" : $" {Tarv.MusicClips.GetName(id)}")}";
}

/// <summary>Continues music that a channel has stored.</summary>
public class PlayMusicStored : BaseData
{
    public int channel;
    public int storedID;
    public MusicPlaySimpleType type;

    /// <summary>How long the fade takes, in seconds.</summary>
    public float fade = 1;
    public EaseType interpolation;

    public PlayMusicStored() { }

    public PlayMusicStored(int channel, int storedID) => (this.channel, this.storedID) = (channel, storedID);

    public void Play()
    {
        var music = Tarv.Music[channel];
        switch (type)
        {
            case MusicPlaySimpleType.Play: music.PlayStored(storedID); break;
            case MusicPlaySimpleType.FadeIn: music.FadeInStored(storedID, fade, interpolation); break;
            case MusicPlaySimpleType.FadeTo: music.FadeToStored(storedID, fade, interpolation); break;
        }
    }
}

/// <summary>The music that a menu or shop plays while it is open. When the menu or shop closes, the earlier music can continue.</summary>
internal sealed class OwnMusic
{
    private MusicChannel? channel;
    private int storeID;

    /// <param name="after">The stored music that continues when the menu or shop closes, usually the earlier music; null for none.</param>
    public void Begin(PlayMusic music, int storeID, PlayMusicStored? after)
    {
        var place = Tarv.Music[music.channel];
        if (after?.channel == music.channel && after.storedID == storeID)
        {
            (channel, this.storeID) = (place, storeID);
            place.Receive(this, storeID);
        }
        else
            place.StoreCurrent(storeID);
        music.Play();
    }

    /// <summary>
    /// Called when another menu with its own music replaces this one. Keeps the music from before this menu,
    /// so that it can continue when the new menu closes.
    /// </summary>
    public void MakeRoom() => channel?.MakeRoom(this);

    public void End(PlayMusicStored? after)
    {
        channel?.Leave(this, storeID);
        channel = null;
        after?.Play();
    }
}
