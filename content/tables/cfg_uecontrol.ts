/*
 * Describes how each named interface effect is drawn: as frames of an atlas, a single turning
 * picture or a 3D effect. Small helpers build the drawing part of a row, `looks` pairs it with a
 * Chinese label under the effect's name, and `shining` adds the animated titles in the same form.
 * The export then joins both lists and looks up the numeric ids. The atlases are imported as a
 * type only, so their names are checked at compile time without loading them here.
 */
import type { effects } from '#content/art/effects/index';
import { titles } from '#content/features/honours';
import ids from '#data/effectIds.json';

/**
 * Effect names come from the id list, so a misspelt key in `looks` fails to compile. A new effect
 * needs its id there first.
 */
type Name = keyof typeof ids;
/**
 * Only the drawing part of a row. `id`, `var` and `zh` are left out because the export adds them
 * from the name and the label.
 */
type Row = Omit<Tables['cfg_uecontrol'], 'id' | 'var' | 'zh'>;

/** Frames of an atlas, one every `interval` milliseconds. */
const once = (ue_path: keyof typeof effects, interval = 45, more: Partial<Row> = {}): Row => ({
  type: 2,
  ue_path,
  interval,
  ...more,
});
/**
 * The looping form of `once`, with a slower default of 60 milliseconds per frame instead of 45.
 * `more` is spread after `loop`, so options such as a size go through `once` unchanged.
 */
const round = (ue_path: keyof typeof effects, interval = 60, more: Partial<Row> = {}): Row =>
  once(ue_path, interval, { loop: 1, ...more });
/** A 3D effect that plays until it is hidden. */
const particles = (src: string): Row => ({ type: 3, src, loop: 1 });
/**
 * A looping effect made from a single picture: `src` names the picture and `ue_path` the place it
 * is taken from. The interval has no default here, so each caller sets its own pace. `UE_ROT_MC`
 * replaces the path afterwards, because its picture is under `main-view`.
 */
const turning = (src: string, interval: number): Row => ({ type: 1, ue_path: 'ue', src, interval, loop: 1 });

/**
 * The three banners belong at the same spot in a result window, but their callers pass three different points. The size
 * used for centring compensates for that.
 */
const banner = (x: number, y: number): Partial<Row> => ({ wh: [2 * (x - 75), 2 * (y - 40)] });

/**
 * The type is partial, so an id without an entry here is allowed and simply gets no row. Several
 * effects share one atlas and differ in pace, loop or clip: `UE_ANI_VIC_POPUP` takes the range 0
 * to 14 of `victory` at 45 milliseconds, and `UE_ANI_VIC_FLASH` takes 14 to 24 at 60, so the two
 * ranges have to change together if the atlas does. The result banners get their size from the
 * point their caller passes: `banner(200, 53)` gives 250 by 26, and `banner(368, 188)` gives 586
 * by 296. The task effects set `wh` directly.
 */
