using Mossmere.Stage;

namespace Mossmere.Game;

/// Nothing leaves this machine, so there are no advertisements but one: a short film of the makers' own, for whoever wants to earn something.
public sealed class InHouseAds : IAdPlatform
{
    public void Load(AdKind kind, Action<Ad?, string> onLoaded)
    {
        if (kind == AdKind.rewarded) onLoaded(new FilmAd(), "");
        else onLoaded(null, "none loaded");
    }

    sealed class FilmAd : Ad
    {
        bool _wasShown;

        public override bool CanShow => !_wasShown;

        static Node? Template => Assets.Load<Node>("templates/panels/film");

        public override void GetReady()
        {
            if (Template is { } film) Pictures.Prepare(film);
        }

        public override void Show()
        {
            _wasShown = true;
            var camera = SceneProperty.Instance.uiCam.Node;
            if (Template?.Copy(camera, camera.Position).Get<RewardFilm>() is not { } film)
            {
                Failed.Raise("there is no film");
                return;
            }
            film.Node.SetLayerOfAll(SceneProperty.UiLayer);
            Opened.Raise();
            film.onFin += wasWatched =>
            {
                if (wasWatched) Earned.Raise();
                Closed.Raise();
            };
        }
    }
}
