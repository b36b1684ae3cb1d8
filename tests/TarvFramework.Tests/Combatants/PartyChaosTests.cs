/*
 * Runs 200 random actions on a party of three and regularly checks two things: that the number of
 * equipment pieces stays the same, and that neither a status reset nor a load changes the saved
 * state. Act performs one action on one member, Settle lets the consequences play out, and State
 * turns the party into text for comparison. Settle must run before the state is recorded, or
 * effects still pending would look like differences.
 */
using System;
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

/// <summary>
/// Lets members of a party equip things, learn, join and leave at random. Equipment comes off when
/// its wearer no longer meets its requirements.
/// </summary>
public class PartyChaosTests
{
    /// <summary>
    /// These numbers are positions in the lists built by Start, except for Parts and Pieces, which
    /// are the lengths of the part and armor lists. They have to be changed together with those
    /// lists.
    /// </summary>
    private const int Glow = 0, Burden = 1, Cook = 1, Parts = 3, Pieces = 6;

    /// <summary>
    /// The settings are entangled so that one change triggers others. The class itself does not
    /// offer part 0, so Ring and Band can only be worn while a passive ability or the Muff adds
    /// that part. The Gauntlet needs strength above 55 but also brings Burden, which works against
    /// strength.
    /// </summary>
    private static World Start() => new Fighters
    {
        Effects = () => [new("Glow") { stackable = EffectStacking.Enabled, bonus = More(Strength, 5) }, new("Burden") { condition = [new() { statusID = Strength, value = new(-9), setter = ValueSetter.Value }] }],
        Abilities = () => [new("Strike"), Passive("Cook", LevelUpType.Auto, Glow), Passive("Carry", LevelUpType.None, Burden), Passive("Sing", LevelUpType.None, Glow)],
        Items = () => [new("Charm")],
        Parts = () => [new("Finger"), new("Hand"), new("Other hand")],
        Armors = () =>
        [
            Piece("Ring", new() { equipmentAbility = [new() { abilityID = 2, abilityLevel = 2 }] }, null, 0),
            Piece("Band", new() { autoEffects = Gives(Glow), useDurability = true, maxDurability = new(9) }, new() { statusNeeded = StatusNeeded.Ability, selectionID = Cook }, 0),
            Piece("Glove", new() { bonus = More(Strength, 20) }, new() { statusNeeded = StatusNeeded.Inventory, itemCheck = new() { quantity = 1 } }, 1, 2),
            Piece("Gauntlet", new() { autoEffects = Gives(Burden, Glow) }, new() { selectionID = Strength, value = 55, comparison = ValueCheck.IsGreater }, 1, 2),
            Piece("Muff", new() { bonus = More(MaxHealth, 50), addEquipmentPart = [0] }, new() { statusNeeded = StatusNeeded.StatusEffect, applied = true }, 1, 2),
            Piece("Bead", new(), null, 2),
        ],
        Class = trade => trade.equipment = new() { equipPart = [false, true, true], armor = [.. Enumerable.Repeat(true, Pieces)] },
    }.Start();

