namespace Qel;

/// <summary>
/// One burst: a core that grows, and sparks that fly out, turn and fade. It goes on while the game's time stands still, and then removes
/// itself.
/// </summary>
sealed class GuildBurst : Component
{
    /// <param name="Spread">How far the sparks fly, in units of the canvas.</param>
    /// <param name="CoreScale">How large the core becomes.</param>
    public readonly record struct Look(Colour Tint, int Sparks, float Spread, float CoreScale);

    sealed record Spark(CanvasPicture Picture, Vector2 Way, float Size);

    const float Length = 1.05f, CoreSize = 160, SparkSize = 40;
    /// <summary>In degrees.</summary>
    const float Turns = 220;

    /// <summary>Just above the middle of the screen.</summary>
    static readonly Vector2 centre = new(0.5f, 0.55f);

    Look look;
    CanvasPicture core = null!;
    Spark[] sparks = [];
    float age;

    public void Light(Look look, Sprite glow)
    {
        this.look = look;
        Object.Add<CanvasBox>().AnchorAt(centre);
        core = Glow(glow, look.Tint, CoreSize);
        sparks = new Spark[look.Sparks];
        for (var i = 0; i < sparks.Length; i++)
        {
            var angle = (Random(i) * 26 + 360f / sparks.Length * i - 13) * Maths.Radians;
            var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * ((Random(7 * i + 1) * 0.6f + 0.6f) * look.Spread);
            sparks[i] = new(Glow(glow, i % 3 == 0 ? QelGuildFX.Cream : look.Tint, SparkSize), way, Random(13 * i + 3) * 40 + 26);
        }
        Pose();
    }

    protected override void OnFrame()
    {
        if (age >= Length)
        {
            Object.Destroy();
            return;
        }
        age += Clock.UnscaledStep;
        Pose();
    }

    void Pose()
    {
        var u = age / Length;
        core.Object.LocalScale = Flat(0.3f + (look.CoreScale - 0.3f) * Maths.Clamp01(2.2f * u));
        core.Colour = core.Colour.WithAlpha(Maths.Clamp01(1.1f - 1.25f * u) * 0.9f);

        var way = 1 - (1 - u) * (1 - u);
        var alpha = Maths.Clamp01(1.15f - 1.2f * u);
        var growth = u < 0.25f ? 0.4f + 0.6f * Maths.Clamp01(4 * u) : 1 - 0.65f * Maths.Clamp01((u - 0.25f) / 0.75f);
        for (var i = 0; i < sparks.Length; i++)
        {
            var (picture, flight, size) = sparks[i];
            picture.Box.AnchoredPosition = flight * way;
            picture.Object.LocalScale = Flat(growth * size / SparkSize);
            picture.Object.LocalRotation = Quaternion.About(Vector3.Forward, (i % 2 == 0 ? Turns : -Turns) * way);
            picture.Colour = picture.Colour.WithAlpha(alpha);
        }
    }

    CanvasPicture Glow(Sprite glow, Colour colour, float size)
    {
        var picture = new SceneObject("Spark", Object).Add<CanvasPicture>();
        picture.Box.AnchorAt(new(0.5f, 0.5f));
        picture.Box.Size = new(size, size);
        picture.Picture = glow;
        picture.Colour = colour;
        picture.TakesPointer = false;
        return picture;
    }

    static Vector3 Flat(float scale) => new(scale, scale, 1);

    /// <summary>From 0 to 0.999, and always the same for a seed: every burst of a kind looks alike.</summary>
    static float Random(int seed) => (unchecked(seed * 1103515245 + 12345) & int.MaxValue) % 1000 / 1000f;
}
