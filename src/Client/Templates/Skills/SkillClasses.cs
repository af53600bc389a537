/*
 * Fills the database's classes and class trees from one table of ids. SkillBook.Compile calls
 * AddTo once the skills are in the database, because each id is looked up there. The records found
 * are marked with the class's code and then turned by NodeOf into the nodes of a single category,
 * in the order of the table.
 */
namespace Qel;

/// <summary>Which class has which skills, as the skill viewer lists them.</summary>
static class SkillClasses
{
    static readonly (int Id, string Name, int[] Skills)[] classes =
    [
        (1, "Banar", [3001, 3002, 3003, 3004, 3121, 3005, 3006, 3008]),
        (2, "Satya", [3004, 3120, 3121, 3003, 3122, 3241]),
        (3, "Vuded", [3117, 3110, 3121, 3130, 3114, 3123]),
        (4, "Druka", [3001, 3002, 3003, 3121, 3009, 3123]),
        (5, "Nakayuda", [3001, 3002, 3004, 3003, 3121, 3122, 3214]),
        (6, "Ziroz", [3003, 3001, 3002, 3004, 3121, 3214]),
        (7, "Abikara", [3325, 3120, 3121, 3131, 3111, 3102, 3113, 3241]),
        (8, "Samabat", [3325, 3120, 3110, 3112, 3162, 3102, 3214]),
    ];

    public static void AddTo(OndaraSkillDatabase database)
    {
        foreach (var (id, name, ids) in classes)
        {
            var code = name.ToUpperInvariant();
            // Every id in the table needs a skill in the database, or the next loop fails on a
            // null.
            var skills = Array.ConvertAll(ids, skill => database.Get(skill)!);
            foreach (var skill in skills) skill.classes.Add(code);
            database.classes.Add(new() { code = code, name = name });
            var path = new ClassTreeCategory { name = "Path", nodes = [.. skills.Select(NodeOf)] };
            database.classTrees.Add(new() { code = code, classId = id, name = name, categories = [path] });
        }
    }

    /// <summary>
    /// Counts and effect names are read at this moment, so a skill's stages must be complete
    /// beforehand.
    /// </summary>
    static ClassTreeNode NodeOf(OndaraSkillDef skill) => new()
    {
        skillName = skill.name,
        pcSkillId = skill.pcSkillId,
        pcSkillName = skill.name,
        fxStages = skill.fx.Count,
        animSets = skill.anims.Count,
        fxNames = [.. skill.fx.Select(stage => stage.fxName)],
    };
}
