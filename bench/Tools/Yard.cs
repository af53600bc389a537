/*
 * Builds a playable scene on the client alone, with what a server would send either queued as
 * messages or written straight into the client's objects. StartEmpty starts the engine, Enter adds
 * scripts and client, loads the scene and announces the player, and StartWithItems goes on to
 * definitions, HUD and items. Each stage leans on the one before, so a bench that calls Enter or
 * ShowHud itself must have the engine running first.
 */
using System.Reflection;
using Qel;
using Selvane;

namespace Bench;

/// <summary>The yard with one player, without any server: where most benches build what they measure.</summary>
static class Yard
{
    /// <summary>
    /// Given both to the world manager and to the announced object; the match makes that object the
    /// player.
    /// </summary>
    const long Player = 1;
    const int IconSide = 128;

    static readonly string[] slots = ["Main Hand", "Off Hand", "Armor", "Boots"];
    static readonly int[] qualities = [1, 8, 3, 4, 5, 17];

    /// <summary>
    /// Every frame moves the game's clock by a thirtieth of a second, however long it really took:
    /// 60 frames are two seconds of play.
    /// </summary>
    public static readonly EngineOptions Options =
        Desktop.Options([]) with { Screen = ScreenKind.OffScreen, SteppedBy = 1 / 30f, FirstScene = "Yard" };

    /// <summary>A silent engine with fresh data and no scene, in which a bench builds what it measures.</summary>
    public static void StartEmpty(string? variant = null)
    {
        Log.Output = null;
        Engine.Start(Options with { FirstScene = null, Variant = variant, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
    }

    /// <summary>The player alone, where most benches begin.</summary>
    public static void Start(string? variant = null)
    {
        StartEmpty(variant);
        Enter();
    }

    public static void Enter(string scene = "Yard")
    {
        var scripts = new SceneObject("Scripts");
        // The scene is loaded further down, and these scripts have to outlast that.
        scripts.Keep();
        var inventory = scripts.Add<Inventory>();
        // The name decides the type: "Main Hand" and "Off Hand" take weapons, "Armor" and "Boots"
        // take armor.
        foreach (var slot in slots) inventory.itemSlots[slot] = new() { name = slot, type = [slot.EndsWith("Hand") ? "Weapon" : "Armor"] };
        new SceneObject("Client")
            .Add<ClientAPI>(api =>
            {
                api.scriptObject = scripts;
                api.mobLoadFrameSkip = 1;
                api.playerLayer = Layers.Mask("Player");
            });
        Scenes.LoadNow(scene);
        SelvaneClient.Instance!.SelvaneState = GameState.World;
        // Set before the announcement, so that the id is known by the time the object arrives.
        ClientAPI.WorldManager.PlayerId = Player;
        Announce(Player, new(0, 0, -6), "Characters/Deva/Man/Traveller");
    }

    public static void AddDefinitions() => SceneObject.Build("Services", static services =>
    {
        services.Add<SelvanePrefabManager>();
        services.Add<SelvaneSettings>();
    });

    /// <summary>Somebody whom the server would have named.</summary>
    public static void Announce(long oid, Vector3 place, string model = "Walker")
    {
        // Both messages are only queued, the object ahead of its looks, which refer to it by the
        // same id.
        MessageDispatcher.Instance.QueueMessage(new NewObjectMessage
        {
            ObjectId = oid, Name = "Walker", ObjectType = ObjectNodeType.Npc, Location = place, Orientation = Quaternion.Identity,
        });
        var looks = new ModelInfoMessage { Oid = oid };
        looks.ModelInfo.Add(new() { MeshFile = model });
        MessageDispatcher.Instance.QueueMessage(looks);
    }

    public static QelHudSystem ShowHud()
    {
        Type[] pieces = [typeof(QelHudSystem), typeof(QelCombatText), typeof(QelCastRail), typeof(QelBeckon)];
        // Furnish is not public, hence the search by name; each piece listed must have a static
        // one. The active scene receives them, so it has to be loaded by now.
        SetupKeeper.Make(pieces.Select(piece => piece.GetMethod("Furnish", BindingFlags.Static | BindingFlags.NonPublic)!), Scenes.Active);
        // Stops as soon as the HUD shows, and gives up after 300 frames, ten seconds on the
        // stepped clock.
        for (var i = 0; i < 300 && QelHudSystem.Instance is not { IsDisplayed: true }; i++) Engine.Frame();
        return QelHudSystem.Instance is { IsDisplayed: true } host ? host : throw new InvalidOperationException("The HUD does not show.");
    }

    /// <summary>The yard with its HUD, and so many kinds of item with their icons.</summary>
    public static void StartWithItems(int kinds)
    {
        Start();
        AddDefinitions();
        ShowHud();
        ForgetRequestsForDefinitions();
        Pace.Measure("the player alone");
        ClientAPI.GetPlayerObject()!.SceneObject!.Get<SelvaneNode>()!.AddLocalProperty("model", Looks.ExampleCharacter);
        SelvanePrefabManager.Instance!.useOldStoreIconsInDefinitions = true;
        Colour[] pixels = [.. Enumerable.Repeat(new Colour(0.8f, 0.7f, 0.5f, 0.6f), IconSide * IconSide)];
        for (var id = 1; id <= kinds; id++)
        {
            var icon = new Sprite(Texture.FromPixels(IconSide, IconSide, pixels));
            // The remainder walks through the six qualities: id 1 gets 8, id 5 gets 17, id 6
            // starts over with 1.
            var quality = qualities[id % qualities.Length];
            SelvanePrefabManager.Instance.SaveItem(new() { templateId = id, name = $"Item {id}", quality = quality, icon = icon, iconloaded = true });
        }
        // Raised last, when all the items are saved.
        Inventory.Instance!.itemdataloaded = true;
    }

    /// <summary>No server will answer them, and while any waits the frames keep to the pace of the wall clock.</summary>
    static void ForgetRequestsForDefinitions()
    {
        // A private field, found by its name: renaming it or changing its type shows only when
        // this runs, not when it is built.
        var requests = typeof(SelvaneNetworkHelper).GetField("prefabRequests", BindingFlags.Instance | BindingFlags.NonPublic)!;
        ((Queue<SelvaneOutgoingMessage>)requests.GetValue(SelvaneClient.Instance!.NetworkHelper)!).Clear();
    }
}
