/*
 * Shows the gods' rankings by tab, god, tribe and class, with the player's own place in the
 * footer. Opening requests the list of rankings; its reply fills GodBoards and leads to Ask, which
 * requests the boards for the chosen tab and god. Each board that arrives and was asked for leads
 * to Render, which filters the places into shown, and from there come the rows and the footer.
 * Tribe and class only filter what has arrived, so they call Render alone, while a change of tab
 * or god calls Ask.
 */
using Qel;

namespace Selvane;

/// <summary>A tab of the gods' rankings: whose boards it reads, and of which levels.</summary>
public sealed class RankingTab : CanvasPart
{
    /// <summary>The beginning of its boards' names; each ends with its god.</summary>
    public string boards = "";
    /// <summary>It is still to come.</summary>
    public bool isLocked;
    /// <summary>0 for no bound.</summary>
    public int minLevel, maxLevel;
}

/// <summary>The best of all gods, or of one; of all tribes and classes, or of one; and the player's own place among them.</summary>
public sealed class CanvasRankingsPanel : CanvasWindowBase
{
    const string AllGods = "All Gods", AllTribes = "All Tribes", AllClasses = "All Classes";
    static readonly string[] gods = ["Brahma", "Vishnu", "Shiva"];

    public CanvasLabel resetCountdownText = null!, footerRankText = null!, footerNameText = null!, footerFactionLabel = null!,
        footerPointsText = null!;
    public List<RankingTab> tabs = [];
    public CanvasLongList list = null!;
    public SceneObject comingSoonOverlay = null!;
    public CanvasDropDown godDropdown = null!, tribeDropdown = null!, classDropdown = null!;

    readonly GodBoards boards = new(cacheSeconds: 300);
    /// <summary>
    /// The places that passed the filters, best first. Rows and footer both read it, so a rank is a
    /// position in this list.
    /// </summary>
    List<GodBoards.Place> shown = [];
    /// <summary>
    /// In unscaled clock seconds; null while no reset time is known, and then OnFrame leaves the
    /// label alone.
    /// </summary>
    double? rankingResetDeadline;
    /// <summary>
    /// The minute count last painted; -1 matches no real count and so forces the next paint.
    /// </summary>
    long minutesShown = -1;

    public int Count => shown.Count;

    RankingTab Tab => tabs.Find(static tab => tab.Get<CanvasToggle>() is { IsOn: true }) ?? tabs[0];

    // For the controls.
    public void SelectChip(int god) => Ask();
    public void OnTribeFilterChanged(int tribe) => Render();
    public void OnClassFilterChanged(int className) => Render();

    protected override void Listen(Wiring wiring)
    {
        // Others ask for rankings as well, and a closed window has no business with what they hear.
        wiring.Reply("sv.RANKING_LIST", reply =>
        {
            if (!IsOpen) return;
            boards.TakeList(reply);
            var seconds = reply.Int("resetSeconds", -1);
            // The server sends seconds that remain. Added to the local clock they make a fixed
            // deadline, so no further replies are needed to count down.
            rankingResetDeadline = seconds < 0 ? null : Clock.UnscaledTime + seconds;
            minutesShown = -1;
            resetCountdownText.Object.Active = seconds >= 0;
            Ask();
        });
        wiring.Reply("sv.RANKING_UPDATE", reply =>
        {
            // Take stores the board and tells whether it was among those asked for; others cause
            // no painting.
            if (IsOpen && boards.Take(reply)) Render();
        });
    }

    protected override void OnStarted()
    {
        godDropdown.Options = [AllGods, .. gods];
        godDropdown.SetSilently(0);
        foreach (var tab in tabs)
        {
            tab.Get<CanvasToggle>()!.Changed += isOn =>
            {
                if (!isOn) return;
                // Set silently, since the Ask below already covers both changes. Each tab starts
                // with all gods.
                godDropdown.SetSilently(0);
                Ask();
            };
        }
    }

