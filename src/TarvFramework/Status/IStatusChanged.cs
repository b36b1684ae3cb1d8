/*
 * Offers two ways to learn of changes to a combatant: delegates for single kinds of change, and an
 * interface for listeners that follow many. The interface's default bodies pass on only the
 * combatant, so ids and amounts are lost on the way to StatusChanged. A class that implements a
 * specific method replaces its default body, and StatusChanged is then no longer called for that
 * kind of change unless the class does so itself.
 */
namespace TarvFramework;

public delegate void StatusValueChanged(Combatant combatant, int id, int change);

public delegate void StatusEffectChanged(Combatant combatant, int id);

/// <summary>
/// Fits the interface's methods for both attack and defence attributes. The arguments don't show
/// which kind is meant, so one handler can't serve both and tell them apart.
/// </summary>
public delegate void AttributeChanged(Combatant combatant, int id, int subID, float change);

public delegate void DefenceAttributeIDChanged(Combatant combatant, int id, int subID);

/// <summary>Called with the new level when the combatant's own level or class level has changed.</summary>
public delegate void LevelChanged(Combatant combatant, int level);

/// <summary>
/// Implemented by classes that have to know when a combatant's status changes. Only
/// <see cref="StatusChanged"/> has to be implemented: by default, all other methods call it.
/// </summary>
public interface IStatusChanged
{
    /// <summary>
    /// Receives no hint of what changed, so implementations have to read the current state from the
    /// combatant.
    /// </summary>
    void StatusChanged(Combatant combatant);

    void AttackAttributeChanged(Combatant combatant, int id, int subID, float change) => StatusChanged(combatant);

    void DefenceAttributeChanged(Combatant combatant, int id, int subID, float change) => StatusChanged(combatant);

    void DefenceAttributeIDChanged(Combatant combatant, int id, int subID) => StatusChanged(combatant);

    /// <summary>
    /// By default, a call with id 3 and change −20 arrives as StatusChanged(combatant), without
    /// either number.
    /// </summary>
    void StatusValueChanged(Combatant combatant, int id, int change) => StatusChanged(combatant);

    void StatusEffectChanged(Combatant combatant, int id) => StatusChanged(combatant);

    void LevelChanged(Combatant combatant, int level) => StatusChanged(combatant);

    /// <summary>
    /// Has the same parameters as LevelChanged; only the choice of method tells a class level from
    /// the combatant's own.
    /// </summary>
    void ClassLevelChanged(Combatant combatant, int level) => StatusChanged(combatant);

    void ClassChanged(Combatant combatant, int id) => StatusChanged(combatant);

    void AbilitiesChanged(Combatant combatant) => StatusChanged(combatant);

    void EquipmentChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantGroupChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantInventoryChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantBattleStateChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantActionStateChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantCastingStateChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantChoosingStateChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantTurnStateChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantGridMoveRangeChanged(Combatant combatant) => StatusChanged(combatant);

    void CombatantResearchChanged(Combatant combatant) => StatusChanged(combatant);

    /// <summary>
    /// A method added to this interface needs a default body too, or classes that implement only
    /// StatusChanged no longer compile.
    /// </summary>
    void CombatantAIChanged(Combatant combatant) => StatusChanged(combatant);
}
