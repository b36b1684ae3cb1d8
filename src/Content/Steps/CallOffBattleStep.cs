namespace TarvFramework.Events.Steps;

/// <summary>
/// Calls off the battle that this event begins, and removes all fighters except the player from the scene. "End Battle" has no effect in such
/// an event, since the battle isn't running yet.
/// </summary>
[TarvEditorHelp("Call Off Battle"), TarvNodeInfo("Battle/Battle")]
public class CallOffBattleStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        var player = Tarv.Game.ActiveGroup.Leader;
        for (var side = 0; side < 3; side++)
        {
            // The event keeps its fighters registered until it ends. Without this, they would still be known to the game afterwards.
            (baseEvent as BattleStartEvent)?.UnlockCombatants(side);
            foreach (var fighter in baseEvent.GetActorCombatant(side))
                if (fighter != player)
                    fighter.DestroyPrefab();
        }
        Tarv.Battle.ClearBattle();
    }
}
