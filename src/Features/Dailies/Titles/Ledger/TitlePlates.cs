/*
 * Draws the list of titles as plates and passes on what is pressed there. Paint stores the picked
 * id and hands the entries to a keyed list, which calls Plate to fill each one. Plate gathers the
 * offer, the prize and the progress once and gives them to the helpers for the text line, the bar,
 * the reward frames and the button. A press goes out through the pick and act callbacks, so this
 * class neither wears a title nor begins a quest by itself.
 */
using static Qel.LedgerTitles;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>A plate for each title: its badge, what it takes or gives, and the one thing that can be done about it.</summary>
sealed class TitlePlates
{
    /// <summary>
    /// The "frames" element of the plate's layout needs at least this many children, because
    /// PaintFrames reaches them by index.
    /// </summary>
    const int FramesOnAPlate = 2;

    readonly Element host;
    readonly LedgerTitles titles;
    readonly KeyedList<int, Entry> plates;
    int picked;

    /// <param name="act">The plate's own button: wears what is held, and begins the quest of what is not.</param>
    public TitlePlates(Element host, LedgerTitles titles, Action<LedgerPick> pick, Action<Entry> act)
    {
        this.host = host;
        this.titles = titles;
        // Plates are keyed by the title's id, so an id may stand in the list only once. No
        // selected class is given because Plate marks the picked one itself.
        plates = new(host, "titles/plate", static entry => entry.a.id, Plate)
        {
            SelectedClass = null,
            Clicked = (entry, _) => Pick(entry),
        };
        plates.OnButton("follow", Pick);
        // Picks before acting, so that the column already shows this title when the action changes
        // it.
        plates.OnButton("verb", entry =>
        {
            pick(new(entry.a.id));
            act(entry);
        });

        void Pick(Entry entry)
        {
            QelUIAudio.Tick();
            pick(new(entry.a.id));
        }
    }

    public bool Displayed { set => host.Displayed = value; }

    /// <summary>Returns how many there are, shown yet or not.</summary>
    public int Paint(List<Entry> listed, int room, LedgerPick selected)
    {
        // Has to be set before Show, as Plate compares each entry with it.
        picked = selected.Title;
        // Only as many plates as there is room for are shown, but the full number is returned: 40
        // titles with room for 25 give 25 plates and the answer 40.
        plates.Show(listed.Take(room));
        return listed.Count;
    }

    /// <summary>
    /// Sets every class, text and visibility in both directions, so a plate filled before for
    /// another state keeps nothing of it.
    /// </summary>
    void Plate(Element plate, Entry entry)
    {
        var offer = OfferFor(entry);
        var prize = PrizeFor(entry);
        var canBegin = !entry.IsHeld && offer is { CanBegin: true };
        var isLocked = titles.ConqLocked(entry) || offer is { IsRefused: true };
        var isComing = ComingSoon(entry, offer);
        plate.Name = $"lg_t_{entry.a.id}";
        plate.Classes.Set("lgt--on", entry.a.id == picked);
        plate.Classes.Set("lgt--can", canBegin);
        // A held title is never drawn shut, whatever its quest offer says.
        plate.Classes.Set("lgt--shut", !entry.IsHeld && (isLocked || isComing));

        // A title without badge art borrows the portrait of the creature to be hunted, if there is
        // one.
        var face = QelTitleBadges.ArtFor(entry.a.name) ?? PortraitOf(prize);
        plate.Need("badge").Style.BackgroundImage = face;
        plate.Need("badge").Classes.Set("rw-bf__i--none", face is null);
        plate.Need<Label>("name").Plain = Q(entry.a.name);
        plate.Need<Label>("line").Plain = QelLocalize.T(RowLine(entry, offer, prize));
        PaintFrames(plate.Need("frames"), entry, prize);

        // Held titles have no progress and get a full bar instead, since the missing values fall
        // back to 1 of 1. An unheld title without progress hides the bar.
        var progress = entry.IsHeld ? null : ProgressOf(entry, offer);
        plate.Need("bar").Displayed = entry.IsHeld || progress is not null;
        plate.Need("fill").Classes.Set("rw-pb__f--jade", entry.IsHeld);
        plate.Need("fill").FillTo(progress?.Done ?? 1, progress?.Need ?? 1);

        // A worn title gets no verb and, having no progress either, shows its word. START outranks
        // QUEST BOOK, which needs a running quest that can be found in the book.
        var verb = entry.state == State.Earned ? "WEAR" : canBegin ? "START"
            : !entry.IsHeld && TitleQuestDef(offer) is not null ? "QUEST BOOK" : null;
        var word = entry.state == State.Worn ? "WORN" : isLocked ? "LOCKED" : isComing ? "COMING SOON" : "NOT YET";
        PaintVerb(plate, verb, primary: canBegin, progress, word);
    }

