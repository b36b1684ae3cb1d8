namespace TarvFramework;

/// <summary>Chooses between a definition's own setting, such as a notice, console text or sound, and the general one.</summary>
public static class OwnOrDefault
{
    /// <summary>
    /// Returns <paramref name="ownOne"/> if <paramref name="own"/> is true and <paramref name="ownOne"/> isn't null. In
    /// all other cases, returns <paramref name="general"/>.
    /// </summary>
    public static T Of<T>(bool own, T? ownOne, T general) where T : class? => own && ownOne != null ? ownOne : general;
}
