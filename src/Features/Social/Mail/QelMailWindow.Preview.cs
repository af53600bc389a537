using Selvane;

namespace Qel;

// What others may ask and set, above all for showing the window without a server. The letters, the draft and the bag count only where their
// service is missing.
public sealed partial class QelMailWindow
{
    const int BaseSlots = 5;

    public static List<MailEntry>? ProbeBox { get; set; }
    public static MailEntry? ProbeDraft { get; set; }
    public static List<SelvaneInventoryItem>? ProbeBag { get; set; }

    /// <summary>Whether the player holds patronage, for when the server has named no tier.</summary>
    public static Func<bool>? IsVip { get; set; }

    /// <summary>How many of a letter's places the player may fill.</summary>
    public static int OpenSlots(int wireSlots)
    {
        if (QelPatronState.HeldTier is > 0 and var tier) return Math.Min(Math.Max(QelPatronState.MailSlotsFor(tier), BaseSlots), wireSlots);
        return IsVip?.Invoke() is true ? wireSlots : Math.Min(wireSlots, BaseSlots);
    }

    public static string ExpiryText(MailEntry letter, out bool urgent) => LetterFacts.ExpiryText(letter, out urgent);

    public static bool PassesFilter(SelvaneInventoryItem item, int filter) => MailBag.PassesFilter(item, filter);

    public void DebugCompose(string to, string subject, string message, long coin, bool asCod)
    {
        Open();
        compose.FillIn(new(to, subject, message, coin), asCod);
        Show(toCompose: true);
    }
}
