/*
 * Writes the head and foot lines that tell how the player's month stands. PaintHead remembers in
 * painted the standing and grace it drew, and FollowClock compares them with the present ones.
 * While they match, only the hero's clock and the foot are refreshed; once they differ, PaintSoon
 * is asked for a repaint.
 */
using static Qel.PatronStanding;
using static Qel.PatronWords;
using static Qel.QelPatronState;

namespace Qel;

// The lines above and below every page, which say how the player's month stands.
public sealed partial class QelPatronWindow
{
    const float PillTagH = 46;

    (int Tier, bool InGrace) painted;

    void PaintHead()
    {
        var tier = Standing;
        var pill = Need("pt_pill").Classes;
        painted = (tier, InGrace);
        // With less than one Day left the words come from the seconds; from a full Day on,
        // DaysLeft is counted instead.
        Set("pt_sub", tier switch
        {
            Unknown => "CHECKING WITH THE SERVER",
            0 => "ONE PASS  ·  30 DAYS  ·  A CHEST EVERY WEEK",
            _ => $"{TierName(tier)}  ·  {(InGrace ? "2 DAYS OF GRACE" : $"{(SecondsLeft < Day ? PatronWords.Days(SecondsLeft) : Counted(DaysLeft, "DAY", "DAYS"))} LEFT")}",
        });
        Set("pt_pillt", tier switch
        {
            Unknown => "CHECKING",
            0 => "NO VIP YET",
            _ => InGrace ? "GRACE" : Counted(DaysLeft, "DAY LEFT", "DAYS LEFT"),
        });
        pill.Set("pt__pill--on", tier == Vip);
        pill.Set("pt__pill--vvip", tier == Vvip);
        pill.Set("pt__pill--grace", InGrace);
        QelPatronTag.SetPlate(Need("pt_pilldot"), tier, PillTagH);
    }

    void PaintFoot()
    {
        var (key, value) = page == Chests ? chests.Foot : MonthLine;
        Set("pt_footk", key);
        Set("pt_footv", value);
    }

    /// <summary>
    /// Grace counts as holding, so it is told apart only inside the Holds branch.
    /// </summary>
    static (string Key, string Value) MonthLine =>
        Holds ? ($"YOU ARE {TierName(HeldTier)}", InGrace ? "IN GRACE" : $"{Short(SecondsLeft)} LEFT") : ("THIS CHARACTER", "NO VIP YET");

    /// <summary>A month may end while the window is open.</summary>
    void FollowClock()
    {
        if (painted != (Standing, InGrace))
        {
            PaintSoon();
            return;
        }
        hero.PaintClock();
        PaintFoot();
    }
}
