namespace Qel;

/// <summary>Marks a canvas that stands in the world and not on the screen. No played scene has it.</summary>
public sealed class QelWorldCanvasMarker : Component;
