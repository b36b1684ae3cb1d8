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
    /// Whether the field contains indexes of definitions or, in an array with one element for each definition, indexes of their parts.
    /// </summary>
    public bool isPopup;

    /// <summary>
    /// Whether the int is the index of a definition, and an editor offers only some definitions for
    /// it. <see cref="fieldCheck"/> decides which.
    /// </summary>
    public bool isLimitedPopup;

    public TarvDataType popupType;

    /// <summary>
    /// Whether an editor leaves the elements of the marked int array alone when definitions are added, removed or moved. Includes
    /// <see cref="noAutoAdd"/>, <see cref="noAutoRemove"/> and <see cref="noAutoMove"/>.
    /// </summary>
    public bool noAutoData;

    /// <summary>
    /// Whether the marked int array stays the same when a definition is added. Otherwise an array that lists chosen definitions
    /// would also get each new one.
    /// </summary>
    public bool noAutoAdd;

    /// <summary>
    /// Whether the int array stays the same when a definition is removed. Otherwise an editor removes the indexes that
    /// refer to it, and adjusts those of later definitions.
    /// </summary>
    public bool noAutoRemove;

    /// <summary>
    /// Whether the int array stays the same when a definition is moved in its list. Otherwise an editor adjusts the
    /// indexes, so that they still refer to the same definitions.
    /// </summary>
    public bool noAutoMove;

    /// <summary>
    /// The name of the field in the same object that holds the kind of definition, if the index can refer to several kinds.
    /// </summary>
    public string itemFieldName = "";

    /// <summary>
    /// For an index of a definition's part, such as a research tree's item: the name of the field
    /// with the definition's index. Otherwise empty.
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
/// Marks an array whose elements belong to definitions, and says how the array changes when definitions are added or removed.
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
    /// Whether the array has one element for each definition of <see cref="dataType"/> only under a condition: the field
    /// <see cref="limitFieldName"/> must have the value <see cref="limitValue"/>.
    /// </summary>
    public bool limitDataArray;

    /// <summary>
    /// Whether to reverse the condition of <see cref="limitDataArray"/>: the field <see cref="limitFieldName"/>
    /// must not have the value <see cref="limitValue"/>.
    /// </summary>
    public bool negateLimit;

    public string limitFieldName = "";
    public object? limitValue;

    /// <summary>
    /// The kind of definition that the elements refer to. When a definition is removed, the elements that refer to it are removed too.
    /// </summary>
    public TarvDataType removeType;

    /// <summary>The name of the field in which each element stores the index of the definition that it refers to.</summary>
    public string removeCheckField = "";

    /// <summary>
    /// The name of the field in which each element stores the type of the definition that it refers to.
    /// Empty if this is always <see cref="removeType"/>.
    /// </summary>
    public string typeCheckField = "";

    /// <summary>
    /// The array's new element when a definition is added, for example 1 for a multiplier; null for the type's default value.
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
    /// Whether the limit is the value of another field, <see cref="limitFieldName"/>: a maximum with
    /// <see cref="fieldMaxLimit"/>, otherwise a minimum.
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

/// <summary>Describes how a definition, or a part of one, has changed places with its neighbour in a list.</summary>
/// <param name="down">Whether the entry has moved towards the end of the list.</param>
/// <param name="index">The index that the definition had before the move.</param>
/// <param name="index2">The index that the moved part of the definition had before; −1 if the definition itself was moved.</param>
public sealed record DataMoveInformation(bool down = false, int index = -1, int index2 = -1);
