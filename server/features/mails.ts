/** Each player's mailbox, with mails and their attachments. */

import { isEqual, partition } from 'es-toolkit';
import { set } from '#engine';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { type Id, MailMsg, type Pt_mail_basic_info, type Sc_10260002 } from '#src/proto';
import { Delivery } from './bag/Delivery';
import { geneList, type Gift as Reward, splitMoney } from './bag/gifts';
import { giveExperience } from './heroes/experience';
import { knownGoods } from './knownGoods';

/** A mail as a feature passes it to `sendMail`. */
export interface Letter {
  /** Row of cfg_mail, whose "#" placeholders title and content fill. Without a template they are the whole text. */
  readonly template?: number;
  readonly title?: readonly string[];
  readonly content?: readonly string[];
  /** Currencies are items here, too. */
  readonly items?: readonly Pair[];
  readonly genes?: readonly GeneEntry[];
  readonly exp?: number;
  readonly sender?: { readonly id: Id; readonly nickname: string };
}

interface Mail {
  readonly id: number;
  letter: Letter;
  sentAt: number;
  isRead: boolean;
  gift: number;
  /** Since when the mail shows a gift that nobody had claimed in time, and that the player got all the same. */
  settledAt?: number;
  /** When the player's client first listed the mail. */
  listedAt?: number;
}

const Gift = { none: 0, waiting: 1, taken: 2 };
const Action = { deleteAll: 0, takeAll: 1 };
/** The sender of system mails, unless their template names another. */
const HEADQUARTERS = '曙光城指挥部';
/** Rows of cfg_mail. */
const [WELCOME, UNCLAIMED] = [1, 71];
const welcomeGift: readonly Pair[] = [
  [1, 88],
  [2, 3000],
  [200101, 1],
];
const KEPT_SECONDS = 7 * 86_400;
/** Row of cfg_general: how many mails a player can have. */
const CAPACITY = 8;

const boxOf = keptState('mails.box', (_: Player) => ({ mails: [] as Mail[], lastId: 0, isWelcomed: false }));

/**
 * Adds a mail, online or not. A full mailbox drops its oldest finished mail, or else the oldest one whose gift the player
 * has got. It grows if all of them have gifts to claim or are unread notices.
 */
export function sendMail(player: Player, letter: Letter): void {
  put(player, letter);
  remind(player);
}

function put(player: Player, letter: Letter): void {
  const box = boxOf(player);
  const items = knownGoods(player, 'cfg_item', letter.items ?? []);
  const genes = knownGoods(player, 'cfg_gene', letter.genes ?? []);
  const { exp = 0 } = letter;
  const hasGift = items.length > 0 || genes.length > 0 || exp > 0;
  const gift = hasGift ? Gift.waiting : Gift.none;
  const mails = mailsOf(player);
  const capacity = player.game.st.generalCfg(CAPACITY) ?? Number.POSITIVE_INFINITY;
  if (mails.length >= capacity) {
    const dropped = leastMissed(mails, capacity);
    box.mails = mails.filter((mail) => mail !== dropped);
  }
  box.mails.push({
    id: ++box.lastId,
    letter: { ...letter, items, genes },
    sentAt: player.game.seconds,
    isRead: false,
    gift,
  });
}

/** Clients list the mails at each login, so a listed notice may still be news. */
function leastMissed(mails: readonly Mail[], capacity: number): Mail | undefined {
  const settled = mails.find(({ gift }) => gift === Gift.taken);
  const notices = mails.filter(({ gift }) => gift === Gift.none);
  return mails.find(isDone) ?? settled ?? (notices.length >= capacity ? notices[0] : undefined);
}

/** With `full`, it also tells the player which bag had no room for something that waits in a mail. */
function remind(player: Player, full?: Code): void {
  player.push(MailMsg.SC_NEW_EMAIL_REMIND, { total_count: boxOf(player).mails.length, full_code: full });
}

/** The letter for rewards that were reached but not claimed in time. `source` names what they are for. */
export const unclaimed = (source: string): Letter => ({ template: UNCLAIMED, title: [source] });

/** Mails the rewards that a player had reached but not claimed when their day, season or campaign ended. */
export function mailUnclaimed(player: Player, source: string, items: readonly Pair[]): void {
  if (items.length > 0) sendMail(player, { ...unclaimed(source), items: sumPairs(items) });
}

