using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>How the gains of a battle are shared, and what the player is told about them.</summary>
public class BattleEndSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public BattleEndChoice end = new();

    /// <summary>
    /// Whether the experience is divided equally among the members of the group, instead of each receiving the full amount. If
    /// <see cref="deadExp"/> is false, the shares of dead members are lost.
    /// </summary>
    public bool splitExp;

    /// <summary>Whether members of the group who didn't fight also receive experience and gains for other status values.</summary>
    public bool wholePartyExp;

    /// <summary>Whether dead members receive experience too.</summary>
    public bool deadExp;

    // How gains for status values other than experience are shared.

    /// <summary>
    /// Whether gains for status values other than experience are divided equally among the members of the group,
    /// instead of each receiving the full amount.
    /// </summary>
    public bool splitNormalSV;

    /// <summary>
    /// Whether gains for status values other than experience are divided by the number of all members, instead of the
    /// number of those who fought. Members who didn't fight receive their share only if <see cref="wholePartyExp"/> is
    /// true. Used only if <see cref="splitNormalSV"/> is true.
    /// </summary>
    public bool wholePartyNormalSV;

    /// <summary>Whether dead members also receive gains for status values other than experience.</summary>
    public bool deadNormalSV;

    /// <summary>
    /// Whether the player is shown the gains after a battle. If this is false, the gains are never shown, even if an event asks for them.
    /// </summary>
    public bool showGains = true;

    /// <summary>
    /// The text that lists the gains, in each language: "%m", "%i", "%e" and "%n" are the lines for
    /// money, items, experience and status values.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] gainText = PerLanguage.Text("Victory gains:\n%m\n%i\n%e\n%n");

    /// <summary>The line for money that was won, in each language: "%n" is the currency's name, "%" the amount.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyText = PerLanguage.Text("You got % %n!");

    /// <summary>The line for an item that was won, in each language: "%n" is its name, "%" the quantity.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("You found % %n!");

    /// <summary>
    /// The line for experience that was won, in each language: "%cn" is the combatant's name, "%n" the status value's, "%" the amount.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] experienceText = PerLanguage.Text("%cn received % %n!");

    /// <summary>
    /// The line for a gain of any status value except experience, in each language. It can contain
    /// the codes of <see cref="experienceText"/>.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] normalSVText = PerLanguage.Text("%cn received % %n!");

    /// <summary>Whether the boxes after a battle also tell the player which combatants have reached new levels.</summary>
    public bool showLevelUp = true;

    /// <summary>
    /// The text about a new level, in each language: "%l", "%s" and "%a" are the lines for the level, the status values and the abilities.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] levelText = PerLanguage.Text("%l\n%s\n%a");

    /// <summary>The line for a new level, in each language: "%n" is the combatant's name, "%" the level.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] levelUpText = PerLanguage.Text("%n reached level %!");

    /// <summary>The line for a new class level, in each language: "%n" is the combatant's name, "%c" the class's, "%" the level.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] classLevelUpText = PerLanguage.Text("%n reached class level %!");

    /// <summary>
    /// The line for a status value that a new level has raised, in each language: "%n" is the status value's name, "%" the increase.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("%n +%");

    /// <summary>The line for an ability that a new level has taught, in each language: "%n" is the ability's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] groupAbilityText = PerLanguage.Text("%n learned!");
    [TarvEditorArray(TarvDataType.Language)] public string[] abilityTreeText = PerLanguage.Text("%n learned!");

    public override string FILENAME => "battleEnd";

    // The codes in the texts for single gains, such as itemText: "%cn", "%cd" and "%ci" are the combatant's name, description and icon.
    // "%n", "%d" and "%i" are those of the gain. "%" is the amount.
    //
    // levelUpText and classLevelUpText have other codes: "%n", "%d" and "%i" are the combatant's name, description and icon, and "%" is the
    // level. In classLevelUpText, "%c", "%cd" and "%ci" are the class's name, description and icon.

    public string GetGainText(string money, string items, string experience, string statusValues) =>
        gainText.Spoken().Fill(("%m", money), ("%i", items), ("%e", experience), ("%n", statusValues));

    public string GetItemText(Combatant combatant, IShortcut item) =>
        ShortcutHelper.IsHidden(item) ? "" : Tell(itemText, combatant, item, item.Quantity);

    public string GetMoneyText(Combatant combatant, int currencyID, int count) =>
        Tell(moneyText, combatant, Tarv.Currencies.Get(currencyID), count);

    public string GetExperienceText(Combatant combatant, int statusID, int count) =>
        TellStatus(experienceText, combatant, statusID, count);

    public string GetNormalStatusValueText(Combatant combatant, int statusID, int count) =>
        TellStatus(normalSVText, combatant, statusID, count);

    public string GetLevelText(string level, string status, string abilities) => levelText.Spoken().Fill(("%l", level), ("%s", status), ("%a", abilities));

    public string GetLevelUpText(Combatant combatant, int level) =>
        levelUpText.Spoken().FillContent(combatant).Fill(("%", $"{level}"));

    public string GetClassLevelUpText(Combatant combatant, int classID, int level) => classLevelUpText.Spoken().FillContent(combatant)
        .Fill(("%cd", Tarv.Classes.Get(classID).GetDescription()), ("%ci", Tarv.Classes.Get(classID).GetIconTextCode()),
            ("%c", Tarv.Classes.Get(classID).GetName()), ("%", $"{level}"));

    public string GetStatusValueText(Combatant combatant, int statusID, int count) =>
        TellStatus(statusValueText, combatant, statusID, count);

    public string GetAbilityText(Combatant combatant, int abilityID, int abilityLevel) =>
        TellAbility(abilityText, combatant, abilityID, abilityLevel);

    public string GetGroupAbilityText(Combatant combatant, int abilityID, int abilityLevel) =>
        TellAbility(groupAbilityText, combatant, abilityID, abilityLevel);

    public string GetAbilityTreeText(Combatant combatant, int abilityTreeID) =>
        abilityTreeText.Spoken().FillContent(combatant, "c").FillContent(Tarv.AbilityTrees.Get(abilityTreeID));

    private static string Tell(string[] template, Combatant combatant, IContentSimple gain, int count) =>
        template.Spoken().FillContent(combatant, "c").FillContent(gain).Fill(("%", $"{count}"));

    private static string TellStatus(string[] template, Combatant combatant, int statusID, int count) =>
        Tarv.StatusValues.Get(statusID) is { hidden: false } value ? Tell(template, combatant, value, count) : "";

    private static string TellAbility(string[] template, Combatant combatant, int abilityID, int level) =>
        Tarv.Abilities.Get(abilityID) is { hidden: false }
            ? template.Spoken().FillContent(combatant, "c").FillContent(new AbilityShortcut(abilityID, level, AbilityActionType.Ability)) : "";
}

