/*
 * Paints those pet slots that the tree holds and makes a ring pulse while a choice is pending.
 * Wire is the way in: it collects the slots, subscribes PaintPetSlots to both events of
 * QelPetSkillSlots and paints once itself. Either event repaints the slots, then starts or stops
 * the single pulse job. The end of the binding takes back both subscriptions and the job.
 */
namespace Qel;

/// <summary>The three slots of the pet's skills, painted from <see cref="QelPetSkillSlots"/>.</summary>
sealed class PetSlots
{
    const float WithoutPet = 0.55f, PetDown = 0.32f, PulseMs = 50;

    /// <summary>For a skill without an icon.</summary>
    static readonly string[] PetRoman = ["I", "II", "III"];

    /// <summary>
    /// The index stays beside its slot because a missing slot is left out: with only slot_pet_1 and
    /// slot_pet_3 found, the indices are 0 and 2.
    /// </summary>
    readonly (int Index, Element Slot, Element Ring)[] slots;
    ScheduledJob? petPulse;

    PetSlots(Element root) => slots =
    [
        .. from index in Enumerable.Range(0, QelPetSkillSlots.Count)
           let slot = root.Find(NameOf(index))
           where slot is not null
           select (index, slot, slot.Need("pet_ring")),
    ];

    public static string NameOf(int index) => $"slot_pet_{index + 1}";

    public static void Wire(Element root, Wiring wiring)
    {
        var pets = new PetSlots(root);
        if (pets.slots.Length == 0) return;
        QelPetSkillSlots.Changed += pets.PaintPetSlots;
        QelPetSkillSlots.PendingChanged += pets.PaintPetSlots;
        wiring.AtEnd(() =>
        {
            QelPetSkillSlots.Changed -= pets.PaintPetSlots;
            QelPetSkillSlots.PendingChanged -= pets.PaintPetSlots;
            pets.StopPulse();
        });
        pets.PaintPetSlots();
    }

    void PaintPetSlots()
    {
        foreach (var (index, slot, _) in slots) Paint(slot, QelPetSkillSlots.SkillIn(index));
        var isAsking = QelPetSkillSlots.Pending >= 0 && QelPetSkillSlots.HasPet;
        // The bags, from which a slot is chosen, reach over some of them.
        foreach (var (_, slot, _) in slots) slot.Classes.Set("slot--asked", isAsking);
        // A repaint during a pulse keeps the running job, so the breath does not start over.
        if (!isAsking) StopPulse();
        else petPulse ??= StartPulse();
    }

    static void Paint(Element slot, int skillIndex)
    {
        var skill = QelPetSkillSlots.Pet?.skills.ElementAtOrDefault(skillIndex);
        slot.Need("pet_ico").Style.BackgroundImage = skill?.icon;
        // The numeral follows the skill's index, not the slot's, and stays at III beyond the
        // third.
        slot.Need<Label>("pet_tag").Text = skill is { icon: null } ? PetRoman[Math.Min(skillIndex, PetRoman.Length - 1)] : "";
        slot.Classes.Set("slot--filled", skill is not null);
        slot.Style.Opacity = !QelPetSkillSlots.HasPet ? WithoutPet : QelPetSkillSlots.PetDown ? PetDown : 1;
    }

    /// <summary>The ring of the slot that waits breathes about once a second.</summary>
    ScheduledJob StartPulse()
    {
        var start = Clock.UnscaledTime;
        return slots[0].Slot.Schedule.Every(PulseMs, () =>
        {
            var breath = Maths.Lerp(0.35f, 1, (float)Math.Sin((Clock.UnscaledTime - start) * 6.2) * 0.5f + 0.5f);
            // Pending is read at each tick, so the ring moves to another slot without a new job.
            foreach (var (index, _, ring) in slots) ring.Style.Opacity = index == QelPetSkillSlots.Pending ? breath : 0;
        });
    }

    void StopPulse()
    {
        petPulse?.Pause();
        petPulse = null;
        // A paused job would leave the ring at its last opacity.
        foreach (var (_, _, ring) in slots) ring.Style.Opacity = 0;
    }
}
