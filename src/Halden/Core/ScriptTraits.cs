using System;
using System.Collections.Concurrent;
using System.Reflection;

namespace Halden;

/// <summary>
/// Sets the order in which classes receive their creation, start, frame, physics and GUI callbacks: lower numbers first. Classes
/// without this attribute have order 0.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>
/// Which callbacks a script class overrides, and its order among other classes. Determined once for each class.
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
        // Searches the class and its base classes one by one. A class may declare an unrelated method with the callback's name, which would hide
        // the real override from a single search.
        for (var at = type; at != null && at != typeof(Script); at = at.BaseType)
            foreach (var method in at.GetMember(callback, MemberTypes.Method,
                         BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (((MethodInfo)method).GetBaseDefinition().DeclaringType == typeof(Script))
                    return true;
        return false;
    }
}
