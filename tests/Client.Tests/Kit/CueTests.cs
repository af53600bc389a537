/*
 * Checks which sound the interface plays for a cue, a piece of equipment or a press, and how
 * loudly. Heard reads the shots recorded by the sound sources and empties them, so each call
 * reports what is new since the last. Most tests trigger a cue and compare the text, where an
 * empty string means silence.
 */
using System.Runtime.CompilerServices;
using Qel;

namespace Tests.Kit;

public class CueTests
{
    /// <summary>
    /// The field is reached by its name, so renaming "shots" in SoundSource still compiles and
    /// fails when the tests run.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "shots")]
    static extern ref List<Voice> ShotsOf(SoundSource source);

    /// <summary>What has begun to sound since this was last asked: "tick 0.64".</summary>
    static string Heard()
    {
        // The first seven characters of a clip's name are a prefix and are cut off.
        var sources = Scenes.FindComponents<SoundSource>();
        var heard = string.Join(", ", sources.SelectMany(source => ShotsOf(source))
            .Select(shot => FormattableString.Invariant($"{shot.Clip.Name[7..]} {shot.Strength:0.##}")));
        foreach (var source in sources) ShotsOf(source).Clear();
        return heard;
    }

    static string Heard(Action cue)
    {
        cue();
        return Heard();
    }

    [Fact]
    public void A_cue_without_its_clip_falls_back_on_a_plainer_one() => KitScreen.Show("", (_, _) =>
    {
        Assert.Equal(["tick 0.64", "altarRite 0.72"], [Heard(QelUIAudio.Tick), Heard(QelUIAudio.AltarRite)]);
        var bank = QelUIAudio.Bank!;
        bank.altarRite = bank.prompt = bank.move = null;
        Assert.Equal(["confirm 0.8", "open 0.8", ""], [Heard(QelUIAudio.AltarRite), Heard(QelUIAudio.Prompt), Heard(QelUIAudio.Move)]);

        // A QelUISfx in the scene takes the place of the bank completely: prompt falls back on its
        // open clip, and tick, which it lacks, stays silent. Destroying it brings the bank back.
        var own = new SceneObject("Voice").Add<QelUISfx>(voice => voice.open = bank.coin);
        Assert.Equal(["coin 0.85", ""], [Heard(QelUIAudio.Prompt), Heard(QelUIAudio.Tick)]);
        own.DestroyNow();
        Assert.Equal("tick 0.64", Heard(QelUIAudio.Tick));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The slot outweighs the type, so a shield in "Two Hand" sounds like a weapon. A slot that
    /// says nothing, such as "Back", leaves it to the type, and Armor is the last resort.
    /// </summary>
    [Theory]
    [InlineData("Armor", "Earring", "Jewel"), InlineData("Weapon", "Back", "Weapon"), InlineData("Shield", "Two Hand", "Weapon")]
    [InlineData(null, null, "Armor"), InlineData("Bag", "bag", "Armor")]
    public void What_is_put_on_sounds_like_its_kind(string? type, string? slot, string kind) => KitScreen.Show("", (_, _) =>
    {
        Assert.Equal($"equip{kind} 0.8", Heard(() => QelUIAudio.Equip(type, slot)));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The errors come at about 0, 0.35 and 0.7 seconds. The third is heard because the quiet runs
    /// from the last error that sounded, not from the one swallowed between.
    /// </summary>
    [Fact]
    public void A_burst_of_errors_sounds_once_and_does_not_prolong_the_quiet() => KitScreen.Show("", async (game, _) =>
    {
        foreach (var expected in new[] { "error 0.8", "", "error 0.8" })
        {
            Assert.Equal(expected, Heard(QelUIAudio.Error));
            await game.Seconds(0.35);
        }
    });

    [Fact]
    public void Presses_sound_once_and_give_way_also_in_later_documents() => KitScreen.Show("", async (game, _) =>
    {
        // Two listeners are present, yet each press must sound once. They exist before the
        // document is opened, which shows that later documents are picked up too.
        for (var twice = 0; twice < 2; twice++) new SceneObject("Sound").Add<QelUISoundUI>();
        var root = KitScreen.Open("""<Button name="loginButton"><Label text="Enter"/></Button><Button name="other"/><Toggle/>""");
        var controls = root.Children.Select((control, i) => control.Put(0, i * 100, 200, 100)).ToArray();
        await game.Frames(2);
        foreach (var (index, sound) in new[] { "confirm 0.9", "tick 0.9", "move 0.9" }.Index())
        {
            await game.Mouse(InputKind.PointerDown, 10, index * 100 + 10);
            Assert.Equal(sound, Heard());
            Assert.Equal([controls[index]], root.FindAllByClass("qel-press"));
            // The first press ends by sliding far off the button, the others by release; both must
            // remove the press mark.
            await game.Mouse(index == 0 ? InputKind.PointerMove : InputKind.PointerUp, index == 0 ? 500 : 10, index * 100 + 10);
            Assert.Empty(root.FindAllByClass("qel-press"));
        }
    });
}
