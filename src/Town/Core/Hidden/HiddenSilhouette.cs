using Wuvi.Shell.Travel;

namespace Wuvi.Core.Hidden;

/// <summary>An outline that waits for the one thing that fits it, and a second later takes the child away.</summary>
public sealed class HiddenSilhouette : HiddenScene
{
    const float AdmiringSeconds = 1;

    /// <summary>What fits, and whatever looks the same.</summary>
    public Template puzzlePiece = null!;

    /// <summary>Its look before and after.</summary>
    [Own] public Node emptySilhouette = null!, filledSilhouette = null!;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.BASKET;
        ShowFilled(false);
    }

    public override bool OnTap(Vector2 point, int pointerId) => false;

    /// <summary>Known by its picture, for the piece that belongs to the room has no GUID.</summary>
    public override bool Suits(IObject thing) =>
        thing.Node.First<SpriteRenderer>()?.sprite == puzzlePiece.Root.First<SpriteRenderer>()?.sprite;

    public override bool Accepts(IObject thing) => !filledSilhouette.ActiveSelf;

    /// <summary>It says no to any other toy too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing)
    {
        Log.Info("Puzzle Piece Matched");
        ShowFilled(true);
        Squash(2);
        PlaySound("correct");
        thing.OnDump();
        LateExec(Travel, Wait.Seconds(AdmiringSeconds));
    }

    void ShowFilled(bool filled)
    {
        emptySilhouette.Show(!filled);
        filledSilhouette.Show(filled);
    }

    void Travel()
    {
        if (isHiddenScene) GameManager_2.Instance.OnBack();
        else if (Destination is var to) this.TriggerHiddenScene(to.GetWorldName(), sceneName, to.GetSceneIDName()!, to.GetBundleName()!);
    }
}
