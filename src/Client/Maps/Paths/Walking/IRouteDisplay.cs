namespace Qel;

/// <summary>A map that keeps a pin at the end of a journey. The line it gets from <see cref="Journeys"/>.</summary>
public interface IRouteDisplay
{
    void ClearPin();
}
