/** Every fight mode, as the taps that lead from the main screen into its fight and back. */
import stages from '#content/tables/cfg_instanceplot';
import missions from '#content/tables/cfg_mission';
import { BossResult } from '#src/Bus/BossCommon/bossCommonTypes';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EBattleCopyType, WarResult } from '#src/battle/battleTypes';
import { Deed } from '#src/config/deeds';
import { SkarnvelChoiceType } from '#src/config/exploration';
import { TowerMsg } from '#src/proto';
import type { GamePage } from '../GamePage';
import { PATIENCE_MS } from '../StageProbe';

/** A node to tap, or anything else that a player does. */
export type Step = string | ((game: GamePage) => Promise<unknown>);

export interface FightMode {
  /** Its row of `cfg_instance`, if it has one. */
  readonly copy?: number;
  /** GM commands that make its player; "develop" by default. */
  readonly player?: readonly string[];
  /** Steps from the main screen into the fight. */
  readonly enter: readonly Step[];
  /** What the player does once the fighters are shown. */
  readonly during?: readonly Step[];
  /** The button that closes the result. */
  readonly result: string;
  /** The result's button for the statistics. If set, the result is left through them. */
  readonly statistics?: string;
  /** The button that leaves the camp to which the closed result leads. */
  readonly camp?: string;
  /** Whether the fight ends with the connection, so that the player has to begin it again. */
  readonly isLive?: boolean;
  /** Steps from the closed result to the main screen. */
  readonly leave?: readonly Step[];
  /** An expression in the page whose value the fight changes. By default an item or a currency must grow. */
  readonly progress?: string;
  /** An expression in the page that is true if the fight was lost and so gives no reward. */
  readonly isLost?: string;
}

/** A place in which a player can stay without a fight. */
export interface Camp extends Pick<FightMode, 'player' | 'enter' | 'leave'> {
  /** The button that leaves it. */
  readonly exit: string;
}

/** The fewest that let the next climb skip a floor. */
const FLOORS_AHEAD = 5;
const RATING_COPY = 19;
const EXPLORATION_COPY = 16;

const waitFor =
  (expression: string): Step =>
  ({ stage, page }) =>
    stage.until(`${expression} never holds`, () => page.evaluate(expression));

/** Opens a popup and closes it. Taps again where needed, since the change to the next floor can swallow a tap. */
const lookInto =
  (button: string, close: string): Step =>
  async ({ stage }) => {
    await stage.until(`"${button}" opens nothing`, async () => {
      await stage.clickIfFree(button);
      return stage.isFree(close);
    });
    await stage.clickAway(close);
  };

const taskIds = missions.filter(({ mis_line }) => mis_line === 1).map(({ mis_id }) => mis_id);
const taskFight = missions.find(({ target1_type }) => target1_type === Deed.battle)!;
const allTasks = `finish_task ${taskIds.at(-1)}`;
/** A lone hero who is just allowed into the last stage, and for whom every function is open. */
const weakling = [allTasks, `pass_stage ${stages.length - 1}`, `set_level ${stages.at(-1)!.open_lv![1]}`];

/** The drops go to whoever came first, which may be a bot. */
const botOwnedBoss = `m.WarResult_m.war_res === ${BossResult.lost}`;

/** The portrait beside the HP bar leads to the boss, and from there to its skills. */
async function readAboutBoss({ stage }: GamePage): Promise<void> {
  await stage.click('headBox');
  await stage.click('skillList/0');
  await stage.find('skillTypeL');
  await stage.clickAway('popView/closeBtn');
}

/** Leads from the city to the field, and back. */
const cityGate = 'maincity';
const startStage = ['btn_fight', waitFor('!m.battle_m.cmdFightCtrl.isFightEnd')];

async function lookAtEnemy({ stage }: GamePage): Promise<void> {
  const name = await stage.reads('list_enemy/0/name', Boolean);
  await stage.click('list_enemy/0');
  await stage.reads('detail_name', name);
  await stage.click('detail_box/btn_close');
}

/** Takes supply cards until the exploration deals a fight card, then takes that. */
async function takeFightCard({ stage, page }: GamePage): Promise<void> {
  const { PVE, AWARD_BOX } = SkarnvelChoiceType;
  for (;;) {
    await stage.find('card_list/0');
    const kinds = await page.evaluate(() =>
      m.skarnvel_m.stage!.choice_info.map(({ choice_id }) => m.skarnvel_m.getChoiceItem(choice_id)?.group),
    );
    const at = await page.evaluate(() => m.skarnvel_m.stage!.cur_id);
    const card = kinds.indexOf(kinds.includes(PVE) ? PVE : AWARD_BOX);
    await stage.click(`card_list/${card}`);
    await stage.click(`card_list/${card}/todo`);
    if (kinds[card] === PVE) return;
    await stage.click('btn_ok');
    await stage.until('no new cards are dealt', () => page.evaluate((at) => m.skarnvel_m.stage!.cur_id > at, at));
  }
}

