namespace Wuvi.Kit.Panels;

/// <summary>
/// The life of a game on a panel: set up, start, game over, start again. Its parts follow through the callbacks; a subclass adds the play.
/// Nothing of it is saved but the high score.
/// </summary>
public class MiniGame : Component, IUpdates
{
    public const string SCORE_GAIN_ANIMATION_KEY = "gain", GAME_OVER_ANIMATION_KEY = "game_over", GAME_RESET_ANIMATION_KEY = "game_reset";

    /// <summary>The name under which its high score is kept.</summary>
    public string MiniGameName = "";

    /// <summary>Starts the game and vanishes; left out, the game starts as soon as the panel shows.</summary>
    [Own] public Button? playBtn;

    /// <summary>Appears when the game is over, and starts it again.</summary>
    [Own] public Button? restartBtn;

    /// <summary>Shows the score.</summary>
    [Own] public Label? currentScoreTopText;

    /// <summary>Plays "gain" when the score rises.</summary>
    [Own] public Animator? _topScoreAnimator;

    /// <summary>Plays "game_over", and "game_reset" at a restart.</summary>
    [Own] public Animator? _gameOverAnimator;

    /// <summary>Heard when the game ends.</summary>
    public SoundClip? gameOverSFX;

    protected int _currentScore;
    [Own] protected MiniGameInputSystem? _inputSystem;
    [Own] protected InteractiveSystem? _iSystem;

    bool _isGameOver, hasStarted;

    public event Action? GameInitCallBack, GameStartCallBack, GameOverCallBack, GameResetCallBack;

    /// <summary>A game reports its end by setting it, as often as it likes. During <see cref="GameOver"/> it still reads false.</summary>
    public bool IsGameOver
    {
        get => _isGameOver;
        set
        {
            if (value && !_isGameOver)
            {
                _soundManager?.PlayOneShot(gameOverSFX);
                GameOver();
            }
            _isGameOver = value;
        }
    }

    public int HighScore
    {
        get => Town.Current.Preferences.GetInt(HighScoreKey, 0);
        set => Town.Current.Preferences.Set(HighScoreKey, value);
    }

    public Camera? Camera => _iSystem?.Camera;

    protected SoundManager? _soundManager => _iSystem?.Audio;

    string HighScoreKey => MiniGameName + "_HIGHSCORE";

    /// <summary>The step of every tick while the panel shows. A subclass calls this one first.</summary>
    public virtual void Update()
    {
        if (hasStarted) return;
        hasStarted = true;
        Start();
    }

    public virtual void GameInit()
    {
        _iSystem = Node.GetAbove<InteractiveSystem>();
        (_inputSystem = Node.GetBelow<MiniGameInputSystem>(includeInactive: true))?.Node.SetActive(false);
        restartBtn?.Node.SetActive(false);
        GameInitCallBack?.Invoke();
        if (playBtn != null) playBtn.Clicked += GameStart;
        else GameStart();
        restartBtn?.Clicked += Reset;
    }

    public virtual void GameStart()
    {
        _isGameOver = false;
        _inputSystem?.Node.SetActive(true);
        playBtn?.Node.SetActive(false);
        restartBtn?.Node.SetActive(false);
        GameStartCallBack?.Invoke();
    }

    /// <summary>Reached by setting <see cref="IsGameOver"/>.</summary>
    public virtual void GameOver()
    {
        _inputSystem?.Node.SetActive(false);
        restartBtn?.Node.SetActive(true);
        _gameOverAnimator?.Play(GAME_OVER_ANIMATION_KEY);
        GameOverCallBack?.Invoke();
    }

    /// <summary>Leaves the score as it is.</summary>
    public virtual void Reset()
    {
        _gameOverAnimator?.Play(GAME_RESET_ANIMATION_KEY);
        GameResetCallBack?.Invoke();
        GameStart();
    }

    public virtual void GainScore(int value)
    {
        _currentScore += value;
        UpdateScore();
        _topScoreAnimator?.Restart(SCORE_GAIN_ANIMATION_KEY);
    }

    public virtual void UpdateScore() => currentScoreTopText?.Number = _currentScore;

    /// <summary>Runs once, in the first tick in which the panel shows. A subclass calls this one first.</summary>
    protected virtual void Start() => GameInit();
}
