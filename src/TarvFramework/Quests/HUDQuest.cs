using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum HUDQuestClickType { None = 0, ToggleTasks = 1 }

public enum HUDQuestTaskClickType { None = 0, ToggleMarkers = 1 }

/// <summary>Lists quests with their tasks.</summary>
public class HUDQuest : HUDElement
{
    public bool allTypes = true;
    public TypeSorter typeSorter = new();
    [TarvEditorInfo(TarvDataType.QuestType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool addInactive;
    public bool addActive = true;
    public bool addFinished;
    public bool addFailed;
    public HUDBarFilling questFilling = HUDBarFilling.TopToBottom;
    public float questSpacing = 10;
    public HUDQuestClickType questClickType;
    [TarvEditorArray(TarvDataType.Language)] public string[] questText = PerLanguage.Text("%n");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
    public bool taskAddInactive;
    public bool taskAddActive = true;
    public bool taskAddFinished;
    public bool taskAddFailed;
    public HUDBarFilling taskFilling = HUDBarFilling.TopToBottom;
    public float taskSpacing = 10;
    public HUDQuestTaskClickType taskClickType;
    [TarvEditorArray(TarvDataType.Language)] public string[] taskText = PerLanguage.Text("%n");
    public bool taskUseInactive;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskInactiveText;
    public bool taskUseFinished;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskFinishedText;
    public bool taskUseFailed;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskFailedText;
    public bool taskReqSepLine = true;
    public string taskReqSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] taskReqText = PerLanguage.Text("%n %/%m");
    public float taskLineSpacing = 10;
    public TextAlignment taskAlignment;
    public VerticalTextAlignment taskVAlignment = VerticalTextAlignment.Bottom;
    public TextFormat taskTextFormat = new();

    /// <summary>The quest types to show, in order.</summary>
    public List<int> GetQuestTypeList() => throw new NotImplementedException();

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => throw new NotImplementedException();

    public QuestLabel CreateQuestLabel(GUIBox box, Quest quest, Rect displayBounds, Combatant combatant) => throw new NotImplementedException();

    public string GetTaskText(QuestTask task) => throw new NotImplementedException();

    public string GetRequirementListText(QuestTask task) => throw new NotImplementedException();
}
