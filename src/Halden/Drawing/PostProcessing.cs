namespace Halden;

/// <summary>
/// Attached to a camera: applies the effects of a profile to the camera's image. The profile can
/// be replaced at any time; null for no effects.
/// </summary>
public sealed class PostProcessing : Component
{
    public LookProfile? profile;
}
