using SkiaSharp;

namespace Diya;

/// <summary>What a <see cref="Brush"/> paints on when its work is kept: meshes as they are, and a canvas from the first other thing on.</summary>
interface IBrushGround
{
    KeptMeshes Meshes { get; }
    SKCanvas BeginCanvas();
}
