using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Leads the player through the boxes of the title menu. A choice takes effect when the box in which it was made has closed.
/// </summary>
internal sealed class TitleMenu(MainMenuChoice settings) : IChoice, IValueInputChoice
{
    /// <summary>The buttons of the open box, and what each of them does.</summary>
    private readonly List<(ChoiceContent Button, Action Chosen)> buttons = [];
    private readonly OptionFields options = new();
    private readonly SaveBackground background = new();
    private GUIBox? box;

    /// <summary>Opens the current page of the menu again; null for its first page.</summary>
    private Action? page;

    /// <summary>Performs the player's choice. Called when the box has closed; null if there is nothing to do.</summary>
    private Action? next;

    /// <summary>The index of the button that was last chosen on the first page; −1 before the first choice.</summary>
    private int lastSelection = -1;

    public void Show() => (page ?? ShowTitle)();

    #region The main page

    private void ShowTitle()
    {
        Begin(null);
        background.Release();
        var saves = Tarv.SaveGame;
        var (canContinue, canLoad) = (saves.HasContinue(), saves.FileExists());
        if (settings.showContinue && (canContinue || !settings.hideContinue))
            Add(settings.continueButton, settings.useContinuePortrait, settings.continuePortrait, Continue, canContinue);
        Add(settings.newButton, settings.useNewGamePortrait, settings.newGamePortrait, settings.autoSaveSelection ? ShowSlots : ChooseDifficulty);
        if (settings.showLoad && (canLoad || !settings.hideLoad))
            Add(settings.loadButton, settings.useLoadPortrait, settings.loadPortrait, () => Tarv.SaveGameMenu.loadMenu.Show(this, null), canLoad);
        if (settings.showLanguage)
            Add(settings.languageButton, settings.useLanguagePortrait, settings.languagePortrait, ShowLanguages);
        if (settings.showOptions)
            Add(settings.optionsButton, settings.useOptionsPortrait, settings.optionsPortrait, ShowOptions);
        if (settings.showAbout)
            Add(settings.aboutButton, settings.useAboutPortrait, settings.aboutPortrait, ShowAbout);
        if (settings.showURL)
            Add(settings.urlButton, settings.useURLPortrait, settings.urlPortrait, () => Device.OpenPage(settings.url.Spoken()), stays: true);
        foreach (var custom in settings.customChoice)
            Add(custom.button, custom.usePortrait, custom.portrait, () => Call(custom));
        if (settings.showExit)
            Add(settings.exitButton, settings.useExitPortrait, settings.exitPortrait, Device.Quit);
        // Despite its name, "selectLoad" selects the second button, which isn't always the one for loading.
        Open(settings.guiBoxID, settings.message, settings.useTitle, settings.title,
            lastSelection < 0 && settings is { showLoad: true, selectLoad: true } && canLoad ? 1 : lastSelection);
    }

    /// <param name="stays">Whether the menu stays open when the button is pressed.</param>
    private void Add(LanguageInfoButton button, bool hasPortrait, ImagePortrait? portrait, Action chosen, bool isActive = true, bool stays = false)
    {
        var choice = settings.contentLayout.GetChoiceContent(button) ?? new();
        var index = buttons.Count;
        choice.Active = isActive;
        choice.portrait = hasPortrait ? portrait : null;
        buttons.Add((choice, Choose));

        void Choose()
        {
            lastSelection = index;
            if (stays)
                chosen();
            else
                Leave(chosen);
        }
    }

    private void Continue()
    {
        if (!Tarv.SaveGame.Continue())
            Show();
    }

    private void Call(CustomChoiceCall custom)
    {
        if (!custom.Selected())
            Show();
    }

    #endregion

    #region A new game

    private void ShowSlots()
    {
        Begin(ShowSlots);
        if (settings.autoSlotBG && !background.IsShown)
            background.Show(OwnOrDefault.Of(settings.ownBGAutoSlot, settings.backgroundAutoSlot, Tarv.MenuSettings.defaultSaveBG));
        AddList(Tarv.SaveGame.GetAutoSaveSlotChoice(), ChooseSlot);
        Open(settings.autoSaveGuiBoxID, settings.autoSaveMessage, settings.useAutoSaveTitle, settings.autoSaveTitle,
            Tarv.SaveGame.GetEmptyAutoSaveSlot() ?? Tarv.Game.AutoSaveSlot);
    }

