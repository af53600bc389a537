/*
 * Keeps a label above the totem's name with its owner and the time left. TickTimer, called from
 * OnFrame, reads the end and the owner from the node's properties four times a second, and
 * creates, fills or hides the label. OnLateFrame follows the name's size, alpha and visibility
 * every frame. Both work on Timer and plate, which EnsureTimer sets together.
 */
using Selvane;

namespace Qel;

// Above its name: whose it is, and how long it still stands.
public sealed partial class QelGudaTotemFx
{
    public const string EndProperty = "qelTotemEnd", OwnerProperty = "qelTotemOwner";

    /// <summary>Shares of the size of the name's letters.</summary>
    const float TimerSizeFrac = 0.8f, TimerGap = 0.02f;

    const float TimerSeconds = 0.25f;
    /// <summary>
    /// The second is six hours; a longer remainder is not shown.
    /// </summary>
    const long LastMinuteMs = 60_000, LongestMs = 21_600_000;

    public static readonly Colour TimerInk = Colour.Parse("#6ECEB8"), TimerLate = Colour.Parse("#E89682");
    public static bool ShowTimer = true;

    WorldText? plate;
    (long Seconds, string? Owner) shown;
    double nextTimer;

    /// <summary>Null until there has been a time to show.</summary>
    public WorldText? Timer { get; private set; }

    /// <summary>The name changes its size with every step that the camera takes.</summary>
    protected override void OnLateFrame()
    {
        if (Timer.Live() is not { Object.Active: true } timer || plate.Live() is not { } name) return;
        timer.Enabled = name.Enabled;
        // Only the alpha is taken from the name; the hue belongs to Show, which in turn leaves the
        // alpha alone.
        if (timer.Colour.A != name.Colour.A) timer.Colour = timer.Colour.WithAlpha(name.Colour.A);
        timer.Size = name.Size * TimerSizeFrac;
        timer.Object.LocalPosition = Vector3.Up * (name.TextSize.Y + name.Size * TimerGap);
    }

    void TickTimer()
    {
        if (!ShowTimer || Clock.UnscaledTime < nextTimer) return;
        nextTimer = Clock.UnscaledTime + TimerSeconds;
        var node = Get<SelvaneNode>();
        var end = EndOf(node?.FindProperty(EndProperty) ?? default);
        // Both are in milliseconds, the end being a moment on the clock and not a duration.
        var left = end - QelServerClock.NowOrDeviceMs;
        // A missing end reads as 0 and hides the label, as does one that has passed.
        if (end <= 0 || left is < 1 or > LongestMs) Timer.Live()?.Object.Active = false;
        else if (EnsureTimer() is { } timer) Show(timer, left, node!.FindProperty(OwnerProperty).Is(out string? owner) ? owner : "");
    }

    void Show(WorldText timer, long leftMs, string owner)
    {
        timer.Object.Active = true;
        timer.Colour = (leftMs >= LastMinuteMs ? TimerInk : TimerLate).WithAlpha(timer.Colour.A);
        // Rounded up, so that 59,001 ms show as 60 seconds and the last millisecond still as 1.
        var seconds = (leftMs + 999) / 1000;
        // Several ticks fall within one second; the text is built again only when the second or
        // the owner changes.
        if (shown == (seconds, owner)) return;
        shown = (seconds, owner);
        var time = ClockText.Minutes(seconds);
        timer.Text = owner.Length == 0 ? time : $"<size=80%><color=#D8CCB0>{RichText.Escape(owner)}</color></size>  {time}";
    }

    /// <summary>
    /// The property may come as text, as a floating number or as a whole one; text that is no
    /// number gives 0.
    /// </summary>
    static long EndOf(EncodedValue value)
    {
        if (value.Is(out string? text)) return text.AsLong() ?? 0;
        return value.Is(out double exact) ? (long)exact : value.ToLong();
    }

    WorldText? EnsureTimer()
    {
        if (Timer.Exists()) return Timer;
        // Without a name there is nothing to hang the label on, so the next tick tries again.
        if ((plate = Object.Find("mob/mobName")?.Get<WorldText>()) is not { } name) return null;
        // A new label has no text yet; without this, Show could take the old second for already
        // written.
        shown = default;
        Timer = new SceneObject("qelTotemTimer", name.Object) { Layer = name.Object.Layer }.Add<WorldText>(label =>
        {
            label.Family = name.Family;
            label.Weight = name.Weight;
            label.Outline = name.Outline;
            label.Anchor = TextAnchor.LowerCentre;
            label.Material = name.Material;
            label.Overrides.Set("_FogOn", 0f);
        });
        Get<SelvaneMobName>()?.Above = Timer;
        return Timer;
    }
}
