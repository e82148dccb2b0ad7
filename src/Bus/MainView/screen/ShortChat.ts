/*
 * Turns recent chat entries into lines of channel badge, optional VIP badge and marked-up text,
 * and scrolls to the newest. `refresh` rebuilds the whole column each time, and VIP effects are
 * hidden before their lines are destroyed. A click on the panel opens the chat unless an item link
 * was clicked just before, which `isItemOpen` records for a short time.
 */
import { Box, HBox, HtmlText, Image, Label, NodeEvent, set, timer } from '#engine';
import { ChartChanelLabel } from '#src/Bus/Chat/chatTypes';
import type { ChatEntry } from '#src/Bus/Main/ChatStorage';
import { GameUtil } from '#src/framework/game/GameUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { fitting, markupOf } from './shortChatLines';

const GUARD_MS = 100;
const FONT = { family: 'Microsoft YaHei', fontSize: 20, leading: 4, stroke: 2, strokeColor: '#0a1018' };
const GAP = 8;

/** Shows the latest chat messages above the bottom bar. */
export class ShortChat {
  /** A click on an item must not open the chat, too. */
  private isItemOpen = false;

  constructor(private readonly ui: MainViewUI) {
    ui.common_chat_pannel.on(NodeEvent.CLICK, this, this.openChat);
    this.refresh();
  }

  refresh(): void {
    const entries = m.YMain.getTotalChanelTxt();
    const { common_chat_vbox: column, common_chat_pannel: panel } = this.ui;
    this.hideEffects();
    // Loops over a copy, because destroying a line can remove it from `children` during the loop.
    for (const line of [...column.children]) line.destroy();
    for (const entry of fitting(entries)) column.addChild(this.lineOf(entry));
    panel.vScrollBarSkin = '';
    panel.refresh();
    // Follows the panel's refresh, so that the content height includes the new lines.
    panel.scrollTo(0, panel.contentHeight);
    column.hitTestPrior = false;
  }

  /** Hides the effects on the names of VIP players. */
  hideEffects(): void {
    for (const line of this.ui.common_chat_vbox.children) {
      const effect = line.findDeep('vipEff');
      if (effect) m.ueMgr.hide(UEConst.UE_VIP_TOU_XIAN, effect);
    }
  }

  private lineOf(entry: ChatEntry): HBox {
    const line = set(new HBox(), { space: GAP, align: 'top' });
    const badge = line.addChild(channelBadge(entry.chat_type));
    const rank = 'vip_grade' in entry && entry.vip_grade > 0 ? line.addChild(vipBadge(entry.vip_grade)) : undefined;
    const text = new HtmlText();
    set(text.style, FONT);
    // The text gets what the badges and gaps leave: a panel of 500, a channel badge of 56 and a
    // VIP badge of 60 leave 500 - 56 - 8 - 68 = 368.
    text.width = this.ui.common_chat_pannel.width - badge.width - GAP - (rank ? rank.width + GAP : 0);
    text.innerHTML = markupOf(entry);
    // Entries with goods link to their first item, others to their second parameter. If that is
    // missing or no number, the result is NaN and the link gets no handler.
    const itemId = 'goods_id' in entry ? entry.goods_id[0] : Number(entry.params[1]);
    if (itemId) text.on(NodeEvent.LINK, this, () => this.openItem(itemId));
    line.addChild(text);
    return line;
  }

  private openItem(itemId: number): void {
    // Set before the timer starts, so a panel click from the same press is ignored. After 100 ms
    // clicks open the chat again.
    this.isItemOpen = true;
    timer.once(GUARD_MS, this, () => {
      this.isItemOpen = false;
    });
    void GameUtil.openItemsTip(itemId);
  }

  private openChat(): void {
    if (!this.isItemOpen) void m.main_m.openChatView();
  }
}

function channelBadge(channel: number): Image {
  // Channel 0 borrows the picture of channel 1, but its label is still looked up under 0.
  const badge = set(new Image(), { skin: `uiRes/chat/lab_chat_channel_${channel || 1}.png` });
  badge.size(56, 26);
  const text = ChartChanelLabel[channel] ?? '';
  const place = {
    width: 56,
    height: 26,
    align: 'center',
    valign: 'middle',
    fontSize: 20,
    color: '#ffffff',
    bold: true,
  } as const;
  badge.addChild(set(new Label(), { text, ...place }));
  return badge;
}

function vipBadge(grade: number): Image {
  const badge = new Image();
  // `hideEffects` finds this box by its name, so the two must match.
  const effect = badge.addChild(set(new Box(), { name: 'vipEff' }));
  const skin = m.st.getVipLVData(grade)?.talking;
  // A grade without a picture yields a badge with neither skin nor effect.
  if (!skin) return badge;
  badge.skin = skin;
  // Sized after the skin is assigned, because the badge is given no size of its own here.
  effect.size(badge.width, badge.height);
  m.ueMgr.show(UEConst.UE_VIP_TOU_XIAN, effect);
  return badge;
}
