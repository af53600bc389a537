namespace Qel;

/// <summary>
/// Marks of one sort on the minimap. They are chosen a few times a second, but keep their places in the world, so that they can be
/// put down again whenever the picture moves under them.
/// </summary>
sealed class MinimapLayer(Element host, string markClass, int most)
{
    readonly record struct Mark(Vector3 World, Vector2 Size, bool KeepsToTheRim);

    readonly List<Element> pool = [];
    readonly List<Mark> marks = [];

    public bool IsFull => marks.Count >= most;

    public void Clear() => marks.Clear();

    /// <summary>Returns its element, which may last have shown another mark.</summary>
    public Element Add(Vector3 world, Vector2 size, bool keepsToTheRim = false)
    {
        if (pool.Count == marks.Count)
        {
            pool.Add(new() { Classes = { markClass }, IgnoresPointer = true });
            host.Insert(0, pool[^1]);
        }
        var element = pool[marks.Count];
        (element.Style.Width, element.Style.Height) = (size.X, size.Y);
        marks.Add(new(world, size, keepsToTheRim));
        return element;
    }

    public void Place(in MinimapView view)
    {
        for (var i = 0; i < pool.Count; i++)
        {
            pool[i].Displayed = i < marks.Count;
            if (i >= marks.Count) continue;
            var point = view.DiscPoint(marks[i].World);
            pool[i].Style.Translate = (marks[i].KeepsToTheRim ? view.Clamp(point) : point) - marks[i].Size / 2;
        }
    }
}
