using Selvane;

namespace Qel;

/// <summary>The switch of auto-mining. It docks at the skill bar's own auto button: above it for a keyboard, left of it for fingers.</summary>
sealed class AutoMineGlyph
{
    /// <summary>Between the attack seal and the foot of the screen there is less room.</summary>
    const float GlyphGap = 16, GapForFingers = 7;
    /// <summary>In frames.</summary>
    const int SearchEvery = 60;

    readonly Element host, layer, glyphCol, glyph;
    readonly Button autoBtn;
    readonly Element? runGlow;
    Element? barAuto;
    /// <summary>The bar button's place when the glyph was last put beside it.</summary>
    Rect? lastAutoRect;

    public AutoMineGlyph(Element host, Element layer)
    {
        this.host = host;
        this.layer = layer;
        glyphCol = layer.Need("qel_mine_glyphs");
        autoBtn = layer.Need<Button>("qel_mine_auto");
        glyph = layer.Need("qel_mine_auto_glyph");
        autoBtn.Clicked += Router.CountOnce;
        autoBtn.Clicked += QelMineWorld.ToggleAuto;
        // A thumb that rests on it has pressed it.
        if (FingerPlay.IsOn) autoBtn.Tooltip = "";
        QelHudFx.AttachRingGlow(autoBtn, static () => QelHudFx.EmberDrift(2.1f, 0.26f));
        runGlow = QelHudFx.AttachRunGlow(autoBtn, static () => QelHudFx.EmberDrift(0, 1));
        barAuto = FindBarButton();
    }

    public void Paint()
    {
        autoBtn.Displayed = QelMineWorld.CanAuto;
        runGlow?.Displayed = QelMineWorld.AutoOn;
        if (!autoBtn.Displayed) return;
        PlaceGlyphs();
        var picture = QelMineLibrary.Loaded?.autoGlyph;
        glyph.Style.BackgroundImage = picture;
        autoBtn.Classes.Set("mine__auto--pictured", picture is not null);
        autoBtn.Classes.Set("mine__auto--on", QelMineWorld.AutoOn);
    }

    Element? FindBarButton() => host.Find("bar_left")?.Find("btn_auto");

    void PlaceGlyphs()
    {
        if (barAuto?.Panel is null && Clock.Frame % SearchEvery == 0) barAuto = FindBarButton();
        var bar = barAuto is { Panel: not null, Resolved.Display: not Display.None } ? barAuto.Parent : null;
        if (glyphCol.Parent != (bar ?? layer)) MoveInto(bar);
        if (bar is not null && barAuto!.Place is { Width: > 8 } place && place != lastAutoRect) Dock(place);
    }

    /// <summary>
    /// Puts the glyph into a bar. Without one it is a round plate above the strike button's place, as the style sheet has it.
    /// </summary>
    void MoveInto(Element? bar)
    {
        (bar ?? layer).Add(glyphCol);
        glyphCol.Classes.Set("mine__glyphs--docked", bar is not null);
        glyphCol.Style.Left = null;
        glyphCol.Style.Top = null;
        autoBtn.Style.Width = null;
        autoBtn.Style.Height = null;
        lastAutoRect = null;
    }

    void Dock(Rect beside)
    {
        lastAutoRect = beside;
        var step = beside.Width + (QelDesktopMode.On ? GlyphGap : GapForFingers);
        autoBtn.Style.Width = autoBtn.Style.Height = beside.Width;
        (glyphCol.Style.Left, glyphCol.Style.Top) = QelDesktopMode.On ? (beside.X, beside.Y - step) : (beside.X - step, beside.Y);
    }
}
