/*
 * Runs the mob creator's side panels: choosing templates, quests, dialogues, a merchant table or a
 * path, and drawing a patrol path. Pick stores the SpawnChoice behind the pressed button, turns to
 * its panel and fills the lists; a click on a row goes to Choose, which either returns to the form
 * or fills the lists again. The drawn path works on the spawn's own points, and ShowPoints
 * rebuilds its list after each change.
 */
namespace Selvane;

// The panels that take the form's place: lists to choose from, and the walk that is being drawn. What was typed is read before, so that it stays.
public sealed partial class UISelvaneMobCreator
{
    const float RowHeight = 64;

    /// <summary>
    /// What Pick opened last. The search field and the mob panel's clear button work on it, because
    /// that one panel serves all template slots, main and alternate.
    /// </summary>
    SpawnChoice? choice;

    /// <summary>The names of a panel and of the lists in it.</summary>
    readonly record struct Picker(string Panel, string Offered, string? Given = null);

    void RegisterPickers()
    {
        // These have no second list, since choosing in them ends the visit. The quest and dialogue
        // pickers name a Given list as well.
        Picker mobs = new("mob-panel", "mob-list"), paths = new("select-path-panel", "path-list"),
            tables = new("merchant-table-panel", "merchant-table-list");
        for (var slot = 0; slot < MobSpawn.Slots; slot++)
        {
            // The lambdas need a copy for each round. They would otherwise share the loop's
            // variable, and each button would ask for slot MobSpawn.Slots, one past the last.
            var place = slot;
            // Slots count from 0 and the button names from 1, so "template1-button" edits slot 0.
            // Editing is read at the click, not when the button is wired.
            Click($"template{slot + 1}-button", () => Pick(mobs, Editing.TemplateFor(place, alternate: false)));
            Click($"alt-template{slot + 1}-button", () => Pick(mobs, Editing.TemplateFor(place, alternate: true)));
        }
        Click("start-quests-button", () => Pick(new("start-quest-panel", "start-quest-list", "selected-start-quest-list"), Editing.QuestsStarted));
        Click("end-quests-button", () => Pick(new("end-quest-panel", "end-quest-list", "selected-end-quest-list"), Editing.QuestsEnded));
        Click("dialogue-button", () => Pick(new("dialogue-panel", "dialogue-list", "selected-dialogue-list"), Editing.Dialogues));
        Click("merchant-table-button", () => Pick(tables, Editing.MerchantTable));
        Click("patrol-path-button", () => Pick(paths, Editing.Path));
        Click("clear-path-button", () => Clear(Editing.Path));
        Wiring.On<ValueChange<string>>(Need<TextField>("mob-template-search"), _ => Fill(mobs));
        // Going back only shows the form again, so what was chosen on the panel stays.
        foreach (var back in (string[])["mob-back-button", "start-quests-back-button", "end-quests-back-button",
            "dialogue-back-button", "merchant-table-back-button", "path-back-button"])
            Click(back, ShowSpawnMob);
        // This panel can be reached only through Pick, which has set the choice by then.
        Click("mob-clear-button", () => Clear(choice!));
        Click("path-clear-button", () => Clear(Editing.Path));
        // It stands beside the form's button as well as in its panel.
        foreach (var button in uiWindow!.FindAll<Button>().Where(static button => button.Name == "merchant-table-clear-button"))
            Wiring.Click(button, () => Clear(Editing.MerchantTable));

        Click("path-create-button", ShowPatrolPathCreate);
        Click("path-add-point-button", PatrolPathAddPointClicked);
        Click("create-path-back-button", HidePatrolPathCreate);
        // With no spawn in creation the change is dropped.
        Wiring.On<ValueChange<bool>>(Need<Toggle>("path-travel-reverse"), change => Editing.spawnInCreation?.travelReverse = change.Value);
    }

