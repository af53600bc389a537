using Qel;
using Selvane;

namespace Tests;

// The realm answers in the order in which it is asked, so a heartbeat that comes back has everything else before it.
public sealed partial class Visit
{
    const string Mark = "visit";

    int beatsSent, beatsBack;

    /// <summary>Waits until the realm has dealt with all that the client has sent so far, and the client with the answers.</summary>
    public async Task Answered()
    {
        if (!await Echoes(seconds: 20)) throw new TimeoutException("The realm does not answer.");
        // The events that the answers raised are delivered in the next frame.
        await Game.Frames();
    }

    /// <summary>Gives the realm its chance to refuse what was asked in the very last frame.</summary>
    public async Task End()
    {
        if (IsConnected && GameServers.OwnRealm is { Switches.Silent: false }) await Echoes(seconds: 2);
    }

    bool IsConnected => Me is { SelvaneState: GameState.World, WorldManager: { SceneInLoading: false, Player: not null } };

    async Task<bool> Echoes(double seconds)
    {
        if (beatsSent == 0) MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Extension, Hear);
        var beat = ++beatsSent;
        NetworkAPI.SendExtensionMessage(World.PlayerId, false, "sv.heartbeat", new() { [Mark] = beat });
        for (var end = Clock.UnscaledTime + seconds; beatsBack < beat && IsConnected && Clock.UnscaledTime < end;) await Game.Frames();
        return beatsBack >= beat;
    }

    void Hear(BaseWorldMessage message)
    {
        if (message is ExtensionMessage { Properties: var values } && values.TryGetValue(Mark, out var beat)) beatsBack = (int)beat;
    }

    /// <summary>Lets a request that costs something go out on a line that then stalls, so that the next of its kind is held back.</summary>
    public async Task HoldUp(Action send)
    {
        await Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        GameServers.OwnRealm!.Switches.Silent = true;
        send();
    }
}
