/*
 * Fills the column beside the title list from the current pick, and sends the request to wear a
 * title or take it off. Paint looks the pick up in LedgerTitles, fills the hero lines and the
 * face, then goes to PaintRecord for a title of the world or to PaintFace for a mere catalogue
 * face. Both set the wear button and hand the quest button its entry, so the row that holds the
 * two buttons is decided after them. PaintState empties the objectives and therefore has to run
 * before anything adds to them. Wear holds further requests back through pendingWear until
 * LandWear is called or the wait runs out.
 */
using Selvane;
using Badge = Qel.QelTitleBadges.Badge;
using static Qel.LedgerTitles;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The column at the right: the player, the selected title with what is still to do and what it gives, and wearing it.</summary>
sealed class TitleColumn
{
    readonly Element column;
    readonly LedgerTitles titles;
    readonly TitleQuestButton quest;
    readonly Action repaint;
    readonly InFlight<int> pendingWear = new(seconds: 6);
    /// <summary>
    /// Set by Paint and read when the button is clicked, so the one handler wired in the
    /// constructor acts on whatever was painted last.
    /// </summary>
    Entry? shown;

    /// <param name="quest">Stands in the column, below all else.</param>
    public TitleColumn(Wiring wiring, Element column, LedgerTitles titles, TitleQuestButton quest, Action repaint)
    {
        this.column = column;
        this.titles = titles;
        this.quest = quest;
        this.repaint = repaint;
        wiring.Click(column.Need("lg_rite_go"), () =>
        {
            if (shown is not null) Wear(shown);
        });
    }

    /// <summary>The server has answered, or the window is opened anew: the player may wear another title.</summary>
    public void LandWear() => pendingWear.Land();

    /// <summary>
    /// Repaints the whole column from the pick and the player's present state. It keeps no earlier
    /// text, so it can be called again after any change.
    /// </summary>
    public void Paint(LedgerPick picked)
    {
        // Null when the pick matches no title. The later steps all accept that and show an empty
        // record.
        var selected = shown = titles.ById(picked.Title);
        var worn = Src.WornTitle;
        var level = QelLocalize.T(QelLevel.Text(Src.Level, upper: true));
        var guild = GuildName.Bare(Src.GuildName).ToUpperInvariant();
        column.SetPlain("lg_hero_t", worn.Length == 0 ? "NO TITLE WORN" : Q(worn));
        column.Need("lg_hero_t").Classes.Set("lg__worn--none", worn.Length == 0);
        column.Need<Label>("lg_hero_n").Plain = Src.PlayerName;
        column.Need<Label>("lg_hero_s").Plain = InWords.Joined("  ·  ", level, guild);
        // The first arm tests the face and not the state, so a picked face gives its own line even
        // though its state is null and would otherwise match the arm below.
        column.Need<Label>("lg_prev").Text = selected?.state switch
        {
            _ when picked.Face is not null => "COMING SOON - this name is not in the world yet.",
            null => "Pick a title to see it.",
            State.Worn => "You are wearing this title.",
            State.Earned => "You have this title.",
            _ => "You do not have this title yet.",
        };

        // With no title selected, the face of the worn title is shown instead. A picked catalogue
        // face goes by its badge directly, as there is no title to find it by.
        var face = picked.Face is null ? QelTitleBadges.ArtFor(selected?.a.name ?? worn) : QelTitleBadges.ArtOf(picked.Face);
        column.Need("lg_facei").Style.BackgroundImage = face;
        column.Need("lg_face").Classes.Set("lg__face--none", face is null);

        if (picked.Face is null) PaintRecord(selected);
        else PaintFace(picked.Face);
        // Reads what the wear button and the quest button were just set to, so it has to stay
        // behind both paint calls. Moved up, it would follow the previous pick.
        column.Need("lg_verbs").Displayed = column.Need("lg_rite_go").Displayed || column.Need("lg_begin").Displayed;
    }

