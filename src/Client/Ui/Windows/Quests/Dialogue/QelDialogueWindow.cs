/*
 * Shows the card of a talk with somebody of the world and decides which of five faces it wears.
 * Server events wired in Listen call Turn, which stores the face and either opens the card or
 * paints it again. Paint then hands the work to the portrait, the typed line, the reply column
 * and, on a quest face, the quest page. The replies and the quest page steer back through ITalk:
 * they turn the face, go back to the options or end the talk. Build must have run before anything
 * paints, since it makes those four parts. What Opened starts is undone through AtEnd.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>
/// The card on which somebody of the world speaks: the person in an arch, a line that types itself out, and the replies or a quest.
/// It opens by itself when the server answers, and leaves the HUD and the world in view.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelDialogueWindow() : GameWindow<QelDialogueWindow>("dialogue/window", order: 33520), IDialogueDoor, ITalk
{
    /// <summary>
    /// The order is a rule: IsOnQuest and the reply keys test for Offer or anything after it, so a
    /// face without a quest has to stand before Offer.
    /// </summary>
    public enum Face { Options, Chat, Offer, Progress, Conclude }

    const string PointerHold = "QEL.Dialogue";
    const float DistTick = 0.25f, EdgeMargin = 40;

    Face face;
    SpeakerPortrait portrait = null!;
    TypedLine speech = null!;
    ReplyColumn replies = null!;
    QuestPage quest = null!;

    public static ISource Src { get; } = new SelvaneSource();

    Face ITalk.Face => face;
    bool IsOnQuest => face >= Face.Offer;

    protected override bool MayOpen => Src.WorldReady;

    /// <summary>It steps back with the HUD for a window that fills the screen, and returns with it.</summary>
    protected override bool MayShow => QelHudSystem.Instance is not { IsDisplayed: false };

    public override bool TakesEscape => TakesKeys;
    protected override Element? MainButton => IsOnQuest ? quest.Button : null;

    /// <summary>
    /// Keys count only with a keyboard at hand, the card in sight and no overlay asking something.
    /// Escape and the number keys both go by this.
    /// </summary>
    bool TakesKeys => !Device.IsMobile && IsShown && !QelOverlay.IsAsking;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.NPC_INTERACTIONS_UPDATE, () => Turn(Face.Options));
        wiring.Event(EVENTS.DIALOGUE_UPDATE, () =>
        {
            Turn(Face.Chat);
            // Turn does nothing before the world is ready, so the card may still be shut here, and
            // then the voice stays silent.
            if (IsOpen) Src.PlayAudio(Src.Audio);
        });
        wiring.Event(EVENTS.QUEST_OFFERED_UPDATE, () => Turn(Face.Offer));
        wiring.Event(EVENTS.QUEST_PROGRESS_UPDATE, () => Turn(Face.Progress));
        wiring.Event(EVENTS.MERCHANT_UI_OPENED, Close);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Talk)) Close();
        });
        // Items, log entries and icons can arrive after the page was painted. Only the quest page
        // is renewed, which leaves the portrait, the replies and the remark at the foot as they
        // are.
        wiring.Events([EVENTS.QUEST_ITEM_UPDATE, EVENTS.QUEST_LOG_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], () =>
        {
            if (IsOpen && IsOnQuest) quest.Paint();
        });
    }

    /// <inheritdoc/>
    public void Turn(Face to)
    {
        // The face is set before SetOpen, so that whatever opening runs already sees the new one.
        // A closed card returns early because Opened does the same resets.
        if (!Src.WorldReady) return;
        face = to;
        if (!IsOpen)
        {
            SetOpen(true);
            return;
        }
        quest.Forget();
        // A turn to a quest keeps the mark on the reply that led there; the next turn to Options
        // or Chat clears it.
        if (!IsOnQuest) replies.pick = -1;
        Paint();
    }

    void ITalk.GoBack()
    {
        face = Face.Options;
        replies.pick = -1;
        quest.Forget();
        // An offer from the journal comes in the player's own name, and has no list to go back to.
        if (Src.NpcOid == 0 || Src.NpcOid == QelSafeClient.PlayerOid)
        {
            Close();
            return;
        }
        // The paint below shows the options held at this moment; NPC_INTERACTIONS_UPDATE paints
        // them anew through Turn.
        Src.RequestOptions(Src.NpcOid);
        Paint();
    }

    void ITalk.End() => Close();

    protected override void Build(Wiring wiring)
    {
        QelHudFx.AttachLinearWash(Need("dlg_lit"), () => new(0, 0, 0, 0.45f), () => Colour.Clear);
        QelHudFx.AttachLinearWash(Need("dlg_qlit"), () => new(0, 0, 0, 0.45f), () => Colour.Clear);
        QelHudFx.AttachLinearWash(Need("dlg_barlit"), () => new(0, 0, 0, 0.3f), () => new(0.62f, 0.2f, 0.18f, 0.42f));
        Need("dlg_dock").Classes.Set("dlg--compact", Device.IsMobile);
        portrait = new(Card!, () => IsShown);
        speech = new(wiring, Card!);
        replies = new(Need<ScrollView>("dlg_rows"), this);
        quest = new(wiring, Card!, this);
        wiring.Click(Need("dlg_close"), Close);
        wiring.On<PointerDown>(Root, _ => QelTooltip.Hide(), Way.Down);
    }

    /// <summary>The foot of the HUD would look out from behind the card in pieces.</summary>
    static void ClearTheFoot(Wiring wiring)
    {
        const string Talking = "hud--talking";
        // The element found now is the one that gets its class removed at the end, even if the
        // HUD's instance has changed by then.
        if (QelHudSystem.Instance?.Root is not { } hud) return;
        hud.Classes.Add(Talking);
        wiring.AtEnd(() => hud.Classes.Remove(Talking));
    }

    protected override void Opened(Wiring wiring)
    {
        replies.pick = -1;
        quest.Forget();
        PaintWallpaper();
        Need("dlg_screen").Classes.Add("dlg-screen--on");
        ClearTheFoot(wiring);
        // The interval is in milliseconds: 0.25 s makes 250.
        wiring.Every(Root, DistTick * 1000, PaintDistance);
        wiring.Every(Root, StageView.MsAPicture, portrait.DrawBust);
        var keys = Object.Add<ReplyKeys>(keys => keys.Pressed = TakeKey);
        wiring.AtEnd(keys.Destroy);

        wiring.On<PointerEnter>(Card!, _ => SelvaneUiSystem.AddMouseOverWindow(PointerHold));
        wiring.On<PointerLeave>(Card!, _ => SelvaneUiSystem.RemoveMouseOverWindow(PointerHold));
        // A card that closes under the pointer may never see it leave, and the hold would then
        // outlast the card.
        wiring.AtEnd(() => SelvaneUiSystem.RemoveMouseOverWindow(PointerHold));
        wiring.AtEnd(() => Need("dlg_screen").Classes.Remove("dlg-screen--on"));
        wiring.AtEnd(portrait.DropBust);
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        // Each pane starts 40 after the one before it, over the same span of 520: the first gets
        // 40 and 560, the fourth 160 and 680.
        foreach (var (place, pane) in ((Element[])[Need("dlg_bar"), Need("dlg_body"), Need<ScrollView>("dlg_rows").Content, Need("dlg_foot")]).Index())
            pane.PlayIn("pane-in", 40 * (place + 1), 40 * (place + 1) + 520);
    }

    protected override void Dock() => PadToSafeArea(Need("dlg_screen"), EdgeMargin, EdgeMargin, EdgeMargin);

    protected override void Closed()
    {
        speech.Pause();
        QelUIAudio.Tick();
    }

    protected override void Paint()
    {
        Need("dlg_dock").Classes.Set("dlg--quest", IsOnQuest);
        var name = Src.NpcName;
        var subtitle = face == Face.Chat ? Src.Subtitle : "";
        Need<Label>("dlg_title").Plain = Translations.Find($"Mobs/{name}") ?? name;
        // A subtitle that only repeats the name is dropped, whatever its case or outer blanks:
        // "Anna Holm" with " anna holm " leaves the label empty.
        Need<Label>("dlg_sub").Write(subtitle.Trim().Equals(name.Trim(), StringComparison.OrdinalIgnoreCase) ? "" : subtitle);
        portrait.Paint();
        PaintDistance();
        replies.Paint();
        quest.Note("");
        if (IsOnQuest)
        {
            // A quest face has its own text, so a line still being typed is brought to its end
            // instead of running on.
            speech.FinishTyping();
            quest.Paint();
        }
        else speech.StartTyping(Src.Line);
    }

    void PaintDistance()
    {
        var label = Need<Label>("dlg_dist");
        var distance = Src.Distance();
        var most = Src.MaxDistance;
        // A negative distance means that none is known: no warning and no text. With a limit of 5
        // m, 4.2 m leaves 0.8 and is marked near, while 4 m leaves exactly 1 and is not.
        label.Classes.Set("dlg__dist--near", distance >= 0 && most - distance < 1);
        label.Plain = distance < 0 ? ""
            : QelLocalize.T(string.Create(CultureInfo.InvariantCulture,
                $"{distance:0.0} m from {ShortName(Src.NpcName)} - closes past {most:0.#} m"));
    }

    /// <summary>
    /// Takes the last word: "Old Miller" gives "Miller". A name whose only blank is its first
    /// character stays whole.
    /// </summary>
    static string ShortName(string name) => name.Length == 0 ? "them" : name.LastIndexOf(' ') is > 0 and var blank ? name[(blank + 1)..] : name;

    void PaintWallpaper()
    {
        var paint = Need("dlg_paint");
        var place = QelAtlasWindow.PrettyScene(Scenes.Active.Name);
        // PaintBehind returns false when it has not painted the scene's picture, and the fixed one
        // takes its place.
        if (!QelWindowGround.PaintBehind(paint, QelAtlasWindow.ArtSlug(place))) QelWindowGround.PaintBehind(paint, "zurorud");
    }

    void TakeKey()
    {
        // While a field of the interface has the focus, digits belong to what is being typed
        // there.
        if (TakesKeys && !QelSafeClient.UIHasFocus()) replies.TakeKey();
    }

    /// <summary>Hears the reply keys while the card is open. As a component it has its turn before the skill keys have theirs.</summary>
    sealed class ReplyKeys : Component
    {
        public Action? Pressed { get; set; }

        protected override void OnFrame()
        {
            if (Input.AnyWasPressed) Pressed?.Invoke();
        }
    }
}
