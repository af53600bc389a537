using Selvane;

namespace Qel;

// For showing the window without a server. The letters, the draft and the bag count only where their service is missing.
public sealed partial class QelMailWindow
{
    public static List<MailEntry>? ProbeBox { get; set; }
    public static MailEntry? ProbeDraft { get; set; }
    public static List<SelvaneInventoryItem>? ProbeBag { get; set; }

    public void DebugCompose(string to, string subject, string message, long coin, bool asCod)
    {
        Open();
        composing = true;
        toName = to;
        cfAmount = Math.Max(0, coin);
        EnsureDraft();
        Draft?.cashOnDelivery = asCod;
        Field("ml_subj").SetSilently(subject);
        Field("ml_msg").SetSilently(message);
        ShowAmount(grouped: true);
        PaintSoon();
    }
}
