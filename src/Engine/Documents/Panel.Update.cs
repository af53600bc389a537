namespace Diya;

public sealed partial class Panel
{
    /// <summary>How often listeners may change the layout they were just told of, within one frame.</summary>
    const int MostPasses = 8;

    static readonly List<(Element Element, Rect Before)> told = [];
    static readonly List<(Element Element, Action Work)> waiting = [];

    bool stale = true;
    Vector2 laidOut;
    float laidOutScale;

    /// <summary>Elements with transitions under way.</summary>
    internal List<Element> Gliding { get; } = [];

    /// <summary>Elements that the layout moved or resized, with the place they had.</summary>
    internal List<(Element Element, Rect Before)> Moved { get; } = [];

    internal void MarkStale() => stale = true;

    /// <summary>Scheduled work, then styles and transitions, then layout and whoever waits for it, until nothing changes any more.</summary>
    static void Update()
    {
        ScheduledJob.RunDue();
        foreach (var panel in all)
            foreach (var element in panel.Gliding) element.MarkGlides();
        for (var pass = 0; pass < MostPasses; pass++)
        {
            var changed = false;
            for (var i = 0; i < all.Count; i++) changed |= all[i].Refresh();
            if (!changed && waiting.Count == 0) return;
            if (!changed) RunWaiting();
        }
    }

    internal static void AfterLayout(Element element, Action work) => waiting.Add((element, work));

    static void RunWaiting()
    {
        var now = waiting.ToArray();
        waiting.Clear();
        foreach (var (element, work) in now)
        {
            try
            {
                work();
            }
            catch (Exception exception)
            {
                Log.Error($"Work of {element} after its layout failed", exception);
            }
        }
    }

    bool Refresh()
    {
        var scale = PixelsPerUnit;
        var size = Pixels / scale;
        var resized = size.X != laidOut.X || size.Y != laidOut.Y;
        if (!stale && !resized) return false;
        stale = false;
        laidOut = size;
        // What was painted at another scale covers other pixels than its elements do now.
        if (scale != laidOutScale) Picture?.SpoilAll();
        laidOutScale = scale;
        Root.Restyle(new(Diya.Sheets.Base, Variables.None, StyleData.Initial, default, false, false));
        FlexLayout.Place(Root, new(0, 0, size.X, size.Y), size.X);
        told.AddRange(Moved);
        Moved.Clear();
        foreach (var (element, before) in told)
            if (element.Panel == this) element.TellGeometry(before);
        told.Clear();
        return true;
    }
}
