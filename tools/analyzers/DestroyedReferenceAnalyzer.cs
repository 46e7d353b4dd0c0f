/*
 * Finds tests for null on values whose type is or implements IDestroyable, and reports each as the
 * error VD0001. For an operation of a registered kind, Check asks TypeTestedForNull which type the
 * code tests, and DerivesFrom whether that type can be destroyed. If the first answers null, there
 * is nothing to report.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Veyldrift.Analyzers;

/// <summary>Reports every test for null on something that can be destroyed, because such a test takes the destroyed for living.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedReferenceAnalyzer : DiagnosticAnalyzer
{
    private const string DestroyableName = "Veyldrift.Engine.IDestroyable";

    private static readonly DiagnosticDescriptor s_Rule = new(
        id: "VD0001",
        title: "A test for null does not see destruction",
        messageFormat: "A test for null does not see that this '{0}' may have been destroyed; ask Exists() or OrNone() instead",
        category: "Reliability",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [s_Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Check may now run on several threads at once, so it and its helpers must go on sharing
        // no changing state.
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            // A compilation that does not know the interface has nothing to find.
            if (start.Compilation.GetTypeByMetadataName(DestroyableName) is not { } destroyable)
                return;

            // A new case in TypeTestedForNull needs its kind here as well, or it is never asked.
            start.RegisterOperationAction(
                found => Check(found, destroyable),
                OperationKind.Binary,
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.ConstantPattern,
                OperationKind.RecursivePattern);
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol destroyable)
    {
        if (TypeTestedForNull(context.Operation) is { } type && DerivesFrom(type, destroyable))
            context.ReportDiagnostic(Diagnostic.Create(s_Rule, context.Operation.Syntax.GetLocation(), type.Name));
    }

    /// <summary>
    /// Both x == null and null == x give the type of x, and x?.Y, x ?? y and x ??= y test their
    /// left side. The pattern x is { } counts too, since it rules out nothing but null.
    /// </summary>
    private static ITypeSymbol? TypeTestedForNull(IOperation operation) => operation switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } comparison =>
            IsNull(comparison.RightOperand) ? WrittenType(comparison.LeftOperand) :
            IsNull(comparison.LeftOperand) ? WrittenType(comparison.RightOperand) : null,
        IConditionalAccessOperation access => WrittenType(access.Operation),
        ICoalesceOperation coalesce => WrittenType(coalesce.Value),
        ICoalesceAssignmentOperation assignment => assignment.Target.Type,
        IConstantPatternOperation pattern when IsNull(pattern.Value) => TestedType(pattern),
        IRecursivePatternOperation pattern when !pattern.IsImplicit && TakesNoOtherType(pattern) && !AsksForDestruction(pattern) => TestedType(pattern),
        _ => null,
    };

    /// <summary>
    /// On a variable of a wider type, x is Enemy { } asks for the type and not just for null, so it
    /// is left alone.
    /// </summary>
    private static bool TakesNoOtherType(IRecursivePatternOperation pattern) =>
        SymbolEqualityComparer.Default.Equals(pattern.MatchedType, pattern.InputType);

    /// <summary>
    /// A pattern such as { IsDestroyed: false } already asks about destruction.
    /// </summary>
    private static bool AsksForDestruction(IRecursivePatternOperation pattern) =>
        pattern.PropertySubpatterns.Any(part => part.Member is IMemberReferenceOperation { Member.Name: "IsDestroyed" });

    /// <summary>
    /// Climbs from the null in "is not null" through the not to the whole test, whose left side has
    /// the type as written. Within a property pattern or a switch no such test stands directly
    /// above, and the pattern's input type serves.
    /// </summary>
    private static ITypeSymbol? TestedType(IPatternOperation pattern) => pattern.Parent switch
    {
        IIsPatternOperation test => WrittenType(test.Value),
        IPatternOperation outer => TestedType(outer),
        _ => pattern.InputType,
    };

    private static bool IsNull(IOperation operand) => operand.ConstantValue is { HasValue: true, Value: null };

    /// <summary>The compiler widens both sides of a comparison to object. What OrNone answers is safe to test, and has no type here.</summary>
    private static ITypeSymbol? WrittenType(IOperation operand) => operand switch
    {
        IConversionOperation { IsImplicit: true } widened => WrittenType(widened.Operand),
        IConditionalAccessOperation access => WrittenType(access.WhenNotNull),
        IInvocationOperation { TargetMethod.Name: "OrNone" } => null,
        _ => operand.Type,
    };

    /// <summary>
    /// For a type parameter the constraints decide, to any depth: with T : U and U : Enemy, T
    /// counts if Enemy does. Prepend lets a variable of the interface type itself count.
    /// </summary>
    private static bool DerivesFrom(ITypeSymbol type, INamedTypeSymbol destroyable) => type is ITypeParameterSymbol parameter
        ? parameter.ConstraintTypes.Any(constraint => DerivesFrom(constraint, destroyable))
        : type.AllInterfaces.Prepend(type).Contains(destroyable, SymbolEqualityComparer.Default);
}
