/*
 * Tests the worn pet: its feeding and revival, its skills and the slots they lie on. WithPet
 * brings a visitor into the practice realm with a healthy pet. Requests go out through
 * SelvanePetSource, and the answers show in the static QelPetSkillSlots, which the tests read
 * after visit.Arrange. Some states are spoken to the client directly through visit.Hear, to see
 * how it copes with odd or missing ones. The last two tests do without a realm.
 */
using Qel;
using Selvane;

namespace Tests.Satchel;

public class PetSourceTests
{
    /// <summary>
    /// Looked up anew at each use, so that after a wait the latest state is read. It must not be
    /// used while no pet is worn.
    /// </summary>
    static InvPet Pet => QelPetSkillSlots.Pet!;

    static void WithPet(Func<Visit, SelvanePetSource, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("kit pet");
        await visit.PutOn("Kala Ratri");
        // The pet's state arrives after it has been put on, so a body that began at once might
        // find none.
        await visit.Game.Until(() => QelPetSkillSlots.Pet is { state: InvPetState.Healthy });
        await body(visit, new());
    });

    [Fact]
    public void A_pet_is_fed_falls_and_is_revived() => WithPet(async (visit, pets) =>
    {
        await visit.Arrange("pet hungry");
        Assert.Equal(InvPetState.Hungry, Pet.state);

        // Two fifths of its health are missing, which the smallest food would not heal.
        pets.Feed(-1);
        // Naming no slot with -1 leaves the choice of food to the source. The first slot still has
        // its 12 afterwards, so a larger food was taken.
        await visit.Arrange();
        Assert.Equal((InvPetState.Healthy, 1f), (Pet.state, Pet.HpFraction));
        Assert.Equal([12, 5, 3, 1], Pet.foodSlots.Select(food => food.count));

        await visit.Arrange("pet fallen");
        // Listening has to start before the feeding, or the refusal would go unrecorded.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        pets.Feed(0);
        await visit.Arrange();
        Assert.Equal("Your pet has fallen. Revive it first.", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
        Assert.Equal(12, Pet.foodSlots[0].count);

        pets.Revive();
        await visit.Arrange();
        Assert.False(QelPetSkillSlots.PetDown);
    });

    [Fact]
    public void A_skill_is_still_on_its_slot_after_a_restart() => Visit.AcrossARestart(
        before: async visit =>
        {
            await visit.Arrange("kit pet");
            await visit.PutOn("Kala Ratri");
            await visit.Game.Until(() => QelPetSkillSlots.Pet is { state: InvPetState.Healthy });
            new SelvanePetSource().SelectSkill(1, hudSlot: 2);
            // The realm must have answered before the restart, otherwise the choice might not have
            // been kept yet.
            await visit.Answered();
        },
        after: async visit =>
        {
            await visit.Game.Until(() => QelPetSkillSlots.Pet is { state: InvPetState.Healthy });
            Assert.Equal([-1, -1, 1], Enumerable.Range(0, 3).Select(QelPetSkillSlots.SkillIn));
        });

    [Fact]
    public void A_skill_is_used_from_the_slot_that_the_realm_keeps_it_on() => WithPet(async (visit, pets) =>
    {
        // The skill lies on no slot yet, so it cannot be used.
        Assert.Equal(InvResult.InvalidSource, pets.UseSkill(1));
        pets.SelectSkill(1, hudSlot: 0);
        pets.SelectSkill(1, hudSlot: 2);
        pets.SelectSkill(2, hudSlot: 1);
        await visit.Arrange();
        // A skill lies on one slot at a time: choosing slot 2 took skill 1 away from slot 0. Skill
        // 2 got no slot at all.
        Assert.Equal([-1, -1, 1], Enumerable.Range(0, 3).Select(QelPetSkillSlots.SkillIn));

        QelPetSkillSlots.Use(2);
        await visit.Arrange();
        // A range and not one number, because the cooldown runs on while the answer is awaited.
        Assert.InRange(Pet.skills[1].cooldown, 40, 45);
        visit.InRealm(world => Assert.True(world.Get<Realm.Effects>().Lasts(visit.Guest, "Licked Clean")));

        // A card's glance at the worn pet takes nothing away.
        QelPetTooltipData.AskPeek(Pet.id);
        await visit.Arrange();
        Assert.True(pets.Pet!.skills[1].unlocked);
    });

    [Fact]
    public void A_state_that_makes_no_sense_is_read_as_far_as_it_does() => WithPet(async (visit, _) =>
    {
        // Each field is wrong in its own way and is mended by itself. The text "12" is read as 12,
        // but "abc" as 0. A life state of 7 becomes Healthy, a hunger of 500 is held at 1, a
        // multiplier of 0.5 is raised to 1, and a cooldown that is no number becomes 0. The huge
        // number of foods still gives four slots, and skill 99 leaves its slot empty.
        await visit.Hear("qelPet.state", new()
        {
            ["petItemOid"] = Pet.id, ["lifeState"] = 7, ["level"] = "12", ["hp"] = "abc", ["foodTiers"] = int.MaxValue, ["expMult"] = 0.5f,
            ["hunger"] = 500, ["hud0"] = 99, ["skill0_cdLeft"] = float.NaN,
        });
        await visit.Arrange();
        Assert.Equal((InvPetState.Healthy, 12, 0, 1f, 1f), (Pet.state, Pet.level, Pet.hp, Pet.hunger, Pet.orbMultiplier));
        Assert.Equal((4, -1, 0f), (Pet.foodSlots.Length, QelPetSkillSlots.SkillIn(0), Pet.skills[0].cooldown));
    });

    [Fact]
    public void A_pet_whose_state_was_lost_within_the_gap_is_asked_for_again() => WithPet(async (visit, _) =>
    {
        // Lets the gap since the last question pass, so that the first update can ask at once and
        // the second falls into a new gap.
        await visit.Game.Seconds(0.6);
        SelvaneEventSystem.DispatchEvent(EVENTS.EQUIPPED_UPDATE);
        await visit.Arrange();
        await visit.Hear("qelPet.state", new() { ["petItemOid"] = 0L });
        Assert.Equal(InvPetState.None, Pet.state);

        SelvaneEventSystem.DispatchEvent(EVENTS.EQUIPPED_UPDATE);
        // The state has been lost by now and the update came too early to ask, so the question has
        // to be made up for later without another event.
        await visit.Game.Until(() => Pet.state == InvPetState.Healthy, seconds: 5);
    });

    [Fact]
    public void The_device_remembers_the_slots_of_a_pet_until_it_is_taken_off() => Game.Play(_ =>
    {
        static InvPet Cub(long id) => new() { id = id, skills = [new() { unlocked = true }, new() { unlocked = true }, new()] };
        static IEnumerable<int> Slots() => Enumerable.Range(0, 3).Select(QelPetSkillSlots.SkillIn);

        QelPetSkillSlots.Sync(Cub(7));
        // Only the first two skills of the cub are unlocked, so the third is refused.
        Assert.False(QelPetSkillSlots.Assign(0, skill: 2));
        QelPetSkillSlots.Assign(2, skill: 1);
        QelPetSkillSlots.Assign(0, skill: 1);
        // One number for each slot, with -1 for an empty one. Skill 1 was moved from slot 2 to
        // slot 0, so it appears once.
        Assert.Equal("1,-1,-1", Preferences.GetText(CharacterKey.Of("qel.pet.hudslots.", 7)));

        QelPetSkillSlots.Sync(Cub(8));
        Assert.Equal([-1, -1, -1], Slots());
        QelPetSkillSlots.Sync(Cub(7));
        Assert.Equal([1, -1, -1], Slots());

        // Having no pet means that it was taken off, which erases what was kept for the pet worn
        // until now. Changing from one pet to another, as above, erases nothing of pet 7.
        QelPetSkillSlots.Sync(null);
        Assert.False(Preferences.Has(CharacterKey.Of("qel.pet.hudslots.", 7)));
        return Task.CompletedTask;
    });

    /// <summary>
    /// Digits are cut off and not rounded: 5300 of 9000 is 58.88888…, which rounding would show as
    /// 58.8889. Too much experience stops at 99.9999 and a negative amount at 0. When nothing is
    /// needed for the next level there is nothing to divide by, and MAX is shown.
    /// </summary>
    [Theory]
    [InlineData(5300, 9000, "58.8888%")]
    [InlineData(12000, 9000, "99.9999%")]
    [InlineData(-5, 9000, "0.0000%")]
    [InlineData(5, 0, "MAX")]
    public void Experience_never_reads_a_hundred(long exp, long next, string shown) =>
        Assert.Equal(shown, QelPetTooltipData.ExpPercent(exp, next));
}
