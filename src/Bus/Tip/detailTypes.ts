import type { DisplayNode } from '#engine';
import type { Id, pt_talent_tree } from '#src/proto';

/** The player's selection in a detail panel. `roleid` is 0 if no hero is selected. */
export interface DetailChoice {
  roleid: Id;
  count: number;
}

/** Label, action and skin of a button beside a detail panel. */
export type DetailButton = readonly [label: string, run: (choice: DetailChoice) => void, skin?: string];

/** The interface that callers use on a panel that a builder has filled. */
export interface DetailPanel {
  readonly outParam: DetailChoice;
  /** Adds buttons to the right of the panel. */
  comp_BtnArray(buttons: readonly DetailButton[]): void;
  /** Buttons that the next `buildView` adds. */
  insetButton: readonly DetailButton[];
  /** Adds a selector for the player's heroes. */
  comp_RoleList(): void;
  /** Resolves only if the panel still shows the same tip. */
  whileOpen<Result>(pending: Promise<Result>): Promise<Result>;
}

type Built = Promise<DetailPanel | undefined>;

/** Boxes of an item's base and random attributes, where it has them. */
export type AttributeBoxes = readonly [base?: DisplayNode, random?: DisplayNode];
/** Queues more rows on the panel just before it is laid out. */
export type ExtraStep = (boxes: AttributeBoxes) => void | Promise<void>;

/** The context in which a skill's tip is opened. */
export interface SkillContext {
  /** Key of the screen. */
  readonly _name?: string;
  /** Level and stars that the description is written for. */
  readonly descParams?: readonly (number | undefined)[];
  readonly lockState?: string;
  readonly nextSkillId?: number;
  readonly descParamsNext?: readonly (number | undefined)[];
  readonly nextSkillLockState?: string;
  readonly skill_lv?: string;
  readonly _type?: string;
  readonly imgBgSkin?: string;
}

/** Builders that fill the panel opened by `showDetail`. Each resolves to undefined for an unknown id. */
export interface DetailPrefab {
  items(itemId: number, extraStep?: ExtraStep | null, showAccess?: boolean, followUp?: (() => void) | null): Built;
  /** Shows an item in the bag. */
  bag(itemId: number, instanceId: Id): Built;
  /** Shows the piece that a hero wears in that item's slot. */
  equip(itemId: number, heroId: Id): Built;
  shop(shopType: number, goodsId: number, maxCount?: number): Built;
  epithet(titleId: number): Built;
  gene(gene: readonly [geneId: number, star?: number, level?: number], extraStep?: (() => void) | null): Built;
  skill(skillId: number, byLevel?: boolean, context?: SkillContext | null): Built;
  energy(itemId: number, strengthenLevel?: number, ownedCount?: number, followUp?: (() => void) | null): Built;
  talent(talentId: number, treeInfo?: pt_talent_tree | null): Built;
  /** Shows a booster armour part, by default the selected one. */
  armorEquip(itemId?: number): Built;
}

/** Skin of the primary button. The other buttons are steel. */
export const MAIN_ACTION = 'uiRes/common2/ty_btn_yellow_small.png';
