using static Qel.SkillGestures;
using static Qel.SkillLevel;
using static Qel.SkillStages;

namespace Qel;

/// <summary>
/// How each skill looks: its gesture, its element and what it shows at which stage. "content/Skills/ondara_kit_manifest.json" says
/// which ability of the server is which of them. A blow that is not cast lands 0.45 s after its start; the realm counts on that.
/// </summary>
static class SkillBook
{
    [OnLoad(StartStep.GameParts)]
    static void Offer() => Resources.AddMaker<OndaraSkillDatabase>(OndaraSkillDatabase.Path, static _ => Compile());

    static OndaraSkillDatabase Compile()
    {
        var database = new OndaraSkillDatabase
        {
            about = "The skills of the practice realm.",
            skills = [.. Blows().Concat(Spells()).Concat(Blessings()).Concat(States()).Select(sheet => sheet.Skill)],
            weaponBits = SkillWeapons.Bits(),
            weapons = SkillWeapons.All(),
            universal = [.. UniversalNames.Select(name => new UniversalFx { name = name, prefabAsset = SkillSheet.Effect(name) })],
        };
        SkillClasses.AddTo(database);
        return database;
    }

    static IEnumerable<string> UniversalNames =>
        OndaraSkillCaster.AffectionFx.Values
            .Union(["PFX_MSP", QelWingSelect.SkinAuraFx, "PFX_MSP3", "PFX_MSP4", "PFX_MSP5", "PFX_MSP6"])
            .Union([QelLevelUpFx.Fx, QelGudaTotemFx.AppearFx, QelGudaTotemFx.CallFx, QelGudaTotemFx.DespawnFx]);

    static SkillSheet[] Blows() =>
    [
        Blow(3001, "Slash", "BLOOD", Cut),
        Blow(3002, "Backhand", "BLOOD", CutBack),
        Blow(3004, "Gatebreaker", "EARTH", Smash),
        Blow(3005, "Visa Crow", "SPIRIT", Cut),
        Blow(3006, "Prapad", "HOLY", Kick),
        Blow(3008, "Azhbata", "FIRE", Smash),
        Blow(3009, "Viper's Kiss", "POISON", Stab).Leaves(13),
        new SkillSheet(3003, "Whirl", SkillTypes.Strike, "WIND", Sweep).Shows(Activate, "NOVA").Shows(Impact, "IPT"),
        // The server says how long the bow stays drawn; whoever lets go early shoots at once.
        new SkillSheet(3117, "Long Draw", SkillTypes.Bolt, "HOLY", Shot, readyMs: 300, castMs: 1).Reaches(20).Shows(Follow, "FLW").Shows(Impact, "IPT"),
    ];

    static SkillSheet[] Spells() =>
    [
        Spell(3325, "Fire Bolt", SkillTypes.Bolt, "FIRE", Hurl, 1.5f).Shows(Follow, "FLW").Leaves(10),
        Spell(3162, "Seeking Wisp", SkillTypes.HomingBolt, "SPIRIT", Hurl, 1).Shows(Follow, "FLW"),
        Spell(3111, "Frost Lance", SkillTypes.Piercing, "COLD", Hurl, 1.2f).Shows(Follow, "FLW").Leaves(11),
        Spell(3112, "Thunder Word", SkillTypes.Spell, "LT", Throw, 1.5f).Shows(Activate, "RAIN", SkillFx.OnTarget).Leaves(12),
        Spell(3110, "Rain of Sparks", SkillTypes.Spell, "FIRE", Invoke, 1.5f).Shows(Activate, "ATV").Leaves(10),
        Spell(3115, "Prabeja", SkillTypes.Spell, "WIND", Throw, 1.2f).Shows(Activate, "ATK"),
        Spell(3113, "Lullaby", SkillTypes.Spell, "SPIRIT", Throw, 1).Leaves(2020),
        Spell(3114, "Binding Reeds", SkillTypes.Spell, "EARTH", Throw, 1).Leaves(2000),
    ];

    static SkillSheet[] Blessings() =>
    [
        // Whom it heals is shown by the status that it leaves there.
        Casting(3120, "Mending Breath", SkillTypes.Spell, "HEAL", Invoke, 1.2f).For(Friend).Shows(Activate, "ATV").Leaves(3080),
        Casting(3130, "Call the Wolf", SkillTypes.Spell, "WIND", Invoke, 2).For(Self).Shows(Activate, "ATV"),
        Casting(3131, "Guda", SkillTypes.Spell, "EARTH", Invoke, 2).For(Self).Shows(Activate, "ATV"),
        Casting(3132, "Call Kudu", SkillTypes.Spell, "COLD", Invoke, 2).For(Self).Shows(Activate, "ATV"),
        Blessing(3121, "Still Water", SkillTypes.Spell, "COLD"),
        Blessing(3122, "Iron Skin", SkillTypes.Spell, "STEEL").Leaves(2560),
        Blessing(3123, "Wind at Heel", SkillTypes.Spell, "WIND").Leaves(QelWingSelect.MoveSpeedPlus),
        // Its state stage is the flash with which the shield answers a blow.
        Blessing(3102, "Mind Ward", SkillTypes.LastingState, "SPIRIT").Shows(State, "ATV").Leaves(2500),
        // What each member of the party shows is the impact of the one, and the state of the other.
        new SkillSheet(3214, "Drum of Haste", SkillTypes.Spell, "FIRE", Invoke).For(Party).Shows(Impact, "ATV", 0).Leaves(4450),
        Blessing(3241, "Song of the Gate", SkillTypes.LastingState, "HOLY").For(Party).Shows(State, "SHARDS"),
    ];

    /// <summary>No ability of the realm casts these; servers name them for the statuses that look so.</summary>
    static SkillSheet[] States() =>
    [
        Lasting(3022, "Crow's Mark", "SPIRIT", "STA"),
        Lasting(3025, "Open Guard", "BLOOD", "STA"),
        Lasting(3144, "Stone Stance", "EARTH", "SHARDS"),
        Lasting(3145, "Lamp Ward", "HOLY", "ATV"),
        Lasting(3159, "Mirror of Ice", "COLD", "SHARDS"),
        Lasting(3210, "Storm's Eye", "LT", "STA"),
        Lasting(3313, "Ember Heart", "FIRE", "STA"),
    ];

    static SkillSheet Blow(int id, string name, string element, SkillGesture gesture) =>
        new SkillSheet(id, name, SkillTypes.Strike, element, gesture).Shows(Activate, "ATK").Shows(Impact, "IPT");

    static SkillSheet Casting(int id, string name, int type, string element, SkillGesture gesture, float seconds) =>
        new SkillSheet(id, name, type, element, gesture, readyMs: 400, castMs: (int)(seconds * 1000) - 500).Shows(Ready, "RDY").Shows(Cast, "CST");

    static SkillSheet Spell(int id, string name, int type, string element, SkillGesture gesture, float seconds) =>
        Casting(id, name, type, element, gesture, seconds).Reaches(20).Shows(Impact, "IPT");

    static SkillSheet Blessing(int id, string name, int type, string element) =>
        new SkillSheet(id, name, type, element, Invoke).For(Self).Shows(Activate, "ATV");

    static SkillSheet Lasting(int id, string name, string element, string recipe) =>
        Blessing(id, name, SkillTypes.LastingState, element).Shows(State, recipe);
}
