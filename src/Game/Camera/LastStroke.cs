using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a duel's camera: turns the image into a print of ink and red for a moment when a blow decides the duel.</summary>
public class LastStroke : Script
{
    /// <summary>
    /// <see cref="seconds"/> is how long the image looks like a woodblock print. <see cref="fading"/> is how long
    /// the colours then take to come back, also in seconds.
    /// </summary>
    public float seconds = 0.5f, fading = 0.35f;

    private List<Combatant> opponents = [];

    /// <summary>Seconds since the deciding blow; negative until then.</summary>
    private float since = -1;

    /// <summary>The changes that last as long as the image looks like a print, for example the silence of the music.</summary>
    private readonly List<Held> heldWhilePrinted = [];

    /// <summary>
    /// The changes that turn the image into a print. Each is called with a number from 0 for the usual image to 1 for the full print.
    /// </summary>
    private readonly List<Action<float>> printedParts = [];

    /// <summary>Whether the deciding blow has fallen in the current duel.</summary>
    public static bool HasFallen => Camera.Main.Alive()?.WorldObject.Get<LastStroke>() is { since: >= 0 };

    protected override void EveryFrame()
    {
        if (since < 0)
        {
            if (IsDecided())
                Hold();
            return;
        }
        // Turns the image into a print only in the frame after the blow, since the HUDs disappear only then.
        if (printedParts.Count == 0)
        {
            // Nobody sees the fallen fighters move now, since the whole image changes.
            ClearGround();
            FindPrintedParts();
        }
        if (since < seconds + fading)
            Print(Maths.Clamp01(1 - ((since += Clock.RealDelta) - seconds) / fading));
        if (since >= seconds)
            heldWhilePrinted.ForEach(static held => held.GiveBack());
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
        else
            Leniency.CountDefeat(GameData.instance.cLevel);
        Stillness.Hold(Tarv.Game.ActiveGroup.Leader?.SpawnedObject, seconds);
        foreach (var opponent in opponents)
            Stillness.Hold(opponent.SpawnedObject, seconds);
        // Hides the fighters' names and health bars, which nobody needs any more in this scene.
        foreach (var id in new[] { HUDID.Player, HUDID.Opponents })
            if (Tarv.HUDs.Get((int)id) is { Blocked: false } bars)
                new Held(on => bars.Blocked = on, this).Raise();
        var (music, volume) = (Tarv.Music[0], Tarv.Music[0].Volume);
        // Uses a fade, although a very short one, instead of setting the volume: if the game ends
        // meanwhile, the framework undoes only fades.
        HoldWhilePrinted(on => music.FadeVolume(on ? 0 : volume, EaseType.Linear, on ? 0.03f : fading));
        // If the camera still followed the player, the sun would slide out of the print.
        if (WorldObject.Get<CameraRig>() is { Enabled: true } rig)
            HoldWhilePrinted(on => rig.Enabled = !on);
        // While the image looks like a print, the blade's brush stroke fades slowly, and only to half its strength. So it
        // stays visible, but also shows who stands behind it.
        if (World.Current.Find<Impact>()?.slash.Alive() is { Drying: var drying } stroke)
            HoldWhilePrinted(on => stroke.Drying = on ? 2 * seconds : drying);
    }

    /// <summary>Moves fighters who lie on the ground away from the others. Otherwise the print could show one figure inside another.</summary>
    private void ClearGround()
    {
        var (lying, others) = (new List<(Transform Body, FallenGround Ground)>(), new List<Blade>());
        foreach (var fighter in (List<Combatant?>)[Tarv.Game.ActiveGroup.Leader, .. opponents])
        {
            if (fighter?.SpawnedObject.Alive() is not { Transform: var body } figure || figure.InChildren<StateAnimator>() is not { } animator)
                continue;
            if (fighter.Dead && RestingBlade.IsLying(animator) && FallenGround.Under(figure, animator) is { } ground)
                lying.Add((body, ground));
            else
                others.Add(fighter.Dead ? FallenGround.At(body.Position, body.Forward, 0).Body : new(body.Position, body.Position + Vector3.UnitY));
        }
        foreach (var (body, ground) in lying)
            body.Position += ground.WayFrom(others);
    }

    private void HoldWhilePrinted(Action<bool> change)
    {
        var held = new Held(change, this);
        held.Raise();
        heldWhilePrinted.Add(held);
    }

    private void FindPrintedParts()
    {
        // Removes the damage numbers, which would cover the fighter's face.
        foreach (var number in World.Current.FindAll<DisplayText>())
            Destroy(number.WorldObject);
        if (CameraLook.Own(WorldObject.Get<PostProcessing>()) is { } look)
            printedParts.Add(share => look.twoBlocks = share);
        if (GameData.instance.main.Alive()?.WorldObject.GetOrAdd<CanvasBranch>() is { } texts)
            printedParts.Add(share => texts.Opacity = 1 - share);
        // Hides the grey wash along the lower edge of the screen, which would look like a beam in the print.
        if (WorldObject.Get<LowerEdge>()?.wash.Alive()?.Get<SpriteRenderer>() is { Color: var grey } wash)
            printedParts.Add(share => wash.Color = grey.WithAlpha(grey.A * (1 - share)));
        // Hides the line that the player's finger has drawn: the brush stroke of the blade is enough.
        if (WorldObject.InChildren<InkBrush>()?.WorldObject.Get<BrushRenderer>() is { Color: var black } ink)
            printedParts.Add(share => ink.Color = black.WithAlpha(black.A * (1 - share)));
        if (WorldObject.Get<Camera>() is { } eye && World.Current.Find<Atmosphere>() is { } sky && Tarv.Game.ActiveGroup.Leader is { } leader
            && leader.SpawnedObject.Alive() is { } player && player.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is { } opponent)
            printedParts.Add(new PrintedSun(sky, eye, loser: leader.Dead ? player : opponent, winner: leader.Dead ? opponent : player).Print);
    }

    /// <param name="share">How much the image looks like a print, from 0 to 1.</param>
    private void Print(float share)
    {
        foreach (var part in printedParts)
            part(share);
    }
}
