namespace Selvane;

/// <summary>An effect or an ability that comes with an enchantment, a gem or a set. Tooltips tell both alike.</summary>
sealed record Gift(string Name, string Text, Func<Picture?> Icon)
{
    public static Gift? Effect(int id) =>
        Abilities.Instance?.GetEffect(id) is { } effect ? new(effect.name, effect.tooltip, () => effect.Icon) : null;

    public static Gift? Ability(int id) =>
        Abilities.Instance?.GetAbility(id) is { } ability ? new(ability.name, ability.tooltip, () => ability.Icon) : null;

    /// <summary>All known gifts among the ids.</summary>
    public static IEnumerable<Gift> All(IEnumerable<int> ids, Func<int, Gift?> find) => ids.Select(find).OfType<Gift>();

    public string Told(int times = 1) => times > 1 ? $"{Name} x {times}\n{Text}" : $"{Name}\n{Text}";
}
