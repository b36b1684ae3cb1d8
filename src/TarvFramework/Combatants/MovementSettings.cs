namespace TarvFramework;

/// <summary>How fast a combatant moves, in world units per second.</summary>
public class MovementSettings : BaseData
{
    // Bounds of all three speeds.

    /// <summary>The slowest that he ever goes, in units a second; the next field is the fastest.</summary>
    public float min = 1;

    /// <summary>The fastest that he ever goes, in units a second.</summary>
    public float max = 10;

    /// <summary>His speed is measured by how far he has really come; otherwise his mover tells it.</summary>
    public bool usePositionChange;

    /// <summary>How fast he walks, in units a second.</summary>
    public FloatValue walkSpeed = new(3);

    /// <summary>How fast he runs, in units a second.</summary>
    public FloatValue runSpeed = new(6);

    /// <summary>How fast he sprints, in units a second.</summary>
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
