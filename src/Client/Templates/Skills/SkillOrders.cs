using static Qel.OndaraSkillCoordData;

namespace Qel;

/// <summary>The effects by which a server starts and completes a cast, and those by which it lays a status on somebody.</summary>
static class SkillOrders
{
    const string Folder = CoordinatedEffects.Folder + "Ondara/";
    const string BySkill = "STATE_";

    [OnLoad(StartStep.GameParts)]
    static void OfferStatuses() =>
        Resources.AddMaker(OndaraStatusResync.KeyPrefix, static path => Status(path[OndaraStatusResync.KeyPrefix.Length..]));

    // These two serve every skill: the order names the ability, and the manifest knows the rest.
    [Template(Folder + "Cast")] static void Cast(SceneObject root) => Fill(root, Kind.Cast);
    [Template(Folder + "Apply")] static void Apply(SceneObject root) => Fill(root, Kind.Apply);

    [Template(Folder + "SparkRain")]
    static void SparkRain(SceneObject root) => root.Add<GroundEffect>(rain =>
    {
        rain.shown = SkillSheet.Effect("FIRE_RAIN");
        rain.size = 1.5f;
    });

    /// <summary>Lights that keep watch around somebody whose skin is iron.</summary>
    [Template(StatusCompanions.ShieldCompanion)]
    static void Companion(SceneObject root) => root.Add<ParticleEmitter>(lights =>
    {
        lights.Shape = EmitterShape.Sphere;
        lights.Radius = 1.3f;
        lights.Rate = 7;
        lights.Speed = 0.1f;
        lights.Lifetime = 1.4f;
        lights.StartSize = 0.22f;
        lights.StartColour = FxElement.Holy.Main;
        lights.SizeOverLife = Curve.Linear((0, 0), (0.3f, 1), (1, 0));
    });

    /// <summary>A status is named after its universal effect, or after its skill as "STATE_3241".</summary>
    static Template? Status(string name)
    {
        if (name.StartsWith(BySkill, StringComparison.Ordinal) && int.TryParse(name[BySkill.Length..], out var skill))
            return new(name, root => Fill(root, Kind.Status, skill: skill));
        // The plainest wings have no status of their own.
        var status = name == QelWingSelect.FxBelowRidez
            ? QelWingSelect.MoveSpeedPlus
            : OndaraSkillCaster.AffectionFx.Where(look => look.Value == name).Select(look => look.Key).DefaultIfEmpty().Min();
        return status == 0 ? null : new(name, root => Fill(root, Kind.Status, status));
    }

    static void Fill(SceneObject root, Kind kind, int status = 0, int skill = 0)
    {
        root.Add<OndaraSkillCoordData>(data =>
        {
            data.kind = kind;
            data.statusEffectId = status;
            data.pcSkillId = skill;
        });
        root.Add<OndaraCoordEffect>(effect => effect.duration = 0);
    }
}
