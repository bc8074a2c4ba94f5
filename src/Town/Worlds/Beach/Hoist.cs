using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Beach;

/// <summary>
/// A basket on a rope between the levels of its room. Whoever is put into it rides off; a tap sends it to the next level, up to the top and
/// down again. The view goes along with it.
/// </summary>
public sealed class Hoist : IObject, IComesHome
{
    const float SecondsToSetOff = 1.2f, SecondsOfALevel = 2.8f;

    /// <summary>Where people sit in it.</summary>
    [Own] public List<IOChair> seats = [];

    /// <summary>What goes up and down. Its clip "rides" shows that it is on its way.</summary>
    [Own] public Node basket = null!;

    /// <summary>Heard on the way.</summary>
    public AudioObject rideSound = new();

    [Own] AudioSource voice = null!;
    TimedTask? ride;
    Vector3 lowest;
    bool hasComeDown;

    /// <summary>Where it is, or is going.</summary>
    public int Level { get; private set; }

    /// <summary>Its riders are saved where they are going.</summary>
    Vector3 IComesHome.WayHome => PlaceAt(Level) - basket.LocalPosition;

    public override bool IsAtRest => base.IsAtRest && !IsRiding;

    bool IsRiding => ride is { IsRunning: true };

    public override void Init()
    {
        isStatic = true;
        lowest = basket.LocalPosition;
        voice = Node.Add<AudioSource>();
        foreach (var seat in seats) seat.OnObjectAdded += _ => SetOff();
    }

    /// <summary>The shadow goes along, and is not seen while there is no floor under the basket.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        GroundShadow.TakeAlong(basket);
        basket.Find("shadow")?.Visible = !IsRiding;
    }

    public void Ride() => RideTo(NextLevel(), 0);

    /// <summary>For the bell on each level: it comes there, or goes on from there.</summary>
    public void ComeTo(int level) => RideTo(level == Level ? NextLevel() : level, 0);

    [Saved("level")]
    int Floor
    {
        get => Level;
        set
        {
            Level = Math.Clamp(value, 0, iSystem.multilevelCameraTracks.Length - 1);
            basket.LocalPosition = PlaceAt(Level);
        }
    }

    /// <summary>Up to the top, and only then down again.</summary>
    int NextLevel() => Math.Clamp(Level + (GoesDownNext ? -1 : 1), 0, TopLevel);

    bool GoesDownNext => Level >= TopLevel || (hasComeDown && Level > 0);

    int TopLevel => iSystem.multilevelCameraTracks.Length - 1;

    Vector3 PlaceAt(int level) => lowest + new Vector3(0, iSystem.multilevelCameraTracks[level] - iSystem.multilevelCameraTracks[0], 0);

    /// <summary>Whoever sat in it yesterday waits until somebody taps.</summary>
    void SetOff()
    {
        if (!SceneBuilder.Instance.IsTravelling) RideTo(NextLevel(), SecondsToSetOff);
    }

    void RideTo(int level, float delay)
    {
        if (!IsRiding) ride = Run(Riding(level, delay));
    }

    Steps Riding(int goal, float delay)
    {
        yield return Wait.Seconds(delay);
        var (from, to) = (basket.LocalPosition, PlaceAt(goal));
        float step = Stage.TickSeconds / (SecondsOfALevel * Math.Max(1, Math.Abs(goal - Level)));
        (hasComeDown, Level) = (goal < Level, goal);
        rideSound.PlayOn(voice, iSystem.Audio);
        Get<Animator>()?.RestartIfItHas("rides");
        try
        {
            yield return Wait.For(Tween(step, progress => MoveTo(new(from.X, Easing.EaseInOutQuad(from.Y, to.Y, progress), from.Z))));
        }
        finally
        {
            voice.Stop();
            Get<Animator>()?.RestartIfItHas("hangs");
        }
    }

    /// <summary>The view changes its level halfway, but not for a child who is busy on another one.</summary>
    void MoveTo(Vector3 place)
    {
        var view = iSystem.scrollingListner;
        int before = view.LevelAt(basket.LocalPosition.Y - lowest.Y), now = view.LevelAt(place.Y - lowest.Y);
        basket.LocalPosition = place;
        if (now != before && view.MultiTrackIndex == before) view.MultiTrackIndex = now;
    }
}
