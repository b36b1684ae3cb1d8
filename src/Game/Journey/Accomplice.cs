using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an opponent on the road: if the player comes with a companion who fights, an accomplice joins this opponent, and they fight in
/// another arena.
/// </summary>
public class Accomplice : Script
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>The object with the arena for fights with the accomplice. These fights take turns.</summary>
    public WorldObject? arena;

    /// <summary>Decides as soon as the player's group is complete: it is loaded after the scene, and its hidden members join even later.</summary>
    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { } opponent || Tarv.SaveGame.IsLoading)
            return;
        var group = Tarv.Game.ActiveGroup;
        if (group.GetMember((int)CombatantID.Companion) is { } friend && group.IsHiddenMember(friend))
            return;
        Enabled = false;
        if (group.IsBattleMember((int)CombatantID.Companion))
            Join(opponent);
    }

    private void Join(Combatant opponent)
    {
        if (opponent.Component.Alive()?.addCombatantComponent.Alive() is not { } fights)
            return;
        (fights.battleType, fights.battleComponentObject) = (BattleSystemType.TurnBased, arena);
        opponent.Group.BattleType = BattleSystemType.TurnBased;
        var accomplice = new CombatantGroupMember { id = combatantID }.Create(opponent.Group);
        opponent.Group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        accomplice?.Component.Alive()?.addCombatantComponent = fights;
        accomplice?.SpawnedObject.Alive()?.Add<Mood>().font = WorldObject.Get<Mood>().Alive()?.font;
    }
}
