namespace Qel;

/// <summary>A window that is painted like a form is filled in: by writing into the named elements of its layout.</summary>
public abstract class FormWindow<T>(string layout, float order, string suppressor, string hold)
    : GameWindow<T>(layout, order, suppressor, hold) where T : FormWindow<T>
{
    // Its lists can come to hold thousands of elements, which no paint should search through.
    readonly Dictionary<string, Element> named = [];

    /// <summary>The class of a button that <see cref="Gate(Element, bool)"/> has switched off.</summary>
    protected virtual string OffClass => "k-b--off";

    protected override void Build(Wiring wiring)
    {
        named.Clear();
        foreach (var element in Root.Descendants.Where(element => element.Name.Length > 0)) named.TryAdd(element.Name, element);
        foreach (var scroller in Root.FindAll<ScrollView>()) QelDragScroll.Enable(scroller);
    }

    protected static string N(long amount) => QelNum.N(amount);

    public override TElement Need<TElement>(string name) => named.GetValueOrDefault(name) as TElement ?? base.Need<TElement>(name);

    protected Element Piece(string name) => Need(name);

    protected TElement Piece<TElement>(string name) where TElement : Element, new() => Need<TElement>(name);

    protected void Show(string name, bool on) => Piece(name).Displayed = on;

    protected void Mark(string name, string look, bool on) => Piece(name).Classes.Set(look, on);

    protected void Gate(string button, bool on) => Gate(Piece(button), on);

    protected void Gate(Element button, bool on)
    {
        button.Enabled = on;
        button.Classes.Set(OffClass, !on);
    }
}
