using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an opponent on the road: if the player has a companion who fights, an accomplice joins this opponent, and they fight in
/// another arena.
/// </summary>
public class Accomplice : Script
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>The object with the arena for fights with the accomplice. These fights take turns.</summary>
    public WorldObject? arena;

    protected override void EveryFrame()
    {
        // The player's group is loaded only after the scene. The companion can also join it later, and mustn't help in a fight by strokes.
        if (Tarv.SaveGame.IsLoading || Tarv.Control.InBattle || !Tarv.Game.ActiveGroup.IsBattleMember((int)CombatantID.Companion)
            || ComponentHelper.GetCombatant(WorldObject) is not { } opponent || opponent.Component.Alive()?.addCombatantComponent.Alive() is not { } fights)
            return;
        Enabled = false;
        (fights.battleType, fights.battleComponentObject) = (BattleSystemType.TurnBased, arena);
        opponent.Group.BattleType = BattleSystemType.TurnBased;
        var accomplice = new CombatantGroupMember { id = combatantID }.Create(opponent.Group);
        opponent.Group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        accomplice?.Component.Alive()?.addCombatantComponent = fights;
        accomplice?.SpawnedObject.Alive()?.Add<Mood>().font = WorldObject.Get<Mood>().Alive()?.font;
    }
}
