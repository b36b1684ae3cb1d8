if (args is ["kept"])
    DataBenchmark.TellKeptMemory();
else
    BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);

public partial class Program;
