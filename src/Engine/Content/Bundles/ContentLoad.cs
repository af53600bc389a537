namespace Diya;

/// <summary>Names an asset in a component's fields or a record, to be loaded when it is needed.</summary>
public readonly record struct ContentReference(string? Key)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Key);
}

/// <summary>
/// Work on downloadable content that is under way or done. Its task never fails; what went wrong is in <see cref="Error"/>. Who started it
/// releases it.
/// </summary>
public class ContentLoad
{
    internal Func<(long Bytes, long Total)> Count = static () => (0, 0);
    internal Action? Give;
    /// <summary>Called once, when it is done or nobody wants it any more.</summary>
    internal Action? Ended;

    internal ContentLoad(string name) => Name = name;

    /// <summary>The key or label that was asked for, for the log.</summary>
    public string Name { get; }
    public Task Task { get; internal set; } = Task.CompletedTask;
    public bool IsDone { get; private set; }
    public bool Succeeded => IsDone && Error is null;
    public Exception? Error { get; private set; }
    /// <summary>False once it was released.</summary>
    public bool IsValid { get; private set; } = true;

    public long DownloadedBytes => Count().Bytes;
    public long TotalBytes => Count().Total;
    /// <summary>0 to 1.</summary>
    public float Progress => IsDone ? 1 : Count() is { Total: > 0 } count ? (float)count.Bytes / count.Total : 0;

    public event Action<ContentLoad>? Completed;

    /// <summary>Gives back what was loaded. What is still on its way is not fetched any further, unless somebody else wants it too.</summary>
    public void Release()
    {
        if (!IsValid) return;
        IsValid = false;
        if (IsDone) GiveBack();
        else End();
    }

    internal void Finish(Exception? error)
    {
        Error = error;
        IsDone = true;
        End();
        // The counts stay readable, but hold nothing.
        var count = Count();
        Count = () => count;
        if (!IsValid) GiveBack();
        Completed?.Invoke(this);
    }

    void End()
    {
        Ended?.Invoke();
        Ended = null;
    }

    void GiveBack()
    {
        Give?.Invoke();
        Give = null;
    }
}

public sealed class ContentLoad<T> : ContentLoad
{
    internal ContentLoad(string name) : base(name) { }

    /// <summary>Null until it is there, and when it failed.</summary>
    public T? Result { get; internal set; }
}
