using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>On the swordsman of a stage: the player's first fighter takes this figure, and comes to each duel fresh.</summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Road.IsOver || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        player.SpawnedObject = WorldObject;
        // In a duel he walks as a swordsman does; both ways at once would carry him out of the picture.
        Tarv.GameControls.playerControl.RemovePlayerControl(WorldObject);
    }
}

/// <summary>On a fighter: shows what his blade does, once the framework has settled it.</summary>
public class BladeContact : Script
{
    /// <summary>Metres between the bodies at which a cut surely arrives, and how far one step into it carries.</summary>
    public float reach = 0.9f, step = 0.45f;

    /// <summary>Metres of a step towards somebody who lies open: he can dare more.</summary>
    public float lunge = 0.75f;

    /// <summary>Metres of a step after somebody who leaps about.</summary>
    public float pounce = 1.2f;

    /// <summary>Most seconds for which he lets the other wait beyond his pause. Who keeps away needs no haste.</summary>
    public float patience = 1;

    /// <summary>The state in which the other one's arms catch his weapon.</summary>
    public string caughtIn = "Blocked";

    /// <summary>Points of life that the heaviest blows take.</summary>
    private const float Heavy = 50;

    /// <summary>The end of the names of blows that go straight ahead, and leave a stroke of that way.</summary>
    private const string Thrust = "thrust";

    /// <summary>The blow that he has begun last.</summary>
    private string blow = "";

    /// <summary>Where the other stood when that began.</summary>
    private Vector3 aim;

    /// <summary>The life that he had in the last frame.</summary>
    private int life;

    private Impact? impact;

    private Impact? Impact => impact.Alive() ?? (impact = World.Current.Find<Impact>());

    private bool fights;

    /// <summary>Not even his first blow comes when one expects it, but never before one has come near.</summary>
    protected override void EveryFrame()
    {
        if (fights || ComponentHelper.GetCombatant(WorldObject)?.Battle.InBattle != true)
            return;
        fights = true;
        Hesitate(least: 0);
    }

    protected override void LateInFrame() => life = Life;

    private int Life => ComponentHelper.GetCombatant(WorldObject)?.Status[(int)StatusValueID.Health].GetValue() ?? 0;

    public void BeginBlow(string name)
    {
        blow = name;
        aim = WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive()?.Transform.Position ?? Transform.Position;
        Hesitate();
    }

    /// <summary>He keeps no time that a hand could learn.</summary>
    private void Hesitate(float least = -0.6f) => ComponentHelper.GetCombatant(WorldObject)?.AI.RealTimeTimeout += Chance.Float(least, patience);

    /// <summary>A cut carries him to his opponent, where one step is enough.</summary>
    public void StepIn()
    {
        if (WorldObject.Get<LookUpEnemysCS>() is not { enemyCombatant: { Dead: false } opponent } eyes || ComponentHelper.GetCombatant(WorldObject) is not { } fighter)
            return;
        var missing = fighter.DistanceTo(opponent, ignoreHeightDistance: true, ignoreRadius: false, HorizontalPlaneType.XZ) - reach;
        var way = eyes.hunts ? pounce : opponent.Status.IsEffectSet((int)StatusEffectID.Open) ? lunge : step;
        if (missing > 0 && missing < step * 3)
            Push.Away(WorldObject, Transform.Forward * MathF.Min(missing, way), seconds: 0.1f);
    }

    /// <param name="way">Metres, as he himself looks.</param>
    public void Stride(Vector3 way)
    {
        ShowLeap(way);
        Push.Away(WorldObject, Transform.DirectionToWorld(way), seconds: 0.4f);
    }

    /// <summary>On the spot; something else carries him.</summary>
    public void ShowLeap(Vector3 way)
    {
        var side = MathF.Abs(way.X) > MathF.Abs(way.Z) ? way.X < 0 ? "Left" : "Right" : way.Z > 0 ? "Forward" : "Back";
        WorldObject.InChildren<StateAnimator>()?.Play("SideStep" + side);
    }

