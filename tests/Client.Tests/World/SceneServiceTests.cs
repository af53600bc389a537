/*
 * Checks three services of the scene: the voices of characters, the confirmation box and the order
 * of windows. Each test sets up the few scene objects its service needs, lets frames pass where
 * the service must start or clean up first, and then looks at the scene itself, at its sound
 * sources, the answers received or the order of children.
 */
using Selvane;

namespace Tests.World;

public class SceneServiceTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(global::Client).Assembly] };

    [Fact]
    public void Nobody_says_two_lines_at_once() => Play(async game =>
    {
        var sound = new SoundClip("hm", new short[48000]);
        // Put in place before the manager is created, which finds its lines here by name.
        // "Silence" has no clips.
        Resources.Add("Settings/NpcAudioSettings", new NpcAudioSettings
        {
            audio = [new() { name = "Greeting", audioClips = [sound], volume = 0.5f }, new() { name = "Silence" }],
        });
        var voices = new SceneObject("Voices").Add<SelvaneNpcAudioManager>();
        var smith = new SceneObject("Smith") { Position = new(3, 0, 4) };
        await game.Frames(2);
        // Leaves out the sources under Qel_ZoneDirector, which are not voices and would spoil the
        // counts.
        SoundSource[] Speaking() => [.. Scenes.FindComponents<SoundSource>().Where(static source => source.Object.Root.Name != "Qel_ZoneDirector")];

        voices.PlayAudio("Greeting", smith, 5);
        var first = Assert.Single(Speaking());
        Assert.Equal((new Vector3(3, 0, 4), 0.5f, "SFX"), (first.Object.Position, first.Volume, first.Group?.Name ?? "SFX"));
        // The number tells speakers apart: a second line for 5 replaces the first, while 6 speaks
        // beside it. That leaves two sources.
        voices.PlayAudio("Greeting", smith, 5);
        voices.PlayAudio("Greeting", smith, 6);
        await game.Frames(2);
        Assert.True(first.Destroyed);
        Assert.Equal(2, Speaking().Length);
        // Names are matched by case, so "greeting" finds no line, and "Silence" finds one without
        // a clip. Both still stop what their speaker was saying.
        voices.PlayAudio("greeting", smith, 5);
        voices.PlayAudio("Silence", smith, 6);
        await game.Frames(2);
        Assert.Empty(Speaking());

        voices.PlayAudio("Greeting", smith, 5);
        // The clip is over by now, and its source must have gone without being told to.
        await game.Seconds(1.1);
        Assert.Empty(Speaking());
    }, options);

    /// <summary>
    /// Takes the place of the real box: it notes the question and says yes as soon as it is shown.
    /// Subject and response must therefore arrive before Show.
    /// </summary>
    sealed class Box : Component
    {
        public readonly List<string> Heard = [];
        ConfirmationResponse answer = null!;
        object about = null!;
        [Notice] void SetMessage(string message) => Heard.Add(message);
        [Notice] void SetObject(object about) => this.about = about;
        [Notice] void SetConfirmationResponse(ConfirmationResponse answer) => this.answer = answer;
        [Notice] void Show() => answer(about, true);
    }

    [Fact]
    public void A_question_comes_back_with_its_answer() => Play(async game =>
    {
        var box = new SceneObject("Box").Add<Box>();
        var services = new SceneObject("Services").Add<SelvaneUIManager>(manager => manager.confirmationUI = box.Object);
        await game.Frames(2);
        var answers = new List<object>();
        services.ShowConfirmationBox("Delete Sword?", "sword", (about, accepted) => answers.Add($"{about} {accepted}"));
        // A question without a subject gets a plain object in its place, so the callback can use
        // what it receives without a check for null.
        services.ShowConfirmationBox("Leave?", null, (about, _) => answers.Add(about.GetType()));
        Assert.Equal(["Delete Sword?", "Leave?"], box.Heard);
        Assert.Equal(["sword True", typeof(object)], answers);
    }, options);

    [Fact]
    public void A_window_comes_to_the_front_of_its_canvas() => Play(async game =>
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        canvas.Position = new(10, 20);
        var window = canvas.Child("Bags").Child("Bag");
        window.Position = new(30, 40);
        canvas.Child("Map");
        // The window leaves "Bags" and becomes the last child of the canvas, thus drawn over
        // "Map". Its place in the world must survive the change of parent.
        SelvaneUIUtility.BringToFront(window);
        Assert.Equal(["Bags", "Map", "Bag"], canvas.Children.Select(child => child.Name));
        Assert.Equal(new(30, 40), window.Position);

        var loose = new SceneObject("Loose");
        loose.Child("A");
        loose.Child("B");
        // Without a canvas above, the window stays with its parent and moves behind its siblings.
        // Child returns the existing "A" here and adds no second one.
        SelvaneUIUtility.BringToFront(loose.Child("A"));
        Assert.Equal(["B", "A"], loose.Children.Select(child => child.Name));
        await game.Frames();
    }, options);
}
