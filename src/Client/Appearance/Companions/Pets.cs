namespace Selvane;

/// <summary>The pets that can go at a person's side. Everybody has a sleeping place for each; the slot "Pet" wakes one.</summary>
static class Pets
{
    static readonly string[] creatures = ["NightCub"];
    static readonly Vector3 AtHeel = new(-0.75f, 0, -0.35f);

    [Template("Displays/NightCub")]
    static void NightCub(SceneObject root) => root.Add<EquipmentDisplay>(display =>
        (display.equipDisplayType, display.modelName) = (EquipDisplayType.ActivatedModel, PlaceOf("NightCub")));

    public static void HangOn(SceneObject body)
    {
        var pets = new SceneObject("Pets", body);
        foreach (var creature in creatures)
        {
            var place = new SceneObject(PlaceOf(creature), pets) { Active = false, LocalPosition = AtHeel };
            place.Add<GetDownloadableModel>(model => model.directPrefab = Resources.Load<Template>("Creatures/" + creature));
            place.Add<PetGait>();
        }
        body.Add<PetArtifactDisplayManager>(manager => manager.petsContainer = pets);
    }

    static string PlaceOf(string creature) => "Pet_" + creature;
}
