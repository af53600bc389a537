namespace Selvane;

/// <summary>A row of the <see cref="QelMapDirectoryMockup"/>, with all that it shows.</summary>
public sealed class MapDirectoryRow : CanvasPart
{
    public string displayName = "", descriptor = "";
    public QelMapDirectoryMockup.Category category;
    public int distanceMetres;
    /// <summary>Where the destination's marker stands on the small map.</summary>
    public Vector2 mapPosition;
    public CanvasPicture? chosen;

    public bool Matches(string query) =>
        displayName.Contains(query, StringComparison.OrdinalIgnoreCase) || descriptor.Contains(query, StringComparison.OrdinalIgnoreCase);

    public void Clicked() => GetInParents<QelMapDirectoryMockup>()?.Select(this);
}
