namespace Selvane;

/// <summary>Picks up what the player walks over, from the quality on that the settings name.</summary>
public sealed class AutoLootTrigger : Component, IRegionVisitor
{
    /// <summary>In metres.</summary>
    const float Reach = 1.5f;

    public static void AddTo(SceneObject body) => SceneObject.Build("Auto Loot", sensor =>
    {
        // The pointer has to reach what lies at the player's feet.
        sensor.Layer = Layers.IgnoreRays;
        sensor.Add<SphereCollider>(sphere => (sphere.Radius, sphere.IsTrigger) = (Reach, true));
        sensor.Add<AutoLootTrigger>();
    }, body);

    public void OnEntered(Collider other)
    {
        if (other.Get<GroundItemDisplay>() is not { Definition: { } item } drop || SelvaneSettings.Instance is not { } settings) return;
        var isPlayers = GetInParents<SelvaneNode>()?.Oid == ClientAPI.GetPlayerOid();
        var least = settings.GetGeneralSettings().autoLootGroundMinQuality;
        if (isPlayers && Rarity.OfQuality(item.quality) >= Rarity.OfQuality(least)) drop.Loot();
    }
}
