/*
 * Streams the effects of a map's downloaded table around the camera. Begin starts the download and
 * Unpack turns the table into keys, idle stacks and spots; OnFrame then looks once a tick,
 * arranges the scene the first time and calls Stream. Stream ranks the spots by distance, releases
 * those no longer wanted and spawns the missing ones. An effect is always either in live, under
 * the index of its spot, or switched off in the idle stack of its kind.
 */
namespace Qel;

/// <summary>
/// Keeps the nearest spots of a map's table playing. The effect of a spot that falls behind is used again for the next of its kind.
/// </summary>
public sealed class QelFieldFxDriver : Component
{
    readonly record struct Spot(int Kind, Vector3 Place, float Yaw);

    /// <summary>
    /// The holder is what gets placed and switched on or off; the instance hangs below it and
    /// carries the scale of its kind.
    /// </summary>
    sealed record Live(SceneObject Holder, SceneObject Instance);

    const int NumbersOfASpot = 5;

    readonly CappedWarning warnings = new(QelFieldFx.Tag, most: 3);
    readonly DownloadCache<Template> prefabs = new("");
    readonly Dictionary<int, Live> live = [];
    /// <summary>
    /// One place more than the limit, because FindNearest inserts first and trims afterwards.
    /// </summary>
    readonly List<(int Spot, float SquaredDistance)> wanted = new(QelFieldFx.MaxLive + 1);
    DownloadedTable<QelFieldFx.Table>? table;
    Spot[] spots = [];

    // For each kind.
    string[] keys = [];
    Stack<Live>[] idle = [];

    double next;
    bool isArranged;

    /// <param name="address">The key of the table.</param>
    public void Begin(string address) => table = new(address, $"{QelFieldFx.Tag} no table {address}", Unpack);

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < next || table is null) return;
        next = Clock.UnscaledTime + QelFieldFx.TickSeconds;
        // A table without kinds or valid spots ends here on each tick, so its moves and hides are
        // not carried out either.
        if (!table.Ready() || spots.Length == 0) return;
        try
        {
            if (!isArranged) Arrange(table.Value!);
            if (!Sight.IsLoading) Stream();
        }
        catch (Exception failure)
        {
            warnings.Write(Name, failure);
        }
    }

    protected override void OnDestroyed() => prefabs.Release();

    void Unpack(QelFieldFx.Table read)
    {
        if (read.fx.Length == 0) return;
        // "Env_Port03" becomes "QelMapFx/Env_Port03". Empty names keep their place, since the kind
        // of a spot is an index into this list, and into fx and fxScale too.
        keys = [.. read.fx.Select(static name => string.IsNullOrEmpty(name) || name.Contains('/') ? name : QelMapFx.Folder + name)];
        idle = [.. keys.Select(static _ => new Stack<Live>())];
        // Twelve numbers make two spots; the two left over are dropped, as is a row with a number
        // that is not finite.
        spots =
        [
            .. from numbers in read.spots.Chunk(NumbersOfASpot)
            where numbers.Length == NumbersOfASpot && numbers.All(float.IsFinite)
            select new Spot((int)numbers[0], new(numbers[1], numbers[2], numbers[3]), numbers[4]),
        ];
        // The table can arrive after OnDestroyed has released the cache; warming it then would
        // load templates with no release to follow.
        if (!Destroyed) prefabs.Warm(keys);
    }

    void Arrange(QelFieldFx.Table read)
    {
        // Set before the work, so that a failure below is not repeated on each tick.
        isArranged = true;
        foreach (var move in EffectTable.Rows(read.move))
            if (move.name.Length > 0 && new Vector3(move.x, move.y, move.z) is { IsFinite: true } place)
                foreach (var thing in QelFieldFx.Named(Object.Scene, move.name)) thing.Position = place;
        QelFieldFx.HideNow(Object.Scene, read.hide);
    }

    void Stream()
    {
        FindNearest();
        // Releasing comes first, so that Spawn can take up the freed effects in the same tick.
        // Dictionary allows removal while its keys are walked, but not adding.
        foreach (var spot in live.Keys)
            if (!IsWanted(spot)) Release(spot);
        foreach (var (spot, _) in wanted)
            if (!live.ContainsKey(spot)) Spawn(spot);
    }

    /// <summary>Finds the spots to play. Of two that are equally near, the earlier comes first.</summary>
    void FindNearest()
    {
        wanted.Clear();
        for (var spot = 0; spot < spots.Length; spot++)
        {
            var distance = Sight.SquaredDistance(spots[spot].Place);
            if (distance > QelFieldFx.CullDistance * QelFieldFx.CullDistance) continue;
            // Walks back past the greater distances only. With 4, 9 and 16 held, another 9 goes in
            // at index 2, behind its equal.
            var at = wanted.Count;
            while (at > 0 && wanted[at - 1].SquaredDistance > distance) at--;
            wanted.Insert(at, (spot, distance));
            if (wanted.Count > QelFieldFx.MaxLive) wanted.RemoveAt(QelFieldFx.MaxLive);
        }
    }

    bool IsWanted(int spot)
    {
        foreach (var near in wanted)
            if (near.Spot == spot) return true;
        return false;
    }

    void Spawn(int number)
    {
        var (kind, place, yaw) = spots[number];
        // A spot whose template has not arrived is not entered in live, so the next tick tries it
        // again.
        if (kind < 0 || kind >= keys.Length || prefabs.Get(keys[kind]) is not { } template) return;
        var (holder, instance) = live[number] = idle[kind].TryPop(out var used) ? used : Make(kind, template);
        holder.SetPlace(place, Quaternion.About(Vector3.Up, yaw));
        instance.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
        holder.Active = true;
        // A staged effect is started as a whole; otherwise each emitter is started by itself, as
        // the list already holds those further down.
        if (instance.Get<OndaraFxEffect>() is { } effect) new StagedPlay(table!.Value!.unitScale, Loops: true).Play(effect, holder);
        else foreach (var emitter in instance.GetAllInChildren<ParticleEmitter>(inactive: true)) emitter.Play(children: false);
    }

    Live Make(int kind, Template template)
    {
        var read = table!.Value!;
        var holder = new SceneObject("fieldfx_" + read.fx[kind], Object);
        var instance = template.Make(holder);
        // A missing or zero entry leaves the size alone. Scaling happens only when an instance is
        // made, so using it again does not multiply it twice.
        if (read.fxScale.ElementAtOrDefault(kind) is > 0 and var scale) instance.LocalScale *= scale;
        // The glow is entered under the name in the effect's definition, which may differ from the
        // name in the table, and before Spawn plays it.
        if (instance.Get<OndaraFxEffect>()?.definition?.name is { Length: > 0 } name)
            foreach (var glow in EffectTable.Rows(read.glow).Where(glow => glow.fx == read.fx[kind] && glow.gain > 0))
                OndaraFxEffect.MapModelGlowFx[name] = glow.gain;
        return new(holder, instance);
    }

    void Release(int spot)
    {
        live.Remove(spot, out var used);
        used!.Holder.Active = false;
        // The index into idle holds because Spawn lets only kinds within range into live.
        idle[spots[spot].Kind].Push(used);
    }
}
