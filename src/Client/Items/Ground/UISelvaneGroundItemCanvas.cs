using Qel;

namespace Selvane;

/// <summary>Holds the labels of the items on the ground, beneath the HUD and every window.</summary>
public sealed class UISelvaneGroundItemCanvas : Component
{
    const int Order = 100;

    public Document? uiDocument;

    [StandsIn(Setups.Game | Setups.Documents)]
    static void Build(SceneObject owner)
    {
        WindowPanel.Show(owner, "items/ground-labels", "Ground labels", Order);
        owner.Add<UISelvaneGroundItemCanvas>();
    }

    protected override void OnStarted()
    {
        uiDocument ??= Get<Document>();
        uiDocument?.Enabled = true;
        GroundLootManager.Instance?.uiItemCanvas = uiDocument?.Root?.Find("labels");
    }

    protected override void OnDestroyed() => GroundLootManager.Instance?.uiItemCanvas = null;
}
