using System;

namespace TarvFramework;

public class SavePointChoice : BaseData, IChoice, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool showSave = true;
    public bool closeAfterSave;
    public LanguageContentButton saveButton = new("Save");
    public bool showLoad = true;
    public LanguageContentButton loadButton = new("Load");
    public AddCancelButton? cancelButton;
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: saveButton, loadButton, showCancel, cancelFirst, ownCancelButton, cancelButton
    }

    public void Show(IEventStarter starter) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
