using Qel;

namespace Selvane;

/// <summary>Watches how the pet is that takes orders, and no other.</summary>
public sealed class PetHealth
{
    readonly Wiring watching = new();
    readonly OwnPets pets;
    readonly Action<int, int> show;
    /// <summary>It comes into the world a moment after the news of it.</summary>
    SelvaneObjectNode? activePet;
    int health, health_max;

    /// <param name="show">Gets the health and the most that it can be, which is never 0.</param>
    public PetHealth(Wiring wiring, OwnPets pets, Action<int, int> show)
    {
        this.pets = pets;
        this.show = show;
        wiring.Reply("sv.pet_stats", PetStatHandler);
        wiring.AtEnd(watching.Dispose);
    }

    static string HealthStat => SelvaneCombat.Instance?.HealthStat ?? "health";
    static string HealthMaxStat => SelvaneCombat.Instance?.HealthMaxStat ?? "health-max";

    /// <summary>Turns to the pet that takes orders now. The bar is full until something is known of it.</summary>
    public void Follow()
    {
        var pet = pets.Active is { } oid ? ClientAPI.GetObjectNode(oid.ToLong()) : null;
        if (pet == activePet) return;
        watching.Dispose();
        activePet = pet;
        health = 0;
        health_max = 0;
        show(1, 1);
        if (pet is null) return;
        watching.Properties(pet, [HealthStat, HealthMaxStat], PetHealthHandler);
        PetHealthHandler();
    }

    void PetStatHandler(ReplyReader reply)
    {
        if (reply.Has(HealthStat)) health = reply.Int(HealthStat);
        if (reply.Has(HealthMaxStat)) health_max = reply.Int(HealthMaxStat);
        PetHealthHandler();
    }

    /// <summary>Reads the health from the pet itself, which holds over earlier news of it.</summary>
    void PetHealthHandler()
    {
        if (activePet?.PropertyExists(HealthMaxStat) is true) health_max = QelSafeClient.Stat(activePet, HealthMaxStat);
        if (activePet?.PropertyExists(HealthStat) is true) health = QelSafeClient.Stat(activePet, HealthStat);
        health_max = Math.Max(health, health_max);
        if (health_max > 0) show(health, health_max);
    }
}
