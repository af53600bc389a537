using Selvane;

namespace Qel;

// A scene that cannot be had. Nothing is tried again unasked, and there is always the way back to the login.
public sealed partial class QelSceneLoaderUI
{
    bool retryPressed;

    IEnumerable<Wait?> Failure()
    {
        FailureShown = true;
        retryPressed = false;
        Log.Error($"[QEL Loader] '{Target}' could not be loaded (see the QEL SceneLoad error above). Waiting for TRY AGAIN.");
        cover?.ShowFailure(Title);
        // Whoever sends the player elsewhere meanwhile, as a lost connection does, must not wait for the button.
        while (!retryPressed && !IsSentOn) yield return null;
        cover?.HideFailure();
        FailureShown = false;
    }

    void Retry()
    {
        retryPressed = true;
        QelUIAudio.Confirm();
    }

    /// <summary>Gives up the wait for a scene by hanging up: meanwhile the client sends nothing, not even a logout.</summary>
    void GiveUp()
    {
        if (!FailureShown || IsSentOn) return;
        if (SelvaneClient.Instance is { } client) client.ProcessServerLogout(connectToLoginServer: false);
        else LoadLevel(loginSceneName);
    }
}
