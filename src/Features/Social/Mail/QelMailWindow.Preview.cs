using Selvane;

namespace Qel;

// For showing the window without a server. The letters, the draft, the bag and the purse count only where their service is missing.
public sealed partial class QelMailWindow
{
    const float CardAfterMs = 400;

    public static List<MailEntry>? ProbeBox { get; set; }
    public static MailEntry? ProbeDraft { get; set; }
    public static List<SelvaneInventoryItem>? ProbeBag { get; set; }
    public static long ProbePurse { get; set; } = -1;
    public static Func<SelvaneInventoryItem, Picture?>? ProbeIcon { get; set; }
    public static List<(string Name, string Sub)>? ProbeNames { get; set; }

    public void DebugInbox(int folderIndex, int mailId)
    {
        Open();
        (composing, selId, folder) = (false, mailId, Math.Clamp(folderIndex, AllLetters, FromTheRealm));
        PaintSoon();
    }

    public void DebugCompose(string to, string subject, string message, long coin, bool asCod)
    {
        Open();
        (composing, toName, cfAmount) = (true, to, Math.Max(0, coin));
        EnsureDraft();
        Draft?.cashOnDelivery = asCod;
        Field("ml_subj").SetSilently(subject);
        Field("ml_msg").SetSilently(message);
        ShowAmount(grouped: true);
        PaintSoon();
    }

    public void DebugCard(int bagIndex)
    {
        if (!IsOpen || ProbeBag?.ElementAtOrDefault(bagIndex) is not { } item) return;
        Root.Schedule.Once(() =>
        {
            if (bag.RowOf(WellName(item)) is { } well) QelTooltip.ShowItem(item, well, BagVerbs(item), noCompare: true);
        }, CardAfterMs);
    }
}
