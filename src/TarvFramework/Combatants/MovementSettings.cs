namespace TarvFramework;

/// <summary>How fast a combatant moves, in world units per second.</summary>
public class MovementSettings : BaseData
{
    // Bounds of all three speeds.
    public float min = 1;
    public float max = 10;

    /// <summary>His speed is measured by how far he has really come; otherwise his mover tells it.</summary>
    public bool usePositionChange;
    public FloatValue walkSpeed = new(3);
    public FloatValue runSpeed = new(6);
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
