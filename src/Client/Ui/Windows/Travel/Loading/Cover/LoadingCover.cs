/*
 * Drives the elements of the loading layout: title, picture, tips, bar, step labels, seal and
 * failure panel. From builds the cover out of a layout, and the constructor looks up the elements
 * by name; most may be missing and are then passed over. Show attaches the cover and blocks input,
 * Name fills in the place, and Step must run each frame to move the backdrop, entrance, tips,
 * crest and motes. LetGo gives input back while the cover is still seen, and Hide takes it out of
 * the document. Opacity and progress are set from outside.
 */
using Stage = Qel.QelSceneLoaderUI.Stage;

namespace Qel;

/// <summary>The loading screen as it is seen: where the way leads, how far it is, and what is being fetched.</summary>
sealed partial class LoadingCover
{
    const float SealSize = 264;
    static readonly Colour StepOff = Bytes(112, 104, 90), StepDone = Bytes(170, 157, 134), StepOn = Bytes(255, 227, 143);

    readonly Element root;
    readonly Element? fill, head, fail;
    readonly Label? status, detail, pct;
    readonly Label?[] steps;
    readonly QelLoaderRing ring = new() { Name = "ld_ring" };
    readonly QelCrestFxUI? crest;
    readonly LoaderTips tips;
    readonly LoaderMotes motes;
    /// <summary>
    /// Starts at a value no progress gives, so that the first 0% is written too.
    /// </summary>
    int percent = -1;

    LoadingCover(Element container, Element root)
    {
        Container = container;
        this.root = root;
        fill = root.Find("ld_fill");
        head = root.Find("ld_head");
        fail = root.Find("ld_fail");
        status = root.Find<Label>("ld_status");
        detail = root.Find<Label>("ld_detail");
        pct = root.Find<Label>("ld_pct");
        steps = [.. Enumerable.Range(1, 3).Select(step => root.Find<Label>($"ld_step{step}"))];
        // The order here is the order of arrival, as StepEntrance uses the index as the turn.
        entering = [.. new[] { "ld_crest", "ld_rowA", "ld_bar", "ld_rowB" }.Select(root.Find)];
        strip = root.Find("ld_strip");
        crestBox = root.Find("ld_crest");
        Backdrop = new(root.Find("ld_wall"), root.Find("ld_veil"));
        tips = new(root.Find("ld_tipBox"), root.Find<Label>("ld_tip"));
        motes = new(root.Find("ld_motes"));
        crest = QelCrestFxUI.Attach(crestBox);
        // The lambda reads the event at the click, so handlers added after construction are
        // reached.
        root.Find<Button>("ld_retry")?.Clicked += () => Retry?.Invoke();
        root.Find<Button>("ld_leave")?.Clicked += () => GiveUp?.Invoke();
        QelLivingWallUI.Dress(root.Find("ld_wall"), root.Find("ld_fx"));
        if (root.Find("ld_seal") is { } seal) BuildSeal(seal);
    }

    /// <summary>Null when the layout has no cover in it.</summary>
    public static LoadingCover? From(Layout? layout)
    {
        var container = layout?.Create();
        if (container?.Find("ld_root") is not { } root) return null;
        container.Name = "ld_container";
        container.IgnoresPointer = true;
        container.Style.Position = Placement.Absolute;
        container.Style.Inset = 0;
        return new(container, root);
    }

    public event Action? Retry, GiveUp;

    public Element Container { get; }
    public LoaderBackdrop Backdrop { get; }
    public bool ShowsFailure { get; private set; }

    public float Opacity { set => root.Style.Opacity = value; }

    /// <summary>That of the wordmark and of all words, within that of the whole cover.</summary>
    public float WordsOpacity
    {
        set
        {
            strip?.Style.Opacity = value;
            // The crest is also among the entering elements, so until the entrance is done
            // StepEntrance alone sets its opacity.
            if (entranceDone) crestBox?.Style.Opacity = value;
        }
    }

    public string Status { set => status?.Text = value; }
    public string Detail { set => detail?.Text = value; }

    /// <summary>0 to 1.</summary>
    public float Progress
    {
        set
        {
            fill?.Style.Width = Length.Percent(value * 100);
            head?.Style.Opacity = value > 0.004f ? 0.55f + 0.4f * Breath.Swell(3 * Breath.Now) : 0;
            ring.Value = value;
            // The small addition makes up for float rounding: 28.99999 still counts as 29. The
            // label is written only when the whole number changes.
            var whole = (int)(value * 100 + 0.0001f);
            if (whole != percent) pct?.Text = $"{percent = whole}%";
        }
    }

