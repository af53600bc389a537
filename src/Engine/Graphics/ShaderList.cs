/*
 * Turns a shader's name into a new Shader: the source text it is compiled from, its place in the
 * drawing order, the values its materials start with, and for some of them extra words, passes or
 * copies. Shader.Find calls Make when a name is not yet known and keeps the answer, null included,
 * so whoever asks for a name shares one shader and its programs. The tables above Make are
 * building blocks that it joins into longer lists. What they hold ends up in Shader.Defaults,
 * where ShaderProgram.Apply looks when no other block has the value.
 */
namespace Diya;

/// <summary>All shaders by name, with the values that their materials can set.</summary>
static class ShaderList
{
    /// <summary>
    /// Becomes Copies of both weapon glows, so what uses one of them is drawn five times over, and
    /// the cost grows with this number.
    /// </summary>
    const int GlowShells = 5;
    /// <summary>
    /// Make adds small steps to these to order shaders within a group: the ground is 2010, water
    /// 2400, flame 3010, glow 3020, sprites 3100 and rain 3200. A step for a solid shader has to
    /// stay below 1000, or it would land among the see-through ones.
    /// </summary>
    const int Solid = 2000, SeeThrough = 3000;
    /// <summary>
    /// Blend factors, like the depth test below, are kept as plain numbers in values such as
    /// _SrcBlend and _ZTest, so a material can replace them as it would a colour.
    /// </summary>
    const int One = 1, SourceAlpha = 5, OneMinusSourceAlpha = 10;
    const int NearerOrEqual = 4;

    /// <summary>
    /// Puts a single number in X. For a float uniform Apply sends X alone, so the zeros stay
    /// behind. Number(0) and default are the same value, and the tables use both.
    /// </summary>
    static Vector4 Number(float value) => new(value, 0, 0, 0);
    /// <summary>
    /// Static fields are set from top to bottom, so these have to stand above the tables that use
    /// them; further down, the tables would be filled with zeros. White also serves as plain ones,
    /// as in _UvTile and _ScaleA, and black has an alpha of 1, unlike default.
    /// </summary>
    static readonly Vector4 white = Vector4.One, black = new(0, 0, 0, 1), wholeTexture = new(1, 1, 0, 0);

    /// <summary>
    /// Every shader made from the "Lit" source starts with this list, so a value added here reaches
    /// all of them. At zero, _Shine, _Metal, _Flesh and _DissolveAmount need no feature; by
    /// ShaderFeatures.NeededBy another value needs one, and with it a program of its own.
    /// </summary>
    static readonly (string, Vector4)[] lit =
    [
        ("_MainTex", default), ("_MainTex_ST", wholeTexture), ("_Color", white), ("_Tint", white), ("_Brightness", Number(1)),
        ("_AmbientBrightness", Number(1)),
        ("_Cutoff", Number(0.5f)), ("_EmissionColor", black), ("_EmissionMap", default), ("_Burns", Number(0)), ("_Shine", Number(0)),
        ("_Gloss", Number(24)), ("_Wet", Number(0)), ("_Metal", Number(0)), ("_Flesh", Number(0)), ("_Drapes", Number(0)),
        ("_DissolveAmount", Number(0)), ("_GlowWidth", Number(0.08f)), ("_GlowTint", new(1, 0.6f, 0.25f, 1)),
        ("_SrcBlend", Number(One)), ("_DstBlend", Number(0)), ("_ZWrite", Number(1)), ("_Cull", Number(2)),
    ];

    /// <summary>
    /// For the names under Ondara/ except the ground, whose list goes without it.
    /// </summary>
    static readonly (string, Vector4)[] wind = [("_WindSpeed", Number(1.4f)), ("_WindStrength", Number(0.02f)), ("_WindMaxSway", Number(0.12f))];

    /// <summary>
    /// Apply looks into Shader.Globals before the defaults, so these count only until a value for
    /// everything is set: with _OndaraDayNight at 0.2 in Globals, the 0.62 here is not used.
    /// </summary>
    static readonly (string, Vector4)[] map =
        [("_OndaraDayNight", Number(0.62f)), ("_OndaraDirLight", Number(0.55f)), ("_Lamplight", default), ("_OndaraSlice", default)];

    /// <summary>
    /// Leaves out the blend factors, so a shader that builds on it has to add its own. OFX/FX lists
    /// _FogOn and _NearFade a second time: the Shader constructor sets values in the order of the
    /// list, so its 1 and 0.6 must come after the zeros from here.
    /// </summary>
    static readonly (string, Vector4)[] effect =
    [
        ("_MainTex", default), ("_MainTex_ST", wholeTexture), ("_Color", white), ("_Intensity", Number(1)), ("_Premul", default),
        ("_UvScroll", default), ("_UvTile", white), ("_Fresnel", default), ("_FresnelPower", Number(2)),
        ("_Distort", default), ("_DistortSpeed", Number(1)),
        ("_FogOn", default), ("_NearFade", default), ("_Soften", default), ("_SoftDistance", Number(0.35f)), ("_ZWrite", default), ("_Cull", default),
        ("_ZTest", Number(NearerOrEqual)),
    ];

