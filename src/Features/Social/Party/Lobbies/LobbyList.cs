/*
 * Paints the lobby board as a short list of rows, narrowed by a filter mode and a search text,
 * with one action button on each row. The caller drives it through Paint, which reads the board
 * from the lobby source, filters it, and hands the result to a keyed list that fills each row
 * through BindLobby. Filter buttons and search changes only alter state and then call the repaint
 * callback, so a new view appears when that leads back to Paint. ActionFor decides a button's text
 * and whether it works, and the press handler then invites a seeker or asks a room for a seat.
 */
using static Qel.OwnParty;
using static Qel.QelPartyWindow;

namespace Qel;

/// <summary>The rooms and the players who look for one, as far as filter and search let them through.</summary>
sealed class LobbyList
{
    const int LobbyRows = 6;

    enum Filter { All, Fitting, Seekers }

    readonly NamedParts parts;
    /// <summary>
    /// Asked anew at each use instead of holding the source itself, so a source that is swapped
    /// later is picked up at the next paint or press.
    /// </summary>
    readonly Func<ILobbySource> lob;
    readonly PartyChips filters;
    readonly KeyedList<long, Lobby> lbShown;
    Filter lbMode;
    /// <summary>
    /// The player's own post as of the last Paint; BindLobby compares ids with it to recognise the
    /// player's own row.
    /// </summary>
    Lobby? ownPost;

    public LobbyList(Wiring wiring, Element view, Func<ILobbySource> lob, Action repaint)
    {
        parts = new(view);
        this.lob = lob;
        // By poster and not by place in the list: a row that moves under a press must not ask somebody else.
        lbShown = new(parts["lb_rows"], "party/lobby", static lobby => lobby.id, BindLobby) { SelectedClass = null, Empty = parts["lb_seal"] };
        // The branch on seeking must match ActionFor: a seeker's button reads INVITE, a room's
        // button reads JOIN.
        lbShown.OnButton("lb_act", lobby =>
        {
            QelUIAudio.Confirm();
            if (lobby.seeking) lob().Invite(lobby.id);
            else lob().RequestSeat(lobby.id);
        });
        filters = new(wiring, parts, repaint);
        foreach (var (button, mode) in ((string, Filter)[])[("lb_f_all", Filter.All), ("lb_f_fit", Filter.Fitting), ("lbz_f_seek", Filter.Seekers)])
            filters.Add(button, () => mode == lbMode, () => lbMode = mode);
        // The search text is not kept in a field; Paint reads it from the text field again.
        wiring.On<ValueChange<string>>(parts["lbz_search"], _ => repaint());
    }

    bool BoardKnown => lob().BoardKnown;

    /// <summary>"NOW", "59M", "1H", "1D".</summary>
    static string AgeText(long seconds) => seconds switch
    {
        < 1 => "",
        < 60 => "NOW",
        < 3600 => $"{seconds / 60}M",
        < 86400 => $"{seconds / 3600}H",
        _ => $"{seconds / 86400}D",
    };

    /// <summary>The button of a row: its text, and whether it can be pressed.</summary>
    public static (string Text, bool Enabled) ActionFor(Lobby lobby, bool isOwn, int level, bool inParty, bool canLead) => lobby switch
    {
        { seeking: true } when isOwn => ("THAT IS YOU", false),
        { seeking: true } => (canLead ? "INVITE" : "ONLY THE LEADER", canLead),
        _ when isOwn => ("YOURS", false),
        { IsFull: true } => ("FULL", false),
        _ when !lobby.Fits(level) => ("NOT YOUR LEVEL", false),
        _ => (inParty ? "LEAVE YOUR PARTY FIRST" : "JOIN", !inParty),
    };

    public void Paint(Lobby? mine)
    {
        // Set before the rows are shown, because BindLobby reads it while filling them.
        ownPost = mine;
        var board = lob().Board;
        var sought = parts.Get<TextField>("lbz_search").Value.Trim();
        // An empty search holds for every text, so it hides nothing. Only the leader's name and
        // the note are searched, not the place.
        var found = board.Where(lobby => Passes(lobby, lbMode) && (Holds(lobby.leader) || Holds(lobby.note))).ToList();
        // Only the rows are cut. The count below uses the full result, so nine matches give six
        // rows and "9 LOBBIES".
        lbShown.Show(found.Take(LobbyRows));
        PaintFilters(board);
        parts.Set("lb_count", !BoardKnown ? "" : found.Count == 1 ? "1 LOBBY" : $"{found.Count} LOBBIES");
        parts.Set("lb_dark", found.Count > 0 ? "" : WhyEmpty());

        bool Holds(string text) => text.Contains(sought, StringComparison.OrdinalIgnoreCase);
    }

