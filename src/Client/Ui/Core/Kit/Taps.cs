namespace Qel;

public static class Taps
{
    /// <summary>A click with the tick that ordinary buttons sound.</summary>
    public static void Tap(this Wiring wiring, Element element, Action action) => wiring.Click(element, () =>
    {
        QelUIAudio.Tick();
        action();
    });
}
