using Halden;

/// <summary>Attached to the object that receives the player's strokes on the screen: passes each finished stroke on to the pupil.</summary>
public class StrokeReader : Script
{
    public DojoPupil? pupil;

    private void AttackAngle(float angle) => pupil.Alive()?.Cut(angle);
}
