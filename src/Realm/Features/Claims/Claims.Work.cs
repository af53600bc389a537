/*
 * Runs the timed work on pieces, building and repairing, and handles their use, damage and look.
 * Each piece has at most one Work in works, and a change of workers replaces it through Go, which
 * carries the progress over and sets a new alarm; Finish ends it when the alarm goes off. Players
 * join through Join and drop out through LeaveWork when they move too far off, die or leave.
 * Building progress is also put into Built, where null means finished, so Resume can take it up
 * again. Looks turns a piece and its work into what clients see.
 */
using System.Globalization;

namespace Realm;

// Pieces rise, are used, are hurt and are mended. All of that takes a while, and most of it somebody who stands by.
public sealed partial class Claims
{
    /// <summary>In metres: how near one has to be to work at a piece, and to hit it.</summary>
    const float Reach = 8, ArmsReach = 6;
    /// <summary>
    /// For one worker and whatever the damage; two need 2 seconds.
    /// </summary>
    const double RepairSeconds = 4;
    /// <summary>
    /// Health lost to each hit, whoever strikes.
    /// </summary>
    const int Blow = 12;
    /// <summary>
    /// Clients get these words too, as the status of a piece.
    /// </summary>
    const string Building = "BUILD", Repairing = "REPAIR";

    /// <param name="What">"BUILD" or "REPAIR".</param>
    /// <param name="Since">When the present workers began, in the realm's milliseconds, and how far it was by then.</param>
    sealed record Work(Plot Plot, Piece Piece, string What, long Total, long Done, long Since, List<Player> Workers, int Speed, Alarm? End)
    {
        /// <summary>
        /// Progress is worked out when asked for, not counted up. With 10000 of 60000 done and two
        /// workers for 5 seconds it is 20000; at speed 0 it stands still, and it does not pass the
        /// total.
        /// </summary>
        public long DoneAt(long now) => Math.Min(Total, Done + (now - Since) * Speed);
    }

    /// <summary>
    /// Work under way by the number of its piece. A record in here is not altered but replaced, so
    /// that its clock, speed and alarm agree.
    /// </summary>
    readonly Dictionary<int, Work> works = [];

    /// <summary>Goes on with work that was under way when the realm ended.</summary>
    void Resume(Plot plot, Piece piece)
    {
        // Nobody is at work yet, so a piece that needs a builder waits at its old progress until
        // somebody joins.
        if (piece.Built is { } built) Go(plot, piece, Building, DesignOf(piece).BuildTime, built, []);
    }

    void Begin(Plot plot, Piece piece, Player? builder)
    {
        Go(plot, piece, Building, DesignOf(piece).BuildTime, 0, builder is null ? [] : [builder]);
        TellAll(plot, "claim_object", Looks(plot, piece));
    }

    /// <summary>Sets the clock anew for however many are at work now. Some pieces rise by themselves.</summary>
    void Go(Plot plot, Piece piece, string what, long total, long done, List<Player> workers)
    {
        // The old alarm has to go first, or it would finish the new work too early.
        StopWork(piece);
        // A piece that rises by itself has speed 1 with no helper or one; only the second makes it
        // faster. Repairs and all other building stand still without workers.
        var speed = what == Building && !DesignOf(piece).NeedsBuilder ? Math.Max(1, workers.Count) : workers.Count;
        // In seconds: 40000 milliseconds left with two workers ring after 20. At speed 0 no alarm
        // is set, and the work waits in works.
        var end = speed == 0 ? null : World.After((total - done) / 1000.0 / speed, () => Finish(plot, piece));
        works[piece.Id] = new(plot, piece, what, total, done, Clock.Now, workers, speed, end);
        // Only building leaves a trace on the piece; a repair is known to works alone.
        if (what == Building) piece.Built = done;
    }

    /// <summary>
    /// Forgets the work but leaves Built and the health as they are. A piece without work is no
    /// error.
    /// </summary>
    void StopWork(Piece piece)
    {
        if (works.Remove(piece.Id, out var work)) work.End?.Cancel();
    }

    void Finish(Plot plot, Piece piece)
    {
        // The work may be gone, or the piece may have left the plot by the time the alarm rings.
        // It is taken out before Looks is asked, so clients see no work any more.
        if (!works.Remove(piece.Id, out var work) || !plot.Pieces.Contains(piece)) return;
        // A repair gives all the health back at its end and nothing before, so one that is broken
        // off has mended nothing.
        if (work.What == Building) piece.Built = null;
        else piece.Health = DesignOf(piece).Health;
        TellAll(plot, "claim_object", Looks(plot, piece));
    }

