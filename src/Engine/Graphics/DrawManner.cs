namespace Diya;

/// <summary>
/// All that lets a software renderer translate a program anew, as one number. It keeps translated shaders from one run to the next, but of
/// each program finds only what that was first drawn with. So there each manner of drawing has a program of its own. With a graphics
/// processor there is but one.
/// </summary>
readonly record struct DrawManner(int Number)
{
    const int Factor = 15;

    public static DrawManner Of(int layout, int source, int target, bool writesDepth, bool ignoresDepth, Texture? texture) =>
        new(layout | source << 6 | target << 10 | (writesDepth ? 1 << 14 : 0) | (ignoresDepth ? 1 << 15 : 0) | (texture?.SamplerKind ?? 0) << 16);

    /// <summary>Which kinds of data the vertices have, as <see cref="Mesh.Layout"/>.</summary>
    public int Layout => Number & 63;
    public (int Source, int Target) Blend => (Number >> 6 & Factor, Number >> 10 & Factor);
    public bool WritesDepth => (Number & 1 << 14) != 0;
    public bool IgnoresDepth => (Number & 1 << 15) != 0;
}
