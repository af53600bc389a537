namespace Qel;

/// <summary>A piece of the figure while it is highlighted: the colour of it that is tinted, and the values that it had of its own before.</summary>
sealed class LitPiece(Renderer renderer, ShaderProperty property, Colour colour)
{
    /// <summary>A tint only multiplies, and would leave dark leather dark: the piece glows by this share of it as well.</summary>
    const float Glow = 0.6f;

    static readonly ShaderProperty[] TintProperties = ["_BaseColor", "_Color"];
    static readonly ShaderProperty Emission = "_EmissionColor";

    readonly PropertyBlock before = new();

    /// <summary>Null when its material has no colour to tint.</summary>
    public static LitPiece? Of(Renderer renderer)
    {
        if (renderer.Material.Live() is not { } material || Array.FindIndex(TintProperties, material.Has) is not (>= 0 and var at)) return null;
        var property = TintProperties[at];
        var own = renderer.Overrides;
        var piece = new LitPiece(renderer, property, own.Has(property) ? own.Colour(property) : material.Colour(property));
        piece.before.CopyFrom(own);
        return piece;
    }

    public void Light(Colour tint, float share)
    {
        renderer.Overrides.Set(property, Colour.Lerp(colour, tint, share));
        renderer.Overrides.Set(Emission, tint * tint * (Glow * share));
    }

    public void Restore() => renderer.Overrides.CopyFrom(before);

    /// <summary>Lets pieces glow up and fade again.</summary>
    /// <param name="strength">The share of the tint at the brightest.</param>
    public static IEnumerable<Wait?> Pulse(List<Renderer> renderers, Colour tint, float seconds, float strength)
    {
        var pieces = renderers.Select(Of).OfType<LitPiece>().ToList();
        if (pieces.Count == 0) yield break;
        try
        {
            for (var passed = 0f; passed < seconds;)
            {
                passed += Clock.UnscaledStep;
                var share = Maths.Clamp01(strength * MathF.Sin(MathF.PI * Maths.Clamp01(passed / seconds)));
                foreach (var piece in pieces) piece.Light(tint, share);
                yield return null;
            }
        }
        finally
        {
            // Also when the next highlight cuts this one short.
            foreach (var piece in pieces) piece.Restore();
        }
    }
}
