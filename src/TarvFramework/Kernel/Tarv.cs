using System;
using Halden;

namespace TarvFramework;

/// <summary>The road to every section and handler of the framework.</summary>
public sealed class Tarv
{
    public const string VERSION = "2.14.4";

    /// <summary>The classes of all sections in the order in which they are loaded: a section may read those before it.</summary>
    public static readonly Type[] Sections = [typeof(LanguagesSettings)];

    private static readonly PerWorld<GameHandler> game = new();

    public static GameHandler Game => game.Value ??= new GameHandler();

    public static LanguagesSettings Languages => TarvCore.Data!.Get<LanguagesSettings>()!;
}
