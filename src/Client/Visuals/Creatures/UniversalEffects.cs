namespace Qel;

/// <summary>Effects that the skill database brings along. Each is looked up once, and one that it lacks is named once.</summary>
sealed class UniversalEffects(string tag)
{
    readonly Dictionary<string, Template?> known = [];

    public Template? Find(string name)
    {
        if (known.TryGetValue(name, out var template)) return template;
        template = known[name] = OndaraSkillDatabase.Load()?.Universal(name);
        if (template is null) Log.Warning($"{tag} no universal effect '{name}' in Resources/{OndaraSkillDatabase.Path}");
        return template;
    }
}
