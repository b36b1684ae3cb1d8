using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>The title, the help text and further information of a class or a field, for data editors.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class TarvEditorHelpAttribute(string name, string help = "", string info = "") : Attribute
{
    public readonly string[] text = [name, help, info];
}

/// <summary>Tells which definitions a field refers to, so that <see cref="DataHelper"/> can correct stored indexes.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorInfoAttribute : Attribute
{
    /// <summary>Whether the text is the name of a game variable.</summary>
    public bool isVariableField;

    /// <summary>
    /// Whether the int, or each int of the array, is the index of a definition. If the array has one element for each definition, an
    /// element is the index of a part of that definition instead.
    /// </summary>
    public bool isPopup;

    /// <summary>
    /// Whether the int is the index of a definition only while the field <see cref="itemFieldName"/>
    /// has the value <see cref="itemFieldValue"/>.
    /// </summary>
    public bool isLimitedPopup;

    public TarvDataType popupType;

    /// <summary>
    /// Whether an editor leaves the elements of the int array alone when definitions are added, removed or moved. Includes
    /// <see cref="noAutoAdd"/>, <see cref="noAutoRemove"/> and <see cref="noAutoMove"/>.
    /// </summary>
    public bool noAutoData;

    /// <summary>
    /// Whether an editor leaves the int array alone when definitions are added. An array that lists chosen definitions needs this.
    /// Otherwise every new definition would be added to it.
    /// </summary>
    public bool noAutoAdd;

    /// <summary>Whether an editor leaves the elements of the int array alone when definitions are removed.</summary>
    public bool noAutoRemove;

    /// <summary>Whether an editor leaves the elements of the int array alone when definitions are moved.</summary>
    public bool noAutoMove;

    /// <summary>
    /// The name of the field, in the same object, that says to which kind of definition the index refers. Only for an index
    /// that can refer to several kinds, such as items and weapons.
    /// </summary>
    public string itemFieldName = "";

    /// <summary>
    /// The name of the field that holds the index of the containing definition, for example of the tree to which a research item belongs;
    /// empty if there is none. Both fields have to be in the same object.
    /// </summary>
    public string idFieldName = "";

    public object? itemFieldValue;

    /// <summary>
    /// Whether the editor offers definitions whose field <see cref="itemFieldName"/> equals
    /// <see cref="itemFieldValue"/>. Otherwise it offers those whose field is different.
    /// </summary>
    public bool fieldCheck;

    public TarvEditorInfoAttribute() { }

    public TarvEditorInfoAttribute(TarvDataType type)
    {
        isPopup = true;
        popupType = type;
    }

    public TarvEditorInfoAttribute(TarvDataType type, string fieldName, object fieldValue, bool check)
    {
        isLimitedPopup = true;
        popupType = type;
        itemFieldName = fieldName;
        itemFieldValue = fieldValue;
        fieldCheck = check;
    }
}

/// <summary>
/// How an array changes when definitions are added to a list or removed from it. An array of <see cref="ItemGain"/>s needs no arguments: if
/// an item is removed, the elements that refer to it are removed, too.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorArrayAttribute : Attribute
{
    /// <summary>Whether the array has one element for each definition of <see cref="dataType"/>.</summary>
    public bool isDataArray;

    public TarvDataType dataType;

    /// <summary>The number of elements that always remain, however many definitions are removed.</summary>
    public int noRemoveCount;

    /// <summary>
    /// Whether the array has one element for each definition only while the field <see cref="limitFieldName"/> has the value
    /// <see cref="limitValue"/>.
    /// </summary>
    public bool limitDataArray;

    /// <summary>
    /// Whether the array has its elements only while the field <see cref="limitFieldName"/> has any value other than
    /// <see cref="limitValue"/>, instead of this one.
    /// </summary>
    public bool negateLimit;

    public string limitFieldName = "";
    public object? limitValue;

    /// <summary>
    /// The kind of definition that the elements refer to. When a definition is removed, the elements that refer to it are removed too.
    /// </summary>
    public TarvDataType removeType;

    /// <summary>
    /// The name of the field in which each element stores the index of its definition. Used with <see cref="removeType"/>.
    /// </summary>
    public string removeCheckField = "";

    /// <summary>
    /// The name of the field in which each element stores the kind of its definition. Empty if this is always <see cref="removeType"/>.
    /// </summary>
    public string typeCheckField = "";

    /// <summary>
    /// When a definition is added, the array gets a new element with this value, for example 1 for a multiplier. Null for the default value
    /// of the element's type.
    /// </summary>
    public object? defaultAddValue;

    public TarvEditorArrayAttribute() { }

    public TarvEditorArrayAttribute(TarvDataType type)
    {
        isDataArray = true;
        dataType = type;
    }

    /// <summary>
    /// Marks an array whose elements refer to definitions. When a definition is removed, the elements that refer to it are removed too.
    /// </summary>
    public TarvEditorArrayAttribute(TarvDataType removeType, string removeCheckField) =>
        (this.removeType, this.removeCheckField) = (removeType, removeCheckField);

    public TarvEditorArrayAttribute(TarvDataType type, string field, object value) : this(type)
    {
        limitDataArray = true;
        limitFieldName = field;
        limitValue = value;
    }
}

