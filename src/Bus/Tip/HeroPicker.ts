import { type DisplayNode, Image, Label, type List } from '#engine';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { Id } from '#src/proto';
import { showNode } from '#src/ui/children';

const LOCK = 'uiRes/headicon/ty_icon_lock.png';
const CELLS = 5;
const rankPicture = (isChosen: boolean): string => `uiRes/headicon/ty_0${isChosen ? 1 : 2}.png`;

/** Lets one of the player's heroes be chosen in a detail panel. */
export class HeroPicker {
  private heroes: readonly RoleRecord[] = [];

  constructor(
    readonly list: List,
    private readonly choose: (heroId: Id) => void,
  ) {
    list.selectEnable = true;
    list.renderHandler = (cell: DisplayNode, index: number) => this.draw(cell, this.heroes[index], index);
    list.selectHandler = (index: number) => this.onSelect(index);
  }

  /** Answers whether there is a choice: a single hero is taken without one. */
  open(): boolean {
    this.heroes = [...(m.role_m?.getRolesMap()?.values() ?? [])];
    const [first] = this.heroes;
    if (!first) return false;
    this.choose(first.h_id);
    this.list.array = Array.from({ length: Math.max(CELLS, this.heroes.length) }, () => ({}));
    this.list.selectedIndex = 0;
    return this.heroes.length > 1;
  }

  private onSelect(index: number): void {
    const hero = this.heroes[index];
    if (!hero) return;
    this.choose(hero.h_id);
    this.list.refresh();
  }

  private draw(cell: DisplayNode, hero: RoleRecord | undefined, index: number): void {
    const isChosen = index === this.list.selectedIndex;
    const icon = cell.getChildByName('icon');
    const group = cell.getChildByName('group');
    cell.mouseEnabled = Boolean(hero);
    showNode(cell, 'select', isChosen);
    if (group) group.visible = Boolean(hero);
    if (icon instanceof Image) {
      icon.skin = hero ? (m.st.GetHeroHeadRes(hero.role_id) ?? '') : LOCK;
      icon.size(...((hero ? [68, 68] : [37, 49]) as [number, number]));
    }
    if (!hero || !group) return;
    const rank = m.st.GetRoleRankData(m.military?.cache.rank ?? hero.rank)?.name ?? '';
    for (const child of group.children) {
      if (child instanceof Image) child.skin = rankPicture(isChosen);
      if (child instanceof Label) child.text = child.name === '_lv' ? String(hero.grade) : rank;
    }
  }
}
