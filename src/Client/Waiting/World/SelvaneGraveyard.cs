namespace Selvane;

/// <summary>Marks where the fallen of a faction rise. No played scene has it.</summary>
public sealed class SelvaneGraveyard : Component
{
    public int id, factionID;
}
