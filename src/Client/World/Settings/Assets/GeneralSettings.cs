namespace Selvane;

/// <summary>The designers' settings for the whole game. <see cref="SelvaneSettings"/> takes them over, and everybody finds them there.</summary>
public class GeneralSettings : Component
{
    /// <summary>The player's own settings, and until there are any those of a new player.</summary>
    public SelvaneAllSettings settings = new();
    /// <summary>Keeps the player's settings in a file of their own instead of among the preferences.</summary>
    public bool saveInFile = true;

    /// <summary>In seconds.</summary>
    public double maxTimeBetweenDoubleTap = 0.2;
    public Key openGameSettingsKey = Key.Escape;
    public bool useSameKeyForBarMenuFromGameSetting;
    public Key openToolBarMenuKey;
    public bool dragJoystickStopAutoAttack;
    /// <summary>How many quests a character can follow at once.</summary>
    public int questPrevLimit = 4;

    public List<QmAdminPanelSettings> _adminLocationSettings = [];
    public List<QmAdminRestart> _adminRestartSettings = [];
    public List<SelvaneQualitySetingsDefault> _defaultQualitySettings = [];

    public Layout? UISlotInventoryItemDocument, UISlotActionBarItemDocument, UISlotBagItemDocument, UIActivatableDocument;
    public Template? actionBarPrefab, inventoryItemPrefab, abilitySlotPrefab;
    public Picture? expIcon, defaultBagIcon, defaultItemIcon;
    public Colour effectQualityColor = Colour.White;
    public Colour abilityQualityColor = Colour.White;
    /// <summary>From the lowest quality, 1, on.</summary>
    public List<Colour> itemQualityColor = [];
    /// <summary>On a slot that takes the dragged item, and on one that refuses it.</summary>
    public Colour itemDropColorTrue = new(0, 0, 1), itemDropColorFalse = new(1, 0, 0);

    // The plates with names over characters.
    public bool visibleMobsName = true, visibleShopMessageOnSelf = true, visibleOid, showLevelWithName;
    public string? mobNameFont;
    public Vector3 mobNamePosition = new(0, 0.5f, 0);
    public int mobNameFontSize = 2;
    public Colour mobNameDefaultColor = Colour.White;
    public Colour mobNameNeutralColor = new(1, 0.92156863f, 0.015686275f);
    public Colour mobNameEnemyColor = new(1, 0, 0);
    public Colour mobNameFriendlyColor = new(0, 1, 0);
    public Colour mobNamePvpAttackedColor = new(1, 0, 1);
    public Colour mobNamePvpFullColor = new(1, 0, 1);
    /// <summary>4098 is the middle of the lower edge.</summary>
    public int mobNameAlignment = 4098;
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 mobNameMargin = new(7, 2, 7, 2);
    public float mobNameOutlineWidth = 0.2f;

    // The signs over people who have something to offer.
    public string questNewText = "!", questConcludableText = "*", questProgressText = "?", shopText = "Names", bankText = "bank";
    public int npcInfoTextSize = 10;
    public Colour npcInfoTextColor = Colour.White;
    public Vector3 npcInfoTextPosition = new(0, 0.5f, 0);
    /// <summary>Where the pictures that these signs name are found.</summary>
    public string npcInfoSpriteAsset = "";

    public List<RaceAvatar> races = [];
    public QmMiniMapSettings minimapSettings = new();

    /// <summary>The template from which characters are put together.</summary>
    public Template? customisationRootTemplate;
    /// <summary>The stage on which the character windows show people.</summary>
    public Template? wardrobeRootTemplate;
    public Template? sceneLoaderPrefab;
}
