/*
 * Builds a scrolling list of part rows, where each row holds a small list of its own for
 * attributes.
 */
import { frame } from '#content/kit/frames';
import { size, text } from '#content/kit/type';

/**
 * Two of these fill the inner list exactly: 2 * 34 + 4 = 72.
 */
const attribute = (
  <box width={300} height={34}>
    <label name="attr" width={300} height={34} valign="middle" fontSize={22} color={text.green} />
  </box>
);

/**
 * Six rows and five gaps take 626 of the list's 640; further rows scroll.
 */
const part = (
  <box width={600} height={96}>
    <image {...frame('row')} width={600} height={96} />
    <label name="name" x={28} y={14} fontSize={size.normal} bold color={text.bright} />
    <label name="level" x={28} y={52} fontSize={22} color={text.amber} />
    <list name="list_attr" x={220} y={12} width={360} height={72} repeatX={1} spaceY={4} itemRender={attribute} />
  </box>
);

/** The list of refitted parts. */
export const PartList = () => (
  <list
    var="engineList"
    y={0}
    centerX={0}
    width={600}
    height={640}
    repeatX={1}
    spaceY={10}
    vScrollBarSkin=""
    itemRender={part}
  />
);
