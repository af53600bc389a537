/*
 * Lets the player use a VIP or VVIP pass and reports the outcome. A tap leads to AskUse, which
 * puts a question; its Yes calls Use, which hands the pass to QelPatronState.UsePass and shows
 * either a waiting line or the refusal. The final result comes separately through OnResult, and
 * chests through OnChest; both speak through Announce. BuildPasses must come before Use, which
 * needs the receipt.
 */
namespace Qel;

// Using a pass: the two buttons, the question, and the line that says what came of it.
public sealed partial class QelPatronWindow
{
    const float UseTagH = 44;

    Receipt? receipt;

    static int PassesOf(int tier) => tier == Vvip ? QelPatronState.HeldVvip : QelPatronState.HeldVip;

    /// <summary>
    /// A pass of a lower tier than the running one cannot be used: under VVIP the VIP button is
    /// off, under VIP or with no month (tier 0) both tiers qualify.
    /// </summary>
    static bool CanUse(int tier) => PassesOf(tier) >= 1 && QelPatronState.Answered && QelPatronState.Enabled && tier >= HeldTier;

    static string UseName(int tier) => tier == Vvip ? "pt_use_vvip" : "pt_use_vip";

    void BuildPasses(Wiring wiring)
    {
        receipt = new(Need("pt_rct"), "pt__rct");
        QuestionCard = new(wiring, Need("pt_ask"));
        foreach (var tier in (int[])[Vip, Vvip])
        {
            wiring.Tap(Need(UseName(tier)), () => AskUse(tier));
            QelPatronTag.SetPlate(Need(UseName(tier)).FindByClass("pt__usetag"), tier, UseTagH);
        }
    }

    void PaintUse(int tier)
    {
        var name = UseName(tier);
        var passes = PassesOf(tier);
        var held = HeldTier;
        var isOn = CanUse(tier);
        // Where both can be used, the gold is for the one that gives nothing up.
        var isSecond = isOn && CanUse(Other(tier)) && tier == (held == Vip ? Vvip : Vip);
        // When both are usable, a VIP holder sees VVIP as second, because it would end the VIP
        // month; a player with no month sees VIP as second.
        var button = Need(name).InState("pt__use--off", !isOn).InState("k-b--go", isOn).InState("pt__use--second", isSecond);
        button.Enabled = isOn;
        QelUIFx.Shimmer(button.FindByClass("pt__useshine"), isOn, periodMs: 3200, sweepMs: 900);

        // The order of the cases matters: a VIP holder with a VIP pass reads ADD 30 DAYS, with a
        // VVIP pass GO VVIP, and without a pass the plain USE wording.
        Set($"{name}_t",
            passes >= 1 && tier == held ? "ADD 30 DAYS"
            : passes >= 1 && tier == Vvip && held == Vip ? "GO VVIP"
            : $"USE {TierName(tier)} PASS");
        // The first reason that applies wins, so a VIP pass in the bag during a VVIP month reads
        // VVIP IS RUNNING and not its count.
        Set($"{name}_s",
            !QelPatronState.Answered ? "CHECKING"
            : !QelPatronState.Enabled ? "NOT OPEN YET"
            : tier < held ? "VVIP IS RUNNING"
            : passes < 1 ? "NONE IN YOUR BAG"
            : $"{passes} IN YOUR BAG");
    }

    void AskUse(int tier)
    {
        // Read once, so that the wording and the Still check refer to the same tier. Still turns
        // false if the held tier changes while the question is up.
        var held = HeldTier;
        var days = QelPatronState.Days;
        new Question
        {
            Title = $"USE A {TierName(tier)} PASS",
            Message = held == tier ? $"Adds {days} days to your month. The weekly chest keeps coming."
                : held > 0 ? "Starts a NEW month at VVIP. The days left on your VIP month are lost. "
                    + "You will see the exact numbers before the pass is used."
                : $"Starts {days} days of {TierName(tier)} on this character"
                    + (QelPatronState.WelcomeTaken ? "." : ", and the welcome chest comes with it."),
            Verb = held == tier ? "ADD 30 DAYS" : "USE THE PASS",
            WayOut = "NOT NOW",
            Still = () => HeldTier == held,
            Yes = () => Use(tier),
        }.Put(this);
    }

    void Use(int tier)
    {
        // The refusal is read only when UsePass returns false, and must be set then.
        if (QelPatronState.UsePass(tier, out var refusal)) receipt!.Show("One moment…", Receipt.Kind.Work);
        else receipt!.Show(refusal!, Receipt.Kind.Bad);
    }

    void ClearReceipt() => receipt?.Show("");

    /// <summary>
    /// Only results of activate and claim are announced, and a refusal with the reason NeedsConfirm
    /// is passed over. The sparkle needs an open window; the sounds play either way.
    /// </summary>
    void OnResult(string verb, bool ok, string reason, string detail)
    {
        // The question about giving up a month is the service's own.
        if (verb is not ("activate" or "claim") || !ok && reason == "NeedsConfirm") return;
        if (ok)
        {
            Announce(PatronWords.Success(verb, detail), Receipt.Kind.Good);
            if (IsOpen) Celebrate();
            QelUIAudio.Confirm();
        }
        else
        {
            Announce(PatronWords.Refusal(reason), Receipt.Kind.Bad);
            QelUIAudio.Error();
        }
    }

    void OnChest(string kind, int tier, List<(int Id, int Count)> items, List<(int Id, int Amount)> purses, int mailed)
    {
        Announce(PatronWords.Arrival(kind == Welcome, items.Count, purses.Count, mailed), Receipt.Kind.Good);
        PaintSoon();
    }

    /// <summary>A pass is also used from the bags, and a chest comes whenever its day does.</summary>
    void Announce(string text, Receipt.Kind kind)
    {
        // The receipt is part of the window, so with the window closed the text goes to the
        // overlay.
        if (IsOpen) receipt!.Show(text, kind);
        else QelOverlay.Admin(text);
    }
}
