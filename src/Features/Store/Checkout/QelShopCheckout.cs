namespace Qel;

/// <summary>
/// The card over the store on which one product is bought: from the web shop, or with Dovoz. It shows one screen at a time, and an answer
/// counts only for the screen that has asked.
/// </summary>
/// <param name="host">Runs what it waits for.</param>
/// <param name="root">It is built in there at its first use.</param>
public sealed partial class QelShopCheckout(Component host, Element root)
{
    /// <summary>Takes the place of every sentence about paying while the shop is <see cref="Practice"/>.</summary>
    public const string PracticeNote = "Make-believe: nothing is charged. Items arrive in your in-game mail.";

    const string Tag = "[Qel Shop]";

    /// <summary>A button at the foot of the card.</summary>
    sealed record Way(string Caption, Action Go);

    Element? layer;
    Element body = null!;
    Label title = null!, note = null!;
    Button primary = null!, secondary = null!;

    string itemName = "";
    Picture? icon;
    int qty = 1;
    /// <summary>Counts screens and closings.</summary>
    int screen;

    public bool IsOpen => layer is { Displayed: true };

    /// <summary>An answer is waited for. Nothing on the card acts meanwhile.</summary>
    bool Busy
    {
        get;
        set
        {
            field = value;
            layer?.Classes.Set("qelsc--busy", value);
            if (!value) StepBack();
        }
    }

    Way Cancel => new("CANCEL", Close);
    Way Done => new("DONE", Close);

    public void Close()
    {
        Leave();
        layer?.Displayed = false;
    }

    /// <summary>For Escape: closes the zoomed picture, else the card, which comes back with an answer. False when neither was open.</summary>
    public bool CloseLayer()
    {
        if (!IsOpen) return false;
        if (qrZoom is not null) CloseQrZoom();
        else if (Busy) StepAside();
        else Close();
        return true;
    }

    void Open(string? name, Picture? picture, bool isPractice)
    {
        itemName = name ?? "";
        icon = picture;
        qty = 1;
        if (layer?.Parent != root) Build();
        layer!.Displayed = true;
        layer.BringToFront();
        layer.Need("qelsc_band").Displayed = isPractice;
        layer.Need("qelsc_card").PlayIn("k-in");
    }

    void Build()
    {
        root.Add(layer = Make("sheet"));
        title = layer.Need<Label>("qelsc_title");
        note = layer.Need<Label>("qelsc_note");
        body = layer.Need("qelsc_body");
        primary = layer.Need<Button>("qelsc_primary");
        secondary = layer.Need<Button>("qelsc_secondary");
        QelDragScroll.Enable(layer.Need<ScrollView>("qelsc_scroll"));
        foreach (var button in (Button[])[primary, secondary]) OnFirstClick(button, () => (button.UserData as Way)?.Go());
        OnFirstClick(layer.Need("qelsc_x"), Close);
        OnFirstClick(layer, Close);
        layer.Need("qelsc_card").On<Click>(static click => click.Stop());
    }

    /// <summary>The second half of a double click was meant for what stood there before, and must neither buy nor close.</summary>
    void OnFirstClick(Element element, Action act) => element.On<Click>(click =>
    {
        click.Stop();
        if (click.Clicks < 2 && !Busy) act();
    });

    void OnTap(Element element, Action act) => element.On<Click>(_ =>
    {
        if (!Busy) act();
    });

    /// <summary>Begins a screen. Whatever the last one waited for is no longer heard.</summary>
    void Step(string head, string lead = "", Way? ok = null, Way? back = null, string foot = "")
    {
        Leave();
        title.Plain = QelLocalize.T(head);
        note.Plain = QelLocalize.T(foot);
        if (lead.Length > 0) body.Add(new Label { Name = "qelsc_lead", Classes = { "qelsc__lead" }, Plain = QelLocalize.T(lead) });
        Wire(primary, ok);
        Wire(secondary, back);
    }

    void Leave()
    {
        screen += 1;
        isAside = false;
        shown = null;
        Busy = false;
        QelDovozShop.Bought -= OnDovozBought;
        DropQr();
        // With it goes what was typed.
        if (layer is not null) body.Clear();
    }

    void Wire(Button button, Way? way)
    {
        button.Text = way?.Caption ?? "";
        button.UserData = way;
        // The answer of the site brings another screen.
        button.Meaning = way?.Caption;
        button.Displayed = way is not null;
        // For Return, which otherwise goes on pressing what lies behind the card. Whoever counts by keys stays on + and buys nothing by it.
        if (way is not null && button == primary && !body.Descendants.Any(IsReachedByKeys)) button.Schedule.AfterLayout(button.Focus);
    }

    static bool IsReachedByKeys(Element element) => element.States.HasFlag(ElementStates.FocusRing);

    /// <summary>Often in the site's words, which are never read as markup.</summary>
    void Note(string text) => note.Plain = QelLocalize.T(text);

    /// <summary>Hands the result to the present screen, if it is still there by then.</summary>
    void Expect<T>(Task<T> work, Action<T> take)
    {
        var asking = screen;
        Go(work, result =>
        {
            if (asking == screen) take(result);
        });
    }

    /// <summary>Waits as <see cref="Expect"/> does, and the card rests meanwhile.</summary>
    void WaitFor<T>(string doing, Task<T> work, Action<T> take)
    {
        Busy = true;
        Note(doing);
        Expect(work, result =>
        {
            Busy = false;
            take(result);
        });
    }

    /// <summary>The product with its count and price. <paramref name="changed"/> writes the price.</summary>
    /// <param name="stepped">The count after a press on − (−1) or + (1).</param>
    void AddProduct(Func<int, int> stepped, Action<Element> changed)
    {
        var row = Add("product");
        row.Need("qelsc_icon").Style.BackgroundImage = icon;
        row.Need<Label>("qelsc_name").Plain = QelLocalize.T(itemName);
        OnTap(row.Need("qelsc_less"), () => Count(stepped(-1)));
        OnTap(row.Need("qelsc_more"), () => Count(stepped(1)));
        Count(qty);

        void Count(int count)
        {
            qty = count;
            row.Need<Label>("qelsc_qty").Plain = $"x{qty}";
            changed(row);
        }
    }

    Element Add(string layout)
    {
        var piece = Make(layout);
        body.Add(piece);
        return piece;
    }

    static Element Make(string layout) => Layout.Need($"checkout/{layout}").CreateOne();

    static string Php(long amount) => $"PHP {QelNum.N(amount)}";
}
