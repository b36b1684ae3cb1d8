using System;

namespace TarvFramework;

// How a data editor draws a field. Nothing in a running game, and nothing in the upkeep of indexes, reads these.

public sealed partial class TarvEditorInfoAttribute
{
    /// <summary>A foldout starts at this field, or <see cref="endFolds"/> of them end behind it; "force" means also where the field is hidden.</summary>
    public bool beginFoldout, endFoldout, endFoldoutForce;

    public bool foldoutDefault = true;
    public int endFolds = 1;

    /// <summary>Title, help text and further information of the foldout.</summary>
    public string[]? foldoutText;

    /// <summary>A line above the field.</summary>
    public bool separator, separatorForce;

    public bool indent;

    /// <summary>A frame begins or ends here.</summary>
    public bool beginBox, endBox;

    public bool hide;

    /// <summary>A text of several lines.</summary>
    public bool isTextArea;

    public int textAreaType;

    /// <summary>No buttons to add or edit what the field names.</summary>
    public bool noAddEdit;

    /// <summary>The names of the enumeration stand beside each other as buttons.</summary>
    public bool isEnumToolbar;

    public float toolbarWidth = 100;
    public bool isLayerField;

    /// <summary>The number names one of several tabs.</summary>
    public bool isTabPopup;

    public int tabPopupID;

    // Methods of the editor, by their names.

    public string callbackBefore = "", callbackAfter = "", instanceCallback = "";

    public bool setWidth, expandWidth;
    public float fieldWidth = 300;

    /// <summary>The field's name isn't drawn; <see cref="labelText"/> can stand in its place.</summary>
    public bool hideName;

    public string labelText = "", labelTextForce = "";

    /// <summary>One text for each language or part.</summary>
    public string[]? label, labelForce;

    public TarvEditorInfoAttribute(string name, string text, string info) : this([name, text, info]) { }

    public TarvEditorInfoAttribute(string[] foldoutText) => (beginFoldout, this.foldoutText) = (true, foldoutText);

    public TarvEditorInfoAttribute(string name, string text, string info, TarvDataType type) : this(type) =>
        (beginFoldout, foldoutText) = (true, [name, text, info]);
}

public sealed partial class TarvEditorArrayAttribute
{
    /// <summary>The elements are shown, not edited.</summary>
    public bool showOnly;

    /// <summary>Each element has a frame, or a line above it.</summary>
    public bool enbox, separator;

    /// <summary>There are buttons for this.</summary>
    public bool isAdd, isRemove, isMove, isCopy;

    // Title, help text and further information of two of them.

    public string[] addText = ["", "", ""], removeText = ["", "", ""];

    /// <summary>The element is labelled with its definition's name, or with its index.</summary>
    public bool isDataLabel, nameIndex;

    public string labelText = "";
    public bool isHorizontal;

    // Methods of the editor, by their names.

    public string callbackBefore = "", callbackAfter = "", checkCallback = "", callbackAdd = "", callbackRemove = "";

    /// <summary>New elements begin with <see cref="defaultValue"/>.</summary>
    public bool setDefaultValue;

    public object? defaultValue;

    /// <summary>Each element has a foldout, or each language.</summary>
    public bool foldout, languageFoldout;

    public bool foldoutDefault = true;
    public string[]? foldoutText;

    public TarvEditorArrayAttribute(bool box) => enbox = box;

    public TarvEditorArrayAttribute(
        bool box, string addName, string addHelp, string addInfo, string removeName, string removeHelp, string removeInfo) : this(box)
    {
        (isAdd, addText) = (true, [addName, addHelp, addInfo]);
        (isRemove, removeText) = (true, [removeName, removeHelp, removeInfo]);
    }
}

/// <summary>A text above the field; with conditions it shows only while other fields have the given values.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLabelAttribute(params string[] label) : Attribute
{
    public string[] label = label;
    public bool[] bold = [];
    public bool checkCondition;
    public string[] checkField = [];
    public object[] fieldValue = [];
    public Needed needed;

    public TarvEditorLabelAttribute(string field, object value, string[] label) : this([field], [value], label) { }

    public TarvEditorLabelAttribute(string[] fields, object[] values, string[] label) : this(label) =>
        (checkCondition, checkField, fieldValue) = (true, fields, values);
}

/// <summary>
/// From this field on fields show only while others have the given values, or while a method of the editor agrees, until the
/// group is closed.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLayoutAttribute : Attribute
{
    public bool beginCheckGroup, beginCheckGroupCallback, elseCheckGroup, endCheckGroup;

    /// <summary>How many groups end here; only with <see cref="endCheckGroup"/>.</summary>
    public int endGroups = 1;

    public string[] checkField = [];
    public object[] fieldValue = [];
    public Needed needed;
    public string checkCallback = "";

    /// <summary>Hidden fields take <see cref="defaultValue"/>.</summary>
    public bool setDefault;

    public object? defaultValue;

    /// <summary>The editor tells the object when the field changes, or makes what it lacks.</summary>
    public bool autoSetup, autoInit;

    /// <summary>The length that the array always has; with <see cref="autoLangSize"/> one element for each language.</summary>
    public int autoSize;

    public bool autoLangSize;

    /// <summary>The types and values with which the editor makes the object.</summary>
    public Type[] constTypes = [];

    public object[] constValues = [];

    public TarvEditorLayoutAttribute() { }

    public TarvEditorLayoutAttribute(string field, object value) : this([field], [value]) { }

    public TarvEditorLayoutAttribute(string[] fields, object[] values) =>
        (beginCheckGroup, checkField, fieldValue) = (true, fields, values);

    public TarvEditorLayoutAttribute(string checkGroupCallback) => (beginCheckGroupCallback, checkCallback) = (true, checkGroupCallback);
}
