using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Checks that stored indexes still lead to the same entries after an editor has added, moved or removed entries.</summary>
public sealed class StoredIndexTests : IDisposable
{
    private const int Entries = 5;

    private static readonly TarvDataType[] kinds = [.. Enum.GetValues<TarvDataType>().Where(kind => kind > TarvDataType.Locked)];

    /// <summary>
    /// Kinds of definitions that consist of parts. Data refers to such a part by two indexes: that of the definition, and that of the part.
    /// </summary>
    private static readonly TarvDataType[] kindsWithParts = [TarvDataType.AttackAttributes, TarvDataType.DefenceAttributes, TarvDataType.ResearchTree];

    private readonly World world = World.Create();

    public void Dispose() => world.Dispose();

    /// <summary>A settings section for the objects under test, so that their indexes are updated as in a real project.</summary>
    private sealed class Everything(TarvProjectAsset project) : BlockSettings(project)
    {
        public IBaseData[] things = [];

        public override string FILENAME => "everything";
    }

    /// <summary>
    /// A field that stores indexes of entries of a list, or a single index if <see cref="IsOne"/> is true. <see cref="Read"/> returns the
    /// entries that the field refers to now. When the list changes, these must stay the same.
    /// </summary>
    private sealed record Link(string Name, TarvDataType Kind, bool IsOne, Func<IEnumerable<(object? Entry, object? Element)>> Read);

    [Fact]
    public void EveryStoredIndexStaysWithItsEntry()
    {
        FillLists(_ => Entries);
        var links = FromEverything(Links).ToLookup(link => link.Kind);
        var faults = new HashSet<string>();
        foreach (var kind in kinds)
        {
            var list = TarvCore.Data!.Of(kind)!;
            Try("moved down", () => list.Move(1, down: true));
            Try("moved up", () => list.Move(3, down: false));
            Try("removed", () => list.Remove(2));
            Try("added", () => list.Add());

            void Try(string what, Action change)
            {
                var before = links[kind].Select(link => (link, link.Read().ToList())).ToList();
                var entries = EntriesOf(kind);
                change();
                var gone = entries.Except(EntriesOf(kind)).SingleOrDefault();
                faults.UnionWith(from pair in before where !Follows(pair.link, pair.Item2, gone) select $"{pair.link.Name}: {kind} {what}");
            }
        }
        ExpectNone(faults);
        Assert.True(links.Count == kinds.Length, $"No field is marked as an index of {string.Join(", ", kinds.Where(kind => !links.Contains(kind)))}: it wouldn't follow when definitions move.");
    }

    [Fact]
    public void EveryStoredIndexOfAPartStaysWithIt()
    {
        FillLists(_ => Entries);
        var places = FromEverything(PartIndexes);
        foreach (var kind in kindsWithParts)
        {
            DataHelper.Moved(kind, down: true, 2, 1);
            DataHelper.Removed(kind, 2, 2);
            DataHelper.Removed(kind, 1, 0);
        }
        // Part 1 was moved behind part 2 and then removed, so every index must now be lower by one.
        ExpectNone(from place in places where place.Read() != place.Index - 1 select $"{place.Name}: {place.Index} became {place.Read()}");
    }

    /// <summary>
    /// When an entry is removed, the lists that refer to it must forget it. Otherwise a shop, for example,
    /// would sell something else in place of a removed item.
    /// </summary>
    [Fact]
    public void ListElementsForARemovedEntryAreRemovedToo()
    {
        FillLists(_ => Entries);
        var lists = FromEverything(ReferringLists);
        foreach (var kind in kinds)
            TarvCore.Data!.Of(kind)!.Remove(2);
        Assert.NotEmpty(lists);
        ExpectNone(from list in lists let left = list.Read() where !left.SequenceEqual([0, 1, 2, 3]) select $"{list.Name}: {string.Join(", ", left)}");
    }

    [Fact]
    public void EveryFieldThatLooksLikeAnIndexIsMarked()
    {
        // These fields hold indexes within an event, a scene or a save, not indexes of definitions.
        string[] others = ["actorID", "clipID", "aID", "wID", "pID", "pID2", "spawnID", "saveSpawnID", "storedID", "musicStoreID"];
        ExpectNone(from type in DefinitionTests.Classes
                   from field in ReflectionTypeHandler.Instance.GetFields(type)
                   where (field.FieldType == typeof(int) || field.FieldType == typeof(int[])) && field.Name.TrimEnd('s', '2', '3').EndsWith("ID")
                      && !others.Contains(field.Name) && field.GetCustomAttribute<TarvEditorInfoAttribute>() == null
                   select $"{type.Name}.{field.Name}");
    }

