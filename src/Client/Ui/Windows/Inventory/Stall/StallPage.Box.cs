/*
 * Shows the stall's box on the stage and lets the player look at, choose or trade for its skin.
 * The chosen skin is DraftSkin in QelVendState, while previewSkin only overrides it for display as
 * long as the skin pop is open. Picking in the pop sets the preview, and its go button either
 * drafts an owned skin or asks to trade tickets for it. ShowVendBox feeds the stage and PaintBox
 * the texts and pictures, so a change of skin or face calls ShowVendBox and then repaint.
 */
using static Qel.QelVendSkinCatalog;
using static Qel.QelVendState;

namespace Qel;

// The box on the stage, and choosing its skin.
sealed partial class StallPage
{
    readonly IPropStage? stage;
    readonly StallSkinPop pop;
    /// <summary>A skin that is only looked at; null while the box wears the draft's.</summary>
    string? previewSkin;
    /// <summary>Which of its two boxes stands for the classic skin. In the world, chance decides.</summary>
    bool classicGeneral;

    static QelVendSkinCatalog? Catalog => Load();

    public bool IsChoosingSkin => pop.IsOpen;

    /// <summary>
    /// The preview wins over the draft. Null without a catalog, so callers have to allow for that.
    /// </summary>
    Skin? ShownSkin => Catalog?.Get(previewSkin ?? DraftSkin);
    /// <summary>
    /// The general box needs three things at once: its face chosen, a free skin shown, and a prefab
    /// for it in the catalog. Otherwise the ordinary box is used, whatever classicGeneral says.
    /// </summary>
    bool ShowsGeneralBox => classicGeneral && ShownSkin is { free: true } && Catalog?.generalPrefab is not null;

    /// <summary>
    /// May be called when the pop is closed, as VendTap does, and then does nothing. The preview is
    /// dropped first, because ShowVendBox reads it through ShownSkin and would otherwise put the
    /// previewed skin back on the stage.
    /// </summary>
    public void CloseSkinPop()
    {
        if (!pop.IsOpen) return;
        ForgetPreview();
        ShowVendBox();
        repaint();
    }

    void BuildBox(Wiring wiring)
    {
        wiring.Tap(Piece("face_g"), () => ShowClassicFace(general: true));
        wiring.Tap(Piece("face_p"), () => ShowClassicFace(general: false));
        wiring.Tap(Piece("skinb"), OpenSkinPop);
    }

    void ShowVendBox()
    {
        // Without a catalog or a prefab the stage is left as it is.
        if (Catalog is not { } catalog || (ShowsGeneralBox ? catalog.generalPrefab : catalog.boxPrefab) is not { } box) return;
        QelWardrobeStage.PropOpenClip = catalog.openClip.Length > 0 ? catalog.openClip : UsualOpenClip;
        // The skin's material goes on the ordinary box alone; the general box is passed none.
        stage?.ShowProp(box, !ShowsGeneralBox && ShownSkin?.material is { } material ? [material] : null);
    }

    void ShowClassicFace(bool general)
    {
        if (general == classicGeneral) return;
        classicGeneral = general;
        ShowVendBox();
        repaint();
    }

    void PaintBox()
    {
        var catalog = Catalog;
        var shown = ShownSkin;
        var drafted = Catalog?.Get(DraftSkin);
        var owned = $"{catalog?.skins.Count(StallSkinWords.Owned)} of {catalog?.skins.Count} owned";
        // A skin that could not be found counts as skinned too, since null does not match the
        // pattern.
        root.Classes.Set("vd--skinned", shown is not { free: true });

        if (KeepsInPerson) Line("skinname").Plain = QelSafeClient.Player?.Name ?? "";
        else Line("skinname").Text = shown is null ? "" : !shown.free ? shown.displayName : ShowsGeneralBox ? "General box" : "Premium box";
        // The tally of owned skins is added only while the draft's own skin is shown and no
        // standing stall is; otherwise TierLine may add a word about the preview.
        Line("skintier").Text = shown is null ? "" : TierLine(shown, shown == drafted && !ShowsStanding ? owned : null);
        Line("owned").Text = ShowsStanding ? "A standing stall keeps its skin" : drafted is null ? "" : StallSkinWords.Name(drafted) + Dot + owned;

        Piece("face_g").Displayed = catalog?.generalPrefab is not null;
        PaintFace("face_g", classicGeneral, catalog?.generalThumb);
        PaintFace("face_p", !classicGeneral, ClassicOf(catalog)?.thumbnail);
        Piece("skinb").FindByClass("vd__skinbi")?.Style.BackgroundImage = drafted?.thumbnail;
    }

