/*
 * Plain state objects for input fields, one for the common layout and one for each kind of value;
 * they hold no logic, so the code that uses them must keep their fields consistent.
 */
using System.Numerics;
using Halden;

namespace TarvFramework;

public class BaseValueInput
{
    public string fieldName = "";
    public MultiContent? fieldNameContent;
    public Rect fieldRect;
    public Rect bounds;
    public bool addEmptyLine;
    public WorldObject? controlObject;
    public int change;
    public Vector2 scroll; // TODO starts as: the list's scroll position
    public bool isTextArea;
    public int lines = 1;
}

public class BoolValueInput
{
    public bool value;
}

/// <summary>
/// Both min and max start at 0 and nothing here applies them, so set the range before limiting a
/// value by it.
/// </summary>
public class FloatValueInput : BaseData
{
    public bool value;
    public float min;
    public float max;
    public Rect valueRect;
    public float change;
    public string valueText = "";
}

public class IntValueInput
{
    public bool value;
    public float min;
    public int max;
    public Rect valueRect;
    public int change;
    public string valueText = "";
}

public class PopupValueInput : BaseData
{
    public int value;
    /// <summary>
    /// Starts empty, so no index into it is valid until the entries are set.
    /// </summary>
    public string[] list = []; // TODO starts as: the entries
    public bool displayList;
    public bool changed;
    public Vector2 scroll; // TODO starts as: the list's scroll position
    public int inputIndex;
}

public class StringValueInput : BaseData
{
    public string value = "";
    public bool isPassword;
    public bool isTextArea;
    public int lines = 1;
    public float editTimestamp;
}
