namespace Selvane;

public enum GameState { Login, Character, World }

/// <summary>The one client object: it owns the world and the network, and moves both on every frame.</summary>
public sealed partial class SelvaneClient : Component
{
    public static SelvaneClient? Instance { get; internal set; }

    public GameState SelvaneState { get; internal set; }
    public SelvaneWorldManager WorldManager { get; internal set; } = null!;
    public SelvaneNetworkHelper? NetworkHelper { get; internal set; }

    /// <summary>A disconnect was asked for; the next frame carries it out.</summary>
    internal bool DisconnectPending { get; set; }

    /// <summary>Asks for a disconnect; for any thread.</summary>
    public void Disconnected() => DisconnectPending = true;
}