    /// <summary>
    /// Shows a title of the world, or the empty column for null. The grant, the quest button and
    /// the wear button are painted before the null check because they too must be cleared when
    /// nothing is picked.
    /// </summary>
    void PaintRecord(Entry? entry)
    {
        PaintGrant(entry);
        quest.Paint(entry);
        // A title that is not held gives an empty caption, and PaintWearButton hides the button
        // for that.
        var caption = entry?.state switch { State.Worn => "TAKE IT OFF", State.Earned => "WEAR THIS TITLE", _ => "" };
        PaintWearButton(caption, enabled: !pendingWear.IsBusy, primary: entry?.state != State.Worn);
        if (entry is null)
        {
            PaintState(null, "", "");
            PaintWarning("");
            return;
        }
        // The count decides four things below: the heading, the state word, the form of the
        // objectives and the closing line. A count of 3 out of 10 gives STILL TO DO and "3 / 10".
        var count = CountOf(entry);
        var head = count is not null ? "STILL TO DO" : entry.IsHeld ? "HOW YOU GOT IT" : "HOW TO GET IT";
        // A need below 1 makes no sensible fraction, so the state's word stands in for it.
        var word = count is (var done, >= 1 and var need) ? $"{done:N0} / {need:N0}" : StateWord(entry, OfferFor(entry));
        PaintState(entry.a.name, word, head);
        if (entry.IsConqueror) AddHuntObjectives(entry, isCounting: count is not null);
        else AddDeedObjectives(entry);
        // A held title of a hunt that nobody describes has nothing below it.
        column.Need("lg_obj_sh").Displayed = column.Need("lg_rite_obj").Children.Count > 0;
        // The order matters: a pending request outranks the state, since the state on screen may
        // be about to change. Without a count there is nothing to explain, and the line is empty.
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

    /// <summary>A face whose title is not in the world.</summary>
    void PaintFace(Badge badge)
    {
        // Null hides the grant and its heading, so nothing remains of a title picked before. The
        // quest button is cleared in the same way at the end.
        PaintGrant(null);
        PaintState(badge.name, "COMING SOON", "THE CATALOGUE'S NOTE");
        AddObj(badge.category);
        AddObj(badge.unlock);
        AddObj("These words belong to the drawing. They are not yet a way to earn a name.");
        PaintWarning("This face was drawn for this world. The name behind it is not in the world yet, "
            + "so there is nothing here to earn, buy or wear.", calm: false);
        // The caption keeps the button in sight while it is disabled, which also keeps the row of
        // buttons displayed.
        PaintWearButton("COMING SOON", enabled: false, primary: false);
        quest.Paint(null);
    }

    /// <summary>Null unless the server has begun to count towards it.</summary>
    (int Done, int Need)? CountOf(Entry entry)
    {
        // A deed counts only in its Progress state. A hunt counts once it is unlocked, not yet
        // held and has at least one kill, so a hunt at 0 of 10 gives null and is described in full
        // instead.
        if (!entry.IsConqueror) return entry.state == State.Progress ? (entry.a.value, entry.a.max) : null;
        return !entry.IsHeld && !titles.ConqLocked(entry) && ConqProgress(entry) is { Done: >= 1 } hunted ? hunted : null;
    }

    /// <summary>
    /// The first match wins. Held states come before everything, and a conqueror is settled by its
    /// lock alone before any quest offer is looked at. For the others a running quest outranks the
    /// title's own progress, and an offer that can begin outranks a finished or refused one.
    /// </summary>
    string StateWord(Entry entry, Offer? offer) => (entry, offer) switch
    {
        ({ state: State.Worn }, _) => "WORN",
        ({ state: State.Earned }, _) => "EARNED",
        ({ IsConqueror: true }, _) => titles.ConqLocked(entry) ? "LOCKED" : "AVAILABLE",
        (_, { alreadyRunning: true }) => "QUEST STARTED",
        ({ state: State.Progress }, _) => "IN PROGRESS",
        (_, { CanBegin: true }) => "AVAILABLE",
        (_, { alreadyDone: true }) => "QUEST DONE",
        (_, { IsRefused: true }) => "LOCKED",
        _ => ComingSoon(entry, offer) ? "COMING SOON" : "NOT EARNED",
    };

    /// <summary>Shows a title's name and state. Also takes away the objectives, which are added afterwards.</summary>
    void PaintState(string? name, string state, string objectivesHead)
    {
        column.SetPlain("lg_rite_n", name is null ? "" : Q(name));
        column.Need<Label>("lg_rite_v").Text = state;
        column.Need<Label>("lg_rite_objk").Text = objectivesHead;
        column.Need("lg_rite_state").Displayed = state.Length > 0;
        column.Need("lg_obj_sh").Displayed = objectivesHead.Length > 0;
        column.Need("lg_rite_obj").Clear();
    }

    /// <summary>
    /// Builds the gifts anew on each paint. The host is emptied first, or the parts of the earlier
    /// title would stay above the new ones.
    /// </summary>
    void PaintGrant(Entry? entry)
    {
        var host = column.Need("lg_rite_grant");
        host.Clear();
        host.Displayed = column.Need("lg_grant_sh").Displayed = entry is not null;
        column.Need<Label>("lg_rite_grantk").Text = entry is null ? "" : TitleGrants.HeadOf(entry);
        if (entry is null) return;
        foreach (var part in TitleGrants.Of(entry)) host.Add(part);
    }

    /// <summary>
    /// Lists what a hunt asks for. With a prize and a portrait there is a row with the creature's
    /// face; without them, only a running count gets a line.
    /// </summary>
    void AddHuntObjectives(Entry entry, bool isCounting)
    {
        var prize = PrizeFor(entry);
        var (done, need) = ConqProgress(entry);
        if (prize is not null && PortraitOf(prize) is { } face)
        {
            // With 7 of 10 done this reads "3 more", followed by the creature's name; at 9 of 10
            // it takes the singular form without the name. A held title tells the full number, and
            // an uncounted one the whole task.
            AddObjFace(face, isCounting ? need - done == 1 ? "1 more to defeat." : $"{need - done:N0} more {prize.mob} to defeat."
                : entry.IsHeld ? $"{need:N0} {prize.mob} defeated." : $"{Hunt(need, prize)}.");
        }
        else if (isCounting)
        {
            AddObj($"{need - done:N0} more to defeat.");
        }
        if (titles.ConqLocked(entry)) AddObj($"{titles.EarnFirst(entry)} Its count carries on into this one.");
        if (!isCounting && !entry.IsHeld) AddObj(entry.Description);
    }

    void AddDeedObjectives(Entry entry)
    {
        var isCounting = entry.state == State.Progress;
        // The subtraction is done in long so that it cannot overflow an int, and a value beyond
        // the goal, such as 12 of 10, shows 0 and not -2.
        if (isCounting) AddObj($"{Math.Max(0, (long)entry.a.max - entry.a.value):N0} more to go.");
        // While a count is shown, an empty description is passed on and AddObj drops it. Without a
        // count, a line is needed to fill the place.
        AddObj(entry.Description.Length > 0 || isCounting ? entry.Description : "COMING SOON.");
    }

    void AddObj(string text)
    {
        // Adding no label for an empty text keeps the list truly empty, and PaintRecord relies on
        // that to hide the heading.
        if (text.Length == 0) return;
        column.Need("lg_rite_obj").Add(new Label { Plain = QelLocalize.T(text), IgnoresPointer = true, Classes = { "rite__obj" } });
    }

    void AddObjFace(Picture face, string text)
    {
        var row = Layout.Need("titles/quarry").CreateOne();
        row.Need("face").Style.BackgroundImage = face;
        row.Need<Label>("text").Plain = QelLocalize.T(text);
        column.Need("lg_rite_obj").Add(row);
    }

    void PaintWarning(string text, bool calm = true)
    {
        column.Need<Label>("lg_rite_warn").Text = text;
        column.Need("lg_rite_warn").Classes.Set("rite__warn--calm", calm);
    }

    /// <summary>Shows the button to wear a title; without a caption it is hidden.</summary>
    void PaintWearButton(string caption, bool enabled, bool primary)
    {
        var button = column.Need("lg_rite_go");
        button.Displayed = caption.Length > 0;
        button.Meaning = caption;
        button.Enabled = enabled;
        // The two looks exclude each other, so both classes are set every time.
        button.Classes.Set("rw-cta", primary);
        button.Classes.Set("rw-btn", !primary);
        column.Need<Label>("lg_rite_go_t").Text = caption;
    }

    /// <summary>Wears a title that is held, or takes it off.</summary>
    public void Wear(Entry entry)
    {
        // The title must be held before Begin is asked, so that a refused press does not start the
        // wait. The callback repaints when no answer comes, which frees the button again.
        if (!entry.IsHeld || !pendingWear.Begin(entry.a.id, silent: repaint)) return;
        // Id 0 asks for no title at all, which is how the worn one is taken off.
        Src.Wear(entry.state == State.Worn ? 0 : entry.a.id);
        // It ends at the edge of the face: the column would cut it there.
        if (!CalmMotion.IsOn) QelUIFx.Flare(column.Need("lg_face"), QelUIFx.Ring, behind: true, new(1, 0.88f, 0.58f, 0.85f), size: 0.65f,
            riseMs: 120, holdMs: 60, fallMs: 520, spin: 18);
        QelUIAudio.Confirm();
        // Shows the wait at once: the button goes grey and the line below asks for a moment.
        repaint();
    }
}
