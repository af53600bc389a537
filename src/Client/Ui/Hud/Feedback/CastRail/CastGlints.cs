/*
 * Lays the glints along the bar and lights the live one. Lay builds them anew for a cast, and
 * Light is then called with each progress update, so it touches the classes only when the index
 * changes. Between changes it just keeps the button beating.
 */
namespace Qel;

/// <summary>The stretches of a cast in which to strike, and the button that beats while one of them is live.</summary>
sealed class CastGlints(Element screen)
{
    /// <summary>In seconds.</summary>
    const float StrikeBeat = 0.45f;
    const float LeastWidth = 0.005f;

    readonly Element glints = screen.Need("cast_glints"), icon = screen.Need("cast_strike_ico");
    double strikeBeatAt;

    public Element StrikeButton { get; } = screen.Need("cast_strike");

    /// <summary>-1 for none.</summary>
    public int Live { get; private set; } = -1;

    public void Lay(List<Vector2> stretches, Picture? strikeIcon)
    {
        // Before the old glints go, so that Live is -1 and the new cast's first glint counts as a
        // change.
        Light(-1, mayStrike: false);
        icon.Style.BackgroundImage = strikeIcon;
        glints.Clear();
        foreach (var stretch in stretches)
        {
            var glint = new Element { IgnoresPointer = true, Classes = { "cast__glint" } };
            glint.Style.Left = Length.Percent(Maths.Clamp01(stretch.X) * 100);
            // A stretch of no width still gets 0.5% of the bar, so that it can be seen.
            glint.Style.Width = Length.Percent(Math.Clamp(stretch.Y, LeastWidth, 1) * 100);
            glints.Add(glint);
        }
    }

    public void Light(int index, bool mayStrike)
    {
        // With three glints, 3 or more means none, just as -1 does.
        if (index < 0 || index >= glints.Children.Count) index = -1;
        if (index != Live)
        {
            Live = index;
            // Due at once: the first beat falls in this same call, the next 0.45 seconds later.
            strikeBeatAt = Clock.UnscaledTime;
            for (var i = 0; i < glints.Children.Count; i++) glints.Children[i].Classes.Set("cast__glint--live", i == index);
            StrikeButton.Classes.Set("cast__strike--on", index >= 0 && mayStrike);
            StrikeButton.Classes.Remove("cast__strike--beat");
        }
        if (index < 0 || Clock.UnscaledTime < strikeBeatAt) return;
        strikeBeatAt = Clock.UnscaledTime + StrikeBeat;
        StrikeButton.Classes.Toggle("cast__strike--beat");
    }
}
