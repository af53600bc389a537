/*
 * Draws a cast and keeps no clock of its own: the rail tells it the share done and the seconds
 * left. Show opens the bar, Dress adds what only a handed-in cast has, ShowProgress follows it,
 * and ShowDone or ShowBroken marks its end. Hide takes all of that back, so it has to come between
 * two casts, or the second would wear the first one's marks. The stretches to strike in are left
 * to CastGlints.
 */
using System.Globalization;

namespace Qel;

/// <summary>The elements of a cast: what is done, to what, how far it has come and how long it still takes.</summary>
sealed class CastBar(Element screen)
{
    const float SheenWidth = 120, SheenSeconds = 1.6f;

    readonly Element bar = screen.Need("cast_bar"), fill = screen.Need("cast_fill"), trail = screen.Need("cast_trail");
    readonly Element icon = screen.Need("cast_ico"), sheen = screen.Need("cast_sheen"), giveUp = screen.Need("cast_x");
    readonly Label verb = screen.Need<Label>("cast_verb"), name = screen.Need<Label>("cast_name"), chip = screen.Need<Label>("cast_chip");
    readonly Label time = screen.Need<Label>("cast_time"), note = screen.Need<Label>("cast_note");
    float? shownLeft;

    public CastGlints Glints { get; } = new(screen);

    public void Wire(Wiring wiring, Action cancel, Action strike)
    {
        wiring.Click(giveUp, cancel);
        wiring.Click(Glints.StrikeButton, strike);
    }

    public void Lift(bool on)
    {
        bar.Classes.Set("cast--lifted", on);
        bar.Classes.Set("cast--by-touch", !QelDesktopMode.On);
    }

    public void Show(string what, string target, Picture? picture)
    {
        verb.Text = what.ToUpperInvariant();
        name.Text = RichText.Escape(target);
        icon.Style.BackgroundImage = picture;
        icon.Classes.Set("cast__ico--none", picture is null);
        bar.Displayed = true;
    }

    /// <summary>
    /// Comes after Hide and Show, since Hide would clear the chip, the glints and the button again.
    /// The strike button borrows the cast's own picture when it has none.
    /// </summary>
    public void Dress(QelCastRail.CastSpec spec)
    {
        ShowChip(spec.chip ?? "", spec.chipRich);
        giveUp.Classes.Set("cast__x--on", spec.cancel is not null);
        Glints.Lay(spec.glints ?? [], spec.strikeIcon ?? spec.icon ?? spec.sprite);
    }

    public void ShowNote(string text)
    {
        note.Text = text;
        note.Displayed = true;
    }

    public void ShowProgress(float share, float secondsLeft)
    {
        fill.Style.Width = trail.Style.Width = Length.Percent(share * 100);
        ShowTime(secondsLeft);
        // The sheen needs a fill that is already laid out, and calm motion turns it off.
        sheen.Displayed = !CalmMotion.IsOn && fill.Box.Width >= 2;
        if (!sheen.Displayed) return;
        var phase = (float)(Clock.UnscaledTime % SheenSeconds) / SheenSeconds;
        // Runs from wholly left of the fill to its right edge. With a fill of 200 it goes from
        // -120 to 200, and is at 40 halfway.
        sheen.Style.Translate = new LengthPair((fill.Box.Width + SheenWidth) * phase - SheenWidth, 0);
    }

    public void ShowDone()
    {
        fill.Style.Width = trail.Style.Width = Length.Percent(100);
        time.Text = "";
        // Forgotten along with the text; otherwise a next cast that starts at the same rounded
        // time would show none.
        shownLeft = null;
        bar.Classes.Add("cast--done");
        DropButtons();
    }

    /// <summary>
    /// The fill stays where the cast broke off.
    /// </summary>
    public void ShowBroken()
    {
        verb.Text = "INTERRUPTED";
        bar.Classes.Add("cast--broken");
        DropButtons();
    }

    public void Hide()
    {
        bar.Displayed = note.Displayed = false;
        bar.Classes.Remove("cast--broken");
        bar.Classes.Remove("cast--done");
        ShowChip("", isRich: false);
        Glints.Lay([], null);
        DropButtons();
    }

    /// <summary>
    /// Whole seconds from ten up, tenths below. 10.4 shows "10s", and 9.96 also rounds to 10, so
    /// the text stays until "9.9s".
    /// </summary>
    void ShowTime(float seconds)
    {
        var isLong = seconds >= 10;
        var rounded = MathF.Round(seconds, isLong ? 0 : 1);
        if (rounded == shownLeft) return;
        shownLeft = rounded;
        time.Text = rounded.ToString(isLong ? "0" : "0.0", CultureInfo.InvariantCulture) + "s";
    }

    void ShowChip(string text, bool isRich)
    {
        chip.Text = text.ToUpperInvariant();
        chip.Classes.Set("cast__chip--on", text.Length > 0);
        chip.Classes.Set("cast__chip--rich", text.Length > 0 && isRich);
    }

    /// <summary>
    /// Hides the sheen and both buttons, but leaves the glints lying on the bar without a live one.
    /// </summary>
    void DropButtons()
    {
        sheen.Displayed = false;
        giveUp.Classes.Remove("cast__x--on");
        Glints.Light(-1, mayStrike: false);
    }
}
