/*
 * Lets a game master set the worn pet's level, hunger, health or experience with one short order.
 * Arrange runs through Answer, which supplies the pet, turns a Refusal into a failed result and
 * then sends the new state. Changes of level go through SetLevel, so that health and HUD fit the
 * new level.
 */
using System.Globalization;

namespace Realm;

// Game masters put their pet into any state, to look at it.
public sealed partial class Pets
{
    [Request(Subtype, "verb", "gm", Admin = Admin.GameMaster)]
    void Arrange(Player master, Properties request) => Answer(master, (_, pet) =>
    {
        var order = request.Need<string>("data").Split('=', 2);
        // Null without a "=" or when the text after it is no whole number. The cases rely on this:
        // "level=7" sets a level, while "level" alone and "kill=1" are refused.
        int? number = order is [_, var text] && int.TryParse(text, CultureInfo.InvariantCulture, out var given) ? given : null;
        switch (order[0], number)
        {
            case ("level", { } level): SetLevel(pet, level); break;
            case ("reset", null): SetLevel(pet, 1); break;
            case ("hunger", { } fullness): pet.Fullness = Math.Clamp(fullness, 0, Pet.Full); break;
            case ("hp", { } health): pet.Health = Math.Clamp(health, 0, pet.MostHealth); break;
            case ("kill", null): pet.Health = 0; break;
            case ("full", null): (pet.Fullness, pet.Health) = (Pet.Full, pet.MostHealth); break;
            case ("exp", > 0 and var experience): pet.Learn(experience); break;
            default: throw new Refusal("Your pet does not understand.");
        }
        master.Inform($"Your pet: level {pet.Level}, health {pet.Health} of {pet.MostHealth}, fullness {pet.Fullness}.");
        return "";
    });

    /// <summary>Skills that it no longer knows leave the HUD.</summary>
    static void SetLevel(Pet pet, int level)
    {
        pet.Level = Math.Clamp(level, 1, Pet.HighestLevel);
        pet.Experience = 0;
        // Must follow the new level, which decides the most health. It also wakes a fallen pet.
        pet.Health = pet.MostHealth;
        for (var slot = 0; slot < pet.Hud.Length; slot++)
            if (!pet.Knows(pet.Hud[slot])) pet.Hud[slot] = Pet.NoSkill;
        if (!pet.Knows(pet.Selected)) pet.Selected = Pet.NoSkill;
    }
}
