using Qel;

namespace Selvane;

/// <summary>The tree of the player's class: what has to be learnt before what.</summary>
public static class TreeOfClass
{
    /// <summary>Null before the class is known, and for a class without one.</summary>
    public static ClassSkillTree? OfThePlayer() =>
        QelSafeClient.Player?.Properties.GetValueOrDefault("aspect").Is(out int own) is true
            ? ClassSkillTree.LoadAll().FirstOrDefault(tree => tree.classId == own)
            : null;

    /// <summary>The classes whose trees hold a skill; none for a craft or a talent.</summary>
    public static ILookup<int, int> ClassesBySkill() => ClassSkillTree.LoadAll()
        .SelectMany(static tree => tree.tabs.SelectMany(static tab => tab.nodes), static (tree, node) => (tree.classId, node.skillId))
        .ToLookup(static place => place.skillId, static place => place.classId);

    /// <summary>The skill that has to be learnt further first; null when there is none.</summary>
    public static string? Hindrance(SkillTreeNodeData node)
    {
        var lacking = node.prereqSkillIds.Index()
            .Select(need => (Id: need.Item, Level: need.Index < node.prereqLevels.Count ? node.prereqLevels[need.Index] : 1))
            .Where(static need => (Skills.Instance?.GetPlayerSkillLevel(need.Id) ?? 0) < need.Level)
            .Select(static need =>
                $"{(Skills.Instance?.GetSkillByID(need.Id) is { } skill ? SkillBook.NameOf(skill) : "another skill")} ({need.Level})")
                    .ToArray();
        return lacking.Length > 0 ? $"Requires {string.Join(", ", lacking)}" : null;
    }

    /// <summary>Straight lines from one cell's edge to the other's: one where the cells face each other, else three with a bend.</summary>
    public static IEnumerable<(Vector2 From, Vector2 To)> Way(Vector2 start, Vector2 end, float cell)
    {
        var half = cell / 2;
        if (start.Y == end.Y)
        {
            var side = end.X > start.X ? half : -half;
            return [(start with { X = start.X + side }, end with { X = end.X - side })];
        }
        var up = end.Y > start.Y ? half : -half;
        (start, end) = (start with { Y = start.Y + up }, end with { Y = end.Y - up });
        if (start.X == end.X) return [(start, end)];
        var bend = (start.Y + end.Y) / 2;
        return [(start, start with { Y = bend }), (start with { Y = bend }, end with { Y = bend }), (end with { Y = bend }, end)];
    }
}
