using SkiaSharp;

namespace Diya;

/// <summary>The ground of a <see cref="Brush"/> whose work is kept: meshes as they are, and a canvas from the first other thing on.</summary>
interface IBrushGround
{
    KeptMeshes Meshes { get; }
    SKCanvas BeginCanvas();
}
