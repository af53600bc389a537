/*
 * Queues the tips of a place and shows them one after another, fading between them. Build sets the
 * order and paints the first at full opacity; Step, called each frame, fades and advances only
 * when turns are taken.
 */
namespace Qel;

/// <summary>Something to read while one waits: first the tips of the place, then all others as chance has it.</summary>
sealed class LoaderTips(Element? box, Label? label)
{
    const float StaySeconds = 9, FadeSeconds = 0.3f;

    string[] tipQueue = [];
    int tipIndex;
    double tipAt;
    float tipAlpha;
    bool takeTurns;

    public void Build(string[] tips, int[] first, bool takeTurns)
    {
        // Indices outside the list are dropped and repeated ones count once, so each tip is queued
        // a single time.
        int[] own = [.. first.Where(index => index >= 0 && index < tips.Length).Distinct()];
        List<int> others = [.. Enumerable.Range(0, tips.Length).Except(own)];
        Chance.Shuffle(others);
        tipQueue = [.. own.Concat(others).Select(index => tips[index])];
        tipIndex = 0;
        tipAt = Clock.UnscaledTime;
        tipAlpha = 1;
        this.takeTurns = takeTurns && tips.Length > 1;
        box?.Displayed = tips.Length > 0;
        Paint();
    }

    public void Step(float seconds)
    {
        if (!takeTurns) return;
        var isLeaving = Clock.UnscaledTime - tipAt > StaySeconds;
        tipAlpha = Maths.MoveTowards(tipAlpha, isLeaving ? 0 : 1, seconds / FadeSeconds);
        // The text changes only when it is invisible. The new tipAt ends the leaving state, so the
        // next frame starts to fade in.
        if (isLeaving && tipAlpha == 0) (tipIndex, tipAt) = ((tipIndex + 1) % tipQueue.Length, Clock.UnscaledTime);
        Paint();
    }

    void Paint()
    {
        label?.Text = tipQueue.ElementAtOrDefault(tipIndex) ?? "";
        label?.Style.Opacity = tipAlpha;
    }
}
