namespace TarvFramework;

/// <summary>The keys that turn the pages of a display.</summary>
public class PageKeys : BaseData
{
    /// <summary>Whether the accept key turns to the next page.</summary>
    public bool acceptNext;

    /// <summary>Whether <see cref="nextPageKey"/> and <see cref="prevPageKey"/> turn the pages.</summary>
    public bool usePageKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextPageKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevPageKey;
    public GUIBoxAudioType pageAudioType = GUIBoxAudioType.Accept;

    /// <param name="notify">Called with 1 to turn to the next page.</param>
    /// <returns>True if the accept key was pressed, even if this hasn't turned a page.</returns>
    public bool AcceptNext(GUIBox box, int pages, NotifyInt notify)
    {
        if (!Tarv.InputKeys.Get(box.Controls.acceptKeyID).GetButton())
            return false;
        if (acceptNext && pages > 1)
            Turn(box, notify, 1);
        return true;
    }

    /// <summary>Turns the page if a page key is pressed. Returns whether it has turned the page.</summary>
    /// <param name="notify">Called with 1 to turn to the next page, or −1 to turn to the previous one.</param>
    public bool UsePageKeys(GUIBox box, int pages, NotifyInt notify)
    {
        if (!usePageKeys || pages < 2)
            return false;
        var way = Tarv.InputKeys.Get(nextPageKey).GetButton() ? 1 : Tarv.InputKeys.Get(prevPageKey).GetButton() ? -1 : 0;
        if (way != 0)
            Turn(box, notify, way);
        return way != 0;
    }

    private void Turn(GUIBox box, NotifyInt notify, int way)
    {
        box.Audio.Play(pageAudioType);
        notify(way);
    }
}
