using Selvane;
using static Qel.QelNum;

namespace Qel;

/// <summary>One chakra: its level, the levels that are staged on it, and the card that shows both.</summary>
sealed class ChakraCard
{
    /// <summary>The texts of the chakras, by their skills' names in small letters.</summary>
    static readonly Dictionary<string, (string Description, string Recommendation)> Copy = new()
    {
        ["muscle"] = ("Muscle — the strength behind every blade, axe, spear and mace; a quarter of your defense.",
            "For Banar, Satya, Nakayuda, Ziroz and Druka."),
        ["nerve"] = ("Nerves — Accuracy and Evasion for everyone; the edge of the bow and the dagger.", "For Vuded (Accuracy & Evasion)"),
        ["heart"] = ("Heart — the vessel of life: max HP, and TP for all but the Deva-born.", "For everyone."),
        ["mental"] = ("Mental — skill damage, the four resistances, and TP for Deva and Garuda.", "For Abikara and Samabat."),
    };

    public ChakraCard(int skillId, Colour tint, Element root)
    {
        SkillId = skillId;
        Tint = tint;
        Root = root;
        Info = root.Need("info");
        Minus = root.Need("minus");
        Plus = root.Need("plus");
        StepField = root.Need<TextField>("count");
        root.Need("fill").Style.BackgroundColour = root.Need("preview").Style.BackgroundColour = tint;
        root.Need("pending").Style.Colour = tint;
        QelHudFx.AttachOutlineGlow(root, () => Light(staged: 1, awakened: 0.35f, asleep: 0), reach: 10);
        QelHudFx.AttachFrameSweep(root, () => Light(staged: 1, awakened: 0.6f, asleep: 0.22f));
    }

    public int SkillId { get; }
    public Colour Tint { get; }
    public Element Root { get; }
    public Element Info { get; }
    public Element Minus { get; }
    public Element Plus { get; }
    public TextField StepField { get; }

    /// <summary>The player's skill as it was at the last repaint; null while the server has not named it.</summary>
    public Skill? Cached { get; set; }
    /// <summary>Levels that are staged, or sent and not yet reported.</summary>
    public int Pending { get; set; }

    public int Level => Cached?.currentLevel ?? 0;
    /// <summary>The levels that it can still gain.</summary>
    public int Room => Math.Max(0, (Cached?.maximumLevel ?? 0) - Level);
    /// <summary>In talent points a level.</summary>
    public int Cost => Math.Max(1, Cached?.pcost ?? 1);
    public string Key => Cached?.skillname.ToLowerInvariant() ?? "";
    public string Name => Cached?.skillname.ToUpperInvariant() ?? "";
    public (string Description, string Recommendation) Texts => Copy.GetValueOrDefault(Key, ("", ""));

    int Highest => Math.Max(1, Cached?.maximumLevel ?? 1);

    /// <summary>How far a level is on the way to the highest, from 0 to 1.</summary>
    public float ShareOf(int level) => Maths.Clamp01((float)level / Highest);

    public void Paint(int availablePoints)
    {
        var isLit = Level > 0 || Pending > 0;
        Root.Classes.Set("ckc--on", isLit);
        Root.Style.BorderColour = Tint.WithAlpha(isLit ? 0.55f : 0.26f);
        Root.Need("chakra-accent").Style.BackgroundColour = Tint.WithAlpha(isLit ? 1 : 0.3f);

        Root.Need<Label>("name").Text = Cached is null ? "-" : RichText.Escape(Name);
        Root.Need<Label>("fraction").Text = Cached is null ? "" : $"{N(Level)} / {N(Highest)}";
        Root.Need<Label>("pending").Text = Cached is null || Pending < 1 ? "" : $"+{N(Pending)}";
        Root.Need<Label>("recommendation").Text = Texts.Recommendation;
        if (!StepField.HasFocus) ShowCount();

        var reached = ShareOf(Level);
        var preview = Root.Need("preview");
        Root.Need("fill").Style.Width = preview.Style.Left = Length.Percent(100 * reached);
        preview.Style.Width = Length.Percent(100 * (ShareOf(Level + Pending) - reached));

        Plus.Classes.Set("ckc__step--dead", availablePoints < Cost || Pending >= Room);
        Minus.Classes.Set("ckc__step--dead", Pending < 1);
    }

    public void ShowCount() => StepField.SetSilently($"{Pending}");

    Colour Light(float staged, float awakened, float asleep) => Tint.WithAlpha(Pending > 0 ? staged : Level > 0 ? awakened : asleep);
}
