namespace Qel;

/// <summary>A set far below the scene, where one figure stands for a picture. Only the set's own lens sees its layer.</summary>
sealed class PortraitSet
{
    readonly SceneObject set;
    readonly int layer;

    public PortraitSet(SceneObject set, int layer)
    {
        this.set = set;
        this.layer = layer;
        foreach (var other in Scenes.FindComponents<Camera>(inactive: true)) other.Mask &= ~Layers.Mask(layer);
    }

    /// <param name="from">In metres from the figure's feet.</param>
    /// <param name="aimedAt">So many metres above them.</param>
    public void AddSpot(string name, Vector3 from, float aimedAt, float angle, float range, Colour colour, float intensity) =>
        Aim(name, from, aimedAt).Add<Light>(light =>
        {
            light.Shape = LightShape.Spot;
            light.Angle = angle;
            light.Range = range;
            light.Colour = colour;
            light.Intensity = intensity;
            light.Mask = Layers.Mask(layer);
        });

    /// <inheritdoc cref="AddSpot"/>
    public void AddLens(Vector3 from, float aimedAt, float fieldOfView, Colour background, RenderTarget target, Air? air = null) =>
        Aim("Lens", from, aimedAt).Add<Camera>(lens =>
        {
            lens.FieldOfView = fieldOfView;
            lens.Near = 0.2f;
            lens.Far = 30;
            lens.Order = -50;
            lens.Clear = CameraClear.Colour;
            lens.Background = background;
            lens.Air = air;
            lens.Mask = Layers.Mask(layer);
            lens.Target = target;
        });

    SceneObject Aim(string name, Vector3 from, float aimedAt) =>
        new(name, set) { LocalPosition = from, LocalRotation = Quaternion.Look(Vector3.Up * aimedAt - from) };
}
