/*
 * Attaches a particle effect to each body whose "lootable" property is true, and takes it off when
 * that ends. ClientReady subscribes LootParticlesHandler with the world manager; the handler finds
 * the node by its id and passes it to Mark, which keeps the effects shown by that id.
 */
namespace Selvane;

/// <summary>Marks everything that can be looted.</summary>
[Service(ServiceStep.World)]
public sealed class SelvaneParticles : Component
{
    const string Lootable = "lootable";

    static SelvaneParticles? instance;

    readonly Dictionary<long, SceneObject> attachedLootParticles = [];
    Template? lootParticle;

    protected override void OnStarted()
    {
        if (instance is not null) return;
        instance = this;
        var settings = Resources.Load<LootParticleSettings>("Settings/LootParticleSettings");
        Log.Info($"SelvaneParticles get LootParticleSettings {settings}");
        lootParticle = settings?.lootParticle;
    }

    [Notice]
    public void ClientReady() => ClientAPI.WorldManager.ShowOnBodies(Lootable, LootParticlesHandler);

    public void LootParticlesHandler(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs args)
    {
        if (ClientAPI.GetObjectNode(args.Oid) is { } node) Mark(node);
        else SelvaneLogger.LogWarning("Loot Particles: found no object");
    }

    void Mark(SelvaneObjectNode node)
    {
        // The old effect goes first in either case, so a repeated "true" replaces it instead of
        // adding a second, and "false" leaves none.
        if (attachedLootParticles.Remove(node.Oid, out var shown)) shown.Destroy();
        if (node.CheckBooleanProperty(Lootable) && lootParticle.Live() is { } effect && node.SceneObject is { } body)
            attachedLootParticles[node.Oid] = effect.Make(body.Position, Quaternion.Identity, body);
    }
}
