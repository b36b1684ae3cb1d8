namespace Halden;

internal sealed partial class PhysicsSpace
{
    private void StepFlat(float seconds) { }
}
