using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// A graze, seen from near. First the germs are rubbed off, then a needle sews it together, and a plaster ends it. Each time there is one
/// of two grazes, with other germs.
/// </summary>
public sealed class StitchingMiniGame : IOTapTarget, ITreatment, IStartsAnew
{
    const int GermsAtOnce = 5;
    const float SecondsBetweenChecks = 2, SecondsToSeeIt = 1.6f;

    /// <summary>The two grazes with all that is on them.</summary>
    [Own] public List<Node> cuts = [];

    /// <summary>The germs of the first graze, and those of the second.</summary>
    [Own] public List<IOGerms> firstGerms = [], secGerms = [];

    /// <summary>The cut to be sewn in the first graze, and that in the second.</summary>
    [Own] public IOWoundCut cut1 = null!, cut2 = null!;

    /// <summary>The dirt on the first graze, and that on the second.</summary>
    [Own] public IOWoundDirt dirt1 = null!, dirt2 = null!;

    /// <summary>Rubs. It is there first.</summary>
    [Own] public IOWoundCleaner woundCleaner = null!;

    /// <summary>Sews. It comes when the germs have gone.</summary>
    [Own] public IOStitcher stitcher = null!;

    /// <summary>Appears when all is done.</summary>
    [Own] public Node prntObj = null!;

    /// <summary>The parts of a body on which the graze can be, each seen from near.</summary>
    [Own] public List<Node> places = [];

    [Own] readonly List<IOGerms> randomGerms = [];
    [Own] IOWoundCut selectedCut = null!;
    float interval;

    public bool IsDone { get; private set; }

    bool CheckGermsCleaned => !randomGerms.Exists(germ => germ.Node.ActiveSelf);

    public override void Init()
    {
        base.Init();
        id = ID.WOUNDMINIGAME;
        ShowPlace(places.FirstOrDefault()?.Name ?? "");
        SelectRandomGewrms();
        Get<GamePanel>()!.Opening += SelectRandomGewrms;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsDone) return;
        if ((interval += Stage.TickSeconds) > SecondsBetweenChecks)
        {
            interval = 0;
            if (CheckGermsCleaned && !stitcher.Node.ActiveSelf) TakeTurns();
        }
        if (selectedCut.isStitched) Run(Finish());
    }

    /// <summary>The graze is on that part of the body.</summary>
    public void ShowPlace(string name)
    {
        foreach (var place in places) place.Show(place.Name == name);
    }

    /// <summary>Another graze, with other germs on it. A game that was left in the middle goes on.</summary>
    public void SelectRandomGewrms()
    {
        if (selectedCut != null && !IsDone) return;
        int chosen = Stage.Random.Next(cuts.Count);
        cuts.ShowOnly(chosen);
        selectedCut = chosen == 0 ? cut1 : cut2;
        selectedCut.Open();
        (chosen == 0 ? dirt1 : dirt2).Appear();
        var germs = (chosen == 0 ? firstGerms : secGerms).ToList();
        foreach (var germ in germs) germ.Node.Show(false);
        randomGerms.Clear();
        while (randomGerms.Count < GermsAtOnce && germs.Count > 0)
        {
            var germ = germs.GetRandomElement();
            germs.Remove(germ);
            germ.Appear();
            randomGerms.Add(germ);
        }
        (IsDone, interval) = (false, 0);
        woundCleaner.Node.Show(true);
        stitcher.Node.Show(false);
        prntObj.Show(false);
    }

    void TakeTurns()
    {
        woundCleaner.Node.Show(false);
        stitcher.Node.Show(true);
        stitcher.Squash(2);
        PlaySound("shine");
    }

    Steps Finish()
    {
        IsDone = true;
        woundCleaner.Node.Show(false);
        stitcher.Node.Show(false);
        prntObj.Show(true);
        PlaySound("win");
        yield return Wait.Seconds(SecondsToSeeIt);
        // Closed early, it may show another graze by now.
        if (IsDone) Get<GamePanel>()!.Close();
    }
}

