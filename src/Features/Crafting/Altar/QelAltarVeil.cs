/*
 * Decides whether the forge and the urn are veiled, and paints the veil with its countdown. Each
 * has its own switch, while GmLifted takes both veils down. Nothing here repaints by itself: Dress
 * reads the state when it is called, so it must be called again for the countdown to move.
 * Reaching OpensUtc changes only the words; the veil stays up until its switch goes off or it is
 * lifted.
 */
using static System.FormattableString;

namespace Qel;

/// <summary>Covers forge and urn with a countdown while their switches are on. Game masters can lift it for themselves.</summary>
public static class QelAltarVeil
{
    public const int GmGate = 3;
    public static readonly DateTime OpensUtc = new(2026, 9, 26, 16, 0, 0, DateTimeKind.Utc);

    public static bool On { get; set; }
    public static bool UrnOn { get; set; }
    public static bool GmLifted { get; set; }
    public static Func<int>? AdminLevel { get; set; } = QelWindowSystem.PlayerAdminLevel;

    public static bool Up => On && !GmLifted;
    public static bool UrnUp => UrnOn && !GmLifted;
    /// <summary>
    /// Asks for On and not for Up, so the button stays to put a lifted veil back. With AdminLevel
    /// null the comparison is false.
    /// </summary>
    public static bool ShowLift => On && AdminLevel?.Invoke() >= GmGate;
    public static bool Elapsed => Clock.UtcNow >= OpensUtc;

    /// <summary>Days, hours, minutes and seconds until the opening; empty from then on.</summary>
    public static string Count() => OpensUtc - Clock.UtcNow is { Ticks: > 0 } left
        ? Invariant($"{left.Days:00} : {left.Hours:00} : {left.Minutes:00} : {left.Seconds:00}")
        : "";

    public static string LiftWords(bool isLifted) => isLifted ? "GM · VEIL ON" : "GM · LIFT THE VEIL";

    public static void Dress(Element? win, string prefix, string veiledClass) => Dress(win, prefix, veiledClass, On, Up);

    /// <summary>Paints a use of the layout "crafting/veil".</summary>
    public static void Dress(Element? win, string prefix, string veiledClass, bool switchOn, bool up)
    {
        if (win is null) return;
        var isLate = Elapsed;
        win.Classes.Set(veiledClass, up);
        if (win.Find<Label>($"{prefix}_veil_n") is { } count)
        {
            // With 1 day, 2 hours, 3 minutes and 4 seconds left this shows "01 : 02 : 03 : 04".
            count.Text = isLate ? "Opening soon" : Count();
            count.Classes.Set("av__n--soon", isLate);
        }
        win.Find<Label>($"{prefix}_veil_k")?.Text = isLate ? "" : "Opens in";
        win.Find($"{prefix}_veil_u")?.Displayed = !isLate;
        if (win.Find($"{prefix}_veil_lift") is not { } lift) return;
        lift.Displayed = switchOn && ShowLift;
        lift.Find<Label>($"{prefix}_veil_lift_t")?.Text = LiftWords(GmLifted);
    }
}
