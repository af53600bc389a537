namespace Qel;

/// <summary>
/// A live picture of a herald for a document. He stands far below the world, on a set that no other camera draws.
/// No played scene has it.
/// </summary>
public sealed class QelHeraldPortraitUI : Component
{
    /// <summary>How quickly he sways, in radians a second.</summary>
    const float SwayPace = 0.3f;

    /// <summary>Without it nothing is built.</summary>
    public Template? heraldPrefab;
    public string idleClip = "GM_Punk_idl";
    public int stageLayer = 6;
    public Vector3 stageOrigin = new(0, -900, 40);
    public (int Width, int Height) textureSize = (512, 512);
    public float distance = 3.1f, eyeHeight = 2.05f, lookHeight = 1.98f;
    /// <summary>In degrees.</summary>
    public float fieldOfView = 24, yaw, sway = 5;
    public Colour keyColour = new(1, 0.9f, 0.74f);
    public float keyIntensity = 2;

    SceneObject? rig, herald;
    RenderTarget? rt;
    bool showing;

    public bool IsReady => heraldPrefab is not null;

    /// <summary>Null until he is shown for the first time.</summary>
    public Texture? Texture => rt;

    public Texture? Show()
    {
        if (rig is null && heraldPrefab is not null) Build(heraldPrefab);
        if (rig is null) return null;
        rig.Active = showing = true;
        if (idleClip.Length > 0) herald?.GetInChildren<VATPlayer>(inactive: true)?.Play(idleClip, loopClip: true);
        return rt;
    }

    public void Hide()
    {
        showing = false;
        rig.Live()?.Active = false;
    }

    protected override void OnFrame()
    {
        if (showing) herald.Live()?.LocalRotation = Quaternion.About(Vector3.Up, yaw + (float)Math.Sin(SwayPace * Clock.UnscaledTime) * sway);
    }

    protected override void OnDisabled() => Hide();

    protected override void OnDestroyed()
    {
        rig.Live()?.Destroy();
        rt?.Destroy();
    }

    void Build(Template figure)
    {
        rig = new("Qel_HeraldStage") { Position = stageOrigin };
        herald = figure.Make(rig);
        herald.SetLocalPlace(Vector3.Zero, Quaternion.About(Vector3.Up, yaw));
        foreach (var part in herald.Tree()) MakeStill(part);

        var set = new PortraitSet(rig, stageLayer);
        set.AddSpot("Key", new(1.4f, 2.8f, 2.6f), aimedAt: 1.5f, angle: 75, range: 14, keyColour, keyIntensity);
        set.AddSpot("Rim", new(-1.8f, 2.4f, -1.6f), aimedAt: 1.6f, angle: 60, range: 10, new(0.6f, 0.78f, 1), intensity: 1.3f);
        rt = new(textureSize.Width, textureSize.Height, "Qel_HeraldPortrait");
        set.AddLens(new(0, eyeHeight, distance), lookHeight, fieldOfView, background: new(0.04f, 0.035f, 0.03f), rt);
    }

    /// <summary>Only the engine's own components stay on, which draw and animate him: nothing of the game may move him or bump into him.</summary>
    void MakeStill(SceneObject part)
    {
        part.Layer = stageLayer;
        foreach (var component in part.Components)
        {
            if (component is Collider || component.GetType().Assembly != typeof(Component).Assembly) component.Enabled = false;
        }
    }
}
