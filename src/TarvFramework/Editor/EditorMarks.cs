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
    /// Whether the int is the index of a definition, or the int array contains such indexes. If the array has one element for each
    /// definition, each element is the index of a part of its definition instead.
    /// </summary>
    public bool isPopup;

    /// <summary>
    /// Whether the int is the index of a definition only while the field <see cref="itemFieldName"/>
    /// has the value <see cref="itemFieldValue"/>.
    /// </summary>
    public bool isLimitedPopup;

    public TarvDataType popupType;

    /// <summary>
    /// Whether the elements of the int array stay as they are when definitions change: in every case, or only when
    /// definitions are added, removed or moved. An array that lists chosen definitions needs <see cref="noAutoAdd"/>.
    /// Otherwise every new definition would be added to it.
    /// </summary>
    public bool noAutoData, noAutoAdd, noAutoRemove, noAutoMove;

    /// <summary>The name of another field of the same object whose value says which kind of definition the index refers to.</summary>
    public string itemFieldName = "";

    /// <summary>
    /// For an int that is the index of a part of a definition: the name of the field, in the same object,
    /// that holds the index of the definition itself.
    /// </summary>
    public string idFieldName = "";

    public object? itemFieldValue;

    /// <summary>
    /// How an editor compares the field <see cref="itemFieldName"/> with
    /// <see cref="itemFieldValue"/>: whether both must be equal or different.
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
/// How an array changes together with a list of definitions. An array of <see cref="ItemGain"/>s needs no
/// arguments: each element is removed together with its item.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorArrayAttribute : Attribute
{
    /// <summary>Whether the array has one element for each definition of <see cref="dataType"/>.</summary>
    public bool isDataArray;

    public TarvDataType dataType;

    /// <summary>The minimum number of elements. Elements are removed only while the array has more.</summary>
    public int noRemoveCount;

    /// <summary>
    /// Whether the array has one element for each definition only while another field has <see cref="limitValue"/>. With
    /// <see cref="negateLimit"/>, that field must have a different value instead.
    /// </summary>
    public bool limitDataArray, negateLimit;

    public string limitFieldName = "";
    public object? limitValue;

    /// <summary>The kind of definition whose removal also removes the elements that refer to it.</summary>
    public TarvDataType removeType;

    /// <summary>The name of the elements' field that holds the definition's index.</summary>
    public string removeCheckField = "";

    /// <summary>
    /// The name of the elements' field that says which kind of definition the index refers to. If
    /// set, it replaces <see cref="removeType"/>.
    /// </summary>
    public string typeCheckField = "";

    /// <summary>The value of the element that is added to the array for a new definition; null for the default of its type.</summary>
    public object? defaultAddValue;

    public TarvEditorArrayAttribute() { }

    public TarvEditorArrayAttribute(TarvDataType type)
    {
        isDataArray = true;
        dataType = type;
    }

    /// <summary>Marks an array whose elements are removed together with the definition that they refer to.</summary>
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

    /// <summary>Whether another field holds the limit: the maximum if <see cref="fieldMaxLimit"/> is set, otherwise the minimum.</summary>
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
