using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class BattleEndSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "battleEnd";

    public BattleEndChoice end = new();
    public bool splitExp;
    public bool wholePartyExp;
    public bool deadExp;
    public bool splitNormalSV;
    public bool wholePartyNormalSV;
    public bool deadNormalSV;
    public bool showGains = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] gainText = PerLanguage.Text("Victory gains:\n%m\n%i\n%e\n%n");
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyText = PerLanguage.Text("You got % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("You found % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] experienceText = PerLanguage.Text("%cn received % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] normalSVText = PerLanguage.Text("%cn received % %n!");
    public bool showLevelUp = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] levelText = PerLanguage.Text("%l\n%s\n%a");
    [TarvEditorArray(TarvDataType.Language)] public string[] levelUpText = PerLanguage.Text("%n reached level %!");
    [TarvEditorArray(TarvDataType.Language)] public string[] classLevelUpText = PerLanguage.Text("%n reached class level %!");
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("%n +%");
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] groupAbilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityTreeText = PerLanguage.Text("%n learned!");
}

public enum BattleEndTextType { Gains = 0, LevelUp = 1 }

public class BattleEndChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useLevelUpBox;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int levelUpBoxID;
    public bool useTitle;
    public string[] title = [];
    public int current = -1;

    /// <summary>Seconds.</summary>
    public float autoClose = -1;
    public bool autoCloseBlockAccept = true;

    public void Show(List<string> texts, bool autoClose, bool autoCloseBlockAccept, BaseEvent? baseEvent, int next) => throw new NotImplementedException();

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

    public void Show() => throw new NotImplementedException();
}

public class GameOverChoice : BaseData, IChoice, IChoiceSimple
{
    public string scene = "";
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public bool fieldAuto;
    public bool autoGroupDead = true;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>Seconds.</summary>
    public float waitTime = 1;
    public bool showChoice;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool showRetry = true;
    public VariableSetter variableSetter = new();
    public LanguageContentButton retryButton = new("Retry");
    public bool showLoad = true;
    public LanguageContentButton loadButton = new("Load");
    public bool showExit = true;
    public LanguageContentButton exitButton = new("Exit");

    public string GetItemText(Combatant combatant, IShortcut item) => throw new NotImplementedException();

    public string GetMoneyText(Combatant combatant, int currencyID, int count) => throw new NotImplementedException();

    public string GetExperienceText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetNormalStatusValueText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetLevelUpText(Combatant combatant, int level) => throw new NotImplementedException();

    public string GetClassLevelUpText(Combatant combatant, int classID, int level) => throw new NotImplementedException();

    public string GetStatusValueText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetAbilityText(Combatant combatant, int abilityID, int abilityLevel) => throw new NotImplementedException();

    public string GetGroupAbilityText(Combatant combatant, int abilityID, int abilityLevel) => throw new NotImplementedException();

    public string GetAbilityTreeText(Combatant combatant, int abilityTreeID) => throw new NotImplementedException();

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

    public void Show() => throw new NotImplementedException();
}
