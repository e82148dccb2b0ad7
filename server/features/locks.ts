/**
 * Keeps buttons locked until their function is open. Clients hide them until then, but ask for a feature's data at any
 * time, so this only concerns the requests with a mark in `proto/`: those that spend, claim or begin something. What
 * players can also reach without the function stays free: reagents in the bag, the refining of a worn mecha, friendly
 * duels, and the guild's research centre and store.
 */
import { guardRequests, subjectOf } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import {
  AchievementMsg,
  AppraiseMsg,
  ArenaMsg,
  ArmorMsg,
  BloodlineMsg,
  DailyTaskMsg,
  DroneMsg,
  EnergyStoneMsg,
  EquipMsg,
  ExpDungeonMsg,
  ExploreMsg,
  FashionMsg,
  FootprintMsg,
  GeneBookMsg,
  GeneMsg,
  GroupArenaMsg,
  JungleMsg,
  LairMsg,
  LevelAwardMsg,
  MilitaryMsg,
  MoneyTreeMsg,
  NeutralBossMsg,
  PaymentMsg,
  PersonalBossMsg,
  PrayMsg,
  QuestionnaireMsg,
  QuickBattleMsg,
  RaceMsg,
  RatingMsg,
  RideMsg,
  requestGuards,
  ShopMsg,
  SignInMsg,
  SoulMachineMsg,
  TacticsMsg,
  TalentMsg,
  TowerMsg,
  TreasureMsg,
  TrialMsg,
  WorldBossMsg,
} from '#src/proto';
import { isFunctionOpen } from './functions';

/** Any request of a feature, with the row of cfg_functionopen that unlocks its buttons. */
const features: readonly (readonly [request: number, functionId: FuncId])[] = [
  [AchievementMsg.list, 382701],
  [AppraiseMsg.info, 382013],
  [ArenaMsg.REQ_MAIN_DATA, 380914],
  [ArmorMsg.REQ_ALL_ARMOR_INFO, 401501],
  [BloodlineMsg.REQ_BLOODS, 382004],
  [DailyTaskMsg.list, 381002],
  [DroneMsg.REQ_MAIN_DATA, 382501],
  [EnergyStoneMsg.bag, 382011],
  [ExpDungeonMsg.challenges, 381804],
  [ExploreMsg.home, 384201],
  [FashionMsg.REQ_FASHION_LIST, 383901],
  [FootprintMsg.list, 383901],
  [GeneBookMsg.info, 380301],
  [GeneMsg.GeneWearProto, 380301],
  [GroupArenaMsg.season, 384001],
  [JungleMsg.bosses, 380911],
  [LairMsg.progress, 382010],
  [LevelAwardMsg.list, 400501],
  [MilitaryMsg.promote, 381301],
  [MoneyTreeMsg.info, 400801],
  [NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO, 381801],
  [PersonalBossMsg.list, 380905],
  [PrayMsg.info, 391004],
  [QuestionnaireMsg.info, 391006],
  [QuickBattleMsg.CS_BATTLE_QUICK_INFO, 380904],
  [RaceMsg.list, 380916],
  [RatingMsg.list, 380915],
  [RideMsg.REQ_RIDE_INFO, 381501],
  [ShopMsg.CS_SHOP_SHOPING_INFO, 380902],
  [SignInMsg.CS_SIGNIN_MAIN_DATA, 381001],
  [SoulMachineMsg.CS_SOUL_EQUIP_FETCH, 384101],
  [TacticsMsg.CS_TACTICS_INFO, 383401],
  [TalentMsg.list, 383601],
  [TowerMsg.challenges, 381802],
  [TreasureMsg.buy, 382014],
  [TrialMsg.REQ_TRIAL_COUNT, 381803],
  [WorldBossMsg.WorldBossInfo, 380910],
];

/** Buttons that open apart from the rest of their feature, or that are never locked. */
const buttons: Readonly<Record<number, FuncId | null>> = {
  [ArenaMsg.fightFriend]: null,
  [EquipMsg.strengthen]: 382001,
  // Whoever has paid can claim it. The function only shows the gift to the others.
  [PaymentMsg.claimFirstCharge]: null,
  [RideMsg.REQ_UPGRADE_RIDE]: 381502,
  [RideMsg.REQ_RENEW_RIDE]: 381503,
};

const bySubject = new Map(features.map(([request, functionId]) => [subjectOf(request), functionId]));

/** Whether a request is refused, because its function is not open to the player yet. */
function isLocked(player: Player, id: number): boolean {
  if (!requestGuards[id]) return false;
  const needed = id in buttons ? buttons[id] : bySubject.get(subjectOf(id));
  return Boolean(needed && !isFunctionOpen(player, needed));
}

guardRequests((player, id) => {
  if (isLocked(player, id)) refuse(Code.notOpen);
});
