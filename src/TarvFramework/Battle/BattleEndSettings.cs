using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Who shares in what a battle has won, and how it is told.</summary>
public class BattleEndSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public BattleEndChoice end = new();

    /// <summary>The experience is divided among those who receive it.</summary>
    public bool splitExp;

    /// <summary>Members outside the battle group receive it too.</summary>
    public bool wholePartyExp;
    public bool deadExp;

    // The same for rewards to normal status values.
    public bool splitNormalSV;
    public bool wholePartyNormalSV;
    public bool deadNormalSV;
    public bool showGains = true;

    /// <summary>"%m", "%i", "%e" and "%n" stand for the lines of money, items, experience and status values.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] gainText = PerLanguage.Text("Victory gains:\n%m\n%i\n%e\n%n");

    // "%n" stands for the thing's name, "%cn" for the combatant's, "%" for the number.
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyText = PerLanguage.Text("You got % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("You found % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] experienceText = PerLanguage.Text("%cn received % %n!");
    [TarvEditorArray(TarvDataType.Language)] public string[] normalSVText = PerLanguage.Text("%cn received % %n!");
    public bool showLevelUp = true;

    /// <summary>"%l", "%s" and "%a" stand for the lines of the level, the status values and the abilities.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] levelText = PerLanguage.Text("%l\n%s\n%a");
    [TarvEditorArray(TarvDataType.Language)] public string[] levelUpText = PerLanguage.Text("%n reached level %!");
    [TarvEditorArray(TarvDataType.Language)] public string[] classLevelUpText = PerLanguage.Text("%n reached class level %!");
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("%n +%");
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] groupAbilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityTreeText = PerLanguage.Text("%n learned!");

    public override string FILENAME => "battleEnd";

    public string GetGainText(string mt, string it, string et, string nsvt) => throw new NotImplementedException();

    public string GetItemText(Combatant combatant, IShortcut item) => throw new NotImplementedException();

    public string GetMoneyText(Combatant combatant, int currencyID, int count) => throw new NotImplementedException();

    public string GetExperienceText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetNormalStatusValueText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetLevelText(string lt, string st, string at) => throw new NotImplementedException();

    public string GetLevelUpText(Combatant combatant, int level) => throw new NotImplementedException();

    public string GetClassLevelUpText(Combatant combatant, int classID, int level) => throw new NotImplementedException();

    public string GetStatusValueText(Combatant combatant, int statusID, int count) => throw new NotImplementedException();

    public string GetAbilityText(Combatant combatant, int abilityID, int abilityLevel) => throw new NotImplementedException();

    public string GetGroupAbilityText(Combatant combatant, int abilityID, int abilityLevel) => throw new NotImplementedException();

    public string GetAbilityTreeText(Combatant combatant, int abilityTreeID) => throw new NotImplementedException();
}

/// <summary>Stored by number.</summary>
public enum BattleEndTextType { Gains = 0, LevelUp = 1 }

/// <summary>Shows the gains and the level-ups, one box after another.</summary>
public class BattleEndChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useLevelUpBox;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int levelUpBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <param name="autoClose">Seconds until each box closes by itself; −1 for never.</param>
    /// <param name="autoCloseBlockAccept">The player can't close such a box.</param>
    /// <param name="next">The event's step behind the last box.</param>
    public void Show(
        List<(BattleEndTextType Type, string Text)> texts, float autoClose, bool autoCloseBlockAccept, BaseEvent? baseEvent, int next) =>
        throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) { }
}
