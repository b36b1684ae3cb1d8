using System.Numerics;
using Content;
using Halden;

// Light taps. If a finger's movement is too small or too slow for a cut, the player taps with his blade when the finger is lifted.
public partial class SwipeAttack
{
    /// <summary>
    /// The finger's current movement, which may become a light tap: the direction (in degrees) and speed (in pixels per
    /// second) of its fastest part, and its length in pixels.
    /// </summary>
    [NotStored] public float AtkAngleforRX, AtkSpeedforRX, AtkLengthforRX;

    public void TarvKakeAttack() => keys.Hold(InputKeyID.Kake);

    private void MeasureLightTap(Swipe report)
    {
        if (IsInZone(report.Start) && report.Speed >= AtkSpeedforRX)
            (AtkSpeedforRX, AtkAngleforRX) = (report.Speed, report.Angle);
    }

    /// <summary>
    /// Called when the finger is lifted. Whether the player taps with his blade is decided in the next frame,
    /// because a cut by the same touch is reported only then.
    /// </summary>
    private void EndLightTap(Finger touch)
    {
        AtkLengthforRX = Vector2.Distance(fingers[touch.Id].Began, touch.Position);
        CallLater(nameof(TryLightTap), 0);
    }

    private void TryLightTap()
    {
        var tap = new SwordStroke(AtkAngleforRX, AtkLengthforRX, AtkSpeedforRX);
        AtkSpeedforRX = 0;
        var wasCut = tap.Speed >= AtkOnSpeed && tap.Length >= AtkFireLength;
        if (wasCut || !IsFree || !MyAnim.IsAlive())
            return;
        MyAnim.SetLayerWeight(StanceLayer, 0);
        WriteStroke(MyAnim, tap);
        if (MyAnim.IsInState("KakeHitNew") && MyCombatant?.Status.IsEffectSet((int)StatusEffectID.MayRiposte) != true)
            MyAnim.SetFloat(kakeHitId, SetAttackAngleID(tap.Angle));
        else if (!MyAnim.IsInState("DaiGiri"))
            MyAnim.SetFloat(atkId, SetAttackAngleID(tap.Angle));
        TarvKakeAttack();
        BreakSwordLock();
    }
}
