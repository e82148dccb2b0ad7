/*
 * Shows the player's line-up in a list and reports the chosen hero through a callback. `open`
 * copies the line-up, reports the first hero at once and tells the caller whether the list is
 * worth showing. Cells are drawn from that copy by index and not from the list's own data, so the
 * copy must be in place before the list is filled.
 */
import { set } from '#engine';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import type { DetailsViewUI } from '#src/ui/scenes/Tip/DetailsViewUI';

const LOCK = 'uiRes/headicon/ty_icon_lock.png';
const CELLS = 5;
const rankPicture = (isChosen: boolean): string => `uiRes/headicon/ty_0${isChosen ? 1 : 2}.png`;

/** Lets the player choose one of their heroes in a detail panel. */
export class HeroPicker {
  private heroes: readonly RoleRecord[] = [];

  constructor(
    readonly list: DetailsViewUI['comp_list_role'],
    private readonly choose: (heroId: Id) => void,
  ) {
    list.selectEnable = true;
    cellsOf(list, { draw: (cell, _, index) => this.draw(cell, this.heroes[index], index) });
    list.selectHandler = (index: number) => this.onSelect(index);
  }

  /** Returns whether there is a choice. A single hero is selected automatically. */
  open(): boolean {
    this.heroes = [...m.role_m.getLineUp()];
    const [first] = this.heroes;
    if (!first) return false;
    this.choose(first.h_id);
    // Only the number of these empty records matters. Two heroes give five cells, three of them
    // locked, and seven heroes give seven.
    this.list.array = Array.from({ length: Math.max(CELLS, this.heroes.length) }, () => ({}));
    this.list.selectedIndex = 0;
    return this.heroes.length > 1;
  }

  private onSelect(index: number): void {
    const hero = this.heroes[index];
    // A locked cell has no hero behind it, so the earlier choice stands.
    if (!hero) return;
    this.choose(hero.h_id);
    // Redraws the cells so that the highlight moves from the old one to the new one.
    this.list.refresh();
  }

  private draw(cell: CellOf<HeroPicker['list']>, hero: RoleRecord | undefined, index: number): void {
    const isChosen = index === this.list.selectedIndex;
    cell.node.mouseEnabled = Boolean(hero);
    cell.select.visible = isChosen;
    cell.group.visible = Boolean(hero);
    cell.icon.skin = hero ? (m.st.GetHeroHeadRes(hero.role_id) ?? '') : LOCK;
    set(cell.icon, hero ? { width: 68, height: 68 } : { width: 37, height: 49 });
    if (!hero) return;
    cell.img_rank.skin = rankPicture(isChosen);
    cell._lv.text = String(hero.grade);
    cell._rank.text = m.st.GetRoleRankData(m.military.cache.rank)?.name ?? '';
  }
}
