/*
 * Paints the player's card: the name plate, the headline, the time bar and the figures below it. A
 * player with patronage sees the real tier; anyone else sees the preview tier, which a click on
 * the plate switches. PaintHero does the whole card and ends with PaintClock, which can also be
 * called alone to refresh just the two countdowns.
 */
using static Qel.PatronStanding;
using static Qel.PatronWords;
using static Qel.QelPatronState;

namespace Qel;

/// <summary>The card with the player's name and tag, and how their month stands.</summary>
sealed class PatronHero
{
    static readonly Colour GoldFx = new(1, 0.86f, 0.5f);

    readonly NamedParts parts;

    /// <summary>The tier whose plate a player without patronage tries on.</summary>
    int preview = Vip;

    public PatronHero(Wiring wiring, Element page)
    {
        parts = new(page);
        wiring.Click(parts["pt_plate"], () =>
        {
            // A holder's plate shows the real tier, so there is nothing to try on.
            if (Holds) return;
            preview = Other(preview);
            QelUIAudio.Tick();
            PaintHero();
        });
    }

    public void PaintHero()
    {
        var tier = Standing;
        // Drives the plate and the card's colours only. The headline below goes by tier, so a
        // preview never claims a month that is not there.
        var shown = Holds ? tier : preview;
        var name = parts.Get<Label>("pt_platen");
        parts["pt_hero"].InState("pt__hero--vip", shown == Vip).InState("pt__hero--vvip", shown == Vvip);
        QelPatronTag.Bind(name, shown, QelSafeClient.Player?.Name is { Length: > 0 } own ? own : "YOUR NAME", " ");
        name.Style.Opacity = Holds ? 1 : 0.85f;
        parts.Set("pt_platenote", Holds
            ? "Seen over your head, in chat, party, friends and guild."
            : $"Your name as {TierName(shown)}. Tap for {TierName(Other(shown))}.");

        parts.Set("pt_herot", tier == Unknown ? "CHECKING" : Holds ? $"YOU ARE {TierName(tier)}" : "NO VIP YET");
        parts["pt_herot"].InState("pt__herot--vip", tier == Vip).InState("pt__herot--vvip", tier == Vvip);
        parts.Set("pt_heros", HeroLine(tier));
        parts.Mark("pt_bar", "pt--hidden", !Holds || InGrace);
        // Full is one period of the offer in seconds: with 30 days that is 2,592,000, and 15 days
        // left fill half. At least one day is assumed, so the full length cannot be zero. Days is
        // qualified because PatronWords has a Days method too.
        parts["pt_barfill"].FillTo(SecondsLeft, Math.Max(1, QelPatronState.Days) * Day);

        parts.Set("pt_stat_paid_v", Holds ? $"{ChestsPaid}" : Nothing);
        // Added as long, so two large counts cannot overflow an int.
        parts.Set("pt_stat_pass_v", tier == Unknown ? Nothing : $"{(long)HeldVip + HeldVvip}");
        parts.Set("pt_how", Holds
            ? "Same pass again: +30 days. A VVIP pass over VIP starts a new VVIP month; you confirm first."
            : "A pass starts 30 days. Every 7th day a chest lands in your bag. Nothing is bought in the game.");
        PaintClock();
    }

    /// <summary>
    /// The order of the cases matters: -1 is taken out first, a held tier comes next, and a Tier
    /// above 0 with nothing held then means a month that has ended.
    /// </summary>
    static string HeroLine(int tier) => tier switch
    {
        Unknown => "One moment. The offer is below.",
        > 0 => InGrace ? "Your month ended. Your room stays open 2 more days." : "Same pass again adds 30 days.",
        _ when Tier > 0 => "Your month ended. What you got stays yours. A pass brings it back.",
        _ => "One pass = 30 days on this character. Passes come by mail.",
    };

    public void PaintClock()
    {
        parts.Set("pt_stat_days_v", !Holds ? Nothing : InGrace ? "GRACE" : Short(SecondsLeft));
        // Zero seconds is a real value and reads "0"; a negative one means no chest to wait for
        // and gives the dash.
        parts.Set("pt_stat_chest_v", Holds && SecondsToChest is >= 0 and var seconds ? Short(seconds) : Nothing);
    }

    public void Celebrate() => QelUIFx.Sparkle(parts["pt_emblem"], 8, GoldFx, size: 0.26f, spreadMs: 480);
}
