namespace Wuvi.Worlds.School;

/// <summary>The picture board: each time another picture to draw after, from A to Z.</summary>
public sealed class IOPictureBoard : TaskBoard
{
    /// <summary>The pictures, in the order in which they come.</summary>
    public List<Sprite> alphabeticalPictures = [];

    /// <summary>Shows the current picture.</summary>
    [Own] public SpriteRenderer picture = null!;

    /// <summary>The number of the current picture. It only ever goes up, and after the last picture the first comes again.</summary>
    public int index;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsOpen && !IsTappedAgain) index++;
        if (alphabeticalPictures.Count > 0) picture.sprite = alphabeticalPictures[index % alphabeticalPictures.Count];
        return base.OnTap(point, pointerId);
    }
}
