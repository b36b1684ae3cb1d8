using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The names of the commands in battles, and the texts about actions.</summary>
public class BattleTextsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The GUI skin for flying texts, if the immediate-mode GUI draws them.</summary>
    public GuiSkin? textSkin;

    /// <summary>The button that targets all allies at once.</summary>
    [OldName("allAlliesText")] public LanguageInfoButton allAlliesButton = new("All Allies");

    /// <summary>The button that targets all enemies at once.</summary>
    [OldName("allEnemiesText")] public LanguageInfoButton allEnemiesButton = new("All Enemies");

    /// <summary>The button that targets everybody at once.</summary>
    [OldName("allCombatantsText")] public LanguageInfoButton allCombatantsButton = new("All Combatants");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] escapeCommandText = PerLanguage.Info("Escape");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] defendCommandText = PerLanguage.Info("Defend");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] noneCommandText = PerLanguage.Info("End Turn");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridMoveCommandText = PerLanguage.Info("Move");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridOrientationCommandText = PerLanguage.Info("Rotate");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridExamineCommandText = PerLanguage.Info("Examine");

    /// <summary>Whether texts name each action when it starts, and say whether a theft has succeeded.</summary>
    public bool showInfo = true;

    /// <summary>Whether texts about actions are shown one after the other. Otherwise a new text replaces the current one.</summary>
    public bool queueInfos;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int infoBoxID;

    /// <summary>How long the text about an action is shown, in seconds.</summary>
    public float infoTime = 3;

    /// <summary>
    /// Whether the text about an action is shown beside the combatant who acts, instead of at the GUI box's own position.
    /// </summary>
    public bool infoAtCom;

    /// <summary>
    /// Whether a new text about the same combatant appears in the box that is already open. Otherwise each text gets a
    /// new box. Used only if <see cref="infoAtCom"/> is true.
    /// </summary>
    public bool infoComUpdate = true;

    /// <summary>
    /// The path of the combatant's child object beside which the text is shown, for example "Body/Head". Empty for the combatant's
    /// own object. Used only if <see cref="infoAtCom"/> is true.
    /// </summary>
    public string infoChildName = "";

    /// <summary>
    /// The offset from the combatant to the text about an action, in pixels of the GUI; used only if <see cref="infoAtCom"/> is true.
    /// </summary>
    public Vector2 infoPosOff;

    /// <summary>
    /// Whether texts about actions are shown outside battles. The four flags after this one decide the same for each battle system.
    /// </summary>
    public bool infoInField;
    public bool infoInTurnBased = true;
    public bool infoInActiveTime = true;
    public bool infoInRealTime = true;
    public bool infoPhase = true;

    /// <summary>
    /// The text for an attack. In this text and those below, "%u" is the name of the combatant who acts or dies. "%" is what this combatant
    /// uses or steals, or the name of the member who takes the combatant's place.
    /// </summary>
    public BattleInfo attackInfo = new() { text = PerLanguage.Text("%u attacks") };
    public BattleInfo abilityInfo = new() { text = PerLanguage.Text("%u uses %") };
    public BattleInfo itemInfo = new() { text = PerLanguage.Text("%u uses %") };
    public BattleInfo defendInfo = new() { text = PerLanguage.Text("%u defends") };
    public BattleInfo escapeInfo = new() { text = PerLanguage.Text("%u tries to escape") };
    public BattleInfo counterInfo = new() { text = PerLanguage.Text("%u counters") };
    public BattleInfo deathInfo = new() { text = PerLanguage.Text("%u dies") };
    public BattleInfo noneInfo = new() { text = PerLanguage.Text("%u does nothing") };
    public BattleInfo changeMemberInfo = new() { text = PerLanguage.Text("%u is exchanged for %") };
    public BattleInfo joinBattleInfo = new() { text = PerLanguage.Text("%u joins the battle") };
    public BattleInfo gridMoveInfo = new() { text = PerLanguage.Text("%u moves") };
    public BattleInfo stealItemInfo = new() { text = PerLanguage.Text("%u steals %") };
    public BattleInfo stealItemFailInfo = new() { text = PerLanguage.Text("%u fails to steal") };
    public BattleInfo stealMoneyInfo = new() { text = PerLanguage.Text("%u steals % money") };
    public BattleInfo stealMoneyFailInfo = new() { text = PerLanguage.Text("%u fails to steal money") };

    // Texts that fly up from a combatant, for example when an attack misses.
    public bool useEffectNotification = true;
    public DisplayTextSettings? effectTextSettings;
    public bool useEffectRemoveNotification;
    public DisplayTextSettings? effectRemoveTextSettings;
    public bool useMissNotification = true;
    public DisplayTextSettings? missTextSettings;
    public bool useBlockNotification = true;
    public DisplayTextSettings? blockTextSettings;
    public bool useCastCancelNotification = true;
    public DisplayTextSettings? castCancelTextSettings;
    public bool useLevelUpNotification = true;
    public DisplayTextSettings? levelUpTextSettings;
    public bool useClassLevelUpNotification = true;
    public DisplayTextSettings? classLevelUpTextSettings;

    public override string FILENAME => "battleTexts";

    /// <summary>Returns the button that targets all allies, all enemies or everybody; null for other types.</summary>
    public ChoiceContent? GetAllCombatantsContent(TargetType type, ContentLayout layout) => type switch
    {
        TargetType.Ally => layout.GetChoiceContent(allAlliesButton),
        TargetType.Enemy => layout.GetChoiceContent(allEnemiesButton),
        TargetType.All => layout.GetChoiceContent(allCombatantsButton),
        _ => null,
    };
}

/// <summary>A short text about what a combatant is doing, for example "Aya attacks".</summary>
public class BattleInfo : BaseData
{
    public bool enable = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    public void Show(Combatant? user, string info)
    {
        if (!enable || user == null || !Tarv.Battle.DisplayInfoTexts)
            return;
        var settings = Tarv.BattleTexts;
        // "%u" has to be replaced before "%", which is a part of it.
        var told = text.Spoken().Replace("%u", user.GetName()).Replace("%", info);
        if (!settings.infoAtCom || !user.SpawnedObject.IsAlive())
        {
            Tarv.GUI.BattleInfo = Tarv.GUI.CreateInfoBox(told, "", settings.infoBoxID, settings.infoTime);
            return;
        }
        if (settings.infoComUpdate && user.BattleInfo is { IsClosing: false, IsClosed: false, Content: DialogueContent shown } box)
        {
            shown.Update(told, "", resetScrollPosition: true);
            box.CloseAfter(settings.infoTime, controlable: false);
            return;
        }
        user.BattleInfo = Tarv.GUI.CreateInfoBox(told, "", settings.infoBoxID, settings.infoTime,
            atObject: TransformHelper.GetChildObject(settings.infoChildName, user.SpawnedObject), posOffset: settings.infoPosOff);
    }
}
