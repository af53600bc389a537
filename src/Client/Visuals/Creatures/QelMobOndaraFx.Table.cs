using Selvane;

namespace Qel;

// The table that says which creature and which ability has which effects.
public static partial class QelMobOndaraFx
{
    public sealed class Table
    {
        public Ability[] abilities = [];
        public Mob[] mobs = [];
        /// <summary>Effects that are to look like the skills of players.</summary>
        public string[] look = [];
        public Tex[] glowTex = [], emisTex = [];
    }

    public sealed class Ability
    {
        public int id;
        /// <summary>Seconds of the cast, where the server tells none.</summary>
        public float len;
        public Lane[] lanes = [];
    }

    public sealed class Lane
    {
        /// <summary>"activate" or "cast" on the caster, "follow" for what flies, "impact" on the target.</summary>
        public string lane = "";
        public string fx = "";
        public int where;

        public string Socket => (where % 100) switch { 1 => "Hat", 4 => "Din", 5 => "Dout", 6 => "SFX1", _ => "" };
    }

    public sealed class Mob
    {
        /// <summary>The creature's name.</summary>
        public string n = "";
        /// <summary>Its aura, its death, and its birth, which also shows where its corpse goes.</summary>
        public string always = "", die = "", born = "";
        /// <summary>For its abilities that have no row of their own.</summary>
        public Lane[] atk = [];
        /// <summary>Downloaded as soon as one of its kind is seen.</summary>
        public string[] warm = [];
    }

    public sealed class Tex
    {
        public string t = "";
        /// <summary>Its brightest level out of 255.</summary>
        public int p;
    }

    const string TableKey = Folder + "table";

    public static bool SkillLook = true;

    static readonly DownloadedTable<Table> table = new(TableKey, $"{Tag} no table at {TableKey} — mob Ondara effects are off.", Parse);
    static readonly Dictionary<int, Ability> abilities = new(256);
    static readonly Dictionary<string, Mob> mobs = new(600);

    /// <summary>Whether the table has come. It is asked for once there is a player.</summary>
    public static bool Ready() => table.Ready();

    public static string Key(string? name) => CreatureNames.Key(name);

    static Mob? MobFor(SceneObject mob) => CreatureNames.RowFor(mob, mobs);

    static void Parse(Table read)
    {
        foreach (var ability in EffectTable.Rows(read.abilities))
        {
            ability.lanes = EffectTable.Rows(ability.lanes);
            abilities[ability.id] = ability;
        }
        foreach (var mob in EffectTable.Rows(read.mobs).Where(static mob => mob.n.Length > 0))
        {
            mob.atk = EffectTable.Rows(mob.atk);
            mobs[Key(mob.n)] = mob;
        }
        if (SkillLook) HandOverLooks(read);
        SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
        Log.Info($"{Tag} table loaded: {abilities.Count} abilities, {mobs.Count} mobs, {read.look.Length} effects with the skill look.");
    }

    static void HandOverLooks(Table read)
    {
        OndaraFxEffect.SkillLookMapFx.UnionWith(read.look.Where(static name => !string.IsNullOrEmpty(name)));
        Add(read.glowTex, OndaraFxEffect.SkillGlowTextures);
        Add(read.emisTex, OndaraFxEffect.SkillEmissiveTextures);

        static void Add(Tex[] rows, Dictionary<string, int> peaks)
        {
            foreach (var row in EffectTable.Rows(rows).Where(static row => row.t.Length > 0)) peaks.TryAdd(row.t, row.p);
        }
    }
}
