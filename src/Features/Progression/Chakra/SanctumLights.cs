namespace Qel;

/// <summary>The light around the seated figure: a pool on the floor, a halo, and the flare and the surge of an awakening.</summary>
/// <param name="chakraColour">The colour of the chakra that leads.</param>
sealed class SanctumLights(Element layer, Func<Colour> chakraColour)
{
    const float HaloDegreesPerSecond = 1.6f, HaloEveryMs = 50, PoolEveryMs = 66;
    const float FlareAttack = 0.09f, FlareDecay = 1, FlareAlphaGain = 2.5f, RestingGain = 0.55f;
    const float SurgeAttack = 0.12f, SurgeDecay = 1.1f;

    readonly Element haloEl = layer.Need("ck_halo"), auraEl = layer.Need("ck_aura"), surgeEl = layer.Need("Surge");
    readonly SanctumFloorPool floorPool = layer.Need<SanctumFloorPool>("FloorPool");
    float haloAngle;
    /// <summary>Seconds into the flare of an awakening; below 0 there is none.</summary>
    float flareTime = -1;

    public void Open(Wiring wiring)
    {
        ShowFlare(0);
        wiring.AtEnd(() => flareTime = -1);
        if (CalmMotion.IsOn) return;
        wiring.Every(layer, HaloEveryMs, TurnHalo);
        wiring.Every(floorPool, PoolEveryMs, floorPool.Repaint);
    }

    /// <summary>In each frame.</summary>
    public void Step()
    {
        if (flareTime < 0) return;
        flareTime += Clock.UnscaledStep;
        ShowFlare(Swell(flareTime, FlareAttack, FlareDecay));
        if (flareTime > FlareAttack + FlareDecay) flareTime = -1;
    }

    /// <summary>The flare begins, and a surge passes over the figure.</summary>
    public IEnumerable<Wait?> Surge(Colour tint)
    {
        flareTime = 0;
        surgeEl.Displayed = true;
        for (var time = 0f; time < SurgeAttack + SurgeDecay; time += Clock.UnscaledStep)
        {
            surgeEl.Style.Tint = tint.WithAlpha(Swell(time, SurgeAttack, SurgeDecay));
            yield return Wait.NextFrame;
        }
        surgeEl.Displayed = false;
    }

    void ShowFlare(float flare)
    {
        var tint = chakraColour();
        floorPool.Tint = tint;
        floorPool.Flare = flare;
        floorPool.Gain = RestingGain * (1 + FlareAlphaGain * flare);
        floorPool.Repaint();
        var gold = Colour.Lerp(SanctumFloorPool.GoldPale, SanctumFloorPool.Gold, 0.35f);
        auraEl.Displayed = flare > 0;
        auraEl.Style.Tint = Colour.Lerp(gold, tint, flare).WithAlpha(0.32f * flare);
    }

    void TurnHalo() => haloEl.Style.Rotate = haloAngle = (haloAngle + HaloDegreesPerSecond * HaloEveryMs / 1000) % 360;

    /// <summary>A light's course from 0 up to 1 and down to 0 again.</summary>
    static float Swell(float time, float attack, float decay) => Maths.Clamp01(time <= attack ? time / attack : 1 - (time - attack) / decay);
}
