using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// On a duel's camera: the blow that fells the last opponent, or the player, becomes a print of ink and red. Everybody stands
/// still in it, the screen's texts step aside, and the music holds its breath.
/// </summary>
public class LastStroke : Script
{
    /// <summary>Seconds without colours, and until they have come back.</summary>
    public float seconds = 0.5f, fading = 0.35f;

    private List<Combatant> opponents = [];

    /// <summary>Seconds since the blow; negative until then.</summary>
    private float since = -1;

    private MusicChannel? music;
    private float volume;

    /// <summary>The fighters' names and lives, which nobody needs any more.</summary>
    private HUDSetting[] bars = [];

    /// <summary>The wash along the picture's lower edge, which would print as a grey beam.</summary>
    private SpriteRenderer? wash;
    private float washOpacity;

    protected override void EveryFrame()
    {
        if (since < 0 && !HasFallen())
            return;
        if (since < 0)
            Begin();
        else if (since < seconds + fading)
            Show(Maths.Clamp01(1 - ((since += Clock.RealDelta) - seconds) / fading));
        if (since >= seconds)
            GiveBackMusic();
    }

    protected override void WhenDestroyed()
    {
        GiveBackMusic();
        foreach (var bar in bars)
            bar.Blocked = false;
    }

    private bool HasFallen()
    {
        if (!Tarv.Initialized || Tarv.Game.ActiveGroup.Leader is not { Battle.InBattle: true } player)
            return false;
        if (opponents.Count == 0)
            opponents = LookUpEnemysCS.FindOpponents();
        return player.Dead || opponents.Count > 0 && opponents.TrueForAll(static opponent => opponent.Dead);
    }

    private void Begin()
    {
        since = 0;
        wash = WorldObject.InChildren<LowerEdge>()?.WorldObject.Get<SpriteRenderer>();
        washOpacity = wash.IsAlive() ? wash.Color.A : 0;
        Show(1);
        Stillness.Hold(Tarv.Game.ActiveGroup.Leader?.SpawnedObject, seconds);
        foreach (var opponent in opponents)
            Stillness.Hold(opponent.SpawnedObject, seconds);
        // What the blow was worth would stand before his face.
        foreach (var number in World.Current.FindAll<DisplayText>())
            Destroy(number.WorldObject);
        bars = [Tarv.HUDs.Get((int)HUDID.Player), Tarv.HUDs.Get((int)HUDID.Opponents)];
        foreach (var bar in bars)
            bar.Blocked = true;
        music = Tarv.Music[0];
        volume = music.Volume;
        // A fade, since that ends with the game if nobody comes to end it.
        music.FadeVolume(0, EaseType.Linear, 0.03f);
    }

    /// <param name="share">How much of a print the picture is.</param>
    private void Show(float share)
    {
        CameraLook.Own(WorldObject.Get<PostProcessing>())?.twoBlocks = share;
        if (wash.Alive() is { } shade)
            shade.Color = shade.Color.WithAlpha(washOpacity * (1 - share));
        GameData.instance.main.Alive()?.WorldObject.GetOrAdd<CanvasBranch>().Opacity = 1 - share;
    }

    private void GiveBackMusic()
    {
        music?.FadeVolume(volume, EaseType.Linear, fading);
        music = null;
    }
}
