namespace Qel;

public static class Taps
{
    /// <summary>A click with the tick that ordinary buttons sound.</summary>
    public static void Tap(this Wiring wiring, Element element, Action action) => wiring.Click(element, () =>
    {
        QelUIAudio.Tick();
        action();
    });

    /// <summary>
    /// Has Return press the verb of a window's own question, as in every other. To be called whenever the question is painted: a verb that
    /// waits for a price cannot be pressed at first.
    /// </summary>
    public static void TakeReturn(this Element verb, Element question)
    {
        if (verb.EnabledInTree && !question.Holds(KeyboardFocus.Element)) verb.Focus();
    }
}
