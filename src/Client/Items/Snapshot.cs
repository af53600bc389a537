using System.Runtime.CompilerServices;

namespace Selvane;

/// <summary>
/// The reading of one message that lists possessions. Whatever is broken in it costs only its own step or entry,
/// and all of it together one line in the log, which is written when the reading is disposed of.
/// </summary>
sealed class Snapshot(Dictionary<string, EncodedValue> values, string failure) : IDisposable
{
    string? firstFault;
    int faults;

    public DefinitionRow Whole => new(values);

    public bool IsSound => faults == 0;

    public void Step(Action<DefinitionRow> read) => Guard(() => read(Whole), null);

    /// <summary>Reads each entry of a list by itself. <paramref name="describe"/> words the log's line for a broken one.</summary>
    public void Each(string countKey, string prefix, Action<int, DefinitionRow> read, Func<int, string>? describe = null) => Step(_ =>
    {
        foreach (var n in new ReplyReader(values).NeedRows(countKey))
            Guard(() => read(n, Whole.Row($"{prefix}{n}")), describe is null ? null : () => describe(n));
    });

    public void Dispose()
    {
        if (firstFault is not null) SelvaneLogger.LogError(faults == 1 ? firstFault : $"{firstFault} ({faults - 1} more faults follow it.)");
    }

    /// <summary>Writes out a whole message, but for its pictures, when the log is that detailed.</summary>
    public static void LogKeys(Dictionary<string, EncodedValue> message, [CallerMemberName] string handler = "")
    {
        const int KeysInALine = 250;
        if (!SelvaneLogger.isLogDebug()) return;
        foreach (var line in message.Where(static entry => !entry.Key.Contains("icon2")).Chunk(KeysInALine))
            SelvaneLogger.LogDebugMessage($"{handler}: keys: [ {string.Concat(line.Select(static entry => $" ; {entry.Key} => {entry.Value}\n"))}");
    }

    void Guard(Action read, Func<string>? describe)
    {
        try
        {
            read();
        }
        catch (InvalidDataException fault)
        {
            faults++;
            firstFault ??= (describe?.Invoke() ?? failure) + fault.Message;
        }
    }
}
