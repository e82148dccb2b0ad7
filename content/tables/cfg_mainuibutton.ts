/*
 * Defines the buttons of the main screen: where each one sits, its order there, the scenes that
 * show it and its picture. Runs of similar buttons go through `list`, which numbers them by their
 * place in the array and lets `common` override the defaults. Buttons that need their own scene,
 * order or effect are written out as single rows. Both kinds end up in one flat table, so `local`
 * and `sort` decide the layout, and the order of rows across the table does not describe it.
 */
import effectIds from '#data/effectIds.json';

/** Button positions. */
const place = {
  bottom: 1,
  right: 2,
  left: 3,
  more: 4,
  buff: 6,
  vip: 8,
  floating: 9,
  switch: 10,
  pool: 11,
  friends: 12,
  mail: 13,
  stronger: 14,
  leftTop: 15,
};

/** Scenes in which a button is shown. */
const show = { city: 0, field: 1, both: 2 };

/** A non-zero value keeps the button visible while its list is collapsed. */
const fixed = 1;

/**
 * Takes the bare picture name, without prefix or extension: 'jiyin' becomes
 * uiRes/main-view/icon_sys_jiyin.png. The parameter is a plain string, so the type check does not
 * notice a misspelt name. Button 1100 writes out its whole path because its picture does not
 * follow this pattern. In `list`, the third element of a tuple is renamed to `picture`, since a
 * variable called `icon` would shadow this function.
 */
const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;

/** Returns the rows of one button list, in order. */
const list = (local: number, buttons: readonly (readonly [id: number, name: string, icon: string])[], common = {}) =>
  buttons.map(([id, name, picture], i) => ({
    id,
    name,
    icon: icon(picture),
    local,
    sort: i + 1,
    show: show.both,
    ...common,
  }));

/**
 * In the first list, 100, 101 and 102 get `sort` 1, 2 and 3, so inserting a button moves those
 * after it. The gift packs at `place.left` pass `sort: 5`, which is spread last and replaces the
 * numbering: all four share 5, between 306 with 4 and 205 with 9. A `sort` is therefore not unique
 * within a position, and 506 and 204 share 4 as well. Rows without `fixed`, such as these packs,
 * are hidden when their list collapses. A single row has no defaults, so it must state its own
 * `show` and `sort`.
 */
