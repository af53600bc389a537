/*
 * Passes the typed name to the version checker's TrackLoginAttempt at each click of the login
 * button. The handler is added at the start and removed on destruction, so the button does not go
 * on calling a part that is gone.
 */
using Qel;

namespace Selvane;

/// <summary>Tells the web site of every press of the login button.</summary>
public sealed class SelvaneLoginBridge : CanvasPart
{
    public CanvasButton? loginButton;
    public CanvasField? usernameField, RichUsernameField;
    public SelvaneVersionChecker? versionChecker;

    protected override void OnStarted()
    {
        if (loginButton is null) Log.Warning("[SelvaneLoginBridge] Login button not assigned!", this);
        if (versionChecker is null) Log.Warning("[SelvaneLoginBridge] Version checker not assigned!", this);
        loginButton?.Clicked += OnLoginButtonClicked;
    }

    protected override void OnDestroyed() => loginButton.Live()?.Clicked -= OnLoginButtonClicked;

    public void OnLoginButtonClicked() => versionChecker.Live()?.TrackLoginAttempt(GetUsername());

    /// <summary>
    /// The rich field is read only where usernameField is not assigned, not where it is merely
    /// empty.
    /// </summary>
    string GetUsername() => (usernameField ?? RichUsernameField)?.Text ?? "";
}
