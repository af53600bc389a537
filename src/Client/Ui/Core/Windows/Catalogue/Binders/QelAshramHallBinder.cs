/*
 * Fills the guild window from SelvaneGuild: the roster as rows, and a card for the selected
 * member. Refresh takes over the member list, redraws the card and then writes either the unbound
 * texts or the guild's name, count and rows. A new selection redraws only the card. Of the verbs,
 * only whisper acts here; the others hand Pending a note of what they still need.
 */
using Selvane;

namespace Qel;

/// <summary>The guild's roster, and a card for the selected member.</summary>
public sealed class QelAshramHallBinder() : QelSelectionBinder<SelvaneGuildMember>("GuildRoster", "p")
{
    const string Card = "MemberStanding", Resting = "Resting";

    public override string WindowId => QelWindowCatalog.AshramHall;

    protected override string[] Events => ["GUILD_UPDATE", "GUILD_RES_UPDATE", "GUILD_ADD_PLAYER"];

    protected override OID IdOf(SelvaneGuildMember member) => member.oid;

    protected override void Refresh()
    {
        // Without a view or a guild instance the window keeps what it shows.
        if (View is not { } view || SelvaneGuild.Instance is not { } guild) return;
        // Take comes first because Shown and Selected are read after it. The card is drawn before
        // the guild name is tested, so it is brought up to date in both cases.
        Take(guild.Members);
        ShowMember(Selected);
        if (string.IsNullOrEmpty(guild.GuildName))
        {
            view.SetTitle("No Ashram");
            view.SetSubtitle("You are not bound to a hall");
            SayWhyEmpty("You are unbound.", "AN ASHRAM MUST INVITE YOU");
            view.SetStatus("Unbound");
            return;
        }
        var count = $"{Shown.Count} bound";
        view.SetTitle(GuildName.Bare(guild.GuildName));
        view.SetSubtitle(count);
        view.SetStatus(count);
        FillRows();
    }

    /// <summary>
    /// Status 0 outweighs the zone: such a member reads Resting and is dimmed even if a zone is
    /// known. With another status, an empty zone reads In the world. Rank 0 gets the solid chip.
    /// </summary>
    protected override QelRowData RowOf(SelvaneGuildMember member, int index) => new()
    {
        Title = member.name,
        Sub = member.status == 0 ? Resting : member.zone is "" ? "In the world" : member.zone,
        Right = QelLevel.Text(member.level),
        Chip = RankName(member.rank),
        ChipKind = member.rank == 0 ? "solid" : null,
        Dim = member.status == 0,
        Selected = member == Selected,
    };

    protected override void OnSelected() => ShowMember(Selected);

    protected override void OnAction(string verb)
    {
        switch (verb)
        {
            case "whisper":
                QelChatDock.StartWhisper(Selected?.name);
                break;
            case "invite":
                Pending(verb, "a public guild-invite call (the legacy guild panel drives it privately today)");
                break;
            case "kick":
                Pending(verb, "a public guild-remove call");
                break;
            case "setnote":
                Pending(verb, "a public guild-note call");
                break;
            case "donate":
                Pending(verb, "a guild bank with per-rank limits and an audit trail");
                break;
        }
    }

    /// <summary>The card is empty while nobody is selected: it tells whom the buttons below it mean.</summary>
    void ShowMember(SelvaneGuildMember? member) => View?.FillKv(Card, member is null ? null :
    [
        ("Name", member.name, null),
        ("Rank", RankName(member.rank) ?? $"{member.rank}", null),
        ("Level", QelLevel.Text(member.level), null),
        ("Where", member.zone is "" ? Resting : member.zone, "t-dim"),
        ("Note", member.note is "" ? "—" : member.note, "t-dim"),
    ]);

    /// <summary>
    /// Takes the first rank with this level and a name that is not empty. Null means that no such
    /// name is known: the row then has no chip text, and the card shows the number, such as 3.
    /// </summary>
    static string? RankName(int rank) =>
        SelvaneGuild.Instance?.Ranks.FirstOrDefault(known => known.rankLevel == rank && known.rankName is not "")?.rankName.ToUpperInvariant();
}
