namespace Wuvi.Kit.Clocks;

/// <summary>One of two boards that count taps from 0 to 15. The one that takes the lead cheers, and the other sulks.</summary>
public sealed class ScoreBoard : IOTapTarget
{
    const int Scores = 16;
    const float FlashSeconds = 0.1f;

    /// <summary>The score that it begins with.</summary>
    public int currentScore;

    /// <summary>Shows the score.</summary>
    [Own] public Label scoreText = null!;

    /// <summary>The board with which it competes.</summary>
    public Link<ScoreBoard> opponentScoreBoard;

    /// <summary>Lights that flash at every point.</summary>
    public Link<IOSimpleTap> lights;

    /// <summary>Heard at a tap, when it takes the lead, and when it loses the lead.</summary>
    [SoundKey] public string? tapSound, happySound, sadSound;

    bool isWinnig;
    [Own] Animator? anim;
    TimedTask? flash;

    /// <summary>A scene that is left at once still sees its lights go out, or they would be on for good.</summary>
    public override bool IsAtRest => base.IsAtRest && flash is not { IsRunning: true };

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        ShowScore(currentScore);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        AddPoint();
        return true;
    }

    /// <summary>As a tap does. A game calls it when somebody has scored.</summary>
    public void AddPoint()
    {
        ShowScore(currentScore + 1);
        CheckOpponentScore();
        iSystem.Audio.PlayOneShot(tapSound);
        flash = Run(LightsOnOff());
    }

    [Saved("score")]
    int Score
    {
        get => currentScore;
        set => ShowScore(value);
    }

    [Saved("leads")]
    bool Leads
    {
        get => isWinnig;
        set => isWinnig = value;
    }

    [Saved("sulks")]
    bool Sulks
    {
        get => anim?.CurrentClip == "anim1";
        set => anim?.PlayToEnd(value ? "anim1" : "anim0");
    }

    public Steps LightsOnOff()
    {
        Flash();
        yield return Wait.Seconds(FlashSeconds);
        Flash();
    }

    /// <summary>Each board knows only of its own taps whether it leads.</summary>
    public void CheckOpponentScore()
    {
        if (opponentScoreBoard.Value is not { } opponent) return;
        bool leads = currentScore > opponent.currentScore;
        if (leads == isWinnig || currentScore == opponent.currentScore) return;
        isWinnig = leads;
        var (winner, loser) = leads ? (this, opponent) : (opponent, this);
        winner.PlayHappyAnimation();
        loser.PlaySadAnimation();
    }

    public void PlayHappyAnimation() => Answer("anim0", happySound);

    public void PlaySadAnimation() => Answer("anim1", sadSound);

    void Answer(string clip, string? sound)
    {
        anim?.Restart(clip);
        iSystem.Audio.PlayOneShot(sound);
    }

    void ShowScore(int score) => scoreText.Number = currentScore = score.InRound(Scores);

    void Flash()
    {
        if (lights.Value is { } lamps) lamps.ChangeTo(lamps.CurrentState + 1);
    }
}
