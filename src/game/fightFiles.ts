import { uniq } from 'es-toolkit';
import { TreasuresBattleView } from '#src/Bus/Active/Treasures/TreasuresBattleView';
import { ArenaBattle } from '#src/Bus/Arena/ArenaBattle';
import { ArenaPopup } from '#src/Bus/Arena/ArenaPopup';
import { BarrierBattleView } from '#src/Bus/Barrier/BarrierBattleView';
import { BarrierResultView } from '#src/Bus/Barrier/BarrierResultView';
import { WorldBossResultUIView } from '#src/Bus/BossCommon/WorldBossResultUIView';
import { coverWhile } from '#src/Bus/Common/coverWhile';
import { PrayGetAwardTip } from '#src/Bus/CommonPopUp/PrayGetAwardTip';
import { DungeonsBattle } from '#src/Bus/Dungeons/DungeonsBattle';
import { DungeonsPopup } from '#src/Bus/Dungeons/DungeonsPopup';
import { DungeonsExpBattle } from '#src/Bus/DungeonsExp/DungeonsExpBattle';
import { DungeonsExpPopup } from '#src/Bus/DungeonsExp/DungeonsExpPopup';
import { GuildBossBattleView } from '#src/Bus/Guild/boss/GuildBossBattleView';
import { GroupPVPBattle } from '#src/Bus/groupPVP/ui/GroupPVPBattle';
import { GroupPVPBattleNext } from '#src/Bus/groupPVP/ui/GroupPVPBattleNext';
import { GroupPVPResult } from '#src/Bus/groupPVP/ui/GroupPVPResult';
import { GroupPVPVS } from '#src/Bus/groupPVP/ui/GroupPVPVS';
import { HangoutsBattle } from '#src/Bus/Hangouts/HangoutsBattle';
import { HangoutsPopup } from '#src/Bus/Hangouts/HangoutsPopup';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { NeutralAccountDialog } from '#src/Bus/NeutralBoss/NeutralAccountDialog';
import { NeutralCopyBattleView } from '#src/Bus/NeutralBoss/NeutralCopyBattleView';
import { PersonalBossBattleUIView } from '#src/Bus/PersonalBoss/PersonalBossBattleUIView';
import { RadJungleBattleUIView } from '#src/Bus/RadJungle/RadJungleBattleUIView';
import { RadJungleSafeZoneUIView } from '#src/Bus/RadJungle/RadJungleSafeZoneUIView';
import { PvpRatingBattleView } from '#src/Bus/Rank/PvpRatingBattleView';
import { PvpRatingCopyID } from '#src/Bus/Rank/rankTypes';
import { SkarnvelView } from '#src/Bus/Skarnvel/SkarnvelView';
import { TeamTrialInfoUIView } from '#src/Bus/TeamTrial/TeamTrialInfoUIView';
import { TeamTrialPopUIView } from '#src/Bus/TeamTrial/TeamTrialPopUIView';
import { WorldBossBattleUIView } from '#src/Bus/WorldBoss/WorldBossBattleUIView';
import { WorldBossSafeZoneUIView } from '#src/Bus/WorldBoss/WorldBossSafeZoneUIView';
import { BattleUIView } from '#src/battle/screens/BattleUIView';
import { MatchResultUIView } from '#src/battle/screens/MatchResultUIView';
import { MissionCopyResultUIView } from '#src/battle/screens/MissionCopyResultUIView';
import { type RequestId, type RequestRecord, refuseUnsent } from '#src/framework/network/RequestRecord';
import { fetchMap } from '#src/map/fetchMap';
import { EXPLORATION_MAP } from '#src/map/mapIds';
import {
  ArenaMsg,
  AssistMsg,
  ExpDungeonMsg,
  ExploreMsg,
  GroupArenaMsg,
  GuildBossMsg,
  JungleMsg,
  LairMsg,
  NeutralBossMsg,
  PersonalBossMsg,
  RatingMsg,
  type Requests,
  SceneMsg,
  StageMsg,
  TaskMsg,
  TowerMsg,
  TreasureMsg,
  TrialMsg,
  WorldBossMsg,
} from '#src/proto';
import { NOT_LOADED } from '#src/ui/tips/refusals';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';

/** Pictures of the popups that end a fight or a part of it, and are the only way on from there. */
const WAYS_ON = ['battleWin', 'popup', 'gene', 'expDungeon'].map((name) => `res/atlas/uiRes/${name}.atlas`);
const ON_THE_WAY = '正在前往目的地...';
/** The cover's opacity over a scene. */
const SHEER = 0.1;

