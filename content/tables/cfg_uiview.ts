/** A screen whose feature is still to come: no player reaches what this function asks for. */
const locked = 380001;
const field = 380101;

/**
 * Puts the button of a feature that is still to come on the screen: the view is open but opens nothing, so a tap tells
 * what the feature's own view asks for.
 */
const waiting = (btnId: number, name: string) => ({ id: 380_000 + btnId, name, order: 99, btnId });

const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;

export default [
  { id: 390101, name: '主城', order: 1, btnId: 1000, module: 'maincity_m', openfunc: 'show' },
  { id: 390102, name: '贵宾', order: 1, func_id: locked, btnId: 800, module: 'vip', openfunc: 'openVipView' },
  {
    id: 390103,
    view: 'BuffMenuView',
    name: '增益',
    order: 1,
    func_id: locked,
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
  { id: 390201, name: '野外', order: 1, func_id: field, btnId: 1001, module: 'battle_m', openfunc: 'showMatchUI' },
  { id: 390202, name: '地图', order: 1, btnId: 313, module: 'map', openfunc: 'show_chapter' },
  {
    id: 390601,
    name: '经验池',
    order: 1,
    btnId: 1100,
    module: 'YMain',
    openfunc: 'showExpPool',
    btnpath: icon('jingyanchi'),
  },
  { id: 390701, name: '聊天', order: 1, module: 'main_m', openfunc: 'openChatView' },
  { id: 390702, view: 'EmailMainView', name: '邮件', order: 1, func_id: locked, btnId: 1300, btnpath: icon('youjian') },
  { id: 390801, name: '我要变强', order: 1, func_id: locked, btnId: 902, module: 'stronger' },
  { id: 390301, name: '基因', order: 1, func_id: locked, btnId: 100, module: 'gene_m' },
  { id: 390401, name: '装备', order: 1, func_id: locked, btnId: 101, module: 'equip_m' },
  { id: 390602, name: '竞技场', order: 1, func_id: locked, btnId: 314, module: 'arena_m' },
  { id: 391002, name: '日常任务', order: 1, func_id: locked, btnId: 304, btnpath: icon('meirijiangli') },
  { id: 391101, name: '世界首领', order: 1, func_id: locked, btnId: 300 },
  { id: 391601, name: '座驾', order: 1, func_id: locked, btnId: 406 },
  { id: 391901, name: '公会', order: 1, func_id: locked, btnId: 307, module: 'guild_m' },
  {
    id: 392001,
    name: '强化',
    order: 1,
    func_id: locked,
    btnId: 400,
    module: 'forge_m',
    btnpath: icon('zhuangbeiqianghua'),
  },
  { id: 392006, name: '好友', order: 1, func_id: locked, btnId: 1200, btnpath: icon('haoyouliebiao') },
  { id: 392501, name: '无人机', order: 1, func_id: locked, btnId: 408, module: 'assassin_m', btnpath: icon('anqi') },
  waiting(100, '基因'),
  waiting(101, '角色'),
  waiting(202, '福利'),
  waiting(203, '商城'),
  waiting(300, '世界首领'),
  waiting(304, '日常'),
  waiting(307, '公会'),
  waiting(310, '军阶'),
  waiting(311, '经验副本'),
  waiting(314, '竞技场'),
  waiting(400, '锻造'),
  waiting(401, '合成'),
  waiting(404, '药剂'),
  waiting(406, '座驾'),
  waiting(408, '无人机'),
  waiting(410, '天赋'),
  waiting(418, '时装'),
  waiting(504, '首充'),
  waiting(800, '贵宾'),
  waiting(900, '队伍'),
] satisfies Tables['cfg_uiview'][];
