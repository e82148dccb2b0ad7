/*
 * Scripts the beginner guides as sequences of pointing steps. The helpers tap and cell build
 * single steps, shared runs such as challenge and collect are reused by several guides, and guide
 * packs the steps into one row. Within a guide the order of the steps is the order of the screens
 * the player passes through, so a step only fits if the one before it leads to its view.
 */
import { type GuideStep, TargetForm } from '#src/config/guideStep';

/** Guide ids. Those above 10 are started by the game's code. */
export const guides = {
  firstStage: 1,
  firstStageInField: 2,
  equipment: 3,
  gene: 4,
  training: 5,
  levelUp: 6,
  collect: 7,
  collectInField: 8,
  defeat: 17,
  chapterEnd: 23,
  barrier: 33,
};

/**
 * The view that holds the main buttons and the task box, where most of the guides begin.
 */
const MAIN = 'TopFrameUIView';
const button = { role: '101', gene: '100', training: '306' };

/** Points at a control on a screen. `more` can add a delay in milliseconds or another way to name the target. */
const tap = (desc: string, view: string, path: string, more: Partial<GuideStep> = {}): GuideStep => ({
  desc,
  cmd: 'finger',
  args: [TargetForm.Path, view, path, 0],
  ...more,
});

/** Points at a control in a list cell. */
const cell = (desc: string, view: string, path: string, index = 0): GuideStep =>
  tap(desc, view, path, { args: [TargetForm.Cell, view, path, 0, `${index}`], delay: 400 });

/** Lets the notices of a finished task pass before a guide that starts by itself. */
const afterAward = { delay: 1600 };
/**
 * Leaves the hero screens. The gene guide copies it with a longer delay of 1500.
 */
const back = tap('看完了就点击这里返回。', 'ETabUIView', 'goback', { delay: 600 });
/**
 * Closing step of the guides that end with a finished task. It carries what the player may lack,
 * so that the step can refer to the ways of getting it.
 */
const award = (lack: NonNullable<GuideStep['lack']>) =>
  tap('任务完成，领取你的奖励吧！', MAIN, 'taskBox/mainTask', { delay: 600, needsTask: true, lack });

/** What a player may lack, with the row of `cfg_general` that lists where it is to be had. */
const lacks = {
  experience: { title: '获取更多经验', ways: 28 },
  equipment: { title: '获取更多装备', ways: 51 },
  genes: { title: '获取基因', ways: 103 },
};

/**
 * Shared by both first-stage guides. The one that starts in the city puts a tap on the way to the
 * field in front, so these become its steps 2 and 3.
 */
const challenge = [
  tap('前面就是第一个关卡，点击「攻占领地」。', MAIN, 'goChallenge', { delay: 1200 }),
  tap('点击「进入战斗」，打响出城第一仗！', 'MatchDetailsUIView', 'btn_fight', { delay: 400 }),
];

/**
 * Split the same way between a start in the city and one in the field.
 */
const collect = [
  tap('挂机的战利品都在这只箱子里。', MAIN, 'hand_award', { delay: 1200 }),
  tap('领取吧！离线的时候，箱子也会慢慢装满。', 'OuntLineDropUIView', 'close2_btn', { delay: 600 }),
];

/**
 * Writes each step as a JSON string under a numbered key counted from 1, so three steps give
 * step_1 to step_3.
 */
const guide = (id: number, name: string, ...steps: GuideStep[]) => ({
  id,
  name,
  ship_delay: 1,
  ...Object.fromEntries(steps.map((step, index) => [`step_${index + 1}`, JSON.stringify(step)])),
});

/**
 * The order of the rows is free, since each takes its id from guides.
 */
export default [
  guide(guides.firstStage, '第一次出城', tap('城门已经打开，点击这里前往野外！', MAIN, 'maincity'), ...challenge),
  guide(guides.firstStageInField, '第一场战斗', ...challenge),
  guide(
    guides.levelUp,
    '提升等级',
    tap('战斗得到的经验都存在经验池里，点开看看。', MAIN, 'exp_pool', afterAward),
    { ...cell('点击「升级」，把经验交给英雄。', 'ExpPoolUIView', 'role_list/btn'), delay: 800 },
    back,
    award(lacks.experience),
  ),
  guide(guides.collect, '挂机收益', tap('到野外去看看队伍的收获。', MAIN, 'maincity'), ...collect),
  guide(guides.collectInField, '挂机收益', ...collect),
  guide(
    guides.equipment,
    '穿戴装备',
    tap('战利品到手了！先看看你的英雄。', MAIN, button.role),
    tap('点击「一键装备」，穿上背包里最好的装备。', 'EquipUIView', 'btn_wearAll', { delay: 800 }),
    back,
    award(lacks.equipment),
  ),
  guide(
    guides.gene,
    '吸收基因',
    tap('你带回来的基因还没有用上，点击「基因」。', MAIN, button.gene),
    tap('这是英雄的基因链，点击空着的吸收槽。', 'GeneUIView', 'item0', { delay: 800 }),
    { ...cell('选中这段基因。', 'SelGeneUIView', 'list_gene'), lack: lacks.genes },
    tap('点击「吸收」，它就会变成英雄的力量！', '', 'TipsUILayer/DetailsView/main_box/view_common/comp_list_btn', {
      delay: 300,
    }),
    { ...back, delay: 1500 },
    award(lacks.genes),
  ),
  guide(
    guides.training,
    '速战训练',
    tap('不想等？训练舱能立刻带来半小时的收益。', MAIN, button.training),
    tap('每天都有免费次数，现在就试试。', 'BattleQuickDialog', 'btn_use', { delay: 600 }),
  ),
  guide(
    guides.defeat,
    '我要变强',
    tap('胜败是常事。点击这里，看看怎样变强。', MAIN, 'be_stonger', { delay: 1000 }),
    cell('从这一项开始吧。', 'StrongerGuideTip', 'taskList/go'),
  ),
  guide(
    guides.chapterEnd,
    '前往下一章',
    tap('这片区域已经安全了，去看看更远的地方。', MAIN, 'goChallenge', { delay: 800 }),
  ),
  guide(
    guides.barrier,
    '突破屏障',
    cell('为每个位置选一名出战英雄，先从一号位开始。', 'BarrierSecView', 'list_0'),
    cell('二号位。', 'BarrierSecView', 'list_1'),
    cell('三号位。', 'BarrierSecView', 'list_2'),
    cell('四号位。', 'BarrierSecView', 'list_3'),
    cell('五号位。', 'BarrierSecView', 'list_4'),
    tap('阵容已经选好，确认出战！', 'BarrierSecView', 'btn_ok', { delay: 400 }),
  ),
] satisfies Tables['cfg_guide'][];
