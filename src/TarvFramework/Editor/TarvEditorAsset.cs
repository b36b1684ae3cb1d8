using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class TarvEditorAsset : BaseData
{
    public int section;
    public int subSection;
    public int tabIndex;
    public float scrollY;
    public float helpDrag = 220;
    public float subSectionDrag = 250;
    public float tabListDrag = 250;
    public float formulaDrag = 250;
    public float aiDrag = 400;
    public float eventDrag = 400;
    public float guiEditorDrag = 500;
    public bool updateEvents = true;
    public string eventUpdateFolder = "";
    public bool updatePrefabs;
    public bool updateScenes;
    public bool[] sceneUpdate = [];
    public string[] variablesDefined = [];
    public string[] variablesEditor = [];
    public string[] variablesEvent = [];
    public SceneVariables[] variablesScene = [];

    public TarvProjectAsset LastProject => throw new NotImplementedException();

    public int Section => throw new NotImplementedException();

    public int SubSection => throw new NotImplementedException();

    public int TabIndex => throw new NotImplementedException();

    public float ScrollY => throw new NotImplementedException();

    public float HelpDrag => throw new NotImplementedException();

    public float SubSectionDrag => throw new NotImplementedException();

    public float TabListDrag => throw new NotImplementedException();

    public float FormulaDrag => throw new NotImplementedException();

    public float EventDrag => throw new NotImplementedException();

    public string EventUpdateFolder => throw new NotImplementedException();

    public bool[] SceneUpdate => throw new NotImplementedException();

    public List<string> LastEvents => throw new NotImplementedException();

    public List<string> LastGameEvents => throw new NotImplementedException();

    public List<string> LastMoveEvents => throw new NotImplementedException();

    public List<string> LastBattleEvents => throw new NotImplementedException();

    public List<string> LastBattleStartEvents => throw new NotImplementedException();

    public List<string> LastBattleEndEvents => throw new NotImplementedException();

    public List<TarvEventAsset> LastPhaseChangeEvents => throw new NotImplementedException();

    public List<string> VariablesDefined => throw new NotImplementedException();

    public List<string> VariablesEditor => throw new NotImplementedException();

    public List<string> VariablesEvent => throw new NotImplementedException();

    public Dictionary<object, List<object>> VariablesScene => throw new NotImplementedException();

    public void ResetSections() => throw new NotImplementedException();

    public void ResetDrags() => throw new NotImplementedException();
}

public class SceneVariables : BaseData
{
    public string sceneName = "";
    public string[] variables = [];
}

public class EditorSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "editorSettings";

    public EditorHelpType editorHelpType = EditorHelpType.Hover;
    public Color helpTextColor = Color.Black;
    public bool prettyFoldouts = true;
    public bool foldoutSeparator;
    public bool rememberLastSection = true;
    public EditorLanguageSelectionType languageSelection = EditorLanguageSelectionType.Buttons;
    public int languageButtonCount = 5;
    public int lastOpenedEvents = 20;
    public bool useCustomTextArea = true;
    public Color textAreaColor = Color.Black;
    public float textAreaHeight = 200;
    public float textAreaPreviewHeight = 50;
    public bool nodesFlexibleLines = true;
    public bool nodesDragGrid = true;
    public bool showNodesGrid = true;
    public bool showAllLayers;
    public bool popupLonger;
    public bool popupTypedAbility;
    public bool popupTypedArea;
    public bool popupTypedCraftingRecipe;
    public bool popupTypedFormula;
    public bool popupTypedCurrency;
    public bool popupTypedItem;
    public bool popupTypedWeapon;
    public bool popupTypedArmor;
    public bool popupTypedLog;
    public bool popupTypedLogText;
    public bool popupTypedSceneObject;
    public bool popupTypedQuest;
    public bool popupTypedQuestTask;
    public bool popupTypedGUIBox;
    public bool enableDrag = true;
    public bool saveDragPositions = true;
    public float helpDisplayHeight = 220;
    public float subSectionWidth = 200;
    public float tabListWidth = 300;
    public float formulaHeight = 400;
    public float aiHeight = 400;
    public float eventHeight = 400;
    public float guiEditorWidth = 500;
    public bool sectionHK = true;
    public bool subHK = true;
    public bool tabHK = true;
    public bool saveHK = true;
    public bool loadHK = true;
    public bool navigationHistoryHK = true;
}

public class BackupSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "backupSettings";

    public int numberOfBackups = 10;

    public bool CreateBackupDirectory() => throw new NotImplementedException();

    public List<string> GetBackupList() => throw new NotImplementedException();
}

public enum EditorHelpType { None = 0, Hover = 1, Focus = 2, Button = 3 }

public enum EditorLanguageSelectionType { List = 0, Popup = 1, Buttons = 2 }
