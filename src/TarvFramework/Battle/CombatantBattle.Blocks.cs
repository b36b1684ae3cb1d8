using System;
using System.Collections.Generic;

namespace TarvFramework;

// Abilities and items that the combatant can't use again yet, and abilities that the combatant has only for a while.
public partial class CombatantBattle
{
    private readonly List<UseBlock> reuseBlocks = [];

    /// <summary>How long the combatant keeps temporary abilities, with at most one entry for each ability.</summary>
    private readonly List<RemoveTemporaryAbility> temporaryAbilities = [];

    public void AddUseBlock(UseBlock block) => reuseBlocks.Add(block);

    public void RemoveUseBlock(UseBlockType type, int id) => RemoveUseBlocks(block => IsOf(block, type) && block.ID == id);

    public void ClearUseBlock(UseBlockType type) => RemoveUseBlocks(block => IsOf(block, type));

    private static bool IsOf(UseBlock block, UseBlockType type) => type == UseBlockType.Ability ? block.IsAbility : block.IsItem;

    private void RemoveUseBlocks(Predicate<UseBlock> isMeant)
    {
        if (reuseBlocks.RemoveAll(isMeant) > 0)
            owner.FireChanged();
    }

    public bool IsReuseBlocked(UseBlockType type, int id) => FindUseBlock(type, id) != null;

    /// <summary>Returns for how many turns or seconds an ability or item is still blocked, or an empty text if it isn't blocked.</summary>
    public string GetReuseTimeText(UseBlockType type, int id, int decimals) => FindUseBlock(type, id)?.GetReuseTimeText(decimals) ?? "";

    private UseBlock? FindUseBlock(UseBlockType type, int id)
    {
        foreach (var block in reuseBlocks)
            if (block.IsBlocked(type, id))
                return block;
        return null;
    }

    /// <summary>Adds the time after which a temporary ability is removed. Replaces an earlier time for the same ability.</summary>
    public void AddAutoRemoveTemporaryAbility(RemoveTemporaryAbility remove)
    {
        var place = temporaryAbilities.FindIndex(other => other.ID == remove.ID);
        if (place >= 0)
            temporaryAbilities[place] = remove;
        else
            temporaryAbilities.Add(remove);
    }

    public void RemoveAutoRemoveTemporaryAbility(int abilityID)
    {
        var place = temporaryAbilities.FindIndex(other => other.ID == abilityID);
        if (place >= 0)
            temporaryAbilities.RemoveAt(place);
    }

    public void ClearAutoRemoveTemporaryAbility() => temporaryAbilities.Clear();

    /// <summary>Counts down the combatant's cooldowns and all other times that are measured in seconds.</summary>
    /// <param name="battleTime">Seconds of battle time since the last call.</param>
    /// <returns>True if the cooldown of an ability or item has just ended.</returns>
    public bool Tick(float battleTime)
    {
        var canUseAgain = false;
        // A foreach loop would fail here: when a block or an ability ends, listeners are notified, and they can change both lists.
        for (var i = 0; i < reuseBlocks.Count;)
            if (reuseBlocks[i].ReduceTime(battleTime, owner))
            {
                reuseBlocks.RemoveAt(i);
                canUseAgain = true;
            }
            else
                i++;
        for (var i = 0; i < temporaryAbilities.Count;)
            if (temporaryAbilities[i].ReduceTime(battleTime))
                TakeTemporaryAbility(i);
            else
                i++;
        CountDownDelay(battleTime);
        TickActionTime();
        return canUseAgain;
    }

    /// <summary>
    /// Counts down the cooldowns and temporary abilities that last for a number of turns. Returns whether a cooldown has just ended.
    /// </summary>
    private bool CountDownTurn()
    {
        var canUseAgain = false;
        for (var i = 0; i < reuseBlocks.Count;)
            if (reuseBlocks[i].ReduceTurn(owner))
            {
                reuseBlocks.RemoveAt(i);
                canUseAgain = true;
            }
            else
                i++;
        for (var i = 0; i < temporaryAbilities.Count;)
            if (temporaryAbilities[i].ReduceTurn())
                TakeTemporaryAbility(i);
            else
                i++;
        return canUseAgain;
    }

    private void TakeTemporaryAbility(int place)
    {
        var removal = temporaryAbilities[place];
        temporaryAbilities.RemoveAt(place);
        removal.Remove(owner);
    }

    /// <summary>
    /// Called at the end of a battle. Ends the cooldowns and removes the temporary abilities whose duration is measured in turns.
    /// </summary>
    /// <returns>Whether any cooldown has ended.</returns>
    private bool EndWithBattle()
    {
        var canUseAgain = reuseBlocks.RemoveAll(static block => block.IsRemoveOnBattleEnd()) > 0;
        for (var i = temporaryAbilities.Count - 1; i >= 0; i--)
            if (i < temporaryAbilities.Count && temporaryAbilities[i].IsRemoveOnBattleEnd())
                TakeTemporaryAbility(i);
        return canUseAgain;
    }
}
