/*
 * Chooses which ready veins the minimap shows, which one the chip names, and starts or stops the
 * walk to it. Refresh picks the dots and the offer a few times a second, and Place then moves them
 * with the view. A press on a dot, a tap on the chip and WalkToNearest all end in WalkToVein,
 * which records the vein and its journey. Later refreshes check that pair to see whether the walk
 * still holds.
 */
namespace Qel;

/// <summary>On mining and gathering maps: a dot for each vein that is ready, and the walk to one of them.</summary>
sealed class MinimapVeins
{
    const int VeinCap = 96;
    const float VeinHitRadius = 40, RingSize = 44;

    readonly MinimapLayer dots, ring;
    readonly VeinChip chip;
    readonly Action refreshSoon;
    readonly List<Vein> drawn = [];
    /// <summary>
    /// The goal of the walk begun here, and the vein the chip now names. During a walk both are
    /// usually set.
    /// </summary>
    Vein? walkedTo, offered;
    /// <summary>
    /// The journey that WalkToVein began. It stays set after the journey ends, so IsOn must be
    /// asked before relying on it.
    /// </summary>
    Leadership? walk;

    public MinimapVeins(Element root, Wiring wiring, Action refreshSoon)
    {
        dots = new(root.Need("mm_veins"), "mm-vein", VeinCap);
        ring = new(root.Need("mm_veins"), "mm-vring", most: 1);
        chip = new(root.Need("mm_vein"));
        this.refreshSoon = refreshSoon;
        wiring.Tap(root.Need("mm_vein"), OnVeinChip);
    }

    static IMiningGround? Ground => Door<IMiningGround>.Window is { InMiningMap: true } ground ? ground : null;

    /// <summary>Returns the height that is kept for the chip.</summary>
    public float Refresh(in MinimapView view, Vector3 player)
    {
        var ground = Ground;
        Draw(ground?.LiveVeins ?? [], view);
        // Cleared first, so that a tap on a hidden or empty chip cannot walk to a vein from an
        // earlier refresh.
        offered = null;
        if (ground is { IsBusy: false }) Offer(ground, player);
        else chip.Hide();
        // The room is kept even while the chip is hidden, so the panels docked below do not jump
        // as it comes and goes.
        return ground is null ? 0 : VeinChip.Room;
    }

    public void Place(in MinimapView view)
    {
        dots.Place(view);
        ring.Place(view);
    }

    /// <summary>False for a press beside all dots, which also ends the walk to one.</summary>
    public bool WalkToDotAt(Vector2 point, MinimapView view)
    {
        float Off(Vein vein) => Vector2.Distance(view.DiscPoint(vein.Position), point);
        walkedTo = null;
        // The hit radius is wider than a dot, so several may qualify and the closest wins. A
        // pressed dot need not pass the tests in Candidates.
        return Enumerable.Reverse(drawn).Where(vein => Off(vein) <= VeinHitRadius).MinBy(Off) is { } pressed && WalkToVein(pressed);
    }

    public bool WalkToNearest(string kind)
    {
        if (Ground is not { } ground || QelSafeClient.Player is not { Position: var player }) return false;
        return Nearest(Candidates(ground, player).Where(IsWanted), player) is { } nearest && WalkToVein(nearest);

        // Any other word, "vein" included, means ore.
        bool IsWanted(Vein vein) => kind switch
        {
            "herb" => vein.Kind == VeinKind.Herb,
            "tree" => vein.Kind == VeinKind.Tree,
            "gather" => vein.Kind != VeinKind.Ore,
            _ => vein.Kind == VeinKind.Ore,
        };
    }

    /// <summary>
    /// What may be offered unasked: inside the area, workable with what the player carries, and
    /// near enough in height to count as the same floor.
    /// </summary>
    static IEnumerable<Vein> Candidates(IMiningGround ground, Vector3 player) => ground.LiveVeins.Where(vein =>
        ground.InArea(vein, player) && (vein.Kind != VeinKind.Ore || ground.HasPickaxe)
        && MathF.Abs(vein.Position.Y - player.Y) <= ground.AutoFloorGap);

    static Vein? Nearest(IEnumerable<Vein> veins, Vector3 player) => veins.MinBy(vein => (vein.Position - player).Flat.SquaredLength);

