using Wuvi.Kit.Machines;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>What a finished picture does.</summary>
public enum puzzleState
{
    /// <summary>It makes a thing.</summary>
    Instantiated,

    /// <summary>It gives way to something that moves.</summary>
    animated,
}

/// <summary>A picture of tiles that gives a present when it is finished.</summary>
public sealed class PuzzleGame_MSF : TilePuzzle
{
    const int PuffsAtOnce = 18;

    /// <summary>What the finished picture does.</summary>
    public puzzleState states;

    /// <summary>The presents, of which one is drawn.</summary>
    public List<Template> ObjectToAction = [];

    /// <summary>For "animated": what may take the picture's place.</summary>
    [Own] public List<Node> animatedObjects = [];

    /// <summary>Where the present comes from.</summary>
    [Own] public Node? SpawnPos;

    /// <summary>The puff with which the present comes.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when the present comes.</summary>
    [SoundKey] public string? poofmusic;

    public override void Init()
    {
        base.Init();
        animatedObjects.ForEach(one => one.Show(false));
    }

    protected override void Reward()
    {
        if (states == puzzleState.animated)
        {
            if (animatedObjects.Count > 0) animatedObjects.GetRandomElement().Show(true);
            Node.SetActive(false);
            return;
        }
        iSystem.Audio.PlayOneShot(poofmusic);
        poof?.Burst(PuffsAtOnce);
        if (ObjectToAction.Count > 0) this.LetFallBefore(this.Produce(ObjectToAction.GetRandomElement(), (SpawnPos ?? Node).Position));
    }
}
