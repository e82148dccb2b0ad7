import { type DisplayNode, Label } from '#engine';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { Id } from '#src/proto';
import { showNode, showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

const art = (name: string) => `uiRes/common1/${name}.png`;
const looks = {
  normal: { frame: art('ty_non_chose'), plate: art('ty_a02'), level: '#fcf5f5', rank: '#fcf5f5' },
  chosen: { frame: art('ty_chose'), plate: art('ty_a01'), level: '#000000', rank: '#ffffff' },
};

/** The player's heroes below an item that acts on one of them. */
export class HeroRow {
  /** Nobody until the player chooses. */
  chosen: Id | undefined;
  private heroes: readonly RoleRecord[] = [];
  private onlyClass: number | undefined;

  constructor(private readonly cells: readonly DisplayNode[]) {
    for (const [index, cell] of cells.entries()) EngineUtil.bindClickEvent(cell, () => this.choose(index));
  }

  /** Only heroes of the class, if one is given, can be chosen. */
  fill(onlyClass: number | undefined): void {
    this.chosen = undefined;
    this.onlyClass = onlyClass;
    this.heroes = m.role_m.getRolesArr();
    this.draw();
  }

  private choose(index: number): void {
    const hero = this.heroAt(index);
    if (!hero || !this.canUse(hero)) return;
    this.chosen = hero.h_id;
    this.draw();
  }

  private draw(): void {
    for (const [index, cell] of this.cells.entries()) drawHero(cell, this.heroAt(index), this);
  }

  canUse({ role_id }: RoleRecord): boolean {
    return !this.onlyClass || this.onlyClass === role_id;
  }

  private heroAt(place: number): RoleRecord | undefined {
    return this.heroes.find(({ index }) => index === place);
  }
}

function drawHero(cell: DisplayNode, hero: RoleRecord | undefined, row: HeroRow): void {
  const look = hero && hero.h_id === row.chosen ? looks.chosen : looks.normal;
  showSkin(cell, 'frame', look.frame);
  showSkin(cell, 'skin', (hero && m.st.GetHeroHeadRes(hero.role_id)) ?? '');
  showSkin(cell, 'name_bg', hero ? look.plate : '');
  showNode(cell, 'lock', !hero);
  showNode(cell, 'backmask', !hero || !row.canUse(hero));
  showText(cell, 'rank_num', hero ? String(hero.grade) : '');
  showText(cell, 'rank_name', (hero && m.st.GetRoleRankData(m.military?.cache.rank ?? hero.rank)?.name) ?? '');
  paint(cell, 'rank_num', look.level);
  paint(cell, 'rank_name', look.rank);
}

function paint(cell: DisplayNode, name: string, color: string): void {
  const label = cell.getChildByName(name);
  if (label instanceof Label) label.color = color;
}
