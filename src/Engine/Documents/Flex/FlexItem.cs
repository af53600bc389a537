namespace Diya;

/// <summary>The layout's notes on one element: earlier measurements, and the numbers its parent works with while it shares out its room.</summary>
struct FlexItem()
{
    /// <summary>Something in it changed since it was placed.</summary>
    public bool Stale = true;

    // Along the parent's direction, without margins.
    public float Basis, Main, Min, Max;
    public bool Settled;
    // Across it.
    public float Cross;

    Measured first, second, third, fourth;
    int next;

    readonly record struct Measured(bool Known, Room Room, Vector2 Size);

    public void Forget() => first = second = third = fourth = default;

    public readonly bool Recall(in Room room, out Vector2 size)
    {
        if (first.Known && first.Room == room) size = first.Size;
        else if (second.Known && second.Room == room) size = second.Size;
        else if (third.Known && third.Room == room) size = third.Size;
        else if (fourth.Known && fourth.Room == room) size = fourth.Size;
        else
        {
            size = default;
            return false;
        }
        return true;
    }

    public void Remember(in Room room, Vector2 size)
    {
        var measured = new Measured(true, room, size);
        switch (next++ & 3)
        {
            case 0: first = measured; break;
            case 1: second = measured; break;
            case 2: third = measured; break;
            default: fourth = measured; break;
        }
    }
}
