namespace TarvFramework.Menu.Parts;

/// <summary>A menu part that describes what is selected in the other parts of the screen.</summary>
[TarvEditorHelp("Description")]
public class DescriptionMenuPart : BaseMenuPart, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the box stays open while there is nothing to describe.</summary>
    public bool always;

    /// <summary>
    /// Whether the codes "%cn" and "%cd" in the texts also work for a button without an item, ability or other content. They then show the
    /// button's own name and description. If this is false, they show nothing for such a button.
    /// </summary>
    public bool contentFallback = true;
    public bool useTitle;

    /// <summary>
    /// The title, in each language. "%n" is the name on the selected button, "%cn" the name of its item, ability or other content.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether to show <see cref="text"/>, instead of only the description of the selected button.</summary>
    public bool useCustomText;

    /// <summary>
    /// The text, in each language. "%n" and "%d" are the selected button's name and description, "%cn", "%cd" and "%ci" the name, description and
    /// icon of its item, ability or other content.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    private GUIBox? box;

    /// <summary>
    /// Called when the screen opens. If <see cref="always"/> is true, opens the box, which stays empty until there is something to
    /// describe. Does nothing if another part has already opened the box.
    /// </summary>
    public override void Show(MenuScreen screen)
    {
        Screen = screen;
        if (!GUIBox.IsActive(box))
            Show("", "", null);
    }

    /// <summary>Does nothing, since the text to show comes from the other parts of the screen.</summary>
    public void Show() { }

    /// <summary>
    /// Shows a description. An empty description closes the box. If <see cref="always"/> is true, the box stays open even then.
    /// </summary>
    /// <param name="name">The text of the selected button.</param>
    /// <param name="content">The item, ability or other content that the button stands for; null if there is none.</param>
    public void Show(string description, string name, IContentSimple? content)
    {
        if (description == "" && !always)
        {
            Close();
            return;
        }
        var shownText = useCustomText ? Fill(text.Spoken()) : description;
        var shownTitle = useTitle ? Fill(title.Spoken()) : "";
        if (GUIBox.IsActive(box))
        {
            (box!.Content as DialogueContent)!.Update(shownText, shownTitle, resetScrollPosition: true);
            return;
        }
        box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable = false;
        box.inPause = Screen?.InPause ?? Tarv.Game.Paused;
        box.Content = new DialogueContent(shownText, shownTitle, controller: this);
        box.InitIn();

        string Fill(string text) => text.Fill(
            ("%n", name), ("%d", description), ("%cn", content?.GetName() ?? (contentFallback ? name : "")),
            ("%cd", content?.GetDescription() ?? (contentFallback ? description : "")), ("%ci", content?.GetIconTextCode() ?? ""));
    }

    public override void Refresh() { }

    public override void ChangeCombatant(Combatant? old) { }

    public override bool IsFocused() => false;

    public override bool IsOpened => box is not { IsOpened: false };

    public override bool IsClosed => box == null;

    public override void Close()
    {
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }

    public override void CloseImmediate()
    {
        box?.SetOutDone();
        box = null;
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin)
    {
        if (origin == box)
            box = null;
    }

    public void ChoiceSelected(int index, GUIBox origin) { }

    public bool CanCancel(GUIBox origin) => false;
}
