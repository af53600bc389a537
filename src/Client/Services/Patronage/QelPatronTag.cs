namespace Qel;

/// <summary>The mark before a patron's name: a word, a plate among letters, or a chip beside a label. The name itself is never tinted.</summary>
public static partial class QelPatronTag
{
    public const int None = QelPatronState.None, Vip = QelPatronState.Vip, Vvip = QelPatronState.Vvip;

    const string BedSpriteAsset = "QelPatronTag";
    const string RichVip = "<b><color=#F0CC80>VIP</color></b>", RichVvip = "<b><color=#FCDC92>VVIP</color></b>";

    /// <summary>Chips gleam only while both are on.</summary>
    public static bool Animated { get; set; } = true;
    public static bool AnimateChips { get; set; } = true;

    public static string Word(int tier) => tier switch { >= Vvip => "VVIP", Vip => "VIP", _ => "" };
    public static string Rich(int tier) => tier switch { >= Vvip => RichVvip, Vip => RichVip, _ => "" };
    public static string SpriteName(int tier) => tier >= Vvip ? "a_vvip" : "a_vip";

    /// <summary>Markup, in which the name can do no harm.</summary>
    public static string Prefixed(int tier, string? name, string sep) => (tier > None ? Rich(tier) + sep : "") + RichText.Escape(name ?? "");

    /// <summary>The plate as a picture among letters.</summary>
    /// <param name="seed">The character's id: neighbours get different tints.</param>
    public static string RichPlated(int tier, long seed = 0) =>
        tier < Vip ? "" : Animated ? PlatedAnim(tier, (int)((seed ^ seed >> 7 ^ seed >> 17) & 7)) : Plated(tier);

    static string Plated(int tier) => $"<sprite=\"{BedSpriteAsset}\" name=\"{SpriteName(tier)}\">";

    static string PlatedAnim(int tier, int bucket) => $"<sprite=\"{BedSpriteAsset}\" name=\"{SpriteName(tier)}_f00\" color=#FFFF{255 - bucket:X2}>";
}
