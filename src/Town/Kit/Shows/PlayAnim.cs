using Wuvi.Characters;
using Wuvi.Characters.Picker;
using Wuvi.Characters.Wearables;

namespace Wuvi.Kit.Shows;

/// <summary>A poster that shows another move at every visit, and whose figure makes that move at a tap.</summary>
public sealed class PlayAnim : IObject
{
    const float SecondsOfALoop = 8;

    static readonly string[] animCategories = ["dance", "exercise", "superhero", "musical", "fight"];

    /// <summary>The picture. Its figure has the looks that the poster has.</summary>
    [Own] public Thumbnail thumbNail = null!;

    /// <summary>The figure that performs.</summary>
    [Own] public Animator character = null!;

    string? prevClip;
    TimedTask? performing;

    public FigureClip? animClip => thumbNail.Clip;

    public override void Init()
    {
        foreach (var clothes in Get<Looks>()!.wears) clothes.Get<Garment>()?.Dress(thumbNail.figure);
        GetAnimClip();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlayPickSound();
        RunAnew(ref performing, PlayAnimClip());
        return true;
    }

    [Saved("prevClip")]
    string? ClipOfThisVisit
    {
        get => animClip?.Name;
        set
        {
            prevClip = value;
            GetAnimClip();
        }
    }

    /// <summary>Not that of the last visit nor that of another poster, as long as there are others.</summary>
    void GetAnimClip()
    {
        var taken = iSystem.Node.GetAllBelow<PlayAnim>().Where(other => other != this).Select(other => other.animClip?.Name)
            .Append(prevClip).ToHashSet();
        var lists = animCategories.Select(thumbNail.figure.skeleton.Listed).ToList();
        var free = lists.ConvertAll(list => list.FindAll(clip => !taken.Contains(clip.Name))).FindAll(list => list.Count > 0);
        thumbNail.Show((free.Count > 0 ? free : lists).GetRandomElement().GetRandomElement());
    }

    Steps PlayAnimClip()
    {
        character.Enabled = true;
        character.Restart(animClip!.Name);
        iSystem.gameplay.palette?.animationSelector.band.Join(character);
        try
        {
            yield return Wait.Seconds(animClip.Loops ? SecondsOfALoop : animClip.Length);
        }
        finally
        {
            character.Enabled = false;
            thumbNail.Show(animClip);
        }
    }
}
