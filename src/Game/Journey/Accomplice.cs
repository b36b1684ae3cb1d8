using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an opponent on the road: as long as the player has a companion who fights, an accomplice goes with this opponent, and they
/// fight in another arena.
/// </summary>
public class Accomplice : Script
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>The object with the arena for fights with the accomplice. These fights take turns.</summary>
    public WorldObject? arena;

    /// <summary>The accomplice; null while the opponent is alone.</summary>
    private Combatant? accomplice;

    /// <summary>How and where the opponent fights when he is alone.</summary>
    private (BattleSystemType Type, WorldObject? Arena) alone;

    /// <summary>
    /// Checks again in every frame who is needed. The player's group is loaded only after the scene, and the player can change his mind in his
    /// journal.
    /// </summary>
    protected override void EveryFrame()
    {
        if (Tarv.SaveGame.IsLoading || Tarv.Control.InBattle
            || Tarv.Game.ActiveGroup.IsBattleMember((int)CombatantID.Companion) == (accomplice != null)
            || ComponentHelper.GetCombatant(WorldObject) is not { } opponent || opponent.Component.Alive()?.addCombatantComponent.Alive() is not { } fights)
            return;
        if (accomplice == null)
            Join(opponent, fights);
        else
            Leave(opponent, fights);
    }

    private void Join(Combatant opponent, AddCombatant fights)
    {
        accomplice = new CombatantGroupMember { id = combatantID }.Create(opponent.Group);
        if (accomplice == null)
        {
            // The project has no such combatant. Otherwise, the warning about it would be repeated in every frame.
            Enabled = false;
            return;
        }
        alone = (fights.battleType, fights.battleComponentObject);
        Fight(opponent, fights, BattleSystemType.TurnBased, arena);
        opponent.Group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        accomplice.Component.Alive()?.addCombatantComponent = fights;
        accomplice.SpawnedObject.Alive()?.Add<Mood>().font = WorldObject.Get<Mood>().Alive()?.font;
        if (accomplice.MoveAI.Alive() is { } mind && opponent.Variables.GetBool(GameVariables.Truce))
            StartRoutine(KeepTruce(opponent, accomplice, mind));
    }

    /// <summary>
    /// Makes the accomplice leave the player alone as long as the opponent does. Otherwise, he would attack a player who has just run away
    /// from the opponent.
    /// </summary>
    private static IEnumerator<Wait> KeepTruce(Combatant opponent, Combatant accomplice, MoveAIComponent mind)
    {
        MeetingPlace.SetTruce(accomplice, mind, true);
        while (opponent.Variables.GetBool(GameVariables.Truce))
            yield return Wait.Frame;
        MeetingPlace.SetTruce(accomplice, mind, false);
    }

    private void Leave(Combatant opponent, AddCombatant fights)
    {
        opponent.Group.Remove(accomplice, setGroup: true, destroyObject: true);
        accomplice = null;
        Fight(opponent, fights, alone.Type, alone.Arena);
    }

    private static void Fight(Combatant opponent, AddCombatant fights, BattleSystemType type, WorldObject? arena)
    {
        (fights.battleType, fights.battleComponentObject) = (type, arena);
        opponent.Group.BattleType = type;
    }
}
