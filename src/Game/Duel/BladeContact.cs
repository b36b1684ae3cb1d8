using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a fighter: shows whether his blow has hit or was stopped.</summary>
public class BladeContact : Script
{
    /// <summary>The animator state that the opponent plays when he stops this fighter's weapon.</summary>
    public string caughtIn = "Blocked";

    /// <summary>
    /// How many health points the struck fighter must lose for a hit to be shown with full force. Weaker hits have smaller effects.
    /// </summary>
    private const float FullForceDamage = 50;

    /// <summary>The newest blow that the fighter has begun; null before the first one. Always null for the player.</summary>
    internal Blow? Blow { get; private set; }

    /// <summary>Whether the fighter is striking with the second of his two blades.</summary>
    internal bool IsSecondBlade => Blow?.SecondAngle is { } angle && WorldObject.InChildren<StateAnimator>()?.GetFloat("AtkAngle") == angle;

    /// <summary>The number of equal blows in a row after which an opponent's AI may choose another one.</summary>
    private const int MaxRepeats = 3;

    /// <summary>How often in a row the fighter has made his newest blow.</summary>
    private int repetitions;

    /// <summary>The usual size of the weapon's collider; null before the first blow. Some blows change the collider's size.</summary>
    private Vector3? made;

    /// <summary>The fighter's life in the last frame.</summary>
    private int life;

    private Impact? impact;

    private Impact? Impact => impact.Alive() ?? (impact = World.Current.Find<Impact>());

    protected override void WhenStarted() => WorldObject.GetOrAdd<RestingBlade>();

    protected override void LateInFrame() => life = Life;

    private int Life => ComponentHelper.GetCombatant(WorldObject)?.Status[(int)StatusValueID.Health].GetValue() ?? 0;

    public void BeginBlow(string name)
    {
        repetitions = name == Blow?.Name ? repetitions + 1 : 1;
        Tarv.Game.Variables.Set(GameVariables.RepeatedBlow, repetitions >= MaxRepeats ? name : "");
        Blow = Blow.Named(name);
        FeelBlade(Blow.Width);
    }

    /// <param name="width">The collider's width for this blow, in metres; 0 for the weapon's own size.</param>
    private void FeelBlade(float width)
    {
        if (WorldObject.InChildren<AnimatorEventReciever>()?.WorldObject.Get<BoxCollider>() is not { } edge)
            return;
        made ??= edge.Size;
        edge.Size = width > 0 ? new(width, made.Value.Y, width) : made.Value;
    }

    /// <summary>
    /// Maximum time that an event waits for a blade to come down, in seconds, since something may have stopped the blade.
    /// </summary>
    private const float MaxWaitTime = 2;

    /// <summary>
    /// The game time at which an event last made the fighter raise his blade, in seconds. Some events do this, for example in
    /// turn-based fights, and then wait until the blade comes down.
    /// </summary>
    private float raised = float.NegativeInfinity;

    /// <summary>
    /// How often a blade has come down since an event last made the fighter raise his blade. A blow with two blades counts twice.
    /// </summary>
    private int blades;

    private bool IsAwaited => Clock.Now - raised < MaxWaitTime;

    public void RaiseBlade() => (raised, blades) = (Clock.Now, 0);

    /// <summary>Returns whether an event still has to wait for the fighter's blade to come down.</summary>
    public bool IsBladeRaised() => IsAwaited && blades == 0;

    private void AttackFlagOn()
    {
        blades++;
        // If a fighter strikes with two blades, the first one decides the blow. The hit of the second one is only shown.
        if (IsAwaited && blades > 1)
            CallLater(nameof(CutAgain), SecondBladeDelay);
    }

    /// <summary>
    /// For a fighter with two blades: seconds between the animation's event for the second blade and the
    /// moment when this blade reaches the opponent's body.
    /// </summary>
    private const float SecondBladeDelay = 0.04f;

    private void CutAgain()
    {
        WorldObject.Get<BladeTrail>()?.Meet();
        Opponent?.Send("AttackSoundOn", "Damage");
    }

    public void FootLands()
    {
        RememberBlow();
        if (Opponent is not { } struck)
            return;
        struck.Get<TarvtoPrefabmessageHanler>()?.IsKicked();
        Impact.Alive()?.Shove(WorldObject, struck);
    }

    /// <summary>
    /// Called when a blow has landed. Ends the opening that the player may have earned, and stores the blow's name
    /// for the advice after a defeat.
    /// </summary>
    private void RememberBlow()
    {
        if (Blow == null)
            return;
        Opponent?.Get<Watchfulness>()?.LoseAnswer();
        Tarv.Game.Variables.Set(GameVariables.LastBlow, Blow.Name);
    }

    public void BladeBites()
    {
        RememberBlow();
        if (Opponent is not { } struck)
            return;
        Meet();
        var (harm, left) = struck.Get<BladeContact>() is { } other ? (other.life - other.Life, other.Life) : (0, 1);
        var weight = Maths.Clamp01(harm / FullForceDamage);
        if (weight < Impact.ScratchWeight && left > 0)
            struck.Get<TarvtoPrefabmessageHanler>()?.IsScratched();
        Impact.Alive()?.Hit(WorldObject, struck, Angle, weight, isLast: left <= 0);
        if (weight >= Impact.ScratchWeight || left <= 0)
            struck.Get<Temper>()?.IsCut();
    }

    /// <summary>Changes the sound of the cut, because the blade has met a body or another blade.</summary>
    private void Meet()
    {
        WorldObject.Get<TarvtoPrefabmessageHanler>()?.BladeMeets();
        WorldObject.Get<BladeTrail>()?.Meet();
    }

    public void BladeIsStopped()
    {
        if (Opponent is not { } defender)
            return;
        Meet();
        WorldObject.Send("AttackFlagOff");
        if (WorldObject.InChildren<StateAnimator>() is { } animator)
            animator.Play("Repelled");
        if (defender.InChildren<StateAnimator>() is { } guard)
            guard.Play(caughtIn, 2);
        Impact.Alive()?.Block(WorldObject, defender, Angle);
        defender.Get<Temper>()?.DrawBack();
    }

    [Living] private WorldObject? Opponent => ComponentHelper.GetCombatant(WorldObject)?.Battle.LastTargets is [var last, ..] ? last.SpawnedObject.Alive() : null;

    /// <summary>
    /// The direction in which the cut crosses the screen, in degrees anticlockwise from the right. Opponents
    /// face the camera, so their cuts appear mirrored.
    /// </summary>
    private float Angle
    {
        get
        {
            if (Blow is { Thrusts: true } && Camera.Main is { } eye)
            {
                var way = eye.Transform.DirectionToLocal(Transform.Forward);
                return MathF.Atan2(way.Y, way.X) * Maths.ToDegrees;
            }
            var angle = WorldObject.InChildren<StateAnimator>()?.GetFloat("AtkAngle") ?? 0;
            return ComponentHelper.GetCombatant(WorldObject)?.IsPlayerControlled() == true ? angle : 180 - angle;
        }
    }
}
