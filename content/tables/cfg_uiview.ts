/*
 * Builds the table of views: the screens, the pages of shared windows and the buttons that lead to
 * them. A row ties a name to the module and function that open it, to the feature in `func_id`
 * that it depends on and, where it has one, to a button and a red dot function. Pages that belong
 * together are written as short lists, and a `map` after each list adds what they share and
 * numbers them in order. The export joins these groups with the views that stand alone, and ends
 * with the placeholders from `waiting`.
 */
import { heroes, views } from '#content/stories/cast';

/** A screen whose feature is still to come: no player reaches what this function asks for. */
const locked = 380001;
/**
 * Shared by the views 390201 and 390203, the field and its stage details, so both depend on the
 * same feature. The map, 390202, belongs to the same area but has no `func_id` and so does not
 * depend on it.
 */
const field = 380101;

/**
 * Puts the button of a feature that is still to come on the screen: the view is open but opens nothing, so a tap tells
 * what the feature's own view asks for.
 */
const waiting = (btnId: number, name: string) => ({ id: 380_000 + btnId, name, order: 99, btnId });

/**
 * Expands the short name of a picture, so `beibao` becomes `uiRes/main-view/icon_sys_beibao.png`.
 * The lists of pages keep that short name in a field that is also called `icon`; their maps rename
 * it to `picture` while unpacking, which keeps this function reachable and the raw name out of the
 * finished row. The monthly card writes out its full path because its picture is in another
 * folder.
 */
const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;

/** The pages of the genes' window; the button of the main screen leads to the first one with news. */
const genes = [
  {
    id: 390301,
    view: 'GeneUIView',
    name: '吸收',
    btnId: 100,
    openfunc: 'show_main',
    dotfunc: 'redot_all',
    icon: 'jiyin',
  },
  { id: 390302, view: 'GeneUnlockUIView', name: '解锁', openfunc: 'showGeneUnlock', icon: 'jiyin_jiesuo' },
  { id: 390303, view: 'GeneStrongUIView', name: '强化', openfunc: 'showGeneStrong', icon: 'jiyin_qianghua' },
  { id: 390304, view: 'GeneFuseUIView', name: '融合', openfunc: 'showGeneMerge', icon: 'jiyin_ronghe' },
  { id: 390305, view: 'GeneAffineUIView', name: '亲和', openfunc: 'showGeneAffinity', icon: 'jiyin_qinhe' },
  { id: 390306, view: 'GeneBagUIView', name: '基因库', openfunc: 'showGeneStore', icon: 'jiyin_beibao' },
  { id: 390307, view: 'GeneBookView', name: '图鉴', openfunc: 'showGeneBook', icon: 'jiyin_tujian' },
].map(({ icon: picture, ...row }, index) => ({
  ...{ ...row, order: index + 1, func_id: 380301, module: 'gene_m', btnpath: icon(picture) },
}));

/**
 * The default feature of the shop pages. It is spread before the row, so the talent and water
 * shops can replace it with their own `func_id`, while `order`, `module` and `btnpath` come after
 * the row and hold for each page. Swapping the two would put all pages under this one feature. The
 * guild's list works the same way, with its boss page as the exception. The monthly card uses this
 * id too, although it is not a page of the shops. Only the page with a `btnId` gets the red dot
 * function, since the dot belongs to the button.
 */
const shopFunction = 380902;
/** The pages of the shops' window. The button of the main screen leads to the first one. */
const shops = [
  { id: 390902, view: 'GiftShopView', name: '礼包', openfunc: 'showGiftShopView', icon: 'libao', btnId: 203 },
  { id: 390905, view: 'PropShopView', name: '道具', openfunc: 'showPropShopView', icon: 'daojushangdian' },
  { id: 390903, view: 'GeneShopView', name: '基因', openfunc: 'showGeneShopView', icon: 'jiyin' },
  { id: 390901, view: 'NatureShop', name: '天赋', openfunc: 'showNatureShopView', icon: 'tianfu', func_id: 380906 },
  { id: 390906, view: 'PureWaterShop', name: '纯水', openfunc: 'showWaterShopView', icon: 'chunshui', func_id: 380907 },
  { id: 390904, view: 'ReChargeView', name: '充值', openfunc: 'showReChargeView', icon: 'chongzhi' },
].map(({ icon: picture, ...row }, index) => ({
  ...{ func_id: shopFunction, ...row, order: index + 1, module: 'shop', btnpath: icon(picture) },
  ...(row.btnId && { dotfunc: 'ShopShowRedDot' }),
}));

