namespace TarvFramework;

/// <summary>The speeds at which a combatant moves, in units per second.</summary>
public class MovementSettings : BaseData
{
    // Limits for the walking, running and sprinting speed.

    /// <summary>The combatant's minimum speed, whatever their bonuses, in units per second.</summary>
    public float min = 1;

    /// <summary>The combatant's maximum speed, whatever their bonuses, in units per second.</summary>
    public float max = 10;

    /// <summary>
    /// Whether the combatant's speed is calculated from the changes of position, instead of being
    /// reported by the component that moves the combatant.
    /// </summary>
    public bool usePositionChange;

    /// <summary>The combatant's speed when walking, in units per second.</summary>
    public FloatValue walkSpeed = new(3);

    /// <summary>The combatant's speed when running, in units per second.</summary>
    public FloatValue runSpeed = new(6);

    /// <summary>The combatant's speed when sprinting, in units per second.</summary>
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
