/*
 * Lists which combatants fight together, by ID only; their health, attacks and AI come from the
 * settings in Combatants.
 */
using TarvFramework;

namespace Content;

internal sealed class CombatantGroups : SectionContent<CombatantGroupsSettings>
{
    /// <summary>
    /// A group may name the same combatant twice: BoardPupils has three members but only two
    /// settings, so a change to BoardPupil affects both its first and its last member.
    /// </summary>
    protected override void Fill(CombatantGroupsSettings section) => section.data = ById<CombatantGroupID, CombatantGroup>(new()
    {
        [CombatantGroupID.Player] = new("Player") { member = [new() { id = (int)CombatantID.Swordsman }] },
        [CombatantGroupID.Pupils] = new("Pupils") { member = [new() { id = (int)CombatantID.Pupil }, new() { id = (int)CombatantID.PupilWithTwoBlades }] },
        [CombatantGroupID.SparringPartner] = new("Sparring partner") { member = [new() { id = (int)CombatantID.SparringPartner }] },
        [CombatantGroupID.BoardPupils] = new("Pupils on the board")
        {
            member = [new() { id = (int)CombatantID.BoardPupil }, new() { id = (int)CombatantID.BoardLancer }, new() { id = (int)CombatantID.BoardPupil }],
        },
        [CombatantGroupID.Watch] = new("Watch") { member = [new() { id = (int)CombatantID.Watchman }, new() { id = (int)CombatantID.WatchBoy }] },
    });
}
