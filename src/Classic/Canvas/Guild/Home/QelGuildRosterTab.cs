/*
 * Lists the members in order and runs the menu through which an officer promotes, demotes or kicks
 * one of them. OpenRowMenu stores the member in chosen, and the menu's methods act on that one, so
 * it has to come first. Promotion of an heir goes through a typed prompt, and a kick needs a
 * second press in time; the rest goes straight to Order.
 */
using Qel;

namespace Selvane;

/// <summary>The members of the ashram. Officers deal with those of a lower rank by a click.</summary>
public sealed class QelGuildRosterTab : GuildPage
{
    /// <summary>The rank below the Maharaja's. A member who is promoted from it takes the Maharaja's place.</summary>
    const int Heir = 1;
    /// <summary>
    /// In seconds of unscaled time.
    /// </summary>
    const double KickIsMeantFor = 5;

    public CanvasLongList list = null!;
    public CanvasFrameMenu rowMenu = null!;
    public CanvasLabel menuTarget = null!, kickLabel = null!;

    SelvaneGuildMember[] members = [];
    SelvaneGuildMember? chosen;
    double kickArmedAt = double.NegativeInfinity;

    protected override string[] News => [EVENTS.GUILD_UPDATE];

    static bool MayManage =>
        May(SelvaneGuildRankPermission.promote) || May(SelvaneGuildRankPermission.demote) || May(SelvaneGuildRankPermission.kick);

    public override void Fill()
    {
        // Lowest rank number first, then those with a status of 1 or more, then the highest level.
        members = [.. Guild.Members.OrderBy(static member => member.rank).ThenBy(static member => member.status < 1)
            .ThenByDescending(static member => member.level)];
        var manages = MayManage;
        list.Show(members.Length, (place, row) =>
            row.Get<CanvasGuildRosterRow>()!.Show(members[place], manages && members[place].rank > Guild.MyRank));
        // Closes the menu when the chosen member's rank has changed under it. A member who has
        // left yields null, which differs from any rank, so that closes it as well.
        if (chosen is { } target && Guild.Member(target.oid.ToLong())?.rank != target.rank) rowMenu.Close();
    }

    public void OpenRowMenu(SelvaneGuildMember member, Vector2 pointer)
    {
        chosen = member;
        // An armed kick must not pass from the last member to this one.
        Arm(false);
        menuTarget.Plain = member.name;
        rowMenu.OpenAt(pointer);
    }

    public void MenuPromote()
    {
        rowMenu.Close();
        if (chosen is not { } member) return;
        if (member.rank != Heir)
        {
            Order("promote");
            return;
        }
        // The prompt keeps the member it was opened for, so choosing another row meanwhile does
        // not change who is promoted.
        Home.prompt.AskTyped("TRANSFER LEADERSHIP",
            $"This makes {member.name.Clipped()} the MAHARAJA — you become RAJA. Type MAHARAJA to approve.", "MAHARAJA", "TRANSFER", () =>
            {
                Guild.Command("promote", member.oid);
                Home.Status("Ashram leadership transfer requested.");
            });
    }

    public void MenuDemote()
    {
        rowMenu.Close();
        Order("demote");
    }

    /// <summary>The first press only asks whether it is meant, and a double click is no answer.</summary>
    public void MenuKick()
    {
        // Unarmed, the time is negative infinity, so the first press lands here. Armed at 10 s, a
        // press at 14 s kicks, and one at 15 s only arms again.
        if (Clock.UnscaledTime - kickArmedAt >= KickIsMeantFor)
        {
            Arm(true);
            Router.CountOnce();
            return;
        }
        rowMenu.Close();
        Order("kick");
    }

    void Order(string verb)
    {
        // Closing the menu leaves chosen as it is, which is why the callers may close it first.
        if (chosen is not { } member) return;
        Guild.Command(verb, member.oid);
        Home.Status("");
    }

    void Arm(bool on)
    {
        kickArmedAt = on ? Clock.UnscaledTime : double.NegativeInfinity;
        kickLabel.Text = on ? "CONFIRM KICK" : "KICK";
    }
}
