/** The appraise lottery: a deal lays out sixteen boxes, and the player opens one of them. */
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { dealPrice } from '#src/config/appraise';
import { AppraiseMsg } from '#src/proto';
import { pay } from './assets';
import { giftMessage } from './bag/gifts';
import { addCampaign } from './campaigns';
import { openDrops } from './drops';
import { pick } from './finds';
import { isFunctionOpen } from './functions';

/** Row of cfg_functionopen. */
const FUNCTION = 382013;
const BOXES = 16;
const DEALS_A_DAY = 5;

const campaign = addCampaign({ id: 8, opensWith: FUNCTION, deed: Deed.appraise, settle: openAny });
const dealsToday = dailyCount('appraise.deals');
/** The rows of the boxes that are paid for; empty while no deal is open. */
const dealOf = keptState('appraise.deal', (_: Player) => ({ boxes: [] as number[] }));

const dealsLeft = (player: Player): number => (campaign.isOver(player) ? 0 : DEALS_A_DAY - dealsToday(player).count);

const info = (player: Player) => ({ time: campaign.secondsLeft(player), times: dealsLeft(player) });

/** Returns what the player got, as messages list it. If the box has left the pack since it was paid for, another one opens. */
function openBox(player: Player, box: number) {
  const { cfg_identifyTreasures: boxes } = player.game.tables;
  const { drop_id } = boxes.row(box) ?? [...boxes.rows.values()][0] ?? {};
  dealOf(player).boxes = [];
  const gift = openDrops(player, drop_id ? [drop_id] : [], '鉴宝所得', '宝箱里的物品随信寄上。');
  did(player, Deed.appraise);
  return giftMessage(player, gift);
}

/** Opens a random box of a deal that is still open at the end. */
function openAny(player: Player): void {
  const { boxes } = dealOf(player);
  if (boxes.length === 0) return;
  player.push(AppraiseMsg.openBox, openBox(player, boxes[Math.floor(player.game.random() * boxes.length)]!));
}

/** The player may have lost the connection, or closed the page, before the boxes arrived. */
function pushDeal(player: Player): void {
  player.push(AppraiseMsg.deal, { info_list: dealOf(player).boxes });
}

login.on((player) => {
  player.push(AppraiseMsg.info, info(player));
  pushDeal(player);
});

handle(AppraiseMsg.info, (player) => {
  pushDeal(player);
  return info(player);
});

/** Repeats an open deal at no charge. */
handle(AppraiseMsg.deal, (player) => {
  const { st, tables, random } = player.game;
  const deal = dealOf(player);
  if (campaign.isOver(player)) refuse(Code.campaignOver);
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  if (deal.boxes.length > 0) return { info_list: deal.boxes };
  if (dealsLeft(player) <= 0) refuse(Code.noTriesLeft);
  const rows = [...tables.cfg_identifyTreasures.rows.values()];
  if (rows.length === 0) refuse(Code.campaignOver);
  const weights = rows.map(({ appear = 0 }) => appear);
  pay(player, [dealPrice(st)]);
  dealsToday(player).count++;
  deal.boxes = Array.from({ length: BOXES }, () => rows[pick(weights, random())]!.id);
  return { info_list: deal.boxes };
});

handle(AppraiseMsg.openBox, (player, { stall_id }) => {
  const { boxes } = dealOf(player);
  if (boxes.length === 0) refuse(Code.alreadyClaimed);
  return boxes.includes(stall_id) ? openBox(player, stall_id) : refuse(Code.badRequest);
});
