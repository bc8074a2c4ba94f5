using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Care;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The screen beside the examination bed. When somebody is laid there, or at a tap, a panel shows where it hurts. Each of those spots leads
/// to a game that mends it; with the last one done the panel leaves.
/// </summary>
public sealed class Minigame_main : IOTapTarget, IStartsAnew, IRunsUntilStopped
{
    const int SpotsAtOnce = 4, Forehead = 0, Knee = 1;
    const float SecondsToSeeIt = 1;

    /// <summary>The examination bed.</summary>
    [Own] public IEBed bed = null!;

    /// <summary>The panel that shows the body.</summary>
    public Link<GamePanel> maingame;

    /// <summary>The games, each on a panel of its own. Broken bones are the second.</summary>
    public Links<GamePanel> minigame = new();

    /// <summary>The spots on the body, of which four hurt at a time.</summary>
    public Links<Minigame_RedSpot> painspot = new();

    /// <summary>What a mended patient wears afterwards: a plaster around an arm, and a sticky one on a knee or the forehead.</summary>
    public Template? wrap, sticky;

    readonly Links<GamePanel> hadTheirTurn = new();

    Link<IObject> patient;
    TimedTask? treating;

    bool IsWell => !painspot.Any(spot => spot.Node.ActiveSelf);

    /// <summary>No game is open.</summary>
    public bool Checkactivegames => !minigame.Any(game => game.IsOpen);

    /// <summary>Whoever is found lying there at the beginning of a visit waits for a tap.</summary>
    public override void OnRoomReady() => patient = bed.GetCharacter();

    public override void IUpdate()
    {
        base.IUpdate();
        var lying = bed.GetCharacter();
        if (lying == patient.Value) return;
        patient = lying;
        foreach (var spot in painspot) spot.Unwrap();
        if (lying != null) Examine();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(1);
        if (bed.IsCharacterPresent()) Examine();
        else bed.ShowRefusal();
        return true;
    }

    /// <summary>Another four spots hurt.</summary>
    public void Startingpoint()
    {
        var resting = painspot.ToList();
        for (int lit = 0; lit < SpotsAtOnce && resting.Count > 0; lit++)
        {
            var spot = resting.GetRandomElement();
            resting.Remove(spot);
            spot.Node.Show(true);
            spot.Unwrap();
        }
        Show();
    }

    /// <summary>Chooses a game. Each has its turn before one comes again: whoever looks for a broken bone finds it soon.</summary>
    public GamePanel TakeTurn(List<GamePanel> games)
    {
        if (games.TrueForAll(hadTheirTurn.Contains)) games.ForEach(game => hadTheirTurn.Remove(game));
        var next = games.FindAll(game => !hadTheirTurn.Contains(game)).GetRandomElement();
        hadTheirTurn.Add(next);
        return next;
    }

    /// <summary>The panel gives way to that game, and comes back after it.</summary>
    public void Treat(Minigame_RedSpot spot, GamePanel game) => treating = Run(Treating(spot, game));

    /// <summary>Asked after every game.</summary>
    public void Endgame()
    {
        if (IsWell) treating = Run(Lerpback());
    }

    void IRunsUntilStopped.Stop() => treating?.Stop();

    void Examine()
    {
        if (treating is { IsRunning: true }) return;
        if (IsWell) Startingpoint();
        else Show();
    }

    /// <summary>Its face tells whether anything hurts.</summary>
    void Show()
    {
        ShowSkin(maingame);
        maingame.Value?.Open();
        maingame.Value?.Get<Animator>()?.PlayIfItHas(IsWell ? "well" : "hurts");
    }

    /// <summary>It is the patient's own arm or knee: what is drawn to take the colour of skin gets theirs.</summary>
    void ShowSkin(Link<GamePanel> panel)
    {
        if (panel.Value == null || bed.GetCharacter() is not CharacterBehaviour { skinData: { } skin }) return;
        foreach (var part in panel.Value.Node.GetAllBelow<SpriteRenderer>(includeInactive: true))
            if (part.sprite?.TintedAs == "skin") part.tint = skin.bodyColorHandler.bodySkinColor;
    }

    Steps Treating(Link<Minigame_RedSpot> spot, Link<GamePanel> game)
    {
        spot.Value?.Node.Show(false);
        ShowSkin(game);
        game.Value?.Open();
        maingame.Value?.Close();
        while (game.Value is { IsOpen: true }) yield return Wait.Frame;
        if (game.Value?.Get<ITreatment>() is { IsDone: false }) spot.Value?.Node.Show(true);
        else if (spot.Value is { } mended) Bandage(mended, inCast: game.Value?.Get<Bones_minigame>() != null);
        Show();
        treating = null;
        Endgame();
    }

    /// <summary>On the panel and on the patient, who keeps it until somebody takes it off.</summary>
    void Bandage(Minigame_RedSpot spot, bool inCast)
    {
        spot.Wrap(inCast);
        if (bed.GetCharacter() is not CharacterBehaviour { wearablesData: WearablesData slots } someone) return;
        (WearableHandler? slot, var template) = spot.Node.Tag switch
        {
            Limb.RightHand => (slots.rightHandPlaster, wrap),
            Limb.LeftHand => (slots.leftHandPlaster, wrap),
            Limb.RightLeg or Limb.LeftLeg => (slots.stickyBandageWearHandlers[Knee], sticky),
            Limb.Head => (slots.stickyBandageWearHandlers[Forehead], sticky),
            _ => ((WearableHandler?)null, sticky),
        };
        if (slot is { current: null } && template != null) slot.Apply((IOSimple)this.Produce(template, someone.Position));
    }

    Steps Lerpback()
    {
        while (maingame.Value is { IsMoving: true }) yield return Wait.Frame;
        yield return Wait.Seconds(SecondsToSeeIt);
        maingame.Value?.Close();
        (bed.GetCharacter() as CharacterBehaviour)?.ShowEmotions(Emoji.Happy);
    }
}
