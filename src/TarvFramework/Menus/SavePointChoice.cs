using System;

namespace TarvFramework;

/// <summary>What a save point offers: to save, to load or to leave.</summary>
public class SavePointChoice : BaseData, IChoice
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
    public AddCancelButton cancelButton = new();

    /// <summary>Overrules the backgrounds of the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data, "showCancel", "cancelFirst");
        if (!data.Contains<bool>("showCancel") || !data.Get("ownCancelButton", false))
            return;
        cancelButton.useCustomButton = true;
        cancelButton.customButton = new();
        cancelButton.customButton.DataUpgrade(data, "cancelButton");
    }

    /// <param name="starter">Told when the dialogue has ended.</param>
    public void Show(IEventStarter? starter) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
