using Halden;
using TarvFramework;

/// <summary>
/// Applies the player's options. At each start, also sets a language that fits
/// the system, unless the player has chosen one himself.
/// </summary>
public class OptionComitResolution : Script
{
    /// <summary>The option "Resolution" as a number from 0.45 to 1. Not used: the game calls <see cref="GetResolution"/> instead.</summary>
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
        // Setting the language has also saved it as the player's choice. Without this line, the next start would no longer
        // follow the system's language.
        Preferences.Delete(LanguagesSettings.LANGUAGE_KEY);
    }

    public void QualityChange() => Display.QualityLevel = (int)Variables.GetFloat("GlaphicOption");

    public void ResolutionChange() => screenRate = Rate(otherwise: screenRate);

    /// <summary>
    /// Returns the option "Resolution" as a number from 0.45 to 1. The greater this number, the
    /// longer a finger's stroke must be to become a cut.
    /// </summary>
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
