namespace Qel;

/// <summary>Tells beside a chakra's card what it is good for, when its "i" or its seal is pressed.</summary>
sealed class ChakraTip
{
    const float TipGap = 18, TipMargin = 12;

    readonly Element root, tipEl;
    ChakraCard? tipFor;

    /// <param name="root">The whole window, within which it keeps.</param>
    public ChakraTip(Wiring wiring, Element root)
    {
        this.root = root;
        tipEl = root.Need("ck_tip");
        wiring.On<PointerDown>(root, press =>
        {
            // These toggle the tip with their click.
            if (!press.Target!.SelfAndAncestors.Any(static hit => hit.Classes.Has("ckc__info") || hit.Classes.Has("ck-seal"))) Hide();
        }, Way.Down);
    }

    public void Toggle(ChakraCard card)
    {
        QelUIAudio.Tick();
        if (tipFor == card) Hide();
        else Show(card);
    }

    void Show(ChakraCard card)
    {
        tipFor = card;
        tipEl.Set("ck_tip_name", card.Root.Need<Label>("name").Text);
        tipEl.Set("ck_tip_desc", card.Texts.Description);
        tipEl.Set("ck_tip_rec", card.Texts.Recommendation);
        tipEl.Need("ck_tip_name").Style.Colour = tipEl.Style.BorderLeftColour = card.Tint;
        tipEl.Displayed = true;
        tipEl.Schedule.AfterLayout(() => PlaceTipBeside(root.ToLocalArea(card.Info.PanelArea)));
    }

    /// <summary>False when none was shown.</summary>
    public bool Hide()
    {
        var wasShown = tipFor is not null;
        tipFor = null;
        tipEl.Displayed = false;
        return wasShown;
    }

    void PlaceTipBeside(Rect anchor)
    {
        var size = tipEl.Box.Size;
        var left = anchor.X - size.X - TipGap;
        var wanted = new Vector2(left < TipMargin ? anchor.Right + TipGap : left, anchor.Centre.Y - size.Y / 2);
        var margin = Vector2.One * TipMargin;
        var corner = Vector2.Max(margin, Vector2.Min(wanted, root.Box.Size - size - margin));
        (tipEl.Style.Left, tipEl.Style.Top) = (corner.X, corner.Y);
    }
}
