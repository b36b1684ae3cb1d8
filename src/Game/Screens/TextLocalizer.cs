using Halden;

/// <summary>
/// Attached to a text object: shows the entry of <see cref="TextTable"/> that belongs to <see cref="key"/>, in the current language.
/// </summary>
public class TextLocalizer : Script
{
    public string key = "";

    private CanvasText? text;
    private Font? font;

    protected override void WhenCreated()
    {
        text = WorldObject.Get<CanvasText>();
        font = text.Alive()?.Font;
        if (!text.IsAlive() || key == "")
            Destroy(this);
        else
            TextTable.Instance.Changed += OnLocalize;
    }

    protected override void WhenEnabled() => OnLocalize();

    protected override void WhenDestroyed() => TextTable.Instance.Changed -= OnLocalize;

    public void OnLocalize()
    {
        if (text.IsAlive() && key != "")
            (text.Text, text.Font) = (TextTable.Get(key), TextTable.Instance.FontFor(font));
    }
}
