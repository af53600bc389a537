using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>
/// The card on which somebody of the world speaks: the person in an arch, a line that types itself out, and the replies or a quest.
/// It opens by itself when the server answers, and leaves the HUD and the world in view.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelDialogueWindow() : GameWindow<QelDialogueWindow>("dialogue/window", order: 33520), IDialogueDoor
{
    public enum Face { Options, Chat, Offer, Progress, Conclude }

    const string PointerHold = "QEL.Dialogue";
    const float DistTick = 0.25f, EdgeMargin = 40;

    Face face;

    public static ISource Src { get; } = new SelvaneSource();

    bool IsOnQuest => face >= Face.Offer;

    protected override bool MayOpen => Src.WorldReady;

    /// <summary>It steps back with the HUD for a window that fills the screen, and returns with it.</summary>
    protected override bool MayShow => QelHudSystem.Instance is not { IsDisplayed: false };

    public override bool TakesEscape => TakesKeys;
    protected override Element? MainButton => IsOnQuest ? Need("dlg_b1") : null;

    bool TakesKeys => !Device.IsMobile && IsShown && !QelOverlay.IsAsking;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.NPC_INTERACTIONS_UPDATE, () => Turn(Face.Options));
        wiring.Event(EVENTS.DIALOGUE_UPDATE, () =>
        {
            Turn(Face.Chat);
            if (IsOpen) Src.PlayAudio(Src.Audio);
        });
        wiring.Event(EVENTS.QUEST_OFFERED_UPDATE, () => Turn(Face.Offer));
        wiring.Event(EVENTS.QUEST_PROGRESS_UPDATE, () => Turn(Face.Progress));
        wiring.Event(EVENTS.MERCHANT_UI_OPENED, Close);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Talk)) Close();
        });
        wiring.Event(EVENTS.UPDATE_LANGUAGE, PaintSoon);
        wiring.Events([EVENTS.QUEST_ITEM_UPDATE, EVENTS.QUEST_LOG_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], () =>
        {
            if (IsOpen && IsOnQuest) PaintQuest();
        });
    }

    /// <summary>Paints at once, so that no key can take a reply of the face before.</summary>
    void Turn(Face to)
    {
        if (!Src.WorldReady) return;
        face = to;
        chosen = -1;
        if (!IsOnQuest) pick = -1;
        if (IsOpen) Paint();
        else SetOpen(true);
    }

    protected override void Build(Wiring wiring)
    {
        Decorate();
        rowsKey = "";
        Need("dlg_dock").Classes.Set("dlg--compact", Device.IsMobile);
        foreach (var name in (string[])["dlg_rows", "dlg_qbody", "dlg_linescroll"]) QelDragScroll.Enable(Need<ScrollView>(name));
        Need<ScrollView>("dlg_linescroll").VerticalScrollerVisibility = ScrollerVisibility.Hidden;

        wiring.Click(Need("dlg_close"), Close);
        wiring.Click(Need("dlg_rule"), FinishTyping);
        wiring.Click(Need("dlg_body"), FinishTyping);
        wiring.Click(Need("dlg_b1"), Primary);
        wiring.Click(Need("dlg_b2"), Secondary);
        wiring.On<PointerDown>(Root, _ => QelTooltip.Hide(), Way.Down);
    }

    void Decorate()
    {
        QelHudFx.AttachLinearWash(Need("dlg_lit"), () => new(0, 0, 0, 0.45f), () => Colour.Clear);
        QelHudFx.AttachLinearWash(Need("dlg_qlit"), () => new(0, 0, 0, 0.45f), () => Colour.Clear);
        QelHudFx.AttachLinearWash(Need("dlg_barlit"), () => new(0, 0, 0, 0.3f), () => new(0.62f, 0.2f, 0.18f, 0.42f));
        QelHudFx.AttachSoftPool(Need("dlg_port_glow"), () => new(0.62f, 0.4f, 0.16f, 0.62f), aspect: 1, rings: 16, seg: 44);
        DlgFx.AttachBust(Need("dlg_port_fb"), () => new(0.86f, 0.72f, 0.48f, 0.34f), 28);
    }

    /// <summary>What stands at the foot of the HUD would look out from behind the card in pieces.</summary>
    static void ClearTheFoot(Wiring wiring)
    {
        const string Talking = "hud--talking";
        if (QelHudSystem.Instance?.Root is not { } hud) return;
        hud.Classes.Add(Talking);
        wiring.AtEnd(() => hud.Classes.Remove(Talking));
    }

    protected override void Opened(Wiring wiring)
    {
        pick = -1;
        chosen = -1;
        PaintWallpaper();
        Need("dlg_screen").Classes.Add("dlg-screen--on");
        ClearTheFoot(wiring);
        wiring.Every(Root, DistTick * 1000, PaintDistance);
        wiring.Every(Root, StageView.MsAPicture, DrawBust);
        var keys = Object.Add<ReplyKeys>();
        wiring.AtEnd(keys.Destroy);

        wiring.On<PointerEnter>(Card!, _ => SelvaneUiSystem.AddMouseOverWindow(PointerHold));
        wiring.On<PointerLeave>(Card!, _ => SelvaneUiSystem.RemoveMouseOverWindow(PointerHold));
        wiring.AtEnd(() => SelvaneUiSystem.RemoveMouseOverWindow(PointerHold));
        wiring.AtEnd(() => Need("dlg_screen").Classes.Remove("dlg-screen--on"));
        wiring.AtEnd(DropBust);
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        foreach (var (place, pane) in ((Element[])[Need("dlg_bar"), Need("dlg_body"), Rows.Content, Need("dlg_foot")]).Index())
            pane.PlayIn("pane-in", 40 * (place + 1), 40 * (place + 1) + 520);
    }

    protected override void Dock() => PadToSafeArea(Need("dlg_screen"), EdgeMargin, EdgeMargin, EdgeMargin);

    protected override void Closed()
    {
        typer?.Pause();
        QelUIAudio.Tick();
    }

    protected override void Paint()
    {
        Need("dlg_dock").Classes.Set("dlg--quest", IsOnQuest);
        var name = Src.NpcName;
        var subtitle = face == Face.Chat ? Src.Subtitle : "";
        Need<Label>("dlg_title").Plain = name;
        Write("dlg_sub", subtitle.Trim().Equals(name.Trim(), StringComparison.OrdinalIgnoreCase) ? "" : subtitle);
        PaintPortrait();
        PaintDistance();

        options = face == Face.Chat ? Src.DialogueActions() : Src.Interactions();
        BuildRows();
        PaintPick();
        Note("");
        if (IsOnQuest)
        {
            FinishTyping();
            PaintQuest();
        }
        else StartTyping(Src.Line);
    }

    void PaintDistance()
    {
        var label = Need<Label>("dlg_dist");
        var distance = Src.Distance();
        var most = Src.MaxDistance;
        label.Classes.Set("dlg__dist--near", distance >= 0 && most - distance < 1);
        label.Plain = distance < 0 ? ""
            : QelLocalize.T(string.Create(CultureInfo.InvariantCulture,
                $"{distance:0.0} m from {ShortName(Src.NpcName)} - closes past {most:0.#} m"));
    }

    static string ShortName(string name) => name.Length == 0 ? "them" : name.LastIndexOf(' ') is > 0 and var blank ? name[(blank + 1)..] : name;

    void PaintWallpaper()
    {
        var paint = Need("dlg_paint");
        var place = QelAtlasWindow.PrettyScene(Scenes.Active.Name);
        if (!QelWindowGround.Paint(paint, QelAtlasWindow.ArtSlug(place))) QelWindowGround.Paint(paint, "zurorud");
    }

    /// <summary>For a label that takes no room while it has nothing to say.</summary>
    void Write(string name, string text)
    {
        var label = Need<Label>(name);
        label.Plain = QelLocalize.T(text);
        label.Displayed = text.Length > 0;
    }

    /// <summary>A label for what the server wrote, whose tags are not read.</summary>
    static Label Quote(string text, string classes)
    {
        var label = Pieces.Word("", classes);
        label.Plain = QelLocalize.T(text);
        return label;
    }

    static Element Tappable(string classes, Action<Element> tap)
    {
        var element = new Element();
        element.Classes.AddAll(classes);
        element.On<Click>(click =>
        {
            click.Stop();
            tap(element);
        });
        return element;
    }
}
