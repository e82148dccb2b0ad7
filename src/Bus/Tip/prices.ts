import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { askFor } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EquipMsg, type Id } from '#src/proto';
import type { DetailsView } from './DetailsView';

const X = 22;
const TOO_DEAR = '#E43C2F';

/** The codes that rich texts show as the currencies' icons. */
const tokens: Readonly<Record<number, string>> = {
  1: '[钻石] ',
  2: '[金币] ',
  3: '[荣誉币] ',
  5: '[天赋碎片] ',
  7: '[纯水] ',
};

/** Formats an item's price. Any currency other than diamonds is shown as gold. */
export const priceText = ([currency, amount]: Pair): string => tokens[currency === 1 ? 1 : 2] + String(amount);

/** Formats a shop price, in red if the player can't pay it. */
export function shopPrice(currency: number, price: number): string {
  const cost = FormatUtil.numTranfer(price);
  const isEnough = price <= m.YMain.getMoney(currency);
  const label = text(LanguageId.COM_PRICE, tokens[currency] ?? '');
  return label + (isEnough ? cost : `[color='${TOO_DEAR}']${cost}[-]`);
}

/** Queues an item's prices and the time until it expires. */
export async function sellOrSurTime(itemId: number, instanceId: Id, panel: DetailsView): Promise<void> {
  const item = m.st.GetItemData(itemId);
  if (!item) return;
  const { price, buy_price, activation_time } = item;
  const add = (words: string) => {
    const row = panel.compsQueue(panel.comp_RichText(words));
    row.x = X;
    return row;
  };
  const [, sellLabel = ''] = m.st.getLanguage(LanguageId.COM_SELL).split(',');
  if (price) add(sellLabel + priceText(price));
  if (buy_price) add(`购买价格：${priceText(buy_price)}`);
  const [inactive = '', , label = '', expired = ''] = m.st.getLanguage(LanguageId.EPITHET_DEADLINE).split(',');
  const countDown = (seconds: number): void => panel.countTimer(seconds, add(`${label}: 0天`), label);
  if (activation_time) {
    const state = await panel.whileOpen(askFor(EquipMsg.CS_GET_PET_OVERTIME, { id: instanceId }));
    if (!state) return;
    if (state.is_activity && state.time > 0) countDown(state.time);
    else add(state.is_activity ? expired : inactive);
    return;
  }
  const validTime = m.bag_m.getStackById(instanceId)?.valid_time;
  if (validTime) countDown(Math.max(0, validTime - Math.floor(DateUtil.serverTime / 1000)));
}
