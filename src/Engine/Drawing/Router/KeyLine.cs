namespace Diya;

/// <summary>Those who wait for one key, from the farthest to the nearest.</summary>
sealed class KeyLine
{
    readonly List<(float Order, Func<bool> Take)> waiting = [];

    public int Count => waiting.Count;

    /// <summary>Puts somebody into the line, or moves him to the new place when he waits already.</summary>
    public void Join(float order, Func<bool> take)
    {
        Leave(take);
        waiting.Insert(waiting.FindLastIndex(one => one.Order <= order) + 1, (order, take));
    }

    public void Leave(Func<bool> take) => waiting.RemoveAll(one => one.Take == take);
    public void Clear() => waiting.Clear();

    /// <summary>Asks from the highest order down, of equal ones the later first. False when nobody had a use for the key.</summary>
    public bool Ask()
    {
        // A copy, since what the key does takes some off the list.
        var asked = waiting.ToArray();
        for (var i = asked.Length - 1; i >= 0; i--)
            if (asked[i].Take()) return true;
        return false;
    }
}
