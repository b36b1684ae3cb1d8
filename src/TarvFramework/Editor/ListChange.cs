using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>
/// Updates stored data after a definition, or one of its parts, was added, removed or moved. Indexes then
/// still refer to the same definitions and parts.
/// </summary>
/// <param name="index">The index that the definition had before the change; −1 if the definition itself was added.</param>
/// <param name="part">The index of the removed or moved part. −1 if a whole definition was removed
/// or moved, or if anything was added.</param>
internal abstract class ListChange(TarvDataType type, int index, int part)
{
    /// <summary>The attributes of each field that has been visited. They are kept because reading attributes is slow.</summary>
    private static readonly ConcurrentDictionary<FieldInfo, FieldMarks> known = new();

    private readonly record struct FieldMarks(TarvEditorInfoAttribute? Info, TarvEditorArrayAttribute? List);

    protected TarvDataType Type => type;

    protected int Index => index;

    protected int Part => part;

    /// <summary>Whether a whole definition was added, removed or moved, instead of a part of one.</summary>
    protected virtual bool IsWhole => part == -1;

    #region What each kind of change does

    /// <summary>
    /// Returns the new value of a stored index, after the entry at the index <paramref name="at"/> was added, removed or moved.
    /// </summary>
    protected abstract int Renumber(int value, int at);

    /// <summary>Returns the text with corrected indexes in its text codes, such as "#item.name12#".</summary>
    protected abstract string Rewrite(string text);

    /// <summary>
    /// Called for a list that has one entry for each definition, or for each part of a definition. Adds, removes or moves the entry
    /// that belongs to the changed definition or part.
    /// </summary>
    /// <param name="at">The index of the entry to remove or move.</param>
    /// <param name="kept">The minimum number of entries. Nothing is removed if fewer would remain.</param>
    /// <param name="make">Creates the entry for a new definition or part.</param>
    protected abstract void Adjust(List<object?> list, int at, int kept, Func<object?> make);

    /// <summary>
    /// Updates a list of indexes, so that each still refers to the same definition. An override can also add or remove indexes.
    /// </summary>
    protected virtual void AdjustChosen(List<object?> indexes)
    {
        for (var i = 0; i < indexes.Count; i++)
            indexes[i] = Renumber((int)indexes[i]!, index);
    }

    /// <summary>Returns whether the int array with this attribute must stay the same after this kind of change.</summary>
    protected abstract bool IsLeftAlone(TarvEditorInfoAttribute mark);

    /// <summary>
    /// After the removal of a definition, deletes the list's elements that refer to it. Does nothing after an addition or a move.
    /// </summary>
    /// <param name="refers">Returns whether an element refers to the definition.</param>
    protected virtual void AdjustReferring(List<object?> list, Predicate<object?> refers) { }

    #endregion

