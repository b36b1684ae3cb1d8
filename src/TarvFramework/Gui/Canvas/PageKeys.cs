using System;

namespace TarvFramework;

/// <summary>The keys that turn the pages of a display.</summary>
public class PageKeys : BaseData
{
    /// <summary>The accept key, too, leads to the next page.</summary>
    public bool acceptNext;
    public bool usePageKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextPageKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevPageKey;
    public GUIBoxAudioType pageAudioType = GUIBoxAudioType.Accept;

    /// <param name="notify">Told of the change: 1 or −1.</param>
    /// <returns>True when the accept key was pressed, also on the only page.</returns>
    public bool AcceptNext(GUIBox box, int pages, NotifyInt notify) => throw new NotImplementedException();

    public bool UsePageKeys(GUIBox box, int pages, NotifyInt notify) => throw new NotImplementedException();
}
