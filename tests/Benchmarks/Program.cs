using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Running;

// Runs the benchmarks in this process. A separate one wouldn't have the same runtime settings as the game.
[assembly: InProcess]

// Each of these names starts a tool or a measurement of its own. All other arguments are passed on to the benchmarks.
switch (args)
{
    case ["endurance"]: return Endurance.Run();
    case ["duel"]: DuelCost.Run(); return 0;
    case ["battle"]: return BattleCost.Run();
    case ["killed"]: return KilledSaves.Run();
    case ["save", var folder]: KilledSaves.Save(folder); return 0;
    case ["crowd"]: CrowdBenchmark.Run(); return 0;
    case ["film", .. var options]: return Film.Run(options);
    case ["scenes", .. var names]: SceneCost.Run(names); return 0;
    case ["looks", var folder, .. var names]: Looks.Run(folder, names); return 0;
    case ["damage", .. var options]: return Damage.Run(options);
    case ["kept"]: DataBenchmark.PrintKeptMemory(); return 0;
}
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;

public partial class Program;
