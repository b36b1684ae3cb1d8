/*
 * Compiles a small script around each line of code, runs the LivingReferences analyzer on it and
 * compares the source text that the analyzer marks with the expected text. An empty expectation
 * means that nothing may be reported.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Analyzers;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Xunit;

namespace Halden.Tests;

public class LivingReferenceTests
{
    /// <summary>
    /// The second value is the expression tested for null, not the whole statement. Locals are
    /// judged by what they were given: kept takes enemy and is refused, while best takes only
    /// one.Alive() and is accepted.
    /// </summary>
    [Theory]
    [InlineData("_ = enemy?.Name;", "enemy")]
    [InlineData("_ = enemy ?? WorldObject;", "enemy")]
    [InlineData("enemy ??= WorldObject;", "enemy")]
    [InlineData("if (enemy == null) { }", "enemy")]
    [InlineData("if (null != all[0]) { }", "all[0]")]
    [InlineData("if (enemy is { } found) { }", "enemy")]
    [InlineData("if (enemy is not null) { }", "enemy")]
    [InlineData("var kept = enemy; _ = kept?.Name;", "kept")]
    [InlineData("_ = (enemy as EngineObject)?.Name;", "enemy as EngineObject")]
    [InlineData("_ = enemy.Alive()?.Name;", "")]
    [InlineData("_ = Camera.Main?.Name;", "")]
    [InlineData("var found = WorldObject.Get<Camera>(); if (found == null) { }", "")]
    [InlineData("WorldObject? best = null; foreach (var one in all) best ??= one.Alive(); _ = best?.Name;", "")]
    [InlineData("_ = Transform.Parent?.Name; string? text = null; _ = text ?? text?.Trim();", "")]
    public async Task NullChecksOfEngineObjectsWithoutAliveAreRefused(string code, string refused)
    {
        // With two dollar signs, single braces are plain text and only the doubled ones insert the
        // code.
        var source = $$"""
            using Halden;
            class Sample : Script
            {
                private WorldObject? enemy;
                private readonly WorldObject?[] all = new WorldObject?[1];
                protected override void EveryFrame() { {{code}} }
            }
            """;
        // The basic types live in the assembly of object, but libraries refer to them through
        // System.Runtime.dll, so the compilation needs both.
        var runtime = Path.GetDirectoryName(typeof(object).Assembly.Location)!;
        var compilation = CSharpCompilation.Create("Sample", [CSharpSyntaxTree.ParseText(source, cancellationToken: default)],
            [
                MetadataReference.CreateFromFile(typeof(World).Assembly.Location),
                MetadataReference.CreateFromFile(typeof(object).Assembly.Location),
                MetadataReference.CreateFromFile(Path.Combine(runtime, "System.Runtime.dll")),
            ],
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        // Code that doesn't compile could leave types unresolved, and the cases that expect no
        // report would then pass without testing anything.
        Assert.Empty(compilation.GetDiagnostics().Where(found => found.Severity == DiagnosticSeverity.Error));

        var found = await compilation.WithAnalyzers([new LivingReferences()]).GetAnalyzerDiagnosticsAsync();

        Assert.Equal(refused, string.Join(", ", found.Select(one => source[one.Location.SourceSpan.Start..one.Location.SourceSpan.End])));
    }
}
