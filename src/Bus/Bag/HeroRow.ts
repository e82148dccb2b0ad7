/*
 * Lets the player pick one hero of the line-up as the target of an item. `fill` takes a fresh
 * line-up and clears the choice, a tap on a suitable hero sets `chosen`, and both redraw every
 * cell from that state. The owner reads `chosen` when the item is used.
 */
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { Id } from '#src/proto';
import type { ChildrenOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { BagPopViewUI } from '#src/ui/scenes/Bag/BagPopViewUI';

const art = (name: string) => `uiRes/common1/${name}.png`;
type HeroBox = BagPopViewUI['hero1'];

const looks = {
  normal: { frame: art('ty_non_chose'), plate: art('ty_a02'), level: '#fcf5f5', rank: '#fcf5f5' },
  chosen: { frame: art('ty_chose'), plate: art('ty_a01'), level: '#000000', rank: '#ffffff' },
};

/** The row of heroes shown below an item that is used on a hero. */
export class HeroRow {
  /** Undefined until the player chooses. */
  chosen: Id | undefined;
  private heroes: readonly RoleRecord[] = [];
  /**
   * Undefined or 0 leaves every hero open to choice.
   */
  private onlyClass: number | undefined;

  constructor(private readonly cells: readonly HeroBox[]) {
    for (const [index, cell] of cells.entries()) EngineUtil.bindClickEvent(cell, () => this.choose(index));
  }

  /** If `onlyClass` is given, only heroes of that class can be chosen. */
  fill(onlyClass: number | undefined): void {
    // A choice made for the previous item must not carry over to this one.
    this.chosen = undefined;
    this.onlyClass = onlyClass;
    this.heroes = m.role_m.getLineUp();
    this.draw();
  }

  private choose(index: number): void {
    const hero = this.heroAt(index);
    // A tap on an empty place or on a hero of another class keeps the earlier choice.
    if (!hero || !this.canUse(hero)) return;
    this.chosen = hero.h_id;
    this.draw();
  }

  private draw(): void {
    // All cells are redrawn, since a new choice also removes the mark from the old one.
    for (const [index, cell] of this.cells.entries()) drawHero(childrenOf(cell), this.heroAt(index), this);
  }

  canUse({ role_id }: RoleRecord): boolean {
    return !this.onlyClass || this.onlyClass === role_id;
  }

  private heroAt(place: number): RoleRecord | undefined {
    // The place is the hero's own `index`, not the position in the array: heroes at 0 and 2 leave
    // cell 1 locked.
    return this.heroes.find(({ index }) => index === place);
  }
}

function drawHero(cell: ChildrenOf<HeroBox>, hero: RoleRecord | undefined, row: HeroRow): void {
  // Without the test for a hero, an empty place would count as chosen while `chosen` is undefined.
  const look = hero && hero.h_id === row.chosen ? looks.chosen : looks.normal;
  cell.frame.skin = look.frame;
  cell.skin.skin = (hero && m.st.GetHeroHeadRes(hero.role_id)) ?? '';
  cell.name_bg.skin = hero ? look.plate : '';
  cell.lock.visible = !hero;
  cell.backmask.visible = !hero || !row.canUse(hero);
  cell.rank_num.text = hero ? String(hero.grade) : '';
  cell.rank_name.text = (hero && m.st.GetRoleRankData(m.military.cache.rank)?.name) ?? '';
  cell.rank_num.color = look.level;
  cell.rank_name.color = look.rank;
}
