/*
 * Follows components, objects and scenes from creation to removal. Most tests use Diary, which
 * writes each callback into a static list that Read returns and empties, so an assertion sees what
 * happened since the last reading. Changes are made between awaited frames, because starting,
 * frame callbacks and removal happen while the game runs, whereas creation, enabling and disabling
 * can answer at once. Copies, notices and scene loading are tried with small components of their
 * own.
 */
namespace Tests.Core;

public class LifeTests
{
    sealed class Diary : Component
    {
        /// <summary>
        /// Shared by all diaries and tests of this class, which is why tests call Read before they
        /// begin: lines of an earlier one may still be here.
        /// </summary>
        public static readonly List<string> Lines = [];
        public string Label = "";
        public Diary? Friend;

        protected internal override void OnCreated() => Lines.Add($"{Label} created, friend {Friend?.Label}");
        protected internal override void OnEnabled() => Lines.Add($"{Label} enabled");
        protected internal override void OnStarted() => Lines.Add($"{Label} started");
        protected internal override void OnFixedStep() => Lines.Add($"{Label} fixed");
        protected internal override void OnFrame() => Lines.Add($"{Label} frame");
        protected internal override void OnLateFrame() => Lines.Add($"{Label} late");
        protected internal override void OnDisabled() => Lines.Add($"{Label} disabled");
        protected internal override void OnDestroyed() => Lines.Add($"{Label} destroyed");
    }

    static string[] Read()
    {
        var lines = Diary.Lines.ToArray();
        Diary.Lines.Clear();
        return lines;
    }

    [Fact]
    public void A_built_tree_wakes_as_a_whole_and_lives_in_order() => Play(async game =>
    {
        Read();
        // The friend is assigned after both components were added, yet "a created" already knows
        // it. The callbacks therefore wait until the builder has returned, and then all creations
        // come before the first enabling.
        var root = SceneObject.Build("Root", root =>
        {
            var first = root.Add<Diary>(diary => diary.Label = "a");
            first.Friend = root.Child("Child").Add<Diary>(diary => diary.Label = "b");
        });
        Assert.Equal(["a created, friend b", "b created, friend ", "a enabled", "b enabled"], Read());

        await game.Frames(2);
        // Each stage runs through all components before the next begins. The slice leaves out the
        // late callbacks and the second frame.
        Assert.Equal(["a started", "b started", "a fixed", "b fixed", "a frame", "b frame"], Read()[..6]);

        root.Find("Child")!.Active = false;
        Assert.Equal(["b disabled"], Read()[^1..]);
        root.Destroy();
        // Destroy only marks the object; it exists until a frame has ended.
        Assert.True(root.Exists());
        await game.Frames(2);
        Assert.False(root.Exists());
        Assert.Null(root.Live());
        // The child was switched off before, so it is not disabled a second time. The parent is
        // destroyed before the child.
        Assert.Equal(["a disabled", "a destroyed", "b destroyed"], Read()[^3..]);
    });

    [Fact]
    public void A_component_on_an_inactive_object_sleeps_until_it_is_active() => Play(async game =>
    {
        Read();
        var thing = new SceneObject("Thing") { Active = false };
        var diary = thing.Add<Diary>();
        // The label is set after Add and still appears in "late created", so even OnCreated was
        // held back until the object became active.
        diary.Label = "late";
        await game.Frames(3);
        Assert.Empty(Read());
        thing.Active = true;
        Assert.Equal(["late created, friend ", "late enabled"], Read());
    });

    /// <summary>
    /// Being first in order lets its OnStarted run before that of the diary, though it was added
    /// later; otherwise the diary would have started before it was switched.
    /// </summary>
    [Order(ComponentStep.First)]
    sealed class Switcher : Component
    {
        public Diary? Switched;
        protected internal override void OnStarted()
        {
            Switched!.Enabled = false;
            Switched.Enabled = true;
        }
    }

    [Fact]
    public void A_component_that_is_switched_off_and_on_before_its_first_frame_starts_once() => Play(async game =>
    {
        var thing = new SceneObject("Thing");
        var diary = thing.Add<Diary>();
        thing.Add<Switcher>(switcher => switcher.Switched = diary);
        Read();
        await game.Frames(2);
        // The diary has no label, so its lines begin with the space. Switching off and on must
        // neither lose the start nor queue a second one.
        Assert.Single(Read(), " started");
        await game.Frames(1);
        Assert.Single(Read(), " frame");
    });

    sealed class Faulty : Component
    {
        public int Frames;
        protected internal override void OnFrame()
        {
            Frames++;
            throw new InvalidOperationException("broken on purpose");
        }
    }

    /// <summary>
    /// The component goes on being called after it throws, about once a frame, and the diary added
    /// behind it still gets its frames.
    /// </summary>
    [Fact]
    public void A_failing_callback_is_logged_and_stops_only_itself() => Play(async game =>
    {
        game.Expect("broken on purpose");
        var thing = new SceneObject("Thing");
        var faulty = thing.Add<Faulty>();
        var diary = thing.Add<Diary>(diary => diary.Label = "x");
        await game.Frames(100);
        Assert.InRange(faulty.Frames, 98, 101);
        Assert.Contains("x frame", Read());
        // A flood of lines would stop the game after all.
        Assert.InRange(Log.Recent.Count(line => line.Exception is not null), 3, 10);
    });

