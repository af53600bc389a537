/*
 * Handles a player's requests to build on a plot of land, and keeps the plot's list of pieces in
 * step with what was paid and what clients see. Each request finds its plot and checks the
 * player's right through PlotFor, and most then find the piece through PieceFor. Place and Move
 * test the spot with Hindrance; Move and TakeApart also gather what depends on the piece and ask
 * for a yes before it falls. Items change hands in a deal that must close before any piece
 * changes, so a failed deal leaves the land as it was. Positions come from clients in the world's
 * terms and are stored from the plot's middle.
 */
using System.Numerics;

namespace Realm;

// The pieces that stand on a plot: set up, moved, taken apart and made better.
public sealed partial class Claims
{
    /// <summary>In metres. Clients let pieces touch each other, and round on the way here.</summary>
    const float Slack = 0.02f;
    /// <summary>The claim type that goes with all others. Clients know it by its name.</summary>
    const int AnyType = 3;

    /// <summary>
    /// What is saved of a piece is its state alone; size, stages and needs are looked up through
    /// DesignOf by the Building number.
    /// </summary>
    sealed record Piece
    {
        public int Id { get; init; }
        /// <summary>One of the "buildings".</summary>
        public int Building { get; init; }
        /// <summary>The kind of item it was set up from; 0 for one that was built of materials.</summary>
        public int Plans { get; init; }
        /// <summary>Seen from the middle of the plot.</summary>
        public Place Place { get; set; }
        public Turn Turn { get; set; } = Turn.None;
        /// <summary>The piece without which it falls; -1 for none.</summary>
        public int Parent { get; set; } = -1;
        /// <summary>
        /// An index into the design's Stages, from 0. Improve raises it as soon as the materials
        /// are paid, before the work is done.
        /// </summary>
        public int Stage { get; set; }
        public string State { get; set; } = "";
        public int Health { get; set; }
        /// <summary>How long the present stage has been worked at, in milliseconds; null once it is finished.</summary>
        public long? Built { get; set; }
    }

    Design DesignOf(Piece piece) => new(World.Book.Find("buildings", piece.Building)!);

    /// <summary>
    /// Pieces whose building is no longer in the book are not counted.
    /// </summary>
    int Standing(Plot plot, int category) => plot.Pieces.Count(piece => World.Book.Find("buildings", piece.Building)?.Int("category") == category);

    Piece PieceFor(Plot plot, Properties request)
    {
        var id = request.Need<int>("objectID");
        return plot.Pieces.Find(piece => piece.Id == id) ?? throw new Denial("That is not there any more.");
    }

    [Request("voxel.PLACE_CLAIM_OBJECT")]
    void Place(Player player, Properties wish)
    {
        // Every check comes before the deal, so that a refusal costs the player nothing.
        var plot = PlotFor(player, wish, Build, "claim");
        var id = wish.Need<int>("buildObjectTemplateID");
        var item = wish.Find<Oid?>("itemOID");
        var design = new Design(World.Book.Find("buildings", id) ?? throw new Denial("Nobody knows how to build that."));
        var (place, turn) = Pose(wish);
        if (Combat.IsDead(player)) throw new Denial("The dead do not build.");
        // Land without tax is never held up. Where there is a tax, the very moment of PaidUntil
        // already counts as due.
        if (plot.Tax > 0 && plot.PaidUntil <= Clock.Calendar) throw new Denial("Nothing can be built while the land tax is due.");
        if (ObjectionTo(player, plot, design) is { } objection) throw new Denial(objection);
        if (Hindrance(plot, design, place, turn, except: null) is { } hindrance) throw new Denial(hindrance);

        var deal = Ledger.Deal();
        // Plans replace the materials of the first stage: one item is taken and nothing else.
        // GiveBack relies on the same rule when it pays back.
        var plans = item is { } wanted ? PlansFor(player, wanted.Value, id) : null;
        if (plans is not null) deal.Take(player, plans.Id, 1);
        else if (design.Sheet.Flag("from an item only")) throw new Denial("That takes plans.");
        else foreach (var (name, count) in design.Stages[0].Needs) deal.Take(player, name, count);
        if (!deal.CloseOrTell(player)) return;

        // Built starts at 0 and not null, which marks the first stage as unfinished; Improve
        // refuses the piece until it is null.
        var piece = new Piece
        {
            Id = (int)World.NextId(), Building = id, Plans = plans?.Template ?? 0,
            Place = place - plot.Middle, Turn = turn, Parent = ParentIn(plot, wish), Health = design.Health, Built = 0,
        };
        plot.Pieces.Add(piece);
        if (World.Book.Find("skills", design.Sheet.Text("skill")) is { } craft) World.Get<Skills>().Practise(player, craft);
        Begin(plot, piece, player);
        player.Tell("claim_updated", Terms(player, plot));
    }

