/*
 * Lets a log call with an interpolated text cost next to nothing when its level is off. The type
 * argument names the level; the constructor asks it once whether the line is wanted, the appends
 * gather the text, and Write sends it on. The levels at the end only link to the logger's
 * switches.
 */
using System.ComponentModel;
using System.Runtime.CompilerServices;

namespace Selvane;

/// <summary>A line for the log whose text is only put together when it will be written. Interpolated texts become one by themselves.</summary>
[InterpolatedStringHandler, EditorBrowsable(EditorBrowsableState.Never)]
public ref struct LogText<TLevel> where TLevel : ILogThreshold
{
    readonly bool wanted;
    DefaultInterpolatedStringHandler text;

    public LogText(int literalLength, int formattedCount, out bool wanted)
    {
        // When this comes out false, the language skips the appends along with the expressions in
        // them, and the inner handler stays unset.
        this.wanted = wanted = TLevel.IsWanted;
        if (wanted) text = new(literalLength, formattedCount);
    }

    public void AppendLiteral(string value) => text.AppendLiteral(value);
    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);
    public void AppendFormatted<T>(T value, string format) => text.AppendFormatted(value, format);

    internal void Write(EngineObject? source)
    {
        // The check must come first, as text was never set up for an unwanted line.
        // ToStringAndClear gives back the buffer, so a line is written once only.
        if (wanted) Log.Info(TLevel.Prefix + text.ToStringAndClear(), source);
    }
}

public interface ILogThreshold
{
    static abstract bool IsWanted { get; }
    static virtual string Prefix => "";
}

public readonly struct TraceLevel : ILogThreshold
{
    public static bool IsWanted => SelvaneLogger.isLogTrace();
    public static string Prefix => "TRACE: ";
}

public readonly struct DebugLevel : ILogThreshold
{
    public static bool IsWanted => SelvaneLogger.isLogDebug();
}

public readonly struct InfoLevel : ILogThreshold
{
    public static bool IsWanted => SelvaneLogger.isLogInfo();
}