    /// <summary>
    /// Joins work that is under way; otherwise a damaged piece begins to be repaired.
    /// </summary>
    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "use")]
    void UsePiece(Player player, Properties request) => Join(player, request, works.ContainsKey(request.Need<int>("objectID")) ? null : Repairing);

    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "useHelp")]
    void Help(Player player, Properties request) => Join(player, request, null);

    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "useRepair")]
    void Mend(Player player, Properties request) => Join(player, request, Repairing);

    /// <param name="begins">Work that is begun if there is none; null to join in only.</param>
    void Join(Player player, Properties request, string? begins)
    {
        var plot = PlotFor(player, request, Use);
        var piece = PieceFor(plot, request);
        if (!IsWithin(player, plot, piece, Reach)) throw new Denial("You are too far away from the object");
        // Going on from DoneAt keeps what has been done so far; only the speed and the alarm
        // change.
        if (works.GetValueOrDefault(piece.Id) is { } work)
        {
            // Asking twice must not count a player as two workers.
            if (work.Workers.Contains(player)) return;
            Go(plot, piece, work.What, work.Total, work.DoneAt(Clock.Now), [.. work.Workers, player]);
        }
        else if (begins is null || piece.Health >= DesignOf(piece).Health) return;
        else Go(plot, piece, begins, (long)(RepairSeconds * 1000), 0, [player]);
        TellAll(plot, "claim_object", Looks(plot, piece));
    }

    /// <summary>
    /// Distance is checked again with each move, as Join checks it only once.
    /// </summary>
    [On] void WalkOff(Moved step) => LeaveWork(step.Player, work => !IsWithin(step.Player, work.Plot, work.Piece, Reach));
    [On] void Fall(Died death) => LeaveWork(death.Player, static _ => true);
    [On] void Depart(Departing journey) => LeaveWork(journey.Player, static _ => true);
    [On] void GoHome(Left leaving) => LeaveWork(leaving.Player, static _ => true);

    void LeaveWork(Player player, Predicate<Work> leaves)
    {
        // A copy is needed, because StopWork and Go change works inside the loop.
        foreach (var work in works.Values.Where(work => work.Workers.Contains(player) && leaves(work)).ToArray())
        {
            var plot = work.Plot;
            var piece = work.Piece;
            List<Player> left = [.. work.Workers.Where(other => other != player)];
            // A repair that nobody attends is dropped with its progress. Building is kept: it
            // waits if it needs a builder, and otherwise goes on at speed 1.
            if (work.What == Repairing && left.Count == 0) StopWork(piece);
            else Go(plot, piece, work.What, work.Total, work.DoneAt(Clock.Now), left);
            player.Tell("build_task_interrupted", new() { ["id"] = piece.Id, ["claimID"] = plot.Id });
            TellAll(plot, "claim_object", Looks(plot, piece));
        }
    }

    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "state")]
    void SetState(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Use);
        var piece = PieceFor(plot, request);
        var state = request.Need<string>("state");
        // Unfinished pieces and states that the design does not list are passed over in silence,
        // before the distance is looked at.
        if (piece.Built is not null || !DesignOf(piece).States.Contains(state)) return;
        if (!IsWithin(player, plot, piece, Reach)) throw new Denial("You are too far away from the object");
        piece.State = state;
        TellAll(plot, "update_claim_object_state", new() { ["id"] = piece.Id, ["claimID"] = plot.Id, ["state"] = state });
    }

    /// <summary>
    /// Asks for no right on the land; what can be hit is decided by the design of the piece.
    /// </summary>
    [Request("voxel.ATTACK_BUILDING_OBJECT")]
    void Attack(Player player, Properties request)
    {
        var plot = PlotFor(player, request, right: 0);
        Strike(player, plot, PieceFor(plot, request));
    }

    /// <summary>False when the words name no piece.</summary>
    /// <param name="words">The numbers of a claim and a piece.</param>
    public bool Strike(Player player, string words)
    {
        // "12 345" means piece 345 on claim 12, and further words are ignored. The numbers are
        // compared as text, so words that are no numbers simply match nothing.
        if (words.Split(' ') is not [var claim, var id, ..]) return false;
        if (PlotsAround(player).FirstOrDefault(plot => $"{plot.Id}" == claim) is not { } plot) return false;
        if (plot.Pieces.Find(piece => $"{piece.Id}" == id) is not { } piece) return false;
        // A piece that is found can still be refused here, by a Denial and not by false.
        Strike(player, plot, piece);
        return true;
    }

    void Strike(Player player, Plot plot, Piece piece)
    {
        if (!DesignOf(piece).Sheet.Flag("attackable") || Combat.IsDead(player)) throw new Denial("That cannot be attacked.");
        if (!IsWithin(player, plot, piece, ArmsReach)) throw new Denial("You are too far away from the object");
        // Before the damage, which may leave nothing to show it over.
        TellAll(plot, "combat_event", new()
        {
            ["event"] = "CombatDamage", ["caster"] = new Oid(player.Id), ["abilityID"] = -1, ["effectID"] = -1,
            ["value1"] = Blow, ["value2"] = plot.Id, ["value3"] = $"{piece.Id}", ["value4"] = "",
        });
        Hurt(plot, piece, Blow);
    }

    void Hurt(Plot plot, Piece piece, int by)
    {
        // Health may drop below zero: 30 goes to 18, 6 and -6, so the third blow of 12 brings a
        // piece down.
        piece.Health -= by;
        if (piece.Health > 0)
        {
            TellAll(plot, "claim_object", Looks(plot, piece));
            return;
        }
        // What rests on the piece goes first, while the piece is still there to find it by.
        Remove(plot, DependentsOf(plot, piece), fallen: true);
        Remove(plot, [piece], fallen: true);
        // Fallen pieces change the numbers for each category, which only the terms carry.
        TellTerms(plot);
    }

    /// <summary>
    /// Pieces are placed relative to the middle of their plot, so it has to be added before
    /// comparing with a player. The limit itself is still within reach.
    /// </summary>
    static bool IsWithin(Player player, Plot plot, Piece piece, float metres) => (plot.Middle + piece.Place - player.Place).Length <= metres;

    /// <summary>The nearest piece loses some of its health.</summary>
    [Practice("claim hurt")]
    void HurtNearest(Player player, int by = 60)
    {
        // The pairs are objects of a class, so MinBy gives null when there are no pieces, and that
        // becomes the refusal.
        var nearest = PlotsAround(player).SelectMany(static plot => plot.Pieces, static (plot, piece) => new { Plot = plot, Piece = piece })
            .MinBy(one => (one.Plot.Middle + one.Piece.Place - player.Place).Length) ?? throw new Refusal("Nothing has been built here.");
        Hurt(nearest.Plot, nearest.Piece, by);
    }

    /// <summary>The land that the player stands on is the player's own from now on.</summary>
    [Practice("claim own")]
    void TakeOver(Player player)
    {
        var plot = PlotsAround(player).FirstOrDefault(plot => Holds(plot, player.Place.OnGround)) ?? throw new Refusal("You stand on nobody's land.");
        plot.Owner = player.Id;
        plot.IsForSale = false;
        // Or land that was forfeited would be lost again at once.
        if (plot.PaidUntil < Clock.Calendar) plot.PaidUntil = Clock.Calendar.AddHours(plot.TaxHours);
        player.Inform("The land you stand on is yours.");
        TellFacts(plot);
        TellOwn(player);
    }

    /// <summary>The owner of the land that the player stands on lets the player do something there; 0 takes the right back.</summary>
    [Practice("claim right")]
    void LetIn(Player player, int right = Build)
    {
        var plot = PlotsAround(player).FirstOrDefault(plot => Holds(plot, player.Place.OnGround)) ?? throw new Refusal("You stand on nobody's land.");
        // Below Use the entry is removed, and above Manage it is cut down, so a stored right stays
        // in the range that Admit keeps to.
        if (right < Use) plot.Rights.Remove(player.Id);
        else plot.Rights[player.Id] = Math.Min(right, Manage);
        TellFacts(plot);
    }

    /// <summary>Sets when the tax of the player's own land runs out.</summary>
    [Practice("claim tax")]
    void SetTax(Player player, int hours)
    {
        foreach (var plot in Plots.Where(plot => plot.Owner == player.Id))
        {
            // Negative hours put the end into the past, which makes the tax overdue at once.
            plot.PaidUntil = Clock.Calendar.AddHours(hours);
            TellFacts(plot);
        }
        TellOwn(player);
    }

    /// <summary>Sets up a piece that stands from the beginning.</summary>
    void Raise(Plot plot, Definition entry)
    {
        var building = World.Book.Find("buildings", entry.Name) ?? throw entry.Fault("is nothing that can be built");
        // Counts from 1 in the order in which pieces were added: 1 means Pieces[0], and 0 means
        // that it rests on nothing. A support must therefore be raised before what stands on it.
        var supports = entry.Int("on");
        plot.Pieces.Add(new()
        {
            Id = (int)World.NextId(), Building = building.Id, Place = entry.Place("offset"), Turn = Turn.Facing(entry.Float("facing")),
            Parent = supports > 0 ? plot.Pieces[supports - 1].Id : -1, Health = new Design(building).Health, State = entry.Text("state"),
        });
    }

    /// <summary>A hurt one smokes.</summary>
    static string DamageOf(Piece piece, Design design) => piece.Health * 2 < design.Health ? "Buildings/Smoke" : "";

    Properties Looks(Plot plot, Piece piece)
    {
        var design = DesignOf(piece);
        var work = works.GetValueOrDefault(piece.Id);
        // A stage beyond the last one of the design shows the last, so the index cannot run over.
        var stage = design.Stages[Math.Min(piece.Stage, design.Stages.Count - 1)];
        return new(Progress(piece, design, work))
        {
            ["id"] = piece.Id, ["templateID"] = piece.Building, ["claimID"] = plot.Id, ["loc"] = piece.Place, ["orient"] = piece.Turn,
            ["gameObject"] = piece.Built is null ? stage.Model : stage.Scaffold, ["buildRun"] = work is { Speed: > 0 },
            ["attackable"] = design.Sheet.Flag("attackable"), ["repairable"] = piece.Health < design.Health,
        };
    }

    /// <summary>
    /// Shared by Looks and Condition. Times are in milliseconds and 0 without work; with three
    /// stages, fstage is true from stage 2 on, as they count from 0.
    /// </summary>
    Properties Progress(Piece piece, Design design, Work? work) => new()
    {
        ["health"] = piece.Health, ["maxHealth"] = design.Health, ["complete"] = piece.Built is null,
        ["fstage"] = piece.Stage + 1 >= design.Stages.Count, ["damage"] = DamageOf(piece, design), ["solo"] = design.Sheet.Flag("solo"),
        ["status"] = work?.What ?? "",
        ["dTime"] = 0L, ["cTime"] = work?.DoneAt(Clock.Now) ?? 0, ["tTime"] = work?.Total ?? 0, ["sTime"] = (double)(work?.Speed ?? 0),
    };

    Properties Condition(Plot plot, Piece piece)
    {
        var design = DesignOf(piece);
        // Only a finished piece with a further stage has needs, those of the next stage: at stage
        // 0 of 3 they come from Stages[1]. Otherwise the list is empty and itemCount is 0.
        var needs = piece.Built is null && piece.Stage + 1 < design.Stages.Count ? design.Stages[piece.Stage + 1].Needs : [];
        var news = new Properties(Progress(piece, design, works.GetValueOrDefault(piece.Id)))
        {
            ["id"] = piece.Id, ["claimID"] = plot.Id, ["itemCount"] = needs.Length, ["timeCompleted"] = 0L, ["timeLeft"] = 0L,
        };
        foreach (var (i, (name, count)) in needs.Index())
            (news[$"item{i}"], news[$"itemCount{i}"]) = (World.Book.Find("items", name)!.Id, (int)count);
        return news;
    }

    /// <summary>Each piece is a line of 22 fields.</summary>
    Properties Bulk(Plot plot, Piece[] pieces)
    {
        var bulk = new Properties { ["claimID"] = plot.Id, ["numObjects"] = pieces.Length };
        foreach (var (i, piece) in pieces.Index())
        {
            var looks = Looks(plot, piece);
            // The fields have no names, so their order is the format: adding, dropping or moving
            // one shifts all that follow.
            object?[] fields =
            [
                piece.Id, piece.Building, looks["gameObject"],
                Row(piece.Place.X, piece.Place.Y, piece.Place.Z), Row(piece.Turn.X, piece.Turn.Y, piece.Turn.Z, piece.Turn.W),
                piece.State, piece.Health, looks["maxHealth"], looks["complete"], "", -1, 0,
                looks["attackable"], looks["repairable"], looks["damage"], looks["solo"], looks["status"], looks["tTime"], looks["cTime"],
                looks["sTime"], looks["buildRun"], looks["dTime"],
            ];
            // Semicolons part the fields and commas the numbers within one, so the culture is
            // fixed; a decimal comma would split a number in two. A null becomes an empty field
            // and keeps its place.
            bulk[$"object_{i}"] = string.Join(';', fields.Select(static field => Convert.ToString(field, CultureInfo.InvariantCulture)));
        }
        return bulk;
    }

    /// <summary>
    /// At most five decimals and no trailing zeros: 1.5, 0 and -2.25 become "1.5,0,-2.25".
    /// </summary>
    static string Row(params ReadOnlySpan<float> numbers) =>
        string.Join(',', numbers.ToArray().Select(static number => number.ToString("0.#####", CultureInfo.InvariantCulture)));
}
