namespace Mossmere.Game;

/// Numbers the whole game shares, and the base ids that code names.
public static class MyConst
{
    /// The name by which stores and the makers' services know the game.
    public const string applicationId = "com.example.mossmere";
    public static MyID MyGameId { get; } = new();

    /// The order of a thing while it is dragged.
    public const int DragAddSorting = 200;
    /// How much bigger a thing is while it is held.
    public const float dragScale = 1.2f;
    /// Degrees an arm turns when its hand takes something.
    public const float handHoldRotate = 15;
    public const string MY_ResourcesPath = "";
    public const string imageFileExtension = ".png";
    /// How many presses of the drawer's button lie between two advertisements.
    public const int banshiBtnTimesShowAd = 6;
    /// How often a spoken line is played before it stays silent.
    public const int voicePlayLimitTimes = 3;

    // Shared
    public const int returnGoodsPoint = 1005;
    public const int returnCharaPoint = 1006;
    public const int clothesConfigId = 1501;
    public const int clothesSpriteAtlasId = 1502;
    public const int floorClothesId = 1503;
    public const int yijiaId = 1504;
    public const int dragYijiaId = 1505;
    public const int dragClothes_Chara = 1505;
    public const int wing_white = 1565;
    public const int hintBubbleBaseId = 4001;
    public const int gift = 4002;
    public const int handBook_spriteAtlas = 4003;
    public const int others_spriteAtlas = 4004;
    public const int loading = 4005;
    public const int fillLoad = 4006;
    public const int roomPuzzleTar = 4007;
    public const int flyGift = 4008;
    public const int movingVessel = 4009;
    public const int diamond = 4010;
    public const int diamondPs = 4011;
    public const int hintHand = 4013;
    public const int hintFairy = 4014;
    public const int food_lemon = 70;
    public const int seed_egg = 6040;

    // Keys
    public const int key_flower = 3220;
    public const int key_ice = 3221;
    public const int key_blueGem = 3222;
    public const int key_crow = 3223;
    public const int key_star = 3224;
    public const int key_redGem = 3225;
    public const int key_pinkEar = 3226;
    public const int key_fishBone = 3227;

    // Ore stones
    public const int oreStone_yellow = 3228;
    public const int oreStone_green = 3229;
    public const int oreStone_blue = 3230;
    public const int oreStone_purple = 3231;
    public const int oreStone_purpleRed = 3232;
    public const int oreStone_red = 3233;

    // The collectible slab of each room
    public const int mudSlab_wing = 3261;
    public const int mudSlab_dragon = 3262;
    public const int mudSlab_crown = 3263;
    public const int mudSlab_tree = 3264;
    public const int mudSlab_fish = 3265;
    public const int mudSlab_gift = 3266;
    public const int mudSlab_hat = 3267;
    public const int mudSlab_crystal = 3268;
    public const int mudSlab_ice = 3269;

    // Pet fairy eggs
    public const int petFairyEgg_6 = 3205;
    public const int petFairyEgg_12 = 3211;
    public const int petFairyEgg_16 = 3215;

    // Carried props
    public const int prop_Sponge = 3239;
    public const int prop_scissor = 3241;
    public const int prop_vacuum = 3242;
    public const int prop_brush = 3243;
    public const int prop_toy = 3244;

    // Room-selection map
    public const int SelectRoom = 6901;
    public const int SR_corner = 6902;
    public const int StartRoom = 6903;

    // Fairy island
    public const int FairyIsland = 6001;

    // Home
    public const int Ho_wardrobeModel = 7048;
    public const int Ho_flyBroom = 7049;
    // The seats, in spite of their name.
    public const int Ho_broomTail_red = 7059;
    public const int Ho_broomTail_purple = 7060;
    public const int Ho_broomTail_green = 7061;
    public const int Ho_broomTail_pink = 7062;
    public const int Ho_broomTail_yellow = 7063;
    public const int Ho_broomTail_blue = 7064;
    public const int Ho_broomTail_n1 = 7065;
    public const int Ho_broomTail_n2 = 7066;

    public const int Ho_telescopeCanvas = 7073;

    // Mermaid beach
    public const int MermaidBeach = 8001;
    public const int MB_digPoint = 8006;
    public const int MB_shovelSandEffect = 8031;
    public const int MB_chipsItem = 8045;
    public const int MB_seaGull = 8046;
    public const int MB_drawnBubbleEffect = 8072;
    public const int MB_fishFood = 8076;

    // Magic lane
    public const int MagicLane = 9001;
    public const int ML_coin = 9016;
    public const int ML_tupaopaoEffect = 9050;
    public const int ML_shape_cat = 9075;
    public const int ML_shape_elf = 9076;
    public const int ML_shape_human = 9077;
    public const int ML_shape_slime = 9078;
    public const int ML_potionShape = 9095;
    public const int ML_potLightAnim = 9096;
    public const int ML_potionHeadEff = 9099;
    public const int ML_magicCircleEffect = 9105;
    public const int ML_switchInvertEffect = 9115;
    public const int ML_magicBallHint = 9123;
    public const int magicLane_dynamic_spriteAtlas = 9124;

