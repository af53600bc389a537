namespace Selvane;

/// <summary>Marks a leap that creatures may take between two places where they walk. The server's tools read it; the game does not.</summary>
public sealed class OffMeshConnector : Component
{
    public Vector3 EndPosition;
    /// <summary>How close to an end one must come, in metres.</summary>
    public float Radius = 0.6f;
    public bool Bidirectional = true;
    public short Area;
    public int Flags;
    public new long Id;

    public Vector3 StartPosition => Object.Position;

    /// <summary>A point of the leap, from 0 at its start to 1 at its end. It is a quarter as high as long.</summary>
    public Vector3 EvalArc(float share)
    {
        var (way, fromMiddle) = (EndPosition - StartPosition, 2 * share - 1);
        return StartPosition + way * share + Vector3.Up * (way.Length / 4 * (1 - fromMiddle * fromMiddle));
    }
}
