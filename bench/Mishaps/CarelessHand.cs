/*
 * Does one random deed for each call of Act, mostly as pointer and key input and sometimes by
 * opening a window or sending a command directly. Thing, Somebody and Anywhere choose the points;
 * the first two fall back on the third, so a deed needs nothing particular on the screen. All
 * choices come from the one Random passed in, so an added or moved draw changes every deed that
 * follows for the same seed.
 */
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>Somebody who presses, drags and types whatever there is, and wishes for things now and then, to have something to press.</summary>
sealed class CarelessHand(Game game, Random luck)
{
    /// <summary>Of the screen. What is larger is a ground for other things.</summary>
    const float LargestThing = 0.04f;

    static readonly Key[] keys = [.. Enum.GetValues<Key>()
        .Where(static key => key is >= Key.A and <= Key.Z or >= Key.Alpha0 and <= Key.Alpha9 or >= Key.F1 and <= Key.F11
        or Key.Escape or Key.Return or Key.Tab or Key.Space or Key.UpArrow or Key.DownArrow or Key.Backspace or Key.Delete)];
    /// <summary>
    /// Among them a number too large for an int, a negative one, markup, an empty text and a format
    /// placeholder, to try what fields make of them.
    /// </summary>
    static readonly string[] words = ["1", "7", "999999999999", "-3", "a", "Ana", "<b>", "", "{0}", "水"];
    static readonly string[] companions = ["Ana", "Ben", "Chiro"];
    /// <summary>
    /// The @ gives way to a companion's name when the wish is sent. An entry that stands twice is
    /// drawn twice as often.
    /// </summary>
    static readonly string[] wishes =
    [
        "kit alchemy", "kit bags", "kit boons", "kit crafting", "kit dailies", "kit events", "kit forge", "kit land", "kit market",
        "kit mining", "kit money", "kit orbs", "kit pass", "kit passes", "kit pet", "kit potions", "kit skins", "kit stall",
        "kit weapons", "as @ trade", "as @ trade", "as @ invite", "as @ befriend", "as @ recruit", "as @ write", "as @ whisper Hello",
        "as @ stall", "as @ accept", "as @ lock", "as @ leave", "as @ cast", "as @ follow", "party full", "letters", "vault", "fill",
        "boss", "harvest", "arena", "summon", "totem", "guild rank 0", "guild rank 4", "guild leave", "claim own", "claim right",
        "mission", "mission days 4", "days 1", "days 7", "points 5", "urn 9000", "wear 5", "effect Veiled", "stealth", "ride",
        "spawn Mire", "die", "well", "roll", "wheel 3", "title", "topup 300", "patron 1", "brew done", "run halls vuded", "recall",
        "mine go 1", "level 60", "level 12", "pet fallen", "drop", "luck lose", "go Qel_MainWorld", "go Qel_MainWorld Market",
        "go Qel_MainWorld Fields", "go Qel_Shambala", "go Qel_Vedid Altar",
    ];

    /// <summary>
    /// Each bound takes what those above it have left, so they must rise: below 40 after below 32
    /// means 8 in 100, and the last arm gets the remaining 3.
    /// </summary>
    public Task Act() => luck.Next(100) switch
    {
        < 32 => Click(Thing()),
        < 40 => Click(Anywhere()),
        < 45 => Click(Somebody()),
        < 57 => game.Drag(Thing(), Thing()),
        < 62 => game.Press(Key.Escape),
        < 80 => game.Press(One(keys)),
        < 85 => game.Type(One(words)),
        < 88 => TurnWheel(Thing()),
        < 91 => Hold(Thing()),
        < 94 => OpenDoor(),
        < 97 => Wish(),
        _ => game.Seconds(0.5),
    };

    /// <summary>
    /// Fails on an empty list, so callers whose list may be empty have to look first.
    /// </summary>
    T One<T>(IReadOnlyList<T> all) => all[luck.Next(all.Count)];

    async Task Click(Vector2 at)
    {
        var (button, clicks) = (luck.Next(6) == 0 ? 1 : 0, luck.Next(4) == 0 ? 2 : 1);
        await game.Point(InputKind.PointerMove, at);
        for (var click = 1; click <= clicks; click++)
        {
            // Fed directly because the press must carry its number: the second of a double click
            // says 2. The frame after it keeps press and release apart.
            Input.Feed(new(InputKind.PointerDown) { Position = at, Button = button, Clicks = click });
            await game.Frames();
            await game.Point(InputKind.PointerUp, at, button);
        }
    }

