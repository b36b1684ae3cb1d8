using System.Collections.Generic;
using System.IO;
using Halden;

namespace TarvFramework;

public enum EditorHelpType { None = 0, Hover = 1, Focus = 2, Button = 3 }

public enum EditorLanguageSelectionType { List = 0, Popup = 1, Buttons = 2 }

/// <summary>How an editor of project data looks and behaves. The game doesn't use these settings.</summary>
public class EditorSettings(TarvProjectAsset project) : BlockSettings(project)
{
    [TarvEditorHelp("Editor Help Display")] public EditorHelpType editorHelpType = EditorHelpType.Hover;
    [TarvEditorHelp("Help Text Color")] public Color helpTextColor = Color.Black;
    [TarvEditorHelp("Pretty Foldouts")] public bool prettyFoldouts = true;
    [TarvEditorHelp("Space after Foldout")] public bool foldoutSeparator;
    [TarvEditorHelp("Remember Last Section")] public bool rememberLastSection = true;
    [TarvEditorHelp("Language Selection")] public EditorLanguageSelectionType languageSelection = EditorLanguageSelectionType.Buttons;
    [TarvEditorHelp("Buttons Per Row")] public int languageButtonCount = 5;

    /// <summary>How many recently opened events the editor remembers.</summary>
    [TarvEditorHelp("Last Opened Events")] public int lastOpenedEvents = 20;
    [TarvEditorHelp("Use Custom Text Area")] public bool useCustomTextArea = true;
    [TarvEditorHelp("Text Area Color")] public Color textAreaColor = Color.Black;
    [TarvEditorHelp("Text Area Height")] public float textAreaHeight = 200;
    [TarvEditorHelp("Preview Height")] public float textAreaPreviewHeight = 50;

    /// <summary>Whether a line between two nodes connects the sides that are nearest to each other.</summary>
    [TarvEditorHelp("Flexible Lines")] public bool nodesFlexibleLines = true;
    [TarvEditorHelp("Snap to Grid")] public bool nodesDragGrid = true;
    [TarvEditorHelp("Show Grid")] public bool showNodesGrid = true;
    [TarvEditorHelp("Show All Layers")] public bool showAllLayers;
    [TarvEditorHelp("Extended Popups")] public bool popupLonger;

    // Whether lists from which the user chooses a definition are grouped by type, for example abilities by ability type.
    [TarvEditorHelp("Type Separation")] public bool popupTypedAbility;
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

    internal bool IsTyped(TarvDataType type) => type switch
    {
        TarvDataType.Ability => popupTypedAbility,
        TarvDataType.Area => popupTypedArea,
        TarvDataType.CraftingRecipe => popupTypedCraftingRecipe,
        TarvDataType.Formula => popupTypedFormula,
        TarvDataType.Currency => popupTypedCurrency,
        TarvDataType.Item => popupTypedItem,
        TarvDataType.Weapon => popupTypedWeapon,
        TarvDataType.Armor => popupTypedArmor,
        TarvDataType.Log => popupTypedLog,
        TarvDataType.LogText => popupTypedLogText,
        TarvDataType.SceneObject => popupTypedSceneObject,
        TarvDataType.Quest => popupTypedQuest,
        TarvDataType.QuestTask => popupTypedQuestTask,
        TarvDataType.GUIBox => popupTypedGUIBox,
        _ => false,
    };

    /// <summary>Whether the parts of the editor's window can be resized by dragging the bars between them.</summary>
    [TarvEditorHelp("Enable drag bars")] public bool enableDrag = true;
    [TarvEditorHelp("Save drag positions")] public bool saveDragPositions = true;
    public float helpDisplayHeight = 220;
    public float subSectionWidth = 200;
    public float tabListWidth = 300;
    public float formulaHeight = 400;
    public float aiHeight = 400;
    public float eventHeight = 400;
    public float guiEditorWidth = 500;

    // These fields switch the editor's keyboard shortcuts on or off.
    /// <summary>Whether the keys F1 to F10 open the editor's sections.</summary>
    [TarvEditorHelp("Section")] public bool sectionHK = true;

    /// <summary>Whether Alt+Page Up and Alt+Page Down change the sub-section.</summary>
    [TarvEditorHelp("Sub-Section")] public bool subHK = true;

    /// <summary>Whether Page Up and Page Down move through the list of definitions.</summary>
    [TarvEditorHelp("Data List Index")] public bool tabHK = true;

    /// <summary>Whether Alt+S saves the project.</summary>
    [TarvEditorHelp("Save")] public bool saveHK = true;

    /// <summary>Whether Alt+L loads the project.</summary>
    [TarvEditorHelp("Load")] public bool loadHK = true;

    /// <summary>Whether Alt+Home and Alt+End go back and forward through the sections that were opened before.</summary>
    [TarvEditorHelp("Navigation History")] public bool navigationHistoryHK = true;

    public override string FILENAME => "editorSettings";
}

/// <summary>Settings for the backups that the editor makes of a project.</summary>
public class BackupSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>How many backups the editor keeps; 0 for none.</summary>
    public int numberOfBackups = 10;

    public override string FILENAME => "backupSettings";

    /// <summary>Creates the directory for backups. Returns false if it exists already.</summary>
    public static bool CreateBackupDirectory()
    {
        if (Directory.Exists(Tarv.BACKUP_PATH))
            return false;
        Directory.CreateDirectory(Tarv.BACKUP_PATH);
        return true;
    }

    /// <summary>Returns the paths of all backups, or an empty list while the game runs.</summary>
    public static List<string> GetBackupList() =>
        World.Current.IsPlaying || !Directory.Exists(Tarv.BACKUP_PATH) ? [] : [.. Directory.GetFiles(Tarv.BACKUP_PATH)];
}
