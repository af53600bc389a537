namespace Selvane;

// What a piece shows besides itself: light, bars, damage, and its end.
public sealed partial class ClaimObject
{
    static readonly ShaderProperty tint = "_Color";

    /// <summary>How see-through a piece is that has not found its place.</summary>
    const float Unplaced = 0.6f;
    /// <summary>The size of the bars, which are drawn like windows.</summary>
    const float MetresPerUnit = 0.006f;
    /// <summary>In metres: from further off they grow, so that their figures can be read from anywhere.</summary>
    const float LegibleFrom = 5;
    /// <summary>In newton seconds for each kilogram.</summary>
    const float Tumble = 1.5f;

    // All of them are lights, stronger than white, so that they show by night as well.
    /// <summary>In which a piece stands that the pointer is on, or that is being edited.</summary>
    public Colour selectedColor = new(0.5f, 1.7f, 1.7f);
    // In which it hangs on the pointer, where it may stand and where it may not.
    public Colour allowedColour = new(0.6f, 2.6f, 1.7f), deniedColour = new(3, 0.45f, 0.35f);

    /// <summary>The effect where it falls apart, and its seconds.</summary>
    public Template? destroyEffect;
    public float destroyEffectLifetime = 5;
    /// <summary>Where the bars hang, seen from the piece.</summary>
    public Vector3 positionProgressBar = Vector3.Up, positionHealthBar = Vector3.Up;

    SceneObject? damageEffect;
    string damage = "";
    SelvaneProgressBar? progressBar;
    SelvaneHealthBar? healthBar;

    /// <summary>Its walls and beams, without bars and smoke.</summary>
    List<MeshRenderer> Body => field ??= Object.GetAllInChildren<MeshRenderer>(inactive: true);

    public void Highlight() => Tint(selectedColor);
    public void HighlightError() => Tint(deniedColour);
    public void ResetHighlight() => Tint(null);

    /// <summary>Shows it as a mere plan, and whether it may stand there.</summary>
    internal void ShowAsPlan(bool isAllowed) => Tint(isAllowed ? allowedColour : deniedColour, Unplaced);

    void Tint(Colour? light, float opacity = 1)
    {
        foreach (var part in Body)
        {
            if (light is { } colour) part.Overrides.Set(tint, colour);
            else part.Overrides.Remove(tint);
            part.Opacity = opacity;
        }
    }

    /// <summary>Hangs bars over it as soon as there is something to tell. Most pieces never need any.</summary>
    internal void ShowBars(Template? timer, Template? health)
    {
        if (progressBar.Live() is null && currentTime < totalTime && Hang<SelvaneProgressBar>(timer) is { } progress)
            (progressBar = progress).setClaimObject(this);
        if (healthBar.Live() is null && this.health < maxHealth && Hang<SelvaneHealthBar>(health) is { } left)
            (healthBar = left).setClaimObject(this);
    }

    internal static void KeepLegible(SceneObject bar, float distance) =>
        bar.LocalScale = Vector3.One * MetresPerUnit * MathF.Max(1, distance / LegibleFrom);

    T? Hang<T>(Template? template) where T : Component
    {
        if (template?.Make(Object) is not { } bar) return null;
        bar.LocalScale = Vector3.One * MetresPerUnit;
        return bar.GetInChildren<T>(inactive: true);
    }

    /// <summary>Shows how badly it is hurt; by an empty name, that it is not.</summary>
    internal void ShowDamage(string effect)
    {
        if (effect == damage) return;
        damage = effect;
        damageEffect.Live()?.Destroy();
        damageEffect = null;
        if (effect.Length == 0) return;
        if (Resources.Load<Template>(effect) is { } template) damageEffect = template.Make(Object);
        else Log.Warning($"There is no template \"{effect}\" for the damage of a piece.");
    }

    /// <summary>Takes it out of the world. What is left for some seconds tumbles down, and can no longer be used.</summary>
    internal void Collapse(float seconds)
    {
        Log.Info($"Destroy Claim Object {id}");
        destroyEffect?.Make(Object.Position, Object.Rotation).DestroyAfter(destroyEffectLifetime);
        progressBar.Live()?.Object.Destroy();
        healthBar.Live()?.Object.Destroy();
        if (seconds <= 0)
        {
            Object.Destroy();
            return;
        }
        Enabled = false;
        foreach (var part in Object.GetAllInChildren<MeshCollider>()) part.IsConvex = true;
        var body = Object.GetOrAdd<Body>();
        body.HasGravity = true;
        body.IsKinematic = false;
        body.Push(Chance.InsideSphere * (Tumble * body.Mass));
        Object.DestroyAfter(seconds);
    }
}
