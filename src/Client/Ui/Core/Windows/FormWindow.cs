namespace Qel;

/// <summary>A window that is painted as one <see cref="FormPart"/>, or of whose pages each is one.</summary>
public abstract class FormWindow<T>(string layout, float order, string suppressor, string hold)
    : GameWindow<T>(layout, order, suppressor, hold) where T : FormWindow<T>
{
    FormPart form = null!;

    /// <summary>See <see cref="FormPart.OffClass"/>.</summary>
    protected virtual string OffClass => "k-b--off";

    protected override void Build(Wiring wiring)
    {
        form = new(Root) { OffClass = OffClass };
        foreach (var scroller in Root.FindAll<ScrollView>()) QelDragScroll.Enable(scroller);
    }

    protected static string N(long amount) => QelNum.N(amount);

    public override TElement Need<TElement>(string name) => form.Piece<TElement>(name);

    protected Element Piece(string name) => Need(name);

    protected TElement Piece<TElement>(string name) where TElement : Element, new() => Need<TElement>(name);

    protected void Show(string name, bool on) => form.Show(name, on);

    protected void Tone(string name, string look, bool on) => form.Tone(name, look, on);

    protected void Gate(string button, bool on) => form.Gate(button, on);

    protected void Gate(Element button, bool on) => form.Gate(button, on);
}