    private static BonusSettings More(int statusID, int bonus) => new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = statusID, bonus = bonus }] } };

    private static AutoEffects Gives(params int[] effects) => new() { effect = Array.ConvertAll(effects, static id => new StatusEffectCast { effectID = id, effectCast = EffectCast.Add }) };

    private static Ability Passive(string name, LevelUpType type, int effectID) => new(name)
    {
        useableIn = UseableIn.None, lvlType = type, expID = Experience,
        level = [new() { passive = new() { bonus = More(MaxHealth, 10), addEquipmentPart = [0] } }, new() { lvlPoints = 10, passive = new() { autoEffects = Gives(effectID) } }],
    };

    /// <summary>
    /// Turns the listed part numbers into one flag per part: 1 and 2 become false, true, true.
    /// </summary>
    private static Armor Piece(string name, EquipmentLevel level, BaseStatusRequirement? needs, params int[] parts) => new(name)
    {
        equipPart = [.. Enumerable.Range(0, Parts).Select(parts.Contains)], equipType = name == "Muff" ? EquipType.Multi : EquipType.Single, level = [level],
        equipRequirements = new() { autoUnequip = true, statusRequirement = needs == null ? [] : [new() { status = needs }] },
    };

    private static Group Party => Tarv.Game.ActiveGroup;

    private static Combatant[] Everybody => [.. Party.GetGroup(), .. Party.GetInactiveGroup()];

    [Fact]
    public void NoPieceIsLostAndLoadingChangesNothing()
    {
        using var world = Start();
        // The fixed seed repeats the same sequence of actions, so a failure can be reproduced.
        var random = new Random(5);
        for (var i = 0; i < 3; i++)
        {
            var one = Make();
            for (var id = 0; id < Pieces; id++)
                one.Inventory.AddWhole(new EquipShortcut(EquipSet.Armor, id, 1, 1));
            Party.Join(one);
        }
        Party.Inventory.Add(new ItemShortcut(0, 1));
        for (var step = 0; step < 200; step++)
        {
            Act(random, Party.GetGroup()[random.Next(Party.Size)]);
            if (step % 5 != 0)
                continue;
            Settle();
            var (saved, state) = (Tarv.Game.PlayerHandler.SaveGame(), State());
            // Three members bring six pieces each, so bag and worn pieces must add up to 18.
            // Inactive members need not be counted, since they take everything off before they
            // leave.
            Assert.Equal(3 * Pieces,
                Party.Inventory.GetEquipmentByPart(-1, weapons: false).Sum(piece => piece.Quantity) + Party.GetGroup().Sum(member => member.Equipment.GetWorn(-1).Count));
            // A reset followed by settling must lead back to the same state, so nothing may depend
            // on the order in which effects first arrived.
            foreach (var member in Everybody)
                member.Status.ResetStatus(true);
            Settle();
            Assert.Equal(state, State());
            Tarv.Game.PlayerHandler.LoadGame(saved);
            Assert.Equal(state, State());
        }
    }

    private static void Act(Random random, Combatant one)
    {
        var (id, part) = (random.Next(1, 4), random.Next(Parts));
        switch (random.Next(10))
        {
            case < 4 when one.Inventory.GetEquipmentByPart(-1, weapons: false) is { Count: > 0 } pieces:
                one.Equipment.Equip(random.Next(-1, Parts), pieces[random.Next(pieces.Count)], one.Inventory);
                break;
            case 4:
                one.Equipment.Unequip(part, one.Inventory, reset: true);
                break;
            // The guard itself does the learning. If Learn returns true, the case does not match
            // and control goes on to the default, which also lets an inactive member join. Only a
            // refused Learn leads to Forget.
            case 5 when !one.Abilities.Learn(id, random.Next(1, 3)):
                one.Abilities.Forget(id);
                break;
            case 6 when !Party.Abilities.Learn(id, random.Next(1, 3)):
                Party.Abilities.Forget(id);
                break;
            case 7:
                one.Equipment[part].Equipment?.ChangeDurability(one, random.Next(-9, 9), SimpleOperator.Add);
                break;
            case 8:
                one.Status[Experience].AddValue(1);
                break;
            // The last member never leaves, so picking a random member always has somebody to
            // choose from.
            case 9 when Party.Size > 1:
                one.Equipment.UnequipAll(one.Inventory);
                Party.Leave(one);
                break;
            default:
                Party.Join(Party.GetInactiveGroup().FirstOrDefault());
                break;
        }
    }

    /// <summary>Updates all members several times, since one change can cause others.</summary>
    private static void Settle()
    {
        for (var i = 0; i < 4; i++)
            foreach (var member in Everybody)
                member.Tick(0, 0);
    }

    /// <summary>
    /// Comparing the saved XML covers whatever the party writes, including the order of its
    /// entries.
    /// </summary>
    private static string State() => Tarv.Game.PlayerHandler.SaveGame().GetDataFile("party", false).GetXML();
}
