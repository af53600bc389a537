/*
 * Builds hidden places for companions below a body, and the item displays that point to them.
 * HangOn makes a Pets and an Artifacts container, puts one inactive place per companion into them
 * and hands both containers to a PetArtifactDisplayManager. The display templates carry only the
 * name of a place, so display and place meet through that string alone and must spell it alike.
 */
namespace Selvane;

/// <summary>The pets and artifacts that can go at a person's side. Everybody has a sleeping place for each; its slot wakes one.</summary>
static class Pets
{
    const string LampPlace = "Artifact_LotusLamp";

    /// <summary>A rider on a spurred lion, in metres a second.</summary>
    const float FastestOwner = 18;
    /// <summary>In metres. Further back, the pet of whoever runs would be behind the camera.</summary>
    const float MostLag = 0.6f;

    /// <summary>
    /// Each name is both the resource below Creatures/ and, through PlaceOf, the name of the place:
    /// "NightCub" gives "Pet_NightCub", which the NightCub template asks for.
    /// </summary>
    static readonly string[] creatures = ["NightCub"];
    static readonly Vector3 AtHeel = new(-0.75f, 0, -0.35f), AtShoulder = new(-0.62f, 1.5f, -0.15f);

    [Template("Displays/NightCub")]
    static void NightCub(SceneObject root) => root.Add<EquipmentDisplay>(display =>
    {
        display.equipDisplayType = EquipDisplayType.ActivatedModel;
        display.modelName = PlaceOf("NightCub");
    });

    [Template("Displays/LotusLamp")]
    static void LotusLamp(SceneObject root) => root.Add<EquipmentDisplay>(display =>
    {
        display.equipDisplayType = EquipDisplayType.ActivatedModel;
        display.modelName = LampPlace;
    });

    public static void HangOn(SceneObject body)
    {
        var pets = new SceneObject("Pets", body);
        foreach (var creature in creatures)
        {
            var place = new SceneObject(PlaceOf(creature), pets) { Active = false, LocalPosition = AtHeel };
            // The pet is a child of its place, not the place itself, so PetGait can move it while
            // the place keeps its offset from the body.
            var pet = new SceneObject(creature, place);
            pet.Add<GetDownloadableModel>(model => model.directPrefab = Resources.Load<Template>("Creatures/" + creature));
            pet.Add<DownloadablePetFollower>(follower =>
            {
                follower.updateRateHz = 0;
                follower.returnSpeed = FastestOwner;
                follower.maxFollowLag = MostLag;
            });
            pet.Add<PetGait>();
        }
        var artifacts = new SceneObject("Artifacts", body);
        var lamp = new SceneObject(LampPlace, artifacts) { Active = false, LocalPosition = AtShoulder };
        lamp.Add<GetDownloadableModel>(model => model.directPrefab = Resources.Load<Template>("Models/LotusLamp"));
        lamp.Add<Hovering>();
        body.Add<PetArtifactDisplayManager>(manager =>
        {
            manager.petsContainer = pets;
            manager.artifactsContainer = artifacts;
        });
    }

    static string PlaceOf(string creature) => "Pet_" + creature;

    sealed class Hovering : Component
    {
        /// <summary>
        /// Reckoned from AtShoulder anew in each frame, so no error adds up. The height swings
        /// between 1.46 and 1.54 about every 3.7 seconds, and a full turn takes 14.4.
        /// </summary>
        protected override void OnFrame() =>
            Object.SetLocalPlace(AtShoulder + Vector3.Up * (0.04f * (float)Math.Sin(Clock.Time * 1.7)),
                Quaternion.About(Vector3.Up, (float)(Clock.Time * 25 % 360)));
    }
}
