using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The dialogue of a save point, where the player can save, load or leave.</summary>
public class SavePointChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool showSave = true;

    /// <summary>Whether the dialogue stays closed after saving. Otherwise it opens again.</summary>
    public bool closeAfterSave;
    public LanguageContentButton saveButton = new("Save");
    public bool showLoad = true;
    public LanguageContentButton loadButton = new("Load");
    public AddCancelButton cancelButton = new();

    /// <summary>Whether to use other background pictures than those in the menu settings.</summary>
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
    private readonly AnswerBox box = new();
    private IEventStarter? starter;

    /// <param name="starter">Notified when the player has left the dialogue. Notified immediately if this dialogue, or
    /// the one for saving or loading, is already open.</param>
    public void Show(IEventStarter? starter)
    {
        if (box.IsOpen || Tarv.SaveGameMenu.saveMenu.IsOpen || Tarv.SaveGameMenu.loadMenu.IsOpen)
        {
            starter.Alive()?.EventEnded();
            return;
        }
        this.starter = starter;
        Show();
    }

    /// <summary>
    /// Called when a game ends, for example because the player loads another one. Closes the dialogue without notifying anybody.
    /// </summary>
    internal void End()
    {
        box.Drop();
        starter = null;
        behind.Release();
    }

    public void Show()
    {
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
        box.Open(this, guiBoxID, null, message.Spoken(), useTitle ? title.Spoken() : "", choices);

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
        if (index < 0 || index >= actions.Count)
            return;
        box.Choose(index, origin);
        behind.Close();
    }

    public void Canceled(GUIBox origin)
    {
        box.Cancel(origin);
        behind.Close();
    }

    public void Closed(GUIBox origin)
    {
        if (!box.HasClosed(origin, out var answer))
            return;
        var told = starter.Alive();
        switch (answer < 0 ? Action.Cancel : (Action)actions[answer])
        {
            case Action.Save:
                Tarv.SaveGameMenu.saveMenu.Show(this, closeAfterSave ? null : this, starter: told);
                break;
            case Action.Load:
                Tarv.SaveGameMenu.loadMenu.Show(this, told);
                break;
            default:
                told?.EventEnded();
                break;
        }
        // Releases the background pictures last, when the next dialogue has opened. Otherwise a picture that
        // both dialogues show would disappear for a moment.
        behind.Release();
    }
}
