namespace Wuvi.Characters.Picker;

/// <summary>A card in the picker, named after the clip that it shows.</summary>
public sealed class AnimationButton : Button
{
    /// <summary>Shows the clip that the card is for.</summary>
    [Own] public Thumbnail thumbnail = null!;

    /// <summary>Shown while its clip plays.</summary>
    [Own] public Node ring = null!;

    /// <summary>Without a clip it is not there.</summary>
    public void Offer(FigureClip? clip)
    {
        Node.SetActive(clip != null);
        if (clip == null) return;
        Node.Name = clip.Name;
        thumbnail.Show(clip);
    }
}