/** The pages of the guild's window, and the missions of guild mates. */
const guild = [
  { id: 391901, view: 'GuildSystemView', name: '兵团', openfunc: 'showGuildListView', icon: 'gonghui', btnId: 307 },
  { id: 391904, view: 'GuildInfoView', name: '成员', openfunc: 'showGuildInfoView', icon: 'duiwu' },
  { id: 391903, view: 'GuildBossView', name: '首领', func_id: 381708, icon: 'shijieboss' },
  { id: 391905, view: 'GuildListView', name: '列表', openfunc: 'showGuildListView', icon: 'haoyouliebiao' },
  { id: 391902, name: '任务加速', openfunc: 'showGuildQuickenDialog', icon: 'xianshihuodong', btnId: 501 },
].map(({ icon: picture, ...row }, index) => ({
  ...{ func_id: 381701, ...row, order: index + 1, module: 'guild_m', btnpath: icon(picture) },
  ...(row.btnId && { dotfunc: row.btnId === 307 ? 'showGuildDot' : 'guildMissionDot' }),
}));

/** The server opens them, each while it has a gift pack to offer. */
const limitedGifts = [1, 2, 5, 6].map((type) => ({
  ...{ id: 400_710 + type, name: '限时礼包', order: 1, func_id: 400710, btnId: 411 + type },
  ...{ module: 'active_m', openfunc: `showTimeLimlitByType${type}` },
}));

/** Pages of composing. Those of weapons and jewellery lie in the window of forging. */
const composing = [
  { id: 391201, name: '装备合成', btnId: 401, kind: 380601, dotfunc: 'hasEquipItemCompose' },
  { id: 391202, name: '装甲合成', btnId: 401, kind: 380602, dotfunc: 'hasWingItemCompose' },
  { id: 391203, name: '道具合成', btnId: 401, kind: 380603, dotfunc: 'hasItemItemCompose' },
].map(({ kind, ...row }, index) => ({
  ...{ ...row, order: index + 1, func_id: kind, module: 'compose_m', openfunc: 'showComposeUIView' },
  ...{ openParam: [0, 0, kind], btnpath: icon('hecheng') },
}));
/**
 * Continues the numbering of `composing`, whose pages take 1 to 3: `index + 4` gives these two 4
 * and 5. A further composing page would collide with the 4 here unless this offset moves too.
 * `kind` fills both `func_id` and the last place of `openParam`, so 390204's neighbour 391204
 * opens with `[0, 0, 380604]`. The two pages share one opening function, and that parameter tells
 * them apart. Neither has a `btnId`, unlike the composing pages, which all sit on button 401.
 */
const forging = [
  { id: 391204, view: 'ComposeForgeEquipUIView', name: '武器打造', kind: 380604, dotfunc: 'hasWeaponItemComposeForge' },
  {
    id: 391205,
    view: 'ComposeForgeJeweleryUIView',
    name: '首饰打造',
    kind: 380605,
    dotfunc: 'hasJeweleryItemComposeForge',
  },
].map(({ kind, ...row }, index) => ({
  ...{ ...row, order: index + 4, func_id: kind, module: 'composeForge_m', openfunc: 'showComposeForgeEquipUIView' },
  ...{ openParam: [0, 0, kind], btnpath: icon('wuqidazao') },
}));

/**
 * Several views may share a button, and `order` then ranks them: 202 carries the daily sign-in as
 * 1 and the achievements as 2, and 418 carries the three fashion pages. The placeholders reuse the
 * buttons 300, 314 and 408 with order 99, behind the real views with order 1, and their ids, such
 * as 380300, come from the button. Gift packs take 411 plus their type, so types 1 to 6 fit
 * between tactics on 411 and fashion on 418, while a type 7 would collide. Rows split into several
 * spreads repeat no key, so the order of the pieces does not matter.
 */