/** The screens and the maps of a fight. The first screen is shown during the fight, the others after it. */
type Fight = readonly [screens: readonly ViewClass[], ...maps: (number | undefined)[]];

interface CampTable {
  readonly rows: ReadonlyMap<unknown, { readonly map_safety_id?: number }>;
}

const rows = () => m.st.table;
const mapOfCopy = (copy: number): number | undefined => rows().cfg_instance.row(copy)?.map_id;
const mapOfCard = (id: number): number | undefined => rows().cfg_instanceRougelikeChoice.row(id)?.map_id;

const arena = (): Fight => [[ArenaBattle, ArenaPopup], mapOfCopy(ECopy.Arena)];

function trial(): Fight {
  const [layer] = rows().cfg_instanceBossTrials.rows.values();
  const passes = layer?.pass_id?.map((id) => rows().cfg_instanceBossTrialspass.row(id)?.map_boss_id) ?? [];
  return [[TeamTrialInfoUIView, TeamTrialPopUIView], layer?.map_safety_id, ...passes];
}

/** Returns the screens of a camp, which have the only way out. */
function campOn(map: number): Fight | undefined {
  const { cfg_instanceBossWorld, cfg_instanceBossRadiation, cfg_instanceBossTrials } = rows();
  const isCampOf = (table: CampTable): boolean => [...table.rows.values()].some((row) => row.map_safety_id === map);
  if (isCampOf(cfg_instanceBossWorld)) return [[WorldBossSafeZoneUIView]];
  if (isCampOf(cfg_instanceBossRadiation)) return [[RadJungleSafeZoneUIView]];
  return isCampOf(cfg_instanceBossTrials) ? [[TeamTrialInfoUIView, TeamTrialPopUIView]] : undefined;
}

/** The requests that start a fight, most of which also use up a challenge, and those that lead into a camp. */
const fights: { readonly [Id in RequestId]?: (body: Requests[Id]) => Fight | undefined } = {
  [StageMsg.StartBattleProto]: () => [[BattleUIView, MatchResultUIView], m.battle_m.stage.row?.map],
  [TaskMsg.fight]: ({ mis_instance_id: id }) => [
    [BattleUIView, MatchResultUIView, MissionCopyResultUIView],
    rows().cfg_instanceMission.row(id)?.map_id,
  ],
  [TowerMsg.start]: () => [[DungeonsBattle, DungeonsPopup], firstOf(rows().cfg_instanceTower)?.map_afk],
  [ExpDungeonMsg.enter]: ({ id }) => [
    [DungeonsExpBattle, DungeonsExpPopup],
    rows().cfg_instanceBrushMonster.row(id)?.map_afk,
  ],
  [LairMsg.enter]: ({ instance_tier: id }) => [
    [HangoutsBattle, HangoutsPopup],
    rows().cfg_instanceZombie.row(id)?.map_afk,
  ],
  [TreasureMsg.enterCave]: ({ instance_id: id }) => [[TreasuresBattleView], rows().cfg_treasurecaves.row(id)?.scene],
  [AssistMsg.fightBarrier]: ({ instance_id: id }) => [
    [BarrierBattleView, BarrierResultView],
    rows().cfg_instanceSingleRole.row(id)?.map_id,
  ],
  [TrialMsg.REQ_ENTER_TRIAL]: trial,

  [PersonalBossMsg.challenge]: ({ boss_id: id }) => [
    [PersonalBossBattleUIView, WorldBossResultUIView],
    rows().cfg_instanceBossPerson.row(id)?.map_boss_id,
  ],
  [WorldBossMsg.WdBEntryProto]: ({ id }) => [
    [WorldBossBattleUIView, WorldBossResultUIView],
    rows().cfg_instanceBossWorld.row(id)?.map_boss_id,
  ],
  [JungleMsg.fight]: ({ fuben_id: id }) => [
    [RadJungleBattleUIView, WorldBossResultUIView],
    rows().cfg_instanceBossRadiation.row(id)?.map_boss_id,
  ],
  [NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS]: ({ fuben_id: id }) => [
    [NeutralCopyBattleView, NeutralAccountDialog],
    rows().cfg_instanceBossDps.row(id)?.map_boss_id,
  ],
  [GuildBossMsg.join]: ({ id }) => [[GuildBossBattleView], rows().cfg_instanceBossSect.row(id)?.map_id],

  // A login that resumes a fight or a stay in a camp comes this way, too.
  [SceneMsg.enter]: ({ map_id }) => campOn(map_id),

  [ArenaMsg.REQ_START_PP]: arena,
  [ArenaMsg.REQ_FIGHT_COMMAND]: arena,
  [ArenaMsg.fightFriend]: arena,
  [GroupArenaMsg.match]: () => [
    [GroupPVPBattle, GroupPVPVS, GroupPVPBattleNext, GroupPVPResult],
    mapOfCopy(ECopy.GroupPVP),
  ],
  [RatingMsg.challenge]: () => [[PvpRatingBattleView], mapOfCopy(PvpRatingCopyID)],

  [ExploreMsg.stage]: () => [[SkarnvelView, PrayGetAwardTip], EXPLORATION_MAP],
  [ExploreMsg.takeCard]: ({ choice_id }) => [[SkarnvelView, PrayGetAwardTip], mapOfCard(choice_id)],
  [ExploreMsg.fightWithFriend]: ({ choice_id }) => [[SkarnvelView, PrayGetAwardTip], mapOfCard(choice_id)],
  [ExploreMsg.fightEvent]: ({ event_id: id }) => [
    [SkarnvelView, PrayGetAwardTip],
    rows().cfg_expeditionEvent.row(id)?.map_id,
  ],
};

