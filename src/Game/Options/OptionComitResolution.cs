using Halden;
using TarvFramework;

/// <summary>Outlives the scenes, gives the game its first language and applies the player's options.</summary>
public class OptionComitResolution : Script
{
    /// <summary>The factor of the option "Resolution" that was applied last.</summary>
    public float screenRate = 0.5f;

    private static VariableHandler Variables => Tarv.Game.Variables;

    protected override void WhenCreated()
    {
        WorldObject.KeepAcrossLoads();
        // The player's own choice counts more than his system's language.
        if (!Tarv.Initialized || Preferences.Has(LanguagesSettings.LANGUAGE_KEY))
            return;
        Tarv.Game.Language = Device.Language switch
        {
            DeviceLanguage.Japanese => 0,
            DeviceLanguage.Chinese or DeviceLanguage.ChineseSimplified or DeviceLanguage.ChineseTraditional => 2,
            _ => TextTable.English,
        };
        // Nobody has chosen it: the next start asks the system again.
        Preferences.Delete(LanguagesSettings.LANGUAGE_KEY);
    }

    public void QualityChange() => Display.QualityLevel = (int)Variables.GetFloat("GlaphicOption");

    public void ResolutionChange() => screenRate = Rate(otherwise: screenRate);

    /// <summary>How much of a stroke's length counts.</summary>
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

/// <summary>Tells the project data that the main menu is open.</summary>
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
