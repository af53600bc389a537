using Selvane;

namespace Qel;

/// <summary>A page of the resources window, or a piece of one: what all of them count, write and draw with.</summary>
abstract class ResourcesPart(Element root, IResources resources)
{
    public const int Verida = CurrencyIds.Verida, Dovoz = CurrencyIds.Dovoz;

    public Element Root => root;

    protected static double Now => Clock.UnscaledTime;

    public static long Purse(int currency) => Inventory.Instance?.GetCurrency(currency)?.current ?? 0;

    /// <summary>A small count as a word.</summary>
    public static string Count(int n) => n switch { 1 => "one", 2 => "two", 3 => "three", 4 => "four", 5 => "five", _ => $"{n}" };

    protected int Have(int tid) => resources.Have(tid);

    protected Element Need(string name) => root.Need(name);

    protected void SetPlain(string name, string text) => SetPlain(root, name, text);

    protected void Show(string name, bool isShown) => SetShown(root, name, isShown);

    protected void SetFact(string name, string key, string value)
    {
        SetPlain($"{name}_k", key);
        SetPlain(name, value);
    }

    protected void ChipState(string name, bool isOn, int waiting)
    {
        Need(name).Classes.Set("rw-chip--on", isOn);
        SetPlain($"{name}_n", waiting > 0 ? $"{waiting}" : "");
    }

    /// <summary>A button that changes what is selected.</summary>
    protected void Click(Wiring wiring, string button, Action choose) => wiring.Tap(Need(button), () =>
    {
        choose();
        resources.PaintSoon();
    });

    /// <summary>The rows of a page. The page knows what is selected, since other pages select on it as well.</summary>
    protected KeyedList<TKey, T> Rows<TKey, T>(
        string host, string layout, Func<T, TKey> keyOf, Action<Element, T> bind, Action<T>? choose = null)
        where TKey : notnull where T : class => new(Need(host), $"gathering/{layout}", keyOf, bind)
    {
        SelectedClass = null,
        Clicked = choose is null ? null : (item, _) =>
        {
            QelUIAudio.Tick();
            choose(item);
            resources.PaintSoon();
        },
    };

    protected static Element Make(string layout) => Layout.Need($"gathering/{layout}").CreateOne();

    /// <summary>Shows an item's icon as soon as it is there. Until then, and for no item, the element wears a stand-in's class.</summary>
    public static void SetIcon(Element icon, int tid, string? standIn = null)
    {
        if (standIn is not null) icon.Classes.Add(standIn);
        if (tid < 1) LateIcon.Clear(icon);
        else LateIcon.ShowWhenThere(icon, () => SelvanePrefabManager.Instance?.GetItemIconByID(tid), DropStandIn);

        void DropStandIn()
        {
            if (standIn is not null) icon.Classes.Remove(standIn);
        }
    }

    /// <summary>Most texts here carry names that the server chose, so none is read as markup.</summary>
    public static void SetPlain(Element within, string name, string text) => within.Need<Label>(name).Text = RichText.Escape(text);

    public static void SetShown(Element within, string name, bool isShown) => within.Need(name).Classes.Set("rs--hidden", !isShown);

    /// <summary>Keeps, of all classes that begin alike, only the one with this ending; none for null.</summary>
    public static void SetVariant(Element element, string prefix, string? ending)
    {
        foreach (var other in element.Classes.Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).ToArray())
            if (other != prefix + ending) element.Classes.Remove(other);
        if (ending is not null) element.Classes.Add(prefix + ending);
    }

    public static void SetLive(Element button, bool isLive)
    {
        button.Enabled = isLive;
        button.Classes.Set("rw-off", !isLive);
    }

    public static Colour TintOf(string? text, Colour fallback) => Colour.TryParse(text, out var colour) ? colour.WithAlpha(1) : fallback;

    /// <summary>Shows or hides the veil over a page that has nothing to show yet.</summary>
    public static void PaintVeil(Element within, string veil, bool isOn, string title, string line)
    {
        within.Need(veil).Classes.Set("rs__wait--on", isOn);
        SetPlain(within, $"{veil}_t", title);
        SetPlain(within, $"{veil}_s", line);
    }
}