    void Pick(Picker picker, SpawnChoice choice)
    {
        // The typed values have to be in the spawn before the panel changes, because the form is
        // filled from the spawn on return.
        ApplyChangespawn();
        this.choice = choice;
        Turn(picker.Panel);
        Fill(picker);
    }

    void Fill(Picker picker)
    {
        // The search field can change before anything was picked, and then there is nothing to
        // fill.
        if (choice is not { } shown) return;
        // Only the mob panel has a search field; the others search for "", without regard to its
        // text.
        Show(picker.Offered, shown.Search(picker.Panel == "mob-panel" ? Text("mob-template-search") : "", StringComparison.OrdinalIgnoreCase));
        // A picker that names a Given list has to come with a choice whose Given is set, or this
        // call fails on null.
        if (picker.Given is { } given) Show(given, shown.Given!());

        void Show(string name, IEnumerable<SpawnOption> options)
        {
            // The rows are copied, so that an index still means the same option when the click
            // comes, whatever the choice has changed since.
            SpawnOption[] rows = [.. options];
            var list = Need<ListView>(name);
            list.RowHeight = RowHeight;
            list.MakeRow = static () => MakeRow("framework/spawn-row");
            list.BindRow = (row, index) =>
            {
                row.Need<Label>("name").Plain = rows[index].ToString();
                row.UserData = (Action)(() => Choose(picker, shown, rows[index].Id));
            };
            list.Items = rows;
        }
    }

    /// <summary>Its button does what the row that it shows has left with it.</summary>
    static Element MakeRow(string layout)
    {
        var row = Layout.Need(layout).CreateOne();
        (row as Button ?? row.Need<Button>("button")).Clicked += () => (row.UserData as Action)?.Invoke();
        return row;
    }

    void Choose(Picker picker, SpawnChoice shown, int id)
    {
        shown.Choose(id);
        // A choice without a Given list takes one option and is done. One with it stays open, and
        // both lists are drawn again to show what moved.
        if (shown.Given is null) ShowSpawnMob();
        else Fill(picker);
    }

    void Clear(SpawnChoice choice)
    {
        ApplyChangespawn();
        // -1 stands for no choice. The form's values are taken over first, since ShowSpawnMob
        // draws the form anew.
        choice.Choose(-1);
        ShowSpawnMob();
    }

    void ShowPatrolPathCreate()
    {
        Turn("create-path-panel");
        Need<TextField>("path-name-input").SetSilently(Editing.patrolPointName);
        Need<Toggle>("path-travel-reverse").SetSilently(Spawn.travelReverse);
        ShowPoints();
    }

    void PatrolPathAddPointClicked()
    {
        // Text that is no whole number adds no point and stays in the field to be corrected.
        if (!SpawnForm.TryWhole(Text("path-linger-time"), out var linger)) return;
        Editing.AddPoint(linger);
        ShowPoints();
    }

    /// <summary>The points stay with the spawn, and go to the server with it.</summary>
    void HidePatrolPathCreate()
    {
        Editing.patrolPointName = Text("path-name-input");
        // The drawn points take the place of a path chosen from the list, so that choice is
        // undone.
        Spawn.patrolPath = -1;
        ShowSpawnMob();
    }

    void ShowPoints()
    {
        Need<TextField>("path-linger-time").SetSilently("0");
        // A copy, so that a row's index keeps its point while RemovePoint changes the spawn's own
        // list. Removing the second of three then rebuilds the list with two rows.
        PatrolPoint[] points = [.. Spawn.patrolPoints];
        var list = Need<ListView>("path-points-list");
        list.RowHeight = RowHeight;
        list.MakeRow = static () => MakeRow("framework/spawn-point");
        list.BindRow = (row, index) =>
        {
            row.Need<Label>("label").Text = SpawnForm.Text(points[index]);
            row.UserData = (Action)(() =>
            {
                Editing.RemovePoint(points[index]);
                ShowPoints();
            });
        };
        list.Items = points;
    }
}
