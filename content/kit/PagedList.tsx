import type { SceneNode } from '#content/jsx/jsx-runtime';

interface PagedListSettings {
  /** Variable name of the list, which carries the script. */
  name: string;
  page: SceneNode;
  width: number;
  height: number;
  pageGrowth?: number;
  x?: number;
  y?: number;
}

const arrow = 80;

/**
 * A list that shows one page at a time. Arrows and swipes turn the page, and dots show the current one. If its box
 * grows on a tall screen, a page with a `layoutHeight` grows up to `pageGrowth` times.
 */
export function PagedList({ name, page, width, height, pageGrowth, ...place }: PagedListSettings) {
  const nodes = { list: `@${name}`, leftBtn: `@${name}Left`, rightBtn: `@${name}Right`, radioGroup: `@${name}Dots` };
  const side = { y: (height - arrow) / 2, zOrder: 1, sink: 0.5 };
  return (
    <box {...place} width={width} height={height + 56} mouseThrough>
      <list
        var={name}
        x={arrow}
        width={width - 2 * arrow}
        height={height}
        grow={1}
        repeatY={1}
        cellGrowth={pageGrowth}
        itemRender={page}
        scripts={[{ runtime: 'Bus/Common/CtrlListComp', props: { ...nodes, isHorizontal: true } }]}
      />
      <button name={`${name}Left`} skin="uiRes/common1/btn_back.png" {...side} />
      <button name={`${name}Right`} skin="uiRes/common1/btn_next.png" x={width - arrow} {...side} />
      <radiogroup
        name={`${name}Dots`}
        skin="uiRes/common1/radio.png"
        selectedSkin="uiRes/common1/radio_on.png"
        itemWidth={28}
        itemHeight={28}
        space={16}
        centerX={0}
        y={height + 18}
        sink={1}
        mouseEnabled={false}
      />
    </box>
  );
}
