/*
 * Holds one blend function for each type that has values in between, keyed by the type.
 * Property<T> asks for its function once, when its static fields are set up; a type missing from
 * the table gives null, and its properties then change without a glide. Easing curves may leave 0
 * to 1, so the share is not clamped here.
 */
namespace Diya;

/// <summary>The values between two others, for the types that have any.</summary>
static class Blends
{
    static readonly Dictionary<Type, Delegate> blends = new()
    {
        [typeof(float)] = Of<float>(Maths.LerpUnclamped),
        [typeof(Length)] = Of<Length>(Length.Lerp),
        [typeof(LengthPair)] = Of<LengthPair>((a, b, share) => new(Length.Lerp(a.X, b.X, share), Length.Lerp(a.Y, b.Y, share))),
        [typeof(Vector2)] = Of<Vector2>((a, b, share) => a + (b - a) * share),
        [typeof(Colour)] = Of<Colour>(Colours),
        [typeof(BoxShadow[])] = Of<BoxShadow[]>(Shadows),
        [typeof(TextShadow)] = Of<TextShadow>((a, b, share) => new(Maths.LerpUnclamped(a.X, b.X, share),
            Maths.LerpUnclamped(a.Y, b.Y, share), Maths.LerpUnclamped(a.Blur, b.Blur, share), Colours(a.Colour, b.Colour, share))),
        [typeof(Filter)] = Of<Filter>((a, b, share) => new()
        {
            Darkness = Maths.LerpUnclamped(a.Darkness, b.Darkness, share),
            Greyness = Maths.LerpUnclamped(a.Greyness, b.Greyness, share),
            Blur = MathF.Max(0, Maths.LerpUnclamped(a.Blur, b.Blur, share)),
        }),
    };

    public static Func<T, T, float, T>? Of<T>() => (Func<T, T, float, T>?)blends.GetValueOrDefault(typeof(T));

    /// <summary>
    /// Gives each lambda the exact delegate type that the public overload casts back to.
    /// </summary>
    static Func<T, T, float, T> Of<T>(Func<T, T, float, T> blend) => blend;

    static Colour Colours(Colour a, Colour b, float share)
    {
        // What is invisible has no colour of its own: it takes the other's, so that nothing turns dark on its way.
        if (a.A == 0) a = b.WithAlpha(0);
        // When both are invisible, a has already taken b's colour, so the two are alike from here
        // on.
        if (b.A == 0) b = a.WithAlpha(0);
        return Colour.LerpUnclamped(a, b, share);
    }

    static BoxShadow[] Shadows(BoxShadow[] a, BoxShadow[] b, float share)
    {
        // The longer list sets the count, so 1 shadow against 3 gives 3; the array is new, so
        // neither end is written to.
        var between = new BoxShadow[Math.Max(a.Length, b.Length)];
        for (var i = 0; i < between.Length; i++)
        {
            // A shadow that the other side lacks grows out of nothing.
            var from = i < a.Length ? a[i] : b[i] with { Colour = b[i].Colour.WithAlpha(0) };
            var to = i < b.Length ? b[i] : a[i] with { Colour = a[i].Colour.WithAlpha(0) };
            // At share -0.1 a blur from 0 to 10 would be -1, so it is held at 0; offsets and
            // spread may go negative.
            between[i] = new(Maths.LerpUnclamped(from.X, to.X, share), Maths.LerpUnclamped(from.Y, to.Y, share),
                MathF.Max(0, Maths.LerpUnclamped(from.Blur, to.Blur, share)), Maths.LerpUnclamped(from.Spread, to.Spread, share),
                Colours(from.Colour, to.Colour, share));
        }
        return between;
    }
}
