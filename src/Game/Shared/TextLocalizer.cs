/*
 * Writes the key's entry from TextTable into the object's CanvasText, on enabling and again at
 * each Changed event.
 */
using Halden;

/// <summary>Shows the text of a key and follows the language.</summary>
public class TextLocalizer : Script
{
    public string key = "";

    private CanvasText? text;

    protected override void WhenCreated()
    {
        text = WorldObject.Get<CanvasText>();
        // Without a text or key, the script removes itself unsubscribed; OnLocalize checks both
        // again.
        if (!text.IsAlive() || key == "")
            Destroy(this);
        else
            TextTable.Instance.Changed += OnLocalize;
    }

    protected override void WhenEnabled() => OnLocalize();

    /// <summary>
    /// Until removed, the handler would keep this script referenced by the table's event.
    /// </summary>
    protected override void WhenDestroyed() => TextTable.Instance.Changed -= OnLocalize;

    public void OnLocalize()
    {
        if (text.IsAlive() && key != "")
            text.Text = TextTable.Get(key);
    }
}
