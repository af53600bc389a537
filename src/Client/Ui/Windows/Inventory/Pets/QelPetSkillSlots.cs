using System.Globalization;

namespace Qel;

/// <summary>
/// Which of the pet's skills sits on each of the HUD's three slots. The device remembers it for each pet, but what the server says holds.
/// The inventory window feeds it and answers <see cref="UseRequested"/>; the HUD only shows it.
/// </summary>
public static class QelPetSkillSlots
{
    public const int Count = 3;
    const int Empty = -1;

    static int[] skillIn = [Empty, Empty, Empty];
    static long petOid;

    public static InvPet? Pet { get; private set; }
    public static bool HasPet => Pet is not null && petOid != 0;
    public static bool PetDown => Pet is { IsDown: true };

    /// <summary>The slot that the player is about to change; -1 for none.</summary>
    public static int Pending { get; private set; } = Empty;

    public static event Action? Changed, PendingChanged;
    public static event Action<int>? UseRequested;

    static string PreferenceKey => CharacterKey.Of("qel.pet.hudslots.", petOid);

    public static int SkillIn(int slot) => IsSlot(slot) ? skillIn[slot] : Empty;

    public static int SlotOf(int skill) => skill >= 0 ? Array.IndexOf(skillIn, skill) : Empty;

    /// <summary>The first slot when all are taken.</summary>
    public static int FirstFree() => Math.Max(0, Array.FindIndex(skillIn, static skill => skill < 0));

    public static void Sync(InvPet? pet)
    {
        var before = skillIn.ToArray();
        var isNews = pet != Pet;
        if ((pet?.id ?? 0) != petOid) ChangePet(pet?.id ?? 0);
        Pet = pet;

        if (pet is { state: not InvPetState.None, hudSkills: { Length: >= Count } told }) skillIn = told[..Count];
        for (var slot = 0; slot < Count; slot++)
            if (skillIn[slot] >= 0 && !IsUnlocked(skillIn[slot])) skillIn[slot] = Empty;

        if (isNews || !skillIn.SequenceEqual(before)) Guarded.Raise(Changed);
    }

    /// <summary>A skill sits on one slot only. False, and nothing changes, for a fallen pet and for a locked skill.</summary>
    public static bool Assign(int slot, int skill)
    {
        if (!HasPet || PetDown || !IsSlot(slot) || !IsUnlocked(skill)) return false;
        skillIn.AsSpan().Replace(skill, Empty);
        Put(slot, skill);
        return true;
    }

    public static void Clear(int slot)
    {
        if (SkillIn(slot) >= 0) Put(slot, Empty);
    }

    public static void SetPending(int slot)
    {
        var pending = IsSlot(slot) ? slot : Empty;
        if (pending == Pending) return;
        Pending = pending;
        Guarded.Raise(PendingChanged);
    }

    public static void Use(int slot) => Guarded.Raise(UseRequested, slot);

    static bool IsSlot(int slot) => slot is >= 0 and < Count;

    static bool IsUnlocked(int skill) => Pet?.skills.ElementAtOrDefault(skill) is { unlocked: true };

    static void Put(int slot, int skill)
    {
        skillIn[slot] = skill;
        if (petOid != 0) Preferences.Set(PreferenceKey, string.Join(',', skillIn));
        Guarded.Raise(Changed);
    }

    /// <summary>A pet that is taken off forgets its slots; one that only makes way for another keeps them.</summary>
    static void ChangePet(long id)
    {
        if (id == 0) Preferences.Remove(PreferenceKey);
        petOid = id;
        var stored = id == 0 ? [] : Preferences.GetText(PreferenceKey).Split(',');
        for (var slot = 0; slot < Count; slot++)
            skillIn[slot] = int.TryParse(stored.ElementAtOrDefault(slot), CultureInfo.InvariantCulture, out var skill) ? skill : Empty;
    }
}
