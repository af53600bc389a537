namespace Selvane;

/// <summary>
/// One switch for a modest picture, which also puts a camera's effects aside. The player's presets do this better: no played scene has it.
/// </summary>
public sealed class GraphicsSettingsToggle : Component
{
    const int UsualLevel = 2;

    public CanvasToggle? toggle;
    public Camera? targetCamera;
    public List<Component?> scriptsToDisable = [];

    /// <summary>Those that it has switched off itself.</summary>
    readonly List<Component> resting = [];

    public void SelectTargetCamera(Camera camera, IEnumerable<Component> scripts)
    {
        Wake();
        targetCamera = camera;
        scriptsToDisable = [.. scripts];
    }

    public void OnToggleValueChanged(bool isOn)
    {
        Wake();
        if (!isOn)
        {
            Quality.Level = UsualLevel;
            return;
        }
        Quality.DetailBias = 0.6f;
        Quality.Shadows = ShadowQuality.Off;
        Quality.TextureLimit = 2;
        Quality.Samples = 1;
        Quality.ParticleRayBudget = 1;
        if (targetCamera.Live() is null) return;
        resting.AddRange(scriptsToDisable.OfType<Component>().Where(static script => script is { Destroyed: false, Enabled: true }));
        foreach (var script in resting) script.Enabled = false;
    }

    protected override void OnStarted()
    {
        if (toggle is { IsOn: true }) OnToggleValueChanged(true);
    }

    void Wake()
    {
        foreach (var script in resting) script.Live()?.Enabled = true;
        resting.Clear();
    }
}