    static bool Passes(Lobby lobby, Filter filter) => filter switch
    {
        Filter.Fitting => !lobby.seeking && lobby.Fits(MyLevel),
        Filter.Seekers => lobby.seeking,
        _ => true,
    };

    /// <summary>
    /// The numbers come from the whole board, not from the searched list, so typing in the search
    /// field does not change them.
    /// </summary>
    void PaintFilters(IReadOnlyList<Lobby> board)
    {
        var fitting = board.Count(static lobby => Passes(lobby, Filter.Fitting));
        var seekers = board.Count(static lobby => lobby.seeking);
        filters.Paint();
        parts.Get<Button>("lb_f_all").Text = $"All rooms  ·  {board.Count - seekers}";
        parts.Get<Button>("lb_f_fit").Text = $"Ones i fit  ·  {fitting}";
        parts.Get<Button>("lbz_f_seek").Text = $"Looking for a group  ·  {seekers}";
        parts.Set("lbz_fit", fitting == 1 ? "1 ROOM FITS YOU" : $"{fitting} ROOMS FIT YOU");
        parts.Show("lbz_fit", fitting > 0);
    }

    /// <summary>
    /// The dark board is tested first, since its list is empty under each filter and the other
    /// texts would blame the level or the players.
    /// </summary>
    string WhyEmpty() =>
        !BoardKnown ? "The board is dark: this server does not carry lobbies yet."
            + " Nothing here is invented — when the lane lands, every party that posts one shows up in this list."
        : lbMode == Filter.Fitting ? "No lobby matches your level right now. Try EVERY LOBBY."
        : "Nobody is on the board right now. Open a room below and players will see it.";

    void BindLobby(Element row, Lobby lobby)
    {
        // Note and leader go in as plain text, while the labels written through Text below take
        // markup, which is why place and tier are escaped there.
        row.Need<Label>("lb_says").Plain = lobby.note;
        row.Need<Label>("lb_lead").Plain = lobby.leader;
        var place = lobby.place.Length > 0 ? lobby.place : "Anywhere";
        Write("lb_place", RichText.Escape(lobby.tier.Length > 0 ? $"{place}  ·  {lobby.TierWord}" : place));
        Write("lb_band", BandText(lobby));
        Write("lbz_lvl", QelPartyCore.LevelText(lobby.level));
        Write("lbz_age", AgeText(lobby.age));
        Write("lb_seats", lobby.seeking ? "" : $"{lobby.seats} OPEN");
        row.Need("lbz_tag").Displayed = lobby.seeking;
        row.Classes.Set("lbz__row--seek", lobby.seeking);
        PaintRowArt(row.Need("lb_ico"), lobby.place);
        var act = row.Need<Button>("lb_act");
        (act.Text, act.Enabled) = ActionFor(lobby, isOwn: ownPost?.id == lobby.id, MyLevel, inParty: PartySize > 0, CanLead);
        // The highlight marks a room that can be joined now; an INVITE button stays without it
        // even when enabled.
        act.Classes.Set("lbz__act--go", act.Enabled && !lobby.seeking);

        void Write(string label, string text) => row.Need<Label>(label).Text = text;
    }

    /// <summary>
    /// A bound below 1 means no bound, so the case with both open has to come before the two with
    /// one open. For example, 0 and 30 give "Up to" level 30, while 20 and 0 give level 20 with a
    /// plus.
    /// </summary>
    static string BandText(Lobby lobby) => lobby switch
    {
        { seeking: true } => "Waiting for a group",
        { minLevel: < 1, maxLevel: < 1 } => "Any level",
        { minLevel: < 1 } => $"Up to {QelLevel.Text(lobby.maxLevel)}",
        { maxLevel: < 1 } => $"{QelLevel.Text(lobby.minLevel)}+",
        _ => $"{QelLevel.Text(lobby.minLevel)}+  ·  within {lobby.band}",
    };

    /// <summary>
    /// Keeps one art class on the element at a time, since a row can be painted again for another
    /// place. A place without art gets "art--none", so that case is also recognised as already
    /// painted and returns early.
    /// </summary>
    static void PaintRowArt(Element art, string place)
    {
        var slug = QelAtlasWindow.ArtSlug(place);
        var wanted = $"art--{slug ?? "none"}";
        if (art.Classes.Has(wanted)) return;
        if (art.Classes.FirstOrDefault(static name => name.StartsWith("art--", StringComparison.Ordinal)) is { } old) art.Classes.Remove(old);
        art.Classes.Add(wanted);
        art.Classes.Set("art", slug is not null);
    }
}