    /// <summary>
    /// Corrects the indexes in the public fields of an object, and of all objects inside it, so that they still refer to the same
    /// definitions. Also updates text codes, and arrays that have one element for each definition.
    /// </summary>
    public void Follow(object? thing)
    {
        if (thing == null)
            return;
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            if (field.GetValue(thing) is not { } value)
                continue;
            var marks = known.GetOrAdd(field, static field =>
                new(field.GetCustomAttributes<TarvEditorInfoAttribute>().FirstOrDefault(), field.GetCustomAttributes<TarvEditorArrayAttribute>().FirstOrDefault()));
            var followed = value switch
            {
                int number => Refers(thing, marks.Info) ? Renumber(number, IsWhole ? index : part) : value,
                string text => Rewrite(text),
                Array list => FollowList(thing, list, marks),
                _ => value,
            };
            if (!Equals(followed, value))
                field.SetValue(thing, followed);
            // Continues with the objects inside the new value, since the old value is no longer used.
            if (followed is IBaseData inside)
                Follow(inside);
            else if (followed is IBaseData?[] all)
                foreach (var entry in all)
                    Follow(entry);
        }
    }

    #region Single indexes

    /// <summary>Returns whether the number in a field is an index into the changed list, and therefore has to be updated.</summary>
    private bool Refers(object thing, TarvEditorInfoAttribute? mark)
    {
        if (mark is not ({ isPopup: true } or { isLimitedPopup: true }) || KindOf(thing, mark) != type)
            return false;
        return IsWhole ? mark.isLimitedPopup || mark.idFieldName == "" : ReadIndex(thing, mark.idFieldName) == index;
    }

    private static TarvDataType KindOf(object thing, TarvEditorInfoAttribute mark) =>
        mark.isPopup ? KindOf(thing, mark.itemFieldName, mark.popupType) : mark.popupType;

    /// <summary>
    /// Converts the value of an object's field to a kind of definition, for example <see cref="EquipSet.Weapon"/> to
    /// <see cref="TarvDataType.Weapon"/>. Returns <paramref name="kind"/> if there is no such field.
    /// </summary>
    private static TarvDataType KindOf(object thing, string fieldName, TarvDataType kind)
    {
        EnumConverter.Convert(ref kind, ReflectionTypeHandler.Read(thing, fieldName));
        return kind;
    }

    private static int? ReadIndex(object thing, string fieldName) => ReflectionTypeHandler.Read(thing, fieldName) as int?;

    #endregion

    #region Lists

    private Array FollowList(object owner, Array list, FieldMarks marks)
    {
        var element = list.GetType().GetElementType()!;
        var isChosen = element == typeof(int) && marks.Info is { isPopup: true, noAutoData: false } info && KindOf(owner, info) == type && !IsLeftAlone(info);
        List<object?> followed = [.. list];
        if (IsWhole)
            FollowWhole(followed, element, marks.List, isChosen);
        else
            FollowPart(followed, marks.List, isChosen);
        if (marks.List?.dataType == TarvDataType.Language && element == typeof(string))
            followed = followed.ConvertAll(text => text is string spoken ? Rewrite(spoken) : text);
        if (followed.SequenceEqual(list.Cast<object?>()))
            return list;
        var made = Array.CreateInstance(element, followed.Count);
        for (var i = 0; i < made.Length; i++)
            made.SetValue(followed[i], i);
        return made;
    }

    /// <param name="isChosen">Whether the list holds indexes of definitions that somebody has chosen, for example of those that a menu lists.</param>
    private void FollowWhole(List<object?> list, Type element, TarvEditorArrayAttribute? mark, bool isChosen)
    {
        if (mark != null && typeof(ItemGain).IsAssignableFrom(element))
            FollowReferring(list, mark, nameof(ItemGain.id), nameof(ItemGain.type));
        else if (mark is { removeCheckField: not "" } && (mark.removeType == type || mark.typeCheckField != ""))
            FollowReferring(list, mark, mark.removeCheckField, mark.typeCheckField);
        else if (mark?.dataType == type)
            Adjust(list, index, mark.noRemoveCount, () => mark.defaultAddValue ?? ReflectionTypeHandler.Instance.CreateInstance(element));
        else if (isChosen)
            AdjustChosen(list);
    }

    private void FollowReferring(List<object?> list, TarvEditorArrayAttribute mark, string indexField, string kindField)
    {
        if (list.Count > mark.noRemoveCount)
            AdjustReferring(list, entry => entry != null && KindOf(entry, kindField, mark.removeType) == type && ReadIndex(entry, indexField) == index);
    }

    private void FollowPart(List<object?> list, TarvEditorArrayAttribute? mark, bool isChosen)
    {
        foreach (var entry in list)
            FollowPart(entry);
        if (index < 0 || index >= list.Count)
            return;
        // The list has one entry for each definition, for example for each attribute. An entry is the index of a part of that definition,
        // such as the sub-attribute "Water". Adding or removing parts can change this index.
        if (list[index] is AttributeSetter setter && mark?.dataType == type)
            setter.attribute = Renumber(setter.attribute, part);
        else if (isChosen && (mark == null || mark.dataType == type))
            list[index] = Renumber((int)list[index]!, part);
    }

    /// <summary>
    /// Updates an entry after a sub-attribute, such as "Fire" of "Element", was added, removed or moved. An entry can hold one number for
    /// each sub-attribute, for example a bonus. If so, the number for this sub-attribute is added, removed or moved as well.
    /// </summary>
    private void FollowPart(object? entry)
    {
        switch (entry)
        {
            case AtkAttrBonus bonus when type == TarvDataType.AttackAttributes && bonus.attributeID == index:
                Adjust(ref bonus.bonus, 0);
                break;
            case DefAttrBonus bonus when type == TarvDataType.DefenceAttributes && bonus.attributeID == index:
                Adjust(ref bonus.bonus, 0);
                break;
            case AtkAttrStartValue start when type == TarvDataType.AttackAttributes && start.attributeID == index:
                Adjust(ref start.startValue, 100);
                break;
            case DefAttrStartValue start when type == TarvDataType.DefenceAttributes && start.attributeID == index:
                Adjust(ref start.startValue, 100);
                break;
        }
    }

    private void Adjust(ref float[] values, float added)
    {
        List<object?> list = [.. values];
        Adjust(list, part, 0, () => added);
        values = [.. list.Cast<float>()];
    }

    #endregion
}

