namespace Wuvi.Kit.Puzzles;

/// <summary>One piece of a <see cref="PuzzleFrameManager"/>'s picture. It is drawn where it belongs.</summary>
public sealed class PuzzleFrame : IOTapTarget
{
    const float Near = 0.01f;

    /// <summary>Shows that it is chosen.</summary>
    [Own] public SpriteRenderer selectedSpriteRen = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? frameSelectionSound;

    /// <summary>It never moves, such as a piece of the frame.</summary>
    public bool isUpperFrame;

    [Own] PuzzleFrameManager? puzzleFrameManager;

    /// <summary>Its place in the finished picture, in the picture's own space.</summary>
    public Vector3 truePosition { get; private set; }

    public bool isSelected
    {
        get => selectedSpriteRen.Node.Visible;
        private set => selectedSpriteRen.Node.Visible = value;
    }

    public bool CheckPlacedOnRightPlace =>
        Math.Abs(LocalPosition.X - truePosition.X) < Near && Math.Abs(LocalPosition.Y - truePosition.Y) < Near;

    public override void Init()
    {
        base.Init();
        frameSelectionSound = iSystem.Audio.GetAudioKey(frameSelectionSound);
        puzzleFrameManager = Node.GetAbove<PuzzleFrameManager>();
        truePosition = LocalPosition;
        DeselectFrame();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isUpperFrame || puzzleFrameManager is not { isFrameInterchaning: false, IsPuzzleCompleted: false }) return false;
        iSystem.Audio.PlayOneShot(frameSelectionSound);
        isSelected = !isSelected;
        Squash();
        puzzleFrameManager.FrameTap(this, isSelected);
        return true;
    }

    public void DeselectFrame() => isSelected = false;
}
