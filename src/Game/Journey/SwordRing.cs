using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an arena for a fight by strokes. The player moves freely, as in a real duel, and the camera stays behind him. Stepping out of
/// the ring ends the fight.
/// </summary>
public class SwordRing : ArenaStage
{
    /// <summary>How far the player can go from the middle of the ring before the fight ends, in metres.</summary>
    public float radius = 6;

    /// <summary>The camera for the fight. It stays behind the player and looks at his opponent.</summary>
    public VirtualCamera? view;

    private bool isDuelling;

    /// <summary>Whether the player has stepped out of the ring during this fight. It then ends as soon as the current blow is over.</summary>
    private bool hasSteppedOut;

    /// <summary>During the fight, prevents keys from starting conversations and other interactions.</summary>
    private Held? noInteractions;

    /// <summary>The direction in which the camera looked before the fight, in degrees from north.</summary>
    private float heading;

    /// <summary>The last position and rotation of the player's opponent.</summary>
    private (Vector3 Position, Quaternion Rotation) partner;

    protected override void EveryFrame()
    {
        var wasFighting = IsFighting;
        base.EveryFrame();
        if (Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        if (IsFighting)
            Watch(player, isFirst: !wasFighting);
        else if (wasFighting && arena.Alive()?.Outcome == BattleOutcome.Escape)
            Part(player);
        var isDuelling = IsFighting && Tarv.Battle.InBattle;
        if (isDuelling != this.isDuelling)
            Lead(player, isDuelling);
        if (!isDuelling)
            return;
        // A menu that closes switches these controls on again, and each stroke would also send the player to a place. They are switched off
        // only when necessary, because that also stops his body.
        if (player.Get<MousePlayerController>() is { Enabled: true })
            Tarv.Control.EnablePlayerControls(false);
        hasSteppedOut |= VectorHelper.Distance(player.Transform.Position, Transform.Position, ignoreHeightDistance: true) > radius;
        if (hasSteppedOut)
            EndAfterBlow();
    }

    /// <summary>
    /// Ends the fight when the current blow is over. If it fells somebody, this decides the fight. Otherwise the player has escaped.
    /// </summary>
    private static void EndAfterBlow()
    {
        // While an escape is pending, nobody can begin another blow, but the battle doesn't notice either that somebody has fallen.
        // So the escape is taken back for this check.
        Tarv.Battle.CancelBattleEnd();
        Tarv.Battle.CheckBattleEnd();
        if (!Tarv.Battle.WaitForLastAction)
            Tarv.Battle.EndBattle(BattleOutcome.Escape);
    }

    /// <summary>Turns the ring so that the partner waits straight ahead of the player, from whichever side the player comes in.</summary>
    protected override void WillFight(WorldObject player)
    {
        var way = (Transform.Position - player.Transform.Position) with { Y = 0 };
        if (way.Length() > 0.1f)
            Transform.Rotation = player.Transform.Rotation = VectorHelper.LookAt(Vector3.Zero, way);
    }

    protected override void WhenDestroyed() => LessonHint.End();

    private void Lead(WorldObject player, bool isDuelling)
    {
        this.isDuelling = isDuelling;
        hasSteppedOut = false;
        Tarv.Control.EnablePlayerControls(!isDuelling);
        (noInteractions ??= new(static on => Tarv.Control.InteractionController.Alive()?.Enabled = !on, this)).Set(isDuelling);
        if (isDuelling)
        {
            var feet = player.GetOrAdd<CNCameraRelativeSetup>();
            player.GetOrAdd<Watchfulness>();
            // After a sword lock, the player returns to this speed.
            foreach (var fighter in World.Current.FindAll<TarvtoPrefabmessageHanler>())
                fighter.PlayerSpeed = feet.MovementSpeed;
            return;
        }
        Destroy(player.Get<CNCameraRelativeSetup>());
        Destroy(player.Get<Watchfulness>());
        LessonHint.End();
        StopPartner();
        // The framework doesn't count victories in real-time fights by itself.
        if (arena.Alive()?.Outcome == BattleOutcome.Victory)
            Tarv.Statistic.BattleWon();
    }

    /// <summary>
    /// Makes the partner stand still. He has to wait while the player reads the result, and must not
    /// follow a player who has stepped out of the ring.
    /// </summary>
    private static void StopPartner()
    {
        foreach (var partner in FindPartners())
            partner.MoveAI.Alive()?.blocked = true;
    }

    /// <summary>Returns the player's opponents in this fight. Others may be near, but only look on.</summary>
    private static List<Combatant> FindPartners() => LookUpEnemysCS.FindOpponents().FindAll(static one => one.Battle.InBattle);

    /// <summary>
    /// Called when the player has stepped out of the ring. Sends the partner back to his place, and turns the camera
    /// so that the player can walk on in the same direction.
    /// </summary>
    private void Part(WorldObject player)
    {
        teacher.Alive()?.Get<WayHome>().Alive()?.Begin(partner.Position, partner.Rotation);
        // The movement keys work relative to the camera, which stood behind the player during the fight. The camera for walking is
        // turned in the same direction now, so that a key that is still held doesn't suddenly lead the player elsewhere.
        if (Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive() is { } walk)
            walk.TurnAtOnce(Maths.DeltaAngle(heading, player.Transform.EulerAngles.Y));
    }

    /// <param name="isFirst">Whether the fight has just begun. The camera is then placed near the
    /// player at once, instead of moving there.</param>
    private void Watch(WorldObject player, bool isFirst)
    {
        if (!view.IsAlive())
            return;
        // At the beginning of another fight, the player may still be turned to the last partner, who doesn't exist any more.
        var opponent = player.Get<LookUpEnemysCS>().Alive()?.enemyCombatant?.SpawnedObject.Alive()
            ?? FindPartners().Find(static one => one.SpawnedObject.IsAlive())?.SpawnedObject;
        // A fallen opponent no longer counts as a partner, but the camera still shows him.
        (view.Follow, view.LookAt) = (player.Transform, opponent.Alive()?.Transform ?? view.LookAt);
        if (view.LookAt is { } body)
            partner = (body.Position, body.Rotation);
        if (!isFirst)
            return;
        heading = Camera.Main.Alive()?.Transform.EulerAngles.Y ?? 0;
        view.Transform.Position = player.Transform.Position + Vector3.Transform(view.Offset, Transform.Rotation);
    }
}