    /// <summary>
    /// A tally given by the caller comes first. Without one, a previewed skin of tier "Rare" that
    /// is not owned reads "Rare  ·  PREVIEW", while a free skin or the draft's own reads as its
    /// tier alone.
    /// </summary>
    string TierLine(Skin skin, string? owned)
    {
        var tier = skin.free ? "Classic skin" : skin.tier;
        if (owned is not null) return tier + Dot + owned;
        return previewSkin is null || skin.free ? tier : tier + Dot + (StallSkinWords.Owned(skin) ? "OWNED" : "PREVIEW");
    }

    void PaintFace(string face, bool isOn, Picture? picture)
    {
        Piece(face).Classes.Set("vd__face--on", isOn);
        Piece(face + "_i").Style.BackgroundImage = picture;
    }

    /// <summary>
    /// The first free skin, or failing that the first in the list. Null when there is no catalog or
    /// it is empty.
    /// </summary>
    static Skin? ClassicOf(QelVendSkinCatalog? catalog) => catalog?.skins.Find(static skin => skin.free) ?? catalog?.skins.FirstOrDefault();

    /// <summary>
    /// Leaves stage and texts untouched; the caller has to show the box again if it stays in view.
    /// </summary>
    void ForgetPreview()
    {
        previewSkin = null;
        pop.Close();
    }

    void OpenSkinPop()
    {
        if (ShowsStanding)
        {
            OnVendSaid("A standing stall keeps its skin. Close it to change the look.");
        }
        else if (Catalog is { } catalog)
        {
            previewSkin = null;
            QelTooltip.Hide();
            QelUIAudio.Open();
            pop.Open(catalog);
            ShowVendBox();
            repaint();
        }
    }

    void PickSkin(Skin skin)
    {
        // The draft's own skin is stored as null, which keeps "no preview" and "previewing the
        // draft" one and the same state.
        previewSkin = skin.id == DraftSkin ? null : skin.id;
        ShowVendBox();
        repaint();
    }

    /// <summary>
    /// A skin not yet owned leads to the trade question and leaves both the pop and the draft as
    /// they are. Choosing the skin already drafted just closes the pop.
    /// </summary>
    void OnPopGo(Skin skin)
    {
        if (!StallSkinWords.Owned(skin))
        {
            AskBuySkin(skin);
            return;
        }
        if (skin.id != DraftSkin)
        {
            DraftSkin = skin.id;
            QelUIAudio.Confirm();
            OnVendSaid(skin.free
                ? "Your stall will stand as the classic box: it shows as General or Premium, at random."
                : $"Your stall will stand in {skin.displayName}.");
        }
        // Comes after DraftSkin is set, because closing drops the preview and shows the box in the
        // draft's skin.
        CloseSkinPop();
    }

    void AskBuySkin(Skin skin)
    {
        var need = StallSkinWords.TicketsOf(skin);
        // Counted when the question is asked, so the sums below show the tickets held at that
        // moment.
        var held = TicketsHeld();
        var tickets = need == 1 ? "1 Vend Skin Ticket" : $"{need} Vend Skin Tickets";
        if (TicketItem < 1 || held < need)
        {
            Refused(TicketItem < 1
                ? "Stall skins cannot be traded for on this server yet."
                : $"It takes {tickets}; you hold {held}. Tickets come from the web shop.");
            return;
        }
        var question = new QelOverlay.ConfirmSpec
        {
            title = "STALL SKIN",
            message = $"Trade {tickets} for this skin. Traded once, kept for good: every stall you open can wear it.",
            yes = "TRADE",
            no = "NOT NOW",
            icon = skin.thumbnail,
            subject = QelLocalize.T(skin.displayName),
            subjectColour = Gold,
            meta = skin.tier + Dot + StallSkinWords.Price(skin),
        };
        question.Money("TICKETS", -1, need, $"OF {held} HELD", strong: true);
        // Warns as soon as nothing would be left: holding 3 with a price of 3 leaves 0 and is
        // marked, though the trade is allowed.
        question.Money("LEFT AFTER", -1, held - need, "TICKETS", warn: held - need < 1);
        AskToBuy(question, "skin", skin.id);
    }
}
