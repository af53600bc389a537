/*
 * Describes one part of a mesh. MeshInfo carries the names and the shadow flags; Show and
 * IsCollidable stay true unless code sets them.
 */
namespace Selvane;

public sealed class SubmeshInfo(string submeshName, string materialName)
{
    public SubmeshInfo() : this("", "") { }

    public string SubmeshName { get; set; } = submeshName;
    public string MaterialName { get; set; } = materialName;
    public bool CastShadows { get; set; } = true;
    public bool ReceiveShadows { get; set; } = true;
    public bool Show { get; set; } = true;
    public bool IsCollidable { get; set; } = true;
}
