/*
 * Keeps the HUD's pet slots in step with the pet and carries out their use requests. It attaches
 * the pet source for its own lifetime, so the slots need no open pet page. A use that cannot go
 * out is shown as an error message.
 */
using Selvane;

namespace Qel;

/// <summary>The pet's slots on the HUD, which work at all times.</summary>
sealed class PetHudSlots
{
    readonly ILivePetSource pets;

    public PetHudSlots(Wiring wiring, ILivePetSource pets)
    {
        this.pets = pets;
        pets.Changed += Sync;
        QelPetSkillSlots.UseRequested += OnHudPetSlot;
        // Subscribed before attaching, so a change raised by Attach is not missed; the Sync after
        // it takes over a pet that is already there.
        pets.Attach();
        Sync();
        wiring.AtEnd(() =>
        {
            pets.Detach();
            QelPetSkillSlots.UseRequested -= OnHudPetSlot;
            pets.Changed -= Sync;
        });
    }

    void Sync() => QelPetSkillSlots.Sync(pets.Pet);

    void OnHudPetSlot(int slot)
    {
        if (UseHudPetSlot(slot) is { } refusal) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, refusal);
    }

    /// <summary>Null when the request went out, else why not.</summary>
    string? UseHudPetSlot(int slot)
    {
        if (pets.Pet is not { } pet) return "No companion is equipped.";
        if (pet.IsDown) return "Your companion has fallen. Revive it to use its skills.";
        if (QelPetSkillSlots.SkillIn(slot) < 0)
            return $"Pet slot {InventoryWords.Roman(Math.Min(slot, QelPetSkillSlots.Count - 1))} is empty. Put a skill on it from the PET page.";
        return pets.UseSlot(slot) == InvResult.Sent ? null : "The companion did not answer. Try again in a moment.";
    }
}
