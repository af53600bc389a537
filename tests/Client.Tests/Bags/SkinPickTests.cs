/*
 * Checks the weapon skins a player has picked: how they are stored per character, which hand each
 * kind may fill, and what others are told. Picks go into Preferences under a key made from the
 * character's id, and a short "main,off" text travels as a property of the guest. The first tests
 * run with no character, so the id is 0, and the last one needs a world.
 */
using Qel;
using static Qel.QelSkinWear;

namespace Tests.Bags;

public class SkinPickTests
{
    const int Sabre = 16001, Ember = 16002, Fang = 16003, Guard = 16005;

    /// <summary>Before any character has come, so that its id is 0.</summary>
    static void Play(Func<Game, Task> body) => Game.Play(body, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    [Theory]
    [InlineData(KeyV2, "Sword=0|=5|Bow=x|Dagger@Off=16003", Hand.None, Hand.Off)]
    [InlineData(KeyV1, "16001,16003,16002", Hand.Main, Hand.Off)]
    [InlineData(KeyV1, "nonsense,7", Hand.None, Hand.None)]
    public void Stored_picks_are_read_in_either_form(string key, string stored, Hand sabre, Hand fang) => Play(game =>
    {
        // Must be stored before the first WornHands call. In the newer form a zero id, a missing
        // kind and a value that is no number are skipped, which leaves the dagger. In the older
        // form the first id is the main hand, the second the off hand, and a third is ignored.
        Preferences.Set(CharacterKey.Of(key, 0), stored);
        Assert.Equal((sabre, fang, Hand.None), (WornHands(Sabre), WornHands(Fang), WornHands(Ember)));
        return game.Frames();
    });

    [Fact]
    public void A_dagger_has_a_pick_for_each_hand_and_any_other_kind_one() => Play(game =>
    {
        Wear(Sabre, Hand.Main);
        Wear(Ember, Hand.Off);
        Wear(Fang, Hand.Both);
        TakeOffHand("dagger", Hand.Off);
        Wear(404, Hand.Main);
        // Ember has replaced Sabre although it asked for the off hand, because swords share one
        // pick. The dagger keeps its main hand, and the unknown 404 leaves no trace.
        Assert.Equal("One Hand Sword=16002|Dagger@Main=16003", Preferences.GetText(CharacterKey.Of(KeyV2, 0)));

        var changes = 0;
        Changed += () => changes++;
        TakeOff(Sabre);
        Forget([Fang]);
        // The two calls together raise Changed once. Ember is gone, while Fang, which was named to
        // Forget, is still worn.
        Assert.Equal((1, false, true), (changes, IsWorn(Ember), IsWorn(Fang)));
        return game.Frames();
    });

    [Fact]
    public void Others_are_told_the_last_of_two_quick_picks_and_nothing_of_what_is_only_tried_on() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Reedcutter", "give Moon Sabre", "give Ember Blade");
        foreach (var name in (string[])["Reedcutter", "Moon Sabre", "Ember Blade"]) visit.Carried(name).Activate();
        await visit.OpenBags();
        // Lets the gap between two sends run out, so the first pick below isn't held back by an
        // earlier one.
        await visit.Game.Seconds(WireGap);
        string? Seen() => visit.Guest.Properties.Find<string>(WireProperty);

        Wear(Sabre, Hand.Main);
        await visit.Game.Until(() => Seen() == "16001,0");
        Wear(Ember, Hand.Main);
        Preview(Guard, Hand.Main);
        await visit.Game.Until(() => Seen() == "16002,0");
        await visit.Game.Until(() => Selvane.SelvaneSettings.Instance!.CharacterAvatar is not null);
        // The guest was told 16002,0, but the player's own avatar also carries the shape that is
        // just being tried on.
        Assert.Equal("16002,16005", SignatureFor(Selvane.SelvaneSettings.Instance!.CharacterAvatar!.Get<Selvane.SelvaneMobAppearance>()));
    });
}