    /// <summary>
    /// Order matters: herbs and trees are taken first, so the last two arms size ore, plain at 18
    /// by 24 and other variants larger in the same 3 to 4 shape.
    /// </summary>
    static Vector2 SizeOf(Vein vein) => (vein.Kind, IsPlain: vein.Variant == VeinVariant.Normal) switch
    {
        (VeinKind.Herb, true) => new(20, 20),
        (VeinKind.Herb, false) => new(26, 26),
        (VeinKind.Tree, _) => new(21, 24.5f),
        (_, true) => new(18, 24),
        _ => new(25, 25 * 4 / 3f),
    };

    void Draw(IReadOnlyList<Vein> live, in MinimapView view)
    {
        drawn.Clear();
        dots.Clear();
        ring.Clear();
        // Veins out of view do not count towards the cap; only added dots do.
        for (var i = 0; i < live.Count && !dots.IsFull; i++)
        {
            var vein = live[i];
            if (!view.Shows(vein.Position)) continue;
            var dot = dots.Add(vein.Position, SizeOf(vein));
            dot.Classes.Set("mm-vein--herb", vein.Kind == VeinKind.Herb);
            dot.Classes.Set("mm-vein--tree", vein.Kind == VeinKind.Tree);
            dot.Style.Tint = VeinChip.TintOf(vein.Family);
            drawn.Add(vein);
            // Compared by Id, as KeepWalkTrue does, and not by object.
            if (vein.Id == walkedTo?.Id) ring.Add(vein.Position, Vector2.One * RingSize);
        }
    }

    void Offer(IMiningGround ground, Vector3 player)
    {
        // Must come before the choice below, where a walk still under way outranks the nearest
        // candidate.
        KeepWalkTrue(ground);
        var candidates = Candidates(ground, player).ToList();
        if ((walkedTo ?? Nearest(candidates, player)) is not { } vein)
        {
            var lacksPickaxe = !ground.HasPickaxe && ground.LiveVeins.Any(ore => ore.Kind == VeinKind.Ore && ground.InArea(ore, player));
            chip.ShowEmpty(ground.InRuzize, ground.IsCamp(player), lacksPickaxe);
            return;
        }
        var distance = (vein.Position - player).Flat.Length;
        // Out of reach, the vein is offered. Within reach the player has arrived, so the walk is
        // forgotten and the chip makes way.
        if (distance > ground.Reach) chip.Show(offered = vein, distance, candidates.Count, isWalking: walkedTo is not null, ground.InRuzize);
        else
        {
            walkedTo = null;
            chip.Hide();
        }
    }

    void KeepWalkTrue(IMiningGround ground)
    {
        if (walkedTo is not { Id: var id }) return;
        // Looked up afresh by Id, so a vein that is no longer live ends the walk. If the journey
        // was already over, StopOwnWalk does nothing.
        walkedTo = walk is { IsOn: true } ? ground.LiveVeins.FirstOrDefault(vein => vein.Id == id) : null;
        if (walkedTo is null) StopOwnWalk();
    }

    void OnVeinChip()
    {
        // The same chip stops the walk that it has begun.
        Router.CountOnce();
        // Tested before offered, which is set during a walk too and would begin it again.
        if (walkedTo is not null) StopVeinWalk();
        else if (offered is not null) WalkToVein(offered);
        else if (Ground is { } ground) ground.OpenResources(ground.InRuzize ? "veins" : "herbs");
    }

    bool WalkToVein(Vein vein)
    {
        if (QelSafeClient.Player is not { } player || !QelTuning.PathOn || Journeys.Follower is null) return false;
        var side = (player.Position - vein.Position).Flat;
        // The goal lies StandOff short of the vein on the player's side: vein at x 10, player at x
        // 0 and StandOff 2 give x 8. Within 0.1 m there is no usable direction, so Forward serves.
        Journeys.WalkTo(vein.Position + (side.SquaredLength > 0.01f ? side.Normalised : Vector3.Forward) * vein.StandOff, standoff: 0);
        // Read straight after WalkTo, while the latest journey is still this one.
        walk = Journeys.Latest;
        walkedTo = vein;
        refreshSoon();
        return true;
    }

    void StopVeinWalk()
    {
        StopOwnWalk();
        walkedTo = null;
        refreshSoon();
    }

    /// <summary>The player may have chosen another goal since, which is not the chip's to end.</summary>
    void StopOwnWalk()
    {
        if (walk is { IsOn: true }) Journeys.Stop();
    }
}