    public Stage Stage
    {
        set
        {
            // Load gives 0, which lights the first label and leaves the others off. Idle gives 3,
            // beyond the last index, so all three look done.
            var current = value == Stage.Idle ? steps.Length : value - Stage.Load;
            for (var i = 0; i < steps.Length; i++) steps[i]?.Style.Colour = i < current ? StepDone : i == current ? StepOn : StepOff;
        }
    }

    /// <summary>From now on nothing beneath can be touched.</summary>
    public void Show(Element? document, bool withEntrance)
    {
        // Hide removes the container, so a later Show adds it again; if it is already in this
        // document it keeps its place.
        if (Container.Parent != document) document?.Add(Container);
        root.IsInert = false;
        HideFailure();
        // The entrance sets the whole cover's opacity to 0, and the caller has to raise it.
        // Without an entrance the opacity is left as it was.
        if (withEntrance) BeginEntrance();
    }

    /// <summary>Says where the way leads.</summary>
    public void Name(string title, QelLoaderAtlas.Entry? entry, QelLoaderAtlas? atlas, bool isPreview)
    {
        title = QelLocalize.T(title);
        if (root.Find<Label>("ld_title") is { } heading)
        {
            // The size follows the length of the translated title: 16 characters give 96, and a
            // letter spacing of 5.28.
            var size = FitTitle(title.Length);
            heading.Plain = title.ToUpperInvariant();
            heading.Style.FontSize = size;
            heading.Style.LetterSpacing = 0.055f * size;
        }
        var verb = entry?.verb is { Length: > 0 } own ? own : "ENTERING";
        // Without a kind the verb stands alone, with no dot after it.
        root.Find<Label>("ld_eyebrow")?.Text = entry?.kind is { Length: > 0 } kind ? $"{verb}   ·   {kind}" : verb;
        if (root.Find<Label>("ld_blurb") is { } blurb) (blurb.Text, blurb.Displayed) = (entry?.blurb ?? "", entry?.blurb is { Length: > 0 });
        Backdrop.RequestArt(entry?.art, atlas?.fallbackArt, isPreview);
        // A preview keeps its first tip, just as it leaves the backdrop's turn unspent.
        tips.Build(atlas?.TipsToShow ?? [], entry?.tips ?? [], takeTurns: !isPreview);
    }

    /// <summary>Moves what is alive on it, once a frame.</summary>
    public void Step(float seconds)
    {
        Backdrop.Step(seconds);
        StepEntrance();
        tips.Step(seconds);
        crest?.Tick(Breath.Now, seconds);
        motes.Tick(Breath.Now);
        // Repeated each frame because the crest can be placed only once layout has given it a
        // size, and insets may change.
        ApplySafeArea();
    }

    public void Flare() => crest?.Flare();

    public void ShowFailure(string title)
    {
        // The name may be a server's, of any length.
        const int LongestName = 60;
        // Cut before it is escaped, so that the cut cannot split an escape sequence.
        var name = title.Length > LongestName ? title[..LongestName] + "…" : title;
        root.Find<Label>("ld_failMsg")?.Text = $"{RichText.Escape(name)} could not be loaded. Check your connection, then try again.";
        fail?.Displayed = ShowsFailure = true;
        // The panel has only just been displayed, so the focus waits until it has been laid out.
        fail?.Schedule.AfterLayout(() => fail.Find("ld_retry")?.Focus());
    }

    public void HideFailure()
    {
        ShowsFailure = false;
        fail?.Displayed = false;
    }

    /// <summary>The world can be touched while the cover still fades.</summary>
    public void LetGo()
    {
        HideFailure();
        // Stays inert until the next Show.
        root.IsInert = true;
    }

    public void Hide()
    {
        Opacity = 0;
        // Also empties the art key; otherwise a next visit to the same place would be taken for a
        // repeat and paint nothing.
        Backdrop.Clear();
        Container.RemoveFromParent();
    }

    static float FitTitle(int length) => length switch { <= 14 => 108, <= 18 => 96, <= 22 => 84, _ => 74 };

    static Colour Bytes(byte red, byte green, byte blue) => new(red / 255f, green / 255f, blue / 255f);

    void BuildSeal(Element seal)
    {
        QelSealUI.Attach(seal, SealSize, portrait: null, ember: true);
        // Order among the children decides what covers what: the shade goes in first, the ring
        // last, and then the percentage and the orbit are raised.
        seal.Insert(0, new Element { Name = "ld_sealShade", Classes = { "ld-seal__shade" }, IgnoresPointer = true });
        seal.Add(ring);
        pct?.BringToFront();
        seal.FindByClass("qel-seal__orbit")?.BringToFront();
    }
}
