using Halden;

namespace TarvFramework;

/// <summary>The road to every section and handler of the framework.</summary>
public sealed class Tarv
{
    private static readonly PerWorld<GameHandler> game = new();

    public static GameHandler Game => game.Value ??= new GameHandler();

    public static LanguagesSettings Languages => TarvCore.Data!.Get<LanguagesSettings>()!;
}
