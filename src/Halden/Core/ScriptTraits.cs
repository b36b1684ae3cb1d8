using System;
using System.Collections.Concurrent;
using System.Reflection;

namespace Halden;

/// <summary>
/// Decides when a class receives its creation, start, frame and GUI callbacks: before other classes if the
/// order is negative, after them if it is positive.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>
/// Which callbacks a class of scripts overrides, and whether it receives them before or after
/// other classes. Determined once for each class.
/// </summary>
internal sealed class ScriptTraits
{
    private static readonly ConcurrentDictionary<Type, ScriptTraits> known = new();

    public readonly int Order;
    public readonly bool HasFrame, HasLate, HasPhysicsStep, HasGuiPass, HasContact, HasMoverHit, HasLimbGoals;

    private ScriptTraits(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        HasFrame = Overrides(type, nameof(Script.EveryFrame));
        HasLate = Overrides(type, nameof(Script.LateInFrame));
        HasPhysicsStep = Overrides(type, nameof(Script.EveryPhysicsStep));
        HasGuiPass = Overrides(type, nameof(Script.EveryGuiPass));
        HasContact = Overrides(type, nameof(Script.WhenInContact));
        HasMoverHit = Overrides(type, nameof(Script.WhenMoverHits));
        HasLimbGoals = Overrides(type, nameof(Script.SetLimbGoals));
    }

    public static ScriptTraits Of(Type type) => known.GetOrAdd(type, static type => new ScriptTraits(type));

    private static bool Overrides(Type type, string callback)
    {
        // Looks at each class by itself. One of them may have a method of its own with the same name, which
        // would hide the callback from a simple search.
        for (var at = type; at != null && at != typeof(Script); at = at.BaseType)
            foreach (var method in at.GetMember(callback, MemberTypes.Method,
                         BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (((MethodInfo)method).GetBaseDefinition().DeclaringType == typeof(Script))
                    return true;
        return false;
    }
}
