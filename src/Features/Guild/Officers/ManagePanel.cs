/*
 * Runs the officers' panel: recruiting, emblem, ranks and disbanding. Show only changes IsOpen and
 * asks for a paint, and Paint then applies it and rebuilds the verbs with the reasons that bar
 * them. Recruiting and disbanding are handled here through the desk's sheet and question, while
 * the other two verbs open sheets of their own.
 */
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>The officers' work for the house. The server decides; a verb that it would refuse is off and says why.</summary>
sealed class ManagePanel
{
    /// <summary>
    /// The text in ToggleRecruiting names this number too, so change both together.
    /// </summary>
    const int BlurbCap = 120;
    const string LeaderOnly = "MAHARAJA ONLY";

    readonly Element panel;
    readonly AshramDesk desk;
    readonly EmblemSheet emblem;
    readonly RanksSheet ranks;
    readonly VerbList houseVerbs;

    public ManagePanel(Wiring wiring, Element panel, AshramDesk desk, EmblemSheet emblem, RanksSheet ranks)
    {
        this.panel = panel;
        this.desk = desk;
        this.emblem = emblem;
        this.ranks = ranks;
        houseVerbs = new(panel.Need("as_m_verbs"));
        wiring.Tap(panel.Need("as_m_close"), () => Show(false));
    }

    public bool IsOpen { get; private set; }

    GuildSource Src => desk.Src;

    public void Show(bool on)
    {
        IsOpen = on;
        desk.PaintSoon();
    }

    public void Paint()
    {
        panel.Displayed = IsOpen;
        panel.Need<Label>("as_m_cap").Plain =
            QelLocalize.T($"YOUR RANK IS {(Src.MyRank == GuildSource.NoRank ? "UNKNOWN" : Src.RankTitle(Src.MyRank))}");
        // A null reason leaves a verb usable; a text turns it off and is shown as the reason.
        var leaderOnly = desk.IsLeader ? null : LeaderOnly;
        houseVerbs.Show(
        [
            new(Src.Recruiting ? "CLOSE RECRUITING" : "OPEN RECRUITING", ToggleRecruiting, desk.May(invite) ? null : "NEEDS THE invite PERM"),
            new("SET EMBLEM", emblem.OpenEmblem, leaderOnly),
            new("EDIT RANKS", ranks.OpenRanks, leaderOnly),
            new("DISBAND", Disband, leaderOnly, Verb.Risky),
        ]);
    }

    void ToggleRecruiting()
    {
        // Fixed when the sheet opens, so the button does what the title says even if the
        // recruiting state changes meanwhile.
        var opens = !Src.Recruiting;
        desk.Sheet.Show(new(opens ? "OPEN RECRUITING" : "CLOSE RECRUITING",
            opens ? "Your ashram appears in the browser with this blurb (120 characters, plain text)."
                : "Your ashram leaves the browser. The blurb is kept for next time.", opens ? "OPEN" : "CLOSE", () =>
        {
            // The blurb goes along when closing as well, which is how it is kept for next time.
            Src.SetRecruiting(opens, desk.Sheet.Written);
            desk.SaySent(opens ? "Recruiting opened" : "Recruiting closed", "SENT - setRecruiting");
            return true;
        }) { Longest = BlurbCap, Text = Src.RecruitBlurb });
    }

    void Disband() => desk.Ask($"DISBAND {Upper(desk.HouseName)}?",
        $"This permanently disbands {desk.HouseName} for every member. Nothing here comes back.",
        "The server refuses this from anyone but the Maharaja.", "DISBAND", () =>
        {
            Src.Command("disband");
            desk.Say("Disband requested.");
            // The panel closes at once, but the house stays on screen until the source no longer
            // reports a guild.
            Show(false);
        }, destructive: true);
}
