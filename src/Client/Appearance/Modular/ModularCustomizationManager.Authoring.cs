namespace Brightfen.Selvane;

// What a template may carry for the tools that it was made with. The game keeps these values and acts on none of them.
public sealed partial class ModularCustomizationManager
{
    public string currentTab = "";
    public int toolbarTop, toolbarMiddle, toolbarBottom, toolbarSubBottom;

    public int defaultCharacterAge = 18;
    public SceneObject? defaultHips;
    public List<Material?> headMatList = [];

    /// <summary>The engine can draw every material many times at once, so there is nothing to switch.</summary>
    public bool enableInstancing;

    public string DiffuseColorName = "_DiffuseColor", ColorName = "_Color";
    public string upperlegSlot = "", rootSlot = "", headCoveringSlot = "";
    public List<string> slots = [];

    public string hairDirectory = "_Customizer_Male_Hair", FhairDirectory = "_Customizer_Female_Hair";
    public string beardDirectory = "_Customizer_Male_Beards", fbeardDirectory = "_Customizer_Female_Beards";
    public string eyebrowDirectory = "_Customizer_Male_Eyebrows", feyebrowDirectory = "_Customizer_Female_Eyebrows";

    public string defaultMouthColorName = "", defaultEyeColorName = "", defaultEarName = "", defaultTuskName = "";
    public string defaultFemaleMouthName = "", defaultFemaleEyeName = "", defaultFemaleEarName = "", defaultFemaleTuskName = "";

    public ByteColour defaultPrimaryColor = new(62, 107, 158);
    public ByteColour defaultSecondaryColor = new(209, 164, 76);
    public ByteColour defaultTertiaryColor = new(95, 84, 71);
    public ByteColour defaultLeatherPrimaryColor = new(72, 53, 42);
    public ByteColour defaultLeatherSecondaryColor = new(95, 84, 71);
    public ByteColour defaultLeatherTertiaryColor = new(95, 84, 71);
    public ByteColour defaultMetalPrimaryColor = new(152, 156, 160);
    public ByteColour defaultMetalSecondaryColor = new(35, 148, 193);
    public ByteColour defaultMetalDarkColor = new(45, 50, 55);
}

/// <summary>A named group of part models.</summary>
#pragma warning disable CS8981 // Templates know it by this name.
public sealed class part
#pragma warning restore CS8981
{
    public string Name = "";
    public List<SceneObject> parts = [];
}
