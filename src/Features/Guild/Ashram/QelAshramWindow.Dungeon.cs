/*
 * Paints the weekly dungeon's room and lets a permitted player fill and launch a lobby.
 * BuildDungeon must run before PaintDungeon, as it creates the seat list that the latter fills.
 * Before a run the seats come from lineup, which is only the local choice; during one they come
 * from the server's inOids. Clicks change lineup through ToggleSeat and ask for a repaint.
 * LaunchObjection decides both whether the launch button is on and whether LaunchDungeon goes
 * ahead, and its text tells the player why not.
 */
namespace Qel;

// The week's expedition: a lobby of eight to sixteen seats, and the run while it lasts.
public sealed partial class QelAshramWindow
{
    /// <param name="Oid">0 for a seat that is free.</param>
    sealed record Seat(int Number, long Oid, string Name, string Line, bool IsAway);

    /// <summary>
    /// The lobby as picked on this client. Its members reach the server only with the launch.
    /// </summary>
    readonly GuildLineup lineup = new();
    /// <summary>
    /// Keyed by the seat's place, counted from 0, so a place keeps its element when another member
    /// moves into it.
    /// </summary>
    KeyedList<int, Seat> seats = null!;

    void BuildDungeon(Wiring wiring)
    {
        seats = new(parts["as_seats"], "ashram/seat", static seat => seat.Number, static (place, seat) =>
        {
            place.Classes.Set("seat--empty", seat.Oid == 0);
            // The test for 0 keeps free seats from being marked as the player's own should
            // PlayerOid be 0.
            place.Classes.Set("seat--me", seat.Oid != 0 && seat.Oid == Src.PlayerOid);
            place.Classes.Set("seat--bad", seat.IsAway);
            // The length is checked first because taking the first letter of an empty name would
            // throw.
            place.Need<Label>("glyph").Plain = seat.Oid == 0 || seat.Name.Length == 0 ? "" : Upper(seat.Name[..1]);
            // A free seat carries a label such as "OPEN SEAT" in Name, which is translated; a
            // member's name is shown as it is.
            place.Need<Label>("name").Plain = seat.Oid == 0 ? QelLocalize.T(seat.Name) : seat.Name;
            place.Need<Label>("line").Plain = QelLocalize.T(seat.Line);
        })
        {
            SelectedClass = null,
            Clicked = (seat, _) =>
            {
                // Asked at each click, since the rank or the dungeon's state may have changed
                // after the list was built.
                if (!IsEditable) return;
                if (seat.Oid == 0) OpenLobbyPicker();
                else ToggleSeat(seat.Oid);
            },
        };
        wiring.Tap(parts["as_djoin"], () => ToggleSeat(Src.PlayerOid));
        wiring.Tap(parts["as_dlaunch"], LaunchDungeon);
    }

    static bool IsEditable => GuildExpedition.IsOpen(Src.Dungeon) && GuildExpedition.CanLaunch;

    void ToggleSeat(long oid)
    {
        QelUIAudio.Tick();
        lineup.Toggle(oid);
        PaintSoon();
    }

