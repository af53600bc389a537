namespace Diya;

/// <summary>
/// The style sheets that hold at some place of a document, the weakest first, with their rules sorted by what their elements are called.
/// Elements with the same sheets share one of these, and with it everything that was found out before.
/// </summary>
sealed class Sheets
{
    public static Sheets None { get; private set; } = new();

    /// <summary>The sheet below all others, in every panel: how documents and the parts of controls stand where no other says more.</summary>
    public static Sheets Base { get; private set; } = None;

    readonly Sheets? before;
    readonly StyleSheet[] all;
    readonly Dictionary<StyleSheet, Sheets> extended = [];
    // Weakest first: a later sheet beats an earlier one, then the more exact selector the less exact, then the later rule.
    readonly Rule[] rules;
    readonly Dictionary<string, int[]> byClass, byName, byType;
    readonly int[] forAll;
    readonly HashSet<string> namesAbove;
    readonly ElementStates statesAbove;
    readonly Dictionary<Variables, Variables> entered = [];
    readonly Dictionary<int[], Look> looks = new(new RuleLists());
    readonly Dictionary<int[], Look>.AlternateLookup<ReadOnlySpan<int>> looksByRules;

    static readonly List<int> fitting = [];

    Sheets()
    {
        all = [];
        rules = [];
        forAll = [];
        namesAbove = [];
        byClass = [];
        byName = [];
        byType = [];
        looksByRules = looks.GetAlternateLookup<ReadOnlySpan<int>>();
    }

    /// <summary>The others are sorted already: only the one that comes to them has to be.</summary>
    Sheets(Sheets before, StyleSheet added)
    {
        this.before = before;
        all = [.. before.all, added];
        looksByRules = looks.GetAlternateLookup<ReadOnlySpan<int>>();
        rules = [.. before.rules, .. added.Rules.OrderBy(rule => rule.Selector.Exactness)];
        namesAbove = new(before.namesAbove);
        statesAbove = before.statesAbove;
        Dictionary<string, List<int>> classes = [], names = [], types = [];
        var others = new List<int>();
        for (var i = before.rules.Length; i < rules.Length; i++)
        {
            var subject = rules[i].Selector.Subject;
            var list = subject.Name is { } name ? At(names, name)
                : subject.Classes is [.., var last] ? At(classes, last)
                : subject.Type is { } type ? At(types, type)
                : others;
            list.Add(i);
            foreach (var part in rules[i].Selector.Above)
            {
                if (part.Name is not null) namesAbove.Add("#" + part.Name);
                namesAbove.UnionWith(part.Classes);
                statesAbove |= part.States;
            }
        }
        byClass = Join(before.byClass, classes);
        byName = Join(before.byName, names);
        byType = Join(before.byType, types);
        forAll = [.. before.forAll, .. others];

        static List<int> At(Dictionary<string, List<int>> lists, string key) => lists.TryGetValue(key, out var list) ? list : lists[key] = [];
        static Dictionary<string, int[]> Join(Dictionary<string, int[]> known, Dictionary<string, List<int>> more)
        {
            var joined = new Dictionary<string, int[]>(known);
            foreach (var (key, list) in more) joined[key] = [.. known.GetValueOrDefault(key, []), .. list];
            return joined;
        }
    }

    /// <summary>These and one more, which is stronger; a sheet that holds already keeps its place.</summary>
    public Sheets With(StyleSheet sheet)
    {
        if (all.Contains(sheet)) return this;
        return extended.TryGetValue(sheet, out var more) ? more : extended[sheet] = new(this, sheet);
    }

    public Sheets With(IReadOnlyList<StyleSheet> sheets)
    {
        var result = this;
        for (var i = 0; i < sheets.Count; i++) result = result.With(sheets[i]);
        return result;
    }

    /// <summary>Whether elements below one that gets or loses this class, or "#" and this name, may look different.</summary>
    public bool ReachBelow(string name) => namesAbove.Contains(name);
    public bool ReachBelow(ElementStates states) => (statesAbove & states) != 0;

    /// <summary>The variables from above, where other sheets held, together with those that the sheets added here define for everybody.</summary>
    public Variables Enter(Variables above, Sheets outside)
    {
        if (this == outside || before is null) return above;
        above = before.Enter(above, outside);
        if (all[^1].Variables is not { Count: > 0 } own) return above;
        return entered.TryGetValue(above, out var inside) ? inside : entered[above] = new(own, above);
    }

    /// <summary>The rules that apply to an element, as one look.</summary>
    public Look Find(Element element)
    {
        fitting.Clear();
        foreach (var name in element.Classes) Try(element, byClass, name);
        if (element.Name.Length > 0) Try(element, byName, element.Name);
        if (byType.Count > 0)
            for (var type = element.GetType(); type != typeof(object); type = type!.BaseType) Try(element, byType, type!.Name);
        Try(element, forAll);
        fitting.Sort();
        var found = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(fitting);
        if (!looksByRules.TryGetValue(found, out var look))
            looks[found.ToArray()] = look = new([.. fitting.Select(index => rules[index])]);
        return look;
    }

    void Try(Element element, Dictionary<string, int[]> lists, string key)
    {
        if (lists.TryGetValue(key, out var candidates)) Try(element, candidates);
    }

    void Try(Element element, int[] candidates)
    {
        foreach (var index in candidates)
            if (rules[index].Selector.Fits(element)) fitting.Add(index);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        None = new();
        Base = None;
        var engine = typeof(Sheets).Assembly;
        foreach (var name in engine.GetManifestResourceNames().Where(name => name.StartsWith("Sheets/")).Order(StringComparer.Ordinal))
        {
            using var text = new StreamReader(engine.GetManifestResourceStream(name)!);
            Base = Base.With(StyleSheet.Parse(text.ReadToEnd(), name));
        }
    }

    sealed class RuleLists : IEqualityComparer<int[]>, IAlternateEqualityComparer<ReadOnlySpan<int>, int[]>
    {
        public bool Equals(int[]? a, int[]? b) => a.AsSpan().SequenceEqual(b);
        public bool Equals(ReadOnlySpan<int> a, int[] b) => a.SequenceEqual(b);
        public int[] Create(ReadOnlySpan<int> list) => list.ToArray();
        public int GetHashCode(int[] list) => GetHashCode(list.AsSpan());

        public int GetHashCode(ReadOnlySpan<int> list)
        {
            var hash = new HashCode();
            foreach (var index in list) hash.Add(index);
            return hash.ToHashCode();
        }
    }
}
