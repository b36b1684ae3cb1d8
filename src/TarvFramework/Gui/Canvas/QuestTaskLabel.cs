/*
 * Holds the data of navigation labels and declares the label types for quests and their tasks. The
 * three quest label types each derive directly from BaseLabel and not from one another, so a
 * change to an override in one doesn't reach the others. QuestTaskLabel also overrides the members
 * for position, size and drops.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class NavigationLabelHUD : BaseData
{
    public Rect bounds = new(0, 0, 20, 20);
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public bool useImage;
    /// <summary>
    /// Independent of useImage: the flag can be true while this is still null.
    /// </summary>
    public BaseImage? image;
    public StatusTextHUD text = new();
}

public class MultiNavigationHUDContent
{
    public HUDNavigation? setting;
    /// <summary>
    /// Begins as an empty list, so it can be looped over at once, whereas setting and
    /// templateObject are null until assigned.
    /// </summary>
    public List<BaseLabel> label = [];
    public Rect bounds;
    public WorldObject? templateObject;
}

public class MultiQuestHUDContent : HUDElement
{
    public HUDQuest? setting;
    // TODO label: which type?
    public float questSpacing;
    public float taskSpacing;
}

public class QuestLabel : BaseLabel
{
    /// <summary>
    /// Kept per label, so each quest has its own state, which begins as true.
    /// </summary>
    public bool showTasks = true;

    public override int Length => throw new NotImplementedException();

    /// <summary>
    /// Takes whole numbers: a float offset needs a cast, which drops the fraction, so 2.7 becomes
    /// 2.
    /// </summary>
    public override void ChangeX(int add) => throw new NotImplementedException();

    public override void ChangeY(int add) => throw new NotImplementedException();

    public override void NewUITyping(float length, bool show) => throw new NotImplementedException();
}

public class QuestHeaderLabel : BaseLabel
{
    public override int Length => throw new NotImplementedException();

    public override void ChangeX(int add) => throw new NotImplementedException();

    public override void ChangeY(int add) => throw new NotImplementedException();

    public override void NewUITyping(float length, bool show) => throw new NotImplementedException();
}

public class QuestTaskLabel : BaseLabel
{
    public override int Length => throw new NotImplementedException();

    public override void ChangeX(int add) => throw new NotImplementedException();

    public override void ChangeY(int add) => throw new NotImplementedException();

    public override void SetPosition(Vector3 position) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override void SetHeight(float height) => throw new NotImplementedException();

    public override bool CheckDrop(Combatant combatant, DragInfo drag, Vector3 position) => throw new NotImplementedException();

    public override void NewUITyping(float length, bool show) => throw new NotImplementedException();
}
