/** The appraise lottery: a deal lays out sixteen boxes, and the player opens one of them. */
import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, Refusal, refuse } from '#server/game/Refusal';
import { dealPrice } from '#src/config/appraise';
import { AppraiseMsg } from '#src/proto';
import { pay } from './assets';
import { type Gift, giftMessage, giftOf, giveGift } from './bag/gifts';
import { addCampaign } from './campaigns';
import { pick } from './finds';
import { isFunctionOpen } from './functions';
import { sendMail } from './mails';

/** Rows of cfg_functionopen and cfg_mail. */
const [FUNCTION, MAIL] = [382013, 148];
const BOXES = 16;
const DEALS_A_DAY = 5;

const campaign = addCampaign({ id: 8, opensWith: FUNCTION, deed: Deed.appraise, settle: openAny });
const dealsToday = dailyCount('appraise.deals');
/** The rows of the boxes that are paid for; empty while no deal is open. */
const dealOf = keptState('appraise.deal', (_: Player) => ({ boxes: [] as number[] }));

const dealsLeft = (player: Player): number => (campaign.isOver(player) ? 0 : DEALS_A_DAY - dealsToday(player).count);

const info = (player: Player) => ({ time: campaign.secondsLeft(player), times: dealsLeft(player) });

const contentOf = (player: Player, box: number): Gift =>
  giftOf(player, player.game.tables.cfg_identifyTreasures.row(box)?.drop_id ?? 0, 1);

/** Opens a random box of a deal that is still open at the end. Items that don't fit in the bag are mailed. */
function openAny(player: Player): void {
  const deal = dealOf(player);
  if (deal.boxes.length === 0) return;
  let gift = contentOf(player, deal.boxes[Math.floor(player.game.random() * deal.boxes.length)]!);
  try {
    gift = giveGift(player, gift);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    sendMail(player, { template: MAIL, ...gift });
  }
  deal.boxes = [];
  did(player, Deed.appraise);
  player.push(AppraiseMsg.openBox, giftMessage(player, gift));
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
  const weights = rows.map(({ appear = 0 }) => appear);
  pay(player, [dealPrice(st)]);
  dealsToday(player).count++;
  deal.boxes = Array.from({ length: BOXES }, () => rows[pick(weights, random())]!.id);
  return { info_list: deal.boxes };
});

handle(AppraiseMsg.openBox, (player, { stall_id }) => {
  const deal = dealOf(player);
  if (deal.boxes.length === 0) refuse(Code.alreadyClaimed);
  if (!deal.boxes.includes(stall_id)) refuse(Code.badRequest);
  const gift = giveGift(player, contentOf(player, stall_id));
  deal.boxes = [];
  did(player, Deed.appraise);
  return giftMessage(player, gift);
});
