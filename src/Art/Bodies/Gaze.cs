namespace Diya.Art;

/// <summary>Eyes that blink, and now and then look at something beside the way. Seen closely, that is what tells a person from a doll.</summary>
public sealed class Gaze : Component
{
    /// <summary>How long lids take to close and to open again, in seconds.</summary>
    const float Lids = 0.16f;

    double blink, glance;
    float from, to, looks;

    /// <summary>The meshes that have the shapes "Blink" and "Glance". One of them is shown at a time.</summary>
    public SkinRenderer[] Eyes = [];

    protected override void OnEnabled()
    {
        blink = Clock.Time + Chance.Range(2f, 6f);
        glance = Clock.Time + Chance.Range(1f, 5f);
    }

    protected override void OnFrame()
    {
        if (Array.Find(Eyes, static eyes => eyes.IsActive) is not { ForcedOff: false } head) return;
        if (Clock.Time > glance)
        {
            // Mostly back to the middle.
            (from, to) = (looks, Chance.Value < 0.55f ? 0 : Chance.Range(-75f, 75f));
            glance = Clock.Time + Chance.Range(0.7f, 3.5f);
            // Lids fall when eyes turn far.
            if (MathF.Abs(to - from) > 60) blink = Math.Min(blink, Clock.Time);
        }
        // Eyes jump; they do not glide.
        looks = Maths.MoveTowards(looks, to, 2200 * Clock.Step);
        head.SetMorph("Glance", looks);
        var shut = (float)(Clock.Time - blink) / Lids;
        head.SetMorph("Blink", shut is > 0 and < 1 ? 100 * MathF.Min(1, 1.5f * MathF.Sin(shut * MathF.PI)) : 0);
        // Sometimes they do it twice.
        if (shut >= 1) blink = Clock.Time + (Chance.Value < 0.15f ? 0.12f : Chance.Range(2f, 6f));
    }
}
