/*
 * Turns a server reply into a QelPetState. Glance reads the part common to any pet, and Whole
 * builds on it with skills, HUD slots, food and the experience bonus. Numbers that would mislead
 * later code are replaced or bounded as they are read.
 */
using Selvane;

namespace Qel;

/// <summary>Reads the server's words about a pet. What is missing or makes no sense takes its default.</summary>
static class PetReplies
{
    const int MostFoodTiers = 4;

    /// <summary>The part that is told of any pet: who it is and how it fares.</summary>
    public static QelPetState Glance(ReplyReader reply) => new()
    {
        petItemOid = reply.Long("petItemOid"),
        templateId = reply.Int("templateId"),
        templateName = reply.Text("templateName"),
        role = reply.Text("role"),
        lifeState = (QelPetLifeState)reply.Int("lifeState") is var life && Enum.IsDefined(life) ? life : QelPetLifeState.Alive,
        level = reply.Int("level", 1),
        exp = reply.Long("exp"),
        expForNextLevel = reply.Long("expForNextLevel"),
        hp = reply.Int("hp"),
        hpMax = reply.Int("hpMax"),
        hunger = reply.Int("hunger"),
        hungerMax = reply.Int("hungerMax", 100),
    };

    /// <summary>The worn pet, with its skills and its food.</summary>
    public static QelPetState Whole(ReplyReader reply)
    {
        var pet = Glance(reply);
        // The state's own array sets how many skills are read. The cooldown and HUD arrays share
        // the index and must be at least as long.
        for (var i = 0; i < pet.skills.Length; i++)
        {
            pet.skills[i] = new()
            {
                skillId = reply.Text($"skill{i}_id"),
                displayName = reply.Text($"skill{i}_name"),
                description = reply.Text($"skill{i}_desc"),
                unlocked = reply.Int($"skill{i}_unlocked") != 0,
            };
            pet.skillCdLeft[i] = Finite(reply, $"skill{i}_cdLeft");
            pet.skillCdTotal[i] = Finite(reply, $"skill{i}_cdTotal");
            pet.hudSkills[i] = reply.Int($"hud{i}", -1);
        }
        pet.selectedSkillIndex = reply.Int("selectedSkill", -1);

        // The server's count is bounded before it sizes the lists: 9 gives 4 tiers and -2 gives
        // none.
        var tiers = Enumerable.Range(0, Math.Clamp(reply.Int("foodTiers"), 0, MostFoodTiers));
        pet.foodRestorePercents = [.. tiers.Select(tier => reply.Int($"food{tier}_pct"))];
        // A missing count is -1, which keeps "not told" apart from a true 0.
        pet.foodCounts = [.. tiers.Select(tier => reply.Int($"food{tier}_count", -1))];
        // Finite comes first, because Math.Max would pass NaN on. The factor never falls below 1,
        // so a bad value means no bonus.
        pet.expMultiplier = Math.Max(1, Finite(reply, "expMult"));
        pet.expMultiplierSecondsLeft = Finite(reply, "expMultLeft");
        return pet;
    }

    static float Finite(ReplyReader reply, string key) => reply.Float(key) is var number && float.IsFinite(number) ? number : 0;
}
