namespace Diya;

/// <summary>The abilities that a shader's program can have beyond its plain form. Each combination in use is compiled once.</summary>
[Flags]
enum ShaderFeature
{
    None = 0,
    /// <summary>The vertices follow bones.</summary>
    Skin = 1,
    /// <summary>Points of light shine on it.</summary>
    Lamps = 2,
    Cutout = 4,
    Emission = 8,
    Shine = 16,
    Wind = 32,
    Dissolve = 64,
    Distort = 128,
    /// <summary>A picture of the mirrored world is there.</summary>
    Mirror = 256,
    /// <summary>Some of the lamps shine only one way.</summary>
    Spots = 512,
    /// <summary>It shows its surroundings in its own colour, and little else.</summary>
    Metal = 1024,
    /// <summary>Light goes in and comes out again redder.</summary>
    Flesh = 2048,
    /// <summary>It has a number by which a map can let it glow.</summary>
    Lantern = 4096,
    /// <summary>Things may stand between it and the sun.</summary>
    Shadows = 8192,
    /// <summary>Only its depth matters, seen from a light.</summary>
    Caster = 16384,
    /// <summary>It melts into the solid things that it meets.</summary>
    Soft = 32768,
    /// <summary>Pixels are dear: the light on many things is worked out at their corners.</summary>
    Thrifty = 65536,
}

static class ShaderFeatures
{
    static readonly (ShaderProperty Property, ShaderFeature Feature)[] byValue =
        [
            ("_Shine", ShaderFeature.Shine), ("_EmissionColor", ShaderFeature.Emission), ("_DissolveAmount", ShaderFeature.Dissolve),
            ("_Distort", ShaderFeature.Distort),
            ("_Mirror", ShaderFeature.Mirror), ("_Metal", ShaderFeature.Metal), ("_Flesh", ShaderFeature.Flesh),
        ("_OndaraSlice", ShaderFeature.Lantern),
        ];

    static readonly int highest = byValue.Max(entry => entry.Property.Id);

    /// <summary>The feature that a value other than zero needs.</summary>
    public static ShaderFeature NeededBy(int property)
    {
        if (property > highest) return ShaderFeature.None;
        foreach (var (known, feature) in byValue)
            if (known.Id == property) return feature;
        return ShaderFeature.None;
    }

    public static ShaderFeature OfKeyword(string keyword) => keyword switch
    {
        "_ALPHATEST_ON" => ShaderFeature.Cutout,
        "_EMISSION" => ShaderFeature.Emission,
        "_OFX_SOFT" => ShaderFeature.Soft,
        "_WIND_ON" => ShaderFeature.Wind,
        _ => ShaderFeature.None,
    };
}
