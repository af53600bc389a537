using Selvane;

namespace Qel;

/// <summary>Keeps the server told of a yes or no that others see on the player: once for each entry, then at every change.</summary>
public sealed class PatronVerb(string verb)
{
    readonly Throttle gap = new(seconds: 1);
    (long Oid, object Stay, bool IsOn)? sent;

    /// <summary>The next turn sends, also when nothing has changed.</summary>
    public void Force() => sent = null;

    public void Pump(bool isOn)
    {
        var now = (QelSafeClient.PlayerOid, Stay.Token, isOn);
        if (!GameWindow.IsWorldReady || sent == now || !gap.Try()) return;
        NetworkAPI.SendRequest(QelPatronState.Subtype, verb, isOn ? "1" : "0");
        sent = now;
    }
}
