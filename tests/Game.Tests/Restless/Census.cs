using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;
using TarvFramework;

namespace Game.Tests.Restless;

/// <summary>
/// Counts the objects that a world still refers to, by class, to find those that should have been released. Templates aren't counted.
/// </summary>
internal sealed class Census
{
    private static readonly Dictionary<Type, FieldInfo[]> fields = [];

    private readonly Dictionary<Type, int> counts;

    public Census(World world)
    {
        var found = new HashSet<object>(ReferenceEqualityComparer.Instance) { world };
        var open = new Stack<object>([world]);
        while (open.TryPop(out var thing))
            foreach (var part in PartsOf(thing))
                if (part is not (null or WorldObject { IsTemplate: true }) && (part.GetType().IsValueType || found.Add(part)))
                    open.Push(part);
        counts = found.CountBy(static thing => thing.GetType()).ToDictionary();
    }

    public int Total => counts.Values.Sum();

    /// <summary>Returns the classes whose number of objects has grown most since an earlier census.</summary>
    public string Since(Census earlier) => string.Join(", ", counts
        .Select(kind => (kind.Key.Name, More: kind.Value - earlier.counts.GetValueOrDefault(kind.Key)))
        .OrderByDescending(static kind => kind.More).Take(20).Select(static kind => $"{kind.Name} {kind.More:+0;-0}"));

    private static IEnumerable<object?> PartsOf(object thing) => thing switch
    {
        string or MemberInfo or Assembly or Pointer => [],
        // Not counted, since other tests that run at the same time can add to this object.
        ReflectionTypeHandler => [],
        Array all => IsPlain(all.GetType().GetElementType()!) ? [] : all.Cast<object?>(),
        _ => FieldsOf(thing.GetType()).Select(field => field.GetValue(thing)),
    };

    private static FieldInfo[] FieldsOf(Type type)
    {
        lock (fields)
        {
            if (fields.TryGetValue(type, out var known))
                return known;
            var all = new List<FieldInfo>();
            for (var at = type; at != null; at = at.BaseType)
                all.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));
            return fields[type] = [.. all.Where(static field => !IsPlain(field.FieldType))];
        }
    }

    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type.IsPointer || type == typeof(string);
}
