using System.Globalization;

namespace Qel;

/// <summary>A binder whose window is a list of a service's records, one of which can be clicked.</summary>
/// <param name="listName">The element that holds the rows.</param>
/// <param name="prefix">A row's key is this and the row's place in the list.</param>
public abstract class QelListBinder<T>(string listName, string prefix) : QelEventBinder
{
    /// <summary>A copy, so that a row means the same record until the next refresh, whatever the service hears meanwhile.</summary>
    protected IReadOnlyList<T> Shown { get; private set; } = [];

    protected virtual void Take(IEnumerable<T> records) => Shown = [.. records];

    protected abstract QelRowData RowOf(T record, int index);

    protected abstract void OnPicked(int index);

    protected void FillRows() => View?.FillList(listName, Shown.Select((record, index) => RowOf(record, index) with { Key = $"{prefix}{index}" }));

    protected void SayWhyEmpty(string line, string sub) => View?.SetBlank(listName, line, sub);

    protected sealed override void OnRow(string key)
    {
        if (!key.StartsWith(prefix, StringComparison.Ordinal)) return;
        if (int.TryParse(key.AsSpan(prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index < Shown.Count)
            OnPicked(index);
    }
}
