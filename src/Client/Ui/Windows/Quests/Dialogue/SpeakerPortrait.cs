using static Qel.QelDialogueWindow;

namespace Qel;

/// <summary>The speaker in the arch: the live bust, else a picture, else a silhouette.</summary>
sealed class SpeakerPortrait
{
    readonly Element image, silhouette;
    readonly Func<bool> isSeen;
    Picture? portrait;
    /// <summary>For whom the live bust runs; 0 for nobody.</summary>
    long liveFor;

    /// <param name="isSeen">A bust that nobody sees is not drawn.</param>
    public SpeakerPortrait(Element card, Func<bool> isSeen)
    {
        this.isSeen = isSeen;
        image = card.Need("dlg_port_img");
        silhouette = card.Need("dlg_port_fb");
        QelHudFx.AttachSoftPool(card.Need("dlg_port_glow"), () => new(0.62f, 0.4f, 0.16f, 0.62f), aspect: 1, rings: 16, seg: 44);
        DlgFx.AttachBust(silhouette, () => new(0.86f, 0.72f, 0.48f, 0.34f), 28);
    }

    public void Paint()
    {
        portrait = Src.Portrait();
        KeepBustInStep();
        DrawBust();
    }

    void KeepBustInStep()
    {
        if (SelvaneSource.Node?.SceneObject.Live() is not { } npc) EndBust();
        else if (Src.NpcOid != liveFor || !QelNpcLiveBust.Live) liveFor = QelNpcLiveBust.Begin(npc) is null ? 0 : Src.NpcOid;
    }

    /// <summary>Draws the speaker's bust. Also finds that it has ended by itself, because the speaker is gone.</summary>
    public void DrawBust()
    {
        if (isSeen()) QelNpcLiveBust.Draw();
        var picture = QelNpcLiveBust.Live ? QelNpcLiveBust.Texture : portrait;
        image.Style.BackgroundImage = picture;
        image.Classes.Set("dlg__port-img--live", QelNpcLiveBust.Live);
        image.Classes.Set("dlg__port-img--on", picture is not null);
        // The bust is see-through, and the silhouette would shine round it.
        silhouette.Displayed = picture is null;
    }

    public void DropBust()
    {
        EndBust();
        image.Style.BackgroundImage = null;
    }

    void EndBust()
    {
        if (liveFor != 0) QelNpcLiveBust.End();
        liveFor = 0;
    }
}
