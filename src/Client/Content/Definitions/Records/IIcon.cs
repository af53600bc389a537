namespace Selvane;

/// <summary>A picture of a definition. It lies in the icon cache under its path, or in the definition itself, as the cache's settings say.</summary>
public interface IIcon
{
    Sprite? icon { get; set; }
    /// <summary>The picture's file in Base64.</summary>
    string iconData { get; set; }
    /// <summary>Empty when there is no picture.</summary>
    string? iconPath { get; }
    /// <summary>The server has sent the picture, or what it takes for one.</summary>
    bool iconloaded { get; set; }
}

/// <summary>A definition with a picture that is asked for apart from it.</summary>
public interface IPictured : IDefinition, IIcon;