    async Task Hold(Vector2 at)
    {
        await game.Point(InputKind.PointerMove, at);
        await game.Point(InputKind.PointerDown, at);
        await game.Seconds(0.7);
        await game.Point(InputKind.PointerUp, at);
    }

    async Task TurnWheel(Vector2 at)
    {
        await game.Point(InputKind.PointerMove, at);
        // Gives -1 or 1, never 0, so the wheel does turn.
        Input.Feed(new(InputKind.Wheel) { Position = at, Wheel = new(0, luck.Next(2) * 2 - 1) });
        await game.Frames();
    }

    /// <summary>As if its key or its button had been found.</summary>
    Task OpenDoor()
    {
        if (QelSafeClient.HasPlayer && Scenes.FindComponents<IDoor>() is { Count: > 0 } doors) One(doors).Open();
        return game.Frames();
    }

    Task Wish()
    {
        if (!QelSafeClient.HasPlayer) return game.Seconds(0.3);
        var roll = luck.Next(100);
        // Wishes are 3 in 100 deeds and this is 1 in 100 of them, so 25,000 deeds bring some seven
        // logouts at most, and as many broken connections.
        if (roll == 0) NetworkAPI.SendLogoutMessage();
        else if (roll == 1) SelvaneClient.Instance!.Disconnected();
        else NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, $"/try {One(wishes).Replace("@", One(companions))}");
        return game.Seconds(0.3);
    }

    Vector2 Anywhere() => new(luck.Next(Screen.Width), luck.Next(Screen.Height));

    /// <summary>One of the people and creatures around.</summary>
    Vector2 Somebody()
    {
        var around = QelSafeClient.World?.GetMobNodes().FindAll(static node => node.SceneObject?.Get<Mover>() is not null) ?? [];
        return around.Count > 0 && Camera.Main is not null ? Visit.OnScreen(One(around)) : Anywhere();
    }

    /// <summary>
    /// The middle of something to press. The window is chosen first: else the HUD, which has the most of it, would get nearly all.
    /// </summary>
    Vector2 Thing()
    {
        var documents = Panel.TopDown.Where(static panel => panel.Target is null).SelectMany(static panel => panel.Root.Children)
            .Where(static root => root.IsShown).ToArray();
        // Grouped by window, so that one with many parts is as likely as one with few.
        var canvases = Scenes.FindComponents<IClickable>().OfType<Component>().Concat(Scenes.FindComponents<CanvasControl>())
            .Where(static part => part.Object.Box is { IsShown: true }).GroupBy(WindowOf).ToArray();
        // The one extra number stands for a point anywhere. With 3 documents and 2 canvas windows,
        // 0 to 2 choose a document, 3 and 4 a window, and 5 neither.
        var chosen = luck.Next(documents.Length + canvases.Length + 1);
        if (chosen >= documents.Length) return chosen - documents.Length < canvases.Length
            ? Visitor.PlaceOf(One(canvases[chosen - documents.Length].ToArray())) : Anywhere();
        // Half the time only buttons will do, as they would be rare among all the small things.
        var isForButtons = luck.Next(2) == 0;
        var things = documents[chosen].Descendants.Where(thing => isForButtons ? thing is Button : IsSmall(thing))
            .Where(static thing => thing.IsShown).ToArray();
        return things.Length > 0 ? Visitor.PlaceOf(One(things)) : Anywhere();
    }

    /// <summary>
    /// On a panel of 1280 by 720 the limit is 36,864, so a square of 192 is just too large.
    /// </summary>
    static bool IsSmall(Element thing) => !thing.IgnoresPointer && thing.Panel is { } panel
        && thing.PanelArea.Width * thing.PanelArea.Height < panel.Root.Box.Width * panel.Root.Box.Height * LargestThing;

    /// <summary>What lies directly on a canvas.</summary>
    public static SceneObject WindowOf(Component part)
    {
        // Climbs until the parent has no box or is the canvas itself. A label in a row of a window
        // gives the window; a part directly on the canvas gives itself.
        var at = part.Object;
        while (at.Parent is { Box: not null } above && above.Get<Canvas>() is null) at = above;
        return at;
    }
}
