using Qel;

namespace Selvane;

/// <summary>
/// Holds the player's character in the air until the content of the world has come, and the server with it. Played scenes have
/// <see cref="PlayerSafeSpawnGuard"/>, which looks for the ground itself.
/// </summary>
public sealed class UniversalSpawnGuardian : Component
{
    static readonly string[] scenesWithoutWorld = ["Login", "CharacterSelection", "Menu"];

    /// <summary>In metres.</summary>
    public float liftHeight = 1.5f;
    /// <summary>In seconds after the content has come.</summary>
    public float releaseDelay = 3;

    Mover? playerController;
    Body? playerRb;
    bool isHolding;

    bool IsLocalPlayer => QelSafeClient.Player?.SceneObject == Object;

    protected override void OnStarted()
    {
        playerController = Get<Mover>();
        playerRb = Get<Body>();
        if (!IsLocalPlayer || Array.Exists(scenesWithoutWorld, word => Scenes.Active.Name.Contains(word, StringComparison.Ordinal)))
        {
            Enabled = false;
            return;
        }
        if (playerController is null && playerRb is null) return;
        DownloadablesManager.OnAllPrefabsLoaded += OnWorldReady;
        isHolding = true;
        playerController?.Enabled = false;
        if (playerRb is not null) (playerRb.IsKinematic, playerRb.HasGravity) = (true, false);
        Object.Position += Vector3.Up * liftHeight;
        if (DownloadablesManager.AllPrefabsLoaded) OnWorldReady();
        else SendTerrainSignal("sv.CLIENT_TERRAIN_LOADING");
    }

    protected override void OnDestroyed() => DownloadablesManager.OnAllPrefabsLoaded -= OnWorldReady;

    void OnWorldReady()
    {
        if (Object.ActiveInTree) StartRoutine(ReleaseAfterDelay());
    }

    IEnumerable<Wait?> ReleaseAfterDelay()
    {
        yield return Wait.Seconds(releaseDelay);
        yield return Wait.FixedStep;
        yield return Wait.FixedStep;
        SendTerrainSignal("sv.CLIENT_TERRAIN_READY");
        // Whenever more content comes the server hears of it, but by then others may hold the character.
        if (!isHolding) yield break;
        isHolding = false;
        playerController.Live()?.Enabled = true;
        if (playerRb.Live() is { } body) (body.IsKinematic, body.HasGravity) = (false, true);
        Enabled = false;
    }

    static void SendTerrainSignal(string msgType)
    {
        if (QelSafeClient.HasPlayer) NetworkAPI.SendRequest(msgType);
    }
}
