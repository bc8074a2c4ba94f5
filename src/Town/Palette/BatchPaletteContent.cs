namespace Wuvi.Palette;

/// <summary>
/// What lies in the town's drawer: a tab in pages, each a view wide. Only one page holds real people, and only one load runs at a time.
/// </summary>
public sealed class BatchPaletteContent : PaletteContent
{
    const int LongestPage = 7, ShortPage = 4, SqueezedIn = 2, Puffs = 7;

    /// <summary>A machine with so many megabytes or fewer gets short pages.</summary>
    const int LittleMemory = 2000;

    const float SwipeWay = 5, Softness = 0.3f, Arrived = 0.1f;

    /// <summary>A template with a <see cref="PalettePlaceHolder"/>.</summary>
    public Template placeHolder = null!;

    /// <summary>Each is shown only where there is somebody that way.</summary>
    [Own] public Button leftScroll = null!, rightScroll = null!;

    /// <summary>The puff in which a placeholder gives way.</summary>
    [Own] public Particles poof = null!;

    readonly List<Batch> batches = [];
    TimedTask? loading;
    int batchIndex, nextBatchIndex;

    public override PaletteRow? Row => Current;

    /// <summary>How many stand side by side in the view.</summary>
    int Fitting => Math.Clamp((int)(ViewWidth / gap), 1, LongestPage);

    int BatchSize => Town.Current.Surroundings.Memory <= LittleMemory ? Math.Min(Fitting, ShortPage) : Fitting;

    int MostOnAPage => BatchSize + SqueezedIn;

    Batch? Current => batches.Count == 0 ? null : batches[batchIndex];

    public override void Init(CharacterPalette owner)
    {
        base.Init(owner);
        leftScroll.Clicked += () => OnSwipe(forward: false);
        rightScroll.Clicked += () => OnSwipe(forward: true);
    }

    public override void SetObjects(PaletteTab? tab)
    {
        StopLoading();
        LetGo();
        batches.ForEach(batch => batch.Dispose());
        batches.Clear();
        (batchIndex, nextBatchIndex, Node.LocalPosition) = (0, 0, Node.LocalPosition.SetX(0));
        if (tab == null) return;
        Log.Info($"RAM : {Town.Current.Surroundings.Memory}");
        foreach (string[] guids in palette.Waiting(tab).Chunk(BatchSize).DefaultIfEmpty([]))
        {
            var batch = InsertBatch(batches.Count);
            foreach (var (index, guid) in guids.Index()) batch.AddPlaceHolder(guid, index);
            batch.UpdatePositions(lerp: false);
        }
    }

    public override void UpdatePositions()
    {
        if (Current == null) return;
        if (!IsHeld) targetPosition = -nextBatchIndex * ViewWidth;
        Slide(Softness, (0.5f - batches.Count) * ViewWidth, ViewWidth / 2);
        if (!IsHeld && Math.Abs(Node.LocalPosition.X - targetPosition) < Arrived) SetBatch();
        if (batchIndex == nextBatchIndex && palette.IsShowing == State.Visible) loading ??= Run(Current.Load(Puff));

        for (int i = 0; i < batches.Count; i++)
        {
            var batch = batches[i];
            batch.Node.LocalPosition = new(i * ViewWidth, 0, 0);
            batch.Node.Visible = Math.Abs(i * ViewWidth + Node.LocalPosition.X) < ViewWidth;
            batch.gap = gap * Fitting / Math.Max(Fitting, batch.paletteObjects.Count);
            if (batch.Node.Visible) batch.UpdatePositions(lerp: true);
        }
        leftScroll.Node.SetActive(Neighbour(-1) != null);
        rightScroll.Node.SetActive(Neighbour(+1) != null);
        if (batches[nextBatchIndex].IsEmpty) nextBatchIndex = Neighbour(+1) ?? Neighbour(-1) ?? nextBatchIndex;
    }

    public override void Rest() => UnloadCurrentBatch();

    public void OnSwipe(bool forward) => nextBatchIndex = Neighbour(forward ? +1 : -1) ?? nextBatchIndex;

    protected override void OnFlung(float way)
    {
        if (Math.Abs(way) > SwipeWay) OnSwipe(forward: way < 0);
    }

    /// <summary>Onto the page that the child sees, or is about to. On a full one they move up, and then one goes to the next.</summary>
    protected override void Add(PaletteObject someone)
    {
        SetBatch();
        var page = Current!;
        page.Insert(someone);
        if (page.paletteObjects.Count > MostOnAPage)
        {
            var last = page.paletteObjects.Last(other => other != someone);
            page.Remove(last);
            bool hasRoom = batches.ElementAtOrDefault(batchIndex + 1)?.paletteObjects.Count < MostOnAPage;
            (hasRoom ? batches[batchIndex + 1] : InsertBatch(batchIndex + 1)).AddPlaceHolder(last.PreferredGuid, 0);
        }
        if (!IsLive) UnloadCurrentBatch();
    }

    void SetBatch()
    {
        if (batchIndex == nextBatchIndex) return;
        UnloadCurrentBatch();
        batchIndex = nextBatchIndex;
    }

    void UnloadCurrentBatch()
    {
        StopLoading();
        Current?.Unload();
    }

    void StopLoading()
    {
        loading?.Stop();
        loading = null;
    }

    Batch InsertBatch(int index)
    {
        var page = new Node("page", Node) { LocalPosition = new(index * ViewWidth, 0, 0) };
        batches.Insert(index, new Batch(palette, page, placeHolder) { gap = gap });
        return batches[index];
    }

    /// <summary>The nearest page that way with anybody on it.</summary>
    int? Neighbour(int step)
    {
        for (int index = nextBatchIndex + step; index >= 0 && index < batches.Count; index += step)
            if (!batches[index].IsEmpty) return index;
        return null;
    }

    void Puff(Vector2 at)
    {
        for (int i = 0; i < Puffs; i++) poof.Emit(at);
    }
}
