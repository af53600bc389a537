using Selvane;

namespace Tests;

public sealed partial class Visit
{
    public static WorldBuilder Builder => WorldBuilder.Instance!;

    /// <summary>The land that the player stands on.</summary>
    public static Claim Land => Builder.activeClaim!;

    /// <summary>
    /// Takes the player to the plot of that name, with plenty to build of. It is the player's own from then on, unless asked not to be.
    /// </summary>
    public async Task MoveTo(string plot, bool own = true)
    {
        InRealm(static world => world.Inhabit<Realm.Claims>());
        await GoTo("Qel_MainWorld", "Meadow");
        await Game.Until(() => Builder.Claims.Exists(claim => claim.name == plot));
        var claim = Builder.Claims.Find(claim => claim.name == plot)!;
        await StandAt(claim.loc + new Vector3(-5, 0, -8));
        await Game.Until(() => Builder.activeClaim == claim);
        await Try("kit land");
        if (!own) return;
        await Try("claim own");
        await Game.Until(() => claim.playerOwned);
    }

    /// <summary>The pieces on the land by the names of their buildings, once all have been made.</summary>
    public static List<ClaimObject> Pieces(string building) =>
        [.. Land.claimObjects.Values.Where(piece => piece.Exists() && piece.TemplateName == building)];

    /// <summary>Takes a building in hand, as a row of the claim's window does.</summary>
    public async Task TakeInHand(string building)
    {
        Builder.StartPlaceBuildObject(SelvanePrefabManager.Instance!.LoadAllBuildObject().Single(known => known.buildObjectName == building).id);
        await Game.Until(() => WorldBuilderInterface.Instance!.currentReticle is not null);
    }

    /// <summary>Takes the camera away from behind the player.</summary>
    public static void LookAt(Vector3 from, Vector3 at)
    {
        ClientAPI.GetInputController()!.CameraGrabbed = true;
        Camera.Main!.Object.SetPlace(from, Quaternion.Look(at - from));
    }

    /// <summary>Lets the pointer rest on a place of the world.</summary>
    public async Task PointInWorld(Vector3 place)
    {
        await Game.Point(InputKind.PointerMove, Camera.Main!.WorldToScreen(place));
        await Game.Frames(2);
    }

    public async Task ClickInWorld(Vector3 place, int button = 0)
    {
        await PointInWorld(place);
        var at = Input.Pointer;
        await Game.Point(InputKind.PointerDown, at, button);
        await Game.Point(InputKind.PointerUp, at, button);
    }
}
