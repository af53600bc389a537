/*
 * Finds static fields by decoding IL bytes, without running the code. Of starts at a type's static
 * constructor and follows calls through methods of the same module, while UsedBy decodes one
 * method and yields the members its instructions name. Both are lazy, so nothing is read until a
 * caller enumerates.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Tests;

/// <summary>Reads from a type's compiled code whose static fields are touched while its own are set, also by the methods that this calls.</summary>
public static class StaticSources
{
    /// <summary>
    /// Keyed by the signed 16-bit value, so two-byte codes are negative: FE 01 is looked up as
    /// -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>
    /// Yields nothing without a static constructor, and may yield a type repeatedly, once per field
    /// access found.
    /// </summary>
    public static IEnumerable<Type> Of(Type type)
    {
        var seen = new HashSet<MethodBase>();
        var open = new Stack<MethodBase>(type.TypeInitializer is { } start ? [start] : []);
        while (open.TryPop(out var method))
        {
            foreach (var member in UsedBy(method))
            {
                // The seen set ends recursion; a callee in another module is not entered.
                if (member is FieldInfo { IsStatic: true } field) yield return field.DeclaringType!;
                else if (member is MethodBase called && called.Module == type.Module && seen.Add(called)) open.Push(called);
            }
        }
    }

    /// <param name="withLambdas">Also what is only handed on, to be called by somebody else.</param>
    public static IEnumerable<MemberInfo?> UsedBy(MethodBase method, bool withLambdas = false)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var ofType = method.DeclaringType?.GetGenericArguments();
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < body.Length;)
        {
            var code = codes[body[at] == 0xFE ? (short)(0xFE00 | body[at + 1]) : body[at]];
            at += code.Size;
            if (code.OperandType == OperandType.InlineField || code.OperandType == OperandType.InlineMethod && (withLambdas || code.FlowControl == FlowControl.Call))
                yield return method.Module.ResolveMember(BitConverter.ToInt32(body, at), ofType, ofMethod);
            // Must skip exactly the operand, or the next lookup starts mid-instruction. A switch
            // with 3 targets takes 4 + 4 * 3 = 16 bytes.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }
}
