using Halden;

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
