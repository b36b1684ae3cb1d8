using Halden;
using TarvFramework;

/// <summary>On an arena: shows what belongs to its fights alone, like their camera, which takes the place of the walker's.</summary>
public class ArenaStage : Script
{
    public WorldObject[] inFight = [];

    protected BattleComponent? arena;

    /// <summary>Whoever steps over it has to fight.</summary>
    private Collider? threshold;

    protected bool IsFighting { get; private set; }

    private bool IsPlayerOutside => Tarv.Initialized && !Tarv.SaveGame.IsLoading && threshold.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player
        && !threshold.Bounds.Contains(player.Transform.Position with { Y = threshold.Bounds.Center.Y });

    protected override void WhenCreated()
    {
        (arena, threshold) = (WorldObject.Get<BattleComponent>(), WorldObject.Get<Collider>());
        // Whose journey goes on in the ring where he has fought last doesn't step into it.
        if (threshold.IsAlive())
            arena.Alive()?.Enabled = false;
    }

    protected override void EveryFrame()
    {
        if (arena is { Enabled: false } && IsPlayerOutside)
            arena.Enabled = true;
        var isFighting = arena.IsAlive() && Tarv.Battle.BattleArena == arena;
        if (isFighting == IsFighting)
            return;
        IsFighting = isFighting;
        foreach (var thing in inFight)
            thing.Alive()?.Active = isFighting;
        Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.Enabled = !isFighting;
    }
}

/// <summary>
/// On an arena where one fights by strokes: the player moves and is seen as in a duel, and who steps out of the ring has left
/// the fight.
/// </summary>
public class SwordRing : ArenaStage
{
    /// <summary>Metres.</summary>
    public float radius = 6;

    /// <summary>Stays behind the player and sees his opponent.</summary>
    public VirtualCamera? view;

    private bool isDuelling;

    protected override void EveryFrame()
    {
        base.EveryFrame();
        if (Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var isDuelling = IsFighting && Tarv.Battle.InBattle;
        if (isDuelling != this.isDuelling)
            Lead(player, isDuelling);
        if (isDuelling)
            Watch(player);
    }

    protected override void WhenDestroyed() => LessonHint.End();

    private void Lead(WorldObject player, bool isDuelling)
    {
        this.isDuelling = isDuelling;
        Tarv.Control.EnablePlayerControls(!isDuelling);
        if (isDuelling)
        {
            player.GetOrAdd<CNCameraRelativeSetup>();
            return;
        }
        Destroy(player.Get<CNCameraRelativeSetup>());
        LessonHint.End();
        // Fights in real time don't count by themselves.
        if (arena.Alive()?.Outcome == BattleOutcome.Victory)
            Tarv.Statistic.BattleWon();
    }

    private void Watch(WorldObject player)
    {
        if (view.IsAlive())
            (view.Follow, view.LookAt) = (player.Transform, player.Get<LookUpEnemysCS>().Alive()?.enemyCombatant?.SpawnedObject.Alive()?.Transform);
        if (VectorHelper.Distance(player.Transform.Position, Transform.Position, ignoreHeightDistance: true) > radius)
            Tarv.Battle.EndBattle(BattleOutcome.Escape);
    }
}
