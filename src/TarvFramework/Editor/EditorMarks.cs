using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>Title, help and further information of a class or a field.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class TarvEditorHelpAttribute(string name, string help = "", string info = "") : Attribute
{
    public readonly string[] text = [name, help, info];
}

/// <summary>What a field refers to: the upkeep of stored indexes relies on it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorInfoAttribute : Attribute
{
    /// <summary>The text names a game variable.</summary>
    public bool isVariableField;

    /// <summary>
    /// The int, or each element of the int array, is the index of a definition. In an array that has an element for each
    /// definition, it is the index of a part of that one.
    /// </summary>
    public bool isPopup;

    /// <summary>The same, while <see cref="itemFieldName"/> holds <see cref="itemFieldValue"/>.</summary>
    public bool isLimitedPopup;

    public TarvDataType popupType;

    /// <summary>
    /// The upkeep leaves the elements of the int array alone: always, or when entries are added, removed, moved. An array
    /// that names chosen definitions needs <see cref="noAutoAdd"/>, or every new definition would join it.
    /// </summary>
    public bool noAutoData, noAutoAdd, noAutoRemove, noAutoMove;

    /// <summary>The field beside this one whose value tells the kind of definition.</summary>
    public string itemFieldName = "";

    /// <summary>The field beside this one that holds the definition whose part this index names.</summary>
    public string idFieldName = "";

    public object? itemFieldValue;

    /// <summary>How <see cref="itemFieldValue"/> is compared.</summary>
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

/// <summary>How an array follows a list of definitions. Item gains need no more than the bare mark to go with their item.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed partial class TarvEditorArrayAttribute : Attribute
{
    /// <summary>The array has one element for each definition of <see cref="dataType"/>.</summary>
    public bool isDataArray;

    public TarvDataType dataType;

    /// <summary>Nothing is removed while the array holds this many elements or fewer.</summary>
    public int noRemoveCount;

    /// <summary>The array is parallel only where a field has a value, or does not have it.</summary>
    public bool limitDataArray, negateLimit;

    public string limitFieldName = "";
    public object? limitValue;

    /// <summary>Elements that refer to a removed definition of this kind are removed too.</summary>
    public TarvDataType removeType;

    /// <summary>The element's field that holds the definition's index.</summary>
    public string removeCheckField = "";

    /// <summary>The element's field that tells the kind of definition, instead of <see cref="removeType"/>.</summary>
    public string typeCheckField = "";

    /// <summary>The element that stands for a new definition.</summary>
    public object? defaultAddValue;

    public TarvEditorArrayAttribute() { }

    public TarvEditorArrayAttribute(TarvDataType type)
    {
        isDataArray = true;
        dataType = type;
    }

    /// <summary>For elements that are nothing without a definition: they go when it is removed.</summary>
    public TarvEditorArrayAttribute(TarvDataType removeType, string removeCheckField) =>
        (this.removeType, this.removeCheckField) = (removeType, removeCheckField);

    public TarvEditorArrayAttribute(TarvDataType type, string field, object value) : this(type)
    {
        limitDataArray = true;
        limitFieldName = field;
        limitValue = value;
    }
}

/// <summary>The bounds of a number, both included.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TarvEditorLimitAttribute : Attribute
{
    public int minInt = int.MinValue, maxInt = int.MaxValue;
    public float minFloat = float.MinValue, maxFloat = float.MaxValue;

    /// <summary>Another field holds the bound: the upper one when <see cref="fieldMaxLimit"/> is set, else the lower.</summary>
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

/// <summary>The menus under which a node editor lists a step.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TarvNodeInfoAttribute(params string[] subMenu) : Attribute
{
    public readonly string[] subMenu = subMenu.Length == 0 ? [""] : subMenu;
}

/// <summary>The kinds of event in which a step may stand.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TarvEventStepAttribute(params Type[] type) : Attribute
{
    public readonly Type[] type = type;

    /// <summary>A listed kind admits all kinds that derive from it.</summary>
    public bool Available(Type eventType) => type.Any(listed => listed.IsAssignableFrom(eventType));
}

/// <summary>An entry of an editor's palette: its help texts, the title first, and its menus.</summary>
public sealed record NodeInfo(string[] help, string[] subMenu)
{
    /// <summary>The classes of a namespace that have a help text.</summary>
    internal static Dictionary<Type, NodeInfo> In(string? space, params IEnumerable<Assembly> modules) => modules
        .SelectMany(static module => module.GetTypes())
        .Where(type => type.Namespace == space && type.IsDefined(typeof(TarvEditorHelpAttribute)))
        .ToDictionary(static type => type, static type => new NodeInfo(
            type.GetCustomAttribute<TarvEditorHelpAttribute>()!.text, type.GetCustomAttribute<TarvNodeInfoAttribute>()?.subMenu ?? []));
}

/// <summary>One move of an entry in a list of definitions.</summary>
public sealed record DataMoveInformation(bool down = false, int index = -1, int index2 = -1);