    sealed class Links : Component
    {
        public SceneObject? Own, Outside;
        public List<Component> Many = [];
        public int Number { get; set; }
    }

    /// <summary>
    /// References into the copied tree are turned to the matching parts of the copy, in fields and
    /// in lists alike, while a reference to an outside object stays as it is.
    /// </summary>
    [Fact]
    public void A_copy_refers_to_its_own_parts() => Play(game =>
    {
        var outside = new SceneObject("Outside");
        var root = new SceneObject("Root");
        var child = root.Child("Child");
        var links = root.Add<Links>();
        links.Own = child;
        links.Outside = outside;
        links.Number = 7;
        // The component lists itself, so the copy must cope with a circle and put the twin in its
        // own list.
        links.Many.Add(links);

        var copy = root.Copy();
        var twin = copy.Get<Links>()!;
        Assert.Equal("Root(Clone)", copy.Name);
        Assert.Same(copy.Find("Child"), twin.Own);
        Assert.Same(outside, twin.Outside);
        Assert.Same(twin, twin.Many.Single());
        Assert.Equal(7, twin.Number);
        return Task.CompletedTask;
    });

    /// <summary>
    /// The overloads share a name, so the type of the value sent decides which one hears it.
    /// </summary>
    sealed class Listener : Component
    {
        public readonly List<object?> Heard = [];
        [Notice] void Told(int number) => Heard.Add(number);
        [Notice] void Told(string text) => Heard.Add(text);
        [Notice] void Told() => Heard.Add("nothing");
        [Notice] void Break() => throw new InvalidOperationException("no");
    }

    [Fact]
    public void Notices_reach_all_receivers_by_the_type_of_their_value() => Play(game =>
    {
        var root = new SceneObject("Root");
        var listener = root.Add<Listener>();
        var below = root.Child("Child").Add<Listener>();
        root.Send("Told", 5);
        root.Broadcast("Told", "five");
        // No overload takes a float, so the one without a parameter is called instead and the
        // value is dropped.
        root.Send("Told", 1.5f);
        // Send reaches the object itself, Broadcast also those below it: the child hears "five"
        // but not 5.
        Assert.Equal([5, "five", "nothing"], listener.Heard);
        Assert.Equal(["five"], below.Heard);
        // TrySend hands failures back to its caller, while Broadcast writes them to the log and
        // returns normally.
        Assert.Equal("no", Assert.Single(root.TrySend("Break")).Message);
        game.Expect("The notice \"Break\" failed");
        root.Broadcast("Break");
        return Task.CompletedTask;
    });

    /// <summary>
    /// Looks for a root that the scene adds after its own, so Found is set only if the whole scene
    /// stands before OnCreated runs.
    /// </summary>
    sealed class Seeker : Component
    {
        public string? Found;
        protected internal override void OnCreated() => Found = Scenes.FindRoot("Second")?.Name;
    }

    [Fact]
    public void A_scene_stands_before_its_first_callback_and_replaces_the_last() => Play(async game =>
    {
        Scenes.Register("One", scene =>
        {
            scene.Add("First", root => root.Add<Seeker>());
            scene.Add("Second", root => { });
        });
        Scenes.Register("Two", _ => { });
        var kept = new SceneObject("Servant");
        kept.Keep();
        // Registered as "One": scene names are found whatever their case, and the active scene
        // bears the name as it was asked for.
        var load = Scenes.Load("one");
        await game.Until(() => load.IsDone);
        Assert.Equal("one", Scenes.Active.Name);
        Assert.Equal("Second", Scenes.Find("First")!.Get<Seeker>()!.Found);
        load = Scenes.Load("Two");
        load.AllowSceneActivation = false;
        await game.Frames(3);
        // A load that may not activate yet halts at 0.9 and leaves the old scene standing; waiting
        // for IsDone here would never end.
        Assert.Equal(0.9f, load.Progress);
        load.AllowSceneActivation = true;
        await game.Until(() => load.IsDone);
        Assert.Null(Scenes.Find("First"));
        // Keep carries the object through both loads, while "First" goes with its scene.
        Assert.True(kept.Exists());
    });

    /// <summary>Has what it gives at hand, and so never tells of any progress.</summary>
    sealed class Shelf : ISceneSource
    {
        /// <summary>
        /// Null means that this source does not know the scene; the finished task never calls
        /// progress.
        /// </summary>
        public Task<Action<Scene>>? Fetch(string name, Action<float> progress) => name == "At hand" ? Task.FromResult<Action<Scene>>(_ => { }) : null;
    }

    [Fact]
    public void A_scene_from_elsewhere_that_had_nothing_to_download_is_ready_too() => Play(async game =>
    {
        Scenes.Sources.Add(new Shelf());
        var load = Scenes.Load("At hand");
        load.AllowSceneActivation = false;
        await game.Frames(3);
        // The progress must reach 0.9 though the source reported none, or code that waits for this
        // value before it allows activation would hang.
        Assert.Equal((0.9f, false), (load.Progress, load.IsDone));
    });
}