/// <summary>Rubs germs and dirt off.</summary>
public sealed class IOWoundCleaner : IOHoverDrag
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.GERMS, ID.WOUNDDIRT);
    }

    /// <summary>What has gone makes room for the next.</summary>
    public override bool OnHover(IEntity interactor) => interactor.Node.ActiveSelf && base.OnHover(interactor);

    public override bool GoesTo(IEntity holder) => false;

    protected override void InitID() => (selfID, interactorID) = (ID.WOUNDCLEANER, ID.GERMS);

    protected override bool WorksOn(IEntity entity) => entity is IOGerms or IOWoundDirt;
}

/// <summary>Dirt on a graze. It fades under the cleaner within a second.</summary>
public sealed class IOWoundDirt : IOHoverModify
{
    const float Gone = 0.001f;

    float dirtAlpha = 1;

    [field: Own]
    SpriteRenderer dirtSprite => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public override bool WantsWork => Node.ActiveSelf;

    public void Appear()
    {
        dirtSprite.tint = Tint.White.Faded(dirtAlpha = 1);
        Node.Show(true);
    }

    public Steps Fading()
    {
        while (dirtAlpha > Gone)
        {
            yield return Wait.Frame;
            dirtAlpha -= Stage.TickSeconds;
            dirtSprite.tint = Tint.White.Faded(Math.Max(0, dirtAlpha));
        }
        Node.Show(false);
    }

    protected override void InitID() => (selfID, isStatic) = (ID.WOUNDDIRT, true);

    protected override Steps Change() => Fading();
}

/// <summary>Sews a graze together while it is held over it.</summary>
public sealed class IOStitcher : IOHoverDrag
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.WOUNDCUT);
    }

    public override bool GoesTo(IEntity holder) => false;

    protected override void InitID() => (selfID, interactorID) = (ID.STITCHER, ID.WOUNDCUT);
}

/// <summary>
/// The graze itself. It is sewn in two stages, and what has been done stays done when the needle leaves. Each time that this comes it makes
/// a stitch at once, so that short touches get there too.
/// </summary>
public sealed class IOWoundCut : IOHoverModify
{
    const float PerSecond = 2, HalfSewn = 10, Sewn = 20, AtOnce = 2, SeamBeforeLast = 0.8f;

    /// <summary>What it looks like before.</summary>
    public Sprite cutSprite = null!;

    /// <summary>Half sewn, and sewn.</summary>
    public List<Sprite> StitchSprites = [];

    /// <summary>What shows the stitches one by one: it grows from its pivot over a picture of them all.</summary>
    [Own] public Node seam = null!;

    float t;

    [field: Own]
    SpriteRenderer spriteRend => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public bool isStitched { get; private set; }

    public override bool WantsWork => !isStitched;

    /// <summary>Nothing is sewn yet.</summary>
    public void Open()
    {
        isStitched = false;
        spriteRend.sprite = cutSprite;
        Sew(-t);
    }

    public Steps Stitching()
    {
        Sew(AtOnce);
        while (!isStitched)
        {
            yield return Wait.Frame;
            Sew(PerSecond * Stage.TickSeconds);
        }
    }

    /// <summary>Makes the needle show itself.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Node.GetAbove<StitchingMiniGame>() is not { } game) return false;
        (game.stitcher.Node.ActiveSelf ? game.stitcher : (IObject)game.woundCleaner).Squash(2);
        PlaySound("tap");
        return true;
    }

    protected override void InitID() => (selfID, isStatic) = (ID.WOUNDCUT, true);

    protected override Steps Change() => Stitching();

    void Sew(float more)
    {
        t += more;
        isStitched = t > Sewn;
        // Until the last stitch is made, one sees that some are missing.
        seam.LocalScale = new(isStitched ? 1 : Math.Clamp(SeamBeforeLast * t / Sewn, 0.001f, SeamBeforeLast), 1);
        if (t > HalfSewn) spriteRend.sprite = StitchSprites[isStitched ? 1 : 0];
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (StitchSprites.Count != 2) check.Mistake(nameof(StitchSprites), "it needs two: half sewn, and sewn");
    }
}
