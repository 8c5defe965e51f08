using Mossmere.Stage;

namespace Mossmere.Game;

public sealed partial class LocalFileManager
{
    public enum IconState { NOT_START, LOADING, READY }

    /// One icon. After a failure it stays as it is until the game starts again.
    public sealed class CachedFile(string remote, LivePicture? iconSpr = null) : LoadableItem
    {
        readonly List<Action<LivePicture>> listeners = [];
        bool hasFailed;

        public string remote { get; } = remote;
        public string local { get; } = FileNameOf(remote);
        public LivePicture? iconSpr { get; private set; } = iconSpr;
        public IconState state { get; private set; } = iconSpr is null ? IconState.NOT_START : IconState.READY;

        /// Calls at once when it is there, else as soon as it has come, and never when it cannot be had.
        public void GetIcon(Action<LivePicture> onSpriteLoaded)
        {
            if (iconSpr is not null)
            {
                onSpriteLoaded(iconSpr);
                return;
            }
            if (!hasFailed) listeners.Add(onSpriteLoaded);
            if (state != IconState.NOT_START) return;
            state = IconState.LOADING;
            DownloadManager.Instance.Add(this);
        }

        public override void DoLoad() => WebRequest.Get(remote).Done += Take;

        void Take(WebRequest request)
        {
            iconSpr = request.ToPicture();
            if (iconSpr is null) Log.Error($"could not download file {remote} : {request.Error ?? "is no picture"}");
            else state = IconState.READY;
            LoadedInternal();
            hasFailed = iconSpr is null;
            if (iconSpr is not null) foreach (var listener in listeners) ((Action<LivePicture>?)listener).Raise(iconSpr);
            listeners.Clear();
            if (iconSpr is null) return;
            Instance.Write(CACHE_DIR + local, request.Bytes.ToArray());
            Instance.Add(this);
        }
    }
}
