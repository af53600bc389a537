using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.Appearance;

public class PreviewTests
{
    sealed class InspectWindow : Component, IInspectDoor
    {
        public long ShownOid { get; set; }
        public void UpdateCharacterData(long id) => ShownOid = id;
        public bool FollowsChanges { get; set; }
    }

    sealed class PetWindow : Component, IPetSheetDoor
    {
        public long ShownOid { get; set; }
        public void UpdateCharacterData(long id) => ShownOid = id;
    }

    static SelvaneMobAppearance Model() => Looks.MakePreview(Dressed.Woman, new("Stage"));

    /// <summary>
    /// A window that follows changes gets the sword at once; one that does not gets it only when
    /// the display is applied again. With ShownOid at 0 the window shows someone else, and the
    /// model stays unarmed even then.
    /// </summary>
    [Theory]
    [InlineData(true, true, "Sword", "Sword")]
    [InlineData(true, false, null, "Sword")]
    [InlineData(false, true, null, null)]
    public void The_model_of_the_inspect_window_wears_what_its_character_does(bool isShown, bool follows, string? atOnce, string? whenAsked) =>
        Dressed.Play([], async (_, stranger) =>
        {
            var model = Model();
            SelvaneSettings.Instance!.OtherCharacterAvatar = model.Object;
            var window = new SceneObject("Window").Add<InspectWindow>();
            window.ShownOid = isShown ? stranger.Node.Oid : 0;
            window.FollowsChanges = follows;
            Doors.Add(window);
            await stranger.Change(Wearing("Main Hand", "Sword"));
            Assert.Equal(atOnce, model.GetWeaponName());
            stranger.Look.ReApplyEquipDisplay();
            Assert.Equal(whenAsked, model.GetWeaponName());
        });

    [Fact]
    public void The_model_of_the_inspect_window_holds_the_skin_that_covers_the_weapon() => Dressed.Play(
        [Wearing("Main Hand", "Sword"), Wearing("Weapon Skin I", "MoonSabre"), ("qelSkinWear", "16001,0")], async (visit, stranger) =>
        {
            var model = Model();
            SelvaneSettings.Instance!.OtherCharacterAvatar = model.Object;
            Doors.Add(new SceneObject("Window").Add<InspectWindow>(window => window.ShownOid = stranger.Node.Oid));
            stranger.Look.ReApplyEquipDisplay();
            await visit.Game.Frames();
            // Only the skin may be in hand: Single would fail if the sword were attached beside
            // it.
            Assert.StartsWith("MoonSabre", Assert.Single(Dressed.GearOf(model)));
        });

    [Fact]
    public void The_model_of_the_pet_window_is_dressed_when_the_window_asks() => Dressed.Play([], async (_, pet) =>
    {
        var model = Model();
        SelvaneSettings.Instance!.PetAvatar = model.Object;
        Doors.Add(new SceneObject("Window").Add<PetWindow>(window => window.ShownOid = pet.Node.Oid));
        await pet.Change(("race", 7), Wearing("Main Hand", "Sword"));
        // Unlike the inspect window, the pet window has no FollowsChanges, so a change alone
        // leaves its model as it was. The race arrives together with the gear once the display is
        // applied again.
        Assert.Null(model.GetWeaponName());
        pet.Look.ReApplyEquipDisplay();
        Assert.Equal(("Sword", 7), (model.GetWeaponName(), model.race));
    });
}
