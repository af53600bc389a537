using Brightfen.Selvane;
using Diya.Art;

namespace Selvane;

/// <summary>The body that shows a character of the account, or one in the making, before the world.</summary>
public static class CharacterFigure
{
    const string DisplayId = "DisplayID", DisplayValue = "DisplayVAL";

    public static Template? ModelAt(string path)
    {
        path = Resources.Clean(path);
        return Looks.ModelAt(path, $"prefab = null model: {path} Loading ExampleCharacter");
    }

    public static SceneObject MakeUnder(SceneObject parent, Template model)
    {
        var body = Looks.MakePreview(model, parent).Object;
        body.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
        // Players look at it closely, and choose by what they see.
        body.Get<BodyDetail>()?.Fixed = Detail.Close;
        return body;
    }

    /// <summary>Gives a body the parts, colours and build that the server keeps for a character.</summary>
    public static void Shape(SceneObject? body, CharacterEntry entry) =>
        body?.Get<ModularCustomizationManager>()?.ApplyAppearance(entry.GetValueOrDefault);

    /// <summary>Puts on a body what a character wears.</summary>
    public static void Dress(SceneObject body, CharacterEntry entry)
    {
        if (body.Get<SelvaneMobAppearance>() is not { } appearance) return;
        var kind = NewCharacter.Of(entry);
        appearance.aspect = kind.ClassId;
        appearance.gender = kind.GenderId;
        appearance.race = kind.RaceId;
        foreach (var key in entry.Keys.Where(key => key.EndsWith(DisplayId, StringComparison.Ordinal)))
        {
            var slot = key[..key.IndexOf(DisplayId, StringComparison.Ordinal)];
            appearance.displayVal = entry.Text(slot + DisplayValue);
            appearance.UpdateEquipDisplay(key, entry.Text(key));
        }
    }
}
