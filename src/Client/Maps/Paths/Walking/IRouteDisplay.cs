namespace Qel;

/// <summary>A map that draws the line of a journey, and a pin at its end.</summary>
public interface IRouteDisplay
{
    void SetPath(IReadOnlyList<Vector3> route);
    void ClearPath();
    void ClearPin();
}
