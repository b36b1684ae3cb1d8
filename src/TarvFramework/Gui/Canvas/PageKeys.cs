namespace TarvFramework;

public class PageKeys : BaseData
{
    public bool acceptNext;
    public bool usePageKeys;
    public int nextPageKey;
    public int prevPageKey;
    public GUIBoxAudioType pageAudioType = GUIBoxAudioType.Accept;
}
