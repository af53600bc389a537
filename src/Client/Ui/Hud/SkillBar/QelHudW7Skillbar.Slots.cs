namespace Qel;

// What any slot shows: its icon, a press, its cooldown and its readiness.
public sealed partial class QelHudW7Skillbar
{
    const float PressedScale = 0.955f, PressedAlpha = 0.95f;
    /// <summary>Between the embers of neighbouring slots, so that they do not drift in step.</summary>
    const float PhaseStep = 0.7f;

    /// <summary>Seconds for which the slots of a bar without hooks pretend to cool down, in turn.</summary>
    static readonly float[] LabLengths = [3, 6, 10, 4.5f];

    readonly Dictionary<Element, (float Length, double EndsAt)> cd = [];
    readonly Dictionary<Element, QuietState> quiet = [];
    int fired;

    /// <summary>The alpha of an icon at rest.</summary>
    public static float IconDim => QelDesktopMode.On ? 1 : 0.62f;

    /// <param name="gateEmpty">The slot around the icon is marked as empty when there is none.</param>
    public static void ApplyLiveIcon(Element? element, Picture? icon, bool gateEmpty)
    {
        if (element is null) return;
        element.Style.BackgroundImage = icon;
        if (gateEmpty && element.Parent is { } slot) MarkEmpty(slot, icon);
    }

    public void Press(Element? slot, bool down)
    {
        if (slot is null) return;
        slot.Style.Scale = down ? new Vector2(PressedScale, PressedScale) : null;
        VisibleIcon(slot)?.Style.Tint = Colour.White.WithAlpha(down ? PressedAlpha : IconDim);
    }

    public void PaintState(Element slot, Readiness state) => quiet.GetValueOrDefault(slot)?.Paint(state);

    public void SetLiveCooldown(Element slot, float length, double remainingSeconds)
    {
        if (length > 0 && remainingSeconds > 0) cd[slot] = (length, Clock.UnscaledTime + remainingSeconds);
        else cd.Remove(slot);
    }

    public float SecondsLeft(Element slot) => cd.TryGetValue(slot, out var rest) ? (float)Math.Max(rest.EndsAt - Clock.UnscaledTime, 0) : 0;

    public float Remaining01(Element slot) => cd.TryGetValue(slot, out var rest) ? Maths.Clamp01(SecondsLeft(slot) / rest.Length) : 0;

    void Fire(Element slot)
    {
        var length = LabLengths[fired++ % LabLengths.Length];
        SetLiveCooldown(slot, length, length);
    }

    Element? VisibleIcon(Element slot) => row.Find(one => one.Slot == slot)?.Icon(SetB) ?? slot.FindByClass("slot__icon");

    static void MarkEmpty(Element slot, Picture? icon)
    {
        slot.Classes.Set("slot--filled", icon is not null);
        SlotLight.Shine(slot, icon);
    }

    void DecorateSlots(Element tree, Wiring wiring)
    {
        cd.Clear();
        quiet.Clear();
        var slots = tree.FindAllByClass("slot--plain").Where(static slot => !slot.Name.StartsWith("qel_mine_", StringComparison.Ordinal));
        foreach (var (i, slot) in slots.Index())
        {
            var phase = i * PhaseStep;
            if (slot.Classes.Has("slot--attack")) Own(wiring, QelHudFx.AttachRingGlow(slot, () => QelHudFx.EmberDrift(phase, 0.22f), reach: 16));
            if (!slot.Classes.Has("slot--skill")) continue;

            // The pause between two skills is too short for a number in every slot.
            Own(wiring, QelHudFx.AttachCooldownSweep(slot.Need("sweep"), () => Remaining01(slot), numerals: true,
                secondsLeft: () => cd.GetValueOrDefault(slot).Length >= 1 ? SecondsLeft(slot) : 0, accent: () => QelHudFx.EmberDrift(phase, 1), ondara: true));
            quiet[slot] = new(slot);
        }
    }
}
