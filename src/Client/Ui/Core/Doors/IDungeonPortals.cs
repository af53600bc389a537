namespace Qel;

/// <summary>Carries the player along the routes within a dungeon.</summary>
public interface IDungeonPortals
{
    void UsePortal(int portalId, int routeIdx);
}
