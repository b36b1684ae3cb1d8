using System;
using System.Collections.Generic;
using System.Reflection;

namespace Halden;

/// <summary>Calls methods by name, public or not: for messages, clip events, delayed calls and event bindings.</summary>
public static class MethodCalls
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<(Type, string), Callable[]> known = [];

    private sealed record Callable(Type[] Parameters, MethodInvoker Invoker)
    {
        public object? Call(object target, object?[] arguments) =>
            Invoker.Invoke(target, Parameters.Length == 0 ? default : arguments.AsSpan());
    }

    /// <summary>
    /// Calls the method that takes exactly these arguments. If there is none, calls the method with the same name that has no parameters.
    /// If the method returns a routine, starts that routine. Returns whether a method was found.
    /// </summary>
    public static bool Send(Script target, string method, params object?[] arguments)
    {
        if (Find(target.GetType(), method, arguments) is not { } found)
            return false;
        Safely.Run(target, (found, target, method, arguments), static call =>
        {
            if (call.found.Call(call.target, call.arguments) is IEnumerator<Wait> steps)
                call.target.StartRoutine(steps, call.method);
        });
        return true;
    }

    internal static object? Invoke(Script target, string method, object? argument)
    {
        object?[] arguments = argument == null ? [] : [argument];
        return Find(target.GetType(), method, arguments) is { } found ? found.Call(target, arguments) : null;
    }

    private static Callable? Find(Type type, string name, object?[] arguments)
    {
        Callable? plain = null;
        foreach (var method in Named(type, name))
        {
            if (method.Parameters.Length == 0)
                plain ??= method;
            if (method.Parameters.Length == arguments.Length && Fit(method.Parameters, arguments))
                return method;
        }
        return plain;
    }

    private static bool Fit(Type[] parameters, object?[] arguments)
    {
        for (var i = 0; i < parameters.Length; i++)
        {
            var wanted = parameters[i];
            // An object also fits a parameter of its base class or interface. A number fits only a parameter of exactly its own type.
            var fits = arguments[i] is { } given
                ? wanted == given.GetType() || !wanted.IsValueType && wanted.IsInstanceOfType(given)
                : !wanted.IsValueType;
            if (!fits)
                return false;
        }
        return true;
    }

    private static Callable[] Named(Type type, string name)
    {
        // Tests run worlds on several threads, which share this cache.
        lock (known)
        {
            if (known.TryGetValue((type, name), out var methods))
                return methods;
            var found = new List<Callable>();
            for (var at = type; at != null && at != typeof(object); at = at.BaseType)
                foreach (var method in at.GetMethods(Declared))
                    if (method.Name == name && !method.ContainsGenericParameters)
                        found.Add(new(Array.ConvertAll(method.GetParameters(), parameter => parameter.ParameterType), MethodInvoker.Create(method)));
            return known[(type, name)] = [.. found];
        }
    }
}
