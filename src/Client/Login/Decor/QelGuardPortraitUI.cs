using Selvane;

namespace Qel;

/// <summary>The guard who looks out of the seal while definitions are fetched, or while the player stands in the queue.</summary>
public sealed class QelGuardPortraitUI : ListeningComponent
{
    const float AuditEvery = 0.5f;
    static readonly string[] Screens = ["background", "queue-panel"];

    /// <summary>Without one the seal keeps its own look.</summary>
    public Template? guardPrefab;

    /// <summary>Where the portrait is shown, in whichever documents have such an element.</summary>
    public string elementName = "qel_guard";

    /// <summary>Seen by no other camera, and far below the scene.</summary>
    public int stageLayer = 6;
    public Vector3 stageOrigin = new(0, -900, 0);
    public (int Width, int Height) textureSize = (512, 512);

    /// <summary>Of the camera, in metres from the guard's feet.</summary>
    public float distance = 2, eyeHeight = 2.05f, lookHeight = 1.98f;

    /// <summary>In degrees. At a yaw of 0 the guard faces the camera.</summary>
    public float fieldOfView = 22, yaw, sway = 7;

    public Colour keyColour = new(1, 0.86f, 0.66f);
    public float keyIntensity = 2.2f;

    SceneObject? rig, guard;
    RenderTarget? rt;
    bool showing;

    static IEnumerable<Element> Roots => Scenes.FindComponents<Document>().Select(document => document.Root).OfType<Element>();

    protected override void Listen(Wiring wiring)
    {
        foreach (var name in new[] { EVENTS.LOADING_PREFAB_SHOW, EVENTS.LOADING_PREFAB_UPDATE, EVENTS.LOGIN_QUEUE })
            wiring.Event(name, () => SetShowing(true));
        wiring.Event(EVENTS.LOADING_PREFAB_HIDE, Audit);
        wiring.Event(EVENTS.LOGIN_RESPONSE, Audit);
        wiring.AtEnd(Every(AuditEvery, Audit, first: AuditEvery).Stop);
        wiring.AtEnd(() => SetShowing(false));
    }

    protected override void OnFrame()
    {
        if (showing) guard!.LocalAngles = new(0, yaw + sway * MathF.Sin(0.35f * Breath.Now), 0);
    }

    protected override void OnDestroyed()
    {
        rt?.Destroy();
        rig.Live()?.Destroy();
    }

    void Audit()
    {
        if (rig is not null) SetShowing(Roots.Any(WantsPortrait));
    }

    bool WantsPortrait(Element root) => root.Find(elementName) is not null && Screens.Any(name => root.Find(name) is { IsShown: true });

    /// <summary>Switched off, the stage sleeps, and the seals keep its last picture.</summary>
    void SetShowing(bool on)
    {
        if (on == showing || guardPrefab is null) return;
        showing = on;
        rig ??= SceneObject.Build("QEL_GuardStage", Build, scene: Object.Scene);
        rig.Live()?.Active = on;
        if (!on) return;
        foreach (var portrait in Roots.SelectMany(root => root.Descendants).Where(element => element.Name == elementName))
            (portrait.Style.BackgroundImage, portrait.Displayed) = (rt, true);
    }

    void Build(SceneObject stage)
    {
        stage.Position = stageOrigin;
        guard = guardPrefab!.Make(stage);
        foreach (var part in guard.Tree())
        {
            part.Layer = stageLayer;
            foreach (var component in part.Components.Where(component => component is not (Renderer or VATPlayer))) component.Enabled = false;
        }
        var set = new PortraitSet(stage, stageLayer);
        set.AddSpot("Key", new(1.6f, 2.6f, 2.4f), aimedAt: 1.2f, angle: 70, range: 12, keyColour, keyIntensity);
        set.AddSpot("Rim", new(-1.8f, 2.2f, -1.6f), aimedAt: 1.3f, angle: 60, range: 10, new(0.55f, 0.75f, 1), intensity: 1.4f);
        rt = new(textureSize.Width, textureSize.Height, "QEL_GuardPortrait");
        set.AddLens(new(0, eyeHeight, distance), lookHeight, fieldOfView, background: default, rt, Air.OfStages);
    }
}
