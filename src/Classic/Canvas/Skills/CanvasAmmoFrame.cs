/*
 * Draws the ammunition as a row of pictures from two numeric properties of the player. OnStarted
 * subscribes to both and draws once; a change of either reads both again and redraws the row. The
 * wiring holds the removal of the handlers until OnDestroyed disposes it.
 */
using Qel;

namespace Selvane;

/// <summary>The shots that are left before the player has to load again.</summary>
public sealed class CanvasAmmoFrame : CanvasPart
{
    readonly Wiring wiring = new();

    public List<CanvasPicture> ammoSprites = [];
    public Picture? fullSprite, emptySprite;

    // The player's properties that tell.
    public string prop = "ammoCount", propMax = "ammoCapacity";

    protected override void OnStarted()
    {
        if (QelSafeClient.Player is not { } player) return;
        foreach (var name in (string[])[prop, propMax])
        {
            player.RegisterPropertyChangeHandler(name, Follow);
            wiring.AtEnd(() => player.RemovePropertyChangeHandler(name, Follow));
        }
        UpdateAmmoCount(player);
    }

    protected override void OnDestroyed() => wiring.Dispose();

    void Follow(SelvaneObjectNode player, PropertyChangeEventArgs change) => UpdateAmmoCount(player);

    void UpdateAmmoCount(SelvaneObjectNode player)
    {
        // A property that the player lacks counts as 0, so without a capacity no shot is shown.
        int Read(string name) => player.PropertyExists(name) ? player.GetProperty(name).ToInt() : 0;
        var (count, capacity) = (Read(prop), Read(propMax));
        foreach (var (place, shot) in ammoSprites.Index())
        {
            // With 3 shots of 5, places 0 to 2 are full, 3 and 4 are empty, and later ones are
            // hidden.
            shot.Object.Active = place < capacity;
            shot.Picture = place < count ? fullSprite : emptySprite;
        }
    }
}
