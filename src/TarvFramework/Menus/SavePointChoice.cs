using System.Collections.Generic;
using Halden;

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

    private enum Action { Cancel = -1, Save = 0, Load = 1 }

    private readonly SaveBackground behind = new();
    private readonly List<int> actions = [];
    private Action current = Action.Cancel;
    private IEventStarter? starter;

    /// <param name="starter">Told when the dialogue has ended.</param>
    public void Show(IEventStarter? starter)
    {
        this.starter = starter;
        Show();
    }

    public void Show()
    {
        current = Action.Cancel;
        behind.Show(OwnOrDefault.Of(ownBG, background, Tarv.MenuSettings.defaultSaveBG));
        var choices = new List<ChoiceContent?>();
        actions.Clear();
        if (showSave)
            Add(saveButton, Action.Save);
        if (showLoad)
        {
            Add(loadButton, Action.Load);
            choices[^1]!.Active = Tarv.SaveGame.FileExists();
        }
        cancelButton.AddButton(null, choices, actions);
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.Content = new DialogueContent(message.Spoken(), useTitle ? title.Spoken() : "", [.. choices!], this);
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;

        void Add(LanguageContentButton button, Action action)
        {
            choices.Add(button.GetChoiceContent());
            actions.Add((int)action);
        }
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (index >= 0 && index < actions.Count)
            Close(origin, (Action)actions[index]);
    }

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        Close(origin, Action.Cancel);
    }

    private void Close(GUIBox origin, Action action)
    {
        if (!GUIBox.IsActive(origin))
            return;
        current = action;
        origin.InitOut();
        behind.Close();
    }

    public void Closed(GUIBox origin)
    {
        Tarv.GUI.FocusBlocked = false;
        var told = starter.Alive();
        if (current == Action.Save)
            Tarv.SaveGameMenu.saveMenu.Show(this, closeAfterSave ? null : this, false, told);
        else if (current == Action.Load)
            Tarv.SaveGameMenu.loadMenu.Show(this, told);
        else
            told?.EventEnded();
        behind.Release();
    }
}
