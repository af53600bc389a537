namespace Diya;

/// <summary>Where the rows of a long list lie: each as high as the others, or as high as it turned out to be when it was first seen.</summary>
sealed class RowPlaces
{
    // Where each row ends; only kept when heights differ.
    float[] ends = [];
    float usual = 1;
    bool varies;

    public int Count { get; private set; }
    public float Whole => Count == 0 ? 0 : varies ? ends[Count - 1] : Count * usual;

    public void Reset(int count, float usual, bool varies)
    {
        var known = varies && this.varies && this.usual == usual ? Math.Min(Count, count) : 0;
        Count = count;
        this.usual = usual;
        this.varies = varies;
        if (!varies) return;
        if (ends.Length < count) Array.Resize(ref ends, Math.Max(count, ends.Length * 2));
        for (var i = known; i < count; i++) ends[i] = Top(i) + usual;
    }

    public float Top(int row) => varies ? row == 0 ? 0 : ends[row - 1] : row * usual;
    public float Height(int row) => varies ? ends[row] - Top(row) : usual;

    /// <summary>Notes how high a row is. False when that was known.</summary>
    public bool Set(int row, float height)
    {
        var more = height - Height(row);
        if (!varies || MathF.Abs(more) < 0.01f) return false;
        for (var i = row; i < Count; i++) ends[i] += more;
        return true;
    }

    /// <summary>The row at a height, the first or last one beyond the ends.</summary>
    public int At(float y)
    {
        if (Count == 0) return 0;
        if (!varies) return Math.Clamp((int)(y / usual), 0, Count - 1);
        var at = Array.BinarySearch(ends, 0, Count, y);
        return Math.Clamp(at < 0 ? ~at : at + 1, 0, Count - 1);
    }
}
