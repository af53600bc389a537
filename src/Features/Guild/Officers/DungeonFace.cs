/*
 * Lets the player gather a line-up for the weekly dungeon, launch it, and see who is inside during
 * a run. The line-up lives only in this client until LaunchDungeon sends it; once a run is under
 * way Paint shows the members that the server reports instead. LaunchObjection alone decides
 * whether a launch is possible, and both the button and LaunchDungeon go by it. The launch request
 * is remembered in the field launch, and TakeAnswer collects its result. ResetsIn and WritePill
 * are static because AshramRail shows the same facts.
 */
using static Qel.GuildWords;

namespace Qel;

/// <summary>The week's expedition: a lobby of eight to sixteen seats, and the run while it lasts.</summary>
sealed class DungeonFace
{
    /// <param name="Oid">0 for a seat that is free.</param>
    sealed record Seat(int Number, long Oid, string Name, string Line, bool IsAway);

    readonly NamedParts parts;
    readonly AshramDesk desk;
    /// <summary>
    /// Tracks the launch from Begin until Ended hands over the outcome; while it is busy
    /// LaunchObjection blocks a second one.
    /// </summary>
    readonly GuildRequest launch = new();
    readonly GuildLineup lineup = new();
    readonly KeyedList<int, Seat> seats;

    public DungeonFace(Wiring wiring, Element page, AshramDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        // Seats are keyed by place and not by member, so a free seat has a key as well.
        seats = new(parts["as_seats"], "ashram/seat", static seat => seat.Number, (place, seat) =>
        {
            place.Classes.Set("seat--empty", seat.Oid == 0);
            place.Classes.Set("seat--me", seat.Oid != 0 && seat.Oid == Src.PlayerOid);
            place.Classes.Set("seat--bad", seat.IsAway);
            // The empty name is tested first, because taking its first letter would throw.
            place.Need<Label>("glyph").Plain = seat.Oid == 0 || seat.Name.Length == 0 ? "" : Upper(seat.Name[..1]);
            // A free seat carries a phrase to translate, a taken one a player's name that must
            // stay as it is.
            place.Need<Label>("name").Plain = seat.Oid == 0 ? QelLocalize.T(seat.Name) : seat.Name;
            place.Need<Label>("line").Plain = QelLocalize.T(seat.Line);
        })
        {
            SelectedClass = null,
            Clicked = (seat, _) =>
            {
                if (!IsEditable) return;
                // A free seat opens the picker, while tapping a taken one toggles its member, who
                // is in the line-up already, and so frees the seat.
                if (seat.Oid == 0) OpenLobbyPicker();
                else ToggleSeat(seat.Oid);
            },
        };
        wiring.Tap(parts["as_djoin"], () => ToggleSeat(Src.PlayerOid));
        wiring.Tap(parts["as_dlaunch"], LaunchDungeon);
    }

    GuildSource Src => desk.Src;

    /// <summary>
    /// Governs taps on the seats and the join button; the launch button has the stricter
    /// LaunchObjection.
    /// </summary>
    bool IsEditable => GuildExpedition.IsOpen(Src.Dungeon) && GuildExpedition.CanLaunch;

    void ToggleSeat(long oid)
    {
        QelUIAudio.Tick();
        lineup.Toggle(oid);
        desk.PaintSoon();
    }

    public void Paint()
    {
        var dungeon = Src.Dungeon;
        var isUnderWay = dungeon.valid && GuildExpedition.IsUnderWay(dungeon);
        parts.Show("as_ddark", !dungeon.valid);
        WritePill(parts.Get<Label>("as_dpill"), dungeon);
        parts.Set("as_dname", Joined("WEEKLY DUNGEON", dungeon.valid ? Upper(dungeon.difficulty) : null));
        parts.SetPlain("as_dfacts", !dungeon.valid
            ? "Live roster and schedule arrive with the guild server update. The rail asks each time this room opens."
            : Joined(ResetsIn(dungeon), dungeon.weeklyUsed ? "1 / 1 RUN USED" : "0 / 1 RUN USED",
                dungeon.state == "LOCKED" ? "UNLOCKS AT EXAM 4" : dungeon.state, dungeon.hardUnlocked ? "SWIFT VICTORY ELIGIBLE" : null,
                dungeon.hasProgress ? $"TRASH {dungeon.trashKilled} / {dungeon.trashTotal}" : null,
                dungeon.hasProgress ? $"BOSS {dungeon.bossState}" : null,
                "NAME AND REWARD", "SERVER ASK"));
        // Rank 0 is taken out and MAHARAJA put in front, so the leader is named once and first
        // whether or not the server lists that rank. With launch ranks 0 and 1 the text is
        // MAHARAJA and then the title of rank 1.
        var ranks = dungeon.valid ? dungeon.launchRanks.Where(static rank => rank != 0).Select(Src.RankTitle) : [];
        parts.SetPlain("as_drank", Joined("LAUNCH RANK", string.Join(", ", ranks.Prepend("MAHARAJA"))));

        // Comes before the line-up is read, so that the seats, the count and the launch check
        // below all work with the same members. During a run the line-up is neither shown nor
        // trimmed.
        if (!isUnderWay) lineup.DropAbsent();
        var shown = isUnderWay ? dungeon.inOids : lineup.Picked;
        parts.Set("as_dseated",
            Joined(isUnderWay ? "IN THE DUNGEON" : "LOBBY", $"{shown.Count} SEATED", $"{GuildLineup.Least} TO {GuildLineup.Most}"));
        // Always draws the full number of places; SeatAt fills those beyond the seated members
        // with free ones.
        seats.Show(Enumerable.Range(0, GuildLineup.Most).Select(place => SeatAt(place, shown)));

        parts.Get<Button>("as_djoin").Text = lineup.Picked.Contains(Src.PlayerOid) ? "LEAVE LOBBY" : "SEAT YOURSELF";
        parts["as_djoin"].Enabled = IsEditable;
        var objection = LaunchObjection(dungeon);
        parts.Set("as_dwhy", objection ?? Joined("READY", $"{lineup.Picked.Count} / {GuildLineup.Most}"));
        parts["as_dlaunch"].Enabled = objection is null;
    }

