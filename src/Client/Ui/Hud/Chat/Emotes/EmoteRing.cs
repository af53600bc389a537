/*
 * Lays the emotes out in a circle, turns the pointer's direction into a choice and hands that
 * choice back on release. Open places and shows the ring, Point moves the choice, and Close hides
 * the ring and returns the emote or null. All of them share hot, the index of the chosen wedge,
 * with -1 for none. Paint brings captions, classes and the hub's text up to date from hot and the
 * performer.
 */
namespace Qel;

/// <summary>The six emotes as wedges round a finger that holds the HUD's button.</summary>
sealed class EmoteRing
{
    /// <summary>Half the ring's box, and the radius in its middle where nothing is chosen.</summary>
    const float Half = 350, Dead = 96;
    // As shares of the half.
    const float WedgeIn = 0.3f, WedgeOut = 0.76f, LabelsAt = 0.53f;
    /// <summary>
    /// Sixty degrees fill the circle only with six entries in QelEmote.Emotes; another count needs
    /// another angle.
    /// </summary>
    const float ScreenMargin = 12, WedgeDegrees = 60;

    static readonly Vector2 labelAnchor = new(75, 54);

    readonly Element ring, wedges;
    int hot = -1;

    public EmoteRing(Element ring)
    {
        this.ring = ring;
        QelHudFx.AttachSoftPool(ring.Need("em_ring_bed"), static () => new(0, 0, 0, 0.62f), rings: 24);
        // The wedges read hot through the lambda when they are drawn, so a change of hot shows
        // only after a Repaint.
        wedges = QelHudFx.AttachRadialWedges(ring, () => hot, QelEmote.Emotes.Length,
            static () => new(0.9f, 0.74f, 0.44f, 0.26f), WedgeIn, WedgeOut);
        foreach (var (i, emote) in QelEmote.Emotes.Index())
        {
            // Taking off 90 degrees puts the first emote at the top, and the rest follow clockwise
            // because Y grows downwards. Emote 0 has its label point at (350, 164.5), so its box
            // starts at (275, 110.5).
            var angle = (WedgeDegrees * i - 90) * Maths.Radians;
            var at = new Vector2(1 + MathF.Cos(angle) * LabelsAt, 1 + MathF.Sin(angle) * LabelsAt) * Half - labelAnchor;
            var wedge = new Element { Name = $"em_w_{i}", Classes = { "wedge" }, IgnoresPointer = true, Style = { Left = at.X, Top = at.Y } };
            wedge.Add(new Label { Text = emote.Glyph, Classes = { "wedge__g" }, IgnoresPointer = true });
            wedge.Add(new Label { Classes = { "wedge__n" }, IgnoresPointer = true });
            ring.Add(wedge);
        }
        ring.Need("em_hub").BringToFront();
    }

    public bool IsOn => ring.Classes.Has("ring--on");

    /// <summary>In the panel.</summary>
    Vector2 Centre { get; set; }

    public void Open(Vector2 around, Rect screen)
    {
        Centre = new(Within(around.X, screen.Width), Within(around.Y, screen.Height));
        (ring.Style.Left, ring.Style.Top) = (Centre.X - Half, Centre.Y - Half);
        // Must come before the class is added: Close resets hot without a repaint, and only a ring
        // that is still off makes Light(-1) wipe the old highlight.
        Light(-1);
        ring.Classes.Add("ring--on");

        // Keeps the whole ring on the screen: in a width of 1920, 100 becomes 362 and 1900 becomes
        // 1558. In a room too small for both margins the left or top one wins.
        static float Within(float place, float room) => MathF.Max(MathF.Min(place, room - Half - ScreenMargin), Half + ScreenMargin);
    }

    public void Point(Vector2 pointer)
    {
        if (!IsOn) return;
        var away = pointer - Centre;
        // Adding 90 undoes the turn made in the layout. Slightly left of straight up gives 350
        // degrees, which rounds to 6, and the remainder brings it back to wedge 0.
        var degrees = Maths.Repeat(MathF.Atan2(away.Y, away.X) * Maths.Degrees + 90, 360);
        Light(away.Length < Dead ? -1 : (int)MathF.Round(degrees / WedgeDegrees) % QelEmote.Emotes.Length);
    }

    /// <summary>Answers with what was under the pointer.</summary>
    public QelEmote? Close()
    {
        // Read before hot is reset; -1 finds nothing and gives null, which is the cancel. A
        // refused emote is returned too, and EmotePerformer.Fire turns it down.
        var chosen = QelEmote.Emotes.ElementAtOrDefault(hot);
        hot = -1;
        ring.Classes.Remove("ring--on");
        return chosen;
    }

    public void Paint(EmotePerformer performer)
    {
        foreach (var (i, emote) in QelEmote.Emotes.Index())
        {
            var wedge = ring.Need($"em_w_{i}");
            wedge.FindByClass<Label>("wedge__n")!.Text = emote.Caption;
            wedge.Classes.Set("wedge--off", !performer.Can(emote));
            wedge.Classes.Set("wedge--on", i == hot && performer.Can(emote));
        }
        var chosen = QelEmote.Emotes.ElementAtOrDefault(hot);
        ring.Need<Label>("em_hub_n").Text = chosen?.Caption ?? "EMOTES";
        ring.Need<Label>("em_hub_s").Text = chosen is null ? "Slide to one, release to play. Let go here to cancel."
            : performer.Can(chosen) ? "Release to play"
            : performer.Why(chosen);
    }

    void Light(int wedge)
    {
        if (wedge != hot || !IsOn) wedges.Repaint();
        hot = wedge;
    }
}