const firstOf = <Row>(table: { readonly rows: ReadonlyMap<unknown, Row> }): Row | undefined =>
  table.rows.values().next().value;

const fightOf = ({ route, data }: RequestRecord): Fight | undefined => {
  const find = fights[Number(route) as RequestId] as ((body: object) => Fight | undefined) | undefined;
  return find?.(data);
};

/** The requests of which only one may be without a reply. Of several entries into camps, the maps take the latest. */
const startsOfFights = Object.keys(fights)
  .map(Number)
  .filter((id) => id !== SceneMsg.enter) as readonly RequestId[];

/** Prepares the requests that start a fight, and covers the screen while they are in flight. */
export function prepareFights(): void {
  const { netMgr } = m;
  let covering: RequestRecord | undefined;
  netMgr.prepare = sendPrepared;
  netMgr.sent.add((record) => {
    // The popup of a search covers the screen already, and says what the player waits for.
    if (!fightOf(record) || m.uiMgr.isShowing(WaitChangeUIView) || m.uiMgr.isShowing(ArenaPopup)) return;
    covering = record;
    void m.YMain.showChangeWait();
    // After a login that resumes a fight, there is nothing to see before the server lets the player in.
    m.YMain.updateWaitViewContent(ON_THE_WAY, m.yd3Mgr.getD3Scene() ? SHEER : undefined);
  });
  netMgr.ended.add((record) => {
    if (record !== covering) return;
    covering = undefined;
    m.YMain.hideChangeWait();
  });
}

/**
 * Sends a request. If it starts a fight, the fight's files are loaded first: on a bad line they may not arrive, and the
 * player would lose a challenge without a fight. The request then counts as refused, as it does while another fight has
 * no reply yet: both would run in one scene.
 */
function sendPrepared(record: RequestRecord, send: () => void): void {
  const fight = fightOf(record);
  if (!fight) {
    send();
    return;
  }
  void load(fight).then((isLoaded) => {
    if (isLoaded && !awaitsOther(record)) send();
    else refuseUnsent(record, NOT_LOADED);
  });
}

/** Whether another fight has no reply yet. If that has timed out, a new connection asks for its reply again. */
function awaitsOther({ route }: RequestRecord): boolean {
  const id = Number(route);
  if (id === SceneMsg.enter) return false;
  const { netMgr } = m;
  const awaited = startsOfFights.filter((other) => other !== id && netMgr.isUnanswered(other));
  if (netMgr.hasTimedOut(...awaited)) netMgr.getNet().disconnect();
  return awaited.length > 0;
}

const load = ([screens, ...maps]: Fight): Promise<boolean> =>
  coverWhile(ON_THE_WAY, async () => {
    const known = maps.filter((map) => map !== undefined);
    const files = uniq([...screens.flatMap(({ ress = [] }) => ress), ...WAYS_ON]);
    for (const url of WAYS_ON) m.resMgr.notGc(url);
    const loads = [m.resMgr.loadWhole(files), ...known.map((map) => fetchMap(map))];
    return (await Promise.all(loads)).every(Boolean);
  });
