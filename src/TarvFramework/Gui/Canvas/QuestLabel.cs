using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The quests of one element in the box of a quest HUD.</summary>
public class MultiQuestHUDContent
{
    public MultiQuestHUDContent(GUIBox box, HUDQuest setting, Combatant? combatant, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public Rect Bounds => throw new NotImplementedException();

    public void RecalculateSize(Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void Show(GuiStyle style) => throw new NotImplementedException();

    public void CreateObjects(GUIBox box, WorldObject parent) => throw new NotImplementedException();

    public IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();
}

/// <summary>A quest with its tasks; a click on it folds them.</summary>
public class QuestLabel : BaseLabel
{
    public QuestLabel(HUDQuest setting, QuestHeaderLabel header, List<QuestTaskLabel> tasks) => throw new NotImplementedException();

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) { }

    public void Update(HUDQuest setting, QuestHeaderLabel header, List<QuestTaskLabel> tasks) => throw new NotImplementedException();
}

/// <summary>The line of a quest.</summary>
public class QuestHeaderLabel : BaseLabel
{
    public QuestHeaderLabel(Quest quest, List<BaseLabel> labels) => throw new NotImplementedException();

    public Quest Quest { get; }

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) { }

    public void Update(Quest quest, List<BaseLabel> labels) => throw new NotImplementedException();
}

/// <summary>The line of a task.</summary>
public class QuestTaskLabel : BaseLabel
{
    public QuestTaskLabel(QuestTask task, List<BaseLabel> labels) => throw new NotImplementedException();

    public QuestTask Task { get; }

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) { }

    public void Update(QuestTask task, List<BaseLabel> labels) => throw new NotImplementedException();
}
