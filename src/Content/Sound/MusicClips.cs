using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// The music for the town and its surroundings, and for the duels. The menus and the end of the journey
/// have another piece, which isn't in this list.
/// </summary>
internal sealed class MusicClips : SectionContent<MusicClipsSettings>
{
    protected override void Fill(MusicClipsSettings section) => section.data = ById<MusicClipID, MusicClip>(new()
    {
        [MusicClipID.Town] = Piece("bgtown"),
        [MusicClipID.Fight] = Piece("bgfight"),
    });

    private static MusicClip Piece(string name) => new(name) { clip = Assets.Load<SoundClip>($"Resources/sound/{name}.ogg"), doLoop = true };
}
