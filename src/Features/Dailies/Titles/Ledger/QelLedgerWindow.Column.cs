/*
 * Paints the column for the selected title and sends the request to wear it or take it off.
 * PaintColumn fills in the player and the portrait, then hands over to PaintRecord, or to
 * PaintCollectionRecord when a collection face is selected. PaintRecord starts afresh each time:
 * PaintState empties the objectives before the Add methods fill them, so those calls must keep
 * their order. RitePressed marks pendingWear, which the next paint reads to disable the button and
 * show the wait message.
 */
using Selvane;

namespace Qel;

// The column at the right: the player, the selected title with what is still to do, and wearing it.
public sealed partial class QelLedgerWindow
{
    /// <summary>
    /// Keyed by the id of the title whose button was pressed, also when the press takes that title
    /// off. RitePressed goes no further when Begin returns false.
    /// </summary>
    readonly InFlight<int> pendingWear = new(seconds: 6);

    void PaintColumn()
    {
        // A selected collection face wins: with it set, no title counts as selected here, even if
        // Selected still has one.
        var selected = collSel is null ? Selected : null;
        var worn = Src.WornTitle;
        var level = QelLevel.Text(Src.Level, upper: true);
        SetPlain("lg_hero_t", worn.Length == 0 ? "NO TITLE WORN" : Q(worn));
        Need("lg_hero_t").Classes.Set("lg__worn--none", worn.Length == 0);
        Need<Label>("lg_hero_n").Plain = Src.PlayerName;
        Need<Label>("lg_hero_s").Plain = InWords.Joined("  ·  ", QelLocalize.T(level), GuildName.Bare(Src.GuildName).ToUpperInvariant());
        // The collSel arm has to stand before the null arm, because selected is also null while a
        // collection face is shown.
        Set("lg_prev", selected?.state switch
        {
            _ when collSel is not null => "COMING SOON - this name is not in the world yet.",
            null => "Pick a title to see it.",
            State.Worn => "You are wearing this title.",
            State.Earned => "You have this title.",
            _ => "You do not have this title yet.",
        });

        // With nothing selected, the portrait falls back to the worn title.
        var face = collSel is null ? QelTitleBadges.ArtFor(selected?.a.name ?? worn) : QelTitleBadges.ArtOf(collSel);
        Need("lg_facei").Style.BackgroundImage = face;
        Need("lg_face").Classes.Set("lg__face--none", face is null);

        if (collSel is null) PaintRecord(selected);
        else PaintCollectionRecord(collSel);
        // Runs after the record is painted, because it reads the Displayed flags of both buttons;
        // the row shows if either one does.
        Need("lg_verbs").Displayed = Need("lg_rite_go").Displayed || Need("lg_begin").Displayed;
    }

    void PaintRecord(Entry? entry)
    {
        PaintGrant(entry);
        PaintBegin(entry);
        var caption = entry?.state switch { State.Worn => "TAKE IT OFF", State.Earned => "WEAR THIS TITLE", _ => "" };
        // For no entry, or one that is not held, the caption is empty and so the button is hidden;
        // the other two arguments then have no visible effect.
        PaintWearButton(caption, enabled: !pendingWear.IsBusy, primary: entry?.state != State.Worn);
        if (entry is null)
        {
            PaintState(null, "", "");
            PaintWarning("");
            return;
        }
        var count = CountOf(entry);
        var head = count is not null ? "STILL TO DO" : entry.IsHeld ? "HOW YOU GOT IT" : "HOW TO GET IT";
        // The pattern also asks for a goal of at least 1. A count of 3 towards 10 reads "3 / 10",
        // while a count of 5 towards 0 falls back to the word from StateWord.
        PaintState(entry.a.name, count is (var done, >= 1 and var need) ? $"{done:N0} / {need:N0}" : StateWord(entry, OfferFor(entry)), head);
        if (entry.IsConqueror) AddHuntObjectives(entry, isCounting: count is not null);
        else AddDeedObjectives(entry);
        // A held title of a hunt that nobody describes has nothing below it.
        Need("lg_obj_sh").Displayed = Need("lg_rite_obj").Children.Count > 0;
        // The order of the arms matters. A pending request hides every other text, and the two
        // held states come before the counting ones, so the last two arms see only titles that are
        // not yet held and have a count.
        PaintWarning(entry switch
        {
            _ when pendingWear.IsBusy => "One moment...",
            { state: State.Earned } => "Wearing a title is free. You can wear one title at a time.",
            { state: State.Worn } => "Take it off and no title shows over your head. You keep the title.",
            _ when count is null => "",
            { IsConqueror: true } => "This is counted for you. Every level counts.",
            _ => "This is counted for you.",
        });
    }

    /// <summary>Null unless the server has begun to count towards it.</summary>
    (int Done, int Need)? CountOf(Entry entry)
    {
        // A deed counts as soon as its value is above 0, which is what makes its state Progress. A
        // conqueror's title must be unlocked and have at least 1 in its own share: if the server
        // says 100 and 100 belong to the titles before it, the result is null.
        if (!entry.IsConqueror) return entry.state == State.Progress ? (entry.a.value, entry.a.max) : null;
        return !entry.IsHeld && !ConqLocked(entry) && ConqProgress(entry) is { Done: >= 1 } hunted ? hunted : null;
    }

