import type { PageMark } from '#content/art/pageMarks';

/**
 * A faint sign on the ground that a short list of a tab page leaves bare. Put it before the list, in the same parent.
 * `list` is the variable of the list, or of the panel that holds it.
 */
export const ListSign = ({ list, sign }: { list: string; sign: PageMark }) => (
  <image
    skin={`uiRes/imgs/mark_${sign}.png`}
    width={360}
    height={360}
    centerX={0}
    visible={false}
    scripts={[{ runtime: 'Bus/Common/ListSign', props: { list: `@${list}` } }]}
  />
);
