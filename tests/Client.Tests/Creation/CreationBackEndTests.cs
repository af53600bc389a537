/*
 * Checks character creation below the screen: the choices that the manager holds, the definitions
 * that the realm offers, and the sliders, colour panels and hair sets that change the preview
 * body. Slider and ColourPanel stand in for the interface's controls; they record what the manager
 * sends them and raise events as a player would. CreationVisit supplies a hall with creation
 * already open, while HallVisit leaves the opening to the test.
 */
using Selvane;

namespace Tests.Creation;

public class CreationBackEndTests
{
    sealed class Slider(string key) : ICreationSlider
    {
        public string dna => key;
        public string Label => "";
        public string morphObjName => "";
        /// <summary>
        /// Stays null until SetRange is called, which shows whether the manager ever matched this
        /// slider to a part of the body.
        /// </summary>
        public float? Highest { get; private set; }
        public float Value { get; private set; }

        public event Action<float>? Changed;

        public void SetRange(float lowest, float highest) => Highest = highest;
        public void Show(float value) => Value = value;

        /// <summary>
        /// Plays the player's part: the value changes before the event is raised. Show, which the
        /// manager calls, raises no event and so cannot echo back.
        /// </summary>
        public void Move(float to)
        {
            Value = to;
            Changed?.Invoke(to);
        }
    }

    sealed class ColourPanel(string key) : ICreationColourPanel
    {
        public string dna => key;
        public IReadOnlyList<ByteColour> Swatches { get; private set; } = [];

        public event Action<Colour>? Picked;

        public void ShowInPicker(Colour colour) { }
        public void ShowSwatches(IReadOnlyList<ByteColour> palette) => Swatches = palette;
        public void Pick(Colour colour) => Picked?.Invoke(colour);
    }

    [Fact]
    public void A_class_stays_where_the_new_race_offers_it_and_every_start_is_with_the_first_race() => CreationVisit.With([], creation =>
    {
        var manager = creation.Hall.Manager;
        (int, int, int) Choice() => (manager.CurrentRaceId, manager.CurrentAspectId, manager.CurrentGenderId);

        manager.SetCharacterClass(8);
        manager.SetCharacterGender(1);
        manager.SetCharacterRace(6);
        // Race 6 also offers class 8, so class and gender stay. Race 2 does not, and both are
        // replaced by values of its own.
        Assert.Equal((6, 8, 1), Choice());
        manager.SetCharacterRace(2);
        Assert.Equal((2, 2, 458), Choice());
        manager.StartCharacterCreation();
        Assert.Equal((1, 1, 0), Choice());
        return Task.CompletedTask;
    });

    [Fact]
    public void Every_body_that_the_realm_offers_is_one_that_the_game_has() => HallVisit.With([], _ =>
    {
        var races = SelvanePrefabManager.Instance!.GetRaceData().Values;
        Assert.Equal(8, races.Count);
        Assert.All(races.SelectMany(race => race.classList.Values), path =>
        {
            Assert.NotNull(Qel.QelJobIcons.Get(path.name));
            Assert.All(path.genderList.Values, gender => Assert.NotNull(Resources.Load<Template>(gender.prefab)));
        });
        return Task.CompletedTask;
    });

    [Fact]
    public void Sliders_and_colour_panels_fit_each_new_preview_and_change_it() => HallVisit.With([], async hall =>
    {
        var manager = hall.Manager;
        var creation = new CreationVisit(hall);
        Slider[] sliders = [new("Torso"), new("torso"), new("Face"), new("Helmet")];
        var hair = new ColourPanel("HairColor");
        // Registered before the preview exists, so that opening creation has to fit the controls
        // to the new body.
        foreach (var slider in sliders) manager.RegisterModularCharacterSlider(slider);
        manager.RegisterModularCharacterPicker(hair);
        await creation.Open();
        var body = creation.Preview;
        // Keys are matched by case: "torso" gets no range and remains null, and moving it below
        // changes nothing.
        Assert.Equal([4, null, 0, 1], sliders.Select(slider => slider.Highest));
        Assert.Equal(body.hairColors, hair.Swatches);

        // The value is cut down to a whole index, not rounded: 3.7 picks model 3.
        sliders[0].Move(3.7f);
        sliders[1].Move(0);
        Assert.Equal([body.torsoModels[3]], body.ActiveTorso!);

        var (red, blue) = (new ByteColour(200, 0, 0), new ByteColour(0, 0, 200));
        hair.Pick(red);
        manager.ModularCharacterSetColor("HairColor", blue);
        // Picking from the panel colours hair, beard and eyebrows together, whereas the direct
        // call colours the hair alone. Blue therefore replaces red only there.
        Assert.Equal((blue, red, red), (body.ActiveHairColor, body.ActiveBeardColor, body.ActiveEyebrowColor));

        manager.SetCharacterGender(1);
        // The change of gender builds another preview, so it is read afresh here; body still
        // refers to the former one.
        Assert.Equal(creation.Preview.torsoIndex, sliders[0].Value);
    });

    [Fact]
    public void A_simple_hair_set_steps_round_and_goes_with_the_request() => CreationVisit.With([], creation =>
    {
        var manager = creation.Hall.Manager;
        Template[] styles = [.. new[] { "Bob", "Bun", "Mop" }.Select(name => new Template(name, _ => { }))];
        foreach (var style in styles) Resources.Add("Locks/" + style.Name, style);
        var plain = SceneObject.Build("Plain", root => root.Add<CustomisedHair>(set =>
        {
            set.hairModels = [.. styles];
            set.hairDirectory = "Locks";
        }));
        manager.SetPreviewCharacter(plain);

        // The query is lazy: the four steps run when ToArray is called in the check below. Going
        // through it a second time would step the hair further.
        var worn = Enumerable.Range(0, 4).Select(_ =>
        {
            creation.Game.Expect("no ModularCustomizationManager Component attached to the model ");
            manager.SwitchHair(0);
            return manager.DescribeNewCharacter()!["custom:HairTest"].ToString();
        });
        // The set starts at Bob, so the first step gives Bun, and the third wraps round from the
        // last style to the first.
        Assert.Equal(["Bun", "Mop", "Bob", "Bun"], worn.ToArray());

        // The path leads out of the hair directory and back to a style that exists. It must still
        // leave the body without hair.
        plain.Get<CustomisedHair>()!.UpdateHairModel("../Locks/Bob");
        Assert.Null(plain.Get<CustomisedHair>()!.ActiveHair);
        return Task.CompletedTask;
    });
}
