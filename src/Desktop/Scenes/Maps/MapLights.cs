using static Qel.OndaraFieldEffect;

namespace Qel;

/// <summary>The field effects of a map: motes in its waygates, and at night flames on its urns and fireflies around its landmarks.</summary>
static class MapLights
{
    /// <summary>In metres. Motes are too small to be seen from as far as a flame is.</summary>
    const float MoteReach = 60;

    public static void AddTo(Scene scene, MapDescription map) => scene.Add("Field effects", root =>
    {
        foreach (var gate in map.Portals) Put(root, FxScenery.Waygate, gate.Position, When.Always).activeDistance = MoteReach;
        foreach (var mark in map.Landmarks.Where(static mark => !mark.IsMinor))
            Put(root, FxScenery.Fireflies, mark.Position, When.Night).activeDistance = MoteReach;
        foreach (var urn in map.Tokens) Put(root, FxScenery.Lamp, urn.Position + Vector3.Up * 1.6f, When.Night);
        root.Add<QelMapFxRoot>(record =>
        {
            record.map = scene.Name;
            record.placed = root.Children.Count;
        });
    });

    static OndaraFieldEffect Put(SceneObject root, string name, Vector3 place, When when)
    {
        var spot = new SceneObject(name, root) { LocalPosition = place };
        // Below the spot: an effect that does not play yet goes to its parent's place.
        Resources.Load<Template>(StagedEffects.Folder + name)!.Fill(spot.Child("Effect"));
        return spot.Add<OndaraFieldEffect>(field => (field.effectName, field.when) = (name, when));
    }
}
