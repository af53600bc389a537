/*
 * Holds the state of one weapon's glow and decides whether it shows. Apply fills in the facts
 * about weapon and wearer, and Refresh turns them into a row, drops shells of another look, builds
 * missing ones and switches them. Enabled glows stand in the static Live list, through which the
 * budgeter and the settings reach them.
 */
using Selvane;

namespace Qel;

/// <summary>The light around an enchanted weapon. Its shells are built when they are first wanted, and from then on only switched.</summary>
public sealed partial class QelWeaponGlow : Component
{
    public const string PropHide = "qelGlowHide";

    static readonly List<QelWeaponGlow> Live = [];

    SelvaneNode? node;
    QelCharacterLOD? lod;
    /// <summary>
    /// No row and tier give a key of -1, so the first Refresh always takes the look as changed.
    /// </summary>
    int level, patron, matKey = -1;
    bool premium, mine, ownerHides, hiddenByStealth, inBudget = true;

    /// <summary>Its look; 0 for none.</summary>
    public int rowId { get; private set; }

    public bool AnyShellShown => shells.Exists(static shell => shell.Object is { Destroyed: false, Active: true });

    /// <summary>
    /// Zero without a live node, so such a weapon counts as visible. Anything above 0 hides the
    /// glow, while the trail goes only at 1.
    /// </summary>
    public static int StealthOf(SelvaneNode? node) => node.Live()?.FindProperty("stealth").ToInt() ?? 0;

    public static bool OwnerHides(SelvaneNode? node, bool mine) => !mine && node.Live()?.FindProperty(PropHide).ToInt() == 1;

    public static bool InSanctuary() => QelSafeClient.Player?.SceneObject.Live()?.Get<CombatVisualController>() is { isInSanctuary: true };

    /// <summary>
    /// Can be called again for the same weapon, whose component is reused. The fields have to be
    /// set before Refresh, which reads them. inBudget is left alone: a new glow may show until the
    /// next ranking.
    /// </summary>
    public static QelWeaponGlow Apply(SceneObject weapon, int level, bool premium, bool mine, int patron, SelvaneNode? node)
    {
        var glow = weapon.GetOrAdd<QelWeaponGlow>();
        glow.node = node;
        glow.mine = mine;
        glow.patron = Math.Clamp(patron, QelPatronState.None, QelPatronState.Vvip);
        glow.level = Math.Max(0, level);
        glow.premium = premium;
        glow.ownerHides = OwnerHides(node, mine);
        glow.hiddenByStealth = StealthOf(node) > 0;
        glow.lod = weapon.GetInParents<QelCharacterLOD>();
        Budgeter.Ensure();
        glow.Refresh();
        return glow;
    }

    public void Refresh()
    {
        rowId = QelWeaponGlowTable.IdFor(level, premium);
        // The shells wear the material of the old key, so another row or tier needs new ones.
        if (matKey != KeyOf(rowId, patron)) Clear();
        matKey = KeyOf(rowId, patron);

        var want = Wanted();
        if (want && shells.Count == 0) Build();
        // A source's own visibility is only looked at here, so a shell follows a hidden mesh at
        // the next Refresh, not at once.
        foreach (var shell in shells) shell.Object.Live()?.Active = want && shell.SourceOn;
    }

    /// <summary>
    /// The player's own glow passes the budget and the owner's wish, but stealth, town and crowd
    /// hiding apply to it too.
    /// </summary>
    bool Wanted() =>
        rowId != QelWeaponGlowTable.NoGlow
        && Current switch { Mode.All => !ownerHides, Mode.Mine => mine, _ => false }
        && !(HideInSanctuary && InSanctuary())
        && (mine || inBudget)
        && lod.Live() is not { CrowdHidden: true }
        && !hiddenByStealth;

    protected override void OnEnabled()
    {
        Live.Add(this);
        CombatVisualController.OnZoneStateChanged += OnZone;
        // A skin that was put aside has missed whatever happened meanwhile.
        Refresh();
    }

    /// <summary>
    /// The shells are kept for the next time. Leaving the static event matters, as it would go on
    /// calling this glow and keep it in memory.
    /// </summary>
    protected override void OnDisabled()
    {
        Live.Remove(this);
        CombatVisualController.OnZoneStateChanged -= OnZone;
    }

    protected override void OnDestroyed() => Clear();

    /// <summary>
    /// The argument is not needed, since Wanted asks for the player's zone itself.
    /// </summary>
    void OnZone(bool isOutside) => Refresh();
}
