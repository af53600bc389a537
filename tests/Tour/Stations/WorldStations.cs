using Qel;
using Selvane;

static class WorldStations
{
    [Station(210)]
    static async Task Among_the_people_of_the_yard(Tour tour)
    {
        Scenes.Load("Login");
        await tour.Until(() => SelvaneClient.Instance is not null);
        var client = SelvaneClient.Instance!;
        await tour.Until(() => client.NetworkHelper is not null);
        var registered = false;
        SelvaneEventSystem.RegisterEvent("REGISTER_RESPONSE", _ => registered = true);
        client.CreateAccount("Ann", SelvaneEncryption.Md5Sum("secret"), "ann@yard");
        await tour.Until(() => registered);
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await tour.Until(() => client.SelvaneState == GameState.Character && Scenes.Active.Name == "CharacterSelection");
        var ann = client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann", ["prefab"] = "Bodies/Woman/Traveller" })!;
        client.EnterGameWorld(ann.CharacterId);
        await tour.Until(() => client.WorldManager.Player is not null);
        await tour.Until(() => client.WorldManager.GetMobNodes().TrueForAll(mob => mob.CreatedGo));
        await tour.Seconds(1);
        await tour.Save("world-yard");

        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Until(() => client.WorldManager.Player!.Position.Z > 16);
        await tour.Save("world-walking");
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
    }
}
