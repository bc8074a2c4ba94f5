using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>
/// A table with hats, under one of which a ball hides. They change places, and after each wrong guess faster, until the child has found it.
/// A hat that somebody wears sits out.
/// </summary>
public sealed class MemoryGame_MSF : IOTapTarget, IStartsAnew
{
    const int Swaps = 3, FewestHats = 2;
    const float SecondsToRest = 0.5f, SecondsToHide = 0.6f, BehindHat = 0.1f;

    /// <summary>By turn; all later ones are as fast as the last.</summary>
    static readonly (float Speed, float Interval)[] Turns = [(1.1f, 0.8f), (1.8f, 0.4f), (3, 0.2f)];

    /// <summary>The hats, each on the place of its number.</summary>
    [Own] public List<MemoryGamesHat_MSF> hats = [];

    /// <summary>The ball that hides under a hat.</summary>
    [Own] public IOBall ball = null!;

    /// <summary>What a right guess earns.</summary>
    public Template instantiateObj = null!;

    /// <summary>Where the reward comes from.</summary>
    [Own] public Node SpwnPos = null!;

    /// <summary>Progress a second of whatever glides, and seconds from one swap to the next, until the first turn says otherwise.</summary>
    public float shuffleSpeed = 1.1f, shuffleInterval = 0.8f;

    /// <summary>Heard at each swap.</summary>
    [SoundKey] public string? swapingSound;

    /// <summary>Heard at a right guess, and at a wrong one.</summary>
    [SoundKey] public string? rightSound, wrongSound;

    Vector3[] positions = [];
    Vector3 ballInitPos;
    Link<MemoryGamesHat_MSF> hidingPlace;
    TimedTask? shuffle, rolling;

    /// <summary>Turns begun since the last right guess.</summary>
    public int round { get; private set; }

    /// <summary>The ball is under a hat, and they are all at rest.</summary>
    public bool IsGuessing { get; private set; }

    public bool IsShuffling => shuffle is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        ballInitPos = ball.LocalPosition;
        // A tap on it is one on the table.
        ball.TouchCollider.Enabled = false;
        positions = [.. hats.Select(hat => hat.LocalPosition)];
    }

    /// <summary>While the hats move or wait to be chosen, it only gives a little.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsShuffling || IsGuessing)
        {
            foreach (var hat in hats.Where(hat => IsGuessing && hat.IsInRow)) hat.Squash();
            return true;
        }
        Rearrange();
        return true;
    }

    public void Rearrange()
    {
        IsGuessing = false;
        if (hats.Count(hat => hat.IsInRow) < FewestHats) hats.ForEach(hat => hat.Get<LoosePart>()!.GoHome());
        foreach (var hat in hats) hat.LetTouch(false);
        RunAnew(ref shuffle, Shuffle());
    }

    /// <summary>A hat has been chosen.</summary>
    public void Guess(MemoryGamesHat_MSF hat)
    {
        if (IsShuffling) return;
        bool isRight = IsGuessing && hidingPlace.Value == hat;
        if (IsGuessing) Reveal();
        if (isRight) CheckWin();
        else
        {
            if (hidingPlace.Value != null) iSystem.Audio.PlayOneShot(wrongSound);
            Rearrange();
        }
        hidingPlace = null;
    }

    public void CheckWin()
    {
        iSystem.Audio.PlayOneShot(rightSound);
        round = 0;
        var prize = this.ProduceFresh(instantiateObj, SpwnPos.Position);
        this.LetFallBefore(prize);
    }

    /// <summary>The ball stays where it is, and the hat above it goes up and comes down again.</summary>
    void Reveal()
    {
        IsGuessing = false;
        ball.SetParent(this);
        hidingPlace.Value?.Run(hidingPlace.Value.MoveUP());
        foreach (var hat in hats) hat.LetTouch(true);
    }

    Steps Shuffle()
    {
        // Whoever has just seen the ball is given time for that.
        while (hats.Exists(hat => hat.IsUp)) yield return Wait.Frame;
        List<MemoryGamesHat_MSF> row = [.. hats.Where(hat => hat.IsInRow)];
        // Fingers may hold the others.
        bool isEnough = row.Count >= FewestHats;
        row.ForEach(one => one.LetTouch(!isEnough));
        if (!isEnough) yield break;
        (shuffleSpeed, shuffleInterval) = Turns[Math.Min(round++, Turns.Length - 1)];
        Roll(ballInitPos);
        yield return Wait.Seconds(SecondsToRest);

        var hat = row.GetRandomElement();
        hidingPlace = hat;
        ball.SetParent(hat);
        ball.LocalPosition = ball.LocalPosition.SetZ(BehindHat);
        Roll(hat.Node.ToLocal(Node.ToWorld(ballInitPos)).SetX(0));
        yield return Wait.Seconds(SecondsToHide);

        for (int swap = 0; swap < Swaps; swap++)
        {
            var (one, other) = (hats.IndexOf(row[0]), hats.IndexOf(row[Stage.Random.Next(1, row.Count)]));
            (positions[one], positions[other]) = (positions[other], positions[one]);
            foreach (int moved in (int[])[one, other]) hats[moved].GoTo(positions[moved], shuffleSpeed, isInFront: moved == one);
            iSystem.Audio.PlayOneShot(swapingSound);
            yield return Wait.Seconds(shuffleInterval);
        }
        while (hats.Exists(hat => hat.IsMoving)) yield return Wait.Frame;
        foreach (var chosen in hats) chosen.LetTouch(true);
        IsGuessing = true;
    }

    void Roll(Vector3 target) => RunAnew(ref rolling, Gliding._LocalPosLerp(ball.Node, target, shuffleSpeed * 2));
}