    /// <summary>He leaps back, or is thrown there.</summary>
    public void StepBack(float metres)
    {
        if (metres > 0)
            Push.Away(WorldObject, -Transform.Forward * metres, seconds: 0.3f);
    }

    /// <summary>Backwards, if the other has come nearer than that.</summary>
    /// <param name="metres">Between their middles.</param>
    public void MakeRoom(float metres)
    {
        if (WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is { } other)
            StepBack(metres - ((other.Transform.Position - Transform.Position) with { Y = 0 }).Length());
    }

    /// <summary>Quickly, and from as far as he has leapt back, to where the other stood then: who has walked aside is gone.</summary>
    /// <param name="apart">Metres that are left between him and that place.</param>
    public void StepUp(float apart)
    {
        if ((aim - Transform.Position) with { Y = 0 } is var way && way.Length() - apart is > 0 and var missing)
            Push.Away(WorldObject, Maths.Normalize(way) * MathF.Min(missing, 1.6f), seconds: 0.22f);
    }

    public void FootLands()
    {
        RememberBlow();
        if (Opponent is not { } struck)
            return;
        struck.Get<TarvtoPrefabmessageHanler>()?.IsKicked();
        Impact.Alive()?.Shove(WorldObject, struck);
    }

    /// <summary>Whoever has still to learn what a guard is isn't told that he was foreseen.</summary>
    private void RememberBlow()
    {
        if (blow == "")
            return;
        Opponent?.Get<Watchfulness>()?.Struck();
        var isForeseen = ComponentHelper.GetCombatant(Opponent)?.Status.IsEffectSet((int)StatusEffectID.Foreseen) == true && !Tarv.Game.Variables.GetBool(GameVariables.Learns);
        Tarv.Game.Variables.Set(GameVariables.LastBlow, isForeseen ? "foreseen" : blow);
    }

    public void BladeBites()
    {
        RememberBlow();
        if (Opponent is not { } struck)
            return;
        WorldObject.Get<TarvtoPrefabmessageHanler>()?.BladeMeets();
        var (harm, left) = struck.Get<BladeContact>() is { } other ? (other.life - other.Life, other.Life) : (0, 1);
        Impact.Alive()?.Hit(WorldObject, struck, Angle, Maths.Clamp01(harm / Heavy), isLast: left <= 0);
    }

    public void BladeIsStopped()
    {
        if (Opponent is not { } defender)
            return;
        WorldObject.Get<TarvtoPrefabmessageHanler>()?.BladeMeets();
        WorldObject.Send("AttackFlagOff");
        if (WorldObject.InChildren<StateAnimator>() is { } animator)
            animator.Play("Repelled");
        if (defender.InChildren<StateAnimator>() is { } guard)
            guard.Play(caughtIn, 2);
        Impact.Alive()?.Block(WorldObject, defender, Angle);
    }

    [Living] private WorldObject? Opponent => ComponentHelper.GetCombatant(WorldObject)?.Battle.LastTargets is [var last, ..] ? last.SpawnedObject.Alive() : null;

    private bool Thrusts => blow.EndsWith(Thrust, StringComparison.Ordinal);

    /// <summary>A thrust has met nobody. Were it held, its point would seem to stand in whoever is before it for the camera.</summary>
    public bool HasThrustPast => Thrusts && WorldObject.Get<BladeTrail>() is { HasMissed: true };

    /// <summary>As the camera sees it, which stands behind the player; he himself counts from his own right.</summary>
    private float Angle
    {
        get
        {
            if (Thrusts && Camera.Main is { } eye)
            {
                var way = eye.Transform.DirectionToLocal(Transform.Forward);
                return MathF.Atan2(way.Y, way.X) * Maths.ToDegrees;
            }
            var angle = WorldObject.InChildren<StateAnimator>()?.GetFloat("AtkAngle") ?? 0;
            return ComponentHelper.GetCombatant(WorldObject)?.IsPlayerControlled() == true ? angle : 180 - angle;
        }
    }
}
