using System;

namespace TarvFramework.Menu.Parts;

public class DescriptionMenuPart : BaseMenuPart
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool always;
    public bool contentFallback = true;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useCustomText;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    public override void Show(MenuScreen s) => throw new NotImplementedException();
}
