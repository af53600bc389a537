/*
 * Applies a mixed colour to the current one of eighteen targets, nine on the body and nine on the
 * clothing. OnStarted builds a table that pairs each target's panel with the manager's method for
 * it; toggleUi steps through the table, and Paint calls the current entry. A second position,
 * CurrentBodyPart, is stepped by togglebodyPart and applies to the clothing. Turning and painting
 * need OnStarted to have run, since the table is empty before.
 */
namespace Selvane;

/// <summary>Mixes the colours of a new character one after the other, and dyes its clothes piece by piece.</summary>
public sealed class SelvaneColorPicker : CanvasPart, IDyePicker
{
    /// <summary>The objects that are shown while each colour is mixed.</summary>
    public SceneObject? eyeCanvas, eyebrowCanvas, hairCanvas, beardCanvas, scarCanvas, skinCanvas, bodyartCanvas, stubbleCanvas, mouthCanvas;
    public SceneObject? primaryCanvas, secondaryCanvas, tertiaryCanvas, metalPrimaryCanvas, metalSecondaryCanvas, metalDarkCanvas;
    public SceneObject? leatherPrimaryCanvas, leatherSecondaryCanvas, leatherTertiaryCanvas;
    public CanvasLabel? bodyPartRichText;
    /// <summary>The names of the pieces: of hips, torso, hands, lower legs, upper arms, lower arms and feet.</summary>
    public string[] bodyParts = [];

    (SceneObject? Panel, Action<CharacterSelectionCreationManager, ByteColour> Paint)[] colours = [];
    /// <summary>
    /// An index into colours; -1 until OnStarted shows the first entry.
    /// </summary>
    int currentUI = -1;

    /// <summary>
    /// An index into bodyParts. The clothing entries hand this picker to the manager, so the piece
    /// can be read from here.
    /// </summary>
    public int CurrentBodyPart { get; private set; }

    /// <summary>Turns to the next piece of clothing.</summary>
    public void togglebodyPart()
    {
        // Wraps around: with seven names, 6 is followed by 0. Max keeps the divisor above zero
        // when there are no names, and the index then stays 0.
        CurrentBodyPart = (CurrentBodyPart + 1) % Math.Max(1, bodyParts.Length);
        ShowBodyPart();
    }

    /// <summary>Turns to the next colour.</summary>
    public void toggleUi() => Show((currentUI + 1) % colours.Length);

    public void Paint(Colour colour)
    {
        // Without a manager the colour is dropped. Otherwise the current entry decides which part
        // receives it.
        if (CharacterSelectionCreationManager.Instance is { } manager) colours[currentUI].Paint(manager, ByteColour.From(colour));
    }

    protected override void OnStarted()
    {
        // Filled at the start and not in the field's initialiser, because the entries read the
        // panel fields and some capture this object. The order of the entries is the order in
        // which toggleUi turns.
        colours =
        [
            (eyeCanvas, static (manager, colour) => manager.SwitchEyeColortoColor(colour)),
            (eyebrowCanvas, static (manager, colour) => manager.SwitchEyebrowColortoColor(colour)),
            (hairCanvas, static (manager, colour) => manager.SwitchHairColortoColor(colour)),
            (beardCanvas, static (manager, colour) => manager.SwitchBeardColortoColor(colour)),
            (scarCanvas, static (manager, colour) => manager.SwitchSkinScarColortoColor(colour)),
            (skinCanvas, static (manager, colour) => manager.SwitchSkinColortoColor(colour)),
            (bodyartCanvas, static (manager, colour) => manager.SwitchBodyArtColortoColor(colour)),
            (stubbleCanvas, static (manager, colour) => manager.SwitchStubbleColortoColor(colour)),
            (mouthCanvas, static (manager, colour) => manager.SwitchMouthColortoColor(colour)),
            (primaryCanvas, (manager, colour) => manager.SwitchPrimaryColortoColor(colour, this)),
            (secondaryCanvas, (manager, colour) => manager.SwitchSecondaryColortoColor(colour, this)),
            (tertiaryCanvas, (manager, colour) => manager.SwitchTertiaryColortoColor(colour, this)),
            (metalPrimaryCanvas, (manager, colour) => manager.SwitchMetalPrimaryColortoColor(colour, this)),
            (metalSecondaryCanvas, (manager, colour) => manager.SwitchMetalSecondaryColortoColor(colour, this)),
            (metalDarkCanvas, (manager, colour) => manager.SwitchMetalDarkColortoColor(colour, this)),
            (leatherPrimaryCanvas, (manager, colour) => manager.SwitchLeatherPrimaryColortoColor(colour, this)),
            (leatherSecondaryCanvas, (manager, colour) => manager.SwitchLeatherSecondaryColortoColor(colour, this)),
            (leatherTertiaryCanvas, (manager, colour) => manager.SwitchLeatherTertiaryColortoColor(colour, this)),
        ];
        ShowBodyPart();
        // Gives currentUI a valid index, which Paint relies on, and hides all panels but the
        // first.
        Show(0);
    }

    void Show(int place)
    {
        currentUI = place;
        // An entry without a panel still has its turn; its colour can be painted while no panel is
        // shown.
        foreach (var (index, colour) in colours.Index()) colour.Panel?.Active = index == place;
    }

    /// <summary>
    /// An index without a name gives an empty label instead of an exception.
    /// </summary>
    void ShowBodyPart() => bodyPartRichText?.Text = bodyParts.ElementAtOrDefault(CurrentBodyPart) ?? "";
}
