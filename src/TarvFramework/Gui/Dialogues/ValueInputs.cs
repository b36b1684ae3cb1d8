using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A field in which the player enters a value: a title on the left and a control on the right.</summary>
public abstract class BaseValueInput(string fieldName)
{
    /// <summary>The field's row in the content.</summary>
    public Rect bounds;

    /// <summary>Leaves an empty line above the field.</summary>
    public bool addEmptyLine;

    /// <summary>The control's object on the canvas.</summary>
    public WorldObject? controlObject;

    public string FieldName => fieldName;

    /// <summary>Lays the field out below the ones before.</summary>
    public virtual void CreateField(GUIBox box, ref Rect textBounds, ref float contentHeight, ref float maxXPos) => throw new NotImplementedException();

    /// <summary>Moves the control's left edge, so that all stand in line.</summary>
    public virtual void SetFieldX(GUIBox box, float newX) => throw new NotImplementedException();

    /// <summary>Draws the field; true when the player has just changed its value.</summary>
    public virtual bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle) => throw new NotImplementedException();

    /// <summary>True when the field took the accept key.</summary>
    public virtual bool OkPressed() => false;

    /// <param name="add">−1 or 1.</param>
    public virtual bool HorizontalChange(int add) => false;

    /// <param name="callback">Told the index when the player changes the value on the canvas.</param>
    public virtual void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback) => throw new NotImplementedException();

    /// <summary>Reads the value back from the canvas.</summary>
    public virtual void UpdateObjectInput() { }
}

public class BoolValueInput(bool value, string fieldName) : BaseValueInput(fieldName)
{
    public bool value = value;

    public override bool OkPressed() => throw new NotImplementedException();

    public override bool HorizontalChange(int add) => throw new NotImplementedException();

    public override void UpdateObjectInput() => throw new NotImplementedException();
}

/// <summary>A button; pressing it counts as a change.</summary>
public class ButtonValueInput(string fieldName) : BaseValueInput(fieldName);

public class FloatValueInput(float value, float min, float max, string fieldName) : BaseValueInput(fieldName)
{
    public float value = value < min ? min : value > max ? max : value;
    public float min = min;
    public float max = max;

    public override bool HorizontalChange(int add) => throw new NotImplementedException();

    public override void UpdateObjectInput() => throw new NotImplementedException();
}

public class IntValueInput(int value, int min, int max, string fieldName) : BaseValueInput(fieldName)
{
    public int value = value < min ? min : value > max ? max : value;
    public int min = min;
    public int max = max;

    public override bool HorizontalChange(int add) => throw new NotImplementedException();

    public override void UpdateObjectInput() => throw new NotImplementedException();
}

/// <summary>A choice from a list.</summary>
public class PopupValueInput(int value, string[] list, string fieldName) : BaseValueInput(fieldName)
{
    /// <summary>The index of the chosen entry; −1 for an empty list.</summary>
    public int value = Math.Min(Math.Max(value, 0), list.Length - 1);
    public string[] list = list;

    public override bool OkPressed() => throw new NotImplementedException();

    public override bool HorizontalChange(int add) => throw new NotImplementedException();
}

/// <param name="isPassword">Hides what is typed.</param>
/// <param name="lines">0 for a line of text, more for an area of so many lines.</param>
public class StringValueInput(string value, string fieldName, bool isPassword = false, int lines = 0) : BaseValueInput(fieldName)
{
    public string value = value;

    public bool IsPassword => isPassword;

    public bool IsTextArea => lines > 0;

    public override bool OkPressed() => throw new NotImplementedException();

    public override void UpdateObjectInput() => throw new NotImplementedException();
}
