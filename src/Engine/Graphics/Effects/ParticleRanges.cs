namespace Diya;

/// <summary>A number drawn anew for each particle, both ends included.</summary>
public readonly record struct NumberRange(float From, float To)
{
    public static implicit operator NumberRange(float number) => new(number, number);

    public float Draw() => From == To ? From : Chance.Range(From, To);
    public static NumberRange operator *(NumberRange range, float by) => new(range.From * by, range.To * by);
}

/// <summary>A colour drawn anew for each particle: always the same, one between two, or one of a gradient's.</summary>
public readonly record struct ColourRange(Colour From, Colour To, Gradient? Gradient = null)
{
    public static implicit operator ColourRange(Colour colour) => new(colour, colour);
    public static implicit operator ColourRange(Gradient gradient) => new(Colour.White, Colour.White, gradient);

    public bool IsOne => Gradient is null && From == To;

    public Colour Draw() => Gradient is not null ? Gradient.At(Chance.Value) : IsOne ? From : Colour.Lerp(From, To, Chance.Value);

    /// <summary>Multiplies both ends; a gradient stays as it is.</summary>
    public static ColourRange operator *(ColourRange range, Colour by) => range with { From = range.From * by, To = range.To * by };
}

/// <summary>So many particles at once, at a time within the emitter's duration.</summary>
public readonly record struct Burst(float Time, int Count);
