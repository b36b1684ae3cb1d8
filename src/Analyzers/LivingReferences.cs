/*
 * Finds null checks on values whose static type is, derives from or is constrained to
 * Halden.EngineObject. Initialize looks that type up for each compilation and passes it to Check,
 * which runs for every operation of the registered kinds. Check picks out the operand being
 * tested, then reports it if IsEngineObject accepts its type and IsLiving can't show from the
 * syntax that the value is fresh. The two IsLiving overloads call each other, so a local variable
 * is judged by the expression that initialized it.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>
/// Warns about <c>?.</c>, <c>??</c>, <c>== null</c> and <c>is { }</c> on references to engine objects, since these
/// operators treat a destroyed object as if it still existed.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LivingReferences : DiagnosticAnalyzer
{
    /// <summary>
    /// {0} is the source text of the tested expression and {1} the operator, in the order in which
    /// Check passes them.
    /// </summary>
    private static readonly DiagnosticDescriptor Rule = new("HAL001", "Check whether an engine object is alive",
        "\"{0}\" may be a destroyed object, which \"{1}\" doesn't notice. Use {0}.Alive() or check {0}.IsAlive() instead.",
        "Engine", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    /// <summary>
    /// Roslyn rejects a reported diagnostic whose descriptor isn't listed here, so a new rule must
    /// be added too.
    /// </summary>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Callbacks may run in parallel, so Check and its helpers must not share mutable state.
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // Symbols belong to one compilation, so the type is looked up anew for each and not
            // kept in a static field. Where it isn't found, no action is registered and the
            // analyzer costs almost nothing.
            if (start.Compilation.GetTypeByMetadataName("Halden.EngineObject") is { } engineObject)
                start.RegisterOperationAction(found => Check(found, engineObject),
                    OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment,
                    OperationKind.Binary, OperationKind.IsPattern);
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // Null may stand on either side: "body == null" and "null == body" both yield body, while
        // "a == b" yields null and is dropped below. "!=" is reported with the sign "== null" too.
        var (asked, sign) = context.Operation switch
        {
            IConditionalAccessOperation access => (access.Operation, "?."),
            ICoalesceOperation choice => (choice.Value, "??"),
            ICoalesceAssignmentOperation choice => (choice.Target, "??="),
            IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } test =>
                (IsNull(test.RightOperand) ? test.LeftOperand : IsNull(test.LeftOperand) ? test.RightOperand : null, "== null"),
            IIsPatternOperation test when AsksForNone(test.Pattern) => (test.Value, "is"),
            _ => (null, ""),
        };
        if (asked == null)
            return;
        // For "body == null" the compiler may convert body to object, which would hide its type.
        // Explicit casts stay, so "(object)body == null" counts as an object and isn't reported.
        while (asked is IConversionOperation { IsImplicit: true } conversion)
            asked = conversion.Operand;
        if (IsEngineObject(asked.Type, engineObject) && !IsLiving(asked))
            context.ReportDiagnostic(Diagnostic.Create(Rule, asked.Syntax.GetLocation(), asked.Syntax.ToString(), sign));
    }

    private static IOperation Bare(IOperation operation)
    {
        // Stops at a user-defined conversion, because that runs a method and can return a
        // different value.
        while (operation is IConversionOperation { OperatorMethod: null } conversion)
            operation = conversion.Operand;
        return operation;
    }

    /// <summary>
    /// A null literal is usually wrapped in a conversion to the other operand's type, so it is
    /// unwrapped before its constant is read.
    /// </summary>
    private static bool IsNull(IOperation operation) => Bare(operation).ConstantValue is { HasValue: true, Value: null };

    /// <summary>Returns whether the pattern only distinguishes null from an object, as "is null", "is not null" and "is { }" do.</summary>
    private static bool AsksForNone(IPatternOperation pattern) => pattern switch
    {
        IConstantPatternOperation constant => IsNull(constant.Value),
        INegatedPatternOperation negated => AsksForNone(negated.Pattern),
        IRecursivePatternOperation inside => inside.PropertySubpatterns.IsEmpty && inside.DeconstructionSubpatterns.IsEmpty,
        _ => false,
    };

    private static bool IsEngineObject(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        // A type parameter has no base type to walk. With "where T : U" and "where U :
        // EngineObject", the recursion goes from T through U to the engine type.
        if (type is ITypeParameterSymbol parameter)
            return parameter.ConstraintTypes.Any(constraint => IsEngineObject(constraint, engineObject));
        for (; type != null; type = type.BaseType)
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether the value needs no check for a destroyed object, for example because a method has just returned it.
    /// </summary>
    private static bool IsLiving(IOperation asked) => Bare(asked) switch
    {
        { ConstantValue: { HasValue: true, Value: null } } => true,
        IInvocationOperation or IObjectCreationOperation or IConditionalAccessOperation or IInstanceReferenceOperation => true,
        ICoalesceOperation either => IsLiving(either.Value) && IsLiving(either.WhenNull),
        IConditionalOperation { WhenFalse: { } otherwise } either => IsLiving(either.WhenTrue) && IsLiving(otherwise),
        IAssignmentOperation assignment => IsLiving(assignment.Value),
        IMemberReferenceOperation { Member: var member } =>
            member.GetAttributes().Any(attribute => attribute.AttributeClass?.Name == "LivingAttribute"),
        ILocalReferenceOperation { Local: var local } => IsLiving(local, asked.SemanticModel!),
        _ => false,
    };

    /// <summary>
    /// "var body = Find();" is living because its initializer is a call, whereas "var body =
    /// field;" depends on whether the field has the attribute.
    /// </summary>
    private static bool IsLiving(ILocalSymbol local, SemanticModel model)
    {
        // While a coroutine or an asynchronous method waits, the object can be destroyed.
        if (local.ContainingSymbol is IMethodSymbol { IsAsync: true } or IMethodSymbol { ReturnType.Name: "IEnumerator" or "IEnumerable" })
            return false;
        // In "TryGet(out var body)" the name's parent is the declaration expression and its
        // grandparent the argument, so the call has just set the variable.
        foreach (var reference in local.DeclaringSyntaxReferences)
            if (reference.GetSyntax() is var declared && model.GetOperation(declared) is IVariableDeclaratorOperation { Initializer.Value: var value })
                return IsLiving(value);
            else if (declared.Parent?.Parent is ArgumentSyntax)
                return true;
        // Reached by locals with no initializer to judge, such as a foreach variable, whose object
        // may have been destroyed while the collection held it.
        return false;
    }
}
