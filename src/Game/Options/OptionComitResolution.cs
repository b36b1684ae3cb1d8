using Halden;
using TarvFramework;

/// <summary>
/// Applies the player's options. At each start of the game, also chooses a language that fits the system, unless the player has
/// already chosen one. The component is kept when the scene changes.
/// </summary>
public class OptionComitResolution : Script
{
    /// <summary>
    /// A factor for how long a finger's stroke must be to become a cut, as of the last change of the option "Resolution". The game
    /// doesn't use this field: it calls <see cref="GetResolution"/> instead.
    /// </summary>
    public float screenRate = 0.5f;

    private static VariableHandler Variables => Tarv.Game.Variables;

    protected override void WhenCreated()
    {
        WorldObject.KeepAcrossLoads();
        // If the player has chosen a language himself, the system's language must not replace it.
        if (!Tarv.Initialized || Preferences.Has(LanguagesSettings.LANGUAGE_KEY))
            return;
        Tarv.Game.Language = Device.Language switch
        {
            DeviceLanguage.Japanese => 0,
            DeviceLanguage.Chinese or DeviceLanguage.ChineseSimplified or DeviceLanguage.ChineseTraditional => 2,
            _ => TextTable.English,
        };
        // Setting the language has also saved it as the player's choice. That is undone here, so that the next
        // start asks the system for its language again.
        Preferences.Delete(LanguagesSettings.LANGUAGE_KEY);
    }

    public void QualityChange() => Display.QualityLevel = (int)Variables.GetFloat("GlaphicOption");

    public void ResolutionChange() => screenRate = Rate(otherwise: screenRate);

    /// <summary>Returns a factor for how long a finger's stroke must be to become a cut. It depends on the option "Resolution".</summary>
    public static float GetResolution() => Rate(otherwise: 0.7f);

    private static float Rate(float otherwise) => (int)Variables.GetFloat("Resolution") switch
    {
        0 => 0.45f,
        1 => 0.5f,
        2 => 0.7f,
        3 => 1,
        _ => otherwise,
    };
}

/// <summary>
/// Attached to the main menu: keeps the game variable "isNotMainMenu" false. Conditions in the project's data can use
/// it to find out whether the game is in the main menu.
/// </summary>
public class isMainMenuSet : Script
{
    internal const string Flag = "isNotMainMenu";

    protected override void WhenStarted() => Tarv.Game.Variables.Set(Flag, false);

    protected override void EveryFrame()
    {
        if (Tarv.Game.Variables.GetBool(Flag))
            Tarv.Game.Variables.Set(Flag, false);
    }
}
