/*
 * Adds pages of sliders and colour rows to the creation window and applies their values to the
 * modular body of the figure. registerUI makes the controls from customizer; each selection of a
 * portrait then fits them to the current body and gives them the last choice or a random one. The
 * controls answer through their events, and it is those handlers that store the choice and change
 * the body. PropertyName carries the name of the enum value, which is parsed back wherever the
 * part or the kind of colour is needed.
 */
using Brightfen.Selvane;

namespace Selvane;

/// <summary>The same for bodies that are made of parts: on pages of sliders and colours each part can be changed.</summary>
public sealed class UISelvaneCharacterCreationManagerNonAvatar : UISelvaneCharacterCreationManager
{
    public Layout? shapeSliderPrefab = Layout.Need("framework/customizer-slider");
    public Layout? shapeColorPrefab = Layout.Need("framework/customizer-colour");
    /// <summary>
    /// Has to be set before registerUI, which makes the tabs and controls from it once.
    /// </summary>
    public CustomizerPanel[] customizer = [];
    /// <summary>The first page shows all of the body, any other the head.</summary>
    public bool autoZoomBodyTab = true, autoZoomHeadTab = true;

    readonly List<UICustomizerSliderPropertyController> listofCustomizerSliders = [];
    readonly List<UICustomizerColorPropertyController> listofCustomizerColors = [];
    /// <summary>The last choices, for the next figure. A part that is missing here is drawn by chance, and so is a colour.</summary>
    readonly Dictionary<CustomizerBodyPartEnum, int> lastParts = Enum.GetValues<CustomizerBodyPartEnum>().ToDictionary(part => part, _ => 0);
    /// <summary>
    /// Show clears the parts but not these, so a chosen colour is still there when the window opens
    /// again.
    /// </summary>
    readonly Dictionary<CustomizerColorTypeEnum, Colour> lastColours = [];

    protected override bool registerUI()
    {
        // The base call comes first because it is what finds uiCustomizerPanel. Without that panel
        // the registration fails.
        if (!base.registerUI() || uiCustomizerPanel is not { } tabs) return false;
        tabs.ContentWithScroll = true;
        // The names travel as one text, so a PanelName must not hold a comma. The buttons follow
        // the order of customizer, whose index serves as the page for AddItem below.
        tabs.CreateButtons(string.Join(',', customizer.Select(panel => panel.PanelName)));
        foreach (var (place, panel) in customizer.Index())
            foreach (var item in panel.items ?? []) tabs.AddItem(MakeControl(item), place);
        tabs.OnItemIndexChanged += OnPanelChanged;
        Wiring.AtEnd(() => tabs.OnItemIndexChanged -= OnPanelChanged);
        return true;
    }

    Element MakeControl(CustomizerItem item)
    {
        var isSlider = item.ItemType == CustomizerItemTypeEnum.Slider;
        var root = (isSlider ? shapeSliderPrefab : shapeColorPrefab)!.CreateOne();
        if (isSlider)
        {
            var slider = First<UICustomizerSliderPropertyController>(root);
            slider.SetDisplayName(item.DisplayName);
            // Stored as the name of the enum value, such as "Hair", and read back with
            // Enum.TryParse in the handlers.
            slider.SetPropertyName($"{item.BodyPart}");
            slider.UpdateData();
            slider.OnValueChanged += OnSliderValueChanged;
            listofCustomizerSliders.Add(slider);
        }
        else
        {
            var colours = First<UICustomizerColorPropertyController>(root);
            colours.SetDisplayName(item.DisplayName);
            colours.SetPropertyName($"{item.ColorType}");
            colours.UpdateData();
            colours.OnSelectedColorChanged += OnSelectedColorChanged;
            listofCustomizerColors.Add(colours);
        }
        return root;
    }

    /// <summary>
    /// The control may be the root of the layout or lie anywhere below it. A layout without one
    /// throws here.
    /// </summary>
    static T First<T>(Element root) where T : Element => root.Descendants.Prepend(root).OfType<T>().First();

    protected override bool unregisterUI()
    {
        if (!base.unregisterUI()) return false;
        // registerUI fills both lists again, so controls left in them would be updated along with
        // the new ones.
        listofCustomizerSliders.Clear();
        listofCustomizerColors.Clear();
        return true;
    }

