/*
 * Checks the Animator, which walks through the states of a StateTable as its parameters say and
 * poses a skeleton of one bone. Each clip holds the bone at its own X, so the bone's place tells
 * which clip is playing or how two are mixed. The tests cover transitions and triggers, tables
 * laid over another to replace clips, and the messages for broken tables.
 */
using static Tests.Animation.Bodies;

namespace Tests.Animation;

public class AnimatorTests
{
    /// <summary>
    /// In "Move" the two clips are mixed along Speed, from Stand at 0 to Run at 4. A "from" of "*"
    /// leads out of any state, a comma in "when" joins conditions that must all hold, and "at": 1
    /// leaves after one full pass.
    /// </summary>
    const string Table = """
        {
          "parameters": { "bool": ["Dead"], "int": { "Movement": 1 }, "float": { "Speed": 0, "Haste": 2 }, "trigger": ["Attack"] },
          "states": {
            "Move": { "clips": { "Stand": 0, "Run": 4 }, "along": "Speed", "tag": "ground" },
            "Attack": { "clip": "Swing", "speed": "Haste" },
            "Skill": { "clip": "__Skill" },
            "Dead": { "clip": "Fall" }
          },
          "transitions": [
            { "from": "*", "to": "Dead", "when": "Dead" },
            { "from": "Dead", "to": "Move", "when": "!Dead" },
            { "from": "Move", "to": "Attack", "when": "Attack, Speed < 3", "fade": 0.1 },
            { "from": "Attack", "to": "Move", "at": 1 }
          ]
        }
        """;

    /// <summary>
    /// X is 0 for Stand, 4 for Run, 8 for Swing and 9 for Fall. Swing and Fall do not loop.
    /// </summary>
    static Animator Animate()
    {
        Resources.Add("Clips/Stand", Still("Stand", 0));
        Resources.Add("Clips/Run", Still("Run", 4));
        Resources.Add("Clips/Swing", Still("Swing", 8, 1, false));
        Resources.Add("Clips/Fall", Still("Fall", 9, 1, false));
        return Body().Add<Animator>(animator => animator.Table = StateTable.Parse("Test", Table));
    }

    [Fact]
    public void Parameters_lead_from_state_to_state() => Play(async game =>
    {
        var animator = Animate();
        animator.SetFloat("Speed", 3.5f);
        animator.SetTrigger("Attack");
        // A name that the table does not declare must pass without an error.
        animator.SetBool("NoSuchThing", true);
        await game.Frames(2);
        Assert.Equal("ground", animator.Current.Tag);
        // Speed 3.5 mixes Stand at 0 and Run at 4 to X = 3.5. The trigger is set, but "Speed < 3"
        // fails, so the state stays "Move" and the trigger waits.
        Assert.Equal(3.5f, animator.Skeleton!.Bone().LocalPosition.X, 2);
        animator.SetFloat("Speed", 0);
        // Two frames are shorter than the fade of 0.1 seconds, so the change is still under way.
        // The waiting trigger has been used up by it and reads false.
        await game.Frames(2);
        Assert.True(animator.Current.Is("Attack"));
        Assert.True(animator.IsChanging);
        Assert.False(animator.GetBool("Attack"));
        // At double speed, the second's swing is over in half a second.
        await game.Seconds(0.6);
        Assert.True(animator.Current.Is("Move"));
        animator.SetBool("Dead", true);
        await game.Seconds(2);
        Assert.True(animator.Current.Is("Dead"));
        Assert.False(animator.IsChanging);
        // Fall lasts one second and does not loop, yet its time runs on past 1 after the end.
        Assert.True(animator.Current.NormalTime > 1.5f);
        animator.SetBool("Dead", false);
        await game.Frames(2);
        Assert.True(animator.Current.Is("Move"));
    });

    [Fact]
    public void A_table_over_another_replaces_placeholders_and_never_stands_on_a_replacement() => Play(async game =>
    {
        var animator = Animate();
        var first = new StateTable(animator.Table!);
        var place = first.Clips.Single(clip => clip.Name == "__Skill");
        first.Replace(place, Still("Spark", 6));
        var second = new StateTable(first);
        // A table laid over a replacement goes back to the table underneath, so Base is never
        // itself a replacement.
        Assert.Same(first.Base, second.Base);
        animator.Table = first;
        Assert.True(animator.Play("Skill"));
        // An update of zero seconds poses the skeleton without moving time on.
        animator.Update(0);
        Assert.Equal(6, animator.Skeleton!.Bone().LocalPosition.X, 3);
        // The placeholder remains the key after a replacement: "Storm" takes the place of "Spark"
        // under the same clip.
        first.Replace(place, Still("Storm", 7));
        animator.Play(new StateName("Skill"));
        animator.Update(0);
        Assert.Equal(7, animator.Skeleton!.Bone().LocalPosition.X, 3);
        Assert.False(animator.Play("Dance"));
        animator.Table = null;
        await game.Frames();
        // Taking the table away leaves the animator in no state at all.
        Assert.Null(animator.Current.Name);
    });

    /// <summary>
    /// Each message has to name the culprit: a state that does not exist, a parameter that was not
    /// declared, a limit that is not a number.
    /// </summary>
    [Theory]
    [InlineData("""{ "parameters": {}, "states": { "A": { "clip": "X" } }, "transitions": [{ "from": "A", "to": "B" }] }""", "\"B\"")]
    [InlineData(
        """{ "parameters": {}, "states": { "A": { "clip": "X" } }, "transitions": [{ "from": "*", "to": "A", "when": "Speed > 1" }] }""",
        "\"Speed\"")]
    [InlineData("""{ "parameters": { "float": ["Speed"] }, "states": { "A": { "clip": "X" } }, "transitions": [{ "from": "*", "to": "A", "when": "Speed > fast" }] }""", "fast")]
    public void A_broken_table_says_what_is_wrong(string json, string named) =>
        Assert.Contains(named, Assert.Throws<FormatException>(() => StateTable.Parse("Test", json)).Message);
}
