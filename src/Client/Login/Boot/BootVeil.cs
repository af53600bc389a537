namespace Qel;

/// <summary>The veil over the login document, as it is seen: a bar, a caption, and a seal that turns until it lifts.</summary>
public sealed class BootVeil(Element veil)
{
    const string LiftClass = "qel-boot--lift", BareClass = "qel-boot--bare";
    const float TurnPerTick = 0.9f, TickMs = 16, LiftMs = 520;

    readonly Element? fill = veil.Find("qel_bootFill"), spin = veil.Find("qel_bootSpin");
    readonly Label? status = veil.Find<Label>("qel_bootStatus");
    ScheduledJob? turning;
    float angle;

    /// <summary>The veil of a login document; null when it has none.</summary>
    public static BootVeil? Of(Element? root) => root?.Find("qel_bootVeil") is { } veil ? new(veil) : null;

    /// <summary>Puts the veil over everything else.</summary>
    public void Cover()
    {
        veil.Style.Display = Display.Flex;
        veil.IsInert = false;
        veil.Classes.Remove(LiftClass);
        veil.Classes.Add(BareClass);
        veil.Schedule.Once(() => veil.Classes.Set(BareClass, veil.IsInert), LoginBoot.PatienceMs);
        if (veil.Parent?.Name == "Screen") veil.BringToFront();
        turning = spin?.Schedule.Every(TickMs, () => spin.Style.Rotate = angle = (angle + TurnPerTick) % 360);
    }

    /// <summary>The share is 0 to 1.</summary>
    public void SetProgress(float value, string message)
    {
        fill?.Style.Width = Length.Percent(Maths.Clamp01(value) * 100);
        status?.Text = message;
    }

    public void Lift()
    {
        turning?.Pause();
        veil.IsInert = true;
        veil.Classes.Add(LiftClass);
        veil.Schedule.Once(() => veil.Style.Display = Display.None, LiftMs);
    }
}
