namespace Qel;

public static class Taps
{
    /// <summary>A click with the tick that ordinary buttons sound.</summary>
    public static void Tap(this Wiring wiring, Element element, Action action) => wiring.Click(element, () =>
    {
        QelUIAudio.Tick();
        action();
    });

    /// <summary>Like <see cref="Tap"/>, but a second one right behind it does nothing. For what switches, or gives way to something else.</summary>
    public static void TapOnce(this Wiring wiring, Element element, Action action) => wiring.Tap(element, () =>
    {
        Router.CountOnce();
        action();
    });

    /// <summary>
    /// The same for switches so close together that a finger's quick tap on the next one would be lost, too: only one on the same does nothing.
    /// </summary>
    public static void TapSwitch(this Wiring wiring, Element element, Action action) => wiring.On<Click>(element, click =>
    {
        if (click.IsRepeated) return;
        QelUIAudio.Tick();
        action();
    });
}
