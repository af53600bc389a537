namespace Selvane;

/// <summary>Which page of a list a window shows. A list may shrink meanwhile: then it is the last one that is left.</summary>
public sealed class ListPages
{
    int size = 1, count;

    /// <summary>From 0.</summary>
    public int Current { get; private set; }

    public int Total => Math.Max(1, (count + size - 1) / size);
    public bool HasPrevious => Current > 0;
    public bool HasNext => Current + 1 < Total;

    /// <summary>"2 / 3"; nothing where all fits on one page.</summary>
    public string Caption => Total > 1 ? $"{Current + 1} / {Total}" : "";

    public void Fit(int size, int count)
    {
        this.size = Math.Max(1, size);
        this.count = count;
        Turn(0);
    }

    public void Turn(int by) => Current = Math.Clamp(Current + by, 0, Total - 1);
    public void TurnToFirst() => Current = 0;

    /// <summary>The place in the list of a row on the page.</summary>
    public int IndexOf(int row) => Current * size + row;
}
