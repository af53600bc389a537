/*
 * Keeps at most one glowing marker, which ShowMarker builds or moves and Expire takes away. Expire
 * has to run each frame, as nothing else here ends the marker when its time is up, its journey is
 * over or the player has arrived. Clicks use Holds to look through the marker to the ground.
 */
namespace Qel;

/// <summary>Glows on the ground where the last click leads, until the player is there or is led elsewhere.</summary>
sealed class ClickPoint
{
    public const string TemplatePath = "Qel/MobFx/UFX_PNT";

    const float Seconds = 8;
    // In metres.
    const float Arrival = 0.8f, LightHeight = 0.6f, MarkerLightRange = 3.2f;
    const float MarkerLightIntensity = 4, MarkerGlow = 2.5f;

    static readonly Colour MarkerLightColor = new(0.45f, 0.75f, 1);

    SceneObject? marker;
    double markerUntil;
    Leadership? walk;

    public bool Holds(SceneObject thing) => marker.Live()?.Holds(thing) ?? false;

    public void ShowMarker(Vector3 point)
    {
        marker = marker.Live() ?? SceneObject.Build("QelClickPoint", Build);
        marker.Position = point;
        markerUntil = Clock.UnscaledTime + Seconds;
        // The walk must have begun before this call, or the marker would be tied to an earlier
        // journey and vanish with it.
        walk = Journeys.Latest;
    }

    /// <summary>Call once a frame.</summary>
    public void Expire(SceneObject? me)
    {
        if (marker.Live() is not { } shown) return;
        // Unscaled time runs on even when game time is slowed or stopped. A marker without any
        // journey goes at once.
        if (Clock.UnscaledTime > markerUntil || walk is not { IsOn: true } || ArrivedAt(me, shown.Position)) Remove();
    }

    void Remove()
    {
        marker.Live()?.Destroy();
        marker = null;
    }

    /// <summary>
    /// Height is left out, so an offset of (0.5, 2, 0.5) measures about 0.71 and counts as arrived.
    /// </summary>
    static bool ArrivedAt(SceneObject? me, Vector3 point) => me is not null && (me.Position - point).Flat.Length < Arrival;

    static void Build(SceneObject root)
    {
        // The glow is registered before the effect plays. If the template is missing, the light
        // below still marks the spot.
        OndaraFxEffect.SkillGlowFx.Add(FxScenery.ClickPoint);
        OndaraFxEffect.SkillGlowFxIntensity[FxScenery.ClickPoint] = MarkerGlow;
        var copy = Resources.Load<Template>(TemplatePath)?.Make(root.Position, Quaternion.Identity, root);
        copy?.Get<OndaraFxEffect>()?.Play(root, loopOverride: true);

        var lamp = root.Child("QelClickLight");
        lamp.LocalPosition = Vector3.Up * LightHeight;
        lamp.Add<Light>(light =>
        {
            light.Colour = MarkerLightColor;
            light.Range = MarkerLightRange;
            light.Intensity = MarkerLightIntensity;
        });
    }
}
