namespace Selvane;

/// <summary>
/// The windows that want clicked items for themselves, such as a bank and a smith. The last one that asked gets them; when it is closed, they go
/// to the one before it again.
/// </summary>
sealed class ClickTakers<T> where T : Delegate
{
    readonly List<T> takers = [];

    public T? Present => takers is [.., var last] ? last : null;

    /// <summary>Asking again counts as new.</summary>
    public void Add(T take)
    {
        takers.Remove(take);
        takers.Add(take);
    }

    public void Remove(T take) => takers.Remove(take);
}
