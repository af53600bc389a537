using System.Globalization;

namespace Realm;

// The rules of the skill tree: which skills lie on the path of a class and what leads to them, and the skills of the gods.
public sealed partial class Skills
{
    Definition Disciplines => World.Book.OfFeature("disciplines");

    /// <summary>The abilities that the realm keeps off the bar: players lay those that they have bought there themselves.</summary>
    public IEnumerable<int> ChosenAbilities(Player player) =>
        from skill in World.Book["skills"]
        from ability in skill.Amounts("abilities", "abilities")
        where ability.Count > FirstRanks(player, skill) || World.Book.Find("abilities", ability.Id)!.Flag("passive")
        select ability.Id;

    /// <summary>The skills and their ranks that lead to a skill; null when it does not lie on the path of that class.</summary>
    public (int Id, int Rank)[]? NeedsOf(int classId, Definition skill) =>
        Array.Find([PathOf(classId).Part("skills"), Disciplines.Part("on every path")], skills => skills.Has(skill.Name))
            ?.Amounts(skill.Name, "skills");

    [On]
    void WeighPassives(Weighing weighing) =>
        weighing.Bonuses.AddRange(AbilitiesOf(weighing.Player).SelectMany(id => World.Book.Find("abilities", id)!.Numbers("stats")));

    static bool IsGod(Definition skill) => skill.Text("type") == "god";
    static bool IsChosen(Definition skill) => skill.Text("type") is "art" or "god";

    /// <summary>A skill ends with its last ability, so that no point buys nothing.</summary>
    static int RanksOf(Definition skill) =>
        skill.Numbers("abilities").Select(static ability => ability.Number).DefaultIfEmpty(skill.Int("ranks", HighestRank)).Max();

    /// <summary>The player's path; the first for one who has chosen none.</summary>
    static int ClassOf(Player player) => Math.Max(1, player.Character.Properties.Find<int>("aspectId"));

    Definition PathOf(int classId) => Array.Find(Disciplines.Parts("paths"), path => path.Int("class") == classId) ?? Definition.Empty;

    /// <summary>The skills whose first rank the character began with.</summary>
    IEnumerable<Definition> FirstSkills(Player player)
    {
        var path = PathOf(ClassOf(player));
        // The companions of the world have a past as well.
        var isSeasoned = player.Character.IsVeteran || player is Companion && World.Book.Find("companions", player.Name) is not null;
        int[] ids = isSeasoned ? path.Links("veteran", "skills") : [path.Link("born with", "skills")];
        return ids.Select(id => World.Book.Find("skills", id)).OfType<Definition>();
    }

    int FirstRanks(Player player, Definition skill) => IsChosen(skill) && FirstSkills(player).Contains(skill) ? 1 : 0;

    /// <summary>The reason against the next rank, apart from its price; null when there is none.</summary>
    string? Objection(Player player, Definition skill)
    {
        var next = RankOf(player, skill) + 1;
        if ((IsChosen(skill) ? NeedsOf(ClassOf(player), skill) : []) is not { } needs) return $"{skill.Name} does not lie on your path.";
        if (next > RanksOf(skill)) return $"You have mastered {skill.Name}.";
        if (LevelFor(skill, next) is var level && player.Level < level) return $"{skill.Name} needs level {level}.";
        var lacking = needs.Where(need => RankOf(player, SkillAt(need.Id)) < need.Rank).Select(need => SkillAt(need.Id).Name);
        return lacking.FirstOrDefault() is { } name ? $"You have to know more of {name} first." : null;
    }

    int LevelFor(Definition skill, int rank) => skill.Amounts("abilities", "abilities")
        .Where(ability => ability.Count == rank)
        .Select(ability => World.Book.Find("abilities", ability.Id)!.Int("level"))
        .Append(skill.Int("level"))
        .Max();

    int GodPointsOf(Player player) => Math.Max(0, World.Get<Castes>().RankOf(player) + player.State<Training>().GodPoints);

    [Request("sv.QEL_GOD", "verb", "learn")]
    void LearnFromTheGods(Player player, Properties request)
    {
        var skill = int.TryParse(request.Need<string>("data"), CultureInfo.InvariantCulture, out var id) ? World.Book.Find("skills", id) : null;
        var why = skill is null || !IsGod(skill) ? "The gods teach no such skill." : LearnFromTheGods(player, skill);
        player.Tell("qelGod.status", why is null ? new() { ["ok"] = "1" } : new() { ["ok"] = "0", ["why"] = why });
    }

    /// <summary>Spends a God Skill Point on the next rank; the reason why not, or null when it is done.</summary>
    string? LearnFromTheGods(Player player, Definition skill)
    {
        if (Objection(player, skill) is { } why) return why;
        if (GodPointsOf(player) < 1) return "You have no God Skill Point.";
        player.State<Training>().GodPoints--;
        Change(player, skill, +1);
        return null;
    }

    [Practice("godpoints")]
    void GiveGodPoints(Player player, int count = 1)
    {
        player.State<Training>().GodPoints += Math.Clamp(count, 0, Combat.LastLevel);
        Tell(player);
    }
}
