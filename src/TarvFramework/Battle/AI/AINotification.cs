using Halden;

namespace TarvFramework;

/// <summary>
/// Announces with a sound and a text that an AI behaviour or ruleset was gained or lost. In the texts, "%n" is its
/// name, "%tn" the name of its type, and "%" the quantity.
/// </summary>
public class AINotification : BaseData
{
    /// <summary>Whether the notification comes with a sound.</summary>
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;

    /// <summary>Whether the notification shows text, in the box <see cref="guiBoxID"/>.</summary>
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the text stays on the screen, in seconds.</summary>
    public float visibleTime = 3;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public AINotification() { }

    public AINotification(string text) => this.text = PerLanguage.Text(text);

    public void Show(IContent content, int quantity)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        if (show)
            Tarv.GUI.InventoryNotification = Tarv.GUI.CreateInfoBox(
                Fill(text, content, quantity), useTitle ? Fill(title, content, quantity) : "", guiBoxID, visibleTime);
    }

    private static string Fill(string[] template, IContent content, int quantity) =>
        template.Spoken().FillContent(content.GetTypeContent(), "t").FillContent(content).Fill(("%", $"{quantity}"));
}
