using Brightfen.Selvane;
using Qel;
using Selvane;

namespace Tests;

/// <summary>A player who makes a character in the hall. Tests and stations share it.</summary>
public sealed class CreationVisit(HallVisit hall)
{
    public HallVisit Hall { get; } = hall;
    public Game Game => Hall.Game;
    public QelCharacterCreationUI Screen => Scenes.FindComponent<QelCharacterCreationUI>()!;
    public ModularCustomizationManager Preview => Hall.Manager.Character!.Get<ModularCustomizationManager>()!;

    /// <summary>What the error line says; null while it is hidden.</summary>
    public string? Error => Shows("nameErrorLabel") ? Text("nameErrorLabel") : null;

    public static void With(Soul[] souls, Func<CreationVisit, Task> body) => HallVisit.With(souls, async hall =>
    {
        var creation = new CreationVisit(hall);
        await creation.Open();
        await body(creation);
    });

    public async Task Open()
    {
        await Game.Seconds(0.7);
        await Hall.Click("createButton");
    }

    // Elements go by their names without "qel_cc_".
    public T Find<T>(string name) where T : Element => Screen.Object.GetInChildren<Document>()!.Root!.Find<T>("qel_cc_" + name)!;
    public bool Shows(string name) => Find<Element>(name).IsShown;
    public string Text(string name) => Visit.Read(Find<TextElement>(name));

    /// <summary>Clicks one after the other, and lets whatever enters come to rest.</summary>
    public async Task Click(params string[] names)
    {
        foreach (var name in names)
        {
            await Game.Click(Find<Element>(name));
            await Game.Seconds(0.6);
        }
    }

    /// <summary>Replaces the name, at its station.</summary>
    public async Task Name(string name)
    {
        await Click("stationName");
        Find<TextField>("nameField").SelectAll();
        await Game.Press(Key.Delete);
        await Game.Type(name);
        await Game.Frames(1);
    }

    /// <summary>Presses Return, and waits for the realm's answer.</summary>
    public async Task Forge()
    {
        await Game.Press(Key.Return);
        await Game.Until(() => !Hall.Manager.IsCreating);
        await Game.Frames(2);
    }

    /// <summary>From a point of the screen, by so many pixels to the right.</summary>
    public async Task Drag(Vector2 from, float by)
    {
        await Game.Point(InputKind.PointerMove, from);
        await Game.Point(InputKind.PointerDown, from);
        await Game.Point(InputKind.PointerMove, from + new Vector2(by, 0));
        await Game.Point(InputKind.PointerUp, from + new Vector2(by, 0));
    }

    /// <summary>Picks the character on a pedestal, and waits until its body stands in the town.</summary>
    public async Task<SceneObject> EnterWorld(int slot)
    {
        await Game.Until(() => Hall.Stage.OccupiedCount > slot);
        await Game.Seconds(1.5);
        await Hall.Pick(slot);
        await Hall.Click("enterButton");
        await Game.Until(() => GameWindow.IsWorldReady && ClientAPI.GetPlayerObject()?.SceneObject?.Get<SelvaneMobAppearance>() is not null);
        return ClientAPI.GetPlayerObject()!.SceneObject!;
    }
}