/**
 * Gives a reward that must not be refused, and returns what the player got. Whatever doesn't fit in its bag comes in a
 * mail with this title, and with this text after the reason.
 */
export function giveOrMail(player: Player, gift: Partial<Reward>, title: string, text: string): Reward {
  const delivery = new Delivery(player, gift);
  const { arrival, full } = delivery;
  const rest = delivery.giveWhatFits();
  if (full) {
    putWithEarlier(player, {
      title: [title],
      content: [`${player.game.st.errorCodeTips(full)}，${text}`],
      ...rest,
    });
    remind(player, full);
  }
  return arrival;
}

/** Counts equal genes together, so that the mail grows no longer with each of them. */
function sumGenes(genes: readonly GeneEntry[]): GeneEntry[] {
  const sums = new Map<string, GeneEntry>();
  for (const [gene, star, level, count] of genes) {
    const kind = [gene, star, level].join();
    sums.set(kind, [gene, star, level, count + (sums.get(kind)?.[3] ?? 0)]);
  }
  return [...sums.values()];
}

/** Adds the goods to an unclaimed mail with the same text, so that a full bag does not fill the mailbox, too. */
function putWithEarlier(player: Player, letter: Letter & Reward): void {
  const textOf = ({ template, title, content }: Letter) => [template, title, content];
  const earlier = mailsOf(player).find(
    (mail) => mail.gift === Gift.waiting && isEqual(textOf(mail.letter), textOf(letter)),
  );
  if (!earlier) {
    put(player, letter);
    return;
  }
  const { items = [], genes = [] } = earlier.letter;
  const all = { items: sumPairs([...items, ...letter.items]), genes: sumGenes([...genes, ...letter.genes]) };
  set(earlier, { letter: { ...letter, ...all }, sentAt: player.game.seconds, isRead: false });
}

/** Whether the mail is read and has no unclaimed attachments. */
const isDone = ({ isRead, gift }: Mail): boolean => isRead && gift !== Gift.waiting;

/** The time of a notice without a gift begins when the player can see it, since nothing else tells him of it. */
const isOver = ({ game }: Player, { gift, sentAt, settledAt = sentAt, listedAt = game.seconds }: Mail): boolean =>
  (gift === Gift.none ? listedAt : settledAt) + KEPT_SECONDS <= game.seconds;

function mailsOf(player: Player): Mail[] {
  const box = boxOf(player);
  box.mails = box.mails.filter((mail) => mail.gift === Gift.waiting || !isOver(player, mail));
  return box.mails;
}

const mailOf = (player: Player, id: number): Mail =>
  mailsOf(player).find((mail) => mail.id === id) ?? refuse(Code.noSuchMail);

const summaryOf = ({ id, letter, isRead, gift, sentAt }: Mail): Pt_mail_basic_info => ({
  id,
  config_id: letter.template ?? 0,
  title: [...(letter.title ?? [])],
  send_time: sentAt,
  send_id: letter.sender?.id ?? 0,
  send_name: letter.sender?.nickname ?? HEADQUARTERS,
  status: isRead ? 0 : 1,
  type: gift,
});

/** Returns what the player will get, or has got: it differs from the letter if he has goods decomposed automatically. */
function attachedTo(player: Player, { letter, gift }: Mail) {
  const { items: sent = [], genes: sentGenes = [], exp = 0 } = letter;
  const attached = { items: sent, genes: sentGenes };
  const { items, genes } = gift === Gift.waiting ? new Delivery(player, attached).arrival : attached;
  const [money, goods] = splitMoney(player, items);
  return {
    asset: money.map(([asset_type, asset_num]) => ({ asset_type, asset_num })),
    goods: goods.map(([base_id, num]) => ({ base_id, num })),
    gene: geneList(player, genes),
    exp,
  } satisfies Partial<Sc_10260002>;
}

const deliveryOf = (player: Player, { letter: { items, genes } }: Mail): Delivery =>
  new Delivery(player, { items, genes });

/** Takes as much of a mail as fits in the bag, and leaves the rest. Returns false if nothing fits. */
function takePart(player: Player, mail: Mail): boolean {
  const delivery = deliveryOf(player, mail);
  const rest = delivery.giveWhatFits();
  if (isEqual(rest, delivery.arrival)) return false;
  mail.letter = { ...mail.letter, ...rest };
  return true;
}

