namespace TarvFramework;

/// <summary>A box that shows text and takes no input. Its owner sets the texts, and shows and closes it.</summary>
public class InfoBoxChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>Opens the box, or changes the texts if it is already open.</summary>
    /// <param name="callback">Called when the box has closed.</param>
    public void Show(string title, string text, Notify? callback)
    {
        (shownTitle, shownText, this.callback) = (title, text, callback);
        Show();
    }

    private GUIBox? box;
    private string shownTitle = "", shownText = "";
    private Notify? callback;

    public void Show()
    {
        if (GUIBox.IsActive(box) && box!.Content is DialogueContent open)
        {
            open.Update(shownText, shownTitle, resetScrollPosition: true);
            return;
        }
        box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable = false;
        box.Content = new DialogueContent(shownText, shownTitle, controller: this);
        box.InitIn();
    }

    public void Close()
    {
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin)
    {
        var told = callback;
        callback = null;
        told.Tell();
    }

    public void ChoiceSelected(int index, GUIBox origin) { }

    public bool CanCancel(GUIBox origin) => false;
}