    public override void Show()
    {
        base.Show();
        // base.Show has already run the sliders with the entries held until now. Clearing them
        // afterwards makes the next selection draw the parts by chance.
        lastParts.Clear();
        if (customizer.Length > 0) uiCustomizerPanel?.SelectPanel(0);
    }

    protected override void SelectAvatarSlot(int position)
    {
        // The base call shows the figure for the new choice, so it has to come before the controls
        // are fitted to its body.
        base.SelectAvatarSlot(position);
        UpdateDataModularCharacterControllers();
    }

    public void UpdateDataModularCharacterControllers()
    {
        // One line in the log says what is missing for all of them.
        if (Body is null) return;
        foreach (var slider in listofCustomizerSliders) updateDataModularCharacterSlider(slider);
        foreach (var colours in listofCustomizerColors) updateDataModularCharacterColor(colours);
    }

    /// <summary>A part of which the body has no choice has no slider.</summary>
    void updateDataModularCharacterSlider(UICustomizerSliderPropertyController slider)
    {
        if (Body is not { } body || !Enum.TryParse(slider.PropertyName, out CustomizerBodyPartEnum part)) return;
        // With a single model there is nothing to choose. The hidden slider reports nothing, so
        // lastParts keeps its entry for a later body that has more.
        if (BodyControls.Models(body, part) is not { Count: > 1 } models)
        {
            slider.Displayed = false;
            return;
        }
        slider.Displayed = true;
        // Values are places in the list of models: five models give 0 to 4.
        slider.SetRange(0, models.Count - 1);
        slider.UpdateData();
        // A remembered 6 on a body with four models becomes 3. The notification dresses the body
        // and also stores the 3, so the 6 is forgotten.
        if (lastParts.TryGetValue(part, out var last)) slider.SetValue(Math.Min(last, models.Count - 1), notify: true);
        else slider.SetRandomValue();
    }

    void OnSliderValueChanged(int value, string property)
    {
        if (Body is not { } body || !Enum.TryParse(property, out CustomizerBodyPartEnum part)) return;
        lastParts[part] = value;
        BodyControls.Wear(body, part, value);
    }

    void updateDataModularCharacterColor(UICustomizerColorPropertyController colours)
    {
        if (Body is not { } body || !Enum.TryParse(colours.PropertyName, out CustomizerColorTypeEnum kind)) return;
        // Without a palette from the body the row keeps the colours it has.
        if (BodyControls.Palette(body, kind) is { } palette)
        {
            colours.SetColorsList(palette);
            colours.UpdateData();
        }
        // A remembered colour is applied even if the new palette lacks it; no swatch is marked
        // then.
        if (lastColours.TryGetValue(kind, out var last)) colours.SetColor(last, notify: true);
        else colours.SetRandomColor();
    }

    void OnSelectedColorChanged(Colour colour, string property)
    {
        if (Body is not { } body || !Enum.TryParse(property, out CustomizerColorTypeEnum kind)) return;
        lastColours[kind] = colour;
        BodyControls.Dye(body, kind, ByteColour.From(colour));
    }

    void OnPanelChanged(int index)
    {
        // Index 0 is the page for the whole body, and each flag switches off only its own zoom.
        if (index == 0 && autoZoomBodyTab) Selection?.ZoomBody();
        if (index > 0 && autoZoomHeadTab) Selection?.ZoomHead();
    }

    protected override void GetCharacterParamsForCreation(Dictionary<string, EncodedValue> wishes, SceneObject model)
    {
        // The base call adds the hair, and the parts and colours of the body follow.
        base.GetCharacterParamsForCreation(wishes, model);
        NewCharacter.AddBody(wishes, model);
    }

    /// <summary>The body that parts and colours change.</summary>
    static ModularCustomizationManager? Body
    {
        // Looked up at each use and not kept, since another choice can bring another figure. A
        // missing selection window gives null without a warning, while a missing model or
        // component is logged.
        get
        {
            if (Selection is not { } selection) return null;
            if (selection.CharacterModel is not { } model)
            {
                SelvaneLogger.LogWarning("Character model is null");
                return null;
            }
            var body = model.Get<ModularCustomizationManager>();
            if (body is null) SelvaneLogger.LogWarning("Character model does not have ModularCustomizationManager script");
            return body;
        }
    }
}
