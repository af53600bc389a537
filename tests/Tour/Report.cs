/// <summary>What came of a station.</summary>
sealed record Report(List<Report.Picture> Pictures, List<string> Faults)
{
    /// <summary>Of the sizes in which a screen was saved, only the first goes on a contact sheet.</summary>
    public sealed record Picture(string Name, bool IsOnSheet);
}
