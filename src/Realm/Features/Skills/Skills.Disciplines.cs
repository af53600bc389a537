using System.Globalization;

namespace Realm;

// The rules of the skill tree: what leads to a skill, what a path gives for nothing, and the skills of the gods.
public sealed partial class Skills
{
    /// <summary>Players lay these on their bars themselves, and their clients put each new rank in the place of the last.</summary>
    public IEnumerable<int> ChosenAbilities =>
        from skill in World.Book["skills"]
        where IsChosen(skill)
        from ability in skill.Amounts("abilities", "abilities")
        select ability.Id;

    static bool IsGift(Definition skill) => skill.Text("type") == "gift";
    static bool IsGod(Definition skill) => skill.Text("type") == "god";
    static bool IsChosen(Definition skill) => skill.Text("type") is "art" or "god";

    /// <summary>A skill ends with its last ability, so that no point buys nothing.</summary>
    static int RanksOf(Definition skill) =>
        skill.Numbers("abilities").Select(static ability => ability.Number).DefaultIfEmpty(skill.Int("ranks", HighestRank)).Max();

    int GivenRanks(Player player, Definition gift) =>
        gift.Amounts("abilities", "abilities").Select(static ability => ability.Id).Intersect(AbilitiesOf(player)).Count();

    /// <summary>What speaks against the next rank, apart from its price.</summary>
    string? Objection(Player player, Definition skill)
    {
        var next = RankOf(player, skill) + 1;
        if (skill.Int("class", ClassOf(player)) != ClassOf(player)) return $"{skill.Name} is not your path.";
        if (next > RanksOf(skill)) return $"You have mastered {skill.Name}.";
        if (IsGift(skill)) return $"{skill.Name} comes with the ranks of a path.";
        if (LevelFor(skill, next) is var level && player.Level < level) return $"{skill.Name} needs level {level}.";
        var lacking = NeedsOf(skill).Where(need => RankOf(player, SkillAt(need.Id)) < need.Rank).Select(need => SkillAt(need.Id).Name);
        return lacking.FirstOrDefault() is { } name ? $"You have to know more of {name} first." : null;
    }

    static (int Id, int Rank)[] NeedsOf(Definition skill) =>
        skill.Has("after") ? [(skill.Link("after", "skills"), skill.Int("after level", 1))] : skill.Amounts("needs", "skills");

    int LevelFor(Definition skill, int rank) => skill.Amounts("abilities", "abilities")
        .Where(ability => ability.Count == rank)
        .Select(ability => World.Book.Find("abilities", ability.Id)!.Int("level"))
        .Append(skill.Int("level"))
        .Max();

    [Request("sv.QEL_GOD", "verb", "learn")]
    void LearnFromTheGods(Player player, Properties request)
    {
        var training = player.State<Training>();
        var skill = int.TryParse(request.Need<string>("data"), CultureInfo.InvariantCulture, out var id) ? World.Book.Find("skills", id) : null;
        if (skill is null || !IsGod(skill)) Refuse("The gods teach no such skill.");
        else if (Objection(player, skill) is { } why) Refuse(why);
        else if (training.GodPoints < 1) Refuse("You have no God Skill Point.");
        else
        {
            training.GodPoints--;
            Change(player, skill, +1);
            player.Tell("qelGod.status", new() { ["ok"] = "1" });
        }

        void Refuse(string reason) => player.Tell("qelGod.status", new() { ["ok"] = "0", ["why"] = reason });
    }

    [Practice("godpoints")]
    void GiveGodPoints(Player player, int count = 1)
    {
        player.State<Training>().GodPoints += Math.Clamp(count, 0, Combat.LastLevel);
        Tell(player);
    }
}
