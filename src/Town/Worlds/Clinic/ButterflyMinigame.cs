using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables.Eyes;
using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// The light on the eye chair. Let go before a face while somebody sits there, it brings a panel with their eye: a laser and a cotton bud
/// clean it, and then the panel leaves. It needs a <see cref="LoosePart"/>, which takes it back to its rest.
/// </summary>
public sealed class ButterflyMinigame : IOSimpleTap
{
    const int VeinsAtOnce = 10, GermsAtOnce = 5, SpotsAtOnce = 3;
    const float Admiring = 1.8f;

    /// <summary>The panel with the eye.</summary>
    public Link<GamePanel> newgame;

    /// <summary>The chair on which somebody must sit for the game.</summary>
    [Own] public Minigame_Chair eyechair = null!;

    /// <summary>What holds the light while no finger does.</summary>
    public Node? lightParent => AsLoosePart?.HomeParent;

    /// <summary>The light stays within this box.</summary>
    [Own] public Collider restictCollid = null!;

    /// <summary>Heard when the panel leaves.</summary>
    [SoundKey] public string? gamesound;

    TimedTask? admiring;

    public List<IORedVeins> redveins => On<IORedVeins>();

    public List<IOGerms> germs => On<IOGerms>();

    public List<IOWhitespot> spot => On<IOWhitespot>();

    public IOLaser? laser => On<IOLaser>().FirstOrDefault();

    public CottonBud? bud => On<CottonBud>().FirstOrDefault();

    bool IsClean => laser is { IsDone: true } && bud is { IsDone: true };

    public override void Init()
    {
        base.Init();
        id = ID.BUTTERFLYMINGAME;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        newgame.Value?.Closed += CheerUp;
        foreach (var tool in On<EyeTool>()) tool.Done += EndWhenClean;
    }

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(IsSelected ? restictCollid.Bounds.Nearest(position) : position);

    public override bool ActsOn(IEntity target) => target is CharacterMouth && newgame.Value is { IsOpen: false, IsMoving: false };

    /// <summary>The panel hides an eye behind glasses that have lenses, so those say no.</summary>
    protected override void ActOn(IEntity target)
    {
        if (!eyechair.ISChild()) eyechair.ShowRefusal();
        else if (((CharacterMouth)target).character.Node.All<IOLensEyewear>().FirstOrDefault(glasses => glasses.Ischild) is { } worn)
            worn.ShowRefusal();
        else StartGame();
        Get<LoosePart>()!.GoHome();
    }

    public void Redveins() => Choose(redveins, VeinsAtOnce, vein => vein.Appear());

    public void Germs() => Choose(germs, GermsAtOnce, germ => germ.Appear());

    public void Spot() => Choose(spot, SpotsAtOnce, crumb => crumb.Appear());

    public void EndGame()
    {
        if (newgame.Value is not { IsOpen: true } panel) return;
        PlaySound(gamesound ?? "");
        panel.Close();
    }

    void StartGame()
    {
        admiring?.Stop();
        Redveins();
        Germs();
        Spot();
        laser?.laserinitialization();
        bud?.budinitizalization();
        newgame.Value?.Get<Animator>()?.PlayIfItHas("dirty");
        newgame.Value?.Open();
    }

    void EndWhenClean()
    {
        if (!IsClean) return;
        newgame.Value?.Get<Animator>()?.PlayIfItHas("clean");
        // There is a moment to look at it; whoever leaves the chair meanwhile takes the eye along.
        admiring = this.After(Wait.Seconds(Admiring), EndGame);
    }

    void CheerUp()
    {
        if (IsClean) eyechair.Sitter?.ShowEmotions(Emoji.Happy);
    }

    static void Choose<T>(List<T> all, int count, Action<T> appear) where T : IEntity
    {
        foreach (var part in all) part.Node.Show(false);
        for (; count > 0 && all.Count > 0; count--)
        {
            var chosen = all.GetRandomElement();
            all.Remove(chosen);
            appear(chosen);
        }
    }

    List<T> On<T>() where T : Component => [.. newgame.Value?.Content.GetAllBelow<T>(includeInactive: true) ?? []];
}
