using System.Diagnostics.CodeAnalysis;
using Selvane;

namespace Qel;

// A stall opens in two steps: the market gives a permit, and the permit is spent on the wares.
public static partial class QelVendState
{
    const float SubmitSeconds = 12;

    public enum Phase { Idle, AskingPermit, Submitting }

    sealed partial class Keeper
    {
        public Phase State;
        public double StateSince;
        /// <summary>How many wares the permit in hand allows; 0 without one.</summary>
        public int PermitSlots;
        /// <summary>The last stall was opened with such a permit.</summary>
        public bool IsInPerson;
    }

    /// <summary>The permit that was asked for. Its hours are paid as soon as the market has the request.</summary>
    static readonly InFlight<bool> permit = new(WatchSeconds);
    /// <summary>The wares that were handed in. While they may still become a stall, no other is paid for.</summary>
    static readonly InFlight<bool> handingIn = new(SubmitSeconds);

    /// <summary>A permit has come that no opening was waiting for, for so many wares.</summary>
    public static event Action<int>? PermitArrived;

    public static Phase State => Mine.State;
    public static bool Busy => State != Phase.Idle;
    public static bool PermitInHand => PermitSlots > 0;
    public static int PermitSlots => Mine.PermitSlots;

    /// <summary>The player is the stall, or is about to be: there is no box, and no time that could run out.</summary>
    public static bool KeepsInPerson => PermitInHand || Mine.IsInPerson && (Busy || HasRunning);

    /// <summary>The wares are handed in, so the next stall that the server shows is the player's own.</summary>
    public static bool ExpectingMine => State == Phase.Submitting;

    public static bool RequestOpen([NotNullWhen(false)] out string? refusal)
    {
        refusal = WhyNotOpen();
        if (refusal is not null) return false;

        DraftHours = Math.Clamp(DraftHours, 1, MaxHours);
        permit.Begin(true);
        NetworkAPI.SendRequest(VendMessage, new()
        {
            ["verb"] = "open", ["name"] = DraftName.Trim(), ["hours"] = DraftHours,
            ["skin"] = string.IsNullOrEmpty(DraftSkin) ? ClassicSkin : DraftSkin, ["wares"] = Draft.Count,
        });
        Mine.IsInPerson = false;
        Enter(Phase.AskingPermit);
        Announce("Asking the market for a stall…");
        return true;
    }

    static string? WhyNotOpen()
    {
        if (Busy) return "Already opening your stall.";
        if (permit.IsHeldUp || handingIn.IsHeldUp) return InFlight.HeldUp;
        if (Draft.Count == 0) return "Put at least one item on the counter first.";
        if (Draft.Exists(static listing => listing.price <= 0)) return "Every item needs a price.";
        if (string.IsNullOrWhiteSpace(DraftName)) return "Give your stall a name.";
        return QelSafeClient.HasPlayer ? null : "Not connected. Try again once you are in the world.";
    }

    /// <summary>A yes is not yet the permit, which comes as a message of its own.</summary>
    static void OnOpenAnswer(ReplyReader reply)
    {
        if (!IsGranted(reply))
        {
            permit.Land();
            var text = Reason(reply.Text("reason"), "The stall permit was refused.");
            Enter(Phase.Idle);
            Fail(text);
        }
        else if (reply["fee"].ToLong() is >= 1 and var fee)
        {
            Say($"Paid {QelNum.N(fee)} Dovoz for {reply["hours"].ToInt(DraftHours)} hours. Asking the market for a stall…");
        }
    }

    /// <summary>The next permit is one from the bags, and not the market's late answer, which would open the old stall at once.</summary>
    public static void ForgetAnswer()
    {
        if (!Busy) permit.Forget();
    }

    public static void DropPermit()
    {
        if (!Busy) Mine.PermitSlots = 0;
    }

    public static void OnPermit(int slots)
    {
        Mine.PermitSlots = Math.Max(1, slots);
        // It may come after the player has been told that there was no answer, and is paid all the same.
        if (permit.Land() && State == Phase.Idle) Enter(Phase.AskingPermit);
        if (State == Phase.AskingPermit && SubmitDraft()) return;

        Enter(Phase.Idle);
        Guarded.Raise(PermitArrived, Mine.PermitSlots);
        Raise();
    }

    /// <summary>Hands in as many of the wares as the permit allows, and spends it.</summary>
    public static bool SubmitDraft()
    {
        if (!QelSafeClient.HasPlayer || Draft.Count == 0 || !handingIn.Begin(true)) return false;
        var count = PermitInHand ? Math.Min(Draft.Count, Mine.PermitSlots) : Draft.Count;
        var request = new Dictionary<string, EncodedValue> { ["message"] = string.IsNullOrWhiteSpace(DraftName) ? "My stall" : DraftName.Trim() };
        foreach (var (i, ware) in Draft.Take(count).Index())
        {
            request[$"sitemOid{i}"] = OID.fromLong(ware.itemOid);
            request[$"sitemCurr{i}"] = ware.currencyId;
            request[$"sitemCost{i}"] = ware.price;
        }
        request["sellNum"] = count;
        request["buyNum"] = 0;
        NetworkAPI.SendRequest("sv.START_SHOP", request);

        Mine.PermitSlots = 0;
        // The market's own permit has come just now, for a box.
        Mine.IsInPerson = State == Phase.Idle;
        Enter(Phase.Submitting);
        Announce(count == Draft.Count ? "Opening your stall…"
            : $"Opening your stall with the first {(count == 1 ? "ware" : $"{count} wares")} (the permit allows {count})…");
        return true;
    }

    public static void Opened()
    {
        handingIn.Land();
        Enter(Phase.Idle);
        Mine.OnCounter = [.. Draft];
        Draft.Clear();
        Say("Your stall is open. Buyers can find it where you stand.");
        QelUIAudio.Coin();
    }

    /// <summary>The framework has refused something. While a stall is being opened, that is taken to be the stall.</summary>
    public static void OnError(string? text)
    {
        if (string.IsNullOrEmpty(text) || !Busy) return;
        permit.Doubt();
        handingIn.Doubt();
        Enter(Phase.Idle);
        Announce(text);
    }

    static void WatchOpening()
    {
        var waited = Clock.UnscaledTime - Mine.StateSince;
        if (State == Phase.AskingPermit && waited > WatchSeconds)
        {
            Enter(Phase.Idle);
            Fail("The market did not answer: the stall service is not on this server yet. Your wares stay on the counter.");
        }
        else if (State == Phase.Submitting && waited > SubmitSeconds)
        {
            Enter(Phase.Idle);
            Announce("No word from the market after opening. Check MY STALL before trying again.");
        }
    }

    static void Enter(Phase phase)
    {
        Mine.State = phase;
        Mine.StateSince = Clock.UnscaledTime;
    }
}
