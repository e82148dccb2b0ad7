import {
  ArenaMsg,
  AssistMsg,
  ExpDungeonMsg,
  ExploreMsg,
  JungleMsg,
  LairMsg,
  NeutralBossMsg,
  PersonalBossMsg,
  requestGuards,
  SceneMsg,
  StageMsg,
  TaskMsg,
  TeamMsg,
  TowerMsg,
  TreasureMsg,
  TrialMsg,
  WorldBossMsg,
} from '#src/proto';

/** Requests without a guard that pay for, start or leave something. */
const unguarded: ReadonlySet<number> = new Set<number>([
  ArenaMsg.REQ_CANCEL_PP,
  ArenaMsg.REQ_EXIT_ARENA,
  AssistMsg.leaveBarrier,
  ExpDungeonMsg.inspire,
  JungleMsg.leave,
  LairMsg.leave,
  NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY,
  SceneMsg.enter,
  StageMsg.StartBattleProto,
  TaskMsg.fight,
  TeamMsg.answerReadyCheck,
  TowerMsg.inspire,
  TowerMsg.leave,
  TrialMsg.REQ_EXIT_FIGHT,
  TrialMsg.REQ_EXIT_TRIAL,
  WorldBossMsg.leave,
]);

/** Rewards that a page claims by itself at the end of a fight. The server gives each once, whoever asks. */
const claims: ReadonlySet<number> = new Set<number>([
  ExploreMsg.claimReward,
  LairMsg.claimReward,
  PersonalBossMsg.claimRewards,
  TreasureMsg.claimRewards,
]);

/** Whether a request does something that the player wants now or never, such as buying, starting or leaving. */
export const isTimely = (id: number): boolean => unguarded.has(id) || (id in requestGuards && !claims.has(id));
