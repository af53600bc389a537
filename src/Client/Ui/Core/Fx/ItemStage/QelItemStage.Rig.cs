namespace Qel;

// The camera, its picture and the lamps. They are built at the first showing, with the settings of that moment.
public sealed partial class QelItemStage
{
    /// <summary>In pixels: no picture is smaller, and a change below the second is not worth a new one.</summary>
    const int SmallestSide = 64, Slack = 32;

    const float LampRange = 14;

    public int stageLayer = Layers.Stage;

    /// <summary>Stages that are alive at the same time must lie farther apart than their cameras see.</summary>
    public Vector3 stageOrigin = new(0, -1400, 40);

    public float fieldOfView = 32;

    /// <summary>Pixels of the picture for each pixel of the screen.</summary>
    public float supersample = 1.4f;

    public int maxPixelHeight = 1600;

    SceneObject? rig, dais;
    Camera? cam;
    RenderTarget? rt;
    int wantW = 1024, wantH = 1024;

    /// <summary>A factor on the lamps; above 1 there is a third one.</summary>
    public float LightBoost { get; set; } = 1;

    /// <summary>How large the element is that shows the stage, in pixels of the screen.</summary>
    public void SetViewport(int w, int h)
    {
        if (w < SmallestSide || h < SmallestSide || Math.Abs(w - wantW) < Slack && Math.Abs(h - wantH) < Slack) return;
        wantW = w;
        wantH = h;
        if (cam is null) return;
        EnsureTexture();
        Frame();
    }

    void EnsureRig()
    {
        if (rig is null)
        {
            rig = new("QelItemStage", Object) { Position = stageOrigin, Layer = stageLayer };
            cam = MakeLens();
            Shine("Key", new(1.5f, 2.1f, -2.2f), new(1, 0.94f, 0.82f), 2.1f);
            Shine("Rim", new(-1.7f, 1.2f, 2), new(0.92f, 0.74f, 0.46f), 1.5f);
            if (LightBoost > 1) Shine("Fill", new(-1.4f, 1.6f, -2.4f), new(0.86f, 0.9f, 1), 1.1f);
            dais = LoadTemplate(StandsOn)?.Make(rig);
            if (dais is not null) QelWardrobeStage.BringIntoView(dais, stageLayer);
        }
        EnsureTexture();
    }

    void Shine(string name, Vector3 from, Colour colour, float intensity) =>
        Stage.Shine(rig!, "QelItemStage" + name, from, colour, intensity * LightBoost, LampRange);

    Camera MakeLens() => new SceneObject("Lens", rig) { Layer = stageLayer }.Add<Camera>(camera =>
    {
        camera.Clear = CameraClear.Colour;
        camera.Background = Colour.Clear;
        camera.FieldOfView = fieldOfView;
        camera.Near = 0.05f;
        camera.Far = 40;
        camera.Order = -60;
        camera.Mask = Layers.Mask(stageLayer);
        camera.Air = Air.OfStages;
        camera.Enabled = false;
    });

    void EnsureTexture()
    {
        var (w, h) = StagePicture.SizeFor(wantW, wantH, supersample, maxPixelHeight);
        if (rt is not null && Math.Abs(rt.Width - w) <= Slack && Math.Abs(rt.Height - h) <= Slack) return;

        rt?.Destroy();
        cam!.Target = rt = new(w, h, "QelItemStageRT");
        if (HasModel) Raise();
    }

    void Sleep()
    {
        QelWardrobeStage.Discard(rig);
        rt?.Destroy();
        rig = null;
        dais = null;
        cam = null;
        rt = null;
        dragging = false;
    }
}
