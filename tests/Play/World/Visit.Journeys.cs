using Qel;

namespace Tests;

public sealed partial class Visit
{
    public static MapDescription MainWorld => MapDescription.Of("Qel_MainWorld")!;

    /// <summary>In the walled court, to the east of its gate.</summary>
    public static readonly Vector3 BehindTheWall = new(31, 7, -202.5f), FarBehindTheWall = new(34, 7, -210);

    public Element Wayfinder => QelWayfinderWindow.Instance!.Root;
    public Element Minimap => QelMinimap.Instance!.Get<Document>()!.Root!;

    /// <summary>The names in the wayfinder's list, from the top.</summary>
    public string[] Listed => [.. Wayfinder.FindAll<Label>("wf-row__name").Select(name => name.Text)];

    /// <summary>Arrives on a map, and switches the minimap on by its button.</summary>
    public async Task SetOut(string place = "Gate", string scene = "Qel_MainWorld")
    {
        await GoTo(scene, place);
        await Game.Until(() => Qel.Journeys.Follower is not null && QelHudSystem.Instance!.IsDisplayed);
        await Game.Frames(2);
        await Game.Click(Hud.Need("hud_map"));
        await Game.Until(() => QelMinimap.Shown);
        await Game.Frames(2);
    }

    /// <summary>Outside the wall of the court and looking at it, with the gate off to the right.</summary>
    public async Task StandBeforeTheCourt()
    {
        await SetOut("Court");
        var place = new Realm.Place(31, 7, -196);
        InRealm(world => world.SetDown(Guest, place));
        await Game.Until(() => Player.Position.Z > place.Z - 1);
        await Settle();
        while (Camera.Main!.Object.Forward.Flat.Normalised.Z > -0.95f) await TurnView(new(30, 0));
    }

    public async Task OpenWayfinder()
    {
        await Game.Click(Minimap.Need("mm_frame"));
        await Game.Seconds(0.7);
    }

    /// <summary>Searches the wayfinder as a player does, and picks the first that it finds.</summary>
    public async Task LookUp(string tab, string words)
    {
        await Game.Click(Wayfinder.Need($"Tab_{tab}"));
        Wayfinder.Need<TextField>("Search").Value = "";
        await Game.Click(Wayfinder.Need("Search"));
        await Game.Type(words);
        await Game.Frames(2);
        if (Wayfinder.FindByClass("wf-row") is { } row) await Game.Click(row);
        await Game.Frames(2);
    }

    public async Task WalkTo(string tab, string words)
    {
        await OpenWayfinder();
        await LookUp(tab, words);
        await Game.Click(Wayfinder.Need("Btn_Go"));
    }

    /// <summary>Presses the minimap for long, so far right and down of its middle in layout units.</summary>
    public async Task HoldOnMinimap(Vector2 fromMiddle, double seconds = 0.6)
    {
        var view = Minimap.Need("mm_view");
        var point = view.Panel!.ToScreen(view.ToPanel(view.Place.Size / 2 + fromMiddle));
        await Game.Point(InputKind.PointerMove, point);
        await Game.Point(InputKind.PointerDown, point);
        await Game.Seconds(seconds);
        await Game.Point(InputKind.PointerUp, point);
        await Game.Frames(2);
    }

    public Task TakeRoute(int id) => Game.Click(QelPortalWindow.Instance!.Need($"portal_go_{id}"));
}
