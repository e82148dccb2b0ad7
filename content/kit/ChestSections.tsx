/*
 * Builds the sections of a chest's contents as separate elements and stacks them in one column, in
 * an order that depends on `titled`. The vbox places them 14 apart, so a section sets no `y` of
 * its own. The goods, gene and boss sections pair a heading with a list, while the hero and title
 * sections hold a label that the screen's code reaches by its variable.
 */
import { frame } from './frames';
import { Heading } from './Heading';
import { ItemCell } from './ItemCell';
import { outlined, size, text } from './type';

const WIDTH = 580;
const centred = { align: 'center', valign: 'middle' } as const;

const gene = (
  <box width={130} height={124}>
    <image skin="uiRes/gene/lab_genes_04.png" x={25} width={80} height={96} />
    <image name="icon" x={35} y={16} width={60} height={60} mouseEnabled />
    <label name="name" y={96} width={130} height={28} {...centred} fontSize={size.small} color={text.normal} />
  </box>
);

/**
 * The frame and the head share the centre (61, 55): 16 + 90 / 2 and 24 + 74 / 2 across. That is
 * half of the 110 high row picture, so a new size for one needs a new offset.
 */
const boss = (
  <box width={WIDTH} height={116}>
    <image {...frame('row')} width={WIDTH} height={110} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={16} y={10} width={90} height={90} />
    <image name="boss_head" x={24} y={18} width={74} height={74} />
    <label name="boss_name" x={126} y={20} fontSize={size.large} bold color={text.bright} />
    <label name="boss_place" x={126} y={60} fontSize={size.normal} color={text.dim} />
  </box>
);

/** Contents of a main line chest. Code shows the sections that it needs and resizes their lists. */
export function ChestSections({ titled = false }: { titled?: boolean }) {
  const goods = (
    <box var="box_item" width={WIDTH} height={172}>
      <Heading text="奖励物品" y={0} width={WIDTH} />
      <list var="item_list" y={54} width={WIDTH} height={110} centerX={0} spaceX={10} itemRender={<ItemCell />} />
    </box>
  );
  // Three genes take 3 * 130 + 2 * 30 = 450 of the 580 points; a fourth would need 610.
  const genes = (
    <box var="box_gene" width={WIDTH} height={178}>
      <Heading text="解锁基因" y={0} width={WIDTH} />
      <list var="gene_list" y={50} width={WIDTH} height={124} centerX={0} spaceX={30} spaceY={10} itemRender={gene} />
    </box>
  );
  const bosses = (
    <box var="box_boss" width={WIDTH} height={176}>
      <Heading text="解锁首领" y={0} width={WIDTH} />
      <list var="boss_list" y={52} width={WIDTH} height={116} spaceY={10} itemRender={boss} />
    </box>
  );
  const hero = (
    <box var="box_role" width={WIDTH} height={64}>
      <image {...frame('plate')} width={WIDTH} height={56} />
      <label
        var="unlock_role"
        width={WIDTH}
        height={56}
        {...centred}
        fontSize={size.large}
        bold
        color={text.amber}
        {...outlined}
      />
    </box>
  );
  const title = (
    <box var="box_title" width={WIDTH} height={50}>
      <label var="detail_rate" width={WIDTH} height={44} {...centred} fontSize={size.large} bold color={text.bright} />
    </box>
  );
  // Without `titled`, the title element is left out of the tree, so `box_title` and `detail_rate`
  // don't exist there.
  return (
    <vbox var="camp_vbox" x={16} y={10} width={WIDTH} space={14}>
      {titled ? [title, bosses, genes, hero, goods] : [goods, hero, bosses, genes]}
    </vbox>
  );
}
