namespace Selvane;

/// <summary>Marks where the fallen of a faction rise.</summary>
public sealed class SelvaneGraveyard : Component
{
    public int id, factionID;
}
