namespace Realm;

/// <summary>A place on a creature's round, and how long it rests there.</summary>
/// <param name="Least">In seconds, like the most.</param>
public readonly record struct Mark(Place Place, float Least, float Most)
{
    const float Usual = 3;

    public Mark(Place place) : this(place, Usual, Usual) { }
}
