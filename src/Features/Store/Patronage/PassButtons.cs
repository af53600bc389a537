/*
 * Paints the two pass buttons from the player's standing and leads a tap through a question to the
 * use of a pass. Paint sets both buttons, and has to be called again when passes or tier change,
 * as nothing here listens for that. A tap runs AskUse, which words the question for the tier held
 * at that moment; only its Yes calls Use, and the receipt shows what came of it.
 */
using static Qel.PatronStanding;
using static Qel.QelPatronState;

namespace Qel;

/// <summary>The two buttons that use a pass, and what is asked before it.</summary>
sealed class PassButtons
{
    const float UseTagH = 44;

    readonly NamedParts parts;
    readonly Receipt receipt;
    readonly Action<Question> ask;

    public PassButtons(Wiring wiring, Element foot, Receipt receipt, Action<Question> ask)
    {
        parts = new(foot);
        this.receipt = receipt;
        this.ask = ask;
        foreach (var tier in (int[])[Vip, Vvip])
        {
            wiring.Tap(parts[UseName(tier)], () => AskUse(tier));
            QelPatronTag.SetPlate(parts[UseName(tier)].FindByClass("pt__usetag"), tier, UseTagH);
        }
    }

    /// <summary>
    /// The tier may not be below the held one: under a running VVIP month a VIP pass stays unusable
    /// however many there are, while a VVIP pass can extend it.
    /// </summary>
    static bool CanUse(int tier) => PassesOf(tier) >= 1 && Answered && Enabled && tier >= HeldTier;

    static string UseName(int tier) => tier == Vvip ? "pt_use_vvip" : "pt_use_vip";

    public void Paint()
    {
        PaintUse(Vip);
        PaintUse(Vvip);
    }

    void PaintUse(int tier)
    {
        var name = UseName(tier);
        var passes = PassesOf(tier);
        var held = HeldTier;
        var isOn = CanUse(tier);
        // Where both can be used, the gold is for the one that gives nothing up.
        var isSecond = isOn && CanUse(Other(tier)) && tier == (held == Vip ? Vvip : Vip);
        // With both usable, a VIP holder sees VVIP as second, since it would end the running
        // month, and a player without a month sees VIP as second. Under VVIP the VIP button is
        // off, so neither is second.
        var button = parts[name].InState("pt__use--off", !isOn).InState("k-b--go", isOn).InState("pt__use--second", isSecond);
        button.Enabled = isOn;
        QelUIFx.Shimmer(button.FindByClass("pt__useshine"), isOn, periodMs: 3200, sweepMs: 900);

        parts.Set($"{name}_t",
            passes >= 1 && tier == held ? "ADD 30 DAYS"
            : passes >= 1 && tier == Vvip && held == Vip ? "GO VVIP"
            : $"USE {TierName(tier)} PASS");
        // The first reason that applies is shown. A running VVIP month therefore comes before an
        // empty bag, and the count appears only when nothing else stands in the way.
        parts.Set($"{name}_s",
            !Answered ? "CHECKING"
            : !Enabled ? "NOT OPEN YET"
            : tier < held ? "VVIP IS RUNNING"
            : passes < 1 ? "NONE IN YOUR BAG"
            : $"{passes} IN YOUR BAG");
    }

    void AskUse(int tier)
    {
        // Kept for the life of the question: Still turns false once the held tier differs from the
        // one the message was written for, for instance when a VIP month ends meanwhile.
        var held = HeldTier;
        var days = Days;
        ask(new()
        {
            Title = $"USE A {TierName(tier)} PASS",
            Message = held == tier ? $"Adds {days} days to your month. The weekly chest keeps coming."
                : held > 0 ? "Starts a NEW month at VVIP. The days left on your VIP month are lost. "
                    + "You will see the exact numbers before the pass is used."
                : $"Starts {days} days of {TierName(tier)} on this character"
                    + (WelcomeTaken ? "." : ", and the welcome chest comes with it."),
            Verb = held == tier ? "ADD 30 DAYS" : "USE THE PASS",
            WayOut = "NOT NOW",
            Still = () => HeldTier == held,
            Yes = () => Use(tier),
        });
    }

    void Use(int tier)
    {
        // True brings only a waiting line, because the outcome is not known here yet. On false a
        // refusal text is expected.
        if (UsePass(tier, out var refusal)) receipt.Show("One moment…", Receipt.Kind.Work);
        else receipt.Show(refusal!, Receipt.Kind.Bad);
    }
}
