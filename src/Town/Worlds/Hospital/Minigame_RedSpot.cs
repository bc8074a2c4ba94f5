namespace Wuvi.Worlds.Hospital;

/// <summary>A place that hurts. Its tag names the limb, such as "Righthand"; other places never lead to broken bones.</summary>
public sealed class Minigame_RedSpot : MRISectionTumor
{
    const int BonesGame = 1;

    /// <summary>The game of broken bones; left out, the second of the games.</summary>
    public Link<Bones_minigame> bones;

    /// <summary>The part of the body that is seen from near when there is a graze here, by its name on that panel.</summary>
    public string closeUp = "";

    /// <summary>What is there after a graze was mended, and after a bone was; may be left out.</summary>
    [Own] public Node? plaster, cast;

    protected override bool Fades => false;

    public override void Init()
    {
        base.Init();
        Node.Show(false);
        Unwrap();
    }

    public void Wrap(bool inCast) => (inCast ? cast : plaster)?.Show(true);

    public void Unwrap()
    {
        plaster?.Show(false);
        cast?.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iSystem.Node.First<Minigame_main>() is not { Checkactivegames: true } main) return false;
        var games = main.minigame.ToList();
        var bonesPanel = games.ElementAtOrDefault(BonesGame);
        if (!Bones_minigame.IsLimb(Node.Tag)) games.Remove(bonesPanel!);
        if (games.Count == 0) return false;
        var game = main.TakeTurn(games);
        if (game == bonesPanel) (bones.Value ?? game.Get<Bones_minigame>())?.Break(Node.Tag);
        game.Get<StitchingMiniGame>()?.ShowPlace(closeUp);
        main.Treat(this, game);
        return true;
    }
}
