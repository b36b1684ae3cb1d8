using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What battles call their commands, and what they tell of actions.</summary>
public class BattleTextsSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The GUI skin of texts that fly up, where the immediate GUI draws them.</summary>
    public GuiSkin? textSkin;

    // For targeting a whole side.

    /// <summary>The button that aims at all allies at once.</summary>
    public LanguageInfoButton allAlliesButton = new("All Allies");

    /// <summary>The button that aims at all enemies at once.</summary>
    public LanguageInfoButton allEnemiesButton = new("All Enemies");

    /// <summary>The button that aims at everybody at once.</summary>
    public LanguageInfoButton allCombatantsButton = new("All Combatants");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] escapeCommandText = PerLanguage.Info("Escape");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] defendCommandText = PerLanguage.Info("Defend");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] noneCommandText = PerLanguage.Info("End Turn");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridMoveCommandText = PerLanguage.Info("Move");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridOrientationCommandText = PerLanguage.Info("Rotate");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] gridExamineCommandText = PerLanguage.Info("Examine");

    /// <summary>When an action starts, a text tells what it is.</summary>
    public bool showInfo = true;

    /// <summary>Texts for actions are shown one after the other; otherwise a new one replaces the one that stands.</summary>
    public bool queueInfos;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int infoBoxID;

    /// <summary>Seconds for which the text for an action stays.</summary>
    public float infoTime = 3;

    /// <summary>The text for an action stands beside whoever acts.</summary>
    public bool infoAtCom;

    /// <summary>While a combatant's last text still stands, his next action changes it; otherwise it gets a new box.</summary>
    public bool infoComUpdate = true;

    /// <summary>The path of the child, like "Body/Head", beside which the text stands; empty means the combatant himself.</summary>
    public string infoChildName = "";

    /// <summary>How far from the combatant the text for an action stands, on the screen.</summary>
    public Vector2 infoPosOff;

    /// <summary>Tells of actions outside battles, too; the next fields decide it for each battle system.</summary>
    public bool infoInField;
    public bool infoInTurnBased = true;
    public bool infoInActiveTime = true;
    public bool infoInRealTime = true;
    public bool infoPhase = true;

    // "%u" stands for the user, "%" for what it uses or steals.

    /// <summary>
    /// What is told when somebody attacks: "%u" in the text is the user, "%" what he uses or steals. The texts below are for
    /// other actions.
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

    // Texts that fly.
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        allAlliesButton.DataUpgrade(data, "allAlliesText");
        allEnemiesButton.DataUpgrade(data, "allEnemiesText");
        allCombatantsButton.DataUpgrade(data, "allCombatantsText");
    }

    /// <summary>The button that targets a whole side; none for the user alone.</summary>
    public ChoiceContent? GetAllCombatantsContent(TargetType type, ContentLayout layout) => type switch
    {
        TargetType.Ally => layout.GetChoiceContent(allAlliesButton),
        TargetType.Enemy => layout.GetChoiceContent(allEnemiesButton),
        TargetType.All => layout.GetChoiceContent(allCombatantsButton),
        _ => null,
    };
}

/// <summary>What is told when an action starts.</summary>
public class BattleInfo : BaseData
{
    public bool enable = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    public void Show(Combatant? user, string info)
    {
        if (!enable || user == null || !Tarv.Battle.DisplayInfoTexts)
            return;
        var settings = Tarv.BattleTexts;
        // In this order, since one code begins the other.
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
