/*
 * Run measures the spawn markers first, while the camera still draws the yard, and then blanks the
 * camera to time the item chooser. The chooser is tried in two forms, on the canvas and in the
 * documents, through the same Measure, which gets one action to open it and another to set the
 * search text. Both read the items that Run puts into the prefab manager beforehand, and the
 * player gets the admin level before either panel is shown.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// A letter typed into the chooser of 5,000 items is to filter it within 100 ms. The yard with 300 spawn markers and their areas is to be seen
/// 30 times a second.
/// </summary>
static class AdminBench
{
    const int Items = 5000, Markers = 300, MarkersInRow = 20;

    static readonly string[] words = ["Ember", "Lotus", "River", "Moon", "Temple", "Serpent", "Lamp"];

    [Measures("admin")]
    public static void Run()
    {
        Yard.Start();
        SceneObject.Build("Definitions", static owner => owner.Add<SelvanePrefabManager>());
        Pace.Rest();
        QelSafeClient.Player!.SetProperty("adminLevel", AdminPanelModel.ServerLevel);
        // The first word changes with each id and the second after seven: id 9 becomes "River of
        // the Lotus 9". The words repeat after 49 ids, but the number keeps the names distinct.
        for (var id = 0; id < Items; id++)
            SelvanePrefabManager.Instance!.prefabsdatadata.items[id] =
                new() { templateId = id, name = $"{words[id % words.Length]} of the {words[id / words.Length % words.Length]} {id}" };
        Pace.Measure("the yard alone");
        MeasureMarkers();

        // Beside the world the lists would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        var panel = Resources.Load<Template>("canvas/interface")!.Make().GetInChildren<CanvasAdminPanel>(inactive: true)!;
        panel.Show();
        panel.ShowGainCommands();
        Measure("on the canvas", panel.ChooseItem, text => panel.filterInputField.Text = text);
        panel.Hide();

        // Assigned inside the callback, which must have run before Show is called below.
        UISelvaneAdminPanel document = null!;
        SceneObject.Build("Panel", owner => document = owner.Add<UISelvaneAdminPanel>());
        Pace.Rest();
        document.Show();
        document.ShowGainCommands();
        var root = document.uiDocument!.Root!;
        Measure("in the documents", document.ChooseItem, text => root.Need<TextField>("choose-search-field").Value = text);
        Engine.Stop();
    }

    static void Measure(string where, Action open, Action<string> type)
    {
        Pace.Rest();
        Console.WriteLine($"the chooser {where} opens in {Pace.Time(open):0.0} ms");
        // Three texts narrow the search step by step, the empty one brings the whole list back,
        // and the digits match the numbers at the ends of the names.
        foreach (var text in (string[])["e", "em", "emb", "", "4", "42"])
        {
            Pace.Rest();
            Console.WriteLine($"\"{text}\" is typed: {Pace.Time(() => type(text)):0.0} ms with its frame");
        }
    }

    static void MeasureMarkers()
    {
        var editor = Resources.Load<Template>("canvas/admin/spawn-editor")!.Make().GetInChildren<CanvasMobCreator>(inactive: true)!;
        Pace.Rest();
        Pace.Measure("with the closed editor");
        editor.ToggleBuildingModeEnabled();
        editor.ToggleRoam();
        editor.ToggleAggro();
        Pace.Measure("with the open editor");

        // The reply is flat: a count, and then five keys per marker that end in its index. The
        // indices must run from 0 to the count less one.
        Dictionary<string, EncodedValue> reply = new() { ["numMarkers"] = Markers };
        for (var n = 0; n < Markers; n++)
        {
            reply[$"markerID_{n}"] = n;
            // Rows of twenty, 2 apart in x and 3 in z, by whole-number division: marker 45 is the
            // sixth of the third row, at x = 5 * 2 - 20 = -10 and z = 2 * 3 - 10 = -4. The areas
            // of 3 and 8 therefore overlap widely.
            reply[$"markerLoc_{n}"] = new Vector3(n % MarkersInRow * 2 - MarkersInRow, 0, n / MarkersInRow * 3 - 10);
            reply[$"markerOrient_{n}"] = Quaternion.Identity;
            reply[$"markerRoamRadius_{n}"] = 3;
            reply[$"markerAggroRadius_{n}"] = 8;
        }
        Console.WriteLine($"{Markers} markers come: {Pace.Time(() => ServiceBench.Deliver("add_visible_spawn_marker", reply)):0.0} ms with their frame");
        Pace.Measure($"{Markers} markers with their areas");
        editor.Hide();
        Pace.Measure("closed again");
    }
}