/// <summary>The minimum and the maximum of a number, both of which are allowed.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLimitAttribute : Attribute
{
    public int minInt = int.MinValue, maxInt = int.MaxValue;
    public float minFloat = float.MinValue, maxFloat = float.MaxValue;

    /// <summary>
    /// Whether the limit is the value of another field, <see cref="limitFieldName"/>. That value is a maximum with
    /// <see cref="fieldMaxLimit"/>, and a minimum without it.
    /// </summary>
    public bool isLimitByField;

    public string limitFieldName = "";
    public bool fieldMaxLimit;

    public TarvEditorLimitAttribute(int min, int max) => (minInt, maxInt) = (min, max);

    public TarvEditorLimitAttribute(float min, float max) => (minFloat, maxFloat) = (min, max);

    public TarvEditorLimitAttribute(int value, bool isMax)
    {
        if (isMax)
            maxInt = value;
        else
            minInt = value;
    }

    public TarvEditorLimitAttribute(float value, bool isMax)
    {
        if (isMax)
            maxFloat = value;
        else
            minFloat = value;
    }

    public TarvEditorLimitAttribute(string fieldName, bool isMax)
    {
        isLimitByField = true;
        limitFieldName = fieldName;
        fieldMaxLimit = isMax;
    }

    public void Limit(ref int value) => value = value < minInt ? minInt : value > maxInt ? maxInt : value;

    public void Limit(ref float value) => value = value < minFloat ? minFloat : value > maxFloat ? maxFloat : value;
}

/// <summary>The menus in which a node editor lists a step.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TarvNodeInfoAttribute(params string[] subMenu) : Attribute
{
    public readonly string[] subMenu = subMenu.Length == 0 ? [""] : subMenu;
}

/// <summary>The types of event in which a step can be used.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TarvEventStepAttribute(params Type[] type) : Attribute
{
    public readonly Type[] type = type;

    /// <summary>
    /// Returns whether the step can be used in events of this type. Allowing a type also allows all types derived from it.
    /// </summary>
    public bool Available(Type eventType) => type.Any(listed => listed.IsAssignableFrom(eventType));
}

/// <summary>A step that a node editor can add: its help texts, beginning with the title, and the menus that list it.</summary>
public sealed record NodeInfo(string[] help, string[] subMenu)
{
    /// <summary>Returns the classes of a namespace that have a <see cref="TarvEditorHelpAttribute"/>.</summary>
    internal static Dictionary<Type, NodeInfo> In(string? space, params IEnumerable<Assembly> modules) => modules
        .SelectMany(static module => module.GetTypes())
        .Where(type => type.Namespace == space && type.IsDefined(typeof(TarvEditorHelpAttribute)))
        .ToDictionary(static type => type, static type => new NodeInfo(
            type.GetCustomAttribute<TarvEditorHelpAttribute>()!.text, type.GetCustomAttribute<TarvNodeInfoAttribute>()?.subMenu ?? []));
}

/// <summary>Describes how an entry was moved in a list of definitions.</summary>
public sealed record DataMoveInformation(bool down = false, int index = -1, int index2 = -1);
