using Selvane;

namespace Qel;

// Tells the server which skins show in the player's hands, so that others see them too.
public static partial class QelSkinWear
{
    public const string WireSubtype = "sv.QEL_PATRON";

    /// <summary>The least seconds between two messages.</summary>
    public const float WireGap = 1;

    static readonly Throttle wire = new(WireGap);
    static string? wireSent;

    /// <summary>The server has not heard from this character since it came, or since its equipment changed.</summary>
    static bool wireForce = true;

    /// <summary>Spares an idle frame the making of a signature.</summary>
    static bool wireMayDiffer;

    /// <summary>The player's skins without any preview, as "501,0".</summary>
    public static string Signature() => SignatureFor(null);

    /// <summary>Sends the signature when it is due. Called again and again while the world is ready.</summary>
    public static void PumpWire()
    {
        if (!(wireForce || wireMayDiffer) || PlayerOid == 0 || handsOverride is not null) return;
        var signature = Signature();
        wireMayDiffer = signature != wireSent;
        if (!(wireForce || wireMayDiffer) || !wire.Try()) return;
        NetworkAPI.SendRequest(WireSubtype, "skinwear", signature);
        wireSent = signature;
        wireForce = false;
        wireMayDiffer = false;
    }

    [OnLoad(StartStep.AfterFirstScene)]
    static void Listen()
    {
        var wiring = new Wiring();
        wiring.Event(EVENTS.EQUIPPED_UPDATE, () =>
        {
            wireForce = true;
            Restyle();
        });
        wiring.StayEnded(() => (wireForce, previewId) = (true, 0));
    }
}
