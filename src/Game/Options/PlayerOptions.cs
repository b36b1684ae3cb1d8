using Halden;
using TarvFramework;

/// <summary>Applies the player's options. Sets them as variables again in each scene, since a new game clears all variables.</summary>
public class PlayerOptions : Script
{
    private static readonly string[] names = ["GlaphicOption", "Resolution", "FrameRate"];

    protected override void WhenCreated()
    {
        Scenes.Loaded += Restore;
        Restore();
    }

    protected override void WhenDestroyed() => Scenes.Loaded -= Restore;

    public static void Choose(string name, float value)
    {
        Preferences.SetFloat(name, value);
        Preferences.Flush();
        World.Current.Find<PlayerOptions>()?.Restore();
    }

    private void Restore(Halden.Scene scene, LoadSceneMode mode)
    {
        // A saved journey restores the language in which it was saved, but the player may have chosen another one since.
        if (TextTable.Instance.Language >= 0)
            Tarv.Game.Language = TextTable.Instance.Language;
        Restore();
    }

    private void Restore()
    {
        foreach (var name in names)
            if (Preferences.Has(name))
                Tarv.Game.Variables.Set(name, Preferences.GetFloat(name));
        var options = WorldObject.Get<OptionComitResolution>();
        if (Preferences.Has("GlaphicOption"))
            options?.QualityChange();
        if (Preferences.Has("Resolution"))
            options?.ResolutionChange();
        if (Preferences.Has("FrameRate"))
            Display.TargetFrameRate = (int)Preferences.GetFloat("FrameRate");
    }
}

/// <summary>A button that changes an option to its next value.</summary>
public class OptionChoice : Script
{
    /// <summary>The name under which the player's preferences store the option.</summary>
    public string option = "";
    public float[] values = [];

    /// <summary>The names of the values, as keys of the text table.</summary>
    public string[] names = [];

    /// <summary>Index of the value that applies until the player has chosen a value.</summary>
    public int standard;
    public CanvasText? shown;

    protected override void WhenCreated() => TextTable.Instance.Changed += Show;

    protected override void WhenEnabled() => Show();

    protected override void WhenDestroyed() => TextTable.Instance.Changed -= Show;

    public void Next()
    {
        PlayerOptions.Choose(option, values[(Chosen + 1) % values.Length]);
        GameManager.getInstance().playSfx("click");
        Show();
    }

    private int Chosen => Preferences.Has(option) && System.Array.IndexOf(values, Preferences.GetFloat(option)) is >= 0 and var at ? at : standard;

    private void Show()
    {
        if (shown.IsAlive())
            shown.Text = TextTable.Get(names[Chosen]);
    }
}

/// <summary>
/// A button that changes to the next language. It shows each language's name in that language, so that players can find their own again.
/// </summary>
public class LanguageChoice : Script
{
    public CanvasText? shown;

    protected override void WhenEnabled() => Show();

    public void Next()
    {
        Tarv.Game.Language = (Tarv.Game.Language + 1) % Tarv.Languages.data.Length;
        Preferences.Flush();
        TextTable.Instance.Select(Tarv.Game.Language);
        GameManager.getInstance().playSfx("click");
        Show();
    }

    private void Show()
    {
        if (shown.IsAlive() && Tarv.Initialized)
            shown.Text = Tarv.Languages.GetName(Tarv.Game.Language);
    }
}
