namespace Diya;

public enum LightShape { Sun, Point, Spot }

/// <summary>
/// A source of light. The strongest sun lights everything along its forward direction; of points and spots, the four that matter most touch
/// an object.
/// </summary>
public sealed class Light : Component
{
    internal static readonly List<Light> All = [];

    public LightShape Shape { get; set; } = LightShape.Point;
    public Colour Colour { get; set; } = Colour.White;
    public float Intensity { get; set; } = 1;
    /// <summary>In metres; light of points and spots ends there.</summary>
    public float Range { get; set; } = 10;
    /// <summary>How much it wavers like a flame, 0 to 1.</summary>
    public float Flicker { get; set; }
    /// <summary>The whole opening of a spot, in degrees.</summary>
    public float Angle { get; set; } = 30;
    /// <summary>Whether things stand in its way, where the player has shadows on. Only that of the strongest sun is asked for.</summary>
    public bool ThrowsShadows { get; set; } = true;
    /// <summary>The layers it shines on.</summary>
    public int Mask { get; set; } = Layers.World;

    /// <summary>The sun that lights the world: the brightest one; null by lamplight alone.</summary>
    public static Light? Sun => SunAmong(All, Layers.Default);

    /// <summary>How a box and the shadow that the sun makes it throw stand together, for whoever leaves out what nobody sees.</summary>
    public static Bounds WithShadow(in Bounds box) => SunShadows.With(box);

    internal static Light? SunAmong(List<Light> lights, int layer)
    {
        Light? best = null;
        foreach (var light in lights)
            if (light is { Shape: LightShape.Sun, Intensity: > 0 }
                && Layers.Contains(light.Mask, layer) && !(best?.Intensity >= light.Intensity)) best = light;
        return best;
    }

    protected internal override void OnEnabled() => All.Add(this);
    protected internal override void OnDisabled() => All.Remove(this);

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => All.Clear();
}
