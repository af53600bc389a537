using Diya.Art;

namespace Qel;

/// <summary>The player's company at the login: two beasts on the landing, lamps on the water, and the guard in the seal.</summary>
static class LoginDecor
{
    /// <summary>Bodies take their time to make, and these are only there to be seen.</summary>
    public static IEnumerable<(string Name, Action<SceneObject> Build)> Pieces => Engine.Options.Screen == ScreenKind.None ? []
        : Setup.Current == Setups.Game ? [("Fires", AddFires), ("Beasts", AddBeasts), ("Guard", AddGuard)]
        : [("Fires", AddFires), ("Beasts", AddBeasts)];

    static void AddGuard(SceneObject owner) => owner.Add<QelGuardPortraitUI>(portrait =>
    {
        portrait.guardPrefab = Resources.Load<Template>("Creatures/Stonewarden");
        portrait.distance = 3.6f;
        portrait.eyeHeight = 2.7f;
        portrait.lookHeight = 2.62f;
    });

    static void AddBeasts(SceneObject owner) => owner.Add<LoginMonsterRandomSpawner>(beasts =>
    {
        beasts.leftSpawn = Point(owner, "Left", new(-2.5f, 0, -12.4f), turn: 145);
        beasts.rightSpawn = Point(owner, "Right", new(2.5f, 0, -12.4f), turn: 215);
        beasts.monsterPrefabs = [new("Mobs/Lion"), new("Mobs/Stonewarden")];
        beasts.worldScales = [1, 0.6f];
    });

    static void AddFires(SceneObject owner) => owner.Add<DownloadableFireSpawner>(fires =>
    {
        fires.directPrefab = Resources.Load<Template>("Places/FloatingLamp");
        fires.spawnPoints = [Point(owner, "Left", new(-5, TempleTown.LakeLevel, -17)), Point(owner, "Right", new(5, TempleTown.LakeLevel, -17))];
    });

    static SceneObject Point(SceneObject owner, string name, Vector3 at, float turn = 0) =>
        new(name, owner) { LocalPosition = at, LocalAngles = new(0, turn, 0) };
}
