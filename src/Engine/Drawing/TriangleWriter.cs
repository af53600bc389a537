namespace Diya;

/// <summary>The base of builders of meshes: corners have numbers, and triangles are spanned between them.</summary>
public abstract class TriangleWriter
{
    private protected int[] triangles = new int[96];
    private protected int indices;

    /// <summary>Fills the space between three corners. In the world they go clockwise, seen from the front; on an element either way does.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (indices + 3 > triangles.Length) Array.Resize(ref triangles, triangles.Length * 2);
        triangles[indices++] = a;
        triangles[indices++] = b;
        triangles[indices++] = c;
    }

    /// <summary>
    /// Fills the space between rows of corners that follow one another: a ribbon has two in each row, a ring with soft edges four.
    /// </summary>
    public void Grid(int first, int rows, int columns)
    {
        for (var row = 0; row + 1 < rows; row++)
        {
            for (var column = 0; column + 1 < columns; column++)
            {
                var at = first + row * columns + column;
                Triangle(at, at + 1, at + columns + 1);
                Triangle(at + columns + 1, at + columns, at);
            }
        }
    }
}
