using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;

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

    /// <summary>The tool that rubs dirt and germs off. It is there first.</summary>
    [Own] public IOWoundCleaner woundCleaner = null!;

    /// <summary>The tool that sews the cut. It comes when the germs have gone.</summary>
    [Own] public IOStitcher stitcher = null!;

    /// <summary>Appears when the graze is mended.</summary>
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