/** The tower and the field's chest turn away a player whose experience pool is full. The pool grows with the level. */
export async function makeRoomInPool(game: GamePage): Promise<void> {
  while (await game.page.evaluate(() => m.YMain.checkExpPoolisFull())) {
    await game.gm(`set_level ${await game.page.evaluate(() => m.role_m.tallestLevel + 1)}`);
  }
}

/** Whoever has come far in the tower starts the next climb higher up. */
async function climbAhead(game: GamePage): Promise<void> {
  const first = await game.page.evaluate(() => {
    const floors = [...m.st.table.cfg_instanceTower!.rows.values()];
    const { instance_tier } = floors.findLast(({ open_lv }) => open_lv![1] <= m.role_m.tallestLevel)!;
    return floors.find((floor) => floor.instance_tier === instance_tier)!;
  });
  await game.ask(TowerMsg.start, { instance_tier: first.instance_tier, is_open_vip_challage: false });
  for (let floor = 0; floor < FLOORS_AHEAD; floor++) {
    await game.ask(TowerMsg.fightFloor, { instance_id: first.id + floor });
    await game.ask(TowerMsg.settleFloor, { instance_id: first.id + floor });
  }
  await game.ask(TowerMsg.leave, { id: 0 });
}

/** The note closes by itself after some seconds. */
async function confirmJump({ stage }: GamePage): Promise<void> {
  await stage.appears('jump_confirm');
  await stage.clickAway('jump_confirm');
}

/** A layer that was cleared in good time leads to the next one, a slower one to the city. */
async function leaveTrial({ stage }: GamePage): Promise<void> {
  const hall = 'passProgList/0/gotoBtn';
  await stage.until('the layer does not end', async () => (await stage.isFree(hall)) || stage.isFree('moreBtn'));
  if (!(await stage.shows(hall))) return;
  await stage.click('exitBtn');
  await stage.click('btn_confirm');
}

/** Taps again where needed, since the change to the next floor can swallow a tap. */
export async function leaveEarly({ stage }: GamePage): Promise<void> {
  await stage.until('the fight cannot be left', async () => {
    await stage.clickIfFree('btn_exit');
    await stage.clickIfFree('btn_confirm');
    return stage.shows('victoryPopWinCancel');
  });
}

/** The end of a feast brings up what it has earned. */
async function leaveGuildCamp({ stage }: GamePage): Promise<void> {
  await stage.until('the camp cannot be left', async () => {
    await stage.clickIfFree('closeBtn');
    await stage.clickIfFree('btn_exit');
    return !(await stage.shows('btn_exit'));
  });
}

async function skipPausesBetweenBouts({ stage, page }: GamePage): Promise<void> {
  const seq = () => page.evaluate(() => m.groupPvp.cache.warSeq);
  while (await page.evaluate(() => m.groupPvp.cache.warHasNext)) {
    const bout = await seq();
    const hasNextBegun = async () => {
      await stage.clickIfFree('btn_ok');
      return (await seq()) !== bout;
    };
    await stage.until(`bout ${bout} does not end`, hasNextBegun, 2 * PATIENCE_MS);
  }
}

async function chooseBarrierTeam({ stage }: GamePage): Promise<void> {
  for (let place = 0; place < 5; place++) await stage.click(`list_${place}/0`);
  await stage.click('btn_ok');
}

