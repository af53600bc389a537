/*
 * Shows where the player stands: the head, the card with the name plate, and the foot. Standing
 * boils the state down to one tier number, and the paint methods choose their words by it.
 * PaintHead and PaintHero set the whole of their parts, while PaintClock rewrites only the values
 * that run down. FollowClock uses PaintClock as long as the painted tier and grace still hold, and
 * otherwise asks for a repaint with PaintSoon.
 */
using static Qel.PatronWords;

namespace Qel;

// Where the player stands: the head, the card with the name, and the foot line.
public sealed partial class QelPatronWindow
{
    /// <summary>
    /// Lies below 0, the number for no month, so tests such as tier &gt; 0 never take an unanswered
    /// state for a held tier.
    /// </summary>
    const int Unknown = -1;
    const float PillTagH = 46;

    static readonly Colour GoldFx = new(1, 0.86f, 0.5f);

    /// <summary>The tier whose plate a player without patronage tries on.</summary>
    int preview = Vip;
    (int Tier, bool InGrace) painted;

    static int Standing => QelPatronState.Answered ? HeldTier : Unknown;
    static bool InGrace => QelPatronState.InGrace;
    static long SecondsLeft => QelPatronState.SecondsLeft;

    void BuildHero(Wiring wiring) => wiring.Click(Need("pt_plate"), () =>
    {
        // A holder's plate shows the tier held; only a player without one can flip the preview.
        if (HoldsPatronage) return;
        preview = Other(preview);
        QelUIAudio.Tick();
        PaintHero();
    });

    static int Other(int tier) => tier == Vip ? Vvip : Vip;

    void PaintHead()
    {
        var tier = Standing;
        var pill = Need("pt_pill").Classes;
        // FollowClock compares against this pair, so it must be what the texts below are drawn
        // from.
        painted = (tier, InGrace);
        Set("pt_sub", tier switch
        {
            Unknown => "CHECKING WITH THE SERVER",
            0 => "ONE PASS  ·  30 DAYS  ·  A CHEST EVERY WEEK",
            _ => $"{TierName(tier)}  ·  {(InGrace ? "2 DAYS OF GRACE" : $"{(SecondsLeft < Day ? Days(SecondsLeft) : Counted(QelPatronState.DaysLeft, "DAY", "DAYS"))} LEFT")}",
        });
        Set("pt_pillt", tier switch
        {
            Unknown => "CHECKING",
            0 => "NO VIP YET",
            _ => InGrace ? "GRACE" : Counted(QelPatronState.DaysLeft, "DAY LEFT", "DAYS LEFT"),
        });
        pill.Set("pt__pill--on", tier == Vip);
        pill.Set("pt__pill--vvip", tier == Vvip);
        pill.Set("pt__pill--grace", InGrace);
        QelPatronTag.SetPlate(Need("pt_pilldot"), tier, PillTagH);
    }

    void PaintHero()
    {
        var tier = Standing;
        var isHeld = HoldsPatronage;
        var shown = isHeld ? tier : preview;
        var name = Need<Label>("pt_platen");
        Need("pt_hero").InState("pt__hero--vip", shown == Vip).InState("pt__hero--vvip", shown == Vvip);
        // The pattern covers a missing player, a null name and an empty one alike; each shows YOUR
        // NAME.
        QelPatronTag.Bind(name, shown, QelSafeClient.Player?.Name is { Length: > 0 } own ? own : "YOUR NAME", " ");
        name.Style.Opacity = isHeld ? 1 : 0.85f;
        Set("pt_platenote", isHeld
            ? "Seen over your head, in chat, party, friends and guild."
            : $"Your name as {TierName(shown)}. Tap for {TierName(Other(shown))}.");

        Set("pt_herot", tier == Unknown ? "CHECKING" : isHeld ? $"YOU ARE {TierName(tier)}" : "NO VIP YET");
        Need("pt_herot").InState("pt__herot--vip", tier == Vip).InState("pt__herot--vvip", tier == Vvip);
        Set("pt_heros", HeroLine(tier));
        Need("pt_bar").Classes.Set("pt--hidden", !isHeld || InGrace);
        // The full bar is the month's length in seconds, so 15 days left of 30 is half. Max keeps
        // the full value above zero if Days is 0.
        Need("pt_barfill").FillTo(SecondsLeft, Math.Max(1, QelPatronState.Days) * Day);

        Set("pt_stat_paid_v", isHeld ? $"{QelPatronState.ChestsPaid}" : Nothing);
        // Widening the first count to long makes the sum long, so two large int counts cannot
        // overflow.
        Set("pt_stat_pass_v", tier == Unknown ? Nothing : $"{(long)QelPatronState.HeldVip + QelPatronState.HeldVvip}");
        Set("pt_how", isHeld
            ? "Same pass again: +30 days. A VVIP pass over VIP starts a new VVIP month; you confirm first."
            : "A pass starts 30 days. Every 7th day a chest lands in your bag. Nothing is bought in the game.");
    }

    /// <summary>
    /// The order of the cases carries the meaning. Once the first two have taken unknown and held
    /// tiers, a Tier above 0 can only belong to a month that is over, and the last case is left for
    /// a player with no tier on record.
    /// </summary>
    static string HeroLine(int tier) => tier switch
    {
        Unknown => "One moment. The offer is below.",
        > 0 => InGrace ? "Your month ended. Your room stays open 2 more days." : "Same pass again adds 30 days.",
        _ when QelPatronState.Tier > 0 => "Your month ended. What you got stays yours. A pass brings it back.",
        _ => "One pass = 30 days on this character. Passes come by mail.",
    };

    /// <summary>On the chest page the foot line is that page's.</summary>
    void PaintFoot()
    {
        // The chest page writes its own foot key when it paints, and this would overwrite it.
        if (page != Chests) Set("pt_footk", HoldsPatronage ? $"YOU ARE {TierName(HeldTier)}" : "THIS CHARACTER");
        PaintClock();
        PaintUse(Vip);
        PaintUse(Vvip);
    }

    /// <summary>A month may end while the window is open.</summary>
    void FollowClock()
    {
        if (painted == (Standing, InGrace)) PaintClock();
        else PaintSoon();
    }

    void PaintClock()
    {
        var isHeld = HoldsPatronage;
        Set("pt_stat_days_v", !isHeld ? Nothing : InGrace ? "GRACE" : Short(SecondsLeft));
        // A negative SecondsToChest shows as Nothing, like a month not held; 0 still counts as a
        // time.
        Set("pt_stat_chest_v", isHeld && QelPatronState.SecondsToChest is >= 0 and var seconds ? Short(seconds) : Nothing);
        if (page != Chests) Set("pt_footv", !isHeld ? "NO VIP YET" : InGrace ? "IN GRACE" : $"{Short(SecondsLeft)} LEFT");
    }

    void Celebrate() => QelUIFx.Sparkle(Need("pt_emblem"), 8, GoldFx, size: 0.26f, spreadMs: 480);
}
