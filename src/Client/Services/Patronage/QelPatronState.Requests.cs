using Selvane;

namespace Qel;

// Asking for the state, and using a pass.
public static partial class QelPatronState
{
    public delegate void ResultHandler(string verb, bool ok, string reason, string detail);

    /// <summary>No button waits for it: it only keeps a second pass back while the first may still be used.</summary>
    static readonly InFlight<int> pass = new(seconds: 0.5f);

    public static event ResultHandler? OnResult;
    /// <summary>The player keeps the running month, so no result follows the pass that was offered.</summary>
    public static event Action? OnUpgradeDeclined;

    public static bool IsPass(int templateId) => templateId > 0 && PassTier(templateId) != None;
    public static int PassTier(int templateId) => templateId == PassVvip ? Vvip : templateId == PassVip ? Vip : None;

    /// <summary>Asks for the state while none has come. May be called as often as one likes.</summary>
    public static void EnsureAttached()
    {
        if (!Answered && Mine.Asking.Try()) Send("status");
    }

    public static void Request()
    {
        Mine.Asking.Count();
        Send("status");
    }

    public static void RequestManifest() => Send("manifest");

    /// <summary>True when the request went out; the server decides.</summary>
    public static bool UsePass(int tier, out string? refusal)
    {
        refusal = tier is not (Vip or Vvip) ? "That is not a patronage pass."
            : !QelSafeClient.HasPlayer ? "Not connected."
            : Answered && !Enabled ? "The patronage is not switched on for anyone yet."
            : pass.IsBusy || pass.IsHeldUp ? InFlight.HeldUp
            : null;
        if (refusal is not null) return false;
        Mine.PendingTier = tier;
        pass.Begin(tier);
        Send("activate", $"{tier}");
        return true;
    }

    static void Send(string verb, string data = "")
    {
        EnsureAttached();
        NetworkAPI.SendRequest(Subtype, verb, data);
    }

    static void ReadResult(ReplyReader reply)
    {
        var verb = reply.Text("verb");
        var ok = reply.Flag("ok");
        var reason = reply.Text("reason");
        var detail = reply.Text("detail");
        if (verb == "activate") pass.Land();
        if (verb == "activate" && !ok && reason == "NeedsConfirm" && !Mine.IsConfirming) ConfirmUpgrade(Mine.PendingTier, detail.Split('|'));
        Raise(nameof(OnResult), OnResult, listener => listener(verb, ok, reason, detail));
    }

    /// <param name="losses">The days and the chests that are given up.</param>
    static void ConfirmUpgrade(int tier, string[] losses)
    {
        long Loss(int place) => losses.ElementAtOrDefault(place).AsLong() ?? 0;

        var days = Loss(0);
        var chests = Loss(1);
        var word = QelPatronTag.Word(tier);
        var asked = Mine;
        var andChests = chests < 1 ? "" : $" and {chests} weekly {(chests == 1 ? "chest" : "chests")}";
        var question = new QelOverlay.ConfirmSpec
        {
            title = "A FRESH MONTH", subject = $"{word} PATRONAGE", meta = "UPGRADE", yes = $"START {word}", no = "KEEP MY MONTH", danger = true,
            message = $"Moving up starts a fresh month from today. The {days} {(days == 1 ? "day" : "days")} left on your current month"
                + $"{andChests} are given up, not added. Your pass is used only if you go on.",
        };
        asked.IsConfirming = true;
        QelOverlay.Confirm(question, yes =>
        {
            asked.IsConfirming = false;
            if (asked != Mine) return;
            if (yes && pass.Begin(tier)) Send("activate", $"{tier}|confirm");
            else if (!yes) Raise(nameof(OnUpgradeDeclined), OnUpgradeDeclined, static listener => listener());
        });
    }

    static void ReadPreview(ReplyReader reply)
    {
        Mine.HeldVip = reply.Int("heldVip", HeldVip);
        Mine.HeldVvip = reply.Int("heldVvip", HeldVvip);
    }
}