export default [
  ...list(
    place.bottom,
    [
      [100, '基因', 'jiyin'],
      [101, '角色', 'juese'],
      [102, '背包', 'beibao'],
    ],
    { fixed },
  ),
  ...list(
    place.more,
    [
      [307, '兵团', 'gonghui'],
      [400, '锻造', 'zhuangbeiqianghua'],
      [401, '合成', 'hecheng'],
      [402, '套装', 'taozhuang'],
      [403, '能量石', 'nengliangshi'],
      [404, '试剂', 'yaoji'],
      [405, '血脉', 'xuemai'],
      [406, '座驾', 'zuojia'],
      [408, '无人机', 'anqi'],
      [410, '天赋', 'tianfu'],
      [411, '战术', 'zhanshu'],
      [418, '时装', 'shizhuang'],
      [419, '装甲零件', 'zhuangjialingjian'],
      [206, '助战', 'zhuzhan'],
      [502, '科研匣', 'keyanxia'],
      [499, '设置', 'shezhi'],
    ],
    { fixed },
  ),
  { id: 504, name: '首充', icon: icon('shouchong'), local: place.leftTop, sort: 1, fixed, show: show.both, effect: 1 },
  { id: 506, name: '冲榜', icon: icon('chongbang'), local: place.leftTop, sort: 4, show: show.both },
  ...list(
    place.left,
    [
      [412, '成长礼包', 'chengzhanglibao'],
      [413, '闯关礼包', 'chuangguanlibao'],
      [416, '锻造礼包', 'duanzaolibao'],
      [417, '座驾礼包', 'zuojialibao'],
    ],
    { sort: 5 },
  ),
  { id: 202, name: '福利', icon: icon('fuli'), local: place.leftTop, sort: 2, show: show.both, camp_show: 1 },
  { id: 203, name: '商城', icon: icon('shangcheng'), local: place.leftTop, sort: 3, show: show.both, camp_show: 1 },
  { id: 205, name: '问卷', icon: icon('wenjuandiaocha'), local: place.left, sort: 9, show: show.both },
  { id: 315, name: '领地征服', icon: icon('lingdizhengfu'), local: place.leftTop, sort: 6, show: show.city },
  { id: 316, name: '鉴宝', icon: icon('jianbao'), local: place.leftTop, sort: 7, show: show.city },
  { id: 318, name: '宝藏', icon: icon('shenmibaozang'), local: place.leftTop, sort: 8, show: show.city },
  {
    id: 204,
    name: '许愿机',
    icon: icon('xuyuanjiqi'),
    local: place.leftTop,
    sort: 4,
    show: show.both,
    button_ef: effectIds.UE_PRAY_ICON_2,
  },
  {
    id: 304,
    name: '日常',
    icon: icon('meirijiangli'),
    local: place.left,
    sort: 1,
    fixed,
    show: show.both,
    camp_show: 1,
  },
  { id: 310, name: '军阶', icon: icon('junjie'), local: place.left, sort: 2, show: show.both },
  { id: 312, name: '战队', icon: icon('zhandui'), local: place.left, sort: 3, fixed, show: show.both },
  { id: 306, name: '速战', icon: icon('suzhan'), local: place.left, sort: 4, show: show.both },
  { id: 321, name: '掉落', icon: icon('diaoluo'), local: place.left, sort: 5, fixed, show: show.field },
  { id: 313, name: '地图', icon: icon('ditu'), local: place.right, sort: 1, fixed, show: show.city },
  { id: 314, name: '竞技场', icon: icon('huangyejingjichang'), local: place.right, sort: 2, fixed, show: show.city },
  { id: 505, name: '积分竞技', icon: icon('jifenpaiming'), local: place.right, sort: 3, show: show.city },
  { id: 320, name: '巅峰对决', icon: icon('dianfengduijue'), local: place.right, sort: 4, show: show.city },
  { id: 300, name: '世界首领', icon: icon('shijieboss'), local: place.right, sort: 5, show: show.city },
  { id: 301, name: '个人首领', icon: icon('gerenboss'), local: place.right, sort: 6, show: show.city },
  { id: 302, name: '辐射丛林', icon: icon('fusheconglin'), local: place.right, sort: 7, show: show.city },
  { id: 303, name: '战力训练', icon: icon('zhongliboss'), local: place.right, sort: 8, show: show.city },
  { id: 311, name: '经验副本', icon: icon('jingyanfuben'), local: place.right, sort: 9, show: show.city },
  { id: 319, name: '变种危楼', icon: icon('patajingyan'), local: place.right, sort: 10, show: show.city },
  { id: 317, name: '突破屏障', icon: icon('danrenfuben'), local: place.right, sort: 11, show: show.city },
  { id: 309, name: '异种试炼', icon: icon('zuduizuozhan'), local: place.right, sort: 12, show: show.city },
  { id: 338, name: '丧尸巢穴', icon: icon('sangshichaoxue'), local: place.right, sort: 13, show: show.city },
  { id: 503, name: '废土探索', icon: icon('tansuo'), local: place.right, sort: 14, show: show.city },
  { id: 900, name: '队伍', icon: icon('duiwu'), local: place.floating, sort: 1, fixed, show: show.both },
  { id: 901, name: '邀请', icon: icon('duiwuyaoqing'), local: place.floating, sort: 2, fixed, show: show.both },
  { id: 501, name: '加速', icon: icon('renwujiasu'), local: place.floating, sort: 3, fixed, show: show.both },
  { id: 600, name: '增益', icon: icon('zengyi'), local: place.buff, sort: 1, show: show.both },
  { id: 800, name: '贵宾', icon: icon('guibin'), local: place.vip, sort: 1, show: show.both },
  { id: 902, name: '变强', icon: icon('bianqiang'), local: place.stronger, sort: 1, show: show.both },
  { id: 1000, name: '主城', icon: icon('zhucheng'), local: place.switch, sort: 1, fixed, show: show.both },
  { id: 1001, name: '野外', icon: icon('yewai'), local: place.switch, sort: 2, fixed, show: show.both },
  {
    id: 1100,
    name: '经验池',
    icon: 'uiRes/main-view/btn_maincity_rightdown.png',
    local: place.pool,
    sort: 1,
    fixed,
    show: show.both,
  },
  { id: 1200, name: '好友', icon: icon('haoyouliebiao'), local: place.friends, sort: 1, show: show.both },
  { id: 1300, name: '邮件', icon: icon('youjian'), local: place.mail, sort: 1, show: show.both },
] satisfies Tables['cfg_mainuibutton'][];
