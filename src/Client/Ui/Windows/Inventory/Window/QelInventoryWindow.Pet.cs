/*
 * Connects the pet source to the window's pet page, the pet skill slots on the HUD and the choice
 * of showing the pet or the artifact. Pet changes sync the HUD slots and ask for a repaint, while
 * a use asked for on the HUD goes through checks here before it reaches the source. Notes go to
 * the pet note line, but refused HUD uses go out as error message events, since the window may be
 * closed then.
 */
using Selvane;
using DisplayChannel = Selvane.PetArtifactDisplayManager.DisplayChannel;

namespace Qel;

// The pet: its page while the window is open, and its slots on the HUD at all times.
public sealed partial class QelInventoryWindow
{
    PetPage petPage = null!;

    static PetArtifactDisplayManager? DisplayManager => QelSafeClient.Player?.SceneObject.Live()?.Get<PetArtifactDisplayManager>();

    /// <summary>
    /// Handlers are added before Attach, so whatever it raises is heard. Sync then fills the slots
    /// from the pet already known, without waiting for a change.
    /// </summary>
    void ListenToPet(Wiring wiring)
    {
        pets.Changed += OnPetChanged;
        pets.Noted += OnPetNoted;
        QelPetSkillSlots.UseRequested += OnHudPetSlot;
        QelPetSkillSlots.Changed += PaintSoon;
        pets.Attach();
        QelPetSkillSlots.Sync(pets.Pet);
        wiring.AtEnd(() =>
        {
            pets.Detach();
            QelPetSkillSlots.Changed -= PaintSoon;
            QelPetSkillSlots.UseRequested -= OnHudPetSlot;
            pets.Noted -= OnPetNoted;
            pets.Changed -= OnPetChanged;
        });
    }

    void BuildPet(Wiring wiring)
    {
        petPage = new(wiring, Need("iv_pet"), pets, OnPetNoted);
        var portrait = Need("iv_pet_port");
        wiring.Click(portrait, () => ShowDetail(Worn("Pet"), portrait));
        wiring.Tap(Need("iv_pa_pet"), () => SetDisplayChannel(DisplayChannel.Pet));
        wiring.Tap(Need("iv_pa_art"), () => SetDisplayChannel(DisplayChannel.Artifact));
    }

    void PaintDisplayChannel()
    {
        // Without a player in the world there is no manager, and the Pet button is lit.
        var channel = DisplayManager?.CurrentChannel ?? DisplayChannel.Pet;
        Need("iv_pa_pet").Classes.Set("pa--on", channel == DisplayChannel.Pet);
        Need("iv_pa_art").Classes.Set("pa--on", channel == DisplayChannel.Artifact);
    }

    void SetDisplayChannel(DisplayChannel channel)
    {
        if (DisplayManager is not { } manager)
        {
            OnPetNoted("Nothing to switch yet: your character is not in the world.");
            return;
        }
        manager.SetChannel(channel);
        NetworkAPI.SendRequest("sv.SET_AVATAR_STATE", new() { ["prop"] = PetArtifactDisplayManager.ChannelProp, ["value"] = (int)channel });
        // Reads the channel back from the manager, so it has to follow SetChannel.
        PaintDisplayChannel();
    }

    void OnPetChanged()
    {
        QelPetSkillSlots.Sync(pets.Pet);
        PaintSoon();
    }

    void OnPetNoted(string? text) => NoteOn(petNote, text);

    void OnHudPetSlot(int slot)
    {
        if (UseHudPetSlot(slot) is { } refusal) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, refusal);
    }

    /// <summary>Null when the request went out, else why not.</summary>
    string? UseHudPetSlot(int slot)
    {
        if (pets.Pet is not { } pet) return "No companion is equipped.";
        if (pet.IsDown) return "Your companion has fallen. Revive it to use its skills.";
        // A negative skill means an empty slot. The index is capped for the message only, so one
        // past the end is named as the last slot.
        if (QelPetSkillSlots.SkillIn(slot) < 0)
            return $"Pet slot {InventoryWords.Roman(Math.Min(slot, QelPetSkillSlots.Count - 1))} is empty. Put a skill on it from the PET page.";
        return pets.UseSlot(slot) == InvResult.Sent ? null : "The companion did not answer. Try again in a moment.";
    }
}