    protected override void Shown()
    {
        tabs[0].Get<CanvasToggle>()!.SetSilently(true);
        godDropdown.SetSilently(0);
        // The names of the rankings must arrive before boards can be asked for, so Ask follows in
        // the reply. Until then, Render shows what is still kept from before.
        Rankings.RequestList();
        Render();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (rankingResetDeadline is not { } deadline || !IsOpen) return;
        var left = (long)Math.Ceiling(deadline - Clock.UnscaledTime);
        // Whole minutes, rounded down: 3725 seconds left give 62. Once time is up, the largest
        // long stands for the updating text, which is thus painted only once.
        var minutes = left > 0 ? left / 60 : long.MaxValue;
        if (minutes == minutesShown) return;
        minutesShown = minutes;
        resetCountdownText.Text = left > 0 ? $"New rankings in {InHoursAndMinutes(minutes)}" : "Rankings are updating…";
    }

    /// <summary>
    /// 62 minutes give an hour part and a minute part, 120 only hours, and 0 still gives a minute
    /// part so that the text is not empty.
    /// </summary>
    static string InHoursAndMinutes(long minutes) => InWords.Joined(" ", minutes >= 60 ? InWords.Counted(minutes / 60, "hour") : null,
        minutes % 60 > 0 || minutes == 0 ? InWords.Counted(minutes % 60, "minute") : null);

    void Ask()
    {
        var tab = Tab;
        // Entry 0 is all gods, so entry 1 is gods[0]. The common board is offered as a substitute
        // only for all gods, since it could not answer for one.
        var (chosen, common) = godDropdown.Value is > 0 and var god ? ([gods[god - 1]], null) : (gods, tab.boards);
        // A locked tab requests nothing. The boards asked for before then stay in GodBoards, which
        // is why Render takes an empty list for such a tab.
        if (!tab.isLocked) boards.Ask(chosen.Select(name => ($"{tab.boards} — {name}", name)), common);
        Render();
    }

    void Render()
    {
        var tab = Tab;
        comingSoonOverlay.Active = tab.isLocked;
        List<GodBoards.Place> all = tab.isLocked ? [] : [.. boards.Places];
        // Both filters are offered from all places, before any filtering, so choosing a tribe does
        // not shorten the list of classes.
        var tribe = Offer(tribeDropdown, AllTribes, all, static place => place.Race);
        var className = Offer(classDropdown, AllClasses, all, static place => place.Class);
        shown = all.FindAll(place =>
            (tribe is null || Same(place.Race, tribe)) && (className is null || Same(place.Class, className))
            && (place.Level < 1 || place.Level >= tab.minLevel && (tab.maxLevel < 1 || place.Level <= tab.maxLevel)));
        list.Show(shown.Count, (index, row) => row.Get<CanvasRankingRow>()!.Bind(index + 1, shown[index]));
        ShowOwnPlace(tab.isLocked);
    }

    /// <summary>Offers what is on the boards, and keeps what was chosen while it is there. Null for all.</summary>
    static string? Offer(CanvasDropDown filter, string all, List<GodBoards.Place> places, Func<GodBoards.Place, string> read)
    {
        // Read before the options change, because afterwards the same index may stand for another
        // name.
        var before = filter.Options.ElementAtOrDefault(filter.Value);
        string[] options = [all, .. places.Select(read)
            .Where(static name => name.Length > 0).Distinct(StringComparer.OrdinalIgnoreCase).Order(StringComparer.OrdinalIgnoreCase)];
        if (!options.SequenceEqual(filter.Options)) filter.Options = [.. options];
        // A name that is no longer offered gives -1, which becomes 0, the entry for all.
        var chosen = Math.Max(0, Array.FindIndex(options, option => Same(option, before ?? "")));
        filter.SetSilently(chosen);
        return chosen > 0 ? options[chosen] : null;
    }

    void ShowOwnPlace(bool isLocked)
    {
        var own = QelSafeClient.Player?.Name ?? "";
        // Searched among the filtered places, so the player's rank is the one within the current
        // filters. A locked tab has no places, which gives -1 and empties the labels below.
        var place = shown.FindIndex(one => one.Name == own);
        footerRankText.Text = isLocked ? "" : place < 0 ? "Unranked" : $"#{place + 1}";
        footerNameText.Plain = isLocked ? "" : own;
        footerFactionLabel.Text = place < 0 ? "" : shown[place].God;
        footerPointsText.Text = place < 0 ? "" : CanvasRankingRow.Number(shown[place].Points);
    }

    static bool Same(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);
}
