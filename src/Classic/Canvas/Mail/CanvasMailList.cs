/*
 * Refresh fits the number of rows to the letters that Mailing holds and then fills each row from
 * the letter at the same position.
 */
namespace Selvane;

/// <summary>The letters, in the server's order.</summary>
public sealed class CanvasMailList : CanvasPart
{
    readonly List<CanvasMailListEntry> entries = [];

    public SceneObject grid = null!, nothing = null!;
    public CanvasMailListEntry cellPrefab = null!;

    public IReadOnlyList<CanvasMailListEntry> Entries => entries;

    public void Refresh()
    {
        // Without a Mailing the list counts as empty, and the notice is shown.
        var letters = Mailing.Instance?.MailList ?? [];
        nothing.Active = letters.Count == 0;
        entries.Fit(grid, cellPrefab, letters.Count);
        foreach (var (row, letter) in entries.Zip(letters)) row.SetMailEntryDetails(letter);
    }
}
