namespace Selvane;

/// <summary>Swings a part of something about its own upright edge, as the leaf of a door.</summary>
public sealed class CoordHingeEffect : CoordinatedEffect
{
    /// <summary>How far it stands open in the end, in degrees.</summary>
    public float angle;
    public List<SoundClip> soundClips = [];

    static readonly SoundRecipe sound = new(IsSpatial: true, Volume: 1, Reach: 30, IsLinear: true, Group: "SFX");

    SceneObject? leaf;
    float from;
    double began;

    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        leaf = (props.GetValueOrDefault("gameObject").Boxed as SceneObject).Live();
        if (leaf is null)
        {
            Object.Destroy();
            return;
        }
        from = leaf.LocalAngles.Y;
        began = Clock.Time;
        if (from > 180) from -= 360;
        sound.PlayAt("Hinge", Chance.Pick(soundClips), EffectPlace.At(leaf, attached: false))?.DestroyAfter(duration + 1);
    }

    /// <summary>Leaves the hinge as it stands then.</summary>
    public override void CancelCoordEffect() => Object.Destroy();

    protected override void OnFrame()
    {
        if (leaf.Live() is not { } swung)
        {
            Object.Destroy();
            return;
        }
        var share = Maths.Clamp01((float)(Clock.Time - began) / duration);
        swung.LocalAngles = swung.LocalAngles with { Y = Maths.Lerp(from, angle, Maths.SmoothStep(0, 1, share)) };
        if (share >= 1) Object.Destroy();
    }
}
