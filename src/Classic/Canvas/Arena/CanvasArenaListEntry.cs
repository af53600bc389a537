/*
 * Shows one arena as a row of the list and reports clicks on it. CanvasArenaList calls
 * SetArenaEntryDetails with the arena's place, which the row keeps so that a click can select that
 * place in Arena.Instance.
 */
using Qel;

namespace Selvane;

/// <summary>An arena in the list, with what keeps the player out of it in another colour.</summary>
public sealed class CanvasArenaListEntry : CanvasPart, IClickable
{
    public CanvasLabel arenaTitleText = null!, arenaLevelText = null!, arenaTimeText = null!;
    public CanvasToggle select = null!;
    public SceneObject queue = null!;
    public Colour normalColorText = Colour.Black, reqFailedColorText = new(1, 0, 0);

    int arenaPos;

    public void SetArenaEntryDetails(ArenaEntry entry, int pos, bool isSelected)
    {
        arenaPos = pos;
        select.SetSilently(isSelected);
        queue.Active = entry.ArenaQueued;
        var isOpen = entry.IsOpenNow(withEnds: true);
        var isAdmitted = entry.AdmitsPlayer;
        arenaTitleText.Text = RichText.Escape(entry.Called);
        // The title changes colour for either obstacle, and the level and time below tell which it
        // is: for an open arena that does not admit the player, title and level change while the
        // time stays normal.
        arenaTitleText.Colour = isOpen && isAdmitted ? normalColorText : reqFailedColorText;
        arenaLevelText.Text = entry.Levels;
        arenaLevelText.Colour = isAdmitted ? normalColorText : reqFailedColorText;
        arenaTimeText.Text = entry.AlwaysOpen ? "" : entry.Hours;
        arenaTimeText.Colour = isOpen ? normalColorText : reqFailedColorText;
    }

    public void ArenaEntryClicked() => Arena.Instance!.ArenaEntrySelected(arenaPos);
    public void OnPointerClick(CanvasPointer pointer) => ArenaEntryClicked();
}
