/** Every step of play that first needs files: fights, camps, changes to another map, stories and popups that open by themselves. */
import stages from '#content/tables/cfg_instanceplot';
import missions from '#content/tables/cfg_mission';
import { TaskGuideType } from '#src/Bus/Task/taskTypes';
import { WarResult } from '#src/battle/battleTypes';
import { SkarnvelChoiceType } from '#src/config/exploration';
import { EGroupPVPStatus } from '#src/config/groupPvp';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { StageMsg } from '#src/proto';
import { camps, fightModes, leaveEarly, makeRoomInPool, type Step } from '../fights/modes';
import { showsBothSides } from '../fights/playFight';
import type { GamePage } from '../GamePage';
import { probe } from '../probe';

/** What happens to a way, in this order. */
export type WayStep = 'the files fail' | 'the files are late' | 'the next try';

export interface Way {
  /** GM commands that make its player; "develop" by default. */
  readonly player?: readonly string[];
  /** Steps from the main screen to the one that needs the files. */
  readonly before: readonly Step[];
  /** What needs the files. */
  readonly enter: readonly Step[];
  /** The source of a function that tells in the page whether the player is there. */
  readonly isThere: string;
  /** Steps from the main screen for the next try, if not the same ones. */
  readonly again?: readonly Step[];
  /** What is left out, for a reason that the row gives. */
  readonly without?: readonly WayStep[];
  /** The fight goes on without its files, too, until its result. */
  readonly during?: readonly Step[];
  readonly result?: string;
}

const free = (node: string): string => `() => (${probe})('${node}')?.coveredBy === ''`;
const holds = (expression: string): string => `() => ${expression}`;

/** Taps that need the files of a fight although others follow. */
const asks: Readonly<Record<string, Step>> = { groupPvp: 'btn_challenge' };

function split(name: string, steps: readonly Step[]): Pick<Way, 'before' | 'enter'> {
  const last = asks[name] ? steps.indexOf(asks[name]) : steps.findLastIndex((step) => typeof step === 'string');
  return { before: steps.slice(0, last), enter: steps.slice(last) };
}

/** A lost stage is the same fight as a won one. */
const { stageLost, ...fights } = fightModes;

const starts = ['the files fail', 'the files are late'] as const;
const without: Readonly<Record<string, readonly WayStep[]>> = {
  // The late fight may have been won: then the task is done, and the boss is only swept.
  personalBoss: ['the next try'],
  task: ['the next try'],
  // Its files have come with the hall, which is a camp.
  teamTrial: starts,
};

const chapterEnds = stages.flatMap(({ chapter }, index) => (chapter === stages[index + 1]?.chapter ? [] : [index + 1]));
const storyTasks = missions.filter(({ guide_type }) => guide_type?.[0] === TaskGuideType.STORY);

/** Commands for a player who has yet to win the stages, and is strong enough for the first three chapters. */
const newExplorer = () => [
  `finish_task ${missions.filter(({ mis_line }) => mis_line === 1).at(-1)!.mis_id}`,
  'set_level 100',
];
const ORDER_MS = 10_000;
const STORY_MS = 60_000;
const STORY_BEGAN = 'globalThis.hasStoryBegun';

const AUTO_ENTRY = 'm.guild_m.state.camp.auto_enter';

/** The next feast begins within half a minute after these five. */
async function awaitFeast(game: GamePage): Promise<void> {
  await game.page.evaluate(`${AUTO_ENTRY} = 1`);
  await game.gm('pass_time 0 5');
  for (let seconds = 0; seconds < 25; seconds++) await game.stage.pace!.pass(1000);
  await game.page.evaluate(`${AUTO_ENTRY} = 0`);
}

/** The order of the team is asked for some seconds after the challenge. */
const awaitOrder: Step = ({ page, stage }) =>
  stage.until(
    'the match has no order',
    () => page.evaluate(`m.groupPvp.cache.status === ${EGroupPVPStatus.setSeq}`),
    ORDER_MS,
  );

