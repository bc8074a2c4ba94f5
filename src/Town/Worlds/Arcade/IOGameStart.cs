using Wuvi.Kit.Machines;
using Wuvi.Kit.Machines.Vending;
using Wuvi.Kit.Panels;
using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The front of the air hockey's cabinet. With a coin in its slot a tap brings the table into view. The front is also the cover of a hidden
/// compartment: after a good game it slides up, and its button brings it down again.
/// </summary>
public sealed class IOGameStart : IOTapTarget, IShuts
{
    const int HitsToOpen = 6;
    const float SecondsBeforeMove = 0.75f, MovesPerSecond = 0.35f, SecondsOfGoodbye = 1.3f;

    /// <summary>What pays for a game.</summary>
    [Own] public IOCoinSlot slot = null!;

    /// <summary>The table, on its panel.</summary>
    [SetByScene] public Link<IOAirHockeyGame> game;

    /// <summary>Shows the hits of the last game.</summary>
    [Own] public Label scoreText = null!;

    /// <summary>The compartment. They are saved with the cabinet.</summary>
    [Own] public List<Node> hiddenSlots = [];

    /// <summary>The compartment is open. It is drawn as this says at first.</summary>
    public bool isVisible = true;

    /// <summary>How far the front slides.</summary>
    [Span] public float moveDistance;

    /// <summary>The button that closes the hidden compartment.</summary>
    [Own] public OnTapEvent downButton = null!;

    /// <summary>Heard when the front slides.</summary>
    [SoundKey] public string? sliding;

    TimedTask? move, goodbye;
    Vector3 shutPlace;

    /// <summary>The table is in view, and a game is on.</summary>
    public bool isGameOn => game.Value is { IsPlaying: true };

    bool IShuts.IsShut => !isVisible;

    GamePanel Panel => game.Value!.Node.GetAbove<GamePanel>()!;

    public override void Init()
    {
        isStatic = true;
        shutPlace = Node.LocalPosition - (isVisible ? moveDistance : 0) * Vector3.UnitY;
        foreach (var compartment in hiddenSlots) compartment.GetOrAddComponent<Compartment>().Door = new(this);
        ShowButton();
        downButton.OnButtonTap += HideCompartment;
        scoreText.Node.GetOrAddComponent<StartsAnew>();
        if (game.Value == null) return;
        Panel.Opening += () => AdsHandler.Instance.HideBannerAd();
        Panel.Closing += WhenSentAway;
    }

    public override void OnRoomReady() => UpdateSlotState();

    /// <summary>Without a coin the slot shows what is missing. A tap during a game sends the table away and keeps the coin.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (slot.coin == null)
        {
            slot.ShowRefusal();
            return false;
        }
        if (isGameOn) TransitionIn();
        else
        {
            TransitionOut();
            game.Value?.StartGame();
        }
        return true;
    }

    /// <summary>
    /// The game is over: its coin is spent, and a good one opens the compartment, or shuts it if it is open. The table stays for a
    /// goodbye.
    /// </summary>
    public void CloseGame()
    {
        int hits = game.Value!.score;
        goodbye = this.After(Wait.Seconds(SecondsOfGoodbye), TransitionIn);
        slot.GameOver();
        scoreText.text = $"0{hits}";
        if (hits >= HitsToOpen) RevealCompartment();
    }

    /// <summary>Brings the table into view.</summary>
    public void TransitionOut()
    {
        goodbye?.Stop();
        Panel.Open();
    }

    /// <summary>Sends it away.</summary>
    public void TransitionIn() => Panel.Close();

    public void RevealCompartment()
    {
        if (move is not { IsRunning: true }) move = Run(MoveCompartment());
    }

    public void HideCompartment(Vector2 point, int pointerId) => RevealCompartment();

    public void UpdateSlotState()
    {
        foreach (var compartment in hiddenSlots) compartment.Get<Compartment>()!.SetOpen(isVisible);
    }

    /// <summary>It needs no place: it is always where the scene has it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithName(this).WithSavedMembers(this);

    [Saved("open")]
    bool IsOpen
    {
        get => isVisible;
        set
        {
            isVisible = value;
            Place(isVisible ? 1 : 0);
            ShowButton();
        }
    }

    /// <summary>The panel has gone, perhaps because the child has closed it. Six hits are good enough to count even so.</summary>
    void WhenSentAway()
    {
        SceneBuilder.Instance.showbanner_ad();
        if (!isGameOn) return;
        game.Value!.Leave();
        if (game.Value.score >= HitsToOpen) CloseGame();
    }

    void ShowButton()
    {
        downButton.Node.Visible = isVisible;
        downButton.ToggleAllColliders(isVisible);
    }

    /// <summary>The way up begins at 0.</summary>
    void Place(float part) => Node.LocalPosition = shutPlace + part * moveDistance * Vector3.UnitY;

    Steps MoveCompartment()
    {
        yield return Wait.Seconds(SecondsBeforeMove);
        isVisible = !isVisible;
        ShowButton();
        iSystem.Audio.PlayOneShot(sliding);
        yield return Wait.For(Tween(Stage.TickSeconds * MovesPerSecond, part =>
            Place(Easing.EaseInOutCubic(isVisible ? 0 : 1, isVisible ? 1 : 0, part))));
        UpdateSlotState();
    }
}
