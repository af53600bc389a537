namespace Qel;

/// <summary>The effects that the player can dismiss. Rows stay while the effects do, so that neither a press nor the scrolling is lost.</summary>
sealed class DispelList(Element root, QelHudW7Driver state)
{
    /// <summary>After so many seconds without an answer, one may ask again.</summary>
    const float PendingFor = 5;

    readonly Element panel = root.Need("hud_dispel"), list = root.Need("dsp_rows");
    readonly Label note = root.Need<Label>("dsp_note");
    readonly Dictionary<(int Id, int Pos), double> askedAt = [];
    readonly List<Element> rows = [];
    PlyFx[] effects = [];

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(root.Need("hud_ply_fx"), press =>
        {
            press.Stop();
            Router.CountOnce();
            panel.Displayed = !panel.Displayed;
        });
        wiring.ClickOnce(root.Need("dsp_close"), () => panel.Displayed = false);
    }

    public void Show(IEnumerable<PlyFx> all)
    {
        var earlier = effects;
        effects = [.. all.Where(effect => effect.removable)];
        foreach (var gone in askedAt.Keys.Except(effects.Select(KeyOf)).ToArray()) askedAt.Remove(gone);
        if (!earlier.Select(KeyOf).SequenceEqual(effects.Select(KeyOf))) Rebuild();
        Paint();
    }

    static (int Id, int Pos) KeyOf(PlyFx effect) => (effect.id, effect.pos);

    void Rebuild()
    {
        list.Clear();
        rows.Clear();
        foreach (var (index, effect) in effects.Index())
        {
            if (index > 0 && effects[index - 1].IsPaid && !effect.IsPaid) list.Add(new Element { Classes = { "dsp__sep" } });
            var row = Layout.Need("hud/dispel-row").CreateOne();
            row.Need<Label>("name").Plain = QelLocalize.T(effect.name);
            row.Need("paid").Displayed = effect.IsPaid;
            row.Need<Button>("act").Clicked += () => Deactivate(effect);
            rows.Add(row);
            list.Add(row);
        }
    }

    void Paint()
    {
        note.Text = effects.Length > 0
            ? "Purchased effects are listed first. Dismissing one does not refund it."
            : "Nothing you are carrying can be dismissed.";
        foreach (var (row, effect) in rows.Zip(effects))
        {
            var isPending = askedAt.TryGetValue(KeyOf(effect), out var at) && Clock.UnscaledTime - at <= PendingFor;
            var act = row.Need<Button>("act");
            act.Text = isPending ? "PENDING" : "DEACTIVATE";
            act.Enabled = !isPending;
            row.Need("icon").Style.BackgroundImage = effect.sprite;
            row.Need<Label>("time").Text = effect.Remaining;
        }
    }

    void Deactivate(PlyFx effect)
    {
        // The next effect moves up below the pointer, and may have been bought.
        Router.CountOnce();
        if (state.liveDispel?.Invoke(effect.id, effect.pos) != true) return;
        askedAt[KeyOf(effect)] = Clock.UnscaledTime;
        Paint();
    }
}
