namespace Qel;

/// <summary>Lets what the player has looted be seen to fly to the character, out of a corpse or up from the ground.</summary>
public static partial class QelLootFx
{
    public const string Prefix = "QelMobFx/", TableAddress = Prefix + "Qel_DropFx";

    /// <summary>In metres: from a corpse further away nothing flies.</summary>
    public const float MaxDistance = 45;

    public const int MaxPerBurst = 6, MaxLive = 18;
    public const float Volume = 0.8f;

    /// <summary>The unit of the spiral on which things pop out, in metres.</summary>
    const float Scatter = 0.55f;

    /// <summary>In degrees. By the golden angle no two things lie behind one another, however many there are.</summary>
    const float SpiralTurn = 137.5f, SpiralJitter = 40;

    const float SecondsBetweenPops = 0.06f;
    const int GroundLayers = 1 << Layers.Default | 1 << 20 | 1 << 26 | 1 << Layers.Ground;
    const string Tag = "[QEL LootFx]";

    public static bool Enabled = true;

    static readonly CappedWarning warnings = new(Tag, most: 5);
    static readonly DownloadedTable<Table> table = new(TableAddress, $"{Tag} no table at {TableAddress}", WarmAll);
    static readonly DownloadCache<Template> prefabs = new(Prefix, Missing);
    static readonly DownloadCache<SoundClip> clips = new(Prefix, Missing);
    static readonly EffectBudget flights = new(MaxLive);

    public static bool Ready() => table.Ready();

    /// <summary>Takes over an item's own object, which flies and then goes. False when the caller has to take it away.</summary>
    public static bool FlyToPlayer(SceneObject? item, int templateId) => warnings.Guard("ground flight", () =>
    {
        if (!Enabled || item.Live() is not { } thing || !Ready() || QelSafeClient.Player?.SceneObject is not { } player) return false;
        var (_, sfx) = table.Value!.Choose(new Entry(templateId, 0));
        if (!flights.HasRoom)
        {
            PlayClip(sfx, player.Position);
            return false;
        }
        thing.Add<Flight>().Begin(player, sfx, delay: 0, fromGround: true);
        flights.Add(thing);
        return true;
    });

    /// <summary>Lets finds fly out of a corpse. Those that cannot fly are at least heard.</summary>
    public static void Burst(Vector3 corpse, IReadOnlyList<Entry> entries)
    {
        if (!Ready() || QelSafeClient.Player?.SceneObject is not { } player) return;
        var isNear = Vector3.Distance(corpse, player.Position) <= MaxDistance;
        foreach (var (i, entry) in entries.Index())
        {
            var (fx, sfx) = table.Value!.Choose(entry);
            if (isNear && i < MaxPerBurst && flights.HasRoom && prefabs.Get(fx) is { } look)
            {
                var thing = look.Make(SpotOf(i, corpse), Quaternion.About(Vector3.Up, Chance.Range(0f, 360f)));
                thing.Name = "FX_loot_" + fx;
                thing.Add<Flight>().Begin(player, sfx, SecondsBetweenPops * i, fromGround: false);
                flights.Add(thing);
            }
            else PlayClip(sfx, player.Position);
        }
    }

    static Vector3 SpotOf(int number, Vector3 corpse)
    {
        var (sin, cos) = MathF.SinCos((number * SpiralTurn + Chance.Range(0f, SpiralJitter)) * Maths.Radians);
        var spot = corpse + new Vector3(cos, 0, sin) * ((0.6f + 0.25f * number) * Scatter);
        return Physics.Ray(spot + Vector3.Up * 2, Vector3.Down, out var hit, 6, GroundLayers, triggers: false) ? hit.Point : spot;
    }

    static void PlayClip(string name, Vector3 position)
    {
        if (clips.Get(name) is not { } clip) return;
        var sound = new SceneObject("SFX_loot") { Position = position };
        sound.Add<SoundSource>(source =>
        {
            source.Clip = clip;
            source.Volume = Volume;
            source.Group = QelMobOndaraFx.Sfx();
        }).Play();
        sound.DestroyAfter(clip.Length + 0.1f);
    }

    static void WarmAll(Table read)
    {
        read.coins = EffectTable.Rows(read.coins);
        read.names = EffectTable.Rows(read.names);
        read.types = EffectTable.Rows(read.types);
        Rule[] rules = [.. read.names, .. read.types];
        prefabs.Warm([read.defaultFx, .. read.coins.Select(static heap => heap.fx), .. rules.Select(static rule => rule.fx)]);
        clips.Warm([read.defaultSfx, read.coinSfx, .. rules.Select(static rule => rule.sfx)]);
    }

    static void Missing(string key) => Log.Warning($"{Tag} missing {key}");

    static void Warn(string where, Exception failure) => warnings.Write(where, failure);
}
