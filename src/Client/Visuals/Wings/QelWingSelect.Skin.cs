using Selvane;

namespace Qel;

// The golden wings that the highest patrons may wear in place of the usual ones.
public static partial class QelWingSelect
{
    /// <summary>Takes the skin's aura along when the skin goes.</summary>
    public sealed class Owned : Component
    {
        public SceneObject? partner;

        protected override void OnDestroyed() => partner.Live()?.Destroy();
    }

    public const string SkinName = "FX_wingskin", SkinAuraFx = "PFX_MSP2B";
    const string SkinAddress = "QEL/Wings/WingSkinE", SkinSocket = "Wings", SkinBoneFallback = "Wing", RecolorPrefix = "WingsRecolorize";
    const float RetryAfterSeconds = 60;

    static readonly string[] WingCoords =
    [
        "000_Wings_NoRidez", "000_Wings_Ridez", "ASU_WINGS", "ASU_WINGS_NoRidez", "Yak_Wings", "YAK_WINGS2", "YAK_WINGS2nd",
        "YAK_WINGS_TARGET", "PermaWings",
    ];

    static ContentLoad<Template>? skinHandle;
    static double skinFailedAt = double.NegativeInfinity;

    public static bool SkinReady => skinHandle?.Result is not null;

    public static bool IsSkinInstance(SceneObject? thing) => thing.Live()?.Name == SkinName;

    public static bool SkinOn(SceneObject? character) => character.Live()?.Get<SelvaneNode>() switch
    {
        null => false,
        { Oid: not 0 } node when node.Oid == QelSafeClient.PlayerOid => QelWingSkin.Wanted && QelWingSkin.Allowed,
        var node => QelPatronState.TierOf(node) == QelPatronState.Vvip && node.FindProperty(QelWingSkin.Prop).ToInt() == 1,
    };

    /// <summary>Whether an effect of this name shows wings.</summary>
    public static bool IsWingCoord(string? name) => name?.Replace("(Clone)", "").Trim() is { } plain
        && (WingCoords.Contains(plain, StringComparer.OrdinalIgnoreCase) || plain.StartsWith(RecolorPrefix, StringComparison.OrdinalIgnoreCase));

    public static void Preload()
    {
        if (skinHandle is not null || Clock.UnscaledTime - skinFailedAt < RetryAfterSeconds) return;
        skinHandle = Bundles.Load<Template>(SkinAddress);
        skinHandle.Completed += TakeSkin;
    }

    /// <summary>Null when the character wears none, or it has not been downloaded yet: the usual wings are shown then.</summary>
    /// <param name="seconds">With 0 it stays until it is destroyed.</param>
    public static SceneObject? TrySpawnSkin(SceneObject character, float seconds)
    {
        if (!ShowsSkin(character)) return null;
        var skin = skinHandle!.Result!.Make(SocketOf(character));
        skin.Name = SkinName;
        if (seconds > 0) skin.DestroyAfter(seconds);
        try
        {
            if (character.Get<OndaraSkillCaster>()?.PlayWingAura(SkinAuraFx, seconds) is { } aura) skin.Add<Owned>().partner = aura;
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} skin aura", failure);
        }
        return skin;
    }

    static SceneObject SocketOf(SceneObject character) =>
        character.Get<SelvaneMobAppearance>()?.GetSocketTransformOrNull(SkinSocket) ?? character.FindFirst(SkinBoneFallback) ?? character;

    /// <summary>Asks for the skin when only that is missing.</summary>
    static bool ShowsSkin(SceneObject character)
    {
        if (!SkinOn(character)) return false;
        Preload();
        return SkinReady;
    }

    static void TakeSkin(ContentLoad load)
    {
        if (SkinReady)
        {
            Log.Info($"{Tag} skin '{SkinAddress}' loaded");
            Changed();
            return;
        }
        Log.Warning($"{Tag} skin '{SkinAddress}' did not load: {load.Error?.Message}");
        skinHandle = null;
        skinFailedAt = Clock.UnscaledTime;
        load.Release();
    }
}
