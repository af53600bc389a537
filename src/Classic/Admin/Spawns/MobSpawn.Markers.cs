namespace Selvane;

// What shows it in the world: a marker to click, and below that how far its creatures walk and see.
public sealed partial class MobSpawn
{
    /// <summary>The height of the drum that shows how far it roams, in shares of its template.</summary>
    const float RoamHeight = 5;

    public SceneObject? marker { get; private set; }
    public SceneObject? markerRoam { get; private set; }
    public SceneObject? markerAggro { get; private set; }

    public void CreateMarkerObject(Template template)
    {
        marker = template.Make(position, orientation);
        marker.GetOrAdd<SpawnMarker>().MarkerID = ID;
    }

    /// <summary>Both templates are a metre across.</summary>
    public void CreateRoamObject(Template template) =>
        markerRoam = MakeBelow(template, new(2 * roamRadius, RoamHeight, 2 * roamRadius));

    public void CreateAggroObject(Template template) => markerAggro = MakeBelow(template, Vector3.One * (2 * aggroRadius));

    public void DeleteMarker()
    {
        marker.Live()?.Destroy();
        marker = markerRoam = markerAggro = null;
    }

    public void ShowMarker(bool shown) => marker.Live()?.Active = shown;
    public void ShowRoam(bool shown) => markerRoam.Live()?.Active = shown;
    public void ShowAggro(bool shown) => markerAggro.Live()?.Active = shown;

    /// <summary>Takes it elsewhere, and its marker along.</summary>
    public void MoveTo(Vector3 place, Quaternion? turn = null)
    {
        position = place;
        orientation = turn ?? orientation;
        if (marker.Live() is { } shown) (shown.Position, shown.Rotation) = (position, orientation);
    }

    SceneObject MakeBelow(Template template, Vector3 size)
    {
        var area = template.Make(position, orientation, marker);
        area.LocalScale = size;
        return area;
    }
}
