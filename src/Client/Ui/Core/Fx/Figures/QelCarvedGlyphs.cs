namespace Qel;

/// <summary>Shows a level in an element of a document, with the digits of a <see cref="QelCarvedNumeral"/>.</summary>
public sealed class QelCarvedGlyphs
{
    readonly Element? host;
    readonly QelCarvedNumeral? comp;
    readonly List<Element> pool = [];
    (int Value, bool Prestige)? wanted;

    /// <param name="host">Its children called "Digit…" only hold the place, and are hidden.</param>
    /// <param name="source">The object that carries the numeral.</param>
    public QelCarvedGlyphs(Element? host, SceneObject? source)
    {
        this.host = host;
        comp = source.Live()?.Get<QelCarvedNumeral>();
        if (host is null) return;
        foreach (var child in host.Children)
            if (child.Name.StartsWith("Digit", StringComparison.Ordinal)) child.Displayed = false;
        host.On<GeometryChange>(_ => Draw());
    }

    public bool Ready => host is not null && comp.Live() is not null;

    /// <summary>A host that has not been laid out yet shows the number as soon as it is.</summary>
    public void Set(int displayValue, bool prestige)
    {
        if (wanted == (displayValue, prestige)) return;
        wanted = (displayValue, prestige);
        Draw();
    }

    void Draw()
    {
        if (!Ready || wanted is not var (value, prestige) || host!.Box is not { Width: > 0 } box) return;
        var row = comp!.Row(value, prestige, box.Width);
        foreach (var (index, (sprite, fromMiddle)) in row.Index())
        {
            var place = fromMiddle.Moved(box.Centre);
            var style = Get(index).Style;
            style.Left = place.X;
            style.Top = place.Y;
            style.Width = place.Width;
            style.Height = place.Height;
            style.BackgroundImage = sprite;
        }
        foreach (var (index, glyph) in pool.Index()) glyph.Displayed = index < row.Count;
    }

    Element Get(int index)
    {
        while (pool.Count <= index)
        {
            pool.Add(new() { Name = $"native-glyph{pool.Count}", IgnoresPointer = true, Style = { Position = Placement.Absolute } });
            host!.Add(pool[^1]);
        }
        return pool[index];
    }
}
