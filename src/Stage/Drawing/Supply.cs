using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Sees to it that everything to be painted has been rasterised: at once what is in view, beside the thread what may come into view.
sealed class Supply(Brush brush)
{
    /// Frames from one look at what is out of view to the next, unless something new has come into view.
    const int LookAhead = 8;
    /// How much comes onto pages in one frame of what is not in view yet.
    const long AheadBytes = 1 << 20;
    /// Milliseconds of work after which a frame has no time for what can wait.
    const double Busy = 8;

    readonly List<(Picture Picture, float Scale)> _missing = [];
    readonly List<Raster> _new = [];
    Task _ahead = Task.CompletedTask;
    int _untilLook;

    /// Pictures that are to be shown soon.
    sealed record Guests(List<Picture> Pictures, TaskCompletionSource HaveCome)
    {
        /// For which they stay when all have come: whoever waited for them begins to show them a little later.
        public int FramesLeft { get; set; } = 4;
    }

    static readonly ConcurrentQueue<Guests> _guests = [];

    /// A patient one waits for the best picture where a coarser or finer one could stand in meanwhile.
    public void Fetch(bool isPatient)
    {
        Find(isPatient);
        if (_missing.Count > 0)
        {
            _untilLook = 0;
            // One picture's sizes in their order, or chance would choose which of them serves for all.
            Parallel.ForEach(_missing.GroupBy(static missing => missing.Picture), static same =>
            {
                foreach (var (picture, scale) in same) picture.Prepare(scale);
            });
            Find(isPatient);
        }
        PutNew();
        Show(brush.Dabs);
        Show(brush.Masks);
        if (--_untilLook < 0 && brush.Views.Count > 0)
        {
            _untilLook = LookAhead;
            brush.LookBeyond();
            if (_ahead.IsCompleted && (Camera.Main.IsCovered || !Atlas.IsFull)) FetchBeyond();
        }
        PutAhead();
        if (_guests.TryPeek(out var guests)) Put(guests);
    }

    /// From any thread. The task ends when all are on pages.
    public static Task Bring(IEnumerable<Picture> pictures)
    {
        var guests = new Guests([.. pictures], new());
        _guests.Enqueue(guests);
        return guests.HaveCome.Task;
    }

    /// Those that are there stay until all have come. What had to make room for the others meanwhile is made again, one after the other.
    static void Put(Guests guests)
    {
        var (left, isLate) = (AheadBytes, false);
        Picture? lost = null;
        foreach (var picture in guests.Pictures)
            if (picture.Find(Pictures.ScreenScale) is not { } raster) lost ??= picture.IsBroken ? null : picture;
            else if (raster.Size.Width > 0) isLate |= !TryShow(raster, ref left);
        if (!isLate) lost?.Improve(Pictures.ScreenScale);
        if (isLate || lost is not null) return;
        // A page in a frame, or showing them would bring several at once.
        if (guests.Pictures.Exists(static picture => picture.Find(Pictures.ScreenScale)?.Page?.Bring() == true)) return;
        guests.HaveCome.TrySetResult();
        if (--guests.FramesLeft == 0) _guests.TryDequeue(out _);
    }

    void Find(bool isPatient)
    {
        _missing.Clear();
        Find(brush.Dabs, isPatient);
        Find(brush.Masks, isPatient);
    }

    void Find(List<Dab> dabs, bool isPatient)
    {
        foreach (ref var dab in CollectionsMarshal.AsSpan(dabs))
        {
            if (dab is not { Picture: { IsBroken: false } picture, Raster: null, Scale: > 0.001f and var scale }) continue;
            if (!isPatient || picture.IsReady(scale)) dab.Raster = picture.Find(scale);
            if (dab.Raster is null) _missing.Add((picture, scale));
        }
    }

    /// High ones first: so they lie closest together.
    void PutNew()
    {
        _new.Clear();
        foreach (ref readonly var dab in CollectionsMarshal.AsSpan(brush.Dabs))
            if (dab.Raster is { Size.Width: > 0, Page: null } raster) _new.Add(raster);
        if (_new.Count == 0) return;
        _new.Sort(static (one, other) => other.Size.Height.CompareTo(one.Size.Height));
        _new.ForEach(Atlas.Show);
    }

    static void Show(List<Dab> dabs)
    {
        foreach (ref readonly var dab in CollectionsMarshal.AsSpan(dabs))
            if (dab.Raster is { Size.Width: > 0 } raster) Atlas.Show(raster);
    }

    /// What will be in view when the camera shows something again or moves on, a few pictures a frame when there is time. Those that are there stay.
    void PutAhead()
    {
        var left = _ahead.IsCompleted && _guests.IsEmpty && !Pictures.AreInTheMaking && !Atlas.HasGrown && Theatre.Spent < Busy && !PageMemory.Add() ? AheadBytes : 0;
        foreach (ref readonly var dab in CollectionsMarshal.AsSpan(brush.Beyond))
            if ((dab.Raster ?? dab.Picture?.Find(dab.Scale)) is { Size.Width: > 0 } raster) TryShow(raster, ref left);
    }

    /// Not when it would be new and the frame has no time left for that. A big one has a frame to itself.
    static bool TryShow(Raster raster, ref long left)
    {
        if (raster.Page is null)
        {
            if (left <= 0 || Atlas.HasGrown || raster.Bytes > left && left < AheadBytes) return false;
            left -= raster.Bytes;
        }
        Atlas.Show(raster);
        return true;
    }

    /// Stops well before the atlas has to forget some of them, or the same pictures would be made again and again.
    void FetchBeyond()
    {
        var (missing, waiting) = (new List<(Picture Picture, float Scale)>(), new HashSet<Raster>());
        foreach (ref readonly var dab in CollectionsMarshal.AsSpan(brush.Beyond))
            if (dab is { Picture: { IsBroken: false } picture, Scale: > 0.001f and var scale })
                if (!picture.IsReady(scale)) missing.Add((picture, scale));
                else if (picture.Find(scale) is { } raster && (raster.Page is null || !Camera.Main.IsCovered)) waiting.Add(raster);
        var left = 3 * Atlas.MostWaiting / 4 - waiting.Sum(static raster => raster.Bytes);
        if (missing.Count > 0 && left > 0) _ahead = Backstage.Run(() =>
        {
            foreach (var (picture, scale) in missing)
                if (left > 0) left -= picture.Prepare(scale);
        });
    }
}
