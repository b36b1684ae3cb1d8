using System;

namespace TarvFramework;

// These fields tell a data editor how to draw a field. Neither the running game nor DataHelper reads them.

public sealed partial class TarvEditorInfoAttribute
{
    /// <summary>Whether a foldout begins above this field.</summary>
    public bool beginFoldout;

    /// <summary>Whether foldouts end below this field. <see cref="endFolds"/> is their number.</summary>
    public bool endFoldout;

    /// <summary>Whether <see cref="endFoldout"/> has an effect even if this field is hidden.</summary>
    public bool endFoldoutForce;

    public bool foldoutDefault = true;
    public int endFolds = 1;

    /// <summary>The title, the help text and further information of the foldout.</summary>
    public string[]? foldoutText;

    /// <summary>Whether there is a line above the field.</summary>
    public bool separator;

    /// <summary>Whether the line above the field is drawn even if the field is hidden.</summary>
    public bool separatorForce;

    public bool indent;

    /// <summary>
    /// Whether an editor draws a frame around several fields, from the marked one to the next field with <see cref="endBox"/>.
    /// </summary>
    public bool beginBox;

    /// <summary>
    /// Whether a frame around several fields ends with the marked one. It begins with an earlier field that has <see cref="beginBox"/>.
    /// </summary>
    public bool endBox;

    public bool hide;

    /// <summary>Whether the text can have several lines.</summary>
    public bool isTextArea;

    public int textAreaType;

    /// <summary>Whether to leave out the buttons that add or edit the definition to which the field refers.</summary>
    public bool noAddEdit;

    /// <summary>Whether the values of the enumeration are shown as a row of buttons.</summary>
    public bool isEnumToolbar;

    public float toolbarWidth = 100;
    public bool isLayerField;

    /// <summary>Whether the field's number selects one of several tabs.</summary>
    public bool isTabPopup;

    public int tabPopupID;

    // Names of the editor's own methods. The editor calls them when it draws the field.

    public string callbackBefore = "", callbackAfter = "", instanceCallback = "";

    public bool setWidth, expandWidth;
    public float fieldWidth = 300;

    /// <summary>Whether the field's name isn't drawn. <see cref="labelText"/> can replace it.</summary>
    public bool hideName;

    /// <summary>
    /// A label that the editor shows for the field, for example if <see cref="hideName"/> hides the field's name; empty for none.
    /// </summary>
    public string labelText = "";

    /// <summary>A label that the editor shows even if the field is hidden; empty for none.</summary>
    public string labelTextForce = "";

    /// <summary>The labels of an array's elements, for example one for each language.</summary>
    public string[]? label;

    /// <summary>
    /// Labels for an array's elements, like <see cref="label"/>. But the editor shows these labels even if the field is hidden.
    /// </summary>
    public string[]? labelForce;

    public TarvEditorInfoAttribute(string name, string text, string info) : this([name, text, info]) { }

    public TarvEditorInfoAttribute(string[] foldoutText) => (beginFoldout, this.foldoutText) = (true, foldoutText);

    public TarvEditorInfoAttribute(string name, string text, string info, TarvDataType type) : this(type) =>
        (beginFoldout, foldoutText) = (true, [name, text, info]);
}

public sealed partial class TarvEditorArrayAttribute
{
    /// <summary>Whether the elements are only shown and can't be edited.</summary>
    public bool showOnly;

    /// <summary>Whether an editor draws a frame around each element of the array.</summary>
    public bool enbox;

    /// <summary>Whether an editor draws a line above each element of the array.</summary>
    public bool separator;

    /// <summary>Which buttons the editor shows for the elements: to add, remove, move or copy them.</summary>
    public bool isAdd, isRemove, isMove, isCopy;

    // The texts of the buttons that add and remove elements: the title, the help text and further information.

    public string[] addText = ["", "", ""], removeText = ["", "", ""];

    /// <summary>
    /// Whether each element is labelled with the name of its definition, for example a text with the name of its language.
    /// </summary>
    public bool isDataLabel;

    /// <summary>Whether each element is labelled with its index.</summary>
    public bool nameIndex;

    public string labelText = "";
    public bool isHorizontal;

    // Names of the editor's own methods, which are called when the array is drawn, and when elements are added or removed.

    public string callbackBefore = "", callbackAfter = "", checkCallback = "", callbackAdd = "", callbackRemove = "";

    /// <summary>Whether new elements begin with <see cref="defaultValue"/>.</summary>
    public bool setDefaultValue;

    public object? defaultValue;

    /// <summary>Whether each element can be folded up.</summary>
    public bool foldout;

    /// <summary>Whether the element for each language can be folded up.</summary>
    public bool languageFoldout;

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

/// <summary>A text that an editor shows above the field, either always or only while certain other fields have certain values.</summary>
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

/// <summary>Begins or ends a group of fields that the editor shows only under a condition.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLayoutAttribute : Attribute
{
    public bool beginCheckGroup, beginCheckGroupCallback, elseCheckGroup, endCheckGroup;

    /// <summary>How many groups end at this field; only with <see cref="endCheckGroup"/>.</summary>
    public int endGroups = 1;

    public string[] checkField = [];
    public object[] fieldValue = [];
    public Needed needed;
    public string checkCallback = "";

    /// <summary>Whether hidden fields are set to <see cref="defaultValue"/>.</summary>
    public bool setDefault;

    public object? defaultValue;

    /// <summary>Whether the editor notifies the object when this field has changed.</summary>
    public bool autoSetup;

    /// <summary>Whether the editor creates the field's value if that is null.</summary>
    public bool autoInit;

    /// <summary>The fixed length of the array.</summary>
    public int autoSize;

    /// <summary>Whether the array has one element for each language, instead of a fixed length.</summary>
    public bool autoLangSize;

    /// <summary>
    /// The parameter types of the constructor with which the editor creates the object. Its arguments are in <see cref="constValues"/>.
    /// </summary>
    public Type[] constTypes = [];

    public object[] constValues = [];

    public TarvEditorLayoutAttribute() { }

    public TarvEditorLayoutAttribute(string field, object value) : this([field], [value]) { }

    public TarvEditorLayoutAttribute(string[] fields, object[] values) =>
        (beginCheckGroup, checkField, fieldValue) = (true, fields, values);

    public TarvEditorLayoutAttribute(string checkGroupCallback) => (beginCheckGroupCallback, checkCallback) = (true, checkGroupCallback);
}
