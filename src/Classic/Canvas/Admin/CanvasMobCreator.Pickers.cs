/*
 * Opens a list of choices, or the panel for drawing a patrol walk, beside the spawn form. The Show
 * methods for lists hand a SpawnChoice to Pick, which saves the typed form, closes the open panel
 * and fills the lists; a click on a row comes back through Choose. A choice with a Given list
 * stays open for further clicks, while one without returns to the form after a single click. The
 * walk panel adds and removes points through editing and redraws itself after each change.
 */
namespace Selvane;

// What opens beside the form: a list to choose from, or the walk that is being drawn. What was typed is read before, so that it stays.
public sealed partial class CanvasMobCreator
{
    public SceneObject pickerPanel = null!, givenPanel = null!, patrolPathCreatePanel = null!, clearButton = null!;
    public CanvasLabel pickerTitle = null!;
    public CanvasField mobSearchInput = null!, lingerTimeInput = null!, PathNameInput = null!;
    public CanvasToggle travelReverse = null!;
    public CanvasLongList offeredList = null!, givenList = null!, patrolPointList = null!;

    /// <summary>
    /// Set by Pick and cleared by HidePickers. Null means that no list is open, which FillPicker
    /// allows for, while Choose needs it set.
    /// </summary>
    SpawnChoice? choice;

    /// <summary>
    /// Slots count from 1 here and from 0 in TemplateFor, so slot 1 asks for index 0.
    /// </summary>
    public void ShowMobTemplates(int slot) => Pick(editing.TemplateFor(slot - 1, alternate: false));
    public void ShowMobTemplatesAlter(int slot) => Pick(editing.TemplateFor(slot - 1, alternate: true));
    public void ShowStartQuest() => Pick(editing.QuestsStarted);
    public void ShowEndQuest() => Pick(editing.QuestsEnded);
    public void ShowDialogues() => Pick(editing.Dialogues);
    public void ShowMerchandTables() => Pick(editing.MerchantTable);
    public void ShowPatrolPath() => Pick(editing.Path);

    /// <summary>For the text of the search, and after each choice.</summary>
    public void FillPicker()
    {
        if (choice is null) return;
        SpawnOption[] offered = [.. choice.Search(mobSearchInput.Text, StringComparison.Ordinal)], given = [.. choice.Given?.Invoke() ?? []];
        offeredList.Show(offered.Length, (row, cell) => cell.Get<CanvasMobCreatorEntry>()!.SetEntryDetails(offered[row], Choose));
        givenList.Show(given.Length, (row, cell) => cell.Get<CanvasMobCreatorEntry>()!.SetEntryDetails(given[row], Choose));
    }

    /// <summary>Leaves the spawn without what is chosen here.</summary>
    public void ClearChoice() => Choose(-1);

    public void HidePickers()
    {
        pickerPanel.Active = patrolPathCreatePanel.Active = false;
        choice = null;
    }

    public void ShowPatrolPathCreate()
    {
        ApplyChangespawn();
        HidePickers();
        PathNameInput.SetSilently(editing.patrolPointName);
        travelReverse.SetSilently(Spawn.travelReverse);
        patrolPathCreatePanel.Active = true;
        ShowPoints();
    }

    public void PatrolPathAddPointClicked()
    {
        // Text that is no whole number adds no point and stays in the field.
        if (!SpawnForm.TryWhole(lingerTimeInput.Text, out var linger)) return;
        editing.AddPoint(linger);
        ShowPoints();
    }

    public void SetTravelReverse(bool reverse) => Spawn.travelReverse = reverse;

    /// <summary>The points stay with the spawn, and go to the server with it.</summary>
    public void HidePatrolPathCreate()
    {
        // Stored before ShowSpawnMob, which builds the caption of the walk from this name.
        editing.patrolPointName = PathNameInput.Text;
        Spawn.patrolPath = -1;
        ShowSpawnMob();
    }

    void Pick(SpawnChoice choice)
    {
        ApplyChangespawn();
        HidePickers();
        // Has to follow HidePickers, which sets the field to null; FillPicker would otherwise
        // return at once and leave the lists unfilled.
        this.choice = choice;
        pickerTitle.Text = choice.Title;
        mobSearchInput.SetSilently("");
        givenPanel.Active = choice.Given is not null;
        clearButton.Active = choice.Given is null;
        pickerPanel.Active = true;
        FillPicker();
    }

    void Choose(int id)
    {
        choice!.Choose(id);
        if (choice.Given is null) ShowSpawnMob();
        else FillPicker();
    }

    void ShowPoints()
    {
        // Each redraw puts the time back to 0, so a typed time counts for one point.
        lingerTimeInput.SetSilently("0");
        var points = Spawn.patrolPoints;
        patrolPointList.Show(points.Count, (row, cell) => cell.Get<CanvasMobCreatorPathEntry>()!.SetEntryDetails(points[row], point =>
        {
            editing.RemovePoint(point);
            ShowPoints();
        }));
    }
}