const looks: Partial<Record<Name, readonly [zh: string, row: Row]>> = {
  UE_ROT_MC: ['旋转光圈', { ...turning('highlight', 33), ue_path: 'main-view' }],
  UE_ROT_SCA: ['雷达扫描', turning('radar', 50)],
  UE_ANI_CLICK: ['点击涟漪', once('click', 40)],
  UE_ANI_FLASH: ['闪光', once('burst')],
  UE_ANI_EQUIP: ['穿戴装备', once('burst')],
  UE_ANI_STRONG: ['强化', once('rise')],
  UE_ANI_GRADE: ['升级', once('rise')],
  UE_ANI_FORGE: ['锻造物品', round('cell_gold')],
  UE_ANI_GENE_UNLOCK: ['基因解锁', once('rise_green')],
  UE_ANI_VIC_POPUP: ['胜利', once('victory', 45, { clip: [0, 14], ...banner(200, 53) })],
  UE_ANI_VIC_FLASH: ['胜利闪光', once('victory', 60, { clip: [14, 24], ...banner(350, 185) })],
  UE_ANI_DEF_POPUP: ['失败', once('defeat', 50, banner(368, 188))],
  UE_ANI_DEF_FLASH: ['失败闪光', once('defeat', 50, banner(368, 188))],
  UE_ANI_GENE_UNLOCK_BOOM: ['解锁爆开', once('burst_green')],
  UE_ANI_GENE_DNA: ['基因螺旋', round('loading')],
  UE_ANI_GENE_RES_WAVE: ['共鸣波纹', round('pulse_blue')],
  UE_ANI_GENE_FINGERPRINT: ['指纹识别', once('thumb', 70)],
  UE_ANI_GENE_SCANNING: ['基因扫描', { ...once('scan', 70), loop: 1 }],
  UE_ANI_GENE_EXP_POOL: ['经验池', round('orb_blue')],
  UE_LOADING: ['加载中', round('loading')],
  UE_BRUSH_SCANNING: ['评级扫描', once('scan', 40)],
  UE_BRUSH_BALL_BLUE: ['蓝色能量球', round('orb_blue')],
  UE_BRUSH_BALL_GREEN: ['绿色能量球', round('orb_green')],
  UE_BUTTON_LIGHT: ['按钮流光', round('button')],
  UE_BOMB_GREEN: ['绿色爆开', once('burst_green')],
  UE_ARENA_EDDY: ['段位漩涡', round('halo_blue', 70)],
  UE_ARENA_BEAM: ['段位光柱', round('pillar', 80)],
  UE_ARENA_LINGNING: ['段位闪电', round('crackle', 70)],
  UE_ARENA_TWINKLE: ['段位星光', round('twinkle', 70)],
  UE_ARENA_VS_LIGHTNING: ['对决闪电', once('lightning', 70)],
  UE_ARENA_VS_EXPLORE: ['对决爆开', once('burst')],
  UE_HUAPING: ['扫过屏幕', once('scan', 40)],
  UE_HANGOUT_SPIN: ['变异舱旋光', round('halo_blue')],
  UE_CHAPTER_DOT: ['当前关卡', round('pulse')],
  UE_WORLD_MAP_UNLOCK: ['地图解锁', once('rise')],
  UE_BIG_SKILL_FS: ['法师大招', once('lightning', 70)],
  UE_BIG_SKILL_QS: ['枪手大招', once('burst')],
  UE_ANI_MAP_UNLOCK_BOOM: ['地图爆开', once('burst')],

  UE_PARTICLE_TEMP: ['星光', round('twinkle')],
  UE_INCOME_UP: ['收益提升', once('rise')],
  UE_INCOME_FLASH: ['收益闪光', once('burst')],
  UE_HAND_BOX2: ['蓝色宝箱', round('cell_blue')],
  UE_HAND_BOX3: ['紫色宝箱', round('cell_purple')],
  GENE_RARE_1: ['白色基因', round('gene_white')],
  GENE_RARE_2: ['蓝色基因', round('gene_blue')],
  GENE_RARE_3: ['紫色基因', round('gene_purple')],
  GENE_RARE_4: ['橙色基因', round('gene_orange')],
  GENE_RARE_5: ['红色基因', round('gene_red')],
  UE_LIGHTNING: ['闪电', round('lightning', 70)],
  UE_EXPPOOL: ['经验池光芒', round('orb_blue')],
  UE_EXPPOOL1: ['经验池水面', round('wave')],
  UE_MAPLOOP: ['地图光圈', round('pulse')],
  UE_MAPFIRE: ['引线火花', round('flame')],
  UE_MAPBOOM: ['到达爆开', once('burst')],
  UE_BOX_WHITE: ['白色宝箱', round('cell_blue')],
  UE_BOX_YELLOW: ['金色宝箱', round('cell_gold')],
  UE_ANNIU_NEXT: ['下一步按钮', round('button')],
  UE_TREASURE_GOLD: ['金色宝物', once('burst')],
  UE_TREASURE_BLUE: ['蓝色宝物', once('pulse_blue', 35)],
  UE_TREASURE_WHITE: ['白色宝物', once('twinkle', 30)],
  UE_TREASURE_FIRE: ['火焰', once('flame', 30)],
  UE_TREASURE_UNLOCK: ['宝物解锁', once('burst')],
  UE_TREASURE_REFRESH: ['宝物刷新', once('burst_green')],
  UE_DAILY_ACTIVE: ['活跃宝箱', round('twinkle')],
  UE_CARD_LIGHT: ['卡牌光芒', round('halo')],
  UE_CARD_REVERSE: ['翻牌', once('burst')],
  UE_CARD_FLASH: ['卡牌星光', round('twinkle')],
  UE_SKARN_HAND_BOX1: ['二级宝箱', round('cell_blue')],
  UE_SKARN_HAND_BOX2: ['三级宝箱', round('cell_purple')],
  UE_SKARN_HAND_BOX3: ['四级宝箱', round('cell_gold')],
  UE_SKARN_HAND_BOX4: ['五级宝箱', round('cell_orange')],
  UE_SKARN_HAND_BOX5: ['六级宝箱', round('cell_red')],
  UE_TASK_ARROW: ['任务箭头', round('pointer', 70, { wh: [204, 120] })],
  UE_TASK_PROMPT1: ['任务提示', round('task', 50, { wh: [180, 40] })],
  UE_TASK_LIGHT1: ['任务完成', round('task_done_low', 60, { wh: [362, 78] })],
  UE_TASK_PROMPT2: ['任务提示', round('task', 50, { wh: [180, 106] })],
  UE_TASK_LIGHT2: ['任务完成', round('task_done', 60, { wh: [366, 120] })],
  UE_SKARN_HAND_RUN: ['巡逻', round('pulse_blue')],
  UE_NEW: ['新', round('twinkle')],

  UE_BOSS_COMING: ['首领来袭', once('warning', 90)],
  UE_SCREEN_BLOCK: ['屏幕碎裂', once('crack', 40)],
  UE_SCREEN_BLOCK_DROP: ['碎片落下', once('fall', 50)],
  UE_VIP_LV_UP_LIZI: ['贵宾升级星光', particles('motes')],
  UE_VIP_LV_UP: ['贵宾升级', once('burst')],
  UE_VIP_LABEL_RED: ['红色贵宾牌', round('title')],
  UE_VIP_LABEL_YELLOW: ['金色贵宾牌', round('title')],
  UE_PRAY_ICON_1: ['祈福', round('cell_gold')],
  UE_PRAY_ICON_2: ['祈福星光', round('twinkle')],
  UE_CASHEW_TREE_1: ['摇钱树星光', particles('motes')],
  UE_CASHEW_TREE_2: ['摇钱树掉落', once('burst')],
  UE_DROPBALL_BLUE: ['蓝色掉落', round('orb_blue')],
  UE_DROPBALL_GOLDEN: ['金色掉落', round('orb_gold')],
  UE_DROPBALL_GREEN: ['绿色掉落', round('orb_green')],
  UE_DROPBALL_PURPLE: ['紫色掉落', round('orb_purple')],
  UE_DROPBALL_RED: ['红色掉落', round('orb_red')],
  UE_DROPBALL_WHITE: ['白色掉落', round('orb_white')],
  UE_MAINVIEW_BOX2: ['二级宝箱', round('cell_blue')],
  UE_MAINVIEW_BOX3: ['三级宝箱', round('cell_purple')],
  UE_MAINVIEW_BOX4: ['四级宝箱', round('cell_orange')],
  UE_MAINVIEW_BOX5: ['五级宝箱', round('cell_red')],
  UE_TRANS_SCENE: ['传送门', particles('transit')],

  UE_JUNXIAN_GLOW: ['军衔光晕', round('halo')],
  UE_JUNXIAN_ZHIWEN: ['指纹', round('thumb')],
  UE_JUNXIAN_HUAPING: ['识别', once('scan', 40)],
  UE_JUNXIAN_LOOP: ['军衔星光', round('halo')],
  UE_JUNXIAN: ['军衔提升', once('burst')],
  UE_FORGE_MAIN_LEVEL_UP: ['强化升级', once('rise')],
  UE_RIDE_BACKGROUD: ['坐骑光晕', round('halo_blue')],
  UE_RIDE_UP_STAR: ['升星', once('burst')],
  UE_VIP_TOU_XIAN: ['贵宾头衔', round('badge')],
  UE_COMPOSE_ITEM: ['合成', once('burst')],
  UE_ASSASSIN_ACTIVE: ['暗器激活', round('halo_blue')],
  UE_BLOODLINE_BG: ['血脉', round('halo')],
  UE_BLOODLINE_UPGRADE: ['血脉升级', once('rise')],
  UE_ACHIEVE_ON: ['成就可领', round('twinkle')],
  UE_ACHIEVE_IN: ['成就光晕', round('halo')],
  UE_FIRSTCHARGE_FLUSH: ['首充光晕', round('twinkle')],
  UE_FRISTCHARGE_BUTTON_FLUSH: ['首充按钮', round('button')],
  UE_MAP_RATE_FLASH: ['进度宝箱', once('burst')],
};

/** Animated titles. Each has an atlas named after its effect. */
const shining = titles.flatMap(({ effect, name }) =>
  effect ? [[effect, [name, { ...round('title'), ue_path: effect }]] as const] : [],
);

/**
 * `Object.entries` widens the keys to plain strings, hence the cast before the lookup. For the
 * keys of `looks` the type has already proved that an id exists. For titles the compiler does not
 * check it here, so each title's effect must also stand in the id list. Their rows borrow pace and
 * loop from `round('title')` and then replace the atlas with the one named after the effect.
 */
export default [...Object.entries(looks), ...shining].map(([name, [zh, row]]) => ({
  id: ids[name as Name],
  var: name,
  zh,
  ...row,
})) satisfies Tables['cfg_uecontrol'][];
