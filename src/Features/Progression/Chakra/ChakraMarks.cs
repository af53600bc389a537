namespace Qel;

/// <summary>The chakras on the stage: a seal for each on the body, and an arc for each on the ring behind it.</summary>
sealed class ChakraMarks
{
    /// <summary>Seconds for which the ring shows expected levels at the most.</summary>
    const double GhostSeconds = 60;

    static readonly BodyBone[] SealBones = [BodyBone.Spine, BodyBone.Neck, BodyBone.Chest, BodyBone.Head];
    /// <summary>How far a seal lies beyond its bone, in lengths of the bone before. Necks are short, so the brow is two away.</summary>
    static readonly float[] SealAlong = [0, 0, 0.25f, 2.1f];
    /// <summary>For a figure without bones: above the floor, as a share of its height.</summary>
    static readonly float[] SealFallback = [0.56f, 0.8f, 0.7f, 0.97f];
    static readonly string[] SealGlyph = ["M", "N", "H", "Ml"];

    readonly SanctumStage stage;
    readonly ChakraCard[] cards;
    readonly ChakraRing ring;
    readonly ChakraSeal[] seals;
    /// <summary>The level of each card that is expected after the awakening; 0 for none.</summary>
    readonly int[] awakenTarget;
    double awakenGhostUntil;

    /// <param name="explain">A chakra's seal was pressed.</param>
    public ChakraMarks(Wiring wiring, SanctumStage stage, ChakraCard[] cards, Action<ChakraCard> explain)
    {
        this.stage = stage;
        this.cards = cards;
        awakenTarget = new int[cards.Length];
        ring = stage.Layer.Need<ChakraRing>("ck_ring");
        ring.Tints = Array.ConvertAll(cards, static card => card.Tint);
        seals = [.. SealGlyph.Zip(cards, static (glyph, card) => new ChakraSeal(Layout.Need("chakra/seal").CreateOne(), glyph, card.Tint))];
        stage.LaidOut += PlaceSeals;
        foreach (var (seal, card) in seals.Zip(cards))
        {
            stage.Layer.Add(seal.Root);
            wiring.Click(seal.Root, () => explain(card));
        }
    }

    /// <param name="staged">By card, the levels that are on their way.</param>
    public void Expect(int[] staged)
    {
        awakenGhostUntil = Clock.UnscaledTime + GhostSeconds;
        foreach (var (index, levels) in staged.Index())
            if (levels > 0) awakenTarget[index] = cards[index].Level + levels;
    }

    public void ExpectNothing() => Array.Clear(awakenTarget);

    public void Awaken(int chakra, int levels) => seals[chakra].Awaken(levels);

    public void Show(bool on)
    {
        ring.Displayed = on;
        foreach (var seal in seals) seal.Root.Displayed = on;
    }

    public void Tick()
    {
        PlaceSeals();
        ring.Ease();
    }

    void PlaceSeals()
    {
        foreach (var (index, seal) in seals.Index())
        {
            seal.MoveTo(stage.Rig.TryProjectBone(SealBones[index], SealAlong[index], out var point)
                ? stage.Frame.OnStage(point)
                : stage.Frame.AboveTheFloor(SealFallback[index]));
        }
    }

    public void Paint()
    {
        if (Clock.UnscaledTime > awakenGhostUntil) ExpectNothing();
        foreach (var (index, card) in cards.Index())
        {
            ring.Aim(index, card.ShareOf(card.Level), card.ShareOf(Math.Max(awakenTarget[index], card.Level + card.Pending)));
            seals[index].ShowStaged(card.Pending, card.Name);
        }
    }
}