/// <param name="index">The index of the definition that got a new part; −1 if a whole definition was added at the end of the list.</param>
internal sealed class ListAddition(TarvDataType type, int index) : ListChange(type, index, -1)
{
    private readonly bool isWhole = index == -1;

    /// <summary>The index of the new definition or part.</summary>
    private readonly int place = (index == -1 ? Tarv.Count(type) : Tarv.GetNames(type, index, false).Length) - 1;

    protected override bool IsWhole => isWhole;

    protected override int Renumber(int value, int at) => value;

    protected override string Rewrite(string text) => text;

    /// <summary>
    /// Adds the entry for the new definition or part at the end of the list. A list that doesn't have exactly one entry for each older
    /// definition or part stays as it is, since the new entry would get the wrong index.
    /// </summary>
    protected override void Adjust(List<object?> list, int at, int kept, Func<object?> make)
    {
        if (list.Count == place)
            list.Add(make());
    }

    protected override void AdjustChosen(List<object?> indexes) => indexes.Add(0);

    protected override bool IsLeftAlone(TarvEditorInfoAttribute mark) => mark.noAutoAdd;
}

internal sealed class ListRemoval(TarvDataType type, int index, int part) : ListChange(type, index, part)
{
    protected override int Renumber(int value, int at) => DataHelper.AfterRemoval(value, at);

    protected override string Rewrite(string text)
    {
        DataHelper.RemoveFromString(ref text, Type, Index, Part);
        return text;
    }

    protected override void Adjust(List<object?> list, int at, int kept, Func<object?> make)
    {
        if (list.Count > kept && at >= 0 && at < list.Count)
            list.RemoveAt(at);
    }

    protected override void AdjustChosen(List<object?> indexes)
    {
        indexes.RemoveAll(chosen => (int)chosen! == Index);
        base.AdjustChosen(indexes);
    }

    protected override void AdjustReferring(List<object?> list, Predicate<object?> refers) => list.RemoveAll(refers);

    protected override bool IsLeftAlone(TarvEditorInfoAttribute mark) => mark.noAutoRemove;
}

/// <param name="down">Whether the entry has moved towards the end of the list.</param>
internal sealed class ListMove(TarvDataType type, bool down, int index, int part) : ListChange(type, index, part)
{
    protected override int Renumber(int value, int at)
    {
        DataHelper.SwapIndex(ref value, at, down);
        return value;
    }

    protected override string Rewrite(string text)
    {
        DataHelper.SwapInString(ref text, Type, down, Index, Part);
        return text;
    }

    protected override void Adjust(List<object?> list, int at, int kept, Func<object?> make) => DataHelper.SwapArrayList(list, at, down);

    protected override bool IsLeftAlone(TarvEditorInfoAttribute mark) => mark.noAutoMove;
}
