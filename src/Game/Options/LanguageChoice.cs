using Halden;
using TarvFramework;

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
