using System.Collections.Generic;
using System.IO;
using Halden;

namespace TarvFramework;

public enum EditorHelpType { None = 0, Hover = 1, Focus = 2, Button = 3 }

public enum EditorLanguageSelectionType { List = 0, Popup = 1, Buttons = 2 }

/// <summary>How an editor of project data looks and behaves. The game doesn't use them.</summary>
public class EditorSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public EditorHelpType editorHelpType = EditorHelpType.Hover;
    public Color helpTextColor = Color.Black;
    public bool prettyFoldouts = true;
    public bool foldoutSeparator;
    public bool rememberLastSection = true;
    public EditorLanguageSelectionType languageSelection = EditorLanguageSelectionType.Buttons;
    public int languageButtonCount = 5;

    /// <summary>How many events are remembered.</summary>
    public int lastOpenedEvents = 20;
    public bool useCustomTextArea = true;
    public Color textAreaColor = Color.Black;
    public float textAreaHeight = 200;
    public float textAreaPreviewHeight = 50;

    /// <summary>Lines between nodes begin and end at the nearest sides.</summary>
    public bool nodesFlexibleLines = true;
    public bool nodesDragGrid = true;
    public bool showNodesGrid = true;
    public bool showAllLayers;
    public bool popupLonger;

    // Which lists to choose from are grouped by type.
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

    /// <summary>The player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag = true;
    public bool saveDragPositions = true;
    public float helpDisplayHeight = 220;
    public float subSectionWidth = 200;
    public float tabListWidth = 300;
    public float formulaHeight = 400;
    public float aiHeight = 400;
    public float eventHeight = 400;
    public float guiEditorWidth = 500;

    // Which keys do something.
    /// <summary>F1 to F10 open a section.</summary>
    public bool sectionHK = true;

    /// <summary>Alt with page up and down.</summary>
    public bool subHK = true;

    /// <summary>Page up and down, in the list of definitions.</summary>
    public bool tabHK = true;

    /// <summary>Alt and S.</summary>
    public bool saveHK = true;

    /// <summary>Alt and L.</summary>
    public bool loadHK = true;

    /// <summary>Alt with home and end: back and forward.</summary>
    public bool navigationHistoryHK = true;

    public override string FILENAME => "editorSettings";
}

/// <summary>How many backups of the project an editor keeps.</summary>
public class BackupSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>0 keeps none.</summary>
    public int numberOfBackups = 10;

    public override string FILENAME => "backupSettings";

    /// <summary>Answers whether it was missing.</summary>
    public static bool CreateBackupDirectory()
    {
        if (Directory.Exists(Tarv.BACKUP_PATH))
            return false;
        Directory.CreateDirectory(Tarv.BACKUP_PATH);
        return true;
    }

    /// <summary>Empty while the game plays.</summary>
    public static List<string> GetBackupList() =>
        World.Current.IsPlaying || !Directory.Exists(Tarv.BACKUP_PATH) ? [] : [.. Directory.GetFiles(Tarv.BACKUP_PATH)];
}
