namespace Mossmere.Game;

/// The moods of a character, by the names of the face's animations.
public static class CharaFaceAnimType
{
    public const string bukaixin = "bukaixin", chi = "chi", exin = "exin", guilian = "guilian", huazhuang = "huazhuang",
        kaixin = "kaixin", kaixin2 = "kaixin2", lianhong_start = "lianhong", lianhong = "lianhong2", moren = "moren",
        daku = "nishui", shuijiao = "shuijiao", shuijiao_upright = "shuijiao2", tu_start = "tu", tu = "tu2", tupaopao = "tupaopao",
        xiangchangzui = "xiangchangzui", xihuan = "xihuan";
}

/// Those of a big fairy, whose whole body takes part.
public static class BigFairyAnimType
{
    public const string bukaixin = "bukaixin", chi = "chi", kaixin = "kaixin", moren = "moren", shuijiao = "shuijiao",
        tu_start = "tu", tu = "tu2", sitdown = "tui", youshou = "youshou", zuoshou = "zuoshou";
}

/// Those of an animal.
public static class CharaAnimalAnimType
{
    public const string chi = "chi", kaixin = "kaixin", moren = "moren";
}
