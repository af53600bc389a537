namespace Selvane;

// What every feature asks of the world. Use from the start of the client on.
public sealed partial class ClientAPI
{
    public static SelvaneWorldManager WorldManager => SelvaneClient.Instance!.WorldManager;
    public static SceneObject? ScriptObject => Instance?.scriptObject;

    /// <summary>Puts a line into the player's chat.</summary>
    public static void Write(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, text);

    public static long GetPlayerOid() => WorldManager.PlayerId;
    /// <summary>-1 for none.</summary>
    public static long GetTargetOid() => WorldManager.TargetId;

    public static void SetTarget(long oid)
    {
        WorldManager.TargetId = oid;
        SelvaneEventSystem.DispatchEvent(EVENTS.CLAIM_TARGET_CLEAR);
    }

    public static void ClearTarget()
    {
        WorldManager.TargetId = -1;
        SelvaneEventSystem.DispatchEvent(EVENTS.TARGET_CLEAR);
    }

    public static SelvaneObjectNode? GetObjectNode(long oid) => WorldManager.GetObjectNode(oid);

    public static List<CharacterEntry> GetCharacterEntries() => SelvaneClient.Instance!.CharacterEntries;

    /// <summary>Whether the player is writing, so that keys mean letters.</summary>
    public static bool UIHasFocus() => Router.IsTyping || Instance is { UiElementFocused: true };

    /// <summary>Asks for a block at a place of the voxel land, and lets the player be seen at work.</summary>
    public static void SetBlockIntercept(int x, int y, int z, int type)
    {
        NetworkAPI.SendExtensionMessage(GetPlayerOid(), false, "sv.SET_BLOCK", new() { ["voxelandID"] = 1, ["blockx"] = x, ["blocky"] = y, ["blockz"] = z, ["type"] = type });
    }

    /// <summary>Listens to a notification by its name; an unknown one is ignored.</summary>
    public static void RegisterEventHandler(string name, EventHandler handler)
    {
        switch (name)
        {
            case "WorldConnect": SelvaneAPI.WorldConnect += handler; break;
            case "WorldDisconnect": SelvaneAPI.WorldDisconnect += handler; break;
            case "FrameStarted": SelvaneAPI.FrameStarted += handler.Invoke; break;
            case "FrameEnded": SelvaneAPI.FrameEnded += handler.Invoke; break;
            case "CameraWaterEvent": SelvaneAPI.CameraWaterEvent += handler.Invoke; break;
            case "ZoneEvent": SelvaneAPI.ZoneEvent += handler.Invoke; break;
        }
    }

    public void Quit() => Engine.Quit();
}
