using Qel;

namespace Selvane;

/// <summary>Three gestures for buttons.</summary>
[Service]
public sealed class AnimationCommands : Component
{
    public static AnimationCommands? Instance { get; private set; }

    public void PlayWave() => Play("PlayWaveAnimation");
    public void PlayPoint() => Play("PlayPointAnimation");

    /// <summary>Lies down, or gets up when the player lies already.</summary>
    public void PlayLieDown()
    {
        var lies = QelSafeClient.Player?.Properties.GetValueOrDefault("currentAnim").Boxed is "lie";
        NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, $"/setStringProperty currentAnim {(lies ? "null" : "lie")}");
    }

    protected override void OnStarted() => Instance ??= this;

    /// <summary>Asks the server to show a gesture to all around, the player too.</summary>
    public static void Play(string effect) =>
        NetworkAPI.SendRequest("sv.PLAY_COORD_EFFECT", new() { ["coordEffect"] = effect, ["hasTarget"] = false });
}
