using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>The title, the help text and further information that data editors show for a class or a field.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class TarvEditorHelpAttribute(string name, string help = "", string info = "") : Attribute
{
    public readonly string[] text = [name, help, info];
}

/// <summary>
/// Says which definitions the indexes in a field refer to. <see cref="DataHelper"/> corrects these indexes when such definitions are
/// removed or moved.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorInfoAttribute : Attribute
{
    /// <summary>Whether the marked field holds names of game variables.</summary>
    public bool isVariableField;

    /// <summary>
    /// Whether the field holds indexes of definitions, such as attributes, or of their parts, such as sub-attributes. If an array has one
    /// element for each attribute, for example, each element is the index of one of that attribute's sub-attributes.
    /// </summary>
    public bool isPopup;

    /// <summary>
    /// Whether the field holds the index of a definition, and an editor offers only some definitions to choose from.
    /// <see cref="fieldCheck"/> decides which.
    /// </summary>
    public bool isLimitedPopup;

    /// <summary>The kind of definition that the indexes refer to, unless <see cref="itemFieldName"/> names a field that holds the kind.</summary>
    public TarvDataType popupType;

    /// <summary>
    /// Whether the marked int array stays the same when definitions are added, removed or moved. Has the effect of
    /// <see cref="noAutoAdd"/>, <see cref="noAutoRemove"/> and <see cref="noAutoMove"/> together.
    /// </summary>
    public bool noAutoData;

    /// <summary>
    /// Whether the marked int array stays the same when a definition is added. Otherwise it gets another element: 0, the index of the
    /// first definition.
    /// </summary>
    public bool noAutoAdd;

    /// <summary>
    /// Whether the marked int array stays the same when a definition is removed. Otherwise an editor removes the indexes of that
    /// definition, and adjusts those of later ones.
    /// </summary>
    public bool noAutoRemove;

    /// <summary>
    /// Whether the marked int array stays the same when a definition is moved in its list. Otherwise an editor adjusts the indexes, so
    /// that they still refer to the same definitions.
    /// </summary>
    public bool noAutoMove;

    /// <summary>
    /// The name of another field. If <see cref="isPopup"/> is true, this is the field or property of the same object that holds the kind of
    /// definition; empty if <see cref="popupType"/> is the kind. If <see cref="isLimitedPopup"/> is true, this is a field of the definitions.
    /// An editor offers only definitions in which its value fits <see cref="itemFieldValue"/>.
    /// </summary>
    public string itemFieldName = "";

    /// <summary>
    /// For a field with the index of a part, such as an item of a research tree: the name of the field with the index of the
    /// whole definition, here the research tree. Otherwise empty.
    /// </summary>
    public string idFieldName = "";

    public object? itemFieldValue;

    /// <summary>
    /// Whether an editor offers only the definitions whose field <see cref="itemFieldName"/> equals <see cref="itemFieldValue"/>. If false,
    /// it offers only those with another value. Used only if <see cref="isLimitedPopup"/> is true.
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
/// Marks an array whose elements belong to definitions or refer to them. The attribute says how the array
/// changes when definitions are added, removed or moved.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorArrayAttribute : Attribute
{
    /// <summary>Whether the array has one element for each definition of <see cref="dataType"/>.</summary>
    public bool isDataArray;

    public TarvDataType dataType;

    /// <summary>
    /// The array loses elements for a removed definition only if it has more elements than this. For example, 1
    /// means that an array with a single element keeps it.
    /// </summary>
    public int noRemoveCount;

    /// <summary>
    /// Whether the array has one element for each definition of <see cref="dataType"/> only under a condition: the field
    /// <see cref="limitFieldName"/> must have the value <see cref="limitValue"/>.
    /// </summary>
    public bool limitDataArray;

    /// <summary>
    /// Whether to reverse the condition of <see cref="limitDataArray"/>: the field <see cref="limitFieldName"/> must not have the value
    /// <see cref="limitValue"/>.
    /// </summary>
    public bool negateLimit;

    public string limitFieldName = "";
    public object? limitValue;

    /// <summary>
    /// The kind of definition that the elements refer to. When such a definition is removed, the elements that refer to it are removed too.
    /// Not used if <see cref="typeCheckField"/> is set, because each element then stores the kind itself.
    /// </summary>
    public TarvDataType removeType;

    /// <summary>The name of the field in which each element stores the index of the definition that it refers to.</summary>
    public string removeCheckField = "";

    /// <summary>
    /// The name of the field in which each element stores the kind of definition that it refers to. Empty if this is always
    /// <see cref="removeType"/>.
    /// </summary>
    public string typeCheckField = "";

    /// <summary>
    /// The element that the array gets for a new definition, for example 1 for a multiplier; null for the element type's default value.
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

/// <summary>The smallest and the largest value that a numeric field may have.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLimitAttribute : Attribute
{
    public int minInt = int.MinValue, maxInt = int.MaxValue;
    public float minFloat = float.MinValue, maxFloat = float.MaxValue;

    /// <summary>
    /// Whether the value of another field, <see cref="limitFieldName"/>, is the limit. It is the maximum if <see cref="fieldMaxLimit"/>
    /// is true, otherwise the minimum.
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

/// <summary>The menus in which a node editor lists a step, each as a path such as "Battle/Grid".</summary>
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

/// <summary>
/// Describes a class that an editor offers, such as a step: its help texts, beginning with the title, and the menus that list it.
/// </summary>
public sealed record NodeInfo(string[] help, string[] subMenu)
{
    /// <summary>Returns the classes in a namespace that have a <see cref="TarvEditorHelpAttribute"/>, each with its description.</summary>
    /// <param name="space">The full name of the namespace.</param>
    /// <param name="modules">The assemblies to search.</param>
    internal static Dictionary<Type, NodeInfo> In(string? space, params IEnumerable<Assembly> modules) => modules
        .SelectMany(static module => module.GetTypes())
        .Where(type => type.Namespace == space && type.IsDefined(typeof(TarvEditorHelpAttribute)))
        .ToDictionary(static type => type, static type => new NodeInfo(
            type.GetCustomAttribute<TarvEditorHelpAttribute>()!.text, type.GetCustomAttribute<TarvNodeInfoAttribute>()?.subMenu ?? []));
}

/// <summary>Describes how a definition, or a part of one, has changed places with its neighbour in a list.</summary>
/// <param name="down">Whether the definition or part has moved towards the end of the list.</param>
/// <param name="index">The index of the definition. If the definition itself was moved, this is its index before the move.</param>
/// <param name="index2">The index that the moved part had before the move; −1 if the definition itself was moved.</param>
public sealed record DataMoveInformation(bool down = false, int index = -1, int index2 = -1);
