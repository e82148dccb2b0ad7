/*
 * Keeps the state of two gene filters, by star and by level, whose buttons share one drop-down
 * menu. A click opens the menu with that filter's entries; picking one stores its index and calls
 * onChange. The owner is expected to react by calling draw for the captions and by reading choices
 * to filter its list.
 */
import { type DisplayNode, type Label, NodeEvent } from '#engine';
import { ChoiceMenu } from '#src/Bus/Common/ChoiceMenu';
import { type CellList, childrenOf, type NodeWith } from '#src/ui/children';
import { filterRule } from './geneFilters';

const ALL = '全部';
const { star, level } = filterRule;
/**
 * Each range starts one above the previous bound, so bounds 10, 20, 30 would give 11-20 and 21-30.
 * The first bound only serves as a lower limit.
 */
const ranges = level.slice(1).map((to, index) => `${level[index]! + 1}-${to}级`);

/**
 * Entry 0 matches all, so the entry order must follow the filter rules shifted by one.
 */
export const sort_text = {
  star: [ALL, ...star.map((value) => `${value}星`), `${star.at(-1)}星以上`],
  level: [ALL, ...ranges, `${level.at(-1)}级以上`],
};
const captions = { star: '星级：', level: '变异等级：' };
type Key = keyof typeof sort_text;

interface Nodes {
  readonly btn_star: NodeWith<{ label: Label }>;
  readonly btn_level: NodeWith<{ label: Label }>;
  readonly sort_box: DisplayNode;
  readonly sort_list: CellList;
}

/** The two filters of a list of genes. */
export class GeneSorting {
  /** The selected entries, and the filter whose menu was opened last. */
  readonly sort_index = { star: 0, level: 0, key: 'star' as Key };
  private readonly menu: ChoiceMenu;
  private readonly buttons: Readonly<Record<Key, NodeWith<{ label: Label }>>>;

  constructor(
    { btn_star, btn_level, sort_box, sort_list }: Nodes,
    private readonly onChange: () => void,
  ) {
    this.menu = new ChoiceMenu(sort_box, sort_list);
    this.buttons = { star: btn_star, level: btn_level };
    btn_star.on(NodeEvent.CLICK, this, this.open, ['star']);
    btn_level.on(NodeEvent.CLICK, this, this.open, ['level']);
  }

  /** The filter indices as the gene lists expect them; -1 matches all. */
  get choices(): readonly [star: number, level: number] {
    // Menu entry 0 becomes -1, entry 1 becomes rule index 0, and so on.
    return [this.sort_index.star - 1, this.sort_index.level - 1];
  }

  draw(): void {
    for (const key of ['star', 'level'] as const) {
      childrenOf(this.buttons[key]).label.text = captions[key] + sort_text[key][this.sort_index[key]];
    }
  }

  close(): void {
    this.menu.close();
  }

  private open(key: Key): void {
    this.sort_index.key = key;
    this.menu.open(this.buttons[key], sort_text[key], (index) => {
      this.sort_index[key] = index;
      this.onChange();
    });
  }
}
