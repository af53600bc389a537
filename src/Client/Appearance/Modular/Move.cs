namespace Brightfen.Selvane;

/// <summary>How a stepper of the creation screen gets from its position to the next one in a list.</summary>
readonly struct Move(Func<int, int, int> to)
{
    /// <summary>One on or back, round the ends. Nothing chosen counts as the first entry.</summary>
    public static Move Step(bool reverse) => new((position, last) => Wrapped(Math.Max(0, position) + (reverse ? -1 : 1), last));

    /// <summary>One on, round the end. Nothing chosen leads to the first entry.</summary>
    public static Move Next => new((position, last) => Wrapped(position + 1, last));

    public static Move Previous => new((position, last) => Wrapped(position - 1, last));

    // To an index. They differ in where one outside the list leads.
    public static Move Clamp(int id) => new((_, last) => Math.Clamp(id, 0, last));
    public static Move Wrap(int id) => new((_, last) => Wrapped(id, last));
    public static Move OrLast(int id) => new((_, last) => id < 0 || id > last ? last : id);

    /// <summary>Moves a position in a list of so many; false when the list is empty.</summary>
    public bool From(ref int position, int count)
    {
        if (count == 0) return false;
        position = to(position, count - 1);
        return true;
    }

    static int Wrapped(int position, int last) => position < 0 ? last : position > last ? 0 : position;
}
