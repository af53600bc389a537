namespace Selvane;

/// <summary>Applies the servers' news to the world.</summary>
public interface IGameWorld
{
    void Initialize();
    void SetupMessageHandlers();
    void Write(string message);
    SelvaneWorldManager? WorldManager { get; set; }
}
