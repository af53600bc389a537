namespace Selvane;

/// <summary>Holds the world back until the player's login to it has been answered.</summary>
public sealed class RequireLoginFilter(IWorldManager worldManager)
{
    public bool ShouldQueue(BaseWorldMessage message)
    {
        if (worldManager.PlayerInitialized) return true;
        // The client's own way into the world: after a failed attempt nobody is initialised.
        if (message is PortalMessage { IsReceived: false }) return true;
        if (message is not AuthorizedLoginResponseMessage response) return false;
        if (response.Success)
        {
            worldManager.PlayerId = response.Oid;
            SelvaneLogger.LogDebugMessage($"Player initialized -- playerId = {response.Oid}");
            return true;
        }
        SelvaneEventSystem.DispatchEvent("LOGIN_WORLD_RESPONSE", response.Message switch
        {
            "Login Failed: Unsupported client version" => "Unsupported client version",
            "Login Failed: Servers at capacity, please try again later." => "Servers at capacity, please try again later",
            "Login Failed: Secure token invalid." => "Secure token invalid",
            "Login Failed: Already connected" => "Already connected",
            _ => null,
        });
        SelvaneLogger.LogError($"Failure Login to World with message {response.Message}");
        return true;
    }
}
