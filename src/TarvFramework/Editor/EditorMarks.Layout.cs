using System;

namespace TarvFramework;

// The fields of these attributes tell a data editor how to draw the marked field. Neither the running game nor DataHelper reads them.

public sealed partial class TarvEditorInfoAttribute
{
    /// <summary>Whether a foldout begins above the marked field.</summary>
    public bool beginFoldout;

    /// <summary>Whether one or more foldouts end below the marked field. <see cref="endFolds"/> is their number.</summary>
    public bool endFoldout;

    /// <summary>Whether <see cref="endFoldout"/> has an effect even if the marked field is hidden.</summary>
    public bool endFoldoutForce;

    /// <summary>Whether the foldout is open at first.</summary>
    public bool foldoutDefault = true;

    public int endFolds = 1;

    /// <summary>
    /// The texts of the foldout that begins above the marked field: the title, a help text and further information, in this order.
    /// </summary>
    public string[]? foldoutText;

    /// <summary>Whether the editor draws a line above the marked field.</summary>
    public bool separator;

    /// <summary>Whether the editor draws a line above the marked field even if that field is hidden.</summary>
    public bool separatorForce;

    public bool indent;

    /// <summary>
    /// Whether a frame around several fields begins at the marked field. The frame ends after the next field that has <see cref="endBox"/>.
    /// </summary>
    public bool beginBox;

    /// <summary>
    /// Whether a frame around several fields ends with the marked one. It begins with an earlier field that has <see cref="beginBox"/>.
    /// </summary>
    public bool endBox;

    public bool hide;

    /// <summary>Whether the marked field's text can have several lines.</summary>
    public bool isTextArea;

    public int textAreaType;

    /// <summary>Whether to hide the buttons that add or edit the definition to which the marked field refers.</summary>
    public bool noAddEdit;

    /// <summary>Whether the editor shows the enumeration's values as a row of buttons.</summary>
    public bool isEnumToolbar;

    public float toolbarWidth = 100;
    public bool isLayerField;

    /// <summary>
    /// Whether the marked field holds the index of an entry in one of the editor's lists of tabs.
    /// <see cref="tabPopupID"/> is the ID of that list.
    /// </summary>
    public bool isTabPopup;

    /// <summary>The ID of the list of tabs that the editor shows, if <see cref="isTabPopup"/> is true.</summary>
    public int tabPopupID;

    // Names of the editor's own methods. The editor calls them when it draws the field.

    public string callbackBefore = "", callbackAfter = "", instanceCallback = "";

    public bool setWidth, expandWidth;
    public float fieldWidth = 300;

    /// <summary>Whether the editor hides the name of the marked field. The text in <see cref="labelText"/> is shown anyway.</summary>
    public bool hideName;

    /// <summary>
    /// A label that the editor shows for the marked field, for example in place of a name that
    /// <see cref="hideName"/> hides; empty for none.
    /// </summary>
    public string labelText = "";

    /// <summary>A label that the editor shows even if the marked field is hidden; empty for none.</summary>
    public string labelTextForce = "";

    /// <summary>The labels of the marked array's elements, for example one for each language.</summary>
    public string[]? label;

    /// <summary>
    /// Labels for the elements of the marked array. Unlike those in <see cref="label"/>, they are shown even if the array is hidden.
    /// </summary>
    public string[]? labelForce;

    public TarvEditorInfoAttribute(string name, string text, string info) : this([name, text, info]) { }

    public TarvEditorInfoAttribute(string[] foldoutText) => (beginFoldout, this.foldoutText) = (true, foldoutText);

    public TarvEditorInfoAttribute(string name, string text, string info, TarvDataType type) : this(type) =>
        (beginFoldout, foldoutText) = (true, [name, text, info]);
}

public sealed partial class TarvEditorArrayAttribute
{
    /// <summary>Whether the editor only shows the elements, so that nobody can change them.</summary>
    public bool showOnly;

    /// <summary>Whether an editor draws a frame around each element of the array.</summary>
    public bool enbox;

    /// <summary>Whether an editor draws a line above each element of the array.</summary>
    public bool separator;

    /// <summary>Whether the editor shows buttons to add, remove, move or copy elements.</summary>
    public bool isAdd, isRemove, isMove, isCopy;

    // The texts of the buttons that add and remove elements. Each array holds a title, a help text and further information.

    public string[] addText = ["", "", ""], removeText = ["", "", ""];

    /// <summary>
    /// Whether the editor labels each element with the name of the definition to which it belongs, for
    /// example a text with the name of its language.
    /// </summary>
    public bool isDataLabel;

    /// <summary>Whether the editor labels each element with its index.</summary>
    public bool nameIndex;

    public string labelText = "";
    public bool isHorizontal;

    // Names of the editor's own methods. The editor calls them when it draws the array, or when elements are added or removed.

    public string callbackBefore = "", callbackAfter = "", checkCallback = "", callbackAdd = "", callbackRemove = "";

    /// <summary>Whether new elements begin with <see cref="defaultValue"/>.</summary>
    public bool setDefaultValue;

    public object? defaultValue;

    /// <summary>Whether the user of the editor can fold up each element.</summary>
    public bool foldout;

    /// <summary>Whether the user of the editor can fold up the element for each language.</summary>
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

/// <summary>
/// Text that an editor shows above the marked field, either always or only while certain other fields have certain values.
/// </summary>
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

    /// <summary>How many groups end at the marked field, if <see cref="endCheckGroup"/> is true.</summary>
    public int endGroups = 1;

    public string[] checkField = [];
    public object[] fieldValue = [];
    public Needed needed;
    public string checkCallback = "";

    /// <summary>Whether the editor sets hidden fields of the group to <see cref="defaultValue"/>.</summary>
    public bool setDefault;

    public object? defaultValue;

    /// <summary>
    /// Whether the editor calls <see cref="IBaseData.EditorAutoSetup"/> when the marked field has changed. The
    /// method belongs to the object that contains the field.
    /// </summary>
    public bool autoSetup;

    /// <summary>Whether the editor creates an object for the marked field if the field is null.</summary>
    public bool autoInit;

    /// <summary>The number of elements that the marked array must have; 0 for any number.</summary>
    public int autoSize;

    /// <summary>Whether the marked array must have one element for each language.</summary>
    public bool autoLangSize;

    /// <summary>
    /// The parameter types of the constructor with which the editor creates the marked field's object.
    /// The arguments are in <see cref="constValues"/>.
    /// </summary>
    public Type[] constTypes = [];

    public object[] constValues = [];

    public TarvEditorLayoutAttribute() { }

    public TarvEditorLayoutAttribute(string field, object value) : this([field], [value]) { }

    public TarvEditorLayoutAttribute(string[] fields, object[] values) =>
        (beginCheckGroup, checkField, fieldValue) = (true, fields, values);

    public TarvEditorLayoutAttribute(string checkGroupCallback) => (beginCheckGroupCallback, checkCallback) = (true, checkGroupCallback);
}