    static (Place Place, Turn Turn) Pose(Properties wish)
    {
        var place = wish.Need<Place>("loc");
        var turn = wish.Need<Turn>("orient");
        var length = turn.X * turn.X + turn.Y * turn.Y + turn.Z * turn.Z + turn.W * turn.W;
        // A turn must have a length of 1, or the room worked out from it would be wrong. The
        // square is compared, which saves a root: (0, 0, 0, 1) gives 1 and passes, four zeros give
        // 0 and are refused.
        return MathF.Abs(length - 1) < 0.01f ? (place, turn) : throw new Denial("That object cannot be placed there");
    }

    static int ParentIn(Plot plot, Properties wish)
    {
        var parent = wish.Need<int>("parent");
        // A parent that is not on this plot becomes -1, so that no piece hangs on something
        // unknown.
        return plot.Pieces.Exists(piece => piece.Id == parent) ? parent : -1;
    }

    Item PlansFor(Player player, long item, int building)
    {
        // Only what lies in the bags counts. The client names item and building separately, so the
        // plans must be shown to lead to that very building.
        var plans = player.Belongings.Items.FirstOrDefault(owned => owned.Id == item && owned.Spot.Area == Area.Bags)
            ?? throw new Denial("You do not have that any more.");
        return Ledger.DefinitionOf(plans).Link("builds", "buildings") == building ? plans : throw new Denial("Those are other plans.");
    }

    /// <summary>The types of land on which something may be built; "Any" where its author names none.</summary>
    public static int[] TypesFor(Definition building) => building.Links("land", "claim-types") is { Length: > 0 } types ? types : [AnyType];

    string? ObjectionTo(Player player, Plot plot, Design design)
    {
        var sheet = design.Sheet;
        var category = design.Sheet.Int("category");
        var types = TypesFor(sheet);
        // AnyType fits from either side: a plot of type 3 takes every building, and a building
        // that lists 3 goes on every plot.
        if (!types.Contains(plot.Type) && !types.Contains(AnyType) && plot.Type != AnyType) return "That object cannot be placed in this Claim";
        var skill = World.Book.Find("skills", sheet.Text("skill"));
        var level = sheet.Int("skill level");
        if (skill is not null && World.Get<Skills>().CraftLevelOf(player, skill) < level) return $"That takes {skill.Name} {level}.";
        // A category that is not listed has room for 0, so nothing of it can be built. One that is
        // listed without "most" has no limit.
        var most = Data.Parts("categories").FirstOrDefault(known => known.Id == category)?.Int("most", int.MaxValue) ?? 0;
        return Standing(plot, category) >= most ? "There is no room for another one of these." : null;
    }

    /// <summary>Why a piece cannot stand somewhere.</summary>
    string? Hindrance(Plot plot, Design design, Place place, Turn turn, Piece? except)
    {
        var (min, max) = design.Room(place, turn);
        // Two opposite corners are tested, drawn in by Slack so that a piece may stand right on
        // the border. Height plays no part.
        if (!Holds(plot, new(min.X + Slack, min.Z + Slack)) || !Holds(plot, new(max.X - Slack, max.Z - Slack))) return "That is not on your land.";
        // A piece that is being moved must not be hindered by its own old place. Those that depend
        // on it still count.
        foreach (var other in plot.Pieces.Where(other => other != except))
        {
            var (low, high) = DesignOf(other).Room(plot.Middle + other.Place, other.Turn);
            // The box that both share; a side is negative where there is a gap. They collide only
            // if all three sides exceed Slack: an overlap of 0.01 on one axis is mere touching,
            // 0.1 on each is a collision.
            var common = Vector3.Min(max, high) - Vector3.Max(min, low);
            if (MathF.Min(common.X, MathF.Min(common.Y, common.Z)) > Slack) return "Something else stands there.";
        }
        return null;
    }