export default [
  ...composing,
  ...forging,
  ...shops,
  { id: 390908, name: '黑市', order: 1, func_id: 380908, module: 'Mall_m', openfunc: 'openMall', dotfunc: 'dotFunc' },
  {
    id: views.chooseClass,
    name: '选择序列',
    module: 'story_m',
    openfunc: 'showSelect',
    openParam: Object.values(heroes),
  },
  { id: views.nameHero, name: '命名', module: 'story_m', openfunc: 'showCreate' },
  {
    id: 390101,
    name: '主城',
    order: 1,
    btnId: 1000,
    module: 'maincity_m',
    openfunc: 'show',
    btnpath: icon('zhucheng'),
  },
  {
    id: 390102,
    view: 'VipUIView',
    name: '贵宾',
    order: 1,
    func_id: 380102,
    btnId: 800,
    module: 'vip',
    openfunc: 'openVipView',
    dotfunc: 'showRedot',
  },
  {
    id: 390103,
    view: 'BuffMenuUIView',
    name: '增益',
    order: 1,
    btnId: 600,
    module: 'equip_m',
    openfunc: 'openBuffMenuView',
  },
  { id: 390109, name: '头像框', module: 'protraitFrame', openfunc: 'showView' },
  { id: 390104, name: '基因检测', order: 1, module: 'task_m', openfunc: 'showGeneCheckUIView' },
  {
    id: 390105,
    name: '战队',
    order: 1,
    btnId: 312,
    module: 'task_m',
    openfunc: 'showTeamTaskUIView',
    dotfunc: 'teamTaskIsShowRedDot',
    btnpath: icon('zhandui'),
  },
  {
    id: 390201,
    name: '野外',
    order: 1,
    func_id: field,
    btnId: 1001,
    module: 'battle_m',
    openfunc: 'showMatchUI',
    btnpath: icon('yewai'),
  },
  { id: 390203, name: '关卡', order: 2, func_id: field, module: 'battle_m', openfunc: 'goMatchDetailsUI' },
  { id: 390202, name: '地图', order: 1, btnId: 313, module: 'map', openfunc: 'show_chapter', btnpath: icon('ditu') },
  {
    id: 390601,
    name: '经验池',
    order: 1,
    btnId: 1100,
    module: 'YMain',
    openfunc: 'showExpPool',
    btnpath: icon('jingyanchi'),
  },
  ...[
    { id: 390603, name: '经验卡', openfunc: 'showExpCard', btnpath: icon('jingyanka') },
    { id: 390604, name: '经验宠物', openfunc: 'showExpBaby', btnpath: icon('jingyanchong') },
  ].map((row) => ({ ...row, order: 2, module: 'YMain' })),
  {
    id: 390501,
    view: 'BagUIView',
    name: '背包',
    order: 1,
    btnId: 102,
    module: 'bag_m',
    openfunc: 'showBag',
    btnpath: icon('beibao'),
  },
  { id: 390701, name: '聊天', order: 1, module: 'main_m', openfunc: 'openChatView' },
  {
    id: 390702,
    view: 'EmailMainView',
    name: '邮件',
    order: 1,
    btnId: 1300,
    module: 'email_m',
    openfunc: 'showEmailView',
    dotfunc: 'showNewMailRedDot',
    btnpath: icon('youjian'),
  },
  { id: 390801, name: '招募英雄', order: 1, module: 'role_m', openfunc: 'createNextRole', btnpath: icon('duiwu') },
  {
    id: 390802,
    view: 'StrongerGuideTip',
    name: '我要变强',
    order: 1,
    btnId: 902,
    module: 'stronger',
    openfunc: 'openStongerGuideTip',
    dotfunc: 'showStongerDot',
    btnpath: icon('bianqiang'),
  },
  {
    id: 400301,
    view: 'SettingView',
    name: '设置',
    order: 1,
    btnId: 499,
    module: 'setting_m',
    openfunc: 'showSettingView',
    dotfunc: 'showRedot',
    btnpath: icon('shezhi'),
  },
  ...genes,
  {
    id: 390401,
    view: 'EquipUIView',
    name: '装备',
    order: 1,
    btnId: 101,
    module: 'equip_m',
    openfunc: 'showEquipUIByIndex',
    dotfunc: 'displayRedDot',
    btnpath: icon('juese'),
  },
  {
    ...{ id: 392601, view: 'ArenaMain', name: '竞技场', order: 1, func_id: 380914, btnId: 314, module: 'arena_m' },
    ...{ openfunc: 'showArenaUIView', dotfunc: 'displayRedDot', bugfunc: 'popupBuyDialog' },
    btnpath: icon('huangyejingjichang'),
  },
  {
    ...{ id: 393103, view: 'PvpRatingView', name: '积分竞技', order: 9, func_id: 380915, btnId: 505, module: 'rank_m' },
    ...{ openfunc: 'showPvpRatingView', dotfunc: 'redDot', btnpath: icon('jifenpaiming') },
  },
  {
    ...{ id: 393104, view: 'RankRushView', name: '冲榜', order: 1, func_id: 380916, btnId: 506, module: 'rank_m' },
    ...{ openfunc: 'showRushRankView', dotfunc: 'rushRedDot', btnpath: icon('chongbang') },
  },
  {
    ...{ id: 391802, view: 'DungeonsMain', name: '变种危楼', order: 1, func_id: 381802, btnId: 303 },
    ...{ module: 'dungons', openfunc: 'showPanel', dotfunc: 'displayRedDot', btnpath: icon('patajingyan') },
  },
  {
    ...{ id: 392901, view: 'BarrierView', name: '突破屏障', order: 1, func_id: 382901, btnId: 315, module: 'barrier' },
    ...{ openfunc: 'showView', dotfunc: 'barrierDot', btnpath: icon('danrenfuben') },
  },
  {
    ...{ id: 391804, view: 'DungeonsExpMain', name: '经验副本', order: 1, func_id: 381804, btnId: 311 },
    ...{ module: 'dungeons_exp_m', openfunc: 'showDungeonsExpUIView', dotfunc: 'displayRedDot' },
    ...{ bugfunc: 'popupBuyDialog', btnpath: icon('jingyanfuben') },
  },
  {
    ...{ id: 391002, view: 'DailyTaskMainView', name: '日常任务', order: 1, func_id: 381002, btnId: 304 },
    ...{ module: 'dailyTask_m', openfunc: 'showDailyTaskView', dotfunc: 'dailyTaskIsShowRedDot' },
    btnpath: icon('meirijiangli'),
  },
  {
    ...{ id: 391101, view: 'WorldBossUIView', name: '世界首领', order: 1, func_id: 380910, btnId: 300 },
    ...{ module: 'wboss_m', openfunc: 'showWBossUIView', dotfunc: 'dotFunc', btnpath: icon('shijieboss') },
  },
  {
    ...{ id: 391103, view: 'RadiationJungleUIView', name: '辐射丛林', order: 1, func_id: 380911, btnId: 302 },
    ...{ module: 'RadJungle_m', openfunc: 'showRadBossView', dotfunc: 'dotFunc', btnpath: icon('fusheconglin') },
  },
  {
    id: 391102,
    view: 'PersonalBossUIView',
    name: '个人首领',
    order: 2,
    func_id: 380905,
    btnId: 301,
    module: 'percopy_m',
    openfunc: 'btnClickFunc',
    dotfunc: 'dotFunc',
    btnpath: icon('gerenboss'),
  },
  {
    ...{ id: 391301, view: 'MilitaryTaskUI', name: '军阶', order: 1, func_id: 381301, btnId: 310, module: 'military' },
    ...{ openfunc: 'showMilitaryView', dotfunc: 'getBtnIfDot', btnpath: icon('junjie') },
  },
  {
    ...{ id: 391601, view: 'RideMainView', name: '座驾', order: 1, func_id: 381501, btnId: 406, module: 'ride_m' },
    ...{ openfunc: 'showRideMainView', dotfunc: 'showMainCityRideDot', btnpath: icon('zuojia') },
  },
  {
    ...{ id: 391602, view: 'RideUpgradeView', name: '座驾精通', order: 2, func_id: 381502, module: 'ride_m' },
    ...{ openfunc: 'showRideMasterView', btnpath: icon('zuojiajingtong') },
  },
  {
    ...{ id: 391603, view: 'RideRenewView', name: '座驾改装', order: 3, func_id: 381503, module: 'ride_m' },
    ...{ openfunc: 'showRideRefitView', btnpath: icon('zuojiagaizhuang') },
  },
  {
    ...{ id: 401301, view: 'FashionView', name: '时装', order: 1, func_id: 383901, btnId: 418, module: 'fashion_m' },
    ...{ openfunc: 'showFashionView', dotfunc: 'showFashionDot', btnpath: icon('shizhuang') },
  },
  {
    ...{ id: 401302, view: 'WardrobeView', name: '衣橱', order: 2, func_id: 383901, btnId: 418, module: 'fashion_m' },
    ...{ openfunc: 'showWardRobeView', dotfunc: 'showWardRobeDot', btnpath: icon('yigui') },
  },
  {
    ...{ id: 401311, view: 'FootPrintView', name: '足迹', order: 3, func_id: 383901, btnId: 418, module: 'fashion_m' },
    ...{ openfunc: 'showFootPrintView', dotfunc: 'showFootPrintDot', btnpath: icon('zuji') },
  },
  {
    ...{ id: 400601, view: 'NatureView', name: '天赋', order: 1, func_id: 383601, btnId: 410, module: 'nature_m' },
    ...{ openfunc: 'showNatureView', dotfunc: 'showNatureDot', btnpath: icon('tianfu') },
  },
  {
    ...{ id: 400401, view: 'TacticsMain', name: '战术', order: 1, func_id: 383401, btnId: 411, module: 'tacTics' },
    ...{ openfunc: 'showTacticsMain', dotfunc: 'showTacticsDot', btnpath: icon('zhanshu') },
  },
  {
    ...{
      id: 400901,
      view: 'SoulEquipView',
      name: '科研匣',
      order: 1,
      func_id: 384101,
      btnId: 502,
      module: 'soulEquip',
    },
    ...{ openfunc: 'showSoulEquipView', dotfunc: 'showSoulEquipViewRed', btnpath: icon('keyanxia') },
  },
  ...guild,
  {
    id: 392001,
    view: 'ForgeMain',
    name: '强化',
    order: 1,
    func_id: 382001,
    btnId: 400,
    module: 'forge_m',
    openfunc: 'showEquipStrongUIView',
    btnpath: icon('zhuangbeiqianghua'),
  },
  {
    id: 392002,
    view: 'EquipBuildMainView',
    name: '套装',
    order: 3,
    btnId: 402,
    module: 'equipbuild_m',
    openfunc: 'showEquipBuildMainView',
    dotfunc: 'ShowMainCitySuitDot',
    btnpath: icon('taozhuang'),
  },
  {
    id: 392004,
    view: 'BloodLineUIView',
    name: '血脉',
    order: 1,
    func_id: 382004,
    btnId: 405,
    module: 'blood_m',
    openfunc: 'showBloodLineUIView',
    dotfunc: 'hasBloodCanUp',
    btnpath: icon('xuemai'),
  },
  {
    id: 392011,
    view: 'EnergyStoneInsertView',
    name: '能量石',
    order: 1,
    func_id: 382011,
    btnId: 403,
    module: 'energystone_m',
    openfunc: 'showEnergyStoneInsertView',
    dotfunc: 'redDotEnergy',
    btnpath: icon('nengliangshi'),
  },
  {
    id: 392005,
    view: 'reagentmain',
    name: '药剂',
    order: 1,
    func_id: 382005,
    btnId: 404,
    module: 'reagent',
    openfunc: 'showPanel',
    dotfunc: 'displayRedDot',
    btnpath: icon('yaoji'),
  },
  {
    ...{ id: 390403, view: 'MechaMainView', name: '装甲', order: 4, func_id: 380403, module: 'mecha' },
    ...{ openfunc: 'showPanel', dotfunc: 'showMechaDot', btnpath: icon('chibang') },
  },
  { id: 392007, view: 'epithetmain', name: '称号', order: 3, module: 'epithet', btnpath: icon('chenghao') },
  {
    ...{ id: 392008, view: 'TeamUIView', name: '队伍', order: 1, func_id: 382101, btnId: 900, module: 'team_m' },
    ...{ openfunc: 'showTeamView', dotfunc: '_applyInfoLength', btnpath: icon('duiwu') },
  },
  {
    ...{ id: 392009, name: '组队邀请', order: 1, func_id: 382101, btnId: 901, module: 'team_m' },
    ...{ openfunc: 'showInviteTeamPopView', dotfunc: '_inviteInfoLength', btnpath: icon('duiwuyaoqing') },
  },
  {
    id: 392006,
    name: '好友',
    order: 1,
    func_id: 382006,
    btnId: 1200,
    module: 'social_m',
    openfunc: 'showFriendsView',
    dotfunc: 'showRedDot',
    btnpath: icon('haoyouliebiao'),
  },
  { id: 392501, name: '无人机', order: 1, func_id: locked, btnId: 408, module: 'assassin_m', btnpath: icon('anqi') },
  {
    id: 391401,
    name: '速战训练',
    order: 1,
    func_id: 380904,
    btnId: 306,
    module: 'battle_q',
    openfunc: 'openBattQuickDialog',
    dotfunc: 'showRedDot',
    btnpath: icon('suzhan'),
  },
  {
    ...{ id: 391001, view: 'SignInUIView', name: '每日签到', order: 1, func_id: 381001, btnId: 202 },
    ...{ module: 'signin_m', openfunc: 'showSignInUIView', dotfunc: 'showRedot', btnpath: icon('meiriqiandao') },
  },
  {
    ...{ id: 392701, view: 'AchievementUIView', name: '成就', order: 2, func_id: 382701, btnId: 202 },
    ...{ module: 'achievement_m', openfunc: 'showAchievementUIView', dotfunc: 'displayRedDot' },
    btnpath: icon('chengjiu'),
  },
  {
    ...{ id: 391004, view: 'PrayUIView', name: '许愿机', order: 1, func_id: 391004, btnId: 204 },
    ...{ module: 'pray_m', openfunc: 'showPrayUIView', dotfunc: 'showPrayDot', btnpath: icon('xuyuanjiqi') },
  },
  {
    ...{ id: 391005, view: 'PrayStorageUIView', name: '许愿仓库', order: 2, func_id: 391004 },
    ...{ module: 'pray_m', openfunc: 'showPrayStorage', dotfunc: 'showPrayStorageDot', btnpath: icon('cangku2') },
  },
  {
    ...{ id: 391006, view: 'QuestionnaireUIView', name: '问卷调查', order: 1, func_id: 391006, btnId: 205 },
    ...{ module: 'questionnaire_m', openfunc: 'showQuestionnaireUIView', dotfunc: 'showQuestionnaireDot' },
    btnpath: icon('wenjuandiaocha'),
  },
  {
    ...{ id: 400801, view: 'CashewUIView', name: '摇钱树', order: 3, func_id: 400801, btnId: 202 },
    ...{ module: 'cashew_m', openfunc: 'showCashewUIView', dotfunc: 'displayRedDot', btnpath: icon('yaoqianshu') },
  },
  {
    ...{ id: 400501, view: 'LevelAwardUIView', name: '等级奖励', order: 4, func_id: 400501, btnId: 202 },
    ...{ module: 'levelAward_m', openfunc: 'showLevelAwardUIView', dotfunc: 'displayRedDot' },
    btnpath: icon('dengjijiangli'),
  },
  {
    ...{ id: 400701, view: 'FirstChargeGiftView', name: '首充', order: 1, func_id: 400701, btnId: 504 },
    ...{ module: 'active_m', openfunc: 'showFirstChargeView', dotfunc: 'FirstChargeRedDot' },
  },
  ...limitedGifts,
  {
    id: 400602,
    view: 'YueKaDlg',
    name: '月卡',
    order: 3,
    func_id: shopFunction,
    btnId: 202,
    module: 'yueka_m',
    openfunc: 'showYueKaView',
    dotfunc: 'showYueKaDot',
    btnpath: 'uiRes/yueka/icon_sys_yueka.png',
  },
  waiting(300, '世界首领'),
  waiting(314, '竞技场'),
  waiting(408, '无人机'),
] satisfies Tables['cfg_uiview'][];