    void PaintDungeon()
    {
        var dungeon = Src.Dungeon;
        // Forget clears valid but leaves the old state text, so valid has to be asked first.
        var isUnderWay = dungeon.valid && GuildExpedition.IsUnderWay(dungeon);
        parts.Show("as_ddark", !dungeon.valid);
        WritePill("as_dpill", dungeon);
        parts.Write("as_dname", Joined("WEEKLY DUNGEON", dungeon.valid ? Upper(dungeon.difficulty) : null));
        parts.WritePlain("as_dfacts", !dungeon.valid
            ? "Live roster and schedule arrive with the guild server update. The rail asks each time this room opens."
            : Joined(ResetsIn(dungeon), dungeon.weeklyUsed ? "1 / 1 RUN USED" : "0 / 1 RUN USED",
                dungeon.state == "LOCKED" ? "UNLOCKS AT EXAM 4" : dungeon.state, dungeon.hardUnlocked ? "SWIFT VICTORY ELIGIBLE" : null,
                dungeon.hasProgress ? $"TRASH {dungeon.trashKilled} / {dungeon.trashTotal}" : null,
                dungeon.hasProgress ? $"BOSS {dungeon.bossState}" : null,
                "NAME AND REWARD", "SERVER ASK"));
        // Rank 0 is left out and "MAHARAJA" put in front, so the line names someone even before
        // the server has replied.
        var ranks = dungeon.valid ? dungeon.launchRanks.Where(static rank => rank != 0).Select(RankName) : [];
        parts.WritePlain("as_drank", Joined("LAUNCH RANK", string.Join(", ", ranks.Prepend("MAHARAJA"))));

        // Must come before Picked is read below, so that the seats, the count and the objection
        // agree. During a run the lineup is left alone.
        if (!isUnderWay) lineup.DropAbsent();
        var shown = isUnderWay ? dungeon.inOids : lineup.Picked;
        parts.Write("as_dseated",
            Joined(isUnderWay ? "IN THE DUNGEON" : "LOBBY", $"{shown.Count} SEATED", $"{GuildLineup.Least} TO {GuildLineup.Most}"));
        // Shows a seat for every place up to Most. With 3 picked and a Least of 8, places 0 to 2
        // hold members, 3 to 7 read "OPEN SEAT" and the rest "OPTIONAL".
        seats.Show(Enumerable.Range(0, GuildLineup.Most).Select(place => SeatAt(place, shown)));

        parts.Get<Button>("as_djoin").Text = lineup.Picked.Contains(Src.PlayerOid) ? "LEAVE LOBBY" : "SEAT YOURSELF";
        parts["as_djoin"].Enabled = IsEditable;
        var objection = LaunchObjection(dungeon);
        parts.Write("as_dwhy", objection ?? Joined("READY", $"{lineup.Picked.Count} / {GuildLineup.Most}"));
        parts["as_dlaunch"].Enabled = objection is null;
    }

    static Seat SeatAt(int place, IReadOnlyList<long> shown)
    {
        if (place >= shown.Count) return new(place, 0, place < GuildLineup.Least ? "OPEN SEAT" : "OPTIONAL", "", IsAway: false);
        var oid = shown[place];
        // An oid that the roster doesn't know still gets its seat, under its number and not marked
        // as away.
        return Src.Member(oid) is { } member
            ? new(place, oid, member.name, Joined(RankName(member.rank), LevelText(member.level)), member.status < 1)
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
    /// Rows is a function, so "SEATED" is worked out from lineup each time the rows are made.
    /// Picking a seated member again takes the seat back.
    /// </summary>
    void OpenLobbyPicker() => Show(new("SEAT A MEMBER",
        "Online members only; the server re-checks every seat at launch.", Done, static () => true)
    {
        Empty = "Nobody else is online.",
        Rows = () => GuildLineup.OnlineMembers.Select(member =>
        {
            var oid = member.oid.ToLong();
            var isSeated = lineup.Picked.Contains(oid);
            return new SheetRow($"{oid}", member.name, Joined(RankName(member.rank), LevelText(member.level)))
            {
                Value = isSeated ? "SEATED" : "", IsOn = isSeated, Pick = () => ToggleSeat(oid),
            };
        }),
    });

    void LaunchDungeon()
    {
        // Asked again on the tap, as things may have changed since the button was last painted.
        if (LaunchObjection(Src.Dungeon) is not null) return;
        // A copy, so that the number in the question and the members sent stay the same if the
        // lineup changes while the question is open.
        long[] seated = [.. lineup.Picked];
        Ask("LAUNCH THE WEEKLY DUNGEON?", $"Send {seated.Length} seated members into the weekly dungeon now.",
            "The server validates every seat and this week's remaining attempt. It spends the week's run.", "LAUNCH", () =>
            {
                // Begin supplies the fresh uuid and returns false if a request is already in
                // flight, in which case nothing is said. The repaint lets the busy state show on
                // the button.
                if (launch.Begin((_, uuid) => Src.Launch(uuid, seated))) Say("Confirming the expedition...");
                PaintSoon();
            });
    }
}
