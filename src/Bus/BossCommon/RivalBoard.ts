/*
 * Draws the owner and the rivals of a boss fight and turns taps into attacks. The board keeps no
 * fight data: it asks its source anew on each draw and tap, so the caller updates the source first
 * and then calls draw, or one of its two halves. The rob button and the rival rows both end in the
 * source's attack.
 */
import type { NodePointerEvent } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import type { PlayerRecord } from '#src/battle/boss/playerFighter';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { showInPlace } from '#src/ui/sameItem';
import type { WorldBossBattleUI } from '#src/ui/scenes/BossCopy/WorldBossBattleUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { OwnerBonus } from './BossRivals';

type RivalCell = CellOf<WorldBossBattleUI['rivalList']>;

const bars = { owner: 150, rival: 122 };
const pkSkin = { open: 'uiRes/worldBoss/icon_snatch.png', running: 'uiRes/common2/icon_attribute_attack.png' };

/** The boss mode that supplies the board's data. */
interface RivalSource {
  /**
   * These are functions, not values, because the owner and the rivals can be replaced during the
   * fight.
   */
  readonly owner: () => PlayerRecord | undefined;
  readonly rivals: () => ReadonlyMap<Id, PlayerRecord>;
  readonly bonus: () => OwnerBonus | undefined;
  /**
   * The flag tells the source where to look, as BossRivals keeps the owner apart from the rivals.
   */
  readonly classOf: (id: Id, isOwner: boolean) => number | undefined;
  readonly isFighting: (id: Id) => boolean;
  readonly attack: (id: Id, nickname: string) => void;
}

interface RivalEntry extends RecordOf<WorldBossBattleUI['rivalList'], 'skin' | 'name'> {
  readonly ply_id: Id;
}

/** The side panel of a boss fight: the owner with their bonus, and the rivals for the drops. */
export class RivalBoard {
  constructor(
    private readonly ui: WorldBossBattleUI,
    private readonly source: RivalSource,
  ) {
    EngineUtil.bindClickEvent(ui.robBtn, this.rob, this);
    cellsOf(ui.rivalList, {
      draw: (cell, { ply_id }: RivalEntry) => this.drawRival(cell, ply_id),
      tap: (rival, _, event) => this.onTap(event, rival),
    });
  }

  draw(): void {
    this.drawOwner();
    this.drawRivals();
  }

  drawOwner(): void {
    const { owner_info, isSelf, robBtn, headicon, ownerName, owner_add, ownerHp } = this.ui;
    const owner = this.source.owner();
    owner_info.visible = Boolean(owner);
    // Without an owner the whole section is hidden, so its old contents can stay.
    if (!owner) return;
    const isOwn = owner.play_id === m.YMain.plyId;
    isSelf.visible = isOwn;
    // Robbing is offered only against another player who still has HP.
    robBtn.visible = !isOwn && owner.role_now_hp > 0;
    headicon.skin = classHead(this.source.classOf(owner.play_id, true));
    ownerName.text = owner.nickname;
    owner_add.text = textOf(this.source.bonus());
    m.bossCommon_m.plyHPUI(owner.role_init_hp, owner.role_now_hp, ownerHp, bars.owner);
  }

  drawRivals(): void {
    // The source's map can include the local player, who must not be offered as a target.
    const rivals = [...this.source.rivals().values()].filter(({ play_id }) => play_id !== m.YMain.plyId);
    const entries = rivals.map(
      ({ play_id, nickname }): RivalEntry => ({
        ply_id: play_id,
        skin: classHead(this.source.classOf(play_id, false)),
        name: nickname,
      }),
    );
    // Entries carry no HP or fight state; drawRival fetches those by id when it draws a cell.
    showInPlace(this.ui.rivalList, entries);
  }

  private drawRival(cell: RivalCell, id: Id): void {
    // The rival may have left since the entry was made. The HP bar is then left alone and the
    // attack button hidden, since a missing rival does not count as alive.
    const rival = this.source.rivals().get(id);
    if (rival) {
      m.bossCommon_m.plyHPUI(rival.role_init_hp, rival.role_now_hp, cell.cur_hp, bars.rival);
    }
    cell.attack.skin = this.source.isFighting(id) ? pkSkin.running : pkSkin.open;
    cell.attack.visible = isAlive(rival);
  }

  private onTap({ target }: NodePointerEvent, { ply_id, name }: RivalEntry): void {
    // A tap on the portrait only shows a hint; one elsewhere in the row attacks. HP and fight
    // state are checked again here because they may have changed since the row was drawn.
    if (target.name === 'skin') D2TweenEffectUtil.showTipsDownToUp('查看玩家信息', 26);
    else if (isAlive(this.source.rivals().get(ply_id)) && !this.source.isFighting(ply_id))
      this.source.attack(ply_id, name);
  }

  private rob(): void {
    // Targets whoever owns the boss at the time of the tap, even if the panel was drawn for
    // somebody else.
    const owner = this.source.owner();
    if (owner) this.source.attack(owner.play_id, owner.nickname);
  }
}

/** Whoever has fallen stays on the board until he is back. */
const isAlive = (rival: { readonly role_now_hp: number } | undefined): boolean => (rival?.role_now_hp ?? 0) > 0;

/**
 * Returns an empty text when no bonus applies, which clears the one shown before.
 */
function textOf(bonus: OwnerBonus | undefined): string {
  const item = bonus && FormatUtil.returnAttrValItem(bonus[1], bonus[2]);
  return item ? `${item.name}${item.val}` : '';
}
