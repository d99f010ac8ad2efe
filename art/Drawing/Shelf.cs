namespace Art.Drawing;

/// <summary>Finds room for rectangles on a sheet, row by row; hand them over from tall to low.</summary>
public sealed class Shelf(int width)
{
    private const int Gap = 1;

    private int _x = Gap, _y = Gap, _rowHeight;

    public int Height => _y + _rowHeight + Gap;

    public (int X, int Y) Place(int boxWidth, int boxHeight)
    {
        if (_x + boxWidth + Gap > width)
        {
            _x = Gap;
            _y += _rowHeight + Gap;
            _rowHeight = 0;
        }
        (int X, int Y) place = (_x, _y);
        _x += boxWidth + Gap;
        _rowHeight = Math.Max(_rowHeight, boxHeight);
        return place;
    }
}
