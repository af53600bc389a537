namespace Qel;

/// <summary>Lets everything below it change its colour along a gradient, there and back.</summary>
public sealed class QelGradientTint : Component
{
    static readonly ShaderProperty idColor = "_Color";

    public Gradient gradient = new([(0, Colour.White)]);
    public float cycleSeconds = 3;
    /// <summary>Comes back the way it went, rather than begin anew.</summary>
    public bool pingPong = true;
    public string colorProperty = "_BaseColor";
    public bool alsoColor = true;

    readonly List<Renderer> rs = [];
    ShaderProperty id;
    double t0;

    /// <summary>0 is the beginning of the gradient, 1 its end.</summary>
    public void Apply(float u)
    {
        var colour = gradient.At(u);
        foreach (var renderer in rs)
        {
            if (renderer.Destroyed) continue;
            renderer.Overrides.Set(id, colour);
            if (alsoColor) renderer.Overrides.Set(idColor, colour);
        }
    }

    protected override void OnEnabled()
    {
        rs.Clear();
        Object.Collect(rs, inactive: true);
        id = colorProperty;
        t0 = Clock.Time;
        Apply(0);
    }

    protected override void OnFrame()
    {
        var rounds = (Clock.Time - t0) / (cycleSeconds > 0.01f ? cycleSeconds : 0.01f);
        Apply((float)(pingPong ? 1 - Math.Abs(rounds % 2 - 1) : rounds % 1));
    }
}
