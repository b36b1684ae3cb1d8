namespace TarvFramework;

/// <summary>
/// The speeds at which a combatant moves, in units per second. They are calculated again when the combatant's status changes. After any other
/// change, call <see cref="Combatant.UpdateMoveSpeed"/>.
/// </summary>
public class MovementSettings : BaseData
{
    /// <summary>Minimum for the combatant's walking, running and sprinting speed, including bonuses, in units per second.</summary>
    public float min = 1;

    /// <summary>Maximum for the combatant's walking, running and sprinting speed, including bonuses, in units per second.</summary>
    public float max = 10;

    /// <summary>
    /// Whether the combatant's current speed is measured by changes of position. Otherwise the
    /// component that moves the combatant reports it.
    /// </summary>
    public bool usePositionChange;

    /// <summary>The combatant's walking speed before bonuses, in units per second.</summary>
    public FloatValue walkSpeed = new(3);

    /// <summary>The combatant's running speed before bonuses, in units per second.</summary>
    public FloatValue runSpeed = new(6);

    /// <summary>The combatant's sprinting speed before bonuses, in units per second.</summary>
    public FloatValue sprintSpeed = new(9);

    public float GetWalkSpeed(Combatant combatant) => Limit(walkSpeed.GetValue(combatant, combatant) + combatant.Status.GetWalkBonus());

    public float GetRunSpeed(Combatant combatant) => Limit(runSpeed.GetValue(combatant, combatant) + combatant.Status.GetRunBonus());

    public float GetSprintSpeed(Combatant combatant) => Limit(sprintSpeed.GetValue(combatant, combatant) + combatant.Status.GetSprintBonus());

    private float Limit(float speed)
    {
        ValueHelper.Limit(ref speed, min, max);
        return speed;
    }
}
