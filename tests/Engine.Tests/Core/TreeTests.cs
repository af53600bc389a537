/*
 * Tests two properties of object trees: that a copy made inactive does not wake its components,
 * and that TreeVersion changes with the objects and components below an object. Both work on small
 * trees without waiting for a frame, so the effects must be there at once.
 */
namespace Tests.Core;

public class TreeTests
{
    sealed class Riser : Component
    {
        public bool IsAwake { get; private set; }

        protected internal override void OnCreated() => IsAwake = true;
    }

    [Fact]
    public void An_inactive_copy_sleeps_until_it_is_switched_on() => Play(game =>
    {
        var original = SceneObject.Build("Body", body => body.Child("Arm").Add<Riser>());
        var copy = original.Copy(inactive: true);
        // The search passes over sleeping objects unless it is told to include them.
        var riser = copy.GetInChildren<Riser>(inactive: true)!;
        Assert.False(riser.IsAwake);
        copy.Active = true;
        Assert.True(riser.IsAwake);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_tree_counts_what_comes_and_goes_below_it_and_nothing_else() => Play(game =>
    {
        var (body, other) = (new SceneObject("Body"), new SceneObject("Other"));
        var hand = body.Child("Arm").Child("Hand");
        var sword = other.Child("Sword");
        bool Counts(Action change)
        {
            var before = body.TreeVersion;
            change();
            return body.TreeVersion != before;
        }
        // The order matters: the sword first comes under the body, so that what happens to it next
        // counts there, and leaves before the hand is destroyed.
        Action[] changes =
        [
            () => sword.Parent = hand, () => sword.Add<Riser>(), () => sword.Get<Riser>()!.DestroyNow(), () => sword.Active = false,
            () => sword.Parent = other, hand.DestroyNow,
        ];
        // Moving a part does not alter the tree, nor does a child given to another root.
        Assert.False(Counts(() => hand.Position = Vector3.One) || Counts(() => other.Child("Shield")));
        Assert.All(changes, change => Assert.True(Counts(change)));
        return Task.CompletedTask;
    });
}