    // Only the far sides are drawn: the weapon hides them where it is, so the light stands around it.
    static readonly (string, Vector4)[] glow =
    [
        ("_ColorA", white), ("_ColorB", black), ("_Period", Number(1.5f)), ("_Intensity", Number(1)),
        ("_Sweep", default), ("_Flow", default), ("_Sparkle", default), ("_Floor", default),
        ("_Edge", Number(0.35f)), ("_PeakBoost", Number(1.2f)), ("_Roll", default), ("_TierNear", Number(15)),
        ("_FadeFar", Number(30)), ("_GammaTrue", Number(1)),
        ("_ScaleA", white), ("_ScaleB", white),
        ("_SrcBlend", Number(One)), ("_DstBlend", Number(One)), ("_ZWrite", default), ("_Cull", Number(1)),
    ];

    /// <summary>
    /// The source colour is added as it is, so it must already be multiplied by its alpha. Colour
    /// 0.8 at alpha 0.5 has to arrive as 0.4; over 0.4 that gives 0.4 + 0.4 * 0.5 = 0.6, where an
    /// unmultiplied 0.8 would give 1.0. Sprites use SourceAlpha instead, which multiplies while
    /// blending.
    /// </summary>
    static readonly (string, Vector4)[] overlay =
        [("_SrcBlend", Number(One)), ("_DstBlend", Number(OneMinusSourceAlpha)), ("_ZWrite", default), ("_Cull", default)];

