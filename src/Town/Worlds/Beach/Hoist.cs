using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Beach;

/// <summary>
/// A basket on a rope between the three levels of a tower. Whoever is put into it rides off; a tap sends it to the next level, up to the
/// top and down again. The view goes along with it.
/// </summary>
public sealed class Hoist : IOSimpleTap
{
    const float SecondsToSetOff = 1.2f, SecondsOfALeg = 3;

    /// <summary>The level on which each state ends.</summary>
    static readonly int[] LevelOf = [0, 1, 2, 1];

    /// <summary>Where people sit in it.</summary>
    [Own] public List<IOChair> seats = [];

    /// <summary>What goes up and down.</summary>
    [Own] public Node basket = null!;

    /// <summary>Heard on the way.</summary>
    public AudioObject rideSound = new();

    [Own] AudioSource voice = null!;
    TimedTask? ride;

    bool IsRiding => ride is { IsRunning: true };

    public override bool IsAtRest => base.IsAtRest && !IsRiding;

    public override void Init()
    {
        base.Init();
        isStatic = true;
        voice = Node.Add<AudioSource>();
        foreach (var seat in seats) seat.OnObjectAdded += _ => SetOff();
    }

    /// <summary>The basket is what is tapped, wherever it hangs.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => false;

    /// <summary>To the next level: up to the top, and down again.</summary>
    public void Ride() => RideTo(NextLevel, 0);

    /// <summary>For the bell on each level: it comes there, or goes on from there.</summary>
    public void ComeTo(int level) => RideTo(level == LevelOf[CurrentState] ? NextLevel : level, 0);

    int NextLevel => LevelOf[(CurrentState + 1) % LevelOf.Length];

    /// <summary>Whoever sat in it yesterday waits until somebody taps.</summary>
    void SetOff()
    {
        if (!SceneBuilder.Instance.IsTravelling) RideTo(NextLevel, SecondsToSetOff);
    }

    void RideTo(int level, float delay)
    {
        if (!IsRiding) ride = Run(Riding(level, delay));
    }

    Steps Riding(int goal, float delay)
    {
        yield return Wait.Seconds(delay);
        rideSound.PlayOn(voice, iSystem.Audio);
        try
        {
            while (LevelOf[CurrentState] != goal)
            {
                int level = LevelOf[CurrentState];
                ChangeTo(goal > level ? level + 1 : level == 2 ? 3 : 0);
                for (int ticks = Stage.TicksIn(SecondsOfALeg); ticks > 0; ticks--)
                {
                    TakeTheViewAlong();
                    yield return Wait.Frame;
                }
            }
        }
        finally
        {
            voice.Stop();
        }
    }

    /// <summary>A child who looks at another level meanwhile goes on looking there.</summary>
    void TakeTheViewAlong()
    {
        var view = iSystem.scrollingListner;
        int seen = view.LevelAt(iSystem.CameraPosition.Y), now = view.LevelAt(basket.Position.Y);
        if (now != seen && seen == LevelBefore(now)) view.MultiTrackIndex = now;
    }

    int LevelBefore(int now) => LevelOf[CurrentState] == now ? CurrentState switch { 0 or 2 => 1, 1 => 0, _ => 2 } : now;
}
