/*
 * Lists the bosses of one level group and decides what a click on a challenge button leads to.
 * `initData` sets the copies and sizes the box, then `updateData` fills the cells from the proxy's
 * current bosses and can be called alone for each refresh. Clicks go out through
 * `m.neutral_m.control`, and the state from its replies shows at the next refresh.
 */
import type { Box } from '#engine';
import { confirmOffer } from '#src/Bus/Common/challengeOffer';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { Pt_DpsBossMsg } from '#src/proto';
import { NetReturnCode } from '#src/proto/netIds';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import type { NeutralCopySelectViewUI } from '#src/ui/scenes/NeutralCopy/NeutralCopySelectViewUI';
import { refuseBy } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import { possibleGenes, possibleItems, showDrops } from './dropLists';
import { isBossDead } from './NeutralCopyProxy';
import { NeutralCopyConst } from './neutralConst';

type BossList = NeutralCopySelectViewUI['list_defails'];

const MOST_DROPS = 5;

export const showBought = (): void => Toast.Show('购买成功！');

/** The bosses of the open level group, one cell each, in the box below the group's row. */
export class NeutralCopyItemView {
  private copyIds: readonly number[] = [];
  /** True until the player has confirmed a challenge below the highest group reached. */
  private isFirst = true;
  /** The copy whose drops each cell shows, so that they are not redrawn every second. */
  private readonly dropsShown = new WeakMap<object, number>();

  constructor(
    private readonly list: BossList,
    private readonly box: Box,
  ) {
    cellsOf(list, {
      draw: (cell, boss: Pt_DpsBossMsg) => {
        drawBoss(cell, boss);
        this.drawDrops(cell, boss.id);
      },
      buttons: {
        btn_challenge: (boss) => this.challenge(boss),
        check_focus: ({ id }) => m.neutral_m.control.requestFocusOnBoss(id),
        box_award: ({ id }) => m.neutral_m.control.openAwardDialog(id),
      },
    });
  }

  initData(copyIds: readonly number[]): void {
    const { list, box } = this;
    this.copyIds = copyIds;
    // The height counts ids, so four copies in cells of 120 make both the list and its box 480
    // high.
    list.height = copyIds.length * list.cellHeight;
    box.height = list.height;
    this.updateData();
  }

  updateData(): void {
    // Keeps the order of `copyIds`. An id without a boss in the last list becomes an empty array,
    // which `flatMap` drops, so `drawBoss` never gets undefined.
    this.list.array = this.copyIds.flatMap((id) => m.neutral_m.control.proxy.bossOf(id) ?? []);
  }

  private drawDrops({ node, list_award, list_gene }: CellOf<BossList>, copyId: number): void {
    // Compares the copy and not just whether the cell was drawn before, because a cell can be
    // given another boss when the open group changes.
    if (this.dropsShown.get(node) === copyId) return;
    this.dropsShown.set(node, copyId);
    showDrops(list_award, possibleItems(copyId), MOST_DROPS);
    showDrops(list_gene, possibleGenes(copyId), MOST_DROPS);
  }

  private challenge(boss: Pt_DpsBossMsg): void {
    if (isHeldByCopy()) return;
    // `drawBoss` grays the button of a dead boss but leaves it clickable if the group is reached,
    // so the refusal has to be given here.
    if (isBossDead(boss)) {
      refuseBy({ result: NetReturnCode.ERR_WORLD_BOSS_DIE });
      return;
    }
    const copyId = boss.id;
    const { neutral_m } = m;
    const { control, CurChallengeNum, curSelectIndex, topIndex } = neutral_m;
    // The order matters. A copy already paid for needs neither a challenge nor a warning, so it
    // goes first. Next, a count of 0 opens the purchase dialog, and only a player with challenges
    // left is asked about a group other than the highest.
    if (control.proxy.joined.has(copyId)) {
      control.requestChallengeBoss(copyId);
    } else if (CurChallengeNum === 0) {
      void neutral_m.popupBuyDialog(showBought);
    } else if (this.isFirst && curSelectIndex !== topIndex) {
      confirmOffer(text(LanguageId.NEU_NO_GREAT), () => {
        this.isFirst = false;
        control.requestChallengeBoss(copyId);
      });
    } else {
      control.requestChallengeBoss(copyId);
    }
  }
}

function drawBoss(cell: CellOf<BossList>, boss: Pt_DpsBossMsg): void {
  const { id, boss_id, boss_now_hp, boss_init_hp } = boss;
  const monster = m.st.getMonster(boss_id);
  const isDead = isBossDead(boss);
  const isReached = m.neutral_m.checkReachContion(id);
  // An initial health of 0 gives a share of 0 instead of a division by zero. With 250 of 1000
  // left, the bar gets 0.25 and the text reads 25%.
  const share = boss_init_hp > 0 ? boss_now_hp / boss_init_hp : 0;
  cell.img_head.skin = m.st.getMonsterHeadIcon(boss_id);
  cell.img_head.gray = isDead;
  cell.tag_dead.visible = isDead;
  cell.txt_name.text = monster?.monstername ?? '';
  cell.txt_level.text = `等级：${monster?.lv ?? 1}级`;
  cell.txt_player_num.text = `${boss.team_num}人`;
  cell.pro_blood.visible = !isDead;
  cell.pro_blood.value = Number(share.toFixed(4));
  cell.txt_bood.text = isDead ? '' : `${Math.round(share * 100)}%`;
  cell.box_time.visible = isDead;
  cell.txt_time.text = isDead ? (MiscUtil.formatSecondsToTime(boss.cool_time) ?? '') : '';
  cell.check_focus.visible = isReached;
  cell.icon.visible = boss.focus_falg !== NeutralCopyConst.FOCUS_OFF;
  cell.btn_challenge.label = m.neutral_m.control.proxy.joined.has(id) ? '继续挑战' : '挑战';
  cell.btn_challenge.gray = isDead || !isReached;
  cell.btn_challenge.mouseEnabled = isReached;
}