    /// <summary>
    /// The arms are tried from top to bottom, so Ondara/Ground and Ondara/Plant have to stand
    /// before the test for "Ondara/", which would take them too. Any further name with that
    /// beginning gets a shader; null, and with it the warning in Find, is left for names outside
    /// it. Flame uses With because a list entry holds only numbers, and a texture that is missing
    /// is drawn white.
    /// </summary>
    public static Shader? Make(string name) => name switch
    {
        "Lit" => new(name, "Lit", Solid, lit),
        "Qel/VertexAnimated" => new(name, "Lit", Solid, [.. lit, ("_VAT", default), ("_FrameA", default),
            ("_FrameB", default), ("_Blend", default), ("_Grown", Number(1))]) { Features = "FRAMES" },
        "Qel/Mineral" => new(name, "Lit", Solid,
            [.. lit, ("_Lift", Number(1)), ("_MineralTintNoise", white), ("_GlowStrength", default)]) { Features = "MINERAL" },
        "Qel/Crystal" => new(name, "Lit", Solid, [.. lit, ("_Deep", new(0.2f, 0.2f, 0.2f, 1)), ("_Mid", white),
            ("_Edge", white), ("_Glow", white), ("_GlowStrength", Number(0.4f))]) { Features = "CRYSTAL" },
        // After the other solid things, which hide much of it.
        "Ondara/Ground" => new(name, "Lit", Solid + 10, [.. lit, .. map, ("_Grain", default)]) { Features = "MAP GROUND" },
        "Ondara/Plant" => new(name, "Lit", Solid, [.. lit, .. wind, .. map, ("_Country", default), ("_CountrySquare", white)])
        {
            Features = "MAP ROOTED",
        },
        _ when name.StartsWith("Ondara/", StringComparison.Ordinal) => new(name, "Lit", Solid, [.. lit, .. wind, .. map]) { Features = "MAP" },
        "OFX/FX" => new(name, "Effect", SeeThrough,
            [.. effect, ("_FogOn", Number(1)), ("_NearFade", Number(0.6f)), ("_SrcBlend", Number(SourceAlpha)),
                ("_DstBlend", Number(OneMinusSourceAlpha))]),
        "Sprites" => new(name, "Effect", SeeThrough + 100,
            [.. effect, ("_SrcBlend", Number(SourceAlpha)), ("_DstBlend", Number(OneMinusSourceAlpha))]),
        "Qel/WeaponGlow" => new(name, "WeaponGlow", SeeThrough,
            [
                .. glow, ("_WidthA", Number(0.006f)), ("_WidthB", Number(0.006f)), ("_StretchA", default),
                ("_StretchB", default), ("_TipReachMax", Number(0.03f)), ("_WidthMaxFrac", Number(0.15f)),
                ("_Wobble", default), ("_Ondara", default), ("_GlowAxis", new(0, 1, 0, 1)), ("_GlowGrip", new(0, 0.1f, 0, 0)),
                ("_GlowThin", new(0, 0, 1, 0)), ("_GlowCentre", default),
            ]) { Copies = GlowShells },
        "Qel/WeaponGlowOndara" => new(name, "WeaponGlow", SeeThrough, glow) { Features = "FRAMED", Copies = GlowShells },
        "Qel/SlashTrail" => new(name, "Ribbon", SeeThrough,
            [("_Color", white), ("_Intensity", Number(1)), ("_SrcBlend", Number(One)), ("_DstBlend", Number(One)),
                ("_ZWrite", default), ("_Cull", default)]),
        "Qel/GuildEmblemRecolor" => new(name, "Emblem", SeeThrough,
            [("_MainTex", default), ("_SymTex", default), ("_SymRect", default), ("_Tint", white), ("_Mode", default),
                ("_HasSym", default), ("_SrcBlend", Number(One)), ("_DstBlend", default), ("_ZWrite", default), ("_Cull", default)]),
        "Sky" => new(name, "Sky", Solid,
            [
                ("_Tint", white), ("_Exposure", Number(1)), ("_DayZenith", new(0.20f, 0.40f, 0.72f, 1)), ("_DayHorizon", new(0.66f, 0.79f, 0.90f, 1)),
                ("_SkyNightColor", new(0.37f, 0.31f, 0.47f, 1)), ("_NightTintColor", new(0.29f, 0.32f, 0.60f, 1)),
                ("_FogColor", new(0.33f, 0.27f, 0.40f, 1)), ("_FogAmount", default), ("_SunColor", white),
                ("_SunsetTint", new(1, 0.5f, 0.3f, 0)), ("_HorizonWarmth", Number(1)),
                ("_MoonTex", default), ("_MoonColor", white), ("_MoonSize", Number(0.098f)), ("_MoonDir", new(0, 0.3f, 0.954f, 0)),
                ("_OndaraSunDir", new(0, -1, 0, 0)),
                ("_CloudTex", default), ("_Clouds", Number(0.8f)), ("_CloudColor", default), ("_Overcast", default),
                ("_MoonPhase", Number(0.5f)), ("_RidgeHeight", Number(0.17f)), ("_Mist", Number(0.8f)), ("_Blend", default),
            ]),
        "Water" => new(name, "Water", Solid + 400,
            [
                ("_Ripples", default), ("_RippleSize", Number(9)), ("_RippleHeight", Number(0.16f)), ("_Flow", Number(0.25f)),
                ("_Deep", new(0.05f, 0.045f, 0.075f, 1)), ("_Clearness", Number(1)), ("_Mirror", default),
                ("_SrcBlend", Number(One)), ("_DstBlend", default), ("_ZWrite", Number(1)), ("_Cull", default),
            ]),
        "Glow" => new(name, "Glow", SeeThrough + 20,
            [("_Color", white), ("_SrcBlend", Number(One)), ("_DstBlend", Number(One)), ("_ZWrite", default), ("_Cull", default)]),
        "Rain" => new(name, "Rain", SeeThrough + 200, [("_Color", white), ("_Strength", default), ("_Fall", new(0, -9, 0, 0.6f)),
            ("_Floor", default), ("_FloorLevel", default), .. overlay]),
        "Flame" => new Shader(name, "Flame", SeeThrough + 10, [("_Color", white), .. overlay]).With("_CloudTex", EffectTextures.Smoke),
        "Internal/SimplePostFX" => new(name, "Post", Solid,
            [
                ("_MainTex", default), ("_BloomTex", default), ("_Brightness", default), ("_Contrast", Number(1)),
                ("_Saturation", default), ("_Vibrance", default),
                ("_BloomIntensity", Number(1)), ("_BloomThreshold", Number(0.7f)), ("_VignetteIntensity", default), ("_VignetteColor", black),
            ]) { Passes = 4 },
        "Internal/Finish" => new(name, "Finish", Solid,
            [
                ("_MainTex", default), ("_Light", default), ("_Spread", default), ("_Adapted", default),
                ("_Blurred", default), ("_Strength", default), ("_Bloom", default),
                ("_Vignette", default), ("_Grading", default), ("_Fringe", default), ("_Dither", default),
                ("_Exposure", default), ("_Share", default), ("_Earlier", default),
            ]) { Passes = 10 },
        // Fog is part of how everything is drawn, so there is nothing left to do for these two.
        "Internal/Copy" or "Internal/CustomFog" or "Internal/GradientMobileFog" =>
            new(name, "Post", Solid, [("_MainTex", default)]) { Features = "COPY" },
        "Lines" or "Internal/Colored" => new(name, "Flat", SeeThrough, [("_Color", white), .. overlay]),
        "Label" => new(name, "Label", SeeThrough + 100,
            [("_MainTex", default), ("_Color", white), ("_FogOn", Number(1)), ("_ZTest", Number(NearerOrEqual)), .. overlay]),
        _ => null,
    };
}
