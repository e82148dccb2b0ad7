import { type DisplayNode, type Image, NodeEvent } from '#engine';
import { FALLEN_ALPHA } from '#src/Bus/Arena/arenaTypes';
import { classHead } from '#src/Bus/Common/classHead';
import type { Id, Pt_fighter_data } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { GroupPVPBattleHeroListUI } from '#src/ui/scenes/groupPVP/GroupPVPBattleHeroListUI';
import { flagOf, GroupPVPRoleIndex } from './looks';

type HeroCell = CellOf<GroupPVPBattleHeroListUI['list_hero']>;

/** Heights of the panel's background. */
const GROUND = { leader: 222, each: 100 };

const ENEMY_BAR = 'uiRes/common1/bar_red.png';

type Shares = ReadonlyMap<Id, number>;

/** One side of a fight between players, with the health of its heroes. */
export class GroupPVPBattleRoleList extends GroupPVPBattleHeroListUI {
  /** The enemy's bars are red, like those over its fighters. */
  declare isEnemy?: boolean;
  private leader!: Pt_fighter_data | undefined;
  private shares!: Shares | undefined;
  private widths!: WeakMap<DisplayNode, number>;

  protected override createChildren(): void {
    super.createChildren();
    this.widths = new WeakMap();
    cellsOf(this.list_hero, {
      draw: (cell, _, index) =>
        this.drawHero(cell, this.list_hero.getItem(index) as { readonly hero: Pt_fighter_data } | undefined),
    });
    this.on(NodeEvent.UNDISPLAY, this, () => {
      this.shares = undefined;
    });
  }

  /**
   * The first fighter is the leader. `index` is the place in the fighting order, from 0; without it no label is shown.
   */
  updateRole(fighters: readonly Pt_fighter_data[], index?: number, isMirrored = false): void {
    const [leader, ...others] = fighters;
    this.leader = leader;
    this.shares = undefined;
    this.img_rd.skin = flagOf(index ?? 0);
    this.txt_rd.visible = index !== undefined;
    this.txt_rd.text = GroupPVPRoleIndex[index ?? 0] ?? '';
    this.txt_name.text = leader?.h_name ?? '';
    this.img_skin.skin = leader ? classHead(leader.class_id) : '';
    this.txt_rank.text = [...(m.st.GetRoleRankData(leader?.military_lv)?.name ?? '')].slice(0, 2).join(' ');
    this.txt_lv.text = String(leader?.hlv ?? '');
    this.img_bg.scaleX = isMirrored ? -1 : 1;
    this.img_bg.x = isMirrored ? this.img_bg.width : 0;
    this.img_bg.height = GROUND.leader + GROUND.each * others.length;
    this.list_hero.array = others.map((hero) => ({ hero }));
    this.drawLeader();
  }

  /** `shares` is each hero's remaining health as a fraction. */
  updateHP(shares: Shares): void {
    this.shares = shares;
    this.list_hero.refresh();
    this.drawLeader();
  }

  private drawLeader(): void {
    this.showHealth(this.img_hp, this.img_skin, this.leader);
  }

  private drawHero(cell: HeroCell, item: { readonly hero: Pt_fighter_data } | undefined): void {
    if (!item) return;
    cell.head.skin = classHead(item.hero.class_id);
    cell.lv.text = String(item.hero.hlv);
    this.showHealth(cell.blood, cell.head, item.hero);
  }

  /** A hero that is missing from the shares is dead. */
  private showHealth(bar: Image, head: Image, hero: Pt_fighter_data | undefined): void {
    if (this.isEnemy) bar.skin = ENEMY_BAR;
    const whole = this.widths.get(bar) ?? bar.width;
    this.widths.set(bar, whole);
    const share = this.shares ? ((hero && this.shares.get(hero.hid)) ?? 0) : 1;
    bar.width = share * whole;
    bar.visible = share > 0;
    head.alpha = share > 0 ? 1 : FALLEN_ALPHA;
  }
}
