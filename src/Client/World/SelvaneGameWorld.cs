namespace Selvane;

/// <summary>Applies what the servers say about an object to its node in the world manager.</summary>
public sealed partial class SelvaneGameWorld : IGameWorld
{
    readonly SelvaneClient client;

    public SelvaneGameWorld(SelvaneClient client)
    {
        this.client = client;
        Instance = this;
    }

    public static SelvaneGameWorld? Instance { get; private set; }

    public SelvaneWorldManager? WorldManager { get; set; }

    public void Initialize() { }
    public void Write(string message) { }
    public void PlayerEnteringWorld() { }
    public void Dispose() => WorldManager = null;

    public void SetupMessageHandlers() { }
}
