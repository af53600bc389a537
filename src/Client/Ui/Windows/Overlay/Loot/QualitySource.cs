using Selvane;

namespace Qel;

/// <summary>The names and colours of the items' qualities, as the settings give them to the windows of finds.</summary>
abstract class QualitySource
{
    public string QualityName(int quality) => SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(quality) ?? "";
    public Colour QualityColour(int quality) => SelvaneSettings.Instance?.ItemQualityColor(quality) ?? Colour.White;
}
