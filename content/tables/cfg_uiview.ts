import { heroes, views } from '../stories/cast';

/** A screen whose feature is still to come: no player reaches what this function asks for. */
const locked = 380001;
const field = 380101;

/**
 * Puts the button of a feature that is still to come on the screen: the view is open but opens nothing, so a tap tells
 * what the feature's own view asks for.
 */
const waiting = (btnId: number, name: string) => ({ id: 380_000 + btnId, name, order: 99, btnId });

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

/** Pages of composing. Those of weapons and jewellery lie in the window of forging. */
const composing = [
  { id: 391201, name: '装备合成', btnId: 401, kind: 380601, dotfunc: 'hasEquipItemCompose' },
  { id: 391202, name: '装甲合成', btnId: 401, kind: 380602, dotfunc: 'hasWingItemCompose' },
  { id: 391203, name: '道具合成', btnId: 401, kind: 380603, dotfunc: 'hasItemItemCompose' },
].map(({ kind, ...row }, index) => ({
  ...{ ...row, order: index + 1, func_id: kind, module: 'compose_m', openfunc: 'showComposeUIView' },
  ...{ openParam: [0, 0, kind], btnpath: icon('hecheng') },
}));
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
  { id: 390104, name: '基因检测', order: 1, module: 'task_m', openfunc: 'showGeneCheckUIView' },
  {
    id: 390105,
    name: '战队',
    order: 1,
    btnId: 312,
    module: 'task_m',
    openfunc: 'showTeamTaskUIView',
    dotfunc: 'teamTaskIsShowRedDot',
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
  { id: 390702, view: 'EmailMainView', name: '邮件', order: 1, func_id: locked, btnId: 1300, btnpath: icon('youjian') },
  { id: 390801, name: '我要变强', order: 1, func_id: locked, btnId: 902, module: 'stronger' },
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
    id: 390602,
    name: '竞技场',
    order: 1,
    func_id: locked,
    btnId: 314,
    module: 'arena_m',
    btnpath: icon('huangyejingjichang'),
  },
  { id: 391002, name: '日常任务', order: 1, func_id: locked, btnId: 304, btnpath: icon('meirijiangli') },
  { id: 391101, name: '世界首领', order: 1, func_id: locked, btnId: 300, btnpath: icon('shijieboss') },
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
  { id: 391601, name: '座驾', order: 1, func_id: locked, btnId: 406, btnpath: icon('zuojia') },
  { id: 391901, name: '公会', order: 1, func_id: locked, btnId: 307, module: 'guild_m', btnpath: icon('gonghui') },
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
  { id: 392006, name: '好友', order: 1, func_id: locked, btnId: 1200, btnpath: icon('haoyouliebiao') },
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
  },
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
  waiting(304, '日常'),
  waiting(307, '公会'),
  waiting(310, '军阶'),
  waiting(311, '经验副本'),
  waiting(314, '竞技场'),
  waiting(406, '座驾'),
  waiting(408, '无人机'),
  waiting(410, '天赋'),
  waiting(418, '时装'),
  waiting(504, '首充'),
  waiting(900, '队伍'),
] satisfies Tables['cfg_uiview'][];