    Seat SeatAt(int place, IReadOnlyList<long> shown)
    {
        // Places count from 0. With a minimum of 8 and three members seated, places 3 to 7 read
        // OPEN SEAT and those from 8 on OPTIONAL.
        if (place >= shown.Count) return new(place, 0, place < GuildLineup.Least ? "OPEN SEAT" : "OPTIONAL", "", IsAway: false);
        var oid = shown[place];
        // Someone missing from the roster still takes up the seat, shown by number and not marked
        // as away, since no status is known.
        return Src.Member(oid) is { } member
            ? new(place, oid, member.name, Joined(Src.RankTitle(member.rank), LevelText(member.level)), member.status < 1)
            : new(place, oid, $"OID {oid}", "", IsAway: false);
    }

    /// <summary>Why the expedition cannot start; null when it can.</summary>
    string? LaunchObjection(QelDungeonState dungeon) =>
        !dungeon.valid ? "DARK UNTIL SERVER FLAGS ON"
        : dungeon.state == "LOCKED" ? "UNLOCKS AT EXAM 4"
        : dungeon.state == "RUNNING" ? "EXPEDITION IN PROGRESS"
        : GuildExpedition.IsUnderWay(dungeon) ? "DUNGEON CLEARED"
        : dungeon.weeklyUsed ? "THIS WEEK'S RUN IS USED"
        : !GuildExpedition.CanLaunch ? "NO LAUNCH PERMISSION FOR YOUR RANK"
        : launch.IsBusy ? "CONFIRMING EXPEDITION..."
        : !lineup.IsEnough ? Joined($"{lineup.Picked.Count} OF {GuildLineup.Least} SEATED", "LAUNCH WAITS FOR EIGHT")
        : null;

    /// <summary>
    /// Taps on rows act at once, so the confirm callback has nothing to do but return true and
    /// close the sheet. The rows are built again at each paint, which is how SEATED follows the
    /// line-up.
    /// </summary>
    void OpenLobbyPicker() => desk.Sheet.Show(new("SEAT A MEMBER",
        "Online members only; the server re-checks every seat at launch.", AshramSheet.Done, static () => true)
    {
        Empty = "Nobody else is online.",
        Rows = () => GuildLineup.OnlineMembers.Select(member =>
        {
            var oid = member.oid.ToLong();
            var isSeated = lineup.Picked.Contains(oid);
            // Keyed by the member's number, which keeps two rows apart even if their names look
            // alike.
            return new SheetRow($"{oid}", member.name, Joined(Src.RankTitle(member.rank), LevelText(member.level)))
            {
                Value = isSeated ? "SEATED" : "", IsOn = isSeated, Pick = () => ToggleSeat(oid),
            };
        }),
    });

    void LaunchDungeon()
    {
        // Checked again on the tap, because the state may have changed since the button was
        // painted.
        if (LaunchObjection(Src.Dungeon) is not null) return;
        // A copy, so that the members sent are the ones counted in the question even if the
        // line-up changes while it is open.
        long[] seated = [.. lineup.Picked];
        desk.Ask("LAUNCH THE WEEKLY DUNGEON?", $"Send {seated.Length} seated members into the weekly dungeon now.",
            "The server validates every seat and this week's remaining attempt. It spends the week's run.", "LAUNCH", () =>
            {
                if (launch.Begin((_, uuid) => Src.Launch(uuid, seated))) desk.Say("Confirming the expedition...");
                desk.PaintSoon();
            });
    }

    public void TakeAnswer()
    {
        // Nothing happens until the request has ended. It can end without an answer; start is then
        // null, and Tell reports the silence.
        if (!launch.Ended(out var start)) return;
        // Only a confirmed launch empties the line-up; after a refusal the player can adjust it
        // and try again.
        if (start?.Outcome == "LAUNCHED") lineup.Clear();
        desk.Tell(start, start?.Outcome == "LAUNCHED" ? "Expedition confirmed - entering the dungeon." : null,
            static answer => GuildExpedition.RejectText(answer.RejectKey, answer.BadNames));
    }

    public static string ResetsIn(QelDungeonState dungeon) => "RESETS IN " + Upper(GuildExpedition.TimeToReset(dungeon));

    /// <summary>Shows how the week stands.</summary>
    public static void WritePill(Label pill, QelDungeonState dungeon)
    {
        pill.Plain = QelLocalize.T(dungeon.valid ? dungeon.state : "DARK");
        // Idle and running light the pill and cleared turns it gold; LOCKED and an invalid state
        // get neither class.
        pill.Classes.Set("k-pip--on", dungeon is { valid: true, state: "IDLE" or "RUNNING" });
        pill.Classes.Set("k-pip--gold", dungeon is { valid: true, state: "CLEARED" });
    }
}
