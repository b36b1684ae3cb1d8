/*
 * Checks that a method is found only by its exact parameter types, by looking up names on Fighter
 * and invoking the result. Base and Fighter provide an override, an overload, an inherited static
 * method and a private method.
 */
using System;
using Xunit;

namespace TarvFramework.Tests;

public class MethodLookupTests
{
    public class Base
    {
        public static string Greet() => "static";
        public virtual string Hit(float strength) => "base";
    }

    public class Fighter : Base
    {
        public override string Hit(float strength) => "float";
        public string Hit(string name) => "text";
        private string Hide() => "";
    }

    /// <summary>
    /// An int would convert to float in a normal call, but must not match here.
    /// </summary>
    [Theory]
    [InlineData("Hit", typeof(float), "float")]
    [InlineData("Hit", typeof(string), "text")]
    [InlineData("Hit", typeof(int), null)]
    [InlineData("Hit", null, null)]
    [InlineData("Greet", null, "static")]
    [InlineData("Hide", null, null)]
    public void AMethodIsFoundByItsExactParameterTypes(string name, Type? parameter, string? expected)
    {
        // A null parameter means an empty parameter list, not "any parameters", so Hit isn't found
        // that way.
        Type[] parameters = parameter == null ? [] : [parameter];
        object?[] values = parameter == null ? [] : [parameter == typeof(string) ? "" : Activator.CreateInstance(parameter)];
        var found = ReflectionTypeHandler.Instance.GetMethod(typeof(Fighter), name, parameters);
        Assert.Equal(expected, found?.Invoke(new Fighter(), values));
    }
}