/// <summary>What a text at the end of a battle is about: the gains, or a new level.</summary>
public enum BattleEndTextType { Gains = 0, LevelUp = 1 }

/// <summary>Shows the gains and new levels after a battle, one box after the other.</summary>
public class BattleEndChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether new levels are shown in the GUI box <see cref="levelUpBoxID"/>, instead of <see cref="guiBoxID"/>.</summary>
    public bool useLevelUpBox;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int levelUpBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    private readonly Queue<(BattleEndTextType Type, string Text)> waiting = [];

    /// <summary>The events that wait until the last box has closed, each with the step with which it continues.</summary>
    private readonly List<(BaseEvent Event, int Next)> listeners = [];
    private GUIBox? box;
    private float autoClose = -1;
    private bool blocksAccept;

    /// <param name="autoClose">Seconds until each box closes automatically; −1 for never.</param>
    /// <param name="autoCloseBlockAccept">Whether the player has to wait until each box closes automatically, and can't close it earlier.</param>
    /// <param name="next">The step with which <paramref name="baseEvent"/> continues when the last box has closed.</param>
    public void Show(
        List<(BattleEndTextType Type, string Text)> texts, float autoClose, bool autoCloseBlockAccept, BaseEvent? baseEvent = null, int next = -1)
    {
        if (baseEvent != null)
            listeners.Add((baseEvent, next));
        (this.autoClose, blocksAccept) = (autoClose, autoClose >= 0 && autoCloseBlockAccept);
        foreach (var (type, text) in texts)
            foreach (var page in SplitPages(text))
                waiting.Enqueue((type, page));
        // Only one box is shown at a time. If one is still open, the new texts follow when it has closed.
        if (box is null or { IsClosed: true })
            Show();
    }

    /// <summary>
    /// Returns the pages of a text if boxes close automatically, since nobody would turn the pages of such a
    /// box. Otherwise returns the whole text.
    /// </summary>
    private string[] SplitPages(string text) =>
        autoClose >= 0 && text.Split(TextCode.NextPage, StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } pages ? pages : [text];

    /// <summary>Shows the next text that is waiting.</summary>
    public void Show()
    {
        if (!waiting.TryDequeue(out var next))
            return;
        box = Tarv.GUIBoxes.Create(next.Type == BattleEndTextType.LevelUp && useLevelUpBox ? levelUpBoxID : guiBoxID);
        box.Content = new DialogueContent(next.Text, useTitle ? title.Spoken() : "", controller: this);
        if (autoClose >= 0)
            box.CloseAfter(autoClose, controlable: !blocksAccept);
        box.InitIn();
        // Menus, shops and talks wait for the player to close the box. They don't wait for a box that only closes automatically.
        if (box.controlable)
            Tarv.GUI.FocusBlocked = true;
    }

    /// <summary>Discards all waiting texts and closes the open box, because the game has ended.</summary>
    internal void Drop()
    {
        waiting.Clear();
        listeners.Clear();
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }

    public bool ShowOKButton(GUIBox origin) => !blocksAccept;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void ChoiceSelected(int index, GUIBox origin) => origin.InitOut();

    public void Closed(GUIBox origin)
    {
        // If the box hasn't blocked the focus, a question that the player still has to answer may do so now.
        if (origin.controlable)
            Tarv.GUI.FocusBlocked = false;
        box = null;
        if (waiting.Count > 0)
        {
            Show();
            return;
        }
        // Works on a copy. An event that continues may immediately show further gains, and is then added to the list again.
        var told = listeners.ToArray();
        listeners.Clear();
        foreach (var (listener, next) in told)
            listener.StepFinished(next);
    }

    public bool CanCancel(GUIBox origin) => false;
}