    private void ChooseSlot(int slot)
    {
        var file = SaveGameHandler.AutoSlotOf(slot);
        if (!settings.showOverrideQuestion || settings.autoSaveOverrideQuestion is not { } question || !Tarv.SaveGame.FileExists(file))
        {
            TakeSlot(slot);
            return;
        }
        if (!settings.autoSlotQuestionBG)
            background.Release();
        question.Show(SaveGameHandler.GetSlotText(file), accepted =>
        {
            if (accepted)
                TakeSlot(slot);
            else
                ShowSlots();
        });
    }

    private void TakeSlot(int slot)
    {
        Tarv.Game.AutoSaveSlot = slot;
        ChooseDifficulty();
    }

    private void ChooseDifficulty()
    {
        background.Release();
        if (!settings.difficultySelection)
        {
            Tarv.Game.NewGame(true);
            return;
        }
        Begin(ChooseDifficulty);
        AddList(Tarv.Difficulties.GetDifficultyChoice(settings.contentLayout), static difficulty =>
        {
            Tarv.Game.Difficulty = difficulty;
            Tarv.Game.NewGame(true);
        });
        Open(settings.difficultyGuiBoxID, settings.difficultyMessage, settings.useDifTitle, settings.difTitle, Tarv.Game.Difficulty);
    }

    #endregion

    #region Language, options and "About"

    private void ShowLanguages()
    {
        Begin(ShowLanguages);
        AddList(Tarv.Languages.GetLanguageChoice(settings.contentLayout), language =>
        {
            Tarv.Game.Language = language;
            ShowTitle();
        });
        Open(settings.languageGuiBoxID, settings.languageMessage, settings.useLangTitle, settings.langTitle, Tarv.Game.Language);
    }

    private void ShowOptions()
    {
        Begin(ShowOptions);
        Open(settings.optionsGuiBoxID, new ValueInputContent(
            settings.optionsMessage.Spoken(), settings.useOptionsTitle ? settings.optionsTitle.Spoken() : "", options.Begin(settings.gameOptions), this));
    }

    private void ShowAbout()
    {
        Begin(ShowAbout);
        Open(settings.aboutGuiBoxID, settings.aboutMessage, settings.useAboutTitle, settings.aboutTitle, 0);
    }

    public void ValueInputChanged(int index, GUIBox origin) => options.Change(index);

    #endregion

    #region The box

    /// <summary>Prepares a new box. If the old one is still open, closes it without animation.</summary>
    private void Begin(Action? page)
    {
        (this.page, next) = (page, null);
        buttons.Clear();
        if (box is not { } old)
            return;
        box = null;
        Tarv.GUI.FocusBlocked = false;
        old.SetOutDone();
    }

    /// <param name="choices">The choices of the list. The last one leads back to the menu's first page.</param>
    /// <param name="chosen">Called with the index of any other choice, when the box has closed.</param>
    private void AddList(IReadOnlyList<ChoiceContent> choices, Action<int> chosen)
    {
        for (var i = 0; i < choices.Count - 1; i++)
        {
            var index = i;
            buttons.Add((choices[i], () => Leave(() => chosen(index))));
        }
        buttons.Add((choices[^1], () => Leave(ShowTitle)));
    }

    private void Open(int boxID, string[] message, bool hasTitle, string[] title, int selection) => Open(boxID, new DialogueContent(
        message.Spoken(), hasTitle ? title.Spoken() : "", buttons.Count == 0 ? null : [.. buttons.ConvertAll(static entry => entry.Button)],
        this, selection, settings.usePortrait ? settings.portrait : null));

    private void Open(int boxID, GUIBoxContent content)
    {
        box = Tarv.GUIBoxes.Create(boxID);
        box.Content = content;
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;
    }

    private void Leave(Action next)
    {
        this.next = next;
        box!.InitOut();
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin != box || !GUIBox.IsActive(box))
            return;
        if (buttons.Count == 0)
            Leave(ShowTitle);
        else if (index >= 0 && index < buttons.Count)
            buttons[index].Chosen();
    }

    /// <summary>Returns false for the title menu itself, which has no page to go back to.</summary>
    public bool CanCancel(GUIBox origin) => origin == box && GUIBox.IsActive(box) && page != null;

    public void Canceled(GUIBox origin)
    {
        options.Settle(isAccepted: false);
        origin.Audio.PlayCancel();
        Leave(ShowTitle);
    }

    public void Closed(GUIBox origin)
    {
        if (origin != box)
            return;
        Tarv.GUI.FocusBlocked = false;
        options.Settle(isAccepted: true);
        var chosen = next;
        (box, page, next) = (null, null, null);
        chosen?.Invoke();
    }

    #endregion
}
