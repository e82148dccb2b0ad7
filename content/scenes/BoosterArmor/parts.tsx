import { BoosterPartItem } from '#content/kit/BoosterPartItem';
import { PageDots } from '#content/kit/PageDots';

/** Pages of parts, five per row, with page dots below. Code clones `goodsList` for each page. */
export function PartPages({ rows, y }: { rows: number; y: number }) {
  const page = { width: 590, height: rows * 118 };
  return (
    <box centerX={0} y={y} grow={1} width={page.width} height={page.height + 40} mouseThrough>
      <list
        var="goodsList"
        {...page}
        repeatX={5}
        repeatY={rows}
        spaceX={10}
        spaceY={4}
        visible={false}
        itemRender={<BoosterPartItem />}
      />
      <panel var="list_panel" grow={1} {...page} hScrollBarSkin="" mouseEnabled />
      <PageDots y={page.height + 10} />
    </box>
  );
}
