/*
 * Checks how ProgramCode finds the libraries that build on the engine. One test requires that
 * searching a folder and following an assembly's references give the same list, the other compiles
 * three small libraries into a temporary folder and searches that.
 */
using System;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Xunit;

namespace Halden.Tests;

public class ProgramCodeTests
{
    [Fact]
    public void AProgramWithoutFilesFindsTheSameLibraries() =>
        Assert.Equal(ProgramCode.FindIn(AppContext.BaseDirectory).Order(), ProgramCode.FindBelow(typeof(ProgramCodeTests).Assembly).Order());

    [Fact]
    public void LibrariesThatUseOnlyTheFrameworkAreFound()
    {
        var folder = Directory.CreateTempSubdirectory("halden-code-");
        try
        {
            var runtime = MetadataReference.CreateFromFile(typeof(object).Assembly.Location);
            // The engine's assembly refers to the basic types through System.Runtime, so the
            // compiler needs that library as well.
            var framework = Compile("Framework", "public class Step : Halden.DataAsset { }",
                runtime, MetadataReference.CreateFromFile(Path.Combine(Path.GetDirectoryName(typeof(object).Assembly.Location)!, "System.Runtime.dll")),
                MetadataReference.CreateFromFile(typeof(World).Assembly.Location));
            Compile("Alone", "public class Alone { }", runtime);
            // Plugin names no engine type and reaches the engine only through Step. The code has
            // to use Step, because the compiler leaves out references that aren't used.
            Compile("Plugin", "public class Plugin { public static bool Is(object step) => step is Step; }", runtime, framework);

            Assert.Equal(["Framework", "Plugin"], ProgramCode.FindIn(folder.FullName).Order());
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        MetadataReference Compile(string name, string code, params MetadataReference[] references)
        {
            var path = Path.Combine(folder.FullName, name + ".dll");
            var made = CSharpCompilation.Create(name, [CSharpSyntaxTree.ParseText(code)], references,
                new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary)).Emit(path);
            // Emit reports errors in its result instead of throwing, so a failed compilation would
            // otherwise show up only as a missing library.
            Assert.True(made.Success, string.Join("\n", made.Diagnostics));
            return MetadataReference.CreateFromFile(path);
        }
    }
}