    /// <summary>A button if there is a verb, else the count if there is one, else the word.</summary>
    static void PaintVerb(Element plate, string? verb, bool primary, (int Done, int Need)? progress, string word)
    {
        var button = plate.Need<Button>("verb");
        button.Displayed = verb is not null;
        button.Text = verb ?? "";
        button.Classes.Set("rw-cta", primary);
        button.Classes.Set("rw-btn", !primary);

        var count = plate.Need<Label>("count");
        // Button, count and word exclude each other: the verb wins, then the count. The way to
        // follow a title appears together with the count.
        count.Displayed = plate.Need("follow").Displayed = verb is null && progress is not null;
        count.Text = $"{progress?.Done:N0} / {progress?.Need:N0}";

        var state = plate.Need<Label>("word");
        state.Displayed = verb is null && progress is null;
        state.Text = word;
        state.Classes.Set("rw-done--worn", word == "WORN");
    }

    (int Done, int Need)? ProgressOf(Entry entry, Offer? offer)
    {
        // A running quest is measured by its finished objectives and not by their single counts:
        // with two of five steps complete it gives 2 of 5. If the quest cannot be found or has no
        // steps there is no progress at all, even if the title itself counts.
        if (offer is { alreadyRunning: true })
        {
            if (TitleQuestDef(offer) is not { objectives: [_, ..] steps } quest) return null;
            return (steps.Where((step, index) => QelQuestBook.Progress(quest, index) >= step.count).Count(), steps.Count);
        }
        // A hunt without a kill does show here, as 0 of its need, unlike in the column. A need
        // below 1 is left out because it could not fill a bar.
        if (entry.IsConqueror) return !titles.ConqLocked(entry) && ConqProgress(entry) is { Need: >= 1 } hunted ? hunted : null;
        return entry is { state: State.Progress, a.max: >= 1 } ? (entry.a.value, entry.a.max) : null;
    }

    /// <summary>
    /// The price of a quest that can begin comes first, then the hunt for an unheld prize, then the
    /// title's own description. VerbLine is the last resort.
    /// </summary>
    string RowLine(Entry entry, Offer? offer, Prize? prize)
    {
        if (offer is { CanBegin: true }) return offer.price < 1 ? "Starts the quest for free." : $"Starts the quest for {offer.Cost}.";
        if (prize is not null && !entry.IsHeld) return $"{Hunt(prize.kills, prize)}.";
        return entry.Description.Length > 0 ? entry.Description : VerbLine(entry, offer);
    }

    /// <summary>For a title without a description, a prize or a quest that can begin.</summary>
    string VerbLine(Entry entry, Offer? offer) => (entry, offer) switch
    {
        ({ state: State.Earned }, _) => "Yours - tap it to wear it.",
        ({ state: State.Worn }, _) => "You are wearing this title.",
        _ when titles.ConqLocked(entry) => titles.EarnFirst(entry),
        ({ IsConqueror: true }, _) => ConquerorSource.Known ? "Earned by defeating this creature." : "Reading the prize...",
        (_, { alreadyDone: true }) => "You finished this quest already.",
        (_, { alreadyRunning: true }) => "In your quest book now.",
        (_, not null) => Gate(offer),
        ({ chapter: SpecialChapter }, _) => "Given by a title item.",
        _ => "Earned by playing.",
    };

    static void PaintFrames(Element host, Entry entry, Prize? prize)
    {
        var gifts = prize is null ? RewardsFor(entry) : [prize.AsReward];
        // Runs over the frames and not over the gifts: a single gift hides the second frame, and a
        // third gift is not drawn.
        for (var place = 0; place < FramesOnAPlate; place++)
        {
            host.Children[place].Displayed = place < gifts.Count;
            if (place < gifts.Count) RewardFrame(host.Children[place], gifts[place]);
        }
    }

    static void RewardFrame(Element frame, Reward reward)
    {
        frame.Classes.Set("rw-rwf--paid", reward.paid);
        TitleGrants.ShowCoin(frame.Need("icon"), reward);
        frame.Need<Label>("amount").Text = reward.IsItem ? DailiesWording.Times(reward.count) : Short(reward.amount);
    }
}
