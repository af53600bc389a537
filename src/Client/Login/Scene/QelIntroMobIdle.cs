/*
 * Alternates a player between its clips ending in "_STD" and "_IDL": Bind starts the first, and
 * each completion report makes PlayOther start the other.
 */
namespace Qel;

/// <summary>Lets a creature of the login scene stand and fidget in turn.</summary>
public sealed class QelIntroMobIdle : Component
{
    VATPlayer? vat;
    string? std, idl;
    bool onStd;

    public void Bind(VATPlayer? player)
    {
        // Unhooking first keeps a second Bind from leaving PlayOther subscribed twice.
        vat?.OnClipComplete -= PlayOther;
        vat = player;
        if (player is null) return;
        std = ClipEndingIn(player, "_STD");
        idl = ClipEndingIn(player, "_IDL");
        onStd = std is not null;
        player.OnClipComplete += PlayOther;
        // A lone clip loops, because PlayOther starts nothing unless both were found.
        if ((std ?? idl) is { } first) player.Play(first, loopClip: std is null || idl is null);
    }

    protected override void OnDestroyed() => vat?.OnClipComplete -= PlayOther;

    static string? ClipEndingIn(VATPlayer player, string ending) =>
        player.clips.Find(clip => clip.name.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).name;

    void PlayOther(string finished)
    {
        if (std is null || idl is null) return;
        vat?.Play(onStd ? idl : std, loopClip: false);
        onStd = !onStd;
    }
}
