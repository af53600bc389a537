namespace Diya;

// How an element comes to its style. What changed is only marked; once a frame the panel walks down to the marks and works out those
// properties anew.
public partial class Element
{
    [Flags]
    enum Stale : byte
    {
        No = 0,
        /// <summary>Other rules may apply to this element.</summary>
        Rules = 1,
        /// <summary>Other rules may apply to everything below it.</summary>
        RulesBelow = 2,
        /// <summary>Some of its own properties changed.</summary>
        Own = 4,
        /// <summary>There are marks further down.</summary>
        Below = 8,
        /// <summary>It has just come into its panel.</summary>
        New = 16,
    }

    Style? style;
    List<StyleSheet>? ownSheets;
    Sheets sheets = Diya.Sheets.None;
    Variables variables = Diya.Variables.None;
    GivenStyle given = GivenStyle.Nothing;
    Stale stale = Stale.Rules | Stale.RulesBelow | Stale.New;
    PropertySet changed, missedBelow;

    /// <summary>The values that hold now, transitions included.</summary>
    internal StyleData Now { get; private set; } = StyleData.Initial;

    /// <summary>Properties that code sets on this element alone. They win over every style sheet; null gives one back to the sheets.</summary>
    public Style Style => style ??= new(this);

    /// <summary>The element's look at this moment: sheets, own style, transitions and layout together.</summary>
    public Resolved Resolved => new(this);

    /// <summary>The sheets that hold from this element downwards, besides those from above. Later ones win.</summary>
    public IReadOnlyList<StyleSheet> Sheets => ownSheets ?? (IReadOnlyList<StyleSheet>)[];

    public void AddSheet(StyleSheet sheet)
    {
        if (ownSheets?.Contains(sheet) ?? false) return;
        (ownSheets ??= []).Add(sheet);
        Mark(Stale.Rules | Stale.RulesBelow);
    }

    /// <summary>A custom property as the sheets write it, such as "--ring-texture"; null when none holds here.</summary>
    internal string? FindVariable(string name) => variables.Find(name) is { } text ? variables.TryFill(text) : null;

    /// <summary>A class, or "#" and a name, came or went.</summary>
    internal void MarkMatching(string name) => Mark(sheets.ReachBelow(name) ? Stale.Rules | Stale.RulesBelow : Stale.Rules);

    void MarkMatching(ElementStates state) => Mark(sheets.ReachBelow(state) ? Stale.Rules | Stale.RulesBelow : Stale.Rules);

    internal void MarkStyle(Property property)
    {
        changed.Add(property);
        Mark(Stale.Own);
    }

    void Mark(Stale what)
    {
        if ((stale & what) == what) return;
        stale |= what;
        for (var above = Parent; above is not null && (above.stale & Stale.Below) == 0; above = above.Parent) above.stale |= Stale.Below;
        Panel?.MarkStale();
    }

    /// <summary>All that an element takes over from above while styles are worked out.</summary>
    internal readonly record struct FromAbove(Sheets Sheets, Variables Variables, StyleData Style, PropertySet Changed, bool Rules, bool Jump);

