namespace Qel;

// How the owner wants the figure. Sizes and places on the picture are set where it is framed.
public sealed partial class QelSanctumStageRig
{
    public int stageLayer = Layers.Stage;
    /// <summary>Degrees about the vertical; 180 would look straight down the stage.</summary>
    public float cloneYaw = 170;

    /// <summary>The owner's clips; without them the character's own are taken.</summary>
    public Clip? devaSit, devaSitDown, devaStandup;

    public bool playSitDownTransition;
    public float sitDownSpeed = 3.1f, sitCrossFade = 0.16f;

    /// <summary>The share by which the light swells and sinks, and the seconds of one breath.</summary>
    public float idleLightBreathe = 0.11f, idleLightPeriod = 5.5f;

    /// <summary>The seconds in which a flash rises and falls, and how many times the usual light it adds.</summary>
    public float pulseAttack = 0.09f, pulseDecay = 1, pulseIntensityGain = 2.1f;

    public Colour highlightTint = new(1, 0.87f, 0.55f);
    public float highlightSeconds = 1.1f, highlightStrength = 0.55f;

    /// <summary>A slot with one of these words in its name is always cleared: "Main Hand" is, although hands are kept.</summary>
    public List<string> denySlotKeywords =
    [
        "mainhand", "main_hand", "offhand", "off_hand", "weapon", "shield", "wing", "bow", "arrow", "quiver", "cloak", "cape", "back", "rest",
    ];

    /// <summary>A slot with none of these is cleared too.</summary>
    public List<string> keepSlotKeywords =
    [
        "helmet", "head", "chest", "torso", "body", "shirt", "pants", "legs", "gloves", "hand", "greaves", "feet", "boot", "belt", "waist",
        "wig", "hair", "face", "avatar", "mask", "hat", "glass", "armor", "costume",
    ];

    public bool hideWeapons = true;

    /// <summary>Words in the name of a model, or of what it hangs on, that give it away as a weapon.</summary>
    public List<string> weaponNameKeywords =
    [
        "weapon", "mainhand", "main_hand", "offhand", "off_hand", "sword", "blade", "axe", "mace", "staff", "spear", "bow", "arrow", "quiver",
        "shield", "dagger", "katar", "glaive", "halberd", "scythe", "hammer", "wand", "trident", "knuckle", "claw_weapon", "sheath", "scabbard",
    ];
}
