/*
 * Runs an emoji picker over nodes that it is given. The button and the mask toggle its box, a page
 * cell picks the normal or the VIP group, and a tapped emoji goes to the `choose` callback.
 * `h_index` holds the open page: `turnTo` sets it first, because both the page highlight and the
 * emoji filter read it. The panel never writes to a text input; `addEmjio` does that for its
 * callers.
 */
import type { TextInput } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { chatUI } from '#src/ui/scenes/chatUI';
import { EmojiChanelLabel } from './chatTypes';

type Emoji = Tables['cfg_emoji'];

type Nodes = Pick<chatUI, 'btn_emoji' | 'emoji_box' | 'emoji_mask' | 'emoji_kinds' | 'emoji_pages' | 'emoji_list'>;

/** Pages of the panel. The emoji type of a page is its value plus one. */
export const EmojiPage = { normal: 0, vip: 1 } as const;

/**
 * A VIP level without a row counts as closed.
 */
export const isOpenVipEmoji = (): boolean => Boolean(m.st.getVipLVData(m.vip.vipGrade)?.vip_emoji);

/** Appends the emoji's code to the input if it fits. */
export function addEmjio(input: TextInput, { substitution }: Emoji): void {
  const text = input.text + substitution;
  // A `maxChars` of 0 means no limit. A code that doesn't fit is dropped whole, since half a code
  // would show as plain text: with 18 characters typed and a limit of 20, "#01#" would make 22, so
  // the input stays as it is.
  if (input.maxChars === 0 || text.length <= input.maxChars) input.text = text;
}

/** The emoji picker above a text input. */
export class EmojiPanel {
  h_index: number = EmojiPage.normal;

  constructor(
    private readonly nodes: Nodes,
    choose: (emoji: Emoji) => void,
  ) {
    const { btn_emoji, emoji_mask, emoji_kinds, emoji_pages, emoji_list } = nodes;
    for (const node of [btn_emoji, emoji_mask]) EngineUtil.bindClickEvent(node, this.toggle, this);
    cellsOf(emoji_kinds, {
      draw: ({ name }, kind: number) => {
        name.text = EmojiChanelLabel[kind] ?? '';
      },
    });
    cellsOf(emoji_pages, {
      draw: (cell, page: number) => this.drawPage(cell, page),
      tap: (page) => this.turnTo(page),
    });
    cellsOf(emoji_list, {
      draw: ({ picture }, { path = '' }: Emoji) => {
        picture.skin = path;
      },
      tap: choose,
    });
    emoji_kinds.array = [EmojiChanelLabel.表情];
    this.turnTo(EmojiPage.normal);
  }

  hide(): void {
    this.nodes.emoji_box.visible = false;
  }

  private toggle(): void {
    const { emoji_box, emoji_pages } = this.nodes;
    emoji_box.visible = !emoji_box.visible;
    // The player's VIP level may have risen.
    emoji_pages.refresh();
  }

  private turnTo(page: number): void {
    this.h_index = page;
    // The values are the same each time. They are assigned again so that the page cells are
    // redrawn with the new `h_index`.
    this.nodes.emoji_pages.array = Object.values(EmojiPage);
    this.refreshEmojiGroup();
  }

  private refreshEmojiGroup(): void {
    // Page 0 shows type 1 and page 1 shows type 2. The sort below works in place, but on this new
    // array, so the table keeps its order.
    const emojis = [...m.st.table.cfg_emoji.rows.values()].filter(({ type }) => type === this.h_index + 1);
    this.nodes.emoji_list.array = emojis.sort((a, b) => a.id - b.id);
  }

  private drawPage(cell: CellOf<chatUI['emoji_pages']>, page: number): void {
    cell.on.visible = page === this.h_index;
    cell.icon.skin = page === EmojiPage.normal ? 'uiRes/emoji/01.png' : vipIcon();
  }
}

/**
 * Worked out at each draw, which is why refreshing the pages is enough to remove the lock.
 */
const vipIcon = (): string => `uiRes/chat/icon_vip${isOpenVipEmoji() ? '' : '_locked'}.png`;
