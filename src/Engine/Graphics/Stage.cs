namespace Diya;

/// <summary>
/// A place of its own far below the world, for what windows show in 3D: the player's body, a face, an item. What stands there is a child of
/// its object. Only its own camera sees it, and only its own lamps shine on it. In documents a <see cref="StageView"/> shows it; elsewhere
/// call <see cref="Draw"/> and show the <see cref="Picture"/>.
/// </summary>
public sealed class Stage : Component
{
    /// <summary>Farther down than any world reaches, and farther from each other than their cameras see; in metres.</summary>
    const float Depth = -2400, Apart = 100;

    static readonly List<Stage?> all = [];

    Camera? camera;

    /// <summary>Looks at a person from the front, until it is told otherwise. It draws only when asked.</summary>
    public Camera Camera => camera ??= MakeCamera();

    /// <summary>Smooth edges cost little on so small a picture.</summary>
    public int Samples { get; set; } = 4;

    /// <summary>The last picture of its camera, see-through where nothing stands; null before the first time.</summary>
    public RenderTarget? Picture => Camera.Target;

    /// <summary>
    /// Whether something stands where the player's eye never comes. Such a thing is there to be looked at closely, however far away it is
    /// from the player.
    /// </summary>
    public static bool IsOn(SceneObject thing, Camera player)
    {
        const float Deep = 300;
        return !Layers.Contains(player.Mask, thing.Layer) || player.Object.Position.Y - thing.Position.Y > Deep;
    }

    /// <summary>Brings something here, with all that belongs to it. The lamps it carries shine here from now on.</summary>
    public void Add(SceneObject thing)
    {
        thing.SetParent(Object, keepWorldPlace: false);
        foreach (var part in thing.Tree())
        {
            part.Layer = Object.Layer;
            part.Get<Light>()?.Mask = Layers.Mask(Object.Layer);
        }
    }

    /// <summary>A lamp that shines on this stage alone; its place is counted from the middle of the floor.</summary>
    public Light Shine(string name, Vector3 from, Colour colour, float intensity, float range = 12) =>
        Shine(Object, name, from, colour, intensity, range);

    /// <summary>A lamp below any object that shines on its layer alone.</summary>
    public static Light Shine(SceneObject place, string name, Vector3 from, Colour colour, float intensity, float range = 12)
    {
        var lamp = new SceneObject(name, place) { LocalPosition = from, Layer = place.Layer };
        return lamp.Add<Light>(light =>
        {
            light.Colour = colour;
            light.Intensity = intensity;
            light.Range = range;
            light.Mask = Layers.Mask(place.Layer);
        });
    }

    /// <summary>Puts the camera somewhere and lets it look at something, both counted from the middle of the floor.</summary>
    public void Look(Vector3 from, Vector3 at, float fieldOfView)
    {
        Camera.Object.LocalPosition = from;
        Camera.Object.LocalRotation = Quaternion.Look(at - from);
        Camera.FieldOfView = fieldOfView;
    }

    /// <summary>Draws it now, in a picture of so many pixels.</summary>
    public void Draw(int width, int height)
    {
        Camera.FitTarget(width, height, Samples);
        Camera.DrawNow();
    }

    Camera MakeCamera()
    {
        var eye = new SceneObject("Lens", Object) { LocalPosition = new(0, 1.1f, 3.4f), LocalRotation = Quaternion.About(Vector3.Up, 180) };
        return eye.Add<Camera>(camera =>
        {
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Clear;
            camera.FieldOfView = 34;
            camera.Near = 0.05f;
            camera.Far = Apart / 2;
            camera.Mask = Layers.Mask(Object.Layer);
            camera.Air = Air.OfStages;
            camera.Enabled = false;
        });
    }

    protected internal override void OnCreated()
    {
        var place = all.IndexOf(null);
        if (place < 0)
        {
            place = all.Count;
            all.Add(null);
        }
        all[place] = this;
        Object.Position = new(place * Apart, Depth, 0);
        Object.Layer = Layers.Stage;
    }

    protected internal override void OnDestroyed()
    {
        if (all.IndexOf(this) is >= 0 and var place) all[place] = null;
        camera?.Target?.Destroy();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => all.Clear();
}
