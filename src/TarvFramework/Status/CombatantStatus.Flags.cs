using System;

namespace TarvFramework;

// The behaviour that status effects prevent or force, for example attacking. Each field counts the effects that do so,
// since the behaviour only becomes normal again when the last of them has ended.
public partial class CombatantStatus
{
    private int stopMove;
    private int stopMovement;
    private int autoAttack;
    private int attackAllies;
    private int blockAttack;
    private int blockAbilities;
    private int blockItems;
    private int blockDefend;
    private int blockEscape;
    private int blockEquipmentChange;
    private int blockCommand;
    private int reflectAbilities;
    private int noTurnOrderChange;
    private int noTurnRemove;
    private int forceAIControlled;

    /// <param name="change">1 when an effect has begun, −1 when it has ended.</param>
    public void ChangeEffectCounters(StatusEffectSetting definition, int change)
    {
        Count(ref stopMove, definition.stopMove);
        Count(ref stopMovement, definition.stopMovement);
        Count(ref autoAttack, definition.autoAttack);
        Count(ref attackAllies, definition.attackAllies);
        Count(ref blockAttack, definition.blockAttack);
        Count(ref blockAbilities, definition.blockAbilities);
        Count(ref blockItems, definition.blockItems);
        Count(ref blockDefend, definition.blockDefend);
        Count(ref blockEscape, definition.blockEscape);
        Count(ref blockEquipmentChange, definition.blockEquipmentChange);
        Count(ref blockCommand, definition.blockCommand);
        Count(ref reflectAbilities, definition.reflectAbilities);
        Count(ref noTurnOrderChange, definition.noTurnOrderChange);
        Count(ref noTurnRemove, definition.noTurnRemove);
        Count(ref forceAIControlled, definition.forceAIControlled);

        void Count(ref int counter, bool isSet) => counter += isSet ? change : 0;
    }

    /// <summary>
    /// Whether the combatant can't perform any action. Such a combatant can still walk, unless <see cref="StopMovement"/> is true.
    /// </summary>
    public bool StopMove => stopMove > 0;

    /// <summary>Whether the combatant can't walk.</summary>
    public bool StopMovement => stopMovement > 0;

    public bool AutoAttack => autoAttack > 0;

    public bool AttackAllies => attackAllies > 0;

    public bool Reflect => reflectAbilities > 0;

    public bool NoTurnOrderChange => noTurnOrderChange > 0;

    public bool NoTurnRemove => noTurnRemove > 0;

    public bool ForceAIControlled => forceAIControlled > 0;

    public bool BlockAttack => StopMove || blockAttack > 0;

    public bool BlockAbilities => StopMove || blockAbilities > 0;

    public bool BlockItems => StopMove || blockItems > 0;

    public bool BlockEquipmentChange => StopMove || blockEquipmentChange > 0;

    public bool BlockCommand => StopMove || blockCommand > 0;

    public bool BlockDefend => owner.Battle.DelayTime > 0 || StopMove || blockDefend > 0;

    public bool BlockEscape => owner.Battle.DelayTime > 0 || StopMove || blockEscape > 0;

    /// <summary>Called with 1 when the combatant begins a cast during which they can't walk, and with −1 when that cast ends.</summary>
    public void ChangeStopMovement(int add) => stopMovement = Math.Max(0, stopMovement + add);

    public bool IsAbilityTypeBlocked(int typeID) => BlockAbilities || effect.Exists(applied => applied.Setting.IsAbilityTypeBlocked(typeID));

    public bool IsAbilityUseBlocked(int abilityID, int typeID)
    {
        if (BlockAbilities)
            return true;
        foreach (var applied in effect)
            if (applied.Setting.IsAbilityUseBlocked(abilityID, typeID))
                return true;
        return false;
    }

    public bool IsItemTypeBlocked(int typeID) => BlockItems || effect.Exists(applied => applied.Setting.IsItemTypeBlocked(typeID));

    public bool IsItemUseBlocked(int itemID, int typeID) => BlockItems || effect.Exists(applied => applied.Setting.IsItemUseBlocked(itemID, typeID));

    public bool IsAttackChangesBlocked() => effect.Exists(static applied => applied.Setting.blockChangesAttacks);

    public bool IsAbilityChangesBlocked(int abilityID, int typeID) =>
        effect.Exists(applied => applied.Setting.IsAbilityChangesBlocked(abilityID, typeID));

    public bool IsItemChangesBlocked(int itemID, int typeID) => effect.Exists(applied => applied.Setting.IsItemChangesBlocked(itemID, typeID));
}
