namespace Diya;

/// <summary>What a camera is going to draw.</summary>
sealed class DrawList
{
    public void Add(Renderer renderer, Mesh mesh, in Matrix place) { }
}
