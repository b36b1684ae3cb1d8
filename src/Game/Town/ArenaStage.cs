using Halden;
using TarvFramework;

/// <summary>On an arena: shows what belongs to its fights alone, like their camera.</summary>
public class ArenaStage : Script
{
    public WorldObject[] inFight = [];

    private BattleComponent? arena;

    protected override void WhenCreated() => arena = WorldObject.Get<BattleComponent>();

    protected override void EveryFrame()
    {
        var isFighting = arena.IsAlive() && Tarv.Battle.BattleArena == arena;
        foreach (var thing in inFight)
            if (thing.IsAlive() && thing.Active != isFighting)
                thing.Active = isFighting;
    }
}
