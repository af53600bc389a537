namespace Qel;

// What the stage tells of the chakras: a seal for each on the body, and an arc for each on the ring behind it.
public sealed partial class QelChakraWindow
{
    const float TickEveryMs = 33;

    static readonly BodyBone[] SealBones = [BodyBone.Spine, BodyBone.Neck, BodyBone.Chest, BodyBone.Head];
    /// <summary>How far a seal lies beyond its bone, in lengths of the bone before. Necks are short, so the brow is two away.</summary>
    static readonly float[] SealAlong = [0, 0, 0.25f, 2.1f];
    /// <summary>For a figure without bones: above the floor, as a share of its height.</summary>
    static readonly float[] SealFallback = [0.56f, 0.8f, 0.7f, 0.97f];
    static readonly string[] SealGlyph = ["M", "N", "H", "Ml"];

    ChakraSeal[] seals = [];
    ChakraRing ring = null!;

    void BuildSanctumExtras(Wiring wiring)
    {
        ring = Need<ChakraRing>("ck_ring");
        ring.Tints = chakraTints;
        seals = [.. SealGlyph.Select(static (glyph, index) => new ChakraSeal(Piece("seal"), glyph, chakraTints[index]))];
        foreach (var (index, seal) in seals.Index())
        {
            stageLayer.Add(seal.Root);
            wiring.Click(seal.Root, () => ToggleChakraTip(cards[index]));
        }
    }

    void ShowSanctumExtras(bool on)
    {
        ring.Displayed = on;
        foreach (var seal in seals) seal.Root.Displayed = on;
    }

    void TickSanctumExtras()
    {
        if (foundationTab)
        {
            foundationPage.TickLeads();
            return;
        }
        PlaceSeals();
        ring.Ease();
    }

    void PlaceSeals()
    {
        foreach (var (index, seal) in seals.Index())
        {
            seal.MoveTo(stageRig.TryProjectBone(SealBones[index], SealAlong[index], out var point)
                ? frame.OnStage(point)
                : frame.AboveTheFloor(SealFallback[index]));
        }
    }

    void SyncSanctumExtras()
    {
        if (Clock.UnscaledTime > awakenGhostUntil) Array.Clear(awakenTarget);
        foreach (var (index, card) in cards.Index())
        {
            ring.Aim(index, card.ShareOf(card.Level), card.ShareOf(Math.Max(awakenTarget[index], card.Level + card.Pending)));
            seals[index].ShowStaged(card.Pending, card.Name);
        }
    }
}
