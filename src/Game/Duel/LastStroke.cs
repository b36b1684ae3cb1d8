using System;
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

    /// <summary>What is held as long as there are no colours.</summary>
    private readonly List<Held> breath = [];

    /// <summary>What makes the picture a print; each is told how much of one it is.</summary>
    private readonly List<Action<float>> blocks = [];

    /// <summary>In the duel that one sees.</summary>
    public static bool HasFallen => Camera.Main.Alive()?.WorldObject.Get<LastStroke>() is { since: >= 0 };

    protected override void EveryFrame()
    {
        if (since < 0)
        {
            if (IsDecided())
                Hold();
            return;
        }
        // The displays leave in the frame after the blow, and the print comes with that.
        if (blocks.Count == 0)
            CutBlocks();
        if (since < seconds + fading)
            Print(Maths.Clamp01(1 - ((since += Clock.RealDelta) - seconds) / fading));
        if (since >= seconds)
            breath.ForEach(static held => held.GiveBack());
    }

    private bool IsDecided()
    {
        if (!Tarv.Initialized || Tarv.Game.ActiveGroup.Leader is not { Battle.InBattle: true } player)
            return false;
        if (opponents.Count == 0)
            opponents = LookUpEnemysCS.FindOpponents();
        return player.Dead || opponents.Count > 0 && opponents.TrueForAll(static opponent => opponent.Dead);
    }

    private void Hold()
    {
        since = 0;
        if (Tarv.Game.ActiveGroup.Leader is { Dead: false })
            GameData.instance.main.Alive()?.Decide();
        Stillness.Hold(Tarv.Game.ActiveGroup.Leader?.SpawnedObject, seconds);
        foreach (var opponent in opponents)
            Stillness.Hold(opponent.SpawnedObject, seconds);
        // Nobody needs the fighters' names and lives any more, as long as this scene lasts.
        foreach (var id in new[] { HUDID.Player, HUDID.Opponents })
            if (Tarv.HUDs.Get((int)id) is { Blocked: false } bars)
                new Held(on => bars.Blocked = on, this).Raise();
        var (music, volume) = (Tarv.Music[0], Tarv.Music[0].Volume);
        // A fade, since that ends with the game if nobody comes to end it.
        HoldBreath(on => music.FadeVolume(on ? 0 : volume, EaseType.Linear, on ? 0.03f : fading));
        // Half dry, the blade's stroke lets one see who stands behind it.
        if (World.Current.Find<Impact>()?.slash.Alive() is { Drying: var drying } stroke)
            HoldBreath(on => stroke.Drying = on ? 2 * seconds : drying);
    }

    private void HoldBreath(Action<bool> change)
    {
        var held = new Held(change, this);
        held.Raise();
        breath.Add(held);
    }

    private void CutBlocks()
    {
        // What the blow was worth would stand before his face.
        foreach (var number in World.Current.FindAll<DisplayText>())
            Destroy(number.WorldObject);
        if (CameraLook.Own(WorldObject.Get<PostProcessing>()) is { } look)
            blocks.Add(share => look.twoBlocks = share);
        if (GameData.instance.main.Alive()?.WorldObject.GetOrAdd<CanvasBranch>() is { } texts)
            blocks.Add(share => texts.Opacity = 1 - share);
        // The wash along the picture's lower edge would print as a grey beam.
        if (WorldObject.InChildren<LowerEdge>()?.WorldObject.Get<SpriteRenderer>() is { Color: var grey } wash)
            blocks.Add(share => wash.Color = grey.WithAlpha(grey.A * (1 - share)));
        // One stroke is enough: that of the blade, not that of the hand.
        if (WorldObject.InChildren<InkBrush>()?.WorldObject.Get<BrushRenderer>() is { Color: var black } ink)
            blocks.Add(share => ink.Color = black.WithAlpha(black.A * (1 - share)));
        if (WorldObject.Get<Camera>() is { } eye && World.Current.Find<Atmosphere>() is { } sky && Tarv.Game.ActiveGroup.Leader is { } leader
            && leader.SpawnedObject.Alive() is { } player && player.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is { } opponent)
            blocks.Add(new PrintedSun(sky, eye, loser: leader.Dead ? player : opponent, winner: leader.Dead ? opponent : player).Print);
    }

    /// <param name="share">How much of a print the picture is.</param>
    private void Print(float share)
    {
        foreach (var block in blocks)
            block(share);
    }
}