/** Takes the mails that fit in the bag as a whole. Returns them, and why others were left. */
function takeWholeOnes(player: Player, mails: readonly Mail[]) {
  let full: Code | undefined;
  const taken = mails.filter((mail) => {
    if (mail.gift !== Gift.waiting) return false;
    const delivery = deliveryOf(player, mail);
    if (delivery.full) {
      full = delivery.full;
      return false;
    }
    const got = delivery.give();
    const { exp = 0 } = mail.letter;
    if (exp > 0) giveExperience(player, exp);
    set(mail, { letter: { ...mail.letter, ...got }, gift: Gift.taken, isRead: true });
    return true;
  });
  return { taken, full };
}

/**
 * Refuses if there is nothing to take. Mails whose gifts the player has got already count as read from now on, so that
 * he need not open dozens of them after a long absence.
 */
function takeAll(player: Player): Mail[] {
  const mails = mailsOf(player);
  const settled = mails.filter(({ gift, isRead }) => gift === Gift.taken && !isRead);
  const { taken, full } = takeWholeOnes(player, mails);
  const begun = mails.filter((mail) => mail.gift === Gift.waiting && takePart(player, mail));
  if (taken.length + begun.length === 0 && (full || settled.length === 0)) refuse(full ?? Code.nothingInMails);
  for (const mail of settled) mail.isRead = true;
  if (full) remind(player, full);
  return [...settled, ...taken, ...begun];
}

/** Gives the player the gifts of mails whose time is over. The mails stay as new ones, so that he sees what he got. */
function settleOldMails(player: Player): void {
  const old = mailsOf(player).filter((mail) => isOver(player, mail));
  for (const mail of takeWholeOnes(player, old).taken) set(mail, { isRead: false, settledAt: player.game.seconds });
}

function deleteAll(player: Player): Mail[] {
  const [done, kept] = partition(mailsOf(player), isDone);
  if (done.length === 0) refuse(Code.noMailToDelete);
  boxOf(player).mails = kept;
  return done;
}

login.on((player) => {
  const box = boxOf(player);
  if (box.isWelcomed || !player.game.tables.cfg_mail.row(WELCOME)) return;
  box.isWelcomed = true;
  const items = welcomeGift.filter(([kind]) => player.game.st.GetItemData(kind));
  sendMail(player, { template: WELCOME, content: [player.nickname], items, exp: 500 });
});

handle(MailMsg.CS_GET_MAIL_LIST_INFO, (player) => {
  settleOldMails(player);
  const mails = mailsOf(player);
  for (const mail of mails) mail.listedAt ??= player.game.seconds;
  return { total_count: mails.length, mail_list: mails.map(summaryOf) };
});

handle(MailMsg.CS_READ_MAIL_MESSAGE, (player, { mail_id }) => {
  const mail = mailOf(player, mail_id);
  mail.isRead = true;
  const { id: _, send_time: __, ...summary } = summaryOf(mail);
  return { ...summary, mail_id, content: [...(mail.letter.content ?? [])], ...attachedTo(player, mail) };
});

handle(MailMsg.CS_DELETE_SINGLE_EMAIL, (player, { mail_id }) => {
  const mail = mailOf(player, mail_id);
  if (mail.gift === Gift.waiting) refuse(Code.giftInMail);
  const box = boxOf(player);
  box.mails = box.mails.filter((other) => other !== mail);
  return { mail_id, total_count: box.mails.length };
});

handle(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, (player, { mail_id }) => {
  const mail = mailOf(player, mail_id);
  if (mail.gift !== Gift.waiting) refuse(Code.alreadyClaimed);
  const { full } = takeWholeOnes(player, [mail]);
  if (full) {
    if (!takePart(player, mail)) refuse(full);
    remind(player, full);
  }
  return { mail_id };
});

handle(MailMsg.CS_ACTION_ALL_EMAIL, (player, { type }) => {
  const changed = type === Action.takeAll ? takeAll(player) : deleteAll(player);
  return { type, idlist: changed.map(({ id }) => id), total_count: mailsOf(player).length };
});
