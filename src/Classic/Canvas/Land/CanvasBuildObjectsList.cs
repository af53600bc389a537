namespace Selvane;

/// <summary>The pieces that can be built on the land that the player stands on.</summary>
public sealed class CanvasBuildObjectsList : VyList<CanvasBuildObject>
{
    List<SelvaneBuildObjectTemplate> offer = [];

    /// <param name="category">The id of a kind of buildings, or <see cref="WorldBuilder.EveryCategory"/>.</param>
    public void changeCategory(int category)
    {
        offer = ClaimDesk.Offer(category);
        Refresh();
    }

    public override int NumberOfCells() => offer.Count;
    public override void UpdateCell(int index, CanvasBuildObject cell) => cell.UpdateBuildObjectInfo(offer[index]);
}