    internal void Restyle(in FromAbove above)
    {
        var marks = above.Rules ? stale | Stale.Rules | Stale.RulesBelow : stale;
        stale = Stale.No;
        var open = changed | above.Changed & Property.Inherited;
        changed = default;
        var effects = Affects.Nothing;
        if ((marks & Stale.New) != 0)
        {
            if (Now == StyleData.Initial)
            {
                Now = new();
                effects = Affects.Text;
            }
            open |= Property.Inherited;
        }
        if ((marks & Stale.Rules) != 0 && Match(above, ref open)) marks |= Stale.RulesBelow;

        // First those that decide whether the others may glide.
        var below = missedBelow;
        missedBelow = default;
        var wasHidden = Now.Display == Display.None;
        Settle(Properties.Display, true, above.Style, ref open, ref below, ref effects);
        Settle(Properties.Transitions, true, above.Style, ref open, ref below, ref effects);
        var jump = above.Jump || wasHidden || Now.Display == Display.None || (marks & Stale.New) != 0;
        foreach (var property in open) Settle(property, jump, above.Style, ref open, ref below, ref effects);
        Settled(effects);
        if ((marks & Stale.Rules) != 0) StyleResolved();

        var rulesBelow = (marks & Stale.RulesBelow) != 0;
        if (Now.Display == Display.None)
        {
            // Nobody sees what is below: its marks stay, and it hears of the rest when it is shown again.
            stale |= marks & Stale.Below | (rulesBelow ? Stale.RulesBelow : Stale.No);
            missedBelow = below;
            return;
        }
        if (!rulesBelow && below.IsEmpty && (marks & Stale.Below) == 0) return;
        var toChildren = new FromAbove(sheets, variables, Now, below, rulesBelow, jump);
        for (var i = 0; i < Inner.Count; i++)
        {
            var child = Inner[i];
            if (rulesBelow || !below.IsEmpty || child.stale != Stale.No) child.Restyle(toChildren);
        }
    }

    /// <summary>Finds the rules for this element. True when its variables changed, which may change anything below it.</summary>
    bool Match(in FromAbove above, ref PropertySet open)
    {
        var before = variables;
        sheets = ownSheets is null ? above.Sheets : above.Sheets.With(ownSheets);
        var look = sheets.Find(this);
        variables = look.Inside(sheets.Enter(above.Variables, above.Sheets));
        var next = look.For(variables);
        if (next != given)
        {
            open |= given.Given | next.Given;
            given = next;
        }
        return variables != before;
    }

    /// <summary>Brings one property to the value that it should have, or on its way there.</summary>
    void Settle(Property property, bool jump, StyleData above, ref PropertySet open, ref PropertySet below, ref Affects effects)
    {
        if (!open.Has(property)) return;
        open.Remove(property);
        var wanted = style is not null && style.Given.Has(property) ? style.Data
            : given.Given.Has(property) ? given.Data
            : Property.Inherited.Has(property) ? above
            : StyleData.Initial;
        var glide = GlideOf(property);
        if (glide is null && property.Same(wanted, Now)) return;
        var how = jump ? null : TransitionOf(property);
        if (glide is not null && (how is null || !glide.EndsAt(wanted)))
        {
            EndGlide(glide);
            glide = how is { } other ? Turn(property, wanted, other) : null;
        }
        else if (glide is null && how is { } transition && property.Glide(Now, wanted, transition) is { } started)
        {
            // Its first step shows what is there already.
            BeginGlide(started);
            return;
        }
        BeforeChange(property);
        effects |= property.Affects;
        if (Property.Inherited.Has(property)) below.Add(property);
        if (glide is null)
        {
            property.Copy(wanted, Now);
            return;
        }
        glide.Write(Now);
        if (!glide.IsOver) return;
        EndGlide(glide);
        TransitionEnded(property.Name);
    }

    /// <summary>
    /// From what the last frame has shown, and since then: what gets another value in every frame would otherwise never move.
    /// </summary>
    Glide Turn(Property property, StyleData wanted, in Transition how)
    {
        var glide = property.Glide(Now, wanted, how)!;
        glide.Advance(Clock.UnscaledStep);
        BeginGlide(glide);
        return glide;
    }

    /// <summary>An element that comes into a panel takes its styles at once, whatever it looked like before.</summary>
    void BeginStyles()
    {
        // What was marked while it was detached is news to the elements above.
        var marked = stale;
        stale = Stale.No;
        Mark(marked | Stale.Rules | Stale.RulesBelow | Stale.New);
    }

    void EndStyles(Panel left)
    {
        if (glides is null or { Count: 0 }) return;
        foreach (var glide in glides) changed.Add(glide.Property);
        glides.Clear();
        left.Gliding.Remove(this);
    }
}
