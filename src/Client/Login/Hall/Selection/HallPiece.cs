namespace Qel;

/// <summary>
/// A piece of the character hall's screen, which may stand in several documents at once. What a layout leaves out is null in its <typeparamref
/// name="TBound"/>, and is skipped wherever it is used.
/// </summary>
/// <typeparam name="TBound">The piece's elements in one document.</typeparam>
abstract class HallPiece<TBound>(Func<Element, TBound> find) : IHallPiece
{
    protected readonly List<TBound> boundRoots = [];

    public void Bind(Element screen, Wiring toElements)
    {
        var bound = find(screen);
        boundRoots.Add(bound);
        Bind(bound, toElements);
    }

    protected virtual void Bind(TBound bound, Wiring toElements) { }

    public virtual void Unbind() => boundRoots.Clear();
}

interface IHallPiece
{
    void Bind(Element screen, Wiring toElements);

    /// <summary>The documents are going, or the whole screen.</summary>
    void Unbind();
}
