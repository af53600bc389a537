/*
 * Switches between showing the pet and the artifact beside the character, and marks the active
 * choice. The choice lives in the character's display manager and not here, so painting reads it
 * back each time.
 */
using Selvane;
using DisplayChannel = Selvane.PetArtifactDisplayManager.DisplayChannel;

namespace Qel;

/// <summary>The switch on the pet's page: the pet or the artifact follows the character in the world.</summary>
sealed class PetOrArtifact
{
    readonly NamedParts parts;
    readonly InventoryDesk desk;

    public PetOrArtifact(Wiring wiring, Element root, InventoryDesk desk)
    {
        parts = new(root);
        this.desk = desk;
        wiring.Tap(parts["iv_pa_pet"], () => SetDisplayChannel(DisplayChannel.Pet));
        wiring.Tap(parts["iv_pa_art"], () => SetDisplayChannel(DisplayChannel.Artifact));
    }

    /// <summary>
    /// Looked up at each use, since the character may not be in the world yet or may have been
    /// replaced. Null means there is none now.
    /// </summary>
    static PetArtifactDisplayManager? DisplayManager => QelSafeClient.Player?.SceneObject.Live()?.Get<PetArtifactDisplayManager>();

    public void PaintDisplayChannel()
    {
        // Without a character the pet is marked.
        var channel = DisplayManager?.CurrentChannel ?? DisplayChannel.Pet;
        parts.Mark("iv_pa_pet", "pa--on", channel == DisplayChannel.Pet);
        parts.Mark("iv_pa_art", "pa--on", channel == DisplayChannel.Artifact);
    }

    void SetDisplayChannel(DisplayChannel channel)
    {
        if (DisplayManager is not { } manager)
        {
            desk.NoteOnPet("Nothing to switch yet: your character is not in the world.");
            return;
        }
        // The local manager changes first, so the switch shows at once without waiting for the
        // server, which is then told the channel as a number.
        manager.SetChannel(channel);
        NetworkAPI.SendRequest("sv.SET_AVATAR_STATE", new() { ["prop"] = PetArtifactDisplayManager.ChannelProp, ["value"] = (int)channel });
        PaintDisplayChannel();
    }
}
