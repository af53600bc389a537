/*
 * Describes what a paint is filled with, either a flat colour or a Skia gradient. A Colour
 * converts to a Tone by itself, and the gradient helpers all end in Along or Around, which split
 * the stops for Skia. Sketch reads Colour and Shader together when it makes its paints.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The filling of a shape or a line: one colour, or several that run into one another.</summary>
readonly struct Tone
{
    public Colour Colour { get; private init; }
    /// <summary>
    /// Null for a flat colour, which then paints alone.
    /// </summary>
    public SKShader? Shader { get; private init; }

    public static implicit operator Tone(Colour colour) => new() { Colour = colour };

    /// <summary>From the top to the foot of an area.</summary>
    public static Tone Down(SKRect area, params ReadOnlySpan<Colour> colours) => Along(new(0, area.Top), new(0, area.Bottom), colours);
    public static Tone Down(SKRect area, params ReadOnlySpan<(float, Colour)> stops) => Along(new(0, area.Top), new(0, area.Bottom), stops);
    /// <summary>
    /// Only the left and right edges count, so the area's height may be anything.
    /// </summary>
    public static Tone Across(SKRect area, params ReadOnlySpan<(float, Colour)> stops) => Along(new(area.Left, 0), new(area.Right, 0), stops);

    public static Tone Along(SKPoint from, SKPoint to, params ReadOnlySpan<Colour> colours)
    {
        var stops = new (float, Colour)[colours.Length];
        // Spaces the colours evenly: three land at 0, 0.5 and 1. It takes at least two, since one
        // would divide 0 by 0.
        for (var i = 0; i < stops.Length; i++) stops[i] = (i / (stops.Length - 1f), colours[i]);
        return Along(from, to, stops);
    }

    /// <summary>
    /// The points are in the coordinates of the canvas at drawing time, not relative to the shape.
    /// Beyond them the end colours go on.
    /// </summary>
    public static Tone Along(SKPoint from, SKPoint to, params ReadOnlySpan<(float At, Colour Colour)> stops)
    {
        var (places, colours) = Split(stops);
        return new() { Colour = Colour.White, Shader = SKShader.CreateLinearGradient(from, to, colours, places, SKShaderTileMode.Clamp) };
    }

    /// <summary>Outwards from a point.</summary>
    public static Tone Around(SKPoint centre, float radius, params ReadOnlySpan<(float At, Colour Colour)> stops)
    {
        var (places, colours) = Split(stops);
        return new() { Colour = Colour.White, Shader = SKShader.CreateRadialGradient(centre, radius, colours, places, SKShaderTileMode.Clamp) };
    }

    /// <summary>
    /// Skia wants places and colours in two arrays of equal length. Nothing is sorted here, so
    /// stops must be given in rising order.
    /// </summary>
    static (float[] Places, SKColor[] Colours) Split(ReadOnlySpan<(float At, Colour Colour)> stops)
    {
        var places = new float[stops.Length];
        var colours = new SKColor[stops.Length];
        for (var i = 0; i < stops.Length; i++) (places[i], colours[i]) = (stops[i].At, stops[i].Colour.ToSkia());
        return (places, colours);
    }
}
