using System.Runtime.CompilerServices;

namespace Qel;

/// <summary>Lights a slot from below in the colour of its icon, so that the eye finds a skill before it has read the glyph.</summary>
static class SlotLight
{
    /// <summary>An icon is looked at in so many places, across and down.</summary>
    const int Samples = 12;
    const float PaleDimming = 0.55f;

    static readonly ConditionalWeakTable<Sprite, StrongBox<Colour>> colours = [];

    public static void Shine(Element slot, Picture? icon) => slot.Find("light")?.Style.Tint =
        icon is Sprite { IsLive: false } sprite ? colours.GetValue(sprite, static one => new(Hue(one))).Value : null;

    /// <summary>The mean of what is not transparent, brightened and with its hue deepened.</summary>
    static Colour Hue(Sprite icon)
    {
        var sum = Vector3.One / 1000;
        for (var i = 0; i < Samples * Samples; i++)
        {
            var across = icon.Area.X + icon.Area.Width * (i % Samples + 0.5f) / Samples;
            var down = icon.Area.Y + icon.Area.Height * (i / Samples + 0.5f) / Samples;
            var texel = icon.Texture.Texel((int)across, (int)down);
            sum += new Vector3(texel.X, texel.Y, texel.Z) * texel.W;
        }
        var bright = sum / MathF.Max(sum.X, MathF.Max(sum.Y, sum.Z));
        var deep = new Vector3(bright.X * bright.X, bright.Y * bright.Y, bright.Z * bright.Z);
        // Steel and bone would shine as a grey fog at full strength.
        var light = deep * (1 - PaleDimming * MathF.Min(deep.X, MathF.Min(deep.Y, deep.Z)));
        return new(light.X, light.Y, light.Z);
    }
}