    /// <summary>A client has moved the piece already, so that a no has to put it back.</summary>
    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "save")]
    void Move(Player player, Properties request)
    {
        // Asks for no more than Use, because a denial in PlotFor would come before the answer that
        // puts the piece back. The right to Rebuild is checked below instead.
        var plot = PlotFor(player, request, Use);
        var piece = PieceFor(plot, request);
        var (place, turn) = Pose(request);
        var others = DependentsOf(plot, piece);
        var objection = RightOf(player, plot) < Rebuild
            ? "You may not do that on this land."
            : Hindrance(plot, DesignOf(piece), place, turn, except: piece);
        if (objection is not null)
        {
            // Sends the stored pose, which has not changed yet.
            player.Tell("move_claim_object", PoseOf(plot, piece));
            throw new Denial(objection);
        }
        if (others.Count > 0 && !request.Need<bool>("confirmed"))
        {
            // Nothing has changed so far. The client gets the wished pose back just as it sent it,
            // and has to ask again with "confirmed".
            player.Tell("move_claim_object_confirm", new(Named(plot, piece, others)) { ["loc"] = place, ["orient"] = turn });
            return;
        }
        // What depends on the piece is paid back before it is removed; if that fails, the move is
        // off.
        if (!GiveBack(player, others)) return;
        piece.Place = place - plot.Middle;
        piece.Turn = turn;
        // A piece must not be its own parent.
        piece.Parent = ParentIn(plot, request) is var parent && parent != piece.Id ? parent : -1;
        Remove(plot, others, fallen: true);
        TellAll(plot, "move_claim_object", PoseOf(plot, piece));
    }

    [Request("voxel.EDIT_CLAIM_OBJECT", "action", "convert")]
    void TakeApart(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Rebuild);
        var piece = PieceFor(plot, request);
        var others = DependentsOf(plot, piece);
        if (others.Count > 0 && !request.Need<bool>("confirmed"))
        {
            player.Tell("remove_claim_object_confirm", Named(plot, piece, others));
            return;
        }
        // One deal for the piece and all that falls with it, so that either everything is paid
        // back or nothing is taken apart.
        if (!GiveBack(player, [piece, .. others])) return;
        // Dependents go first, marked as fallen; the piece itself was taken down on purpose and is
        // not.
        Remove(plot, others, fallen: true);
        Remove(plot, [piece], fallen: false);
        player.Tell("claim_updated", Terms(player, plot));
    }

    /// <summary>One item, or as many as a client has slots. Whole stacks are offered; only what is needed is taken.</summary>
    [Request("voxel.UPGRADE_BUILDING_OBJECT")]
    void Improve(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Build);
        var piece = PieceFor(plot, request);
        var design = DesignOf(piece);
        // A stage in work must be finished first, and the last has no next: with three stages, a
        // piece at stage 2 is refused.
        if (piece.Built is not null || piece.Stage + 1 >= design.Stages.Count) throw new Denial("There is nothing to make better now.");
        var next = design.Stages[piece.Stage + 1];
        var deal = Ledger.Deal();
        foreach (var (name, count) in next.Needs) deal.Take(player, name, count);
        if (!deal.CloseOrTell(player)) return;
        piece.Stage += 1;
        piece.Built = 0;
        Begin(plot, piece, player);
        player.Tell("claim_object_info", Condition(plot, piece));
    }

    [Request("voxel.GET_CLAIM_OBJECT_INFO")]
    void Describe(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Use);
        player.Tell("claim_object_info", Condition(plot, PieceFor(plot, request)));
    }

    /// <summary>All that would fall with it, each before what it stands on.</summary>
    static List<Piece> DependentsOf(Plot plot, Piece piece)
    {
        // The list grows while the loop walks it, so children of children are found too, and
        // Contains stops a ring of parents from running on for ever. If 2 stands on 1 and 3 on 2,
        // it becomes [1, 2, 3]; without the first and reversed, that is [3, 2].
        List<Piece> falling = [piece];
        for (var i = 0; i < falling.Count; i++)
            falling.AddRange(plot.Pieces.Where(other => other.Parent == falling[i].Id && !falling.Contains(other)));
        falling.RemoveAt(0);
        falling.Reverse();
        return falling;
    }

    /// <summary>Gives the player the materials of pieces, if need be by mail.</summary>
    bool GiveBack(Player player, IEnumerable<Piece> pieces)
    {
        var deal = Ledger.Deal().OrByMail();
        foreach (var piece in pieces)
        {
            var plans = World.Book.Find("items", piece.Plans);
            if (plans is not null) deal.Give(player, plans.Name);
            // Every stage up to the present one is paid back, even if it is still in work. A piece
            // from plans gives the plans instead of stage 0: at stage 2 it returns them and the
            // materials of stages 1 and 2.
            foreach (var stage in DesignOf(piece).Stages.Take(piece.Stage + 1).Skip(plans is null ? 0 : 1))
                foreach (var (name, count) in stage.Needs) deal.Give(player, name, count);
        }
        return deal.CloseOrTell(player);
    }

    /// <param name="fallen">What carried them has gone.</param>
    void Remove(Plot plot, List<Piece> pieces, bool fallen)
    {
        // The list must not be plot.Pieces itself, which shrinks during the loop.
        foreach (var piece in pieces)
        {
            StopWork(piece);
            plot.Pieces.Remove(piece);
            TellAll(plot, "remove_claim_object", new() { ["id"] = piece.Id, ["claimID"] = plot.Id, ["dependent"] = fallen });
        }
    }

    /// <summary>
    /// The place goes out as it is stored, seen from the plot's middle, unlike the "loc" that
    /// clients send.
    /// </summary>
    static Properties PoseOf(Plot plot, Piece piece) =>
        new() { ["id"] = piece.Id, ["claimID"] = plot.Id, ["loc"] = piece.Place, ["orient"] = piece.Turn };

    static Properties Named(Plot plot, Piece piece, List<Piece> others)
    {
        var named = new Properties { ["id"] = piece.Id, ["claimID"] = plot.Id, ["num"] = others.Count };
        // The keys count from 0 to "num" - 1, in the order in which the pieces would fall.
        foreach (var (i, other) in others.Index()) named[$"chaildId{i}"] = other.Id;
        return named;
    }
}
