namespace Qel;

/// <summary>A row of a release's notes: a heading, or a change of some kind.</summary>
sealed record NoteLine(string Head = "", string Text = "", string Kind = "")
{
    public const int MostRows = 22;

    public static readonly (string Kind, string Head)[] Groups = [("added", "NEW"), ("changed", "CHANGED"), ("fixed", "FIXED")];

    /// <summary>Its changes under their headings. Where they are too many, the last row counts the rest.</summary>
    public static List<NoteLine> Of(QelPatchNotes.Release release)
    {
        var byKind = release.entries.OfType<QelPatchNotes.Entry>()
            .ToLookup(static entry => entry.kind is "added" or "fixed" ? entry.kind : "changed");
        var lines = new List<NoteLine>();
        foreach (var (kind, head) in Groups.Where(group => byKind.Contains(group.Kind)))
        {
            lines.Add(new(head));
            lines.AddRange(byKind[kind].Select(entry => new NoteLine(Text: entry.text, Kind: kind)));
        }
        const int Kept = MostRows - 1;
        return lines.Count <= MostRows ? lines : [.. lines[..Kept], new(Text: $"and {lines.Count - Kept} more in this release")];
    }
}
