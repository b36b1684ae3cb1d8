using System;
using Halden;

namespace TarvFramework;

public class AreaNotificationLayout : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = []; // TODO starts as: one "%n" per language

    public void Show(Area area) => throw new NotImplementedException();
}