    /// <summary>
    /// The first match wins, so a conqueror's title is settled before any offer is looked at, and a
    /// running quest outranks plain progress. A locked deed without an offer reads "COMING SOON"
    /// when its goal is 1, but "NOT EARNED" when its goal is 50.
    /// </summary>
    string StateWord(Entry entry, Offer? offer) => (entry, offer) switch
    {
        ({ state: State.Worn }, _) => "WORN",
        ({ state: State.Earned }, _) => "EARNED",
        ({ IsConqueror: true }, _) => ConqLocked(entry) ? "LOCKED" : "AVAILABLE",
        (_, { alreadyRunning: true }) => "QUEST STARTED",
        ({ state: State.Progress }, _) => "IN PROGRESS",
        (_, { CanBegin: true }) => "AVAILABLE",
        (_, { alreadyDone: true }) => "QUEST DONE",
        (_, { IsRefused: true }) => "LOCKED",
        _ => ComingSoon(entry, offer) ? "COMING SOON" : "NOT EARNED",
    };

    /// <summary>Also takes away the objectives, which are added afterwards.</summary>
    void PaintState(string? name, string state, string objectivesHead)
    {
        SetPlain("lg_rite_n", name is null ? "" : Q(name));
        Set("lg_rite_v", state);
        Set("lg_rite_objk", objectivesHead);
        Need("lg_rite_state").Displayed = state.Length > 0;
        Need("lg_obj_sh").Displayed = objectivesHead.Length > 0;
        Need("lg_rite_obj").Clear();
    }

    void AddHuntObjectives(Entry entry, bool isCounting)
    {
        var (prize, (done, need)) = (PrizeFor(entry), ConqProgress(entry));
        // The creature's name appears only together with its portrait. Without one, a running
        // count still gets a plain line, and otherwise the description further down has to do.
        if (prize is not null && PortraitOf(prize) is { } face)
        {
            AddObjFace(face, isCounting ? $"{need - done:N0} more {prize.mob} to defeat."
                : entry.IsHeld ? $"{need:N0} {prize.mob} defeated." : $"{Hunt(need, prize)}.");
        }
        else if (isCounting)
        {
            AddObj($"{need - done:N0} more to defeat.");
        }
        if (ConqLocked(entry)) AddObj($"{EarnFirst(entry)} Its count carries on into this one.");
        if (!isCounting && !entry.IsHeld) AddObj(entry.Description);
    }

    void AddDeedObjectives(Entry entry)
    {
        var isCounting = entry.state == State.Progress;
        // Widened to long so that the subtraction cannot wrap, and held at 0 when the value has
        // passed the goal: 12 of 10 gives "0 more to go."
        if (isCounting) AddObj($"{Math.Max(0, (long)entry.a.max - entry.a.value):N0} more to go.");
        // While counting, an empty description is passed on as it is and AddObj drops it, so the
        // placeholder appears only when there is no count either.
        AddObj(entry.Description.Length > 0 || isCounting ? entry.Description : "COMING SOON.");
    }

    void AddObj(string text)
    {
        if (text.Length > 0) Need("lg_rite_obj").Add(L(text, "rite__obj"));
    }

    void AddObjFace(Picture face, string text)
    {
        var row = Make("quarry");
        row.Need("face").Style.BackgroundImage = face;
        row.Need<Label>("text").Plain = QelLocalize.T(text);
        Need("lg_rite_obj").Add(row);
    }

    void PaintWarning(string text, bool calm = true)
    {
        Set("lg_rite_warn", text);
        Need("lg_rite_warn").Classes.Set("rite__warn--calm", calm);
    }

    /// <summary>Without a caption it is hidden.</summary>
    void PaintWearButton(string caption, bool enabled, bool primary)
    {
        var button = Need("lg_rite_go");
        button.Displayed = caption.Length > 0;
        button.Enabled = enabled;
        // The two looks are set as opposites, so the button carries exactly one of them after each
        // paint.
        button.Classes.Set("rw-cta", primary);
        button.Classes.Set("rw-btn", !primary);
        Set("lg_rite_go_t", caption);
    }

    void RitePressed()
    {
        // The check for a held title comes first, so a press on any other title does not start a
        // wait.
        if (Selected is not { IsHeld: true } entry || !pendingWear.Begin(entry.a.id, silent: PaintSoon)) return;
        Src.Wear(entry.state == State.Worn ? 0 : entry.a.id);
        if (!CalmMotion.IsOn) QelUIFx.Flare(Need("lg_face"), QelUIFx.Ring, behind: true, new(1, 0.88f, 0.58f, 0.85f), size: 1.5f,
            riseMs: 120, holdMs: 60, fallMs: 520, spin: 18);
        QelUIAudio.Confirm();
        PaintSoon();
    }
}
