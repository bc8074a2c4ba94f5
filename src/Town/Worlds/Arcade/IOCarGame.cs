using Wuvi.Kit.Machines;
using Wuvi.Kit.Machines.Vending;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The cabinet of the car game. With a coin in its slot a tap brings its road into view; whoever comes through gets a ticket out of its
/// slit. Every game has a new road.
/// </summary>
public sealed class IOCarGame : IOTapTarget
{
    const float BeforeSlide = 0.5f, BeforeSlideBack = 1.4f, SecondsToPrint = 1;

    /// <summary>Plays "anim1" when its button goes down and "anim2" while it prints, and rests with "anim0".</summary>
    [Own] public Animator animator = null!;

    /// <summary>The template of its prize, an <see cref="IOGameTickect"/>.</summary>
    public Template tickect = null!;

    /// <summary>Where a ticket hangs until it is taken.</summary>
    [Own] public OutputSlot ticketSlot = null!;

    /// <summary>While it comes out, only what is inside this is seen of it.</summary>
    [Own] public SpriteMask slit = null!;

    /// <summary>What pays for a game.</summary>
    [Own] public IOCoinSlot slot = null!;

    /// <summary>The template of the road, an <see cref="IOCar_MiniGame"/>.</summary>
    public Template carMiniGame = null!;

    /// <summary>The panel that carries the road into view.</summary>
    [SetByScene] public Link<GamePanel> miniGameParentTransform;

    /// <summary>Heard when the road begins to come or go, and when the button goes down.</summary>
    [SoundKey] public string? slidingsound, buttonsound;

    TimedTask? sliding;

    /// <summary>The road of the present game, or of the next one.</summary>
    public Link<IOCar_MiniGame> miniGameRef { get; private set; }

    GamePanel Panel => miniGameParentTransform.Value!;

    bool IsBusy => sliding is { IsRunning: true } || Panel.IsOpen || Panel.IsMoving;

    public override void Init()
    {
        base.Init();
        if (miniGameParentTransform.Value == null) return;
        RenewMiniGame();
        Panel.Opened += () => miniGameRef.Value?.GameStart();
        Panel.Closing += GiveUp;
        Panel.Closed += RenewIfOver;
    }

    public IOCar_MiniGame InstantiateMiniGame()
    {
        var game = carMiniGame.Instantiate(Panel.Content, Panel.Content.Position).Get<IOCar_MiniGame>()!;
        game.Node.LocalPosition = Vector3.Zero;
        return game;
    }

    /// <summary>Without a coin the slot shows what is missing. While the road is on its way or in view, nothing else begins.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (miniGameParentTransform.Value == null) return false;
        if (IsBusy) return true;
        if (slot.coin == null)
        {
            slot.ShowRefusal();
            return false;
        }
        iSystem.Audio.PlayOneShot(buttonsound);
        animator.Restart("anim1");
        sliding = Run(MoveMiniGame());
        return true;
    }

    /// <summary>A ticket that was only tapped out of the slit must not hide the next one on the floor.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject ticket) this.HopOutIfOnlyTapped(ticket);
    }

    /// <summary>Brings the road into view, or takes it away when the child has seen how the game ended.</summary>
    public Steps MoveMiniGame()
    {
        bool comes = !Panel.IsOpen;
        yield return Wait.Seconds(comes ? BeforeSlide : BeforeSlideBack);
        iSystem.Audio.PlayOneShot(slidingsound);
        if (comes) Panel.Open();
        else Panel.Close();
        while (Panel.IsMoving) yield return Wait.Frame;
        // On the way back it may be printing.
        if (comes) animator.Play("anim0");
    }

    /// <summary>The game is over, won or lost.</summary>
    public void MoveGame()
    {
        if (miniGameRef.Value is { isGameCompleted: true }) Run(SpawnTicket());
        if (Panel.IsOpen) sliding = Run(MoveMiniGame());
        slot.GameOver();
    }

    /// <summary>
    /// The ticket is there at once, so that no leaving loses it. It creeps out when the road has left the view, and can be taken then.
    /// </summary>
    public Steps SpawnTicket()
    {
        if (ticketSlot.Thing is { } earlier) this.LetFallBefore(earlier);
        Link<IOGameTickect> printed = (IOGameTickect)ticketSlot.Give(tickect);
        try
        {
            Show(printed, 0);
            while (Panel.Openness > 0) yield return Wait.Frame;
            animator.Restart("anim2");
            yield return Wait.For(Tween(Stage.TickSeconds / SecondsToPrint, part => Show(printed, part)));
        }
        finally
        {
            Show(printed, 1);
        }
    }

    /// <summary>As much of the ticket as has come out.</summary>
    void Show(Link<IOGameTickect> printed, float part)
    {
        if (printed.Value is not { } ticket) return;
        ticket.ticketSprite.mask = part < 1 ? slit : null;
        ticket.ticketSprite.Node.Flourish.Move = Vector2.UnitY * (1 - part) * ticket.Height;
        ticket.TouchCollider.Enabled = part == 1;
    }

    /// <summary>Whoever puts the road away in the middle of a game keeps the coin, and meets another road next time.</summary>
    void GiveUp()
    {
        if (miniGameRef.Value is { IsPlaying: true } game) game.Leave();
    }

    void RenewIfOver()
    {
        if (miniGameRef.Value is { isGameOver: false }) return;
        miniGameRef.Value?.Node.Destroy();
        RenewMiniGame();
    }

    void RenewMiniGame()
    {
        var game = InstantiateMiniGame();
        game.carGame = this;
        miniGameRef = game;
    }
}
