namespace Qel;

/// <summary>Marks a canvas that stands in the world and not on the screen.</summary>
public sealed class QelWorldCanvasMarker : Component;
