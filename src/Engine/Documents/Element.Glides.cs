namespace Diya;

// Transitions under way. The panel knows who has any, and has them take a step each frame.
public partial class Element
{
    List<Glide>? glides;

    Glide? GlideOf(Property property)
    {
        for (var i = 0; i < glides?.Count; i++)
            if (glides[i].Property == property) return glides[i];
        return null;
    }

    Transition? TransitionOf(Property property)
    {
        for (var i = Now.Transitions.Length - 1; i >= 0; i--)
        {
            var transition = Now.Transitions[i];
            if (transition.Property != "all" && !Shorthands.Covers(transition.Property).Has(property)) continue;
            return transition.Duration + transition.Delay > 0 ? transition : null;
        }
        return null;
    }

    void BeginGlide(Glide glide)
    {
        if (glides is null or { Count: 0 }) Panel!.Gliding.Add(this);
        (glides ??= []).Add(glide);
    }

    void EndGlide(Glide glide)
    {
        glides!.Remove(glide);
        if (glides.Count == 0) Panel!.Gliding.Remove(this);
    }

    /// <summary>Lets the transitions under way take their next step when styles are worked out.</summary>
    internal void MarkGlides()
    {
        foreach (var glide in glides!) MarkStyle(glide.Property);
    }
}
