/*
 * Draws an index for each side and hands that creature, its scale and its turn to SpawnOne. That
 * only starts the load: the base class places the creature once it has come, and the callback
 * given here then scales and turns it, binds a QelIntroMobIdle to its VATPlayer if it has one, and
 * logs the outcome. A Clear in between drops the late arrival before the callback runs.
 */
namespace Qel;

/// <summary>Lets two creatures, chosen by chance, stand at the left and the right of the login scene.</summary>
public sealed class LoginMonsterRandomSpawner : LoginSpawner
{
    public SceneObject? leftSpawn, rightSpawn;

    /// <summary>The spawn points themselves, when not set.</summary>
    public SceneObject? leftParent, rightParent;

    /// <summary>
    /// Its order rules the scales and turns below, which are looked up by the same index.
    /// </summary>
    public List<ContentReference> monsterPrefabs = [];

    /// <summary>For each of the candidates: a factor, and a turn in degrees.</summary>
    public List<float> worldScales = [], yawOffsets = [];

    public float sizeMultiplier = 1.5f;
    public bool sameMonsterOnBothSides = true;

    /// <summary>
    /// Missing, zero and negative factors count as 1: with a multiplier of 1.5, an entry of 2 gives
    /// 3 and a missing one 1.5.
    /// </summary>
    public float WorldScale(int index) => OrOne(worldScales.ElementAtOrDefault(index)) * OrOne(sizeMultiplier);
    public float YawOffset(int index) => yawOffsets.ElementAtOrDefault(index);

    public void Spawn()
    {
        Clear();
        if (monsterPrefabs.Count == 0 || leftSpawn is null || rightSpawn is null) return;
        var left = Chance.Range(0, monsterPrefabs.Count);
        // Two separate draws can still give the same creature.
        var right = sameMonsterOnBothSides ? left : Chance.Range(0, monsterPrefabs.Count);
        SpawnOne(monsterPrefabs[left], WorldScale(left), leftSpawn, leftParent, isLeft: true, YawOffset(left));
        SpawnOne(monsterPrefabs[right], WorldScale(right), rightSpawn, rightParent, isLeft: false, YawOffset(right));
    }

    public void SpawnOne(ContentReference reference, float scale, SceneObject point, SceneObject? parent, bool isLeft, float yaw)
    {
        if (!reference.IsValid) return;
        var side = isLeft ? "left" : "right";
        Fetch(reference, point, parent, $"[LoginMonsterRandomSpawner] Failed to spawn {side} monster.", monster =>
        {
            // Place has already set the turn and scale where it copies the point's, so these
            // multiply and must come after it.
            monster.LocalScale *= scale;
            monster.Rotation *= Quaternion.About(Vector3.Up, yaw);
            var vat = monster.GetInChildren<VATPlayer>(inactive: true);
            if (vat is not null)
            {
                vat.externalDrive = false;
                monster.Add<QelIntroMobIdle>().Bind(vat);
            }
            var bounds = monster.GetInChildren<Renderer>(inactive: true)?.Bounds.ToString() ?? "<no renderer>";
            Log.Info($"[LoginMonsterRandomSpawner] {side} = {monster.Name} scale={monster.Scale.X:F3} pos={monster.Position} "
                + $"vat={vat is not null} bounds={bounds}");
        });
    }

    protected override void OnStarted() => Spawn();

    static float OrOne(float factor) => factor > 0 ? factor : 1;
}
