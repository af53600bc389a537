namespace Selvane;

/// <summary>
/// A sign in the player's language over a place or a thing. It faces the camera, and grows with its distance so that it can be read.
/// </summary>
public sealed class SelvaneObjectText : ListeningComponent, IHangs
{
    const float OutlineWidth = 0.2f;
    const float LookSeconds = 0.2f, FadeSeconds = 0.3f;
    /// <summary>As a share of the view's height. Whoever walks beneath a sign would see its lower half at the edge of the screen.</summary>
    const float HighestInView = 0.88f;

    /// <summary>The term. One that no language knows shows nothing.</summary>
    public string textfield = "";
    /// <summary>In metres.</summary>
    public float height = 2, renderDistance = 50;
    /// <summary>At the camera and at the render distance.</summary>
    public float minFontSize = 1, maxFontSize = 5;
    public Colour textColour = new(0, 1, 0);
    public Vector3 textPosition;
    public Vector4 textMargin;

    static Material? onTop;

    SceneObject obj = null!;
    WorldText? objectText;
    Hanging? room;
    bool isBehindWalls;
    float clarity = 1;
    double looksAt;

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.UPDATE_LANGUAGE, Write);

    protected override void OnStarted()
    {
        obj = OverheadText.Child(Object, "obj");
        objectText = OverheadText.Child(obj, "ObjectText").GetOrAdd<WorldText>();
        objectText.Outline = OutlineWidth;
        // A rope or the edge of a roof would cut it into pieces.
        objectText.Material = onTop.Live() ?? (onTop = AlwaysOnTop());
        Write();
        room = new(this) { Hangs = true };
    }

    protected override void OnDestroyed() => room?.Hangs = false;

    bool IHangs.Wish(Camera camera, Hanging place)
    {
        if (!IsActive || clarity <= 0 || objectText.Live() is not { Enabled: true } label) return false;
        var middle = camera.WorldToScreen(label.Object.Position);
        if (middle.Z <= camera.Near) return false;
        var size = label.TextSize * label.Object.Scale.Y * (camera.WorldToScreen(label.Object.Position + camera.Object.Up).Y - middle.Y);
        place.Text = new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        place.Weight = Weight.Sign;
        place.Distance = middle.Z;
        return size.X > 0;
    }

    protected override void OnLateFrame()
    {
        if (objectText.Live() is not { } label || Camera.Main is not { } camera) return;
        obj.LocalPosition = Vector3.Up * height;
        label.Object.LocalPosition = textPosition;
        label.Margin = textMargin;
        var distance = Vector3.Distance(label.Object.Position, camera.Object.Position);
        label.Enabled = distance < renderDistance;
        if (!label.Enabled) return;
        Fade(label, camera);
        label.Object.Rotation = camera.Object.Rotation;
        label.Size = OverheadText.SizeAt(distance, minFontSize, maxFontSize, renderDistance);
    }

    /// <summary>Hides it behind walls: as a whole, since nothing smaller covers it.</summary>
    void Fade(WorldText label, Camera camera)
    {
        if (Clock.Time >= looksAt)
        {
            looksAt = Clock.Time + LookSeconds;
            var eye = camera.Object.Position;
            var way = label.Object.Position - camera.Object.Position;
            isBehindWalls = Physics.Ray(eye, way, out _, way.Length, 1 << Layers.Default, triggers: false);
        }
        var isHidden = isBehindWalls || camera.WorldToViewport(label.Object.Position).Y > HighestInView;
        clarity = Maths.MoveTowards(clarity, isHidden ? 0 : 1, Clock.Step / FadeSeconds);
        label.Colour = textColour.WithAlpha(textColour.A * clarity * (room?.Clarity ?? 1));
    }

    static Material AlwaysOnTop()
    {
        var material = new Material("Label");
        material.Set("_ZTest", Material.AlwaysDrawn);
        return material;
    }

    void Write()
    {
        if (Translations.Find(textfield) is { Length: > 0 } words) objectText?.Text = words;
    }
}
