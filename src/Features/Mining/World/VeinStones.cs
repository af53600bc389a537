/*
 * Floats a stone with a rune in the chambers that name a place for one, and sets up the warden's
 * figure. BuildStones first destroys what the list holds and then fills it again, so it may be
 * called repeatedly. Stones and runes share that one list, which lets a rebuild remove both.
 * EnsureWarden does nothing while a copy is held. Clear comes when the scene is gone, and leaves
 * the fields ready for the next one.
 */
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The stone that floats in each chamber in the colour of its day, and the warden.</summary>
sealed class VeinStones(MineScene scene)
{
    const float StoneHeight = 4.2f, StoneWidth = 1.2f, StoneFloat = 0.45f, RuneScale = 1;
    const string WardenModelGuid = "7c1e5a90d34b4f6e8a2b60c9e15d73f4";
    const float WardenScale = 1, WardenYaw = 200;
    /// <summary>The size of a library's gem.</summary>
    const float GemWidth = 0.24f, GemHeight = 0.42f;

    static readonly Colour campStone = new(0.93f, 0.74f, 0.36f), campRune = new(0.93f, 0.81f, 0.47f), unreadStone = new(0.3f, 0.85f, 0.7f);

    /// <summary>The stones, with their runes, which hang beside them so as not to share their stretch.</summary>
    readonly List<SceneObject> stones = [];
    /// <summary>
    /// Held from the request on, so it is also set while the figure is still loading; this keeps
    /// EnsureWarden from asking twice.
    /// </summary>
    ContentCopy? warden;

    /// <summary>They have gone with their scene.</summary>
    public void Clear()
    {
        warden?.Release();
        warden = null;
        stones.Clear();
    }

    public void BuildStones()
    {
        // The old stones go before the library is looked for, so without a library none are left
        // standing. A chamber whose stone is Vector3.Zero gets none.
        foreach (var stone in stones) stone.Destroy();
        stones.Clear();
        if (QelMineLibrary.Loaded is not { } library) return;
        foreach (var chamber in Chambers.Values.Where(static chamber => chamber.stone != Vector3.Zero))
            BuildStone(library, chamber, chamber.IsCamp ? null : FamilyOf(FamilyToday(chamber.id)));
    }

    void BuildStone(QelMineLibrary library, Chamber chamber, Family? family)
    {
        // The middle lies 0.45 + 4.2 / 2 = 2.55 above the chamber's point, which leaves 0.45 free
        // below a stone centred there.
        var middle = chamber.stone + Vector3.Up * (StoneFloat + StoneHeight / 2);
        // Without a family, palette 1 is taken. If no gem can be made, the chamber gets no rune
        // either.
        if (library.Gem(family?.palette ?? 1)?.Make(middle, Quaternion.Identity, scene.Root) is not { } stone) return;
        stone.Name = $"Vein Stone {chamber.id}";
        // Stretches the gem to the stone's size: 1.2 / 0.24 = 5 times in width and depth, 4.2 /
        // 0.42 = 10 times in height.
        stone.LocalScale = new(StoneWidth / GemWidth, StoneHeight / GemHeight, StoneWidth / GemWidth);
        stone.Paint(library.stoneCrystal ?? (chamber.IsCamp ? library.stoneMat : null));
        if (library.stoneCrystal is not null) stone.Crystal(TintOf(family, without: campStone, unread: unreadStone));
        stone.Add<QelMineBob>(static bob => (bob.spin, bob.amp) = (12, 0.18f));
        stones.Add(stone);
        AddRune(library, chamber, middle, TintOf(family, without: campRune, unread: Colour.White));
    }

    static Colour TintOf(Family? family, Colour without, Colour unread) =>
        family is null ? without : Colour.TryParse(family.tint, out var tint) ? tint : unread;

    void AddRune(QelMineLibrary library, Chamber chamber, Vector3 middle, Colour tint)
    {
        if (library.stoneRune is not { } template) return;
        var rune = new SceneObject($"Rune {chamber.id}", scene.Root) { Position = middle };
        // The holder is made first, as the effect needs a parent, and so must be destroyed again
        // when the template brings no effect.
        if (template.Make(middle, Quaternion.Identity, rune).Get<OndaraFxEffect>() is not { } effect)
        {
            rune.Destroy();
            return;
        }
        // All copies of a template share one definition.
        effect.definition = effect.definition?.Tinted(tint);
        effect.autoDestroy = false;
        effect.unitScale = RuneScale * 0.1f;
        effect.Play(rune, rig: null, effectSocket: "", loopOverride: true);
        stones.Add(rune);
    }

    public void EnsureWarden()
    {
        if (!QelMineWorld.ShowWarden || warden is not null || QelMineLibrary.Loaded is null) return;
        warden = new(new(WardenModelGuid), scene.Root!, copy =>
        {
            // A copy without a result has failed, and forgetting it lets the next EnsureWarden try
            // again. The comparison keeps a late answer for a released copy from wiping out its
            // successor.
            if (copy.Result is { } figure) Pose(figure);
            else if (copy == warden) warden = null;
        });

        static void Pose(SceneObject figure)
        {
            figure.Name = "Warden Riviza";
            figure.LocalScale = Vector3.One * WardenScale;
            figure.SetPlace(WardenPos, Quaternion.About(Vector3.Up, WardenYaw));
            if (figure.GetInChildren<VATPlayer>() is { } player && !player.Play("STD", loopClip: true)) player.Play("IDL", loopClip: true);
        }
    }
}
