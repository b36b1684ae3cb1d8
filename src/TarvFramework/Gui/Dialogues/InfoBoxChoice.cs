using System;
using System.Numerics;

namespace TarvFramework;

public class InfoBoxChoice : BaseData, IChoice, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    public void Show(string title, string text, Notify callback) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();
}

public class ImageContent : GUIBoxContent
{
    public void Update(BaseImage image) => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => throw new NotImplementedException();
}