    // Remains
    public const int Remains = 10001;
    public const int Rm_bg_spriteAtlas = 10013;

    // Castle
    public const int CA_sword = 11007;
    public const int CA_cirrusSmoke = 11008;
    public const int CA_jumpFish = 11011;

    // Dragon restaurant
    public const int DragonRestaurant = 12001;
    public const int DR_foodBag_blue = 12004;
    public const int DR_foodBag_yellow = 12005;
    public const int DR_treasureBox = 12037;
    public const int DR_dragonLockBtn = 12041;
    public const int DR_failFood = 12048;
    public const int DR_DropCoin = 12067;

    // Snow mountain
    public const int SM_iceSteam = 13050;
    public const int SM_iceSplinters = 13056;

    // Crystal mine
    public const int CrystalMine = 14001;
    public const int CM_spOreStone = 14007;
    public const int CM_cmLight_01 = 14010;
    public const int CM_cmLight_02 = 14011;
    public const int CM_cmLight_03 = 14012;
    public const int CM_cmLight_04 = 14013;
    public const int CM_cmLight_05 = 14014;
    public const int CM_cmLight_06 = 14015;
    public const int crystalMine_dynamic_spriteAtlas = 14030;

    // Hunter store
    public const int HunterStore = 15001;
    public const int HS_letter_01 = 15006;
    public const int HS_postCardCard = 15013;
    public const int HS_giftArea = 15014;
    public const int HS_cargoPackBox = 15038;

    // What rooms choose from. Read only.
    public static readonly List<int> oreStoneList = [3228, 3229, 3230, 3231, 3232, 3233];
    public static readonly List<int> allFairyEggs = [.. Enumerable.Range(3200, 20)];
    /// A pear, an apple, cherries, cheese, bread, a fried egg, soup, honey, pancakes, an acorn bun.
    public static readonly List<int> wanderFoods = [161, 5, 200, 120, 131, 105, 64, 18, 94, 100];
    /// An apple, a pear, cherries, a lemon.
    public static readonly List<int> FI_treeFoods = [5, 161, 200, 70];
    /// Ice cream, a cupcake, a doughnut, jelly, a berry tart, cake, an ice lolly, a star cookie, a sundae.
    public static readonly List<int> FI_dessertFood = [208, 86, 19, 156, 176, 96, 47, 30, 116];
    public static readonly List<int> Ho_adsGetCottons = [.. Enumerable.Range(3245, 8)];
    public static readonly List<int> Ho_randomCaptureLittleFairys = [.. Enumerable.Range(2513, 23)];
    public static readonly List<int> MB_pearls = [8066, 8067, 8068, 8069, 8070, 8071];
    /// Presents to unpack.
    public static readonly List<int> ML_laneGifts = [9117, 9118];
    public static readonly List<int> ML_creFairys = [2522, 2525, 2529, 2518, 2514];
    /// A chicken leg, a hot pepper, broccoli, a tomato, a croissant, a cucumber, a pretzel, a banana, an eggplant, pancakes, a potato, blueberries,
    /// peas, a pineapple, an apple, a pear, a lemon, an egg, a watermelon, cherries, a fried egg, cheese, a carrot.
    public static readonly List<int> DR_deliveryFoods = [1, 138, 122, 2, 172, 72, 160, 119, 143, 94, 60, 148, 139, 147, 5, 161, 70, 132, 149, 200, 105, 120, 6];
    public static readonly List<int> rewardEggs = [3209, 3210];
    /// A chicken leg, a hot pepper, a sausage, corn, a shrimp, marshmallows.
    public static readonly List<int> DR_dragonBabyWanderFoods = [1, 138, 113, 33, 36, 98];
    /// Toys and finds that only the lake has, a fish, an ice lolly, ice cream, a sundae, more toys, a fairy and a cut crystal.
    public static readonly List<int> SM_fishingGoodsList = [.. Enumerable.Range(13025, 14), 179, 47, 208, 116, 13042, 13043, 13044, 13045, 13046, 2513, 14007];
    public static readonly List<int> SM_iceList = [13039, 13040, 13041];
    /// An apple, a pear.
    public static readonly List<int> CA_TreeFoods = [5, 161];
    public static readonly List<int> CA_BerryFoods = [11003, 11004];
    public static readonly List<int> CA_BerryAnims = [11005, 11006];
    /// An apple, a carrot, a strawberry, a mushroom, a lemon, a banana, cheese, a pumpkin, a hot pepper, a watermelon, and what only a king is served.
    public static readonly List<int> CA_PaintRewardFoods = [5, 6, 17, 55, 70, 119, 120, 129, 138, 149, 11038, 11039, 11040, 11041, 11042];
}
