using Halden;
using TarvFramework;

/// <summary>On an arena: shows what belongs to its fights alone, like their camera, which takes the place of the walker's.</summary>
public class ArenaStage : Script
{
    public WorldObject[] inFight = [];

    private BattleComponent? arena;
    private bool wasFighting;

    protected override void WhenCreated() => arena = WorldObject.Get<BattleComponent>();

    protected override void EveryFrame()
    {
        var isFighting = arena.IsAlive() && Tarv.Battle.BattleArena == arena;
        if (isFighting == wasFighting)
            return;
        wasFighting = isFighting;
        foreach (var thing in inFight)
            thing.Alive()?.Active = isFighting;
        Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.Enabled = !isFighting;
    }
}
