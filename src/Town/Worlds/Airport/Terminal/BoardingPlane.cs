using Wuvi.Core.Barriers;
using Wuvi.Kit.Ways;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// A plane at the gate. A tap on it takes whoever sits in it up to the cabin, and the child too. Who is still outside the hall gets in
/// first.
/// </summary>
public sealed class BoardingPlane : Portal
{
    const float SecondsToStart = 0.9f, Apart = 1.3f;

    /// <summary>In the order in which they are filled, from the base line.</summary>
    static readonly int[] PlacesBeside = [0, 1, -1, 2, -2];

    /// <summary>The name that it shares with the way down from the cabin.</summary>
    public string shaft = "";

    /// <summary>Where the feet of those who arrive come down; others beside that.</summary>
    [Place] public Vector2 baseLine;

    /// <summary>Heard as it starts.</summary>
    [SoundKey] public string? startSound;

    /// <summary>Where its travellers sit.</summary>
    [Own] public IERestrictedArea seats = null!;

    TimedTask? start;

    public override bool IsWayOut => true;

    public override string? House => shaft;

    public override Aim Aim => Aim.None;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOnJourney || start is { IsRunning: true }) return true;
        iSystem.Audio.PlayOneShot(startSound);
        Get<Animator>()?.RestartIfItHas("anim1");
        foreach (var person in iSystem.Objects.Where(IsOnTheWay).ToList()) seats.Admit(person);
        start = LateExec(OpenRandomScene, Wait.Seconds(SecondsToStart));
        return true;
    }

    /// <summary>On the walkway, the stairs or the runway.</summary>
    bool IsOnTheWay(IObject thing) =>
        thing is { IsCharacter: true, IsSelected: false, Parent: IEWayToFlight or IERestrictedArea } && thing.Parent != seats;

    /// <summary>Another floor is no step on the way back, as with the arrows.</summary>
    public override void OpenRandomScene()
    {
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
        base.OpenRandomScene();
    }

    /// <summary>Nothing of it is saved: people remember what holds them.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;

    public override bool Expects(JsonNode? state) => state.Text(PaletteObject.HouseOfPortal) == shaft;

    /// <summary>One gets in by the walkway.</summary>
    protected override bool Admits(IObject thing) => false;

    /// <summary>They still sit there.</summary>
    protected override void OnLeftBehind() { }

    protected override Steps ComeOut(PaletteObject someone)
    {
        someone.Node.SetActive(true);
        someone.SetParent(null);
        BelongToScene(someone);
        (someone as IRestrictable)?.SetRestricted(false);
        var foot = Node.ToWorld(new(baseLine, 0)).AsVector2();
        OwnFloor.LetFall(someone, PlacesBeside.Select(place => foot + place * Apart * Vector2.UnitX));
        yield return Wait.Seconds(0.4f);
    }
}
