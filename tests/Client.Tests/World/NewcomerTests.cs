using System.Collections;
using System.Reflection;
using Selvane;

namespace Tests.World;

/// <summary>
/// Who comes into sight is told of before there is a body. So for every property that anything in the game listens to, somebody who heard it
/// too early must end up as somebody who heard it in time.
/// </summary>
public class NewcomerTests
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>What happens once, and is over for whoever comes later; and the model, which a newcomer already has.</summary>
    static readonly string[] passing = ["jump", "model"];

    /// <summary>These go by chance and by what stands nearest.</summary>
    static readonly string[] restless = ["Gaze", "Footing", "QelCharacterLOD", "SelvaneMobName"];

    /// <summary>Properties that no "true" fits. Whoever listens to a new one finds here whether it also reaches newcomers.</summary>
    static Dictionary<string, EncodedValue> Samples(long player) => new()
    {
        ["rotating"] = 90f, ["movement_speed"] = 700, ["facing"] = OID.fromLong(player), ["follow_terrain"] = false, ["health"] = 5, ["level"] = 3,
        ["petArtifactChannel"] = 1, ["faction"] = 1, ["emoteAnim"] = "b:Dance:1", ["sitState"] = 1, ["movement_state"] = 2, ["waterHeight"] = 3f,
        ["mount"] = "", ["weaponType"] = "Dagger", ["stealth"] = 1, ["genderId"] = 2, ["state"] = "", ["deadstate"] = false, ["qelPatron"] = 2,
    };

    Visit visit = null!;
    long lastId = 900_000;

    [Theory]
    [InlineData("")]
    [InlineData("state")]
    [InlineData("deadstate")]
    public void What_was_said_before_somebody_had_a_body_counts_as_much(string alone) => Visit.ToTheWorld(async guest =>
    {
        visit = guest;
        var said = Samples(visit.Player.Oid);
        var plain = await Appear(null, null);
        await visit.Game.Seconds(1);
        foreach (var name in Watched(visit.World, "objectPropertyChangeHandlers").Concat(Watched(plain, "propertyChangeHandlers")).Except(passing))
            said.TryAdd(name, true);
        if (alone.Length > 0) said = new() { [alone] = alone == "state" ? "spirit" : true };

        SelvaneObjectNode[] twins = [await Appear(said, null), await Appear(null, said), await Appear(null, said)];
        await visit.Game.Seconds(4);
        if (Array.ConvertAll(twins, Look) is not [var newcomer, var known, var another]) return;
        Assert.Empty(
            from name in known.Keys.Union(newcomer.Keys)
            let right = known.GetValueOrDefault(name, "missing")
            // Where two differ who heard the same, it is a number of theirs, or a clock.
            where right == another.GetValueOrDefault(name, "missing") && right != newcomer.GetValueOrDefault(name, "missing")
            select $"{name} is {newcomer.GetValueOrDefault(name, "missing")} and should be {right}");
    });

    async Task<SelvaneObjectNode> Appear(Dictionary<string, EncodedValue>? early, Dictionary<string, EncodedValue>? inTime)
    {
        var id = ++lastId;
        Tell(0, new NewObjectMessage
        {
            ObjectId = id, Name = "Twin", ObjectType = ObjectNodeType.User, Location = visit.Player.Position + new Vector3(4, 0, 4), Orientation = Quaternion.Identity,
        });
        var looks = new ModelInfoMessage();
        looks.ModelInfo.AddRange(visit.Player.Looks!.ModelInfo);
        Tell(id, looks);
        Say(early);
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true });
        Say(inTime);
        return visit.World.GetObjectNode(id)!;

        void Say(Dictionary<string, EncodedValue>? properties)
        {
            var message = new ObjectPropertyMessage();
            foreach (var (name, value) in properties ?? []) message.Properties[name] = value;
            Tell(id, message);
        }
    }

    static void Tell(long id, BaseWorldMessage message)
    {
        message.Oid = id;
        MessageDispatcher.Instance.HandleMessage(message);
    }

    /// <summary>The names under which anybody listens.</summary>
    static IEnumerable<string> Watched(object of, string field)
    {
        for (var type = of.GetType(); type is not null; type = type.BaseType)
            if (type.GetField(field, Own)?.GetValue(of) is IDictionary handlers) return handlers.Keys.Cast<string>();
        throw new MissingFieldException(of.GetType().Name, field);
    }

    /// <summary>Every simple value that the components of the body hold, and whether it is seen.</summary>
    static Dictionary<string, string> Look(SelvaneObjectNode node)
    {
        var body = node.SceneObject!;
        Dictionary<string, string> seen = new() { ["is seen"] = $"{body.Active}" };
        foreach (var component in body.GetAll<Component>().Where(component => !restless.Contains(component.GetType().Name)))
            for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
                foreach (var field in type.GetFields(Own))
                    if (field.FieldType.IsPrimitive || field.FieldType.IsEnum || field.FieldType == typeof(string))
                        seen[$"{component.GetType().Name}.{field.Name}"] = $"{field.GetValue(component)}";
        return seen;
    }
}