async function takeSupplies({ page, stage }: GamePage): Promise<void> {
  const kinds = await page.evaluate(() =>
    m.skarnvel_m.stage!.choice_info.map(({ choice_id }) => m.skarnvel_m.getChoiceItem(choice_id)?.group),
  );
  const card = `card_list/${kinds.indexOf(SkarnvelChoiceType.AWARD_BOX)}`;
  await stage.click(card);
  await stage.click(`${card}/todo`);
}

/** Wins the current chapter, without going on to the next one. */
async function endChapter(game: GamePage): Promise<void> {
  const { customs_id, state } = await game.ask(StageMsg.GetCurBattleIdProto, { id: 1 });
  if (state) return;
  const end = chapterEnds.find((end) => stages[end - 1]!.id >= customs_id)!;
  await game.gm(`pass_stage ${end - 1}`);
  await game.ask(StageMsg.StartBattleProto, { map_pos_index: 0 });
  await game.ask(StageMsg.StopBattleProto, { customs_id: stages[end - 1]!.id, war_res: WarResult.WON });
}

/** The story ends on the world map, which then shows the way to the next chapter. */
const watchStory: Step = ({ stage }) =>
  stage.until('the next chapter does not open', () => stage.isFree('btn_go'), STORY_MS);

export const ways: Readonly<Record<string, Way>> = {
  ...Object.fromEntries(
    Object.entries(fights).map(([name, { player, enter, during, result }]) => [
      name,
      { player, ...split(name, enter), during, result, isThere: String(showsBothSides), without: without[name] },
    ]),
  ),
  ...Object.fromEntries(
    Object.entries(camps).map(([name, { player, enter, exit }]) => [
      name,
      { player, ...split(name, enter), isThere: free(exit) },
    ]),
  ),
  ...Object.fromEntries(
    storyTasks.map(({ mis_id, mis_name }) => [
      mis_name,
      {
        player: [`finish_task ${missions.find(({ next_mis }) => next_mis?.includes(mis_id))!.mis_id}`],
        before: [({ page }) => page.evaluate(`m.story_m.onBegin.add(() => { ${STORY_BEGAN} = true; })`)],
        enter: ['mainTask'],
        // A late story may play to its end, and then the task is done.
        isThere: holds(STORY_BEGAN),
      },
    ]),
  ),
  chapterEnd: {
    player: newExplorer(),
    before: [endChapter, 'maincity'],
    enter: ['goChallenge'],
    isThere: holds(`m.story_m.playing || m.uiMgr.isShowing('map_world')`),
  },
  nextChapter: {
    player: newExplorer(),
    before: [endChapter, 'maincity', 'goChallenge', watchStory],
    enter: ['btn_go'],
    again: ['maincity'],
    isThere: holds('m.battle_m.fieldFightCtrl.isInFrontFieldRuning && !m.battle_m.chapterEnd'),
  },
  // Without VIP's rays and a jump, the result is the first popup of the climb.
  firstClimb: {
    before: [makeRoomInPool, 'text=变种危楼'],
    enter: ['btn_challenge'],
    isThere: String(showsBothSides),
    during: [leaveEarly],
    result: 'victoryPopWinCancel',
    // The tower is also a fight mode.
    without: starts,
  },
  matchOrder: {
    before: fights.groupPvp!.enter.slice(0, 2),
    enter: [awaitOrder],
    isThere: free('GroupPVPTeamSeq/btn_do'),
    // The match itself is also a fight mode.
    without: ['the next try'],
  },
  feast: {
    before: [...fights.guildBoss!.enter.slice(0, 4), ({ page }) => page.evaluate(() => m.guild_m.fetchCampSettings())],
    enter: [awaitFeast],
    // An invitation may cover the exit.
    isThere: holds(`m.ecsCtrl.curMapId === ${GUILD_CAMP_MAP}`),
  },
  mutation: {
    before: ['text=基因'],
    enter: [({ page }) => page.evaluate('void m.gene_m.showHerosPopup(m.role_m.getCurRoleId(), 1)')],
    isThere: free('GeneUnlockShowUIView/btn_close'),
  },
  supply: {
    before: ['text=废土探索'],
    enter: ['btn_challenge'],
    isThere: free('card_list/0'),
    during: [takeSupplies],
    result: 'btn_exit',
    // The exploration is also a fight mode.
    without: starts,
  },
};