/** The tests assign these to their pages in turn, so the order spreads out the long ones. */
export const fightModes: Readonly<Record<string, FightMode>> = {
  stage: {
    copy: EBattleCopyType.MAIN_LINE_COPY,
    player: [allTasks, 'pass_stage 2', 'set_level 30'],
    enter: [cityGate, 'goChallenge', lookAtEnemy, ...startStage],
    result: 'win_box/btn_sure',
    statistics: 'btn_stat',
    progress: 'm.battle_m.getCurBattleId()',
  },
  stageLost: {
    player: weakling,
    enter: [cityGate, 'goChallenge', ...startStage],
    result: 'btn_sure2',
    isLost: `m.battle_m.warRes === ${WarResult.LOST}`,
  },
  field: {
    enter: [makeRoomInPool, cityGate],
    during: [
      waitFor('m.battle_m.fieldFightCtrl.isInFrontFieldRuning'),
      waitFor(`m.uiMgr.getUI('TopFrameUIView').constructor.hand_cd <= 0`),
      'hand_award',
    ],
    result: 'close2_btn',
    leave: [cityGate],
  },
  task: {
    copy: EBattleCopyType.MISSION_COPY,
    player: [`finish_task ${taskIds[taskIds.indexOf(taskFight.mis_id) - 1]}`, 'set_level 30'],
    enter: ['mainTask'],
    result: 'btn_sure',
  },
  personalBoss: {
    copy: EBattleCopyType.PERSON_BB,
    enter: ['text=个人首领', 'btn_start'],
    during: [readAboutBoss],
    result: 'btn_sure',
  },
  worldBoss: {
    copy: ECopy.WorldBoss,
    enter: ['text=世界首领', '_page2', 'startBtn'],
    isLive: true,
    result: 'WorldBossResultUIView/btn_sure',
    camp: 'goBack',
    leave: [lookInto('text=Boss列表', 'closeBtn'), 'goBack'],
    isLost: botOwnedBoss,
  },
  jungle: {
    copy: ECopy.RedJungle,
    enter: [
      'text=辐射丛林',
      'startBtn',
      'class1',
      lookInto('moster_list/0/details', 'close_sure'),
      'moster_list/0/goto',
    ],
    isLive: true,
    isLost: botOwnedBoss,
    result: 'WorldBossResultUIView/btn_sure',
    camp: 'goBack',
    leave: ['goBack', 'btn_confirm'],
  },
  neutralBoss: {
    copy: ECopy.NeutralBoss,
    enter: ['text=战力训练', 'list_defails/0/btn_challenge'],
    result: 'NeutralAccountDialog/btn_ok',
  },
  guildBoss: {
    copy: ECopy.GuildBoss,
    enter: [
      'moreBtn',
      'text=兵团',
      'text=一键申请',
      ({ stage }) => stage.find('guild_hall'),
      'sub_btnList/2',
      'btn_go',
    ],
    result: 'GuildBossBattleView/confirm',
  },
  tower: {
    copy: ECopy.Dungeons,
    // The victory rays of a VIP win the floors that the team would lose.
    player: ['develop', 'add_vip_exp 10000000'],
    enter: [climbAhead, makeRoomInPool, 'text=变种危楼', 'btn_challenge', confirmJump],
    during: [
      lookInto('text=鼓舞', 'btn_cancel'),
      lookInto('btn_victoryRay', 'ray_close'),
      waitFor('m.dungons.passNum > 0'),
      leaveEarly,
    ],
    result: 'victoryPopWinSubmit',
    progress: 'm.YMain.expPool',
  },
  experience: {
    copy: ECopy.DungeonsExp,
    enter: [makeRoomInPool, 'text=经验副本', 'btn_challenge'],
    during: [waitFor('m.dungeons_exp_m.reward.kill_monster_num > 0'), leaveEarly],
    result: 'victoryPopWinCancel',
    progress: 'm.YMain.expPool',
  },
  barrier: {
    enter: ['text=突破屏障', chooseBarrierTeam, 'btn_enter'],
    result: 'btn_win',
    statistics: 'btn_winStat',
    leave: ['closeBtn'],
    progress: 'm.barrier.cache.copyId',
  },
  cave: { enter: ['text=宝藏', 'btn_challenge'], result: 'resultSubmit', leave: ['closeBtn'] },
  lair: { copy: ECopy.Hangouts, enter: ['text=丧尸巢穴', 'btn_challenge'], result: 'btn_confirm', leave: ['closeBtn'] },
  groupPvp: {
    copy: ECopy.GroupPVP,
    enter: ['text=巅峰对决', 'btn_challenge', 'btn_do'],
    during: [skipPausesBetweenBouts],
    result: 'vicbtn_confirm',
    leave: ['closeBtn'],
    progress: 'm.groupPvp.cache.warResult?.rank_score',
  },
  exploration: {
    copy: EXPLORATION_COPY,
    enter: ['text=废土探索', 'btn_challenge', takeFightCard],
    result: 'battle_confirm',
    leave: ['btn_exit', 'closeBtn'],
  },
  teamTrial: {
    copy: ECopy.TeamTrial,
    enter: ['text=异种试炼', 'singleBtn', 'passProgList/0/gotoBtn'],
    isLive: true,
    during: ['passProgList/1/gotoBtn', waitFor('m.teamtrial_m.run.isFighting'), 'passProgList/2/gotoBtn'],
    result: 'sureBtn',
    leave: [leaveTrial],
  },
  rating: {
    copy: RATING_COPY,
    enter: ['text=积分竞技', 'btn_PK'],
    result: 'btn_confirm',
    leave: [({ stage }) => stage.reads('times', (text) => !/^(\d+)\/\1$/.test(text)), 'closeBtn'],
    progress: 'm.rank_m.battle_name',
  },
  arena: {
    copy: ECopy.Arena,
    enter: ['text=竞技场', 'btn_challenge'],
    result: 'victoryPopWinCancel',
    leave: ['closeBtn'],
    progress: 'm.arena_m.arenaItem.challengeDatas.race_data.race_time',
  },
};

export const camps: Readonly<Record<string, Camp>> = {
  trialHall: { enter: ['text=异种试炼', 'singleBtn'], exit: 'exitBtn', leave: ['exitBtn', 'btn_confirm'] },
  guildCamp: {
    enter: ['moreBtn', 'text=兵团', 'text=一键申请', 'guild_activity', 'btn_enter'],
    exit: 'btn_exit',
    leave: [leaveGuildCamp],
  },
};
