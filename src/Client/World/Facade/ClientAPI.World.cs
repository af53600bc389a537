namespace Selvane;

// What every feature asks of the world. Use from the start of the client on.
public sealed partial class ClientAPI
{
    public static SelvaneWorldManager WorldManager => SelvaneClient.Instance!.WorldManager;

    /// <summary>Puts a line into the player's chat.</summary>
    public static void Write(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, text);

    public static SelvanePlayer? GetPlayerObject() => WorldManager.Player;

    /// <summary>Whether it is the player's own body that has touched something; nobody's is, in a scene without a client.</summary>
    public static bool IsPlayer(Collider body) =>
        SelvaneClient.Instance?.WorldManager.Player?.SceneObject is { } player && body.Object == player;

    public static long GetPlayerOid() => WorldManager.PlayerId;
    public static SelvaneMobNode? GetTargetObject() => WorldManager.Target;
    /// <summary>-1 for none.</summary>
    public static long GetTargetOid() => WorldManager.TargetId;

    public static void SetTarget(long oid)
    {
        WorldManager.TargetId = oid;
        SelvaneEventSystem.DispatchEvent(EVENTS.CLAIM_TARGET_CLEAR);
    }

    public static void ClearTarget()
    {
        // A foe whom a skill has begun to strike is known as the target alone. Whoever lets go of a body goes on fighting the others.
        var isFallen = WorldManager.Target?.CheckBooleanProperty("deadstate") is true;
        if (!isFallen) AutoAttackController.Instance?.NotifyTargetLost();
        WorldManager.TargetId = -1;
        if (isFallen) AutoAttackController.Instance?.NotifyTargetLost();
        SelvaneEventSystem.DispatchEvent(EVENTS.TARGET_CLEAR);
    }

    public static SelvaneObjectNode? GetObjectNode(long oid) => WorldManager.GetObjectNode(oid);

    /// <summary>None when there is no such object, or when it has no such property, which is logged.</summary>
    public static EncodedValue GetObjectProperty(long oid, string name) => GetObjectNode(oid)?.GetProperty(name) ?? default;

    public static void InputControllerActivated(SelvaneInputController controller) => WorldManager.InputControllerActivated(controller);
    public static SelvaneInputController? GetInputController() => WorldManager.ActiveInputController;

    public static List<CharacterEntry> GetCharacterEntries() => SelvaneClient.Instance!.CharacterEntries;

    /// <summary>Game masters have an "adminLevel" of 5 or more.</summary>
    public static bool IsPlayerAdmin() =>
        GetPlayerObject() is { } player && player.PropertyExists("adminLevel") && player.GetProperty("adminLevel").ToInt() > 4;

    /// <summary>Whether the player is writing, so that keys mean letters.</summary>
    public static bool UIHasFocus() => Router.IsTyping || Instance is { UiElementFocused: true };

    public void Quit() => Engine.Quit();
}