    /// <summary>
    /// Each list of definitions has a different length here. So if an array is as long as one of these lists,
    /// it has one element for each entry of that list.
    /// </summary>
    [Fact]
    public void EveryArrayWithAnElementForEachEntryIsMarked()
    {
        FillLists(kind => 20 + (int)kind);
        ExpectNone(from type in DefinitionTests.Classes
                   let thing = DefinitionTests.Make(type)
                   where thing != null
                   from field in ReflectionTypeHandler.Instance.GetFields(type)
                   let kind = field.GetValue(thing) is Array array ? (TarvDataType)(array.Length - 20) : TarvDataType.None
                   where kinds.Contains(kind) && field.GetCustomAttribute<TarvEditorArrayAttribute>()?.dataType != kind
                   select $"{type.Name}.{field.Name}: {kind}");
    }

    private static void ExpectNone(IEnumerable<string> faults) => Assert.True(!faults.Any(), string.Join('\n', faults));

    /// <summary>
    /// Fills each list of the project with new entries; <paramref name="count"/> returns how many. Follows the order in which
    /// the lists load, since entries can depend on earlier lists.
    /// </summary>
    private static void FillLists(Func<TarvDataType, int> count)
    {
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), [.. Tarv.Sections, typeof(Everything)]);
        foreach (var section in DataCheck.Sections.Select(part => part.Thing).OfType<BaseSettings>().Where(section => section.DataType != TarvDataType.None))
        {
            var list = section.GetType().GetField("data")!;
            list.SetValue(section, ArrayHelper.CreateArray(count(section.DataType), list.FieldType.GetElementType()!, list.FieldType));
            section.SetRealIDs();
        }
    }

    private static object?[] EntriesOf(TarvDataType kind) => [.. Enumerable.Range(0, Tarv.Count(kind)).Select(index => Tarv.Get(kind, index))];

    /// <summary>
    /// Returns whether a field refers to the right definitions after <paramref name="gone"/> was removed. All other
    /// references must be the same as before. If the field can hold only one definition, and this was the removed one, it
    /// must now refer to the first definition in the list.
    /// </summary>
    private static bool Follows(Link link, List<(object? Entry, object? Element)> before, object? gone)
    {
        var now = link.Read().ToList();
        return link.IsOne ? now[0].Entry == (before[0].Entry == gone ? Tarv.Get(link.Kind, 0) : before[0].Entry)
            : before.Where(pair => pair.Entry != gone).All(now.Contains);
    }

    /// <summary>
    /// Calls <paramref name="find"/> for an object of each class of definitions, with each of the indexes 1 to 3. Returns all results, and
    /// adds the objects to the project, so that their indexes are updated.
    /// </summary>
    private static List<T> FromEverything<T>(Func<IBaseData, int, IEnumerable<T>> find)
    {
        var found = new List<T>();
        var things = new List<IBaseData>();
        for (var index = 1; index < 4; index++)
            foreach (var thing in DefinitionTests.Classes.SelectMany(Variants))
                if (find(thing, index).ToList() is { Count: > 0 } fields)
                {
                    found.AddRange(fields);
                    things.Add(thing);
                }
        TarvCore.Data!.Get<Everything>()!.things = [.. things];
        return found;
    }

    /// <summary>
    /// Returns one object of the class. If a field decides to which list another field refers,
    /// returns one object for each value of that field. A property decides the same for all objects of the class.
    /// </summary>
    private static IEnumerable<IBaseData> Variants(Type type)
    {
        var teller = ReflectionTypeHandler.Instance.GetFields(type).Select(field => field.GetCustomAttribute<TarvEditorInfoAttribute>()?.itemFieldName)
            .FirstOrDefault(name => name is { Length: > 0 }) is { } name ? type.GetField(name) : null;
        var values = teller == null ? new object?[1] : Enum.GetValues(teller.FieldType);
        foreach (var value in values)
            if (DefinitionTests.Make(type) is IBaseData thing)
            {
                teller?.SetValue(thing, value);
                yield return thing;
            }
    }

    private static IEnumerable<Link> Links(IBaseData thing, int index)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            var name = $"{thing.GetType().Name}.{field.Name}";
            if (field.GetCustomAttribute<TarvEditorArrayAttribute>() is { dataType: not TarvDataType.None and var of })
            {
                var elements = Array.CreateInstance(field.FieldType.GetElementType()!, Entries);
                for (var i = 0; i < Entries; i++)
                    elements.SetValue(Element(field.FieldType.GetElementType()!, i), i);
                field.SetValue(thing, elements);
                yield return new(name, of, false, () => EntriesOf(of).Zip(((Array)field.GetValue(thing)!).Cast<object?>()));
            }
            else if (field.GetCustomAttribute<TarvEditorInfoAttribute>() is { isPopup: true, idFieldName: "" } mark && KindOf(thing, mark) is not TarvDataType.None and var kind)
            {
                var isOne = field.FieldType == typeof(int);
                field.SetValue(thing, isOne ? index : new[] { index, index + 1 });
                yield return new(name, kind, isOne, () =>
                    (isOne ? [(int)field.GetValue(thing)!] : (int[])field.GetValue(thing)!).Select(chosen => ((object?)Tarv.Get(kind, chosen), (object?)null)));
            }
        }
    }

    /// <summary>
    /// Returns a test value for the list element with the index <paramref name="place"/>. Different elements get
    /// different values where the type has enough of them.
    /// </summary>
    private static object? Element(Type type, int place) =>
        type == typeof(string) ? $"Text {place}" : type == typeof(bool) ? place == 2 : type.IsPrimitive ? Convert.ChangeType(place + 10, type) : DefinitionTests.Make(type);

    private static TarvDataType KindOf(IBaseData thing, TarvEditorInfoAttribute mark)
    {
        var kind = mark.popupType;
        EnumConverter.Convert(ref kind, ReflectionTypeHandler.Read(thing, mark.itemFieldName));
        return kind;
    }

    /// <summary>
    /// Fills the definition's arrays whose elements refer to entries of a list. Returns each array's
    /// name, and a function that reads its indexes.
    /// </summary>
    private static IEnumerable<(string Name, Func<IEnumerable<int>> Read)> ReferringLists(IBaseData thing, int index)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
            if (field.GetCustomAttribute<TarvEditorArrayAttribute>() is { removeCheckField: not "" } mark)
            {
                var element = field.FieldType.GetElementType()!;
                var (elements, named) = (Array.CreateInstance(element, Entries), element.GetField(mark.removeCheckField)!);
                for (var i = 0; i < Entries; i++)
                {
                    elements.SetValue(DefinitionTests.Make(element), i);
                    named.SetValue(elements.GetValue(i), i);
                }
                field.SetValue(thing, elements);
                yield return ($"{thing.GetType().Name}.{field.Name}", () => ((Array)field.GetValue(thing)!).Cast<object>().Select(entry => (int)named.GetValue(entry)!));
            }
    }

    /// <summary>
    /// Finds the fields that refer to a part of a definition, and makes them refer to part <paramref name="index"/> of definition 2.
    /// </summary>
    private static IEnumerable<(string Name, int Index, Func<int> Read)> PartIndexes(IBaseData thing, int index)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            var name = $"{thing.GetType().Name}.{field.Name}";
            var mark = field.GetCustomAttribute<TarvEditorInfoAttribute>();
            if (mark is { idFieldName: not "" } && kindsWithParts.Contains(KindOf(thing, mark)))
            {
                thing.GetType().GetField(mark.idFieldName)!.SetValue(thing, 2);
                field.SetValue(thing, index);
                yield return (name, index, () => (int)field.GetValue(thing)!);
            }
            else if (field.FieldType == typeof(AttributeSetter[]))
            {
                field.SetValue(thing, ArrayHelper.CreateArray<AttributeSetter>(Entries));
                ((AttributeSetter[])field.GetValue(thing)!)[2].attribute = index;
                yield return (name, index, () => ((AttributeSetter[])field.GetValue(thing)!)[2].attribute);
            }
            else if (field.FieldType == typeof(int[]) && mark != null && field.GetCustomAttribute<TarvEditorArrayAttribute>() != null)
            {
                field.SetValue(thing, new[] { 0, 0, index, 0, 0 });
                yield return (name, index, () => ((int[])field.GetValue(thing)!)[2]);
            }
        }
    }
}
